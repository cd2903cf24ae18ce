/*
 * Drives the game's HUDs through taps, key presses and direct calls on the game and its session,
 * then compares the visible controls, the mode, the topmost window and the toasts with what is
 * expected. A test usually puts a tank, a habitat or a mission on screen, picks a mode, lets time
 * pass and only then looks, because the HUD follows the session's state over the following frames.
 * Windows and toasts are shared by the whole running game, so tests that count them first close or
 * hide whatever earlier steps may have opened. Expected values are plain names and modes, which
 * makes the tests sensitive to renamed nodes and to the order of controls.
 */
#include "contracts/containers/NurseryTypes.h"
#include "contracts/creatures/Food.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ScreenPosition.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameRealPoints.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/drawing/Device.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/Text.h"
#include "support/game/OwnedTank.h"
#include "support/ui/HudTest.h"
#include "ui/huds/HudControl.h"
#include "ui/input/Taps.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <optional>
#include <random>
#include <string>
#include <vector>

namespace kt7 {
namespace {

// Only gives the suite its name; the running game and helpers such as Enter, Play and Seen are
// inherited. GoogleTest builds a new fixture object for each test, so tests can't rely on each
// other's tanks, levels or open windows.
class Huds : public tests::HudTest {};

TEST_F(Huds, OfferWhatThereIsToDo) {
    // Seen() yields names in order, with a space after each one including the last, so a missing,
    // an extra or a moved control makes the comparison fail.
    const auto at = [this](ContainerBase& place) {
        Enter(place);
        return Seen();
    };
    Aquarium& tank = tests::OwnTank(Game());
    EXPECT_EQ(at(tank), "ToggleEditDeco ToggleEditCreatures ButtonPhoto ButtonChangeWater ToggleFeedMode ToggleMore "
                        "ButtonBack ButtonMissions ButtonShop ");
    // ToggleKnockMode is absent from the list above, because it stays folded away until ToggleMore
    // is used.
    Toggle("ToggleMore");
    EXPECT_TRUE(IsShown("ToggleKnockMode"));
    EXPECT_TRUE(IsShown("Money"));
    // The round tank loses ToggleEditDeco and keeps the other seven controls of the first list.
    EXPECT_EQ(at(tests::OwnTank(Game(), tests::NewTankData(Game(), tests::AquariumTypes::Round))),
              "ToggleEditCreatures ButtonPhoto ButtonChangeWater ToggleFeedMode ToggleMore ButtonBack ButtonMissions "
              "ButtonShop ");
    // The round tank is still on screen here. Tools that need walls must be gone, while gravel,
    // which needs only a floor, stays.
    Request(GameUIModes::AquariumEditCreatures);
    for (const char* const needsWalls : {"ToggleEditDeco", "ToggleEditBackground", "ToggleEditScattered"})
        EXPECT_FALSE(IsShown(needsWalls)) << needsWalls;
    EXPECT_TRUE(IsShown("ToggleEditGravel"));
    EXPECT_EQ(at(*PublishedAquarium::Create(Game(), Guid::New(), tests::NewTankData(Game()))),
              "ButtonPhoto ToggleMore ButtonBack ");
    EXPECT_EQ(at(*Game().Habitats().TheItems()[0]), "TogglePhotoMode ToggleCatchMode ButtonBack ");
    EXPECT_FALSE(IsShown("Money"));
    // Returns whether the action button and the crosshair are shown, in this order. The request
    // itself must succeed, and the short wait lets the HUD follow before it is read. Catching
    // gives (true, true), taking photos (true, false) and just looking (false, false).
    const auto aims = [this](GameUIModes mode) {
        EXPECT_TRUE(Session().UIMode().Request(mode));
        Play(0.1);
        return std::pair(IsShown("Action"), IsShown("RTCrosshair"));
    };
    EXPECT_EQ(aims(GameUIModes::HabitatCatch), std::pair(true, true));
    EXPECT_EQ(aims(GameUIModes::HabitatPhoto), std::pair(true, false));
    EXPECT_EQ(aims(GameUIModes::HabitatGeneral), std::pair(false, false));
    // During the mission Seen() lists nothing but the back button although Task is shown as well.
    // A node that Seen() leaves out has to be checked with IsShown.
    Begin(IMainMissionTypes::CatchTimeBased);
    EXPECT_EQ(Seen(), "ButtonBack ");
    EXPECT_TRUE(IsShown("Task"));
}

// Modes, places, windows, levels, sales and games change in random order. Exactly one HUD may be shown, that of the
// mode and place, and hidden ones must not keep anything alive that is gone.
TEST_F(Huds, FollowWhateverHappens) {
    using enum GameUIModes;
    // Weak pointers, so that the test itself doesn't keep a place alive. The places that can be
    // entered now are in the first list; those sold or left behind with a replaced game move to
    // the second.
    std::vector<std::weak_ptr<ContainerBase>> places, gone;
    // Fills the empty list with two tanks at indices 0 and 1 and the first habitat at index 2,
    // then shows the first tank. Later steps keep it at these three entries, so picking a random
    // index never meets an empty list.
    const auto settle = [&] {
        for (int i = 0; i < 2; ++i) places.push_back(Watch(static_cast<ContainerBase*>(&TankWithFish(1))));
        places.push_back(Game().Habitats().TheItems()[0]);
        places[0].lock()->WorkOnContainer();
    };
    settle();
    // The fixed seed repeats the same sequence in each run, so the step number printed by a
    // failure leads back to the same situation.
    std::mt19937 random(7);
    const auto any = [&random](size_t count) { return random() % count; };
    const GameUIModes modes[] = {
        AquariumEditCreatures, AquariumEditDeco,      AquariumEditGravel, AquariumEditLight,
        AquariumFeed,          AquariumEditScattered, AquariumView,       AquariumEditBackground,
        HabitatGeneral,        HabitatPhoto,          HabitatCatch};
    for (int step = 0; step < 300; ++step) {
        // Looks the current place up anew at each use, since the step before may have sold or
        // replaced it. The result is null in a habitat or when there is no current place, and the
        // cases below then do nothing.
        const auto tank = [this] { return dynamic_cast<Aquarium*>(Game().ContainerWorkingOn().Get().get()); };
        // Of the 30 outcomes, 14 have a case of their own and the other 16 request a mode. A new
        // game and a sale come up about once in 30 steps each, or some ten times in the whole run.
        switch (any(30)) {
        case 0:
            // The old places have to be noted before the new game replaces them, and the list has
            // to be empty before settle() fills it again.
            gone.insert(gone.end(), places.begin(), places.end());
            places.clear();
            Game().StartAnotherNewGame();
            Play(1);
            settle();
            break;
        case 1:
            // The last tank isn't sold, so the game keeps at least one.
            if (Aquarium* const sold = tank(); sold && Game().Aquariums().Count() > 1) {
                // The entry is looked up before the sale, because an expired weak pointer could no
                // longer be matched with the tank. The new tank takes over the same entry, which
                // keeps the list at three living places.
                const auto it = std::ranges::find(places, sold, [](const auto& place) { return place.lock().get(); });
                gone.push_back(*it);
                EXPECT_TRUE(Game().Aquariums().Sell(sold).Success());
                *it = Watch(static_cast<ContainerBase*>(&TankWithFish(1)));
            }
            break;
        // The points grow with the step, for example 40000 at step 40, so within one game they
        // don't fall below a value set here earlier.
        case 2: Game().RealGamePoints().Set(BigInt(1000 * step), false); break;
        case 3:
        case 4:
        case 5:
        // Locking can't give null here as long as the cases above replace each place that goes
        // away.
        case 6: places[any(places.size())].lock()->WorkOnContainer(); break;
        case 7:
        case 8: career.UI().ShowMainMenuByClosingOtherWindows(); break;
        case 9:
        case 10:
        case 11: career.Windows().CloseAllModalWindows(); break;
        case 12:
        case 13:
            // A fish may be selected in whatever mode is active, not just while creatures are
            // edited. The selection must not keep its tank alive after a sale either.
            if (Aquarium* const shown = tank())
                Session().EditCreatureMode().SetSelection(shown->Creatures().TheItems()[0].get());
            break;
        // The mode may not suit the current place, so the answer is ignored. The check below
        // compares the HUD with the mode the session really has, not with the one requested.
        default: Session().UIMode().Request(modes[any(std::size(modes))]);
        }
        Play(0.1);
        ASSERT_EQ(Current(), HudTypeExtensions::ToHudType(Session().UIMode().Mode().Get())) << step;
        // A HUD is expected only if there is a current place, the mode has a HUD at all, and no
        // window hides the entire screen. The bool then serves as the expected number, 0 or 1, so
        // two HUDs at once fail as well.
        const bool isSomewhere = Game().ContainerWorkingOn().Get() && Current() != HudTypes::None;
        const bool isSeen = isSomewhere && !career.Windows().WindowsHideEntireScreen().Get();
        ASSERT_EQ(ShownHuds(), isSeen) << step;
    }
    // After all the changes, one back button must be tappable. A second would belong to a HUD that
    // was left behind.
    CloseWindows();
    Enter(*places[0].lock());
    EXPECT_EQ(std::ranges::count(TapPlaces(), "ButtonBack", &TapPlace::Name), 1);
    // Checked at the very end, when another place is on screen and the HUDs have had every chance
    // to let go of the old ones.
    for (const auto& place : gone) EXPECT_TRUE(place.expired());
}

TEST_F(Huds, TheBackKeyLeadsOut) {
    using enum GameUIModes;
    using Windows = ModalWindowTypes;
    Aquarium& tank = TankWithFish(1);
    ContainerBase& sea = *Game().Habitats().TheItems()[0];
    const auto little =
        Game().Nurseries().GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)->GetDefaultCreationParameters();
    // Has to stay in a local variable, like the two tanks below, because the table refers to the
    // places without owning them.
    const auto nursery = little.Create(Game());
    Game().Nurseries().Items().Restore(nursery);
    const auto visited = PublishedAquarium::Create(Game(), Guid::New(), tests::NewTankData(Game()));
    // A tank that is visited as a friend's, though its owner isn't among the player's friends.
    const auto stranger = FriendAquarium::Create(Game(), Guid::New(), tests::NewTankData(Game()));
    // One row says where the player is, in which mode, which window the back key must open and
    // which mode is active afterwards. {tank, AquariumFeed, DetailedAquariumList, AquariumView}
    // means that going back while feeding opens the tank list and also ends feeding.
    struct Case {
        ContainerBase& Place;
        GameUIModes Mode;
        Windows LeadsTo;
        std::optional<GameUIModes> Then = {}; // the mode afterwards; none: unchanged
    };
    const std::vector<Case> cases = {{tank, AquariumView, Windows::DetailedAquariumList},
                                     {tank, AquariumFeed, Windows::DetailedAquariumList, AquariumView},
                                     {tank, AquariumKnock, Windows::DetailedAquariumList, AquariumView},
                                     {tank, AquariumEditCreatures, Windows::DetailedAquariumList},
                                     {tank, AquariumEditDeco, Windows::DetailedAquariumList},
                                     {tank, AquariumEditGravel, Windows::DetailedAquariumList},
                                     {*nursery, NurseryGeneral, Windows::DetailedAquariumList},
                                     {*nursery, NurseryEditCreatures, Windows::DetailedAquariumList},
                                     {sea, HabitatGeneral, Windows::DetailedHabitatList},
                                     {sea, HabitatPhoto, Windows::None, HabitatGeneral},
                                     {sea, HabitatCatch, Windows::None, HabitatGeneral},
                                     {*visited, AquariumView, Windows::Social},
                                     {*stranger, AquariumView, Windows::Social}};
    for (const Case& each : cases) {
        SCOPED_TRACE(platform::EnumName(each.Mode));
        Enter(each.Place);
        Request(each.Mode);
        // Gives the back key a selection to clear; without it, the check for an empty selection
        // below would prove nothing.
        if (each.Mode == AquariumEditCreatures)
            Session().EditCreatureMode().SetSelection(tank.Creatures().TheItems()[0].get());
        // Not every mode has to accept this. Where the state stays at the default, the controls
        // aren't hidden and the first press of the back key already leads out. Otherwise that
        // press is used up by showing the controls, and mode and windows must stay as they were.
        Session().UIModeDisplayState().Request(GameUIModeDisplayStates::PartiallyHidden);
        if (Session().UIModeDisplayState().State().Get() != GameUIModeDisplayStates::Default) {
            career.PressBack(); // only shows the controls again
            Play(0.5);
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
            EXPECT_EQ(Session().UIMode().Mode().Get(), each.Mode);
        }
        career.PressBack();
        Play(0.5);
        // Without a target window, the back key only steps down one mode: from HabitatPhoto to
        // HabitatGeneral with no window open. From there, another row expects the list of
        // habitats.
        if (each.LeadsTo == Windows::None) {
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        } else
            EXPECT_TRUE(career.Windows().IsTopmost(each.LeadsTo));
        EXPECT_EQ(Session().UIMode().Mode().Get(), each.Then.value_or(each.Mode));
        EXPECT_FALSE(Session().EditCreatureMode().Selection().Get().lock());
        // The next row starts by expecting that no window is open.
        CloseWindows();
    }
}

// Every control must act on the tank that is shown, even right after the one before it has been sold.
TEST_F(Huds, EveryControlWorksOnWhatIsShown) {
    using enum GameUIModes;
    for (const GameUIModes mode :
         {AquariumView, AquariumEditDeco, AquariumEditGravel, AquariumEditBackground, AquariumEditCreatures}) {
        SCOPED_TRACE(platform::EnumName(mode));
        // Weak, so that only the game and its HUDs can keep the first tank alive. The check after
        // the presses depends on it.
        const std::weak_ptr<Aquarium> first = Watch(&TankWithFish(1));
        Aquarium& second = TankWithFish(1);
        Enter(*first.lock());
        // The mode is entered on the first tank too, so that its controls have already worked with
        // that tank before the second one takes its place and the first is sold.
        Request(mode);
        Enter(second);
        EXPECT_TRUE(Game().Aquariums().Sell(first.lock().get()).Success());
        Request(mode);
        // Names are collected instead of pointers, because a press may change which controls exist
        // or are shown. Toggles and the back button are left out, since they would switch the mode
        // or lead away from the tank under test.
        std::vector<std::string> names;
        for (const HudControl* const control : Canvas().GetAllInChildren<HudControl>(false))
            if (!dynamic_cast<const HudToggle*>(control) && control->Owner().Name() != "ButtonBack")
                names.push_back(control->Owner().Name());
        EXPECT_FALSE(names.empty());
        for (const std::string& name : names) {
            if (!IsShown(name)) continue;
            // Clicks the button directly, wherever it is on the screen. A control without a usable
            // button is passed over.
            if (auto* const button = Node(name).GetInChildren<platform::Button>({}, false);
                button && button->IsUsable())
                button->Clicked();
            Play(0.3);
            // The question has to be answered before CloseWindows dismisses it, because the edit
            // mode for creatures is expected to end with an empty tank.
            if (name == "ButtonDeleteAll" && career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1);
            CloseWindows();
        }
        EXPECT_TRUE(first.expired());
        // The only fish of the second tank must be gone, which shows that the press reached the
        // visible tank and not the sold one.
        if (mode == AquariumEditCreatures) {
            EXPECT_EQ(second.Creatures().Count(), 0);
        }
    }
}

// Another language configures the controls again while a finger is down. Its press must still reach the same control.
TEST_F(Huds, APressOutlivesAnotherLanguage) {
    Enter(TankWithFish(1));
    // The list needs a name of its own, as the iterator found in it is used several lines later.
    const auto taps = TapPlaces();
    const auto feed = std::ranges::find(taps, "ToggleFeedMode", &TapPlace::Name);
    ASSERT_NE(feed, taps.end());
    career.screen.Press(feed->At);
    career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(SupportedLanguages::German);
    // This frame lets the new language take effect between press and release. If the finger were
    // lifted before it, the test would no longer cover a control that is configured again under a
    // finger.
    career.Frame();
    career.screen.Release();
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumFeed);
}

