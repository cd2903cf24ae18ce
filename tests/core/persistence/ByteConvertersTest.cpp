#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/results/Failures.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

#include <gtest/gtest.h>

#include <functional>

namespace kt7 {
namespace {

using platform::Color;
using platform::Color32;
using platform::Vector2;
using platform::Vector3;
using platform::Vector4;

using Writer = ConverterToBytesBasedOnBinaryWriter;
using Reader = ConverterFromBytesBasedOnBinaryWriter;

Bytes Written(const std::function<void(Writer&)>& write) {
    Writer writer;
    write(writer);
    return writer.GetBytesAndCleanup().Value();
}

TEST(ByteConvertersTest, ValuesLieAsStoredFilesExpectThem) {
    const std::vector<std::string> texts{"a", ""};
    const std::vector<int32_t> ints{258, -1, 70000};
    const std::vector<BigInt> bigs{0, 128};
    const struct {
        const char* name;
        std::function<void(Writer&)> write;
        Bytes bytes;
    } cases[] = {
        {"version, number, text, flag",
         [](Writer& w) {
             w.WriteUShortOrThrow(2);
             w.WriteIntOrThrow(-1);
             w.WriteStringOrThrow("abc");
             w.WriteBoolOrThrow(true);
         },
         {2, 0, 0xFF, 0xFF, 0xFF, 0xFF, 3, 'a', 'b', 'c', 1}},
        {"texts", [&](Writer& w) { w.WriteStringsOrThrow(texts, 2); }, {2, 0, 0, 0, 1, 'a', 0}},
        {"16-bit ints",
         [&](Writer& w) { w.WriteIntsOrThrow(ints, 3, true); },
         {3, 0, 0, 0, 2, 1, 0xFF, 0xFF, 0x70, 0x11}},
        {"no ints", [](Writer& w) { w.WriteIntsOrThrow({}, 0); }, {0, 0, 0, 0}},
        {"big integer", [](Writer& w) { w.WriteBigIntegerOrThrow(256); }, {2, 0, 0, 0, 0, 1}},
        {"big integers",
         [&](Writer& w) { w.WriteBigIntegersOrThrow(bigs, 2); },
         {2, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, 0x80, 0}},
        {"colours",
         [](Writer& w) {
             w.WriteColor32OrThrow({10, 20, 30, 40}, true);
             w.WriteColor32OrThrow({10, 20, 30, 40});
         },
         {10, 20, 30, 10, 20, 30, 40}},
        {"floats",
         [](Writer& w) {
             w.WriteVector2OrThrow({1, -2});
             w.WriteDoubleOrThrow(1);
         },
         {0, 0, 0x80, 0x3F, 0, 0, 0, 0xC0, 0, 0, 0, 0, 0, 0, 0xF0, 0x3F}},
    };
    for (const auto& each : cases) EXPECT_EQ(Written(each.write), each.bytes) << each.name;

    const Bytes longText = Written([](Writer& w) { w.WriteStringOrThrow(std::string(200, 'x')); });
    EXPECT_EQ(longText.size(), 202u);
    EXPECT_EQ(longText[0], 0xC8);
    EXPECT_EQ(longText[1], 0x01);
}

// Values of many types, to be written and read.
struct Everything {
    std::vector<bool> bools{true, false};
    std::vector<int32_t> ints{-5, 1 << 30};
    std::vector<uint64_t> longs{~uint64_t(0)};
    std::vector<double> doubles{0.1};
    std::vector<std::string> texts{"\u6c34\u69fd", "b"};
    std::vector<BigInt> bigs{*BigInt::FromString("-123456789012345678901234567890")};
    std::vector<Vector3> points{{1, 2, 3}, {4, 5, 6}};
    std::vector<Color> colors{{0.1f, 0.2f, 0.3f, 0.5f}};
    std::vector<Color32> bytes{{1, 2, 3, 4}};

    Bytes Write() const {
        return Written([this](Writer& w) {
            w.WriteBoolsOrThrow(bools, 2);
            w.WriteIntsOrThrow(ints, 2);
            w.WriteULongsOrThrow(longs, 2);
            w.WriteDoublesOrThrow(doubles, 2);
            w.WriteStringsOrThrow(texts, 2);
            w.WriteBigIntegersOrThrow(bigs, 2);
            w.WriteVectors3OrThrow(points, 2);
            w.WriteColorsOrThrow(colors, 2, true);
            w.WriteColors32OrThrow(bytes, 2);
            w.WriteVector4OrThrow({1, 2, 3, 4});
        });
    }

