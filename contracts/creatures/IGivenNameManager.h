#pragma once

#include "contracts/creatures/GivenNameTypes.h"
#include "core/callbacks/Action.h"
#include "core/persistence/IPersistingManager.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

class IString;

// Proposes names and explains the fields in which the player enters them.
class IGivenNameManager : public IPersistingManager {
public:
    using GivenNameTypes = IGivenNameManagerGivenNameTypes;

    // Without a test no name is taken.
    virtual std::string GetRandomName(IGivenNameManagerGivenNameTypes type,
                                      const Func<bool, std::string>& alreadyExistsChecker = {},
                                      std::optional<int> currentCount = std::nullopt) = 0;
    virtual int GetMaxLength(IGivenNameManagerGivenNameTypes type) = 0; // in 16-bit units
    virtual std::shared_ptr<const IString> GetPlaceHolderText(IGivenNameManagerGivenNameTypes type) = 0;
    virtual std::shared_ptr<const IString> GetDescriptionText(IGivenNameManagerGivenNameTypes type) = 0;
};

} // namespace kt7
