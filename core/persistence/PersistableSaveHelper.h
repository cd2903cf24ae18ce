#pragma once

#include "core/enums/PersistenceOptions.h"
#include "core/persistence/IPersistableSaveHelper.h"
#include "core/persistence/PersistableKey.h"

namespace kt7 {

class PersistableSaveHelper final : public IPersistableSaveHelper {
public:
    explicit PersistableSaveHelper(PersistenceOptions options, const PersistableKey& key = PersistableKey::OfBuild())
        : options_(options), key_(key) {}

    Result<> Prepare() override;
    Result<Bytes> GetBytesAndCleanup() override;

protected:
    void Append(const void* bytes, std::size_t count) override;

private:
    const PersistenceOptions options_;
    const PersistableKey key_;
    bool prepared_ = false;
    Bytes bytes_;
};

} // namespace kt7
