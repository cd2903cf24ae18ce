/*
 * Checks the text codes made from aquarium ids, the shortening of long texts and the end of a
 * publication.
 */
#include "contracts/services/ICloudStoreManager.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(PublicationTest, CodesHaveFourToSixCharacters) {
    using Base64AquariumServerIdEncoder::Encode;
    EXPECT_EQ(Encode(-1), "");
    EXPECT_EQ(Encode(0), "AAAA");
    // 63 is the last single digit. 64 carries into the next place, and leading A's fill the code
    // up to four characters.
    EXPECT_EQ(Encode(63), "AAA_");
    EXPECT_EQ(Encode(64), "AABA");
    // This is 64^6 - 1, the largest number that fits into six characters.
    EXPECT_EQ(Encode(68'719'476'735), "______");
    // The text is cut between characters, never within one.
    EXPECT_EQ(Base64AquariumServerIdEncoder::ShortenIfNeeded("aöüßäöü"), "aöüßäö");
}

TEST(PublicationTest, EndsAfter31Days) {
    EXPECT_EQ(PublishAquariumResult::GetUnpublishedAtUTC({}), DateTimeReplacement());
    const DateTimeReplacement published(DateTime(638'000'000'000'000'000, DateTimeKinds::Utc));
    EXPECT_EQ((PublishAquariumResult::GetUnpublishedAtUTC(published) - published).TotalSeconds(), 31 * 86400);
}

} // namespace
} // namespace kt7
