#pragma once

#include "contracts/services/ISupportManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

// Twelve lines about the game, the device and its clocks. Support finds a sent game by the second one.
class SupportManager final : public ManagerBase<ISupportManager> {
public:
    std::string CollectSupportInformation(GameBase& game) override;
};

} // namespace kt7
