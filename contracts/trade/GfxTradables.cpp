#include "contracts/trade/GfxTradables.h"

namespace kt7 {

IGfxTradable::~IGfxTradable() = default;
IGfxTradableWithMaturityState::~IGfxTradableWithMaturityState() = default;
IGfxUnlockable::~IGfxUnlockable() = default;

} // namespace kt7
