#include "contracts/services/ICloudStoreManager.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "platform/drawing/Texture.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using Results = ICloudStoreManagerPublishAquariumResults;

struct PublicationTest : testing::Test {
    PublishAquariumResult Answer(Results result) {
        return {result, DateTimeReplacement::UTCNowCachedCanBeCheated(), "abc", 77};
    }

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
    EXPECT_EQ(information.PotentialExternalBackground->Width, 2);
}

TEST_F(PublicationTest, LastsForAMonth) {
    using enum AquariumPublicationStates;
    tank.OnPublished(Answer(Results::E_NotConnected));
    EXPECT_EQ(tank.PublicationState(), NeverPublished);
    tank.OnPublished(Answer(Results::Success));
    EXPECT_EQ(tank.PublicationState(), Published);
    stage.clock.Advance(31 * 86'400.0);
    stage.Frame(0);
    EXPECT_EQ(tank.PublicationState(), Published);
    stage.Frame(1);
    EXPECT_EQ(tank.PublicationState(), Unpublished);

    const std::string number = tank.ServerAssignedPublicationIdUserFacing();
    tank.OnUnpublished({ICloudStoreManagerUnpublishAquariumResults::ErrorExternal});
    EXPECT_EQ(tank.PublicationState(), Unpublished);
    tank.OnUnpublished({ICloudStoreManagerUnpublishAquariumResults::Success});
    EXPECT_EQ(tank.PublicationState(), NeverPublished);
    EXPECT_EQ(tank.ServerAssignedPublicationIdUserFacing(), number); // kept, as other players may still know it
    tank.OnTakingOverBackup(true);
    EXPECT_NE(tank.ServerAssignedPublicationIdUserFacing(), number);
}

} // namespace
} // namespace kt7
