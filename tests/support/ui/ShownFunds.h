#pragma once

#include "contracts/game/IGame.h"
#include "core/observables/ObservableObject.h"
#include "core/values/BigInt.h"
#include "platform/scene/SceneObject.h"

#include <memory>

namespace tests {

// Funds that a test sets, for displays without a game.
class ShownFunds final : public kt7::IGameIFunds {
public:
    explicit ShownFunds(const kt7::ObservableObjectBaseContext& context)
        : coins(0, context), diamonds(0, context), skillPoints(0, context), bubbles(0, context) {}

    // Keeps the funds in a component of `object`. Choose one above the displays that listen to them, so that the funds
    // outlive the displays.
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
