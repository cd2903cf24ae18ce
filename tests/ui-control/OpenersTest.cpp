/*
 * Calls the methods of the UI manager that open windows and checks which window lands on top, in
 * four situations: a new career, a full one, a sandbox and no game at all. One table pairs each
 * call with the window it should bring; the calls read their arguments from a shared Place that is
 * refilled between the rounds, so the same table serves them all. The other tests go on inside the
 * windows: they buy and sell a creature, offer a tank that refuses newcomers, and let the program
 * end while windows are closing.
 */
#include "contracts/managers/HudTypes.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/missions/MissionResults.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameHost.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/items/Stickers.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "support/game/FullCareer.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/UIManager.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;
// The table expects this window for help, a new game and privacy as well as for refusals, so a
// match tells that a short text is shown, but not which one.
constexpr Types Said = Types::TextOnlyPartialScreenShortText; // why not

// Where openers are asked to open something.
struct Place {
    // These four are borrowed from a game, which has to be kept alive for as long as they are
    // used. Null means that the career has no such thing, and the openers are called with that
    // null.
    Aquarium* Tank = nullptr;
    Habitat* Dive = nullptr;
    Nursery* Cradle = nullptr;
    Storage* Shelf = nullptr;
    // These three wrap things inside the containers above. They are filled for the full career
    // only and are empty in the other rounds.
    std::shared_ptr<EditCreatureEncapsulation> Fish = {};
    std::shared_ptr<EditDecorationEncapsulation> Stone = {};
    std::shared_ptr<StorageItemEncapsulation> Stored = {};
};

class Openers : public testing::Test {
protected:
    // Asks about one window type after the other, as the question can only be put per type. None
    // is the answer when no window is on top, which lets the table state that an opener shows
    // nothing.
    Types Top() {
        for (const Types type : platform::EnumValues<Types>())
            if (career.Windows().IsTopmost(type)) return type;
        return Types::None;
    }

    tests::WindowedCareer career{CONTENT_FOLDER};
};

