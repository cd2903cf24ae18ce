#pragma once

#include "contracts/creatures/IGivenNameManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

class ILidManager;

// Creates random names for creatures and numbered ones for containers.
class GivenNameManager final : public ManagerBase<IGivenNameManager> {
public:
    static constexpr int MaxLengthPersistedData = 1024;

    std::string GetRandomName(IGivenNameManagerGivenNameTypes type, const Func<bool, std::string>& alreadyExistsChecker,
                              std::optional<int> currentCount) override;
    int GetMaxLength(IGivenNameManagerGivenNameTypes type) override;
    std::shared_ptr<const IString> GetPlaceHolderText(IGivenNameManagerGivenNameTypes type) override;
    std::shared_ptr<const IString> GetDescriptionText(IGivenNameManagerGivenNameTypes type) override;

    Bytes Persist() override; // it has no state
    Result<> Unpersist(const Bytes& persistedValue) override;

private:
    ILidManager& Texts();
};

} // namespace kt7
