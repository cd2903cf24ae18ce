#pragma once

#include "core/persistence/IConverterToBytes.h"

namespace kt7 {

class ConverterToBytesBasedOnBinaryWriter final : public IConverterToBytes {
public:
    Result<Bytes> GetBytesAndCleanup() override;

protected:
    void Append(const void* bytes, std::size_t count) override;

private:
    Bytes bytes_;
};

} // namespace kt7
