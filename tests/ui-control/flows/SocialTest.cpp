/*
 * Plays a player who pastes, types and taps codes, follows links and visits or publishes tanks,
 * and checks what the social windows show. The fixture starts a career whose cloud store is
 * SlowCloud, so a request for a tank is noted and then stays open. Windows are looked up in the
 * canvas after a frame or a short time has been played, and looked up anew once they were closed.
 * Tests that need a publication call the tank's OnPublished with a successful result, and age it
 * by moving the stage's clock.
 */
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/managers/ManagerBase.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Control.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/social/PublicationListWindow.h"
#include "ui/windows/social/PublicationWindow.h"
#include "ui/windows/social/VisitWindow.h"

#include <gtest/gtest.h>

#include <map>
#include <set>
#include <string>
#include <vector>

namespace kt7 {
namespace {

// A server that never answers. Keeps the codes of the tanks that it was asked for.
struct SlowCloud final : ManagerBase<ICloudStoreManager> {
    std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> GetAquariumByServerId(const std::string& code) override {
        Codes.push_back(code);
        const auto answer = std::make_shared<DelayedExecuterClass<Result<GetAquariumResult>>>(
            DelayedValueContext(*InjectionManager()), ExecutionModes::MainThreadNow);
        // Holding the value here keeps an unanswered request alive as long as this manager, even
        // if the caller lets go of it.
        Answers.push_back(answer);
        return answer;
    }
    // In the order of the requests and with repeated codes kept, so size() counts the requests and
    // back() is the latest.
    std::vector<std::string> Codes;
    std::vector<std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>>> Answers;
};

struct SocialTest : testing::Test {
    // The frame must come before the lookup. The result is good only until the window closes, so
    // call this again afterwards.
    ModalWindowSocialUIV2& Open() {
        career.UI().ShowSocial();
        career.Frame();
        return *career.Canvas().GetInChildren<ModalWindowSocialUIV2>();
    }
    // Reads the platform's own input field inside the wrapper, so the tests compare the text that
    // the field really holds.
    std::string Code(ModalWindowSocialUIV2& window) {
        return window.InputFieldAquariumId->GetInstanceThinkTwiceBeforeUsing()->InputField->String();
    }