TEST_F(Huds, CareForATank) {
    Enter(TankWithFish(1));
    Toggle("ToggleFeedMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumFeed);
    EXPECT_TRUE(IsShown("Advice"));
    Toggle("ToggleFeedMode");
    Toggle("ToggleMore");
    // Sets exactly the points that level 3 needs. Windows that the new level may open are closed
    // before the next tap, which they could otherwise catch.
    Game().RealGamePoints().Set(Game().GamePoints().GetTotalPointsRequiredForLevel(3), false);
    CloseWindows();
    Toggle("ToggleDayNight"); // a new level doesn't fold the controls
    EXPECT_EQ(Session().LightingMode().Mode().Get(), GameLightingModes::NightMode);
    Toggle("ToggleKnockMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumKnock);
    Toggle("ToggleKnockMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumView);

    // The reference is kept while a week passes, so the button has to remain the same object and
    // only change its state.
    auto& water = *Node("ButtonChangeWater").GetInChildren<platform::Button>();
    EXPECT_FALSE(water.Interactable());
    Press("ButtonWhy"); // explains that the water is still clean
    EXPECT_TRUE(career.stage.UIContext().ToastManager()->IsShown());
    // Seven times 86400 seconds are seven full days, so the eighth has just begun.
    career.stage.Play(7 * 86400, 0.01); // water lasts for eight days, and can be changed on the last one
    Play(1);
    EXPECT_TRUE(water.Interactable());
    EXPECT_FALSE(IsShown("ButtonWhy"));
    Press("ButtonChangeWater");
    EXPECT_FALSE(water.Interactable());
}

// The advice must tell how to feed the animals of this tank. A newt doesn't eat flakes from the water: the player has
// to touch it.
TEST_F(Huds, FeedingIsExplainedForWhoIsHungry) {
    // Set by advice() on each call, so that the test can reach the creatures of the latest tank.
    Aquarium* tank = nullptr;
    const auto shown = [this] { return Node("Advice").GetInChildren<platform::Text>()->String(); };
    // Builds a tank with the given kinds, lets a day pass so that they get hungry, and only then
    // enters the feeding mode and reads the text. Entering the mode first would ask for advice
    // before anyone is hungry.
    const auto advice = [&](std::vector<std::string> kinds) {
        AquariumCreationData data = tests::NewTankData(Game());
        for (const std::string& kind : kinds) data.Creatures.push_back(tests::CreatureData(Game(), kind));
        tank = &tests::OwnTank(Game(), data);
        Enter(*tank);
        career.stage.Play(86400, 0.01);
        Request(GameUIModes::AquariumFeed);
        return shown();
    };
    EXPECT_EQ(advice({"cpd1"}), "hud.advice.feed");
    EXPECT_TRUE(tank->Creatures().TheItems()[0]->Feed(Food::Create(Game().CurrentFoodType())).Success());
    Play(0.1);
    EXPECT_EQ(shown(), "hud.advice.feed"); // unchanged, though the newt is full now
    // A second kind beside the first is enough to change the text, so the advice isn't simply
    // taken from the first creature.
    EXPECT_EQ(advice({"cpd1", "cpd2"}), "tutorial.feedmode.text1");
}

TEST_F(Huds, ATouchedFishTellsItsName) {
    Aquarium& tank = TankWithFish(1);
    Enter(tank);
    // Checks visibility first, so the text is read only while the name is shown.
    const auto isTold = [&] {
        return IsShown("Name") &&
               Node("Name").GetInChildren<platform::Text>()->String() == tank.Creatures().TheItems()[0]->GivenName();
    };
    // Stops at the first hit, after at most 20 taps. The four seconds below therefore start with
    // the tap that brought up the name.
    for (int taps = 0; taps < 20 && !isTold(); ++taps) { // some taps miss the fish
        career.screen.Tap({600, 300});
        Play(0.3);
    }
    EXPECT_TRUE(isTold());
    Play(4);
    EXPECT_FALSE(IsShown("Name"));
}

TEST_F(Huds, ABarIsSmallerThanItsFishAndOnlyOverWhoIsHungry) {
    Aquarium& tank = TankWithFish(2);
    Enter(tank);
    career.stage.Play(86400, 0.01);
    Request(GameUIModes::AquariumFeed);
    // Expects the given number of bars and compares the width of each one with the first fish. The
    // width is the distance between the left and right edge in world coordinates, which are taken
    // to match the screen pixels of the fish's width.
    const auto check = [&](size_t bars) {
        Play(0.3);
        const auto shown = Canvas().GetAllInChildren<ProgressIndicatorV2>(false);
        EXPECT_EQ(shown.size(), bars);
        for (const ProgressIndicatorV2* const bar : shown) {
            const auto& place = *bar->Owner().Get<platform::RectTransform>();
            const auto at = [&](platform::Vector2 corner) { return place.PointToWorld(platform::Vector3(corner)).x; };
            EXPECT_LT(at(place.LocalRect().Max()) - at(place.LocalRect().Min()),
                      tank.Creatures().TheItems()[0]->GetScreenPosition().Position.width);
        }
    };
    check(2);
    // One portion may not be enough, so each fish is fed until it no longer counts as hungry. The
    // result of a single feeding doesn't matter.
    for (const auto& fish : tank.Creatures().ToArray())
        while (fish->ConsideredAsHungry()) static_cast<void>(fish->Feed(Food::Create(FoodFoodTypes::Level0)));
    check(0);
}

TEST_F(Huds, AGreyToolSaysWhenItOpens) {
    Enter(TankWithFish(1));
    Request(GameUIModes::AquariumEditDeco);
    const IToastManager& toasts = *career.stage.UIContext().ToastManager();
    // Makes sure that the toast seen below comes from the press.
    EXPECT_FALSE(toasts.IsShown());
    Press("ButtonWhy");
    EXPECT_TRUE(toasts.IsShown());
}

TEST_F(Huds, WhereNothingCanBeSoldItIsSaid) {
    // Asks for the reason only if the button for it is active, and returns whether a toast
    // appeared. The answer is read before the ten seconds pass; these let the toast disappear, or
    // it would still be seen by the next call.
    const auto saysWhy = [this](Aquarium& tank, GameUIModes mode) {
        Enter(tank);
        Request(mode);
        auto& told = *career.stage.UIContext().ToastManager();
        const auto why = Node("ButtonDeleteAll").Get<HudButton>()->ButtonWhy;
        if (why->Owner().Active()) why->Owner().GetInChildren<platform::Button>()->Clicked();
        const bool isTold = told.IsShown();
        Play(10);
        return isTold;
    };
    // One tank has no creatures, the other has a fish. Only in the first is there nothing to sell
    // in the mode for creatures, so only there a reason is expected.
    Aquarium &empty = tests::OwnTank(Game()), &lived = TankWithFish(1);
    EXPECT_TRUE(saysWhy(empty, GameUIModes::AquariumEditCreatures));
    EXPECT_TRUE(saysWhy(empty, GameUIModes::AquariumEditDeco));
    EXPECT_FALSE(saysWhy(lived, GameUIModes::AquariumEditCreatures));
}

// A moving finger first turns the view. Once it has rested, it paints.
TEST_F(Huds, AStrokePaintsOnceTheFingerHasRested) {
    Game().RealGamePoints().Set(Game().GamePoints().GetTotalPointsRequiredForLevel(50), false); // unlocks painting
    CloseWindows();
    Enter(TankWithFish(1));
    Request(GameUIModes::AquariumEditScattered);
    const auto paints = [this] { return Session().EditScatteredMode().IsBrushHandlingInput()->Get(); };
    // Starts at 40 percent of the width and height, and the moves below take it 120 pixels to the
    // right in steps of 10.
    platform::Vector2 finger = platform::Vector2(platform::Device::Size()) * 0.4f;
    career.screen.Press(finger);
    for (int step = 0; step < 12; ++step) {
        Play(0.1);
        // Moves again every tenth of a second, so the finger never rests long enough to paint. The
        // 0.7 seconds without a move after the loop are enough, which puts the limit somewhere
        // between the two.
        career.screen.Move(finger += {10, 0});
        EXPECT_FALSE(paints()) << step;
    }
    Play(0.7);
    EXPECT_TRUE(paints());
    EXPECT_FALSE(IsShown("Advice"));
    career.screen.Release();
    Play(0.2);
    EXPECT_FALSE(paints());
    EXPECT_TRUE(IsShown("Advice"));
}

TEST_F(Huds, AFishThatCannotBreedYetSaysWhy) {
    Aquarium& tank = TankWithFish(1);
    Creature& fish = *tank.Creatures().TheItems()[0];
    Enter(tank);
    Request(GameUIModes::AquariumEditCreatures);
    // The breeding button belongs to the selected fish, so the selection has to come first.
    Session().EditCreatureMode().SetSelection(&fish);
    const auto saysWhy = [&] {
        Play(0.5);
        return Node("ButtonSelectionBreed").Get<HudButton>()->ButtonWhy->Owner().Active();
    };
    fish.SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(MaturityStates::Juvenile);
    EXPECT_TRUE(saysWhy());
    fish.SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(MaturityStates::Adult);
    // An adult isn't necessarily ready to breed, so the expected answer comes from the fish's own
    // state. A reason must be given exactly when it can't breed now.
    EXPECT_EQ(saysWhy(), !BreedStateExtensions::CanBreedNow(fish.BreedState().Get()));
}

TEST_F(Huds, PutAwayAndBack) {
    tests::OwnTank(Game()).WorkOnContainer();
    Play(0.2);
    Toggle("ToggleMore");
    Press("ButtonHide", 0.5);
    EXPECT_EQ(Seen(), "ButtonUnhide ");
    // Even the button that brings the controls back disappears after a while, so the back key has
    // to do it. Only its second press opens a window.
    Play(6);
    EXPECT_EQ(Seen(), "");
    career.PressBack(); // only shows the controls again
    Play(0.5);
    EXPECT_TRUE(IsShown("ToggleFeedMode"));
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
    career.PressBack();
    Play(0.5);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
}

TEST_F(Huds, BaitIsRecommendedOncePerVisit) {
    // Level and money come first, so that the purchase below can't fail for want of either.
    static_cast<void>(Game().Payout({Currencies::LevelInternalOnly, 50}, true, true));
    for (const Currencies currency : {Currencies::Coin, Currencies::Diamond})
        static_cast<void>(Game().Payout({currency, 1'000'000}, true, true));
    HabitatPrototype& kind = *Game().Habitats().GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep);
    ASSERT_TRUE(Game().Habitats().BuyViaPrototype(kind).Success());
    // A new habitat is appended, so the last item is the one just bought.
    Habitat& sea = *Game().Habitats().TheItems()[Game().Habitats().Count() - 1];
    // The advice is about bait, so the sea has to be able to take some now. The loop that follows
    // takes out its creatures one by one.
    ASSERT_TRUE(sea.CanFeedNow());
    while (sea.Creatures().Count() > 0) sea.Creatures().Remove(sea.Creatures().TheItems()[0].get());
    CloseWindows();
    IToastManager& toasts = *career.stage.UIContext().ToastManager();
    // Hides older toasts and waits before making the change, so a toast seen afterwards was caused
    // by that change.
    const auto advises = [&](const std::function<void()>& change) {
        toasts.HideAll();
        Play(1);
        change();
        Play(0.3);
        return toasts.IsShown();
    };
    const auto dive = [&] { sea.WorkOnContainer(); };
    EXPECT_TRUE(advises(dive));
    career.UI().ShowMainMenuByClosingOtherWindows();
    Play(1);
    // Returning from the main menu to the same sea isn't a new visit. Going to a tank and diving
    // again is one, and the advice comes back.
    EXPECT_FALSE(advises([&] { career.Windows().CloseAllModalWindows(); }));
    Enter(TankWithFish(1));
    EXPECT_TRUE(advises(dive));
    Enter(TankWithFish(1));
    static_cast<void>(sea.Feed());
    EXPECT_FALSE(advises(dive)) << "the next bait isn't ready yet";
}

TEST_F(Huds, TheDiverTakesAPhotoAndABreak) {
    // The cast to a reference throws if another kind of mission was started, which fails the test
    // right here.
    auto& mission =
        dynamic_cast<MainMissionTimeBasedHabitatTakePicture&>(Begin(IMainMissionTypes::TakePictureTimeBased));
    Press("Action", 1);
    EXPECT_EQ(mission.CurrentShotCount(), 1);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1); // shows the photo
    // The photo has to be closed first, so that the single window counted at the end is the one
    // opened by the back button.
    career.Windows().CloseAllModalWindows();
    Play(0.5);

    Press("ButtonBack", 1);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
}

TEST_F(Huds, AMissionEndsWithItsTimeOrItsEnergy) {
    for (const IMainMissionTypes type : {IMainMissionTypes::CleanTimeBased, IMainMissionTypes::EatCreatureStageBased}) {
        Begin(type);
        ASSERT_NE(Game().CurrentMissionOrNull(), nullptr);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        // Half an hour without any action by the player has to be enough to end either mission.
        career.stage.Play(1800, 2);
        Play(0.5);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << platform::EnumName(type);
        career.Windows().CloseAllModalWindows();
        // The mission still exists after its window is closed, and is stopped here so that the
        // next one can begin without it.
        Game().CurrentMissionOrNull()->Stop();
        Play(0.5);
    }
}

// In an aquascape mission, the player rebuilds a given tank, and pays nothing for it.
TEST_F(Huds, AnotherTankIsRebuilt) {
    auto& mission = dynamic_cast<MainMissionLevelBasedAquascape&>(Begin(IMainMissionTypes::AquascapeLevelBased));
    EXPECT_EQ(Current(), HudTypes::AquascapeMissionEditDeco);
    EXPECT_TRUE(IsShown("Sought"));
    Press("ButtonAdd", 1);
    EXPECT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::AquascapeMissionBuyDecoration));
    CloseWindows();
    Press("ButtonCheck", 1);
    // Asks only whether a comparison took place, not how well the tank matches.
    EXPECT_TRUE(mission.LastResult()) << "it is compared";
}

