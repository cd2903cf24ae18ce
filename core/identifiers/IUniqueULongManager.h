#pragma once

#include "core/persistence/IPersistingManager.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(IUniqueULongManagerUniqueULongTypes, int32_t, BackgroundTexture = 0, OtherUnusedSoFar = 1)

// Hands out numbers that are unique for their type. The counters are saved, but only a test asks for numbers so far.
class IUniqueULongManager : public IPersistingManager {
public:
    using UniqueULongTypes = IUniqueULongManagerUniqueULongTypes;

    virtual uint64_t GetNewULong(UniqueULongTypes type) = 0;
    // Makes sure that later numbers are higher than `number`, which is in use already. Only a test calls it so far.
    virtual void MarkAsUsed(UniqueULongTypes type, uint64_t number) = 0;
};

} // namespace kt7
