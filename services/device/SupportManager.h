#pragma once

#include "contracts/services/ISupportManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

// Returns a text with data about the game, the device and its clocks, for mails to support. Its second line contains
// the name under which the server stores the player's support case.
class SupportManager final : public ManagerBase<ISupportManager> {
public:
    std::string CollectSupportInformation(GameBase& game) override;
};

} // namespace kt7
