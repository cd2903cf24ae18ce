#pragma once

#include "core/identifiers/IIdentifierManager.h"
#include "core/identifiers/SavedCounters.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

class IdentifierManager final : public ManagerBase<IIdentifierManager> {
public:
    // Maximum size of the counters in a save, in bytes. Nothing uses it so far.
    static constexpr int MaxLengthPersistedData = 1024;

    ~IdentifierManager() override;

    Identifier GetNewIdentifier(IdentifierTypes type) override;
    Identifier GetGalleryAquariumId(int32_t gameLevelRequired) override;
    Identifier GetAquascapeInitialAquariumId(int32_t gameLevelRequired) override;
    Identifier GetAquascapeTargetAquariumId(int32_t gameLevelRequired) override;
    void MarkAsUsed(IdentifierTypes type, const Identifier& identifier) override;

    Bytes Persist() override { return counters_.Persist(); }
    Result<> Unpersist(const Bytes& persistedValue) override { return counters_.Unpersist(persistedValue); }

private:
    SavedCounters counters_;
};

} // namespace kt7
