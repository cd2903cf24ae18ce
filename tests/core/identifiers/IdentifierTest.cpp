/*
 * Checks identifiers, the counters that make new ones, and how those counters survive saving and
 * loading. An identifier compares by its text, and the manager numbers each type on its own. Most
 * manager tests ask for a new identifier at the end, because the number handed out shows where the
 * counter stands.
 */
#include "core/collections/Dictionary.h"
#include "core/identifiers/IdentifierManager.h"
#include "core/identifiers/UniqueULongManager.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

constexpr auto Aquarium = IIdentifierManagerIdentifierTypes::Aquarium;
constexpr auto Texture = IIdentifierManagerIdentifierTypes::BackgroundTexture;

TEST(IdentifierTest, ComparesItsTextExactly) {
    EXPECT_NE(Identifier("a"), Identifier("A"));
    EXPECT_TRUE(Identifier().IsNone() && Identifier::None.IsNone());
    // A default identifier and None both count as none but aren't equal. Saving and loading turns
    // the default one into None.
    EXPECT_NE(Identifier(), Identifier::None);
    EXPECT_EQ(Identifier::Unpersist(Identifier().Persist()), Identifier::None);
    EXPECT_EQ(Identifier::Create(Aquarium), Identifier("1"));
    EXPECT_EQ(Identifier("1").GetEnumValue<IIdentifierManagerIdentifierTypes>(), Aquarium);
    // Text that isn't a whole number, or is too large for the enum, falls back to
    // BackgroundTexture without an exception.
    for (const char* text : {"abc", "1x", "", "99999999999"})
        EXPECT_EQ(Identifier(text).GetEnumValue<IIdentifierManagerIdentifierTypes>(), Texture) << text;
    const Dictionary<Identifier, int> dictionary{{Identifier("a"), 1}};
    EXPECT_EQ(dictionary.Get(Identifier("a")), 1);
}

TEST(IdentifierManagerTest, CountersTravelWithTheSave) {
    IdentifierManager manager;
    EXPECT_EQ(manager.Persist(), Bytes(9));
    EXPECT_EQ(manager.GetNewIdentifier(Aquarium).Id(), "1");
    EXPECT_EQ(manager.GetNewIdentifier(Aquarium).Id(), "2");
    EXPECT_EQ(manager.GetNewIdentifier(Texture).Id(), "1");
    // Gallery identifiers are built from the given number and leave the counters alone.
    EXPECT_EQ(manager.GetGalleryAquariumId(12), Identifier("AG:12"));
    const Bytes saved = manager.Persist();
    EXPECT_EQ(saved, (Bytes{0, 2, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0,
                            3, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0}));

    IdentifierManager loaded;
    EXPECT_TRUE(loaded.Unpersist(saved).Success());
    // The save was made after 1 and 2 were handed out, so the loaded manager goes on with 3.
    EXPECT_EQ(loaded.GetNewIdentifier(Aquarium).Id(), "3");

    // Loading a damaged block fails and changes nothing, wherever the block is cut off, or if it has too many entries.
    for (size_t length = 1; length < saved.size(); ++length)
        EXPECT_FALSE(loaded.Unpersist(Bytes(saved.begin(), saved.begin() + static_cast<int>(length))).Success());
    Bytes tooMany(2000);
    tooMany[1] = 129;
    EXPECT_FALSE(loaded.Unpersist(tooMany).Success());
    // The failed loads left the counter where it was: 3 was handed out before them, so 4 follows.
    EXPECT_EQ(loaded.GetNewIdentifier(Aquarium).Id(), "4");

    // This short block counts as loaded, unlike the damaged ones, but brings no counters, so
    // numbering starts again at 1.
    EXPECT_TRUE(loaded.Unpersist({1, 2, 3}).Success());
    EXPECT_EQ(loaded.GetNewIdentifier(Aquarium).Id(), "1");
}

TEST(IdentifierManagerTest, WhatTheSaveHoldsIsNotHandedOutAgain) {
    IdentifierManager manager;
    // 7 raises the counter and the later 3 doesn't lower it. The next two aren't numbers, and the
    // last is the largest 64-bit value, which has no successor, so the three change nothing and 8
    // comes next.
    for (const char* used : {"7", "3", "AG:12", "", "18446744073709551615"})
        manager.MarkAsUsed(Aquarium, Identifier(used));
    EXPECT_EQ(manager.GetNewIdentifier(Aquarium).Id(), "8");
    EXPECT_EQ(manager.GetNewIdentifier(Texture).Id(), "1");
    UniqueULongManager numbers;
    numbers.MarkAsUsed(IUniqueULongManagerUniqueULongTypes::BackgroundTexture, 1);
    EXPECT_EQ(numbers.GetNewULong(IUniqueULongManagerUniqueULongTypes::BackgroundTexture), 2u);
}

} // namespace
} // namespace kt7
