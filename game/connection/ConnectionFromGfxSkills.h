#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"
#include "core/observables/ObservableObject.h"

#include <memory>

namespace kt7 {

class GameReal;
class SkillDiverTurboDive;

class ConnectionFromGfxManagerSkillsImpl final : public IConnectionFromGfxISkills, public CallbackTarget {
public:
    explicit ConnectionFromGfxManagerSkillsImpl(const IUIContext& uiContext) : uiContext_(uiContext) {}

    IObservableObject<float>& DiverFasterSwimMultiplier() override { return Multiplier(); }

    // From now on, takes the diver's speed multiplier from the diving skill of this career. With null, it is 1.
    void Follow(GameReal* gameOrNone);

private:
    IWritableObservableObject<float>& Multiplier();
    void OnSkillChanged(SkillDiverTurboDive* skill);

    const IUIContext& uiContext_;
    std::unique_ptr<IWritableObservableObject<float>> multiplier_;
    SkillDiverTurboDive* skill_ = nullptr;
};

} // namespace kt7
