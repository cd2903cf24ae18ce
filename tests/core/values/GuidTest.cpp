#include "core/values/Guid.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(Guid, TextAndBytesInTheOrderOfSaves) {
    const std::string text = "00112233-4455-6677-8899-aabbccddeeff";
    const std::optional<Guid> guid = Guid::FromString(text);
    ASSERT_TRUE(guid);
    const std::array<uint8_t, 16> bytes = {0x33, 0x22, 0x11, 0x00, 0x55, 0x44, 0x77, 0x66,
                                           0x88, 0x99, 0xaa, 0xbb, 0xcc, 0xdd, 0xee, 0xff};
    EXPECT_EQ(guid->Bytes, bytes);
    EXPECT_EQ(guid->ToString(), text);
    EXPECT_EQ(Guid::FromString("00112233-4455-6677-8899-AABBCCDDEEFF"), guid);
    for (const char* wrong : {"", "00112233-4455-6677-8899-aabbccddeef", "00112233x4455-6677-8899-aabbccddeeff",
                              "00112233-4455-6677-8899-aabbccddeegf"})
        EXPECT_FALSE(Guid::FromString(wrong)) << wrong;
}

TEST(Guid, NewOnesDifferAndAreRandomOnes) {
    const Guid a = Guid::New(), b = Guid::New();
    EXPECT_NE(a, b);
    EXPECT_EQ(a.ToString()[14], '4');
}

} // namespace
} // namespace kt7
