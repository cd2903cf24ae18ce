#pragma once

#include "core/persistence/ValueReader.h"

namespace kt7 {

// Reads the blocks of an IConverterToBytes.
class IConverterFromBytes : public ValueReader {
public:
    // Ends the reading and answers how many bytes were read; a later read starts again at the beginning.
    virtual int32_t Cleanup() = 0;
};

} // namespace kt7
