#include "core/persistence/PersistableLoadHelper.h"

#include "core/persistence/Framing.h"
#include "core/results/Failures.h"

namespace kt7 {

PersistableLoadHelper::PersistableLoadHelper(std::span<const uint8_t> bytes, int32_t inputIndex,
                                             PersistenceOptions options, const PersistableKey& key)
    : options_(options), key_(key), input_(bytes), inputIndex_(static_cast<std::size_t>(inputIndex)) {}

Result<> PersistableLoadHelper::Prepare() {
    return NoThrow(ErrorUseCases::IO, [&] {
        if (input_.empty()) throw OwnException("empty input");
        if (inputIndex_ > input_.size()) throw ArgumentException("the blob would begin behind its bytes");
        record_ = input_.subspan(inputIndex_);
        if (options_ != PersistenceOptions::Plain) {
            const std::span<const uint8_t> blob = std::exchange(record_, {});
            unframed_ = Unframe(blob, options_, key_);
            record_ = unframed_;
        }
    });
}

Result<int32_t> PersistableLoadHelper::Cleanup() {
    const auto consumed = static_cast<int32_t>(std::exchange(position_, 0));
    input_ = record_ = {};
    unframed_ = {};
    return Result<int32_t>::Of(consumed);
}

void PersistableLoadHelper::ThrowIfNotEndOfStream() const {
    if (BytesLeft() != 0) throw InvalidPersistedDataException::Invalid();
}

std::span<const uint8_t> PersistableLoadHelper::Take(std::size_t count) {
    if (count > BytesLeft()) throw EndOfDataException("the data ends too early");
    const std::span<const uint8_t> taken = record_.subspan(position_, count);
    position_ += count;
    return taken;
}

} // namespace kt7
