#include "contracts/managers/ICloudStoreManager.h"
#include "core/managers/ManagerBase.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "platform/ui/InputField.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/social/SocialUIs.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

struct SocialTest : testing::Test {
    ModalWindowSocialUIV2& Open() {
        career.UI().ShowSocial();
        career.Frame();
        return *career.Canvas().GetInChildren<ModalWindowSocialUIV2>();
    }
    std::string Code(ModalWindowSocialUIV2& window) {
        return window.InputFieldAquariumId->GetInstanceThinkTwiceBeforeUsing()->InputField->String();
    }

    tests::WindowedCareer career{{.Configure = [](StartUp& startUp) {
        startUp.Use<ICloudStoreManager>([] { return std::make_shared<ManagerBase<ICloudStoreManager>>(); });
    }}};
};

// What is pasted, what stands in the field then, and after the next opening.
TEST_F(SocialTest, CodesAreTakenAsTheyCome) {
    for (const auto& [pasted, shown, kept] : std::initializer_list<std::array<const char*, 3>>{
             {"AbC1", "AbC1", "AbC1"},
             {"  AbC1\n", "AbC1", "AbC1"},
             {"AbCdEfGhI", "AbCdEf", "AbCdEf"},
             {"Abé1", "Abé1", ""},
             {"AbC", "AbC", ""},
             {"", "", ""},
         }) {
        SCOPED_TRACE(pasted);
        ModalWindowSocialUIV2& window = Open();
        career.stage.Engine().CopyToClipboard(pasted);
        career.Tap("ButtonPaste");
        EXPECT_EQ(Code(window), shown);
        career.Tap("ButtonClose");
        career.Play(0.2);
        EXPECT_EQ(Code(Open()), kept);
        career.Tap("ButtonClose");
        career.Play(0.2);
    }
}

TEST_F(SocialTest, AnOpenPublicationFollowsItsTank) {
    Aquarium& tank = tests::OwnTank(career.stage.Game());
    career.UI().ShowPublishedAquariumDetails(std::make_shared<EditAquariumEncapsulation>(Hold(&tank)));
    career.Frame();
    auto& window = *career.Canvas().GetInChildren<ModalWindowDetailedPublishAquariumInfoUIV2>();
    EXPECT_FALSE(window.TextCode->Owner().Active());
    tank.OnPublished({ICloudStoreManagerPublishAquariumResults::Success,
                      DateTimeReplacement::UTCNowCachedCanBeCheated(), "0000000001", 77});
    career.Play(1.2);
    EXPECT_TRUE(window.TextCode->Owner().Active());
    career.stage.clock.Advance(32 * 86'400.0);
    career.Play(1.2);
    EXPECT_FALSE(window.TextCode->Owner().Active());
}

} // namespace
} // namespace kt7
