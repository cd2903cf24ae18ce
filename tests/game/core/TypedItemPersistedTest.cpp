/*
 * Saves a typed item to bytes, loads it again and checks that its type decides what comes back.
 * DetermineType derives the type from the records that are filled, the save helper turns the item
 * into plain bytes, and Load reads them with matching options. Shortened copies of the same bytes
 * with another type then show how loading fails.
 */
#include "game/core/TypedItemPersisted.h"

#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using Types = TypedItemPersistedTypes;

Result<> Load(TypedItemPersisted& item, const Bytes& bytes) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    return item.LoadNoThrow(helper, PersistenceSystems::LocalDisk);
}

TEST(TypedItemPersisted, BringsBackAnItemAsWhatItIs) {
    TypedItemPersisted saved;
    saved.Decoration.emplace();
    saved.Creature.emplace().CreationData.VirtualSizeBetween0And1 = 0.25f;
    saved.DetermineType();
    // The decoration wins while both records are filled, so it has to go before a second
    // DetermineType can settle on the creature.
    EXPECT_EQ(saved.Type, Types::Decoration);
    saved.Decoration.reset();
    saved.DetermineType();

    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    ASSERT_TRUE(saved.SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    const Bytes bytes = helper.GetBytesAndCleanup().Value();
    // The type takes the four bytes from index 2, lowest first, so a creature is stored as 3. The
    // loop below relies on this layout.
    EXPECT_EQ(Bytes(bytes.begin(), bytes.begin() + 6), (Bytes{1, 0, 3, 0, 0, 0}));

    TypedItemPersisted loaded;
    ASSERT_TRUE(Load(loaded, bytes).Success());
    EXPECT_EQ(loaded.UnpersistCreature().Value().VirtualSizeBetween0And1, 0.25f);
    const auto habitat = loaded.UnpersistHabitat();
    EXPECT_EQ(habitat.Exception().Message(), "Unkown item type");
    EXPECT_EQ(habitat.Exception().UseCase(), ErrorUseCases::GameStorage);

    const std::pair<int, std::string> others[] = {
        {7, "Unknown item type: 7"}, {0, "Unknown item type: Unknown"}, {1, ""}};
    for (const auto& [type, message] : others) {
        SCOPED_TRACE(type);
        Bytes other = bytes;
        other.resize(6); // cut off after the type, which is changed in the next line
        other[2] = static_cast<uint8_t>(type);
        // The item still holds the creature from the successful load, so this also checks that a
        // failed load sets the type back to Unknown.
        const Result<> result = Load(loaded, other);
        EXPECT_FALSE(result.Success());
        EXPECT_EQ(loaded.Type, Types::Unknown);
        if (type != 1) { // type 1 exists, so loading fails at its missing record, with another message
            EXPECT_EQ(result.Exception().Message(), message);
        }
    }
}

} // namespace
} // namespace kt7