TEST_F(Openers, EachShowsItsWindowOrWhyNot) {
    UIManager& ui = career.UI();
    // Keeps the first game alive to the end of the test. The tank, the stone, the two missions and
    // the milestones row refer into it, and the rows go on using them after other games have taken
    // its place.
    const std::shared_ptr<GameReal> first = Hold(&career.stage.Game());
    AquariumCreationData data = tests::NewTankData(*first);
    // The tank is ordered with one decoration in it, since the stone below is taken from index 0
    // of its decorations.
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("dpd1");
    Aquarium& tank = tests::OwnTank(*first, data);
    Decoration& stone = *tank.Decorations().TheItems()[0];
    const auto kind = first->Creatures().GetTheOnePrototype(Identifier("cpd1"));
    CreatureCollectionMission& collection = *first->Missions()->CreatureCollectionMissions().front();
    MainMissionTimeBased& dive = *first->Missions()->MainMissionsTimeBased().front();
    constexpr auto fresh = MultipleWaterTypes::Fresh;
    // The rows capture this by reference, so they read what it holds when they are called, not
    // what it held when the table was built. That is why it can be refilled between rounds.
    Place at;
    using Fish = ModalWindowCreatureInfoUseCases;
    using Stone = ModalWindowDecorationInfoUseCases;
    // A marker outside the real window types. None can't serve for it, because None is itself an
    // expectation: nothing opens.
    constexpr Types Same = Types(-1);
    using enum ModalWindowTypes;
    // Rows are filled by position, so one that states New or Sandbox has to state Once as well,
    // even if it is false.
    struct Opener {
        const char* Name;
        std::function<void()> Show;
        Types Full;        // the window in a career that has everything
        bool Once = false; // asked for again, it is still the only window
        // Given only where they differ from Full. Light is {BuyLight, false, None}: nothing opens
        // in a new career, while the sandbox falls back to BuyLight. Exchange is {Exchange, false,
        // Same, None}: a new career opens it and the sandbox shows nothing.
        Types New = Same, Sandbox = Same;
    };
    // Rows with None for both New and Sandbox need something those two rounds lack, such as a
    // habitat, a nursery or a creature; their pointer in the Place is null then and no window is
    // expected. A null pointer doesn't always mean that: the storage window opens without a shelf,
    // and recolouring opens with two nulls.
    const Opener openers[] = {
        {"main menu", [&] { ui.ShowMainMenuByClosingOtherWindows(); }, MainMenu, true},
        {"main menu if no window", [&] { ui.ShowMainMenuIfNoWindowOpen(); }, MainMenu, true},
        {"welcome", [&] { ui.ShowWelcomeMessage(); }, Welcome},
        {"updated", [&] { ui.ShowUpdatedMessage(); }, TextOnlyPartialScreenWithFish},
        {"pause", [&] { ui.ShowPause({}); }, PauseStandard},
        {"settings", [&] { ui.ShowSettings({}); }, Settings},
        {"help of the shop", [&] { ui.ShowHelp(Types::Shop, 0); }, Said},
        {"help of the HUD", [&] { ui.ShowHelp(HudTypes::AquariumView, 0); }, Said},
        {"habitat controls", [&] { ui.ShowSetupHabitatControls(); }, HabitatControls},
        {"mini-game controls", [&] { ui.ShowSetupMiniGameControls(); }, MiniGameControls},
        {"social", [&] { ui.ShowSocial(); }, Social},
        {"social on top", [&] { ui.ShowSocialByClosingAllAboveOrCreatingNew(); }, Social, true},
        {"lab", [&] { ui.ShowLab(); }, Lab},
        {"breeding lab", [&] { ui.ShowBreedLab(); }, BreedLab},
        {"exchange", [&] { ui.ShowExchange(); }, Exchange, false, Same, None},
        {"bubbles bank", [&] { ui.ShowBubblesBankIfNotOpen(); }, BubblesBank, true, Same, None},
        {"skills", [&] { ui.ShowDetailedSkillOverview({}); }, DetailedSkillList, false, Same, None},
        {"missions", [&] { ui.ShowMissionsByClosingAllAboveOrCreatingNew({}); }, Missions, true, Same, None},
        {"achievements", [&] { ui.ShowAchievements(); }, MissionsAchievements, false, Same, None},
        {"milestones", [&] { ui.ShowMilestones(*first, false); }, Milestones},
        {"aquariums", [&] { ui.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); }, DetailedAquariumList,
         true},
        {"nurseries", [&] { ui.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); }, DetailedAquariumList,
         true},
        {"habitats", [&] { ui.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); },
         DetailedHabitatList, true},
        {"time warp", [&] { ui.ShowTimeWarp(at.Tank); }, TimeWarp},
        {"creatures in an aquarium", [&] { ui.ShowCreaturesInAquarium(at.Tank); }, CreaturesInAquarium},
        {"creatures in a habitat", [&] { ui.ShowCreaturesInHabitat(at.Dive); }, CreaturesInHabitat, false, None, None},
        {"creatures in a nursery", [&] { ui.ShowCreaturesInNursery(at.Cradle); }, CreaturesInNursery, false, None,
         None},
        {"creatures of a habitat as in a tank", [&] { ui.ShowCreaturesInAquarium(at.Dive); }, Said, false, None, None},
        {"storage", [&] { ui.ShowItemsInStorage(at.Shelf); }, ItemsInStorage},
        {"add nursery", [&] { ui.ShowAddNursery({}, {}); }, AddNursery},
        {"add aquarium", [&] { ui.ShowAddAquarium({}); }, AddAquarium},
        {"add deep habitat", [&] { ui.ShowAddDeepHabitat({}); }, AddDeepHabitat},
        {"decorations", [&] { ui.ShowDecorationsInContainer(at.Tank); }, DecorationsInAquarium},
        {"publish", [&] { ui.ShowPublishAquariums(at.Tank); }, PublishAquariums},
        {"clone", [&] { ui.ShowCloneAquariumMessage({}, {}, {}, {}, {}); }, CloneAquarium, true},
        {"filters", [&] { ui.ShowEquipmentFilters(at.Tank); }, EquipmentFilters},
        {"select a container", [&] { ui.ShowSelectAquariumOrHabitat({}); }, SelectAquariumOrHabitatList},
        {"select among no containers",
         [&] {
             // Both lists are present but empty, which differs from leaving them unset. The row
             // above passes an untouched choice and gets the list of containers; this one gets a
             // text, as there is nothing to choose from.
             SelectAquariumOrHabitat choice;
             choice.Aquariums.emplace();
             choice.Habitats.emplace();
             ui.ShowSelectAquariumOrHabitat(choice);
         },
         Said},
        {"add a creature", [&] { ui.ShowAddCreature(); }, BuyCreatureAquarium},
        {"add a creature there", [&] { ui.ShowAddCreature(at.Tank); }, BuyCreatureAquarium},
        {"a creature", [&] { ui.ShowCreatureInfo(at.Tank, at.Fish, {at.Fish}, Fish::Standard); }, CreatureInfoAquarium,
         false, None, None},
        {"a stored creature", [&] { ui.ShowStorageItemInfoCreature(at.Shelf, at.Stored, {at.Stored}, Fish::Storage); },
         CreatureInfoStorage, false, None, None},
        {"recolour", [&] { ui.ShowRecolorCreature(nullptr, nullptr); }, RecolorCreature},
        {"stickers", [&] { ui.ShowPersonalizeCreature(nullptr, nullptr); }, PersonalizeCreature},
        {"a kind", [&] { ui.ShowCreaturePrototypeInfoGeneral(*kind); }, CreaturePrototypeInfoGeneral},
        {"a kind of the library", [&] { ui.ShowCreaturePrototypeInfoBreedLibrary(*kind); },
         CreaturePrototypeInfoBreedLab},
        {"a new kind", [&] { ui.ShowCreaturePrototypeInfoCollectionJustBred(collection); },
         CreaturePrototypeInfoCollectionJustBred},
        {"a known kind", [&] { ui.ShowCreaturePrototypeInfoCollectionBredBefore(collection); },
         CreaturePrototypeInfoCollectionBredBefore},
        {"a kind to breed", [&] { ui.ShowCreaturePrototypeInfoCollectionMission(collection); },
         CreaturePrototypeInfoCollectionMission},
        {"select a creature", [&] { ui.ShowSelectCreatureFromAquariums(at.Tank, nullptr, {}, {}, fresh, {}); },
         SelectCreaturesFromAllAquariumsList},
        {"select a creature elsewhere",
         [&] { ui.ShowSelectCreatureFromAquariums(at.Tank, nullptr, {{}}, {}, fresh, {}); }, Said},
        {"select a kind", [&] { ui.ShowSelectCreaturePrototype(std::vector{kind}, nullptr, nullptr, {}); },
         SelectCreaturePrototype},
        {"add a decoration", [&] { ui.ShowAddDecoration(); }, BuyDecoration},
        {"add a decoration there", [&] { ui.ShowAddDecoration(at.Tank); }, BuyDecoration},
        {"a decoration", [&] { ui.ShowDecorationInfo(at.Tank, at.Stone, {at.Stone}, Stone::Standard); },
         DecorationInfoAquarium, false, None, None},
        {"a stored decoration",
         [&] { ui.ShowStorageItemInfoDecoration(at.Shelf, at.Stored, {at.Stored}, Stone::Storage); },
         DecorationInfoAquarium, false, None, None},
        {"a kind of decoration", [&] { ui.ShowDecorationPrototypeInfo(stone.DecorationPrototype()); },
         DecorationPrototypeInfo},
        {"the kind of a decoration", [&] { ui.ShowDecorationPrototypeInfo(stone); }, DecorationPrototypeInfo},
        {"background", [&] { ui.ShowSetBackground(at.Tank); }, BuyBackground},
        {"light", [&] { ui.ShowSetLight(at.Tank); }, BuyLight, false, None},
        {"gravel", [&] { ui.ShowSetGravel(at.Tank, 0); }, BuyGravel},
        {"scattered", [&] { ui.ShowSetScattered(at.Tank, 0); }, BuyScattered, false, None},
        {"select a sticker", [&] { ui.ShowSelectStickerPrototype(nullptr, nullptr, {}); }, SelectStickerPrototype},
        {"any colour", [&] { ui.ShowSelectColor({}, ModalWindowSelectColorOptions::HSV_Hex, {}); }, SelectColor},
        {"a colour", [&] { ui.ShowSelectColor({}, std::vector<platform::Color32>{{}}, {}, {}); }, SelectColorFromSet},
        {"a mission", [&] { ui.ShowMainMissionInfoOrStartScreenIfAlreadyStarted(dive); }, MissionTakePictureInfoOrStart,
         false, Same, None},
        {"shop", [&] { ui.ShowShopByClosingAllAboveOrCreatingNew(nullptr); }, Shop, true},
        {"sale", [&] { ui.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); }, Shop, true},
        {"feeders", [&] { ui.ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew(); }, Shop, true},
        {"packs of coins",
         [&] {
             ui.ShowSimpleShop({Currencies::Coin, true});
         },
         ShopSimpleSeveral, true, Same, None},
        {"advert", [&] { ui.ShowFallbackInterstitial({}, {}); }, Interstitial},
        {"new game", [&] { ui.ShowStartNewGame({}); }, Said},
        {"support", [&] { ui.ShowOpenSupportCase(); }, TextOnlyPartialScreenShortestTextNoTitle},
        {"privacy", [&] { ui.ShowPrivacyUI(); }, Said},
    };
    // Runs the whole table once. The expectation comes in as a function of the row, so each
    // situation can read another column or, as with no game, ignore the columns. Failures don't
    // stop the loop, so one run names each opener that went wrong.
    const auto tryAll = [&](const char* where, const auto& expected) {
        SCOPED_TRACE(where);
        for (const Opener& opener : openers) {
            // Each row starts without windows, or the window of the row before could be taken for
            // its own and the count of 1 below would not hold. The frame comes between closing and
            // opening.
            career.Windows().CloseAllModalWindows();
            career.Frame();
            opener.Show();
            // Asked without a frame in between: a window has to count as topmost as soon as its
            // opener returns.
            EXPECT_EQ(Top(), expected(opener)) << opener.Name;
            // The second call makes sense only if the first one opened the window. The bubbles
            // bank in a sandbox shows nothing, so its count would be 0 and not 1.
            if (!opener.Once || Top() != opener.Full) continue;
            opener.Show();
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << opener.Name;
        }
    };
    // Turns the marker back into a window: a row that says Same is held to its Full column.
    const auto inNew = [](const Opener& opener) { return opener.New == Same ? opener.Full : opener.New; };
    const auto inSandbox = [](const Opener& opener) { return opener.Sandbox == Same ? opener.Full : opener.Sandbox; };
    at.Tank = &tank;
    // Some openers, such as ShowAddCreature() without an argument, are given no tank, so there has
    // to be one that is being worked on.
    at.Tank->WorkOnContainer();
    tryAll("a new career", inNew);

    tests::StartFullCareer(career.stage);
    career.Frame();
    // Held for the same reason as the first game: the Place takes raw pointers into it.
    const std::shared_ptr<GameReal> full = Hold(&career.stage.Game());
    // The whole Place is replaced, which also empties the three wrappers until they are made
    // below. Index 0 is taken unchecked throughout, so the full career has to own at least one of
    // each container.
    at = {.Tank = full->Aquariums().TheItems()[0].get(),
          .Dive = full->Habitats().TheItems()[0].get(),
          .Cradle = full->Nurseries().TheItems()[0].get(),
          .Shelf = full->Storages().TheItems()[0].get()};
    at.Tank->WorkOnContainer();
    // The tank has to hold a creature and a decoration, and the shelf at least one stored item,
    // because the first of each is taken.
    at.Fish = std::make_shared<EditCreatureEncapsulation>(at.Tank->Creatures().TheItems()[0]);
    at.Stone = std::make_shared<EditDecorationEncapsulation>(at.Tank->Decorations().TheItems()[0]);
    at.Stored = StorageItemEncapsulation::Create(*at.Shelf).front();
    tryAll("a full career", [](const Opener& opener) { return opener.Full; });

    const auto sandbox =
        GameSandboxCreationParameters::CreateAsNew().Create(career.stage.Context(), GameHost::FILENAME_GAME);
    // The frame after the takeover runs before the sandbox gets its tank and the table is tried
    // again.
    career.stage.Host().RequestTakeOverAsMainGame(sandbox, false);
    career.Frame();
    // Only the tank is named, so the habitat, nursery, shelf and wrappers of the full career are
    // reset to null. Left in place, they would let openers show things that this game doesn't own.
    at = {.Tank = &tests::OwnTank(*sandbox)};
    at.Tank->WorkOnContainer();
    tryAll("a sandbox", inSandbox);
    // With no game, each row is expected to give the short text, even those that showed nothing
    // before. The tank in the Place stays valid, since the sandbox is still held here. No row is
    // asked twice in this round, because none that is marked Once has that text as its Full
    // window.
    ui.StopPlayingGame(*sandbox);
    tryAll("no game", [](const Opener&) { return Said; });
    career.Frame();
}

