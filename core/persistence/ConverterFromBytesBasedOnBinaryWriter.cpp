#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"

#include "core/results/Failures.h"

namespace kt7 {

ConverterFromBytesBasedOnBinaryWriter::ConverterFromBytesBasedOnBinaryWriter(std::span<const uint8_t> data,
                                                                             int32_t offset)
    : data_(offset >= 0 && static_cast<std::size_t>(offset) <= data.size()
                ? data.subspan(static_cast<std::size_t>(offset))
                : std::span<const uint8_t>()) {}

ConverterFromBytesBasedOnBinaryWriter::ConverterFromBytesBasedOnBinaryWriter(SharedBytes data, int32_t offset)
    : ConverterFromBytesBasedOnBinaryWriter(data ? std::span<const uint8_t>(*data) : std::span<const uint8_t>(),
                                            offset) {
    held_ = std::move(data);
}

int32_t ConverterFromBytesBasedOnBinaryWriter::Cleanup() { return static_cast<int32_t>(std::exchange(position_, 0)); }

std::span<const uint8_t> ConverterFromBytesBasedOnBinaryWriter::Take(std::size_t count) {
    if (count > BytesLeft()) throw EndOfDataException("the data ends too early");
    const std::span<const uint8_t> taken = data_.subspan(position_, count);
    position_ += count;
    return taken;
}

} // namespace kt7
