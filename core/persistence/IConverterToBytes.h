#pragma once

#include "core/persistence/ValueWriter.h"

namespace kt7 {

// Turns values into the small opaque blocks that managers and graphics twins keep in a save.
class IConverterToBytes : public ValueWriter {
public:
    // What was written since the last call.
    virtual Result<Bytes> GetBytesAndCleanup() = 0;
};

} // namespace kt7
