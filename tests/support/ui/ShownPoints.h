#pragma once

#include "contracts/game/IGame.h"
#include "core/observables/ObservableObject.h"
#include "core/values/BigInt.h"
#include "platform/scene/SceneObject.h"

#include <memory>

namespace tests {

// Level and game points that a test sets, for displays without a game.
class ShownPoints final : public kt7::IGameIPoints {
public:
    explicit ShownPoints(const kt7::ObservableObjectBaseContext& context) : level(17, context), points(1640, context) {}

    // Keeps the points in a component of `object`. Choose one above the displays that listen to them, so that the
    // points outlive the displays.
    static ShownPoints& On(platform::SceneObject& object, const kt7::ObservableObjectBaseContext& context) {
        struct Holder final : platform::Component {
            std::unique_ptr<ShownPoints> Points;
        };
        return *(object.Add<Holder>().Points = std::make_unique<ShownPoints>(context));
    }

    bool IsUsed() const override { return true; }
    kt7::IObservableObject<int32_t>& Level() override { return level; }
    kt7::IObservableObject<kt7::BigInt>& Points() override { return points; }
    kt7::BigInt GetTotalPointsRequiredForLevel(int32_t of) override { return kt7::BigInt((of - 1) * forEachLevel); }
    kt7::BigInt GetAdditionalGamePointsForNextLevel(int32_t) override { return kt7::BigInt(forEachLevel); }
    void ListenForLevelChanged(const kt7::Action<kt7::IGameIPointsLevelChangedEvent>&) override {}
    void UnlistenForLevelChanged(const kt7::Action<kt7::IGameIPointsLevelChangedEvent>&) override {}

    kt7::WritableObservableObject<int32_t> level;
    kt7::WritableObservableObject<kt7::BigInt> points;
    int forEachLevel = 100;
};

} // namespace tests
