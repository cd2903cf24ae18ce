#pragma once

#include "engine/contract/game/IConnectorBase.h"

#include <optional>
#include <string>

namespace Shoalcore {

class IGravel;

// Tells a tank's ground what grows on it; see IConnectorBase.
class IConnectorGravel : public virtual IConnectorBase {
public:
    ~IConnectorGravel() override;

    virtual void SetConnected(IGravel* gravel) = 0;
    virtual std::optional<std::string> CoveringId() const = 0; // the kind of moss on it
};

} // namespace Shoalcore