TEST_F(Openers, ThePlayerTradesInWindows) {
    Aquarium& tank = tests::OwnTank(career.stage.Game());
    tank.WorkOnContainer();
    career.Windows().CloseAllModalWindows();
    career.UI().ShowAddCreature();
    career.Frame();
    career.Choose("");
    EXPECT_EQ(tank.Creatures().Count(), 1);

    // Starts again from no windows, so that the list is opened with the new creature already in
    // the tank.
    career.Windows().CloseAllModalWindows();
    career.UI().ShowCreaturesInAquarium(&tank);
    career.Frame();
    // Counted before the sale. The check afterwards is relative, so it doesn't matter how many
    // other choices the window offers.
    const size_t all = career.Choices().size();
    career.Choose(tank.Creatures().TheItems()[0]->GivenName());
    // The sale takes two answers, the button and then the confirmation. Afterwards the list must
    // be on top again, so whatever opened above it for the creature has to be gone.
    career.Choose("general.sell");
    career.Choose("general.yes");
    career.Frame();
    EXPECT_EQ(tank.Creatures().Count(), 0);
    EXPECT_EQ(Top(), Types::CreaturesInAquarium) << "a sold thing has no window";
    EXPECT_EQ(career.Choices().size(), all - 1) << "and is in no list";
}

