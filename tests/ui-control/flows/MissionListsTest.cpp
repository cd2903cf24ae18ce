#include "contracts/managers/IGameSessionManager.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/core/StartUp.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/daily/DailyMissionBase.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Control.h"
#include "platform/ui/Text.h"
#include "support/game/AdManagerStandIn.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/missions/MissionCards.h"
#include "ui/windows/missions/ModalWindowMissionsUI.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <string>

namespace kt7 {
namespace {

using Tabs = ModalWindowMissionsUITabs;

class MissionLists : public testing::Test {
protected:
    MissionLists() { career.Windows().CloseAllModalWindows(), career.Play(0.2); }

    GameReal& Game() { return career.stage.Game(); }
    void Open(std::optional<Tabs> tab = {}) {
        career.UI().ShowMissionsByClosingAllAboveOrCreatingNew(tab);
        career.Play(0.3);
    }
    void LearnAll() {
        static_cast<void>(Game().Payout({Currencies::LevelInternalOnly, 59}, true, true));
        career.Play(0.5);
        career.Windows().CloseAllModalWindows();
        career.Play(0.5);
    }
    Tabs Tab() {
        const auto memory =
            career.stage.UIContext().SessionManager()->WindowData().Get<ListMemory<MissionEncapsulation>>(
                ModalWindowTypes::Missions);
        return static_cast<Tabs>(std::countr_zero(memory->Rows.CurrentBitmasks().at(2)));
    }
    template <class TCard>
    std::vector<TCard*> Cards() {
        std::vector<TCard*> cards = career.Canvas().GetAllInChildren<TCard>(false);
        std::ranges::sort(cards, {}, [](TCard* card) { return card->Owner().Transform().Position().x; });
        return cards;
    }
    static std::string Words(const platform::Ref<TextReplacementV2>& view) {
        const auto* const text = view->Owner().GetInChildren<platform::Text>();
        return text ? text->String() : "";
    }
    std::string Count() {
        for (const platform::SceneObject* const node : career.Canvas().Tree(false))
            if (node->Name() == "ItemCount")
                if (const auto* const text = node->GetInChildren<platform::Text>({}, false)) return text->String();
        return "";
    }

    const std::shared_ptr<tests::AdManagerStandIn> adverts = std::make_shared<tests::AdManagerStandIn>();
    tests::WindowedCareer career{
        {.Configure = [this](StartUp& startUp) { startUp.Use<IAdManager>(std::shared_ptr<IAdManager>(adverts)); },
         .Language = SupportedLanguages::English}};
};

TEST_F(MissionLists, FindTheirTabAgain) {
    Open(Tabs::Collection); // this tab appears when its feature is learnt
    EXPECT_EQ(Tab(), Tabs::Main);
    EXPECT_EQ(Cards<MainMissionCardUI>().size(), 4u);
    LearnAll();
    Open(Tabs::Collection);
    EXPECT_EQ(Tab(), Tabs::Collection);
    EXPECT_FALSE(Cards<KindMissionCardUI>().empty());
    career.Tap("To find");
    career.Play(0.2);
    EXPECT_EQ(Tab(), Tabs::Discovery);
    career.PressBack();
    career.Play(0.2);
    EXPECT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::MainMenu));
    Open();
    EXPECT_EQ(Tab(), Tabs::Discovery);
    Open(Tabs::Daily); // while the list is open
    EXPECT_EQ(Tab(), Tabs::Daily);
}

