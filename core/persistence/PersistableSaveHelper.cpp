#include "core/persistence/PersistableSaveHelper.h"

#include "core/persistence/Framing.h"
#include "core/results/Failures.h"

namespace kt7 {

Result<> PersistableSaveHelper::Prepare() {
    bytes_.clear();
    prepared_ = true;
    return Result<>::SUCCESS;
}

Result<Bytes> PersistableSaveHelper::GetBytesAndCleanup() {
    if (!std::exchange(prepared_, false)) return Result<Bytes>::Of({});
    return NoThrow(ErrorUseCases::IO, [&] { return Frame(std::exchange(bytes_, {}), options_, key_); });
}

void PersistableSaveHelper::Append(const void* bytes, std::size_t count) {
    if (!prepared_) throw InvalidOperationException("the save helper isn't prepared");
    const auto* const begin = static_cast<const uint8_t*>(bytes);
    bytes_.insert(bytes_.end(), begin, begin + count);
}

} // namespace kt7