TEST_F(Huds, TheFishEaterGoesFromStageToStage) {
    Begin(IMainMissionTypes::EatCreatureStageBased);
    auto& mission = dynamic_cast<MainMissionStageBasedMiniGameContainerEat&>(*Game().CurrentMissionOrNull());
    const auto arena = Game().MiniGameContainerWorkingOn();
    // Exactly one window may be open, so the one before it must have closed and not just be
    // covered.
    const auto isOpen = [this](ModalWindowTypes type) {
        Play(1);
        return career.Windows().IsTopmost(type) && career.Windows().OpeningOrOpenModalWindowCount() == 1;
    };
    using enum ModalWindowTypes;
    // Each round loses its stage once, repeats it and then wins it, which leads from stage 1 to 2
    // and from 2 to 3.
    for (const uint32_t stage : {1u, 2u}) {
        const BigInt diamonds = Game().Funds().Diamonds().Get();
        arena->ReportEatenMyself(GfxEatCreatureEatenMySelfResult{true});
        EXPECT_TRUE(isOpen(MissionEatCreatureFailed));
        career.Press(0);
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage);
        // In round 1 the diamonds must not have dropped, so both sides are false. In round 2 the
        // repetition has to cost some, so both are true.
        EXPECT_EQ(Game().Funds().Diamonds().Get() < diamonds, stage > 1) << "the first one is repeated for nothing";
        career.Press(0);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);

        arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
        EXPECT_TRUE(isOpen(MissionEatCreatureSucceeded));
        career.Press(0);
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage + 1);
        career.Press(0);
        // The same mission object goes on through all stages, so references to it stay valid from
        // one stage to the next.
        EXPECT_EQ(Game().CurrentMissionOrNull(), &mission);
    }
    Play(1);
}

} // namespace
} // namespace kt7
