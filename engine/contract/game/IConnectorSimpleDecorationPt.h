#pragma once

#include "engine/contract/game/IConnectorBase.h"
#include "platform/maths/Between.h"
#include "platform/maths/Geometry.h"

#include <string>

namespace Shoalcore {

// A kind of decoration that the game offers.
class IConnectorSimpleDecorationPt : public virtual IConnectorBase {
public:
    ~IConnectorSimpleDecorationPt() override;

    virtual std::string Identifier() const = 0;
    virtual platform::Between<float> GetSizeMinMaxCm(const platform::Box& container) const = 0;
};

} // namespace Shoalcore
