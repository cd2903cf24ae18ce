#pragma once

#include "core/identifiers/IUniqueULongManager.h"
#include "core/identifiers/SavedCounters.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

class UniqueULongManager final : public ManagerBase<IUniqueULongManager> {
public:
    // Maximum size of the counters in a save, in bytes. Nothing uses it so far.
    static constexpr int MaxLengthPersistedData = 1024;

    ~UniqueULongManager() override;

    uint64_t GetNewULong(UniqueULongTypes type) override { return counters_.Next(SavedNumber(type)); }
    void MarkAsUsed(UniqueULongTypes type, uint64_t number) override {
        counters_.RaiseAbove(SavedNumber(type), number);
    }

    Bytes Persist() override { return counters_.Persist(); }
    Result<> Unpersist(const Bytes& persistedValue) override { return counters_.Unpersist(persistedValue); }

private:
    SavedCounters counters_;
};

} // namespace kt7