    static Everything Read(Reader& r) {
        Everything e;
        e.bools = r.ReadBoolsOrThrow(2);
        e.ints = r.ReadIntsOrThrow(2);
        e.longs = r.ReadULongsOrThrow(2);
        e.doubles = r.ReadDoublesOrThrow(2);
        e.texts = r.ReadStringsOrThrow(2);
        e.bigs = r.ReadBigIntegersOrThrow(2);
        e.points = r.ReadVectors3OrThrow(2);
        e.colors = r.ReadColorsIgnoringAlphaOrThrow(2, 0.5f);
        e.bytes = r.ReadColors32OrThrow(2);
        EXPECT_EQ(r.ReadVector4OrThrow(), Vector4(1, 2, 3, 4));
        return e;
    }

    bool operator==(const Everything&) const = default;
};

TEST(ByteConvertersTest, EveryKindComesBackAndNoShorterBlockIsAccepted) {
    const Bytes block = Everything().Write();
    Reader whole(block);
    EXPECT_EQ(Everything::Read(whole), Everything());
    EXPECT_EQ(whole.Cleanup(), static_cast<int32_t>(block.size()));
    for (std::size_t length = 0; length < block.size(); ++length) {
        Reader cut(std::span<const uint8_t>(block).first(length));
        EXPECT_THROW(Everything::Read(cut), EndOfDataException) << length;
    }
}

TEST(ByteConvertersTest, LimitsHoldOnBothSides) {
    const Bytes five(5);
    Writer writer;
    EXPECT_THROW(writer.WriteBytesOrThrow(five, 4), InvalidPersistedDataException);
    EXPECT_FALSE(writer.WriteBytes(five, 4).Success());
    writer.WriteBytesOrThrow(five, 5);
    const Bytes block = writer.GetBytesAndCleanup().Value();
    EXPECT_EQ(Reader(block).ReadBytesOrThrow(5), five);
    EXPECT_THROW(Reader(block).ReadBytesOrThrow(4), InvalidPersistedDataException);

    const BigInt tooLong = BigInt::FromBytes(Bytes(1024, 1));
    EXPECT_THROW(writer.WriteBigIntegerOrThrow(tooLong), InvalidPersistedDataException);

    // A count that exceeds the remaining data is refused before any memory is allocated. A negative count means an
    // empty list.
    const Bytes promise{0xFF, 0xFF, 0xFF, 0x7F, 1, 2};
    EXPECT_THROW(Reader(promise).ReadStringsOrThrow(AllowedLength::Any), EndOfDataException);
    const Bytes negative{0xFD, 0xFF, 0xFF, 0xFF, 9};
    Reader reader(negative);
    EXPECT_TRUE(reader.ReadBytesOrThrow(10).empty());
    EXPECT_EQ(reader.ReadByteOrThrow(), 9);
}

TEST(ByteConvertersTest, ReadersStartAtTheirOffsetAndAnswerFailures) {
    const Bytes block{5, 6, 7, 0, 0, 0};
    Reader reader(block, 2);
    EXPECT_EQ(reader.ReadIntOrThrow(), 7);
    EXPECT_EQ(reader.Cleanup(), 4);
    EXPECT_EQ(reader.ReadIntOrThrow(), 7);

    Reader empty{SharedBytes()};
    const Result<int32_t> nothing = empty.ReadInt();
    EXPECT_FALSE(nothing.Success());
    EXPECT_EQ(nothing.Exception().UseCase(), ErrorUseCases::IO);
    EXPECT_EQ(empty.Cleanup(), 0);

    const Bytes endlessLength(6, 0xFF);
    EXPECT_THROW(Reader(endlessLength).ReadStringOrThrow(), InvalidPersistedDataException);
    const Bytes malformedText{2, 'a', 0xC3};
    EXPECT_EQ(Reader(malformedText).ReadStringOrThrow(), "a\uFFFD");
}

} // namespace
} // namespace kt7
