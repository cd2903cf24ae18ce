#include "contracts/creatures/CatchCreature.h"

#include "platform/maths/Maths.h"

namespace kt7 {

GfxCatchCreatureState::GfxCatchCreatureState(float progressBetween0And1, bool canInvokeCatch,
                                             std::weak_ptr<ILogicCreature> creatureInFocus)
    : ProgressBetween0And1(platform::Clamp01(progressBetween0And1)),
      CanInvokeCatch(canInvokeCatch),
      CreatureInFocus(std::move(creatureInFocus)) {}

} // namespace kt7
