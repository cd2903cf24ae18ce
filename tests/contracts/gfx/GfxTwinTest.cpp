/*
 * Checks which bytes are saved for an object that is made lazily from loaded data. Until the first
 * successful Get, the twin hands out the two loaded blocks. After that, the made object is asked
 * for its own bytes, and the loaded ones no longer stand in for it.
 */
#include "contracts/gfx/GfxTwin.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace kt7;

namespace {

class Twin final : public IGfxDataProvider {
public:
    Bytes GetGfxData() override {
        if (throws) throw std::runtime_error("no bytes today");
        return bytes;
    }

    Bytes bytes;
    bool throws = false;
};

class AGfxTwin : public testing::Test {
protected:
    // Counts the creations and copies what the creator was given. The made object answers with 7,
    // which is in neither loaded block, so a test can tell where saved bytes came from.
    Twin& Get() {
        return *twin.Get([this](std::span<const uint8_t> data, std::span<const uint8_t> secondData) {
            ++created;
            given.assign(data.begin(), data.end());
            givenSecond.assign(secondData.begin(), secondData.end());
            auto made = std::make_unique<Twin>();
            made->bytes = {7};
            return made;
        });
    }

    // Must stay declared before twin, which is initialised from it.
    const SharedBytes loaded = Share({1, 2, 3});
    GfxTwin<Twin> twin{loaded, Share({4})};
    int created = 0;
    Bytes given, givenSecond;
};

TEST_F(AGfxTwin, IsMadeOnceWithTheBytesFromLoading) {
    EXPECT_EQ(twin.IfExists(), nullptr);
    Twin& first = Get();
    EXPECT_EQ(&Get(), &first);
    EXPECT_EQ(twin.IfExists(), &first);
    EXPECT_EQ(created, 1);
    EXPECT_EQ(given, (Bytes{1, 2, 3}));
    EXPECT_EQ(givenSecond, Bytes{4});
}

TEST_F(AGfxTwin, IsNotMadeForASave) {
    EXPECT_EQ(twin.DataToSave(), loaded);
    // The function that picks the provider is passed along but can't be used yet, as there is no
    // made object.
    EXPECT_EQ(*twin.SecondDataToSave([](Twin& made) -> Twin& { return made; }), Bytes{4});
    EXPECT_EQ(created, 0);
    Get();
    EXPECT_EQ(*twin.DataToSave(), Bytes{7});
}

// A creator that throws must not use up the loaded bytes: they can still be saved, and the next
// Get receives them again.
TEST_F(AGfxTwin, KeepsTheBytesWhenItCanNotBeMade) {
    const auto fail = [](std::span<const uint8_t>, std::span<const uint8_t>) -> std::unique_ptr<Twin> {
        throw std::runtime_error("not now");
    };
    EXPECT_THROW(twin.Get(fail), std::runtime_error);
    EXPECT_EQ(twin.DataToSave(), loaded);
    Get();
    EXPECT_EQ(given, (Bytes{1, 2, 3}));
}

TEST_F(AGfxTwin, LosesItsOwnBlockWhenItFailsOrGivesTooMuch) {
    tests::RecordingLog log;
    Get().throws = true;
    // Null and an empty block both count as lost.
    EXPECT_TRUE(!twin.DataToSave() || twin.DataToSave()->empty());
    Get().throws = false;
    Get().bytes.resize(MaxGfxData);
    // The limit itself is still allowed; one byte more loses the block.
    EXPECT_EQ(twin.DataToSave()->size(), MaxGfxData);
    Get().bytes.resize(MaxGfxData + 1);
    EXPECT_TRUE(!twin.DataToSave() || twin.DataToSave()->empty());
    EXPECT_FALSE(log.Lines().empty());
}

} // namespace
