#pragma once

#include "core/managers/IInjectable.h"

#include <cstdint>
#include <memory>

namespace platform {
class RectTransform;
}

namespace kt7 {

class SimpleMonetaryValueStructBased;
template <class T>
class IObservableObject;

// One burst of coins or diamonds on its way to the funds. Its amount counts as in flight as long as it lives or flies,
// so drop what isn't started.
class IParticleManagerIEmitOperation {
public:
    virtual ~IParticleManagerIEmitOperation();

    virtual bool Emitted() const = 0;
    // Starts at the rectangle's position, the first time. Answers true.
    virtual bool EmitNow(const platform::RectTransform& start) = 0;
};

// Lets amounts that the player earns fly to the funds.
class IParticleManager : public IManager {
public:
    using IEmitOperation = IParticleManagerIEmitOperation;

    virtual std::shared_ptr<IParticleManagerIEmitOperation>
    EmitMonetaryValue(const SimpleMonetaryValueStructBased& value) = 0;
    // What the shown funds leave out.
    virtual IObservableObject<int64_t>& CoinsFlying() = 0;
    virtual IObservableObject<int64_t>& DiamondsFlying() = 0;
};

} // namespace kt7
