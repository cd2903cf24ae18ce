#pragma once

#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "platform/base/Log.h"

#include <exception>
#include <span>
#include <string>

// The blocks that twins keep in the save.

namespace kt7 {

// write(ValueWriter&). Failures go to the caller, who guards all twins.
template <class F>
Bytes WriteTwinBytes(F&& write) {
    ConverterToBytesBasedOnBinaryWriter writer;
    write(static_cast<ValueWriter&>(writer));
    return writer.GetBytesAndCleanup().Value();
}

// read(ValueReader&) takes over what it has read as its last step. False: there are none, or they are damaged.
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