TEST_F(MissionLists, TodayBeginsWithTheDiveThatHasWaitedLongest) {
    const auto shown = [this] {
        std::vector<std::string> tasks;
        for (GoalCardUI* const card : Cards<GoalCardUI>()) tasks.push_back(Words(card->TextName));
        return tasks;
    };
    Open(Tabs::Daily);
    ASSERT_EQ(Cards<MainMissionCardUI>().size(), 1u);
    MainMissionCardUI& dive = *Cards<MainMissionCardUI>()[0];
    EXPECT_LT(dive.Owner().Transform().Position().x, Cards<GoalCardUI>()[0]->Owner().Transform().Position().x);
    const std::string first = Words(dive.TextName);
    const std::vector<std::string> today = shown();
    EXPECT_EQ(today.size(), static_cast<size_t>(Game().Missions()->CurrentDailyMissions().Count()));

    // Once a dive has been won, another one comes first.
    for (MainMissionBase* const mission : Game().Missions()->MainMissions())
        if (MainMissionEncapsulation::Create(mission)->GetFixedName(career.stage.UIContext())->Value() == first) {
            mission->Play();
            EXPECT_TRUE(mission->ClaimReward());
            mission->Stop();
        }
    career.Windows().CloseAllModalWindows();
    career.Play(0.5);
    Open(Tabs::Daily);
    EXPECT_NE(Words(Cards<MainMissionCardUI>()[0]->TextName), first);

    // A new day brings new tasks, also while the list is open.
    career.stage.Away(86'400);
    career.Play(3, 20);
    Open(Tabs::Daily);
    std::vector<std::string> names;
    for (const auto& task : Game().Missions()->CurrentDailyMissions().ToArray())
        names.push_back(MissionEncapsulation::Create(task)->GetFixedName(career.stage.UIContext())->Value());
    std::vector<std::string> now = shown();
    std::ranges::sort(names), std::ranges::sort(now);
    EXPECT_EQ(now, names);
}

TEST_F(MissionLists, CountWhatIsBred) {
    LearnAll();
    const auto& kinds = Game().Missions()->CreatureCollectionMissions();
    Open(Tabs::Collection);
    const std::string all = std::to_string(kinds.size());
    EXPECT_EQ(Count(), "0/" + all);
    auto* const done = career.Canvas().GetInChildren<ModalWindowMissionsUI>()->UIFilterCollectionItems.Get();
    done->Owner().GetInChildren<platform::Toggle>({}, false)->SetIsOn(true);
    career.Play(0.2);
    EXPECT_EQ(Count(), "0/" + all);
    EXPECT_TRUE(Cards<KindMissionCardUI>().empty());
    Open(Tabs::Daily);
    EXPECT_FALSE(Cards<GoalCardUI>().empty()); // the filter only applies to its own tab
}

TEST_F(MissionLists, AnAdvertThatComesWhileTheyAreOpenLeadsIntoTheWater) {
    for (MainMissionBase* const mission : Game().Missions()->MainMissions()) {
        mission->Play();
        static_cast<void>(mission->ClaimReward());
        mission->Stop();
    }
    Open(Tabs::Main);
    const auto ways = [this] { // counts the buttons that let the player dive again today
        career.Frame();
        std::vector<platform::Button*> buttons;
        for (MainMissionCardUI* const card : Cards<MainMissionCardUI>())
            for (const auto& way : {card->ButtonPlayLater1, card->ButtonPlayLater2})
                if (way->Owner().ActiveInHierarchy()) buttons.push_back(way->Owner().GetInChildren<platform::Button>());
        return std::ranges::count_if(buttons, &platform::Button::IsUsable);
    };
    const auto paid = ways();
    EXPECT_GT(paid, 0);
    adverts->SetHasRewardedAd(IAdManagerAdAvailabilities::Available);
    EXPECT_GT(ways(), paid);
    adverts->SetHasRewardedAd(IAdManagerAdAvailabilities::NotAvailable);
    EXPECT_EQ(ways(), paid);
}

// Unlocking a place, which takes one question, opens it for all animals that live there.
TEST_F(MissionLists, WhoeverHidesInAClosedPlaceOffersTheWayThere) {
    LearnAll();
    static_cast<void>(Game().Payout({Currencies::Coin, 1'000'000}, true, true));
    const auto closed = [this] {
        std::vector<KindMissionCardUI*> cards = Cards<KindMissionCardUI>();
        std::erase_if(cards, [](KindMissionCardUI* card) { return !card->ButtonUnlock->Owner().ActiveInHierarchy(); });
        return cards;
    };
    Open(Tabs::Discovery);
    ASSERT_FALSE(closed().empty());
    const std::string place = Words(closed()[0]->TextDetails);
    EXPECT_FALSE(closed()[0]->ButtonInfo->Owner().ActiveInHierarchy()); // the button that unlocks the place replaces it
    closed()[0]->ButtonUnlock->Owner().GetInChildren<platform::Button>()->Clicked();
    career.Play(0.5);
    EXPECT_TRUE(std::ranges::any_of(closed(), [&](auto* card) { return Words(card->TextDetails) == place; }));
    career.Tap("Yes");
    career.Play(0.5);
    EXPECT_FALSE(std::ranges::any_of(closed(), [&](auto* card) { return Words(card->TextDetails) == place; }));
}

// The button of a card must pay the reward of the achievement that the card shows, although the list reuses its cards
// for other achievements.
TEST_F(MissionLists, EachCardCollectsWhatItShows) {
    Missions& missions = *Game().Missions();
    int waiting = 0;
    for (AchievementMissionBase* const each : missions.AchievementMissions())
        if (auto* const counted = dynamic_cast<AchievementMissionBaseWithNumber<int32_t>*>(each);
            counted && ++waiting % 2)
            counted->IncreaseNumber(100'000); // enough for all three medals
    career.UI().ShowAchievements();
    career.Play(0.3);
    std::minstd_rand chance(3);
    int collected = 0;
    for (int i = 0; i < 60; ++i) {
        const float to = static_cast<float>(chance() % 900);
        career.screen.Drag({480, 250}, {to, 250});
        career.Play(0.7, 30);
        std::vector<GoalCardUI*> cards = Cards<GoalCardUI>();
        std::erase_if(cards, [&](GoalCardUI* card) {
            const float x = card->Owner().Transform().Position().x;
            return x < 20 || x > 740 || !card->ButtonClaim->Owner().ActiveInHierarchy();
        });
        if (cards.empty()) continue;
        GoalCardUI& card = *cards[chance() % cards.size()];
        const std::string name = Words(card.TextName);
        MissionAchievementEncapsulation* shown = nullptr;
        const auto all = MissionEncapsulation::CreateAchievements(missions);
        for (const auto& each : all)
            if (each->GetFixedName(career.stage.UIContext())->Value() == name)
                shown = dynamic_cast<MissionAchievementEncapsulation*>(each.get());
        ASSERT_TRUE(shown) << name;
        const BigInt before = Game().Funds().Diamonds().Get(), reward = shown->GetReward().Amount;
        card.ButtonClaim->Owner().GetInChildren<platform::Button>()->Clicked();
        career.Frame();
        EXPECT_EQ(Game().Funds().Diamonds().Get(), before + reward) << name;
        const bool isLast = shown->DerivedStateOfLatestLevel().Get() == IAchievementMissionStates::DoneClaimed;
        EXPECT_TRUE(isLast || Words(card.TextName) != name); // the card now shows the next medal
        ++collected;
    }
    EXPECT_GT(collected, 10);
}

} // namespace
} // namespace kt7
