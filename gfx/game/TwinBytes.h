#pragma once

#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "platform/base/Log.h"

#include <exception>
#include <span>
#include <string>

namespace kt7 {

// Calls write(ValueWriter&) and returns the bytes. Exceptions are passed on.
template <class F>
Bytes WriteTwinBytes(F&& write) {
    ConverterToBytesBasedOnBinaryWriter writer;
    write(static_cast<ValueWriter&>(writer));
    return writer.GetBytesAndCleanup().Value();
}

// Calls read(ValueReader&). Returns false if `data` is empty or damaged. As `read` may throw in the middle, it should
// first read everything and store it at the end.
template <class F>
bool ReadTwinBytes(std::span<const uint8_t> data, F&& read) {
    try {
        ConverterFromBytesBasedOnBinaryWriter reader(data);
        read(static_cast<ValueReader&>(reader));
        return true;
    } catch (const std::exception& damage) {
        if (!data.empty())
            platform::Log(platform::LogLevel::Warning, std::string("a twin's part of the save: ") + damage.what());
        return false;
    }
}

} // namespace kt7