    // Must be declared before `career`: the factory below assigns to it and may run while `career`
    // is being constructed. Declared later, it would be initialized afterwards and lose the
    // pointer. It is null until the factory has run.
    std::shared_ptr<SlowCloud> cloud;
    tests::WindowedCareer career{{.Configure = [this](StartUp& startUp) {
        startUp.Use<ICloudStoreManager>([this] { return cloud = std::make_shared<SlowCloud>(); });
    }}};
};

// For each text that is pasted: what the field shows then, and what it shows when the window is opened again.
TEST_F(SocialTest, CodesAreTakenAsTheyCome) {
    // The rows share one career, so each starts with what the row before has left behind. Nine
    // letters are cut to six: "AbCdEfGhI" becomes "AbCdEf". Where the third text differs from the
    // second, the field displays what was pasted but the window doesn't remember it.
    for (const auto& [pasted, shown, kept] : std::initializer_list<std::array<const char*, 3>>{
             {"AbC1", "AbC1", "AbC1"},
             {"  AbC1\n", "AbC1", "AbC1"},
             {"AbCdEfGhI", "AbCdEf", "AbCdEf"},
             {"https://a.example/kt7tanks/AbC1", "AbC1", "AbC1"},
             {"Visit me: https://a.example/kt7tanks/AbC1?from=chat Bye", "AbC1", "AbC1"},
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
        // Gives the window time to close, so that the next Open() doesn't find the old one.
        career.Play(0.2);
        EXPECT_EQ(Code(Open()), kept);
        career.Tap("ButtonClose");
        career.Play(0.2);
    }
}

// The button must be enabled while the player is still typing. A code from a link must appear in the field, too.
TEST_F(SocialTest, CodesAreTypedAndComeWithLinks) {
    // A pointer, since the window is replaced further down. `isLit` captures it by reference and
    // therefore follows to the new window.
    ModalWindowSocialUIV2* window = &Open();
    const auto isLit = [&] { return window->ButtonView->Owner().GetInChildren<platform::Button>()->Interactable(); };
    career.Tap("InputFieldAquariumId");
    // Five characters are typed, but only the three letters count, so the button stays off. The
    // "1" makes the code "AbC1", and four are enough.
    career.screen.Type("  AbC");
    career.Frame();
    EXPECT_FALSE(isLit());
    career.screen.Type("1");
    career.Frame();
    EXPECT_TRUE(isLit());
    // Cut to six characters with its space, "AbC1 dE" would end as "AbC1 d". Without the space,
    // all of "AbC1dE" fits.
    career.screen.Type(" dE");
    // The code of a tank. Spaces must be removed before the text is cut, or this would be the code of another tank.
    EXPECT_EQ(Code(*window), "AbC1dE");
    // With everything selected, the link replaces the old code instead of being added to its end.
    career.screen.Key(static_cast<int>(platform::InputField::Keys::SelectAll));
    career.screen.Type("https://a.example/kt7tanks/AbC2"); // a link that is pasted into the field
    EXPECT_EQ(Code(*window), "AbC2");
    career.PressBack(); // leaves the field
    career.Play(0.2);
    career.Windows().CloseAllModalWindows();
    // The field last held "AbC2", so the "zZ99" found below can only have come from this link.
    career.UI().ViewAquariumByCodeFromDeepLink("zZ99");
    career.Play(0.2);
    career.Windows().CloseAllModalWindows();
    window = &Open();
    EXPECT_EQ(Code(*window), "zZ99");
    EXPECT_TRUE(isLit());
}

// After the player has cancelled a link, the next one must open, however long the server takes to answer the first.
TEST_F(SocialTest, ACancelledLinkMakesRoomForTheNext) {
    // Returns a copy of all codes requested so far, not only the one of this link.
    const auto open = [this](const char* code) {
        career.UI().ViewAquariumByCodeFromDeepLink(code);
        career.Play(0.2);
        return cloud->Codes;
    };
    EXPECT_EQ(open("AAA1"), std::vector<std::string>{"AAA1"});
    EXPECT_EQ(open("AAA2").size(), 1u); // only one link at a time
    career.Play(5);                     // until it can be cancelled
    career.Press(0);
    career.Play(0.2);
    // The first request is still unanswered here, so it must be the cancelling alone that lets the
    // third link reach the server.
    EXPECT_EQ(open("AAA3").back(), "AAA3");
}

// A test that taps a window's title by its text must not hit the close button.
TEST_F(SocialTest, ATitleIsNoCross) {
    Open();
    std::string title;
    // Takes the first header in the tree. The check for an empty title keeps later ones from
    // replacing it.
    for (platform::SceneObject* const node : career.Canvas().Tree(false))
        if (const auto* const text = node->Get<platform::Text>(); text && node->Name() == "TextHeader" && title.empty())
            title = text->String();
    ASSERT_FALSE(title.empty());
    // Had the text led to the close button, the tap would not throw and the window would be
    // closed.
    EXPECT_THROW(career.Tap(title), std::runtime_error);
    EXPECT_TRUE(career.Windows().IsOpen(ModalWindowTypes::Social));
}

// The player must be able to leave another player's tank while that is still loading, which may take long.
TEST_F(SocialTest, AVisitCanBeLeftWhileItsTankLoads) {
    GameReal& game = career.stage.Game();
    // With a second tank of the player's own, going back has to find the one that was left, not
    // just any.
    tests::OwnTank(game);
    Aquarium& home = tests::OwnTank(game);
    const auto place = [&] { return game.ContainerWorkingOn().Get(); };
    const auto isLoading = [&] {
        return career.stage.Managers().Get<IConnectionFromGfxManager>()->UI().IsPleaseWaitOpen();
    };
    career.Windows().CloseAllModalWindows();
    home.WorkOnContainer();
    career.Frame();
    ASSERT_TRUE(isLoading());
    career.PressBack(); // the player's own tanks have to be awaited
    EXPECT_EQ(place().get(), &home);
    // Leaves the visit once with the back key and once with the button on the screen.
    for (const bool byKey : {true, false}) {
        career.Play(2);
        EXPECT_FALSE(isLoading());
        career.UI().ViewPublishedAquarium(
            {.Publisher = {},
             .Aquarium = std::make_shared<AquariumCreationParameters>(tests::NewTankData(game)),
             .PotentialThumbnail = nullptr,
             .PotentialExternalBackground = nullptr,
             .LastModifiedUTC = {}});
        career.Frame();
        // A weak pointer, as a shared one would itself keep the visited tank alive and spoil the
        // check for `expired` below.
        const std::weak_ptr<ContainerBase> visited = place();
        // Without this check, a visit that never began would pass as one that was left.
        ASSERT_NE(visited.lock().get(), &home);
        ASSERT_TRUE(isLoading());
        byKey ? career.PressBack() : career.Tap("ButtonBack");
        EXPECT_EQ(place().get(), &home) << byKey;
        career.Play(2);
        // Nothing may still own the tank, not even the loading that was broken off.
        EXPECT_TRUE(visited.expired());
        EXPECT_FALSE(isLoading());
        EXPECT_EQ(career.Windows().OpeningOrOpenOrClosingModalWindowCount(), 0);
    }
}

// The window is opened once, before the tank is published, and must then show and hide the code
// without being opened again.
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
    // 32 days of 86,400 seconds, after which the code must be hidden again.
    career.stage.clock.Advance(32 * 86'400.0);
    career.Play(1.2);
    EXPECT_FALSE(window.TextCode->Owner().Active());
}

// The tanks add up over the rows: one fresh, two fresh, then two fresh and one salt. Only the
// third leaves something to filter.
TEST_F(SocialTest, WatersAreOfferedOnceTheyTellTanksApart) {
    AquariumCreationData data = tests::NewTankData(career.stage.Game());
    for (const auto& [water, isOffered] :
         {std::pair(IndividualWaterTypes::Fresh, false), std::pair(IndividualWaterTypes::Fresh, false),
          std::pair(IndividualWaterTypes::Salt, true)}) {
        data.WaterType = water;
        tests::OwnTank(career.stage.Game(), data);
        career.UI().ShowPublishAquariums(nullptr);
        career.Frame();
        const auto& window = *career.Canvas().GetInChildren<ModalWindowPublishAquariumsUI>();
        EXPECT_EQ(window.UIFilterWater->Owner().Active(), isOffered);
        career.PressBack();
        career.Play(0.2);
    }
}

// Each card must show the code of its tank and open its details, although the list reuses its cards for other tanks.
TEST_F(SocialTest, EachCardTellsAndDoesWhatBelongsToItsTank) {
    // A card tells its tank only by the name it shows, so the names must differ. An unknown name
    // makes at() throw.
    std::map<std::string, Aquarium*> tanks;
    for (int i = 0; i < 9; ++i) {
        Aquarium& tank = tests::OwnTank(career.stage.Game());
        tank.SetGivenName("tank " + std::to_string(i));
        tanks[tank.GivenName()] = &tank;
    }
    career.UI().ShowPublishAquariums(nullptr);
    career.Frame();
    // A missing platform text counts as empty, which is what `look` expects of a tank that isn't
    // online.
    const auto textOf = [](const TextReplacementV2& text) {
        const auto* const shown = text.Owner().GetInChildren<platform::Text>();
        return shown ? shown->String() : "";
    };
    const auto cards = [&] { return career.Canvas().GetAllInChildren<PublicationCardUI>(false); };
    std::set<std::string> seen;
    // Checks the cards that exist at this moment and collects their names. The expected code is
    // taken from the tank each time, so this works before publishing, after it and when the
    // publication has aged.
    const auto look = [&] {
        career.Play(1.2);
        for (PublicationCardUI* const card : cards()) {
            const std::string name = textOf(*card->TextName);
            Aquarium& tank = *tanks.at(name);
            const bool isOnline = tank.PublicationState() == AquariumPublicationStates::Published;
            EXPECT_EQ(textOf(*card->TextCode), isOnline ? tank.ServerAssignedPublicationIdUserFacing() : "") << name;
            seen.insert(name);
        }
    };
    const auto scrollTo = [&](int card) {
        career.Canvas().GetInChildren<ModalWindowPublishAquariumsUI>()->List->ScrollTo(card, 0, 0);
    };
    const auto publish = [&](int tank, int64_t number) {
        tanks.at("tank " + std::to_string(tank))
            ->OnPublished({ICloudStoreManagerPublishAquariumResults::Success,
                           DateTimeReplacement::UTCNowCachedCanBeCheated(), "0000000001", number});
    };
    look();
    publish(0, 77);
    look();
    scrollTo(8);
    // Published after scrolling but before any time is played, so cards must cope with a new tank
    // and a new state together.
    publish(8, 78);
    look();
    // The looks at both ends of the list must together have met all nine tanks.
    EXPECT_EQ(seen.size(), tanks.size());

    PublicationCardUI& last = *cards().back();
    // Read from the card itself before the click, so the details are compared with what the player
    // saw there.
    const std::string code = textOf(*last.TextCode);
    // Clicks this card's own button directly, since other cards have such a button, too.
    last.ButtonDetails->Owner().GetInChildren<platform::Button>()->Clicked();
    career.Frame();
    auto& details = *career.Canvas().GetInChildren<ModalWindowDetailedPublishAquariumInfoUIV2>();
    EXPECT_EQ(textOf(*details.TextCode), code);
    career.PressBack();
    career.stage.clock.Advance(32 * 86'400.0);
    // The old codes must be gone at the end of the list and, after scrolling, at its start.
    look();
    scrollTo(0);
    look();
}

} // namespace
} // namespace kt7
