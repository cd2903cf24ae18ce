#include "contracts/items/CatchCreature.h"

#include "platform/maths/Maths.h"

namespace kt7 {

GfxCatchCreatureState::GfxCatchCreatureState(float progressBetween0And1, bool canInvokeCatch,
                                             ILogicCreature* creatureInFocus)
    : ProgressBetween0And1(platform::Clamp01(progressBetween0And1)),
      CanInvokeCatch(canInvokeCatch),
      CreatureInFocus(creatureInFocus) {}

} // namespace kt7
