#pragma once

#include "engine/contract/game/IConnectorBase.h"

#include <optional>
#include <string>

namespace Shoalcore {

class IBackground3D;

// Tells a rock wall at the back of a tank what grows on it; see IConnectorBase.
class IConnectorBackground3D : public virtual IConnectorBase {
public:
    ~IConnectorBackground3D() override;

    virtual IBackground3D* shcBackground() const = 0;
    virtual void SetConnected(IBackground3D* background) = 0;
    virtual std::optional<std::string> CoveringId() const = 0; // the kind of moss on it
    virtual float CoveringAmount() const = 0;
};

} // namespace Shoalcore
