#include "contracts/items/ItemTraits.h"

namespace kt7 {

ILogicAttributed::~ILogicAttributed() = default;
ILogicLockable::~ILogicLockable() = default;
IGameLevelRequired::~IGameLevelRequired() = default;
IExternallyLinked::~IExternallyLinked() = default;
ILogicVirtuallySized::~ILogicVirtuallySized() = default;
IRealSizeRanged::~IRealSizeRanged() = default;
IKnockPlaceable::~IKnockPlaceable() = default;
ITimeWarpable::~ITimeWarpable() = default;
IMovable::~IMovable() = default;
IRotatable::~IRotatable() = default;
IZoomable::~IZoomable() = default;

} // namespace kt7
