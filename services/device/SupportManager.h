#pragma once

#include "contracts/services/ISupportManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

// Writes the text with data about the game, the device and its clocks for mails to support. Its second line contains
// "GUID : CASE", the ids of the game and of the support case.
class SupportManager final : public ManagerBase<ISupportManager> {
public:
    std::string CollectSupportInformation(GameBase& game) override;
};

} // namespace kt7
