#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"

namespace kt7 {

Result<Bytes> ConverterToBytesBasedOnBinaryWriter::GetBytesAndCleanup() {
    return Result<Bytes>::Of(std::exchange(bytes_, {}));
}

void ConverterToBytesBasedOnBinaryWriter::Append(const void* bytes, std::size_t count) {
    const auto* const begin = static_cast<const uint8_t*>(bytes);
    bytes_.insert(bytes_.end(), begin, begin + count);
}

} // namespace kt7
