#pragma once

#include "contracts/game/IGame.h"
#include "core/observables/ObservableObject.h"
#include "core/values/BigInt.h"
#include "platform/scene/SceneObject.h"

#include <memory>

namespace tests {

// Funds without a game.
class ShownFunds final : public kt7::IGameIFunds {
public:
    explicit ShownFunds(const kt7::ObservableObjectBaseContext& context)
        : coins(0, context), diamonds(0, context), skillPoints(0, context), bubbles(0, context) {}

    // Those of a scene outlive the displays that listen to them.
    static ShownFunds& On(platform::SceneObject& object, const kt7::ObservableObjectBaseContext& context) {
        struct Holder final : platform::Component {
            std::unique_ptr<ShownFunds> Funds;
        };
        return *(object.Add<Holder>().Funds = std::make_unique<ShownFunds>(context));
    }

    bool IsUsed() const override { return true; }
    kt7::IObservableObject<kt7::BigInt>& Coins() override { return coins; }
    kt7::IObservableObject<kt7::BigInt>& Diamonds() override { return diamonds; }
    kt7::IObservableObject<kt7::BigInt>& SkillPoints() override { return skillPoints; }
    kt7::IObservableObject<kt7::BigInt>& Bubbles() override { return bubbles; }

    kt7::WritableObservableObject<kt7::BigInt> coins, diamonds, skillPoints, bubbles;
};

} // namespace tests
