#include "core/persistence/PersistableSaveHelper.h"

#include "core/persistence/Framing.h"
#include "core/results/Failures.h"

namespace kt7 {

PersistableSaveHelper::PersistableSaveHelper(PersistenceOptions options, const PersistableKey& key)
    : options_(options), key_(key) {}
PersistableSaveHelper::~PersistableSaveHelper() = default;

Result<> PersistableSaveHelper::Prepare() {
    return NoThrow(ErrorUseCases::IO, [&] { framer_ = std::make_unique<Framer>(options_, key_); });
}

Result<Bytes> PersistableSaveHelper::GetBytesAndCleanup() {
    const std::unique_ptr<Framer> framer = std::move(framer_);
    if (!framer) return Result<Bytes>::Of({});
    return NoThrow(ErrorUseCases::IO, [&] { return framer->Finish(); });
}

void PersistableSaveHelper::Append(const void* bytes, std::size_t count) {
    if (!framer_) throw InvalidOperationException("the save helper isn't prepared");
    framer_->Add(bytes, count);
}

} // namespace kt7
