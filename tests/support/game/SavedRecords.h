#pragma once

#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/items/ItemRecord.h"

#include <gtest/gtest.h>

#include <optional>

namespace tests {

// The record of creation data; none when it can't be written.
template <class TCreationData>
std::optional<kt7::Bytes> Saved(const TCreationData& data) {
    kt7::PersistableSaveHelper helper(kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    const kt7::ItemPersisted<TCreationData> record(data);
    if (!record.SaveNoThrow(helper, kt7::PersistenceSystems::LocalDisk).Success()) return {};
    return helper.GetBytesAndCleanup().Value();
}

// None when it is refused; a record must end with its bytes.
template <class TCreationData>
std::optional<TCreationData> Loaded(const kt7::Bytes& bytes) {
    kt7::PersistableLoadHelper helper(bytes, kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    kt7::ItemPersisted<TCreationData> record;
    if (!record.LoadNoThrow(helper, kt7::PersistenceSystems::LocalDisk).Success()) return {};
    helper.ThrowIfNotEndOfStream();
    return record.CreationData;
}

// What write(IPersistableSaveHelper&) writes: the version first, then the fields of that time.
template <class F>
kt7::Bytes Written(F&& write) {
    kt7::PersistableSaveHelper helper(kt7::PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    write(helper);
    return helper.GetBytesAndCleanup().Value();
}

} // namespace tests