TEST_F(Openers, AFullTankIsShownButTakesNobody) {
    Aquarium& tank = tests::OwnTank(career.stage.Game());
    // Offers one tank and the storage, with a fixed answer to whether a container can be selected,
    // and returns the number of choices and of selections made. Success gives 2 and 1.
    // ErrorNoSpace gives 2 and 0: the tank is still listed, but choosing it selects nothing.
    // ErrorOther gives 1 and 0: one choice is left, so the tank isn't tapped at all.
    const auto shownTo = [&](MoveFractionOnlyResults answer) {
        career.Windows().CloseAllModalWindows();
        SelectAquariumOrHabitat choice;
        choice.ShowHabitats = false;
        choice.ShowStorage = true;
        choice.Aquariums = {Hold(&tank)};
        choice.OnCanSelect = Fn([answer](ContainerBase&) { return Result<MoveFractionOnlyResults>::Of(answer); });
        int chosen = 0;
        // Counts the call and returns true every time, as the count is above 0 once it has been
        // raised.
        choice.OnSelect = Fn([&chosen](ContainerBase&) { return ++chosen > 0; });
        career.UI().ShowSelectAquariumOrHabitat(choice);
        career.Frame();
        const size_t choices = career.Choices().size();
        if (choices > 1) career.Choose(tank.GivenName());
        return std::pair(choices, chosen);
    };
    EXPECT_EQ(shownTo(MoveFractionOnlyResults::Success), std::pair(size_t{2}, 1));
    EXPECT_EQ(shownTo(MoveFractionOnlyResults::ErrorNoSpace), std::pair(size_t{2}, 0));
    EXPECT_EQ(shownTo(MoveFractionOnlyResults::ErrorOther), std::pair(size_t{1}, 0));
}

// Without one more frame: what they show must let go of the managers before those end.
TEST_F(Openers, TheProgramMayEndWhileTheyClose) {
    career.Frame();
    // The number of closed windows has to be above 0, or the end of the test would prove nothing
    // about windows that are still closing.
    EXPECT_GT(career.Windows().CloseAllModalWindows(), 0);
}

} // namespace
