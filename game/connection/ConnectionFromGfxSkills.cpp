#include "game/connection/ConnectionFromGfxSkills.h"

#include "core/observables/ObservableObjectHelper.h"
#include "core/ui/IUIContext.h"
#include "game/modes/GameReal.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/Skills.h"

#include <utility>

namespace kt7 {

using SkillsImpl = ConnectionFromGfxManagerSkillsImpl;

IWritableObservableObject<float>& SkillsImpl::Multiplier() {
    if (!multiplier_)
        multiplier_ = std::make_unique<WritableObservableObject<float>>(1.0f, uiContext_.ObservableObjectContext());
    return *multiplier_;
}

void SkillsImpl::Follow(GameReal* gameOrNone) {
    const ObservableObjectBaseContext context = uiContext_.ObservableObjectContext();
    const Action<SkillDiverTurboDive*> listener = Bind<&SkillsImpl::OnSkillChanged>(this);
    if (skill_) skill_->GetObservable(context).Unlisten(listener);
    skill_ = gameOrNone ? &gameOrNone->Skills().DiverTurboDive() : nullptr;
    if (skill_)
        skill_->GetObservable(context).Listen(listener, true);
    else
        Multiplier().Set(1);
}

void SkillsImpl::OnSkillChanged(SkillDiverTurboDive* skill) { Multiplier().Set(skill->GetMultiplier(false)); }

} // namespace kt7
