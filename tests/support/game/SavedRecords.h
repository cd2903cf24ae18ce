#pragma once

#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/items/ItemRecord.h"

#include <gtest/gtest.h>

#include <optional>

namespace tests {

// Writes creation data as a record. Returns none if the record refuses to write it.
template <class TCreationData>
std::optional<kt7::Bytes> Saved(const TCreationData& data) {
    kt7::PersistableSaveHelper helper(kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    const kt7::ItemPersisted<TCreationData> record(data);
    if (!record.SaveNoThrow(helper, kt7::PersistenceSystems::LocalDisk).Success()) return {};
    return helper.GetBytesAndCleanup().Value();
}

// Reads creation data from a record. Returns none if it is refused; throws if bytes are left over.
template <class TCreationData>
std::optional<TCreationData> Loaded(const kt7::Bytes& bytes) {
    kt7::PersistableLoadHelper helper(bytes, kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    kt7::ItemPersisted<TCreationData> record;
    if (!record.LoadNoThrow(helper, kt7::PersistenceSystems::LocalDisk).Success()) return {};
    helper.ThrowIfNotEndOfStream();
    return record.CreationData;
}

// Returns the bytes that `write(IPersistableSaveHelper&)` writes. For records of older versions: write the version
// first, then its fields.
template <class F>
kt7::Bytes Written(F&& write) {
    kt7::PersistableSaveHelper helper(kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    write(helper);
    return helper.GetBytesAndCleanup().Value();
}

} // namespace tests
