/*
 * Follows a tank through its publication: collecting what is sent, taking in the answer, running
 * out after a month and being withdrawn. The clock of the stage stands in for real time, and the
 * answers of the service are made by hand, so no connection is needed. One test leaves the tank
 * aside and checks which pictures survive being painted anew after they were received.
 */
#include "contracts/services/ICloudStoreManager.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using Results = ICloudStoreManagerPublishAquariumResults;

struct PublicationTest : testing::Test {
    // Every answer carries the current time and the same number, even a failed one, so a test of a
    // failure also shows that these values aren't taken over.
    PublishAquariumResult Answer(Results result) {
        return {result, DateTimeReplacement::UTCNowCachedCanBeCheated(), "abc", 77};
    }

    // The stage must be declared before the tank, whose initializer uses it. The tank belongs to
    // the game in the stage, so this reference is of no use after a restart.
    tests::CareerStage stage;
    Aquarium& tank = tests::OwnTank(stage.Game(), tests::NewTankDataWithPicture(stage.Game()));
};

TEST_F(PublicationTest, SendsTheTankWithThePlayersPicture) {
    EXPECT_EQ(tank.CollectPublishInformation().Value1(), Results::E_ZR_NoData); // no picture was chosen yet
    auto* const wall = tank.Backgrounds().TheItems()[0]->Specifics()->AsExternalTexture();
    ASSERT_TRUE(wall->ApplyTextureWithNewId(platform::New<platform::Texture2D>(8, 4000)).Success());
    const auto collected = tank.CollectPublishInformation();
    ASSERT_EQ(collected.Value1(), Results::Success);
    const PublishAquariumInformation& information = *collected.Value2();
    EXPECT_EQ(information.GameIdPublisher, stage.Game().GameGuid());
    EXPECT_EQ(information.Aquarium.CreationData.LastPublicationUTC, DateTimeReplacement::UTCNowCachedCanBeCheated());
    EXPECT_EQ(information.Aquarium.CreationData.GivenName, tank.GivenName());
    ASSERT_TRUE(information.PotentialExternalBackground);
    // The height is limited even if the picture is narrow.
    EXPECT_EQ(information.PotentialExternalBackground->Height, 1024);
    // The width shrinks along with the height: 8 * 1024 / 4000 is about 2.05, which becomes 2.
    EXPECT_EQ(information.PotentialExternalBackground->Width, 2);
}

// A stranger's picture may be made to take much time and memory, so pictures that are too large or in another format
// must be refused.
TEST_F(PublicationTest, AcceptsOnlyPicturesThatGamesSend) {
    using namespace platform;
    // Returns the width after the repainting, or 0 if the picture was dropped. The texture claims
    // to be 8 by 8 whatever the file contains, so a result of 1024 can only come from the file
    // itself.
    const auto widthAfter = [&](std::vector<uint8_t> file) {
        PublishAquariumInformation sent;
        sent.PotentialThumbnail = std::make_shared<CompressedTexture>(TextureFormats::JpgLarge,
                                                                      TextureAlphaInfo::NoAlpha, std::move(file), 8, 8);
        sent.PaintPicturesAnew();
        return sent.PotentialThumbnail ? sent.PotentialThumbnail->Width : 0;
    };
    // One buffer for the largest picture; the smaller ones use its beginning.
    const std::vector<Color32> pixels(4096 * 2048);
    EXPECT_EQ(widthAfter(EncodeJpg(8, 8, std::span(pixels).first(64), 50)), 8);
    // Twice the width that is kept, so it's scaled down. The next size, twice as wide again, is
    // refused altogether instead of being scaled.
    EXPECT_EQ(widthAfter(EncodeJpg(2048, 1024, std::span(pixels).first(2048 * 1024), 50)), 1024);
    EXPECT_EQ(widthAfter(EncodeJpg(4096, 2048, pixels, 50)), 0);
    EXPECT_EQ(widthAfter(EncodeWebp(8, 8, std::span(pixels).first(64), 50)), 0);
}

TEST_F(PublicationTest, LastsForAMonth) {
    using enum AquariumPublicationStates;
    tank.OnPublished(Answer(Results::E_NotConnected));
    EXPECT_EQ(tank.PublicationState(), NeverPublished);
    tank.OnPublished(Answer(Results::Success));
    EXPECT_EQ(tank.PublicationState(), Published);
    stage.clock.Advance(31 * 86'400.0);
    // The clock is already 31 days ahead, but the state only changes in a frame in which time
    // passes. A frame of length 0 leaves it as it was.
    stage.Frame(0);
    EXPECT_EQ(tank.PublicationState(), Published);
    stage.Frame(1);
    EXPECT_EQ(tank.PublicationState(), Unpublished);

    const std::string number = tank.ServerAssignedPublicationIdUserFacing();
    tank.OnUnpublished({ICloudStoreManagerUnpublishAquariumResults::ErrorExternal});
    // A withdrawal that failed changes nothing, as the tank may still be online.
    EXPECT_EQ(tank.PublicationState(), Unpublished);
    tank.OnUnpublished({ICloudStoreManagerUnpublishAquariumResults::Success});
    EXPECT_EQ(tank.PublicationState(), NeverPublished);
    EXPECT_EQ(tank.ServerAssignedPublicationIdUserFacing(), number); // kept, as other players may still know it
    // In contrast to a withdrawal, taking over a backup in this way does away with the old number.
    tank.OnTakingOverBackup(true);
    EXPECT_NE(tank.ServerAssignedPublicationIdUserFacing(), number);
}

// While a tank is published again, during its month or after that, the answer may get lost. The tank can be withdrawn
// nevertheless as long as it may be online.
TEST_F(PublicationTest, AnotherMonthCanBeWithdrawnWithoutAnAnswer) {
    tests::OwnTank(stage.Game());
    // Looks up the second tank, the one without a picture, each time. The game is replaced within
    // the loop, so a stored reference would dangle.
    const auto plain = [this]() -> Aquarium& { return *stage.Game().Aquariums().TheItems()[1]; };
    // 20 days lie within the 31 days of a publication, 32 days beyond them.
    for (const int daysUntilAgain : {20, 32}) {
        SCOPED_TRACE(daysUntilAgain);
        plain().OnPublished(Answer(Results::Success));
        stage.Frame(daysUntilAgain * 86'400.0);
        EXPECT_EQ(plain().MightBeOnline(), daysUntilAgain < 31);
        // Collecting the data is the last thing the game does before it's killed, and no answer
        // follows. The mark that the tank may be online must therefore be set, and saved, at this
        // point.
        ASSERT_EQ(plain().CollectPublishInformation().Value1(), Results::Success);
        stage.Kill();
        stage.Start();
        // In the first round, the earlier publication is 20 + 30 = 50 days old by now, so only the
        // second attempt can keep the tank withdrawable.
        stage.Frame(30 * 86'400.0);
        EXPECT_TRUE(plain().MightBeOnline());
        EXPECT_EQ(plain().PublicationState(), AquariumPublicationStates::Unpublished);
        // 32 days after the attempt its month is over too, and the next round starts with a tank
        // that isn't online.
        stage.Frame(2 * 86'400.0);
        EXPECT_FALSE(plain().MightBeOnline());
    }
}

} // namespace
} // namespace kt7
