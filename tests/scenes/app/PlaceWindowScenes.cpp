/*
 * Provides the table of scenes about places: tanks, nurseries, habitats, the gallery and the
 * storage. Nearly all the work lies in Business, which turns a fresh career into one with many
 * places by editing a copy of the game's creation data and letting a new game built from it take
 * over. Each scene function makes a Business and opens one window on it, some after a further step
 * such as a purchase or a change of tab. Scenes that share a start may find the game of the scene
 * before, so what a Business contains has to suit each scene with that start.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/persistence/files/File.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameHost.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameRealRecord.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/TabRow.h"

#include <string>

namespace scenes {

using namespace kt7;

namespace {

using tests::CreatureData;

// The starts of scenes that change nothing in a Business, and of those for which all tanks were visited before.
constexpr SharedStart ManyPlaces{ShownWindows::CloseAll}, VisitedPlaces{ShownWindows::CloseAll};

// A player at level 20 with many places: a healthy, a dirty and a hungry tank, young fish in a nursery, habitats with
// diamonds, and a storage with parcels.
struct Business {
    // Shown is initialised before the body runs, so Game() and UI() already work on the first
    // line.
    explicit Business(SupportedLanguages language, bool visitsAll = false, int stored = 4)
        : Shown(ShownWindows::Begin(language, 20)) {
        // More than one tank means that the places below exist already, so nothing is paid or
        // built twice. The arguments visitsAll and stored then have no effect: a scene gets what
        // the earlier one asked for.
        if (Game().Aquariums().TheItems().Count() > 1) return; // of the last scene
        // This is the game that gets replaced. After the take-over below, the code asks Game()
        // again, which returns the current one.
        GameReal& young = Shown.Game();
        young.Payout({Currencies::SkillPoint, 40}, true, true);
        young.Payout({Currencies::Diamond, 76}, true, true);
        // The skill points are paid first because these two levels cost them, and both steps come
        // before the data is taken, so that the new game includes the skill.
        for (int i = 0; i < 2; ++i) static_cast<void>(young.BuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks));

        // A copy, which is edited freely while the running game stays as it is.
        GameRealCreationData d = young.PersistReally()->CreationData;
        // Again a copy: its changes reach the new game only through the assignment to d.Aquariums
        // below. The indexes used here need at least three creatures and three decorations in the
        // first tank.
        AquariumCreationData first = d.Aquariums[0];
        first.GivenName = "Coral Bay";
        first.Creatures[1].LockState = LockStates::Locked;
        first.Creatures[2].MaturityState = MaturityStates::Juvenile;
        first.Creatures[2].VirtualSizeBetween0And1 = 0.4f;
        for (CreatureCreationData& fish : first.Creatures) fish.FedBetween0AndMax = 1;
        AquariumCreationData dirty = tests::NewTankData(young);
        dirty.GivenName = "Old pond";
        dirty.Decorations = {first.Decorations[0], first.Decorations[2]};
        dirty.WaterChangeNeededInSeconds = 1;
        AquariumCreationData hungry = tests::NewTankData(young);
        hungry.GivenName = "Riverbank";
        hungry.Decorations = first.Decorations;
        // These fish are needed beyond this tank's own picture: WhereTo moves the first creature
        // of this tank.
        for (int i = 0; i < 3; ++i) hungry.Creatures.push_back(CreatureData(young, "WhiteCloudMinnow"));
        for (CreatureCreationData& fish : hungry.Creatures) fish.FedBetween0AndMax = 0;
        // The order is relied on elsewhere: Tank() returns index 0, and WhereTo takes index 2.
        d.Aquariums = {first, dirty, hungry};

        d.Nurseries = {young.Nurseries()
                           .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                           ->GetDefaultCreationParameters()
                           .CreationData};
        // Gives two eggs and one juvenile, so that the nursery shows both waiting and hatched
        // fish.
        for (const MaturityStates state : {MaturityStates::Egg, MaturityStates::Egg, MaturityStates::Juvenile})
            d.Nurseries[0].Creatures.push_back(CreatureData(young, "WhiteCloudMinnow", state));
        // Throws if the career has no storage, where the index operator would go wrong silently.
        StorageCreationData& storage = d.Storages.at(0);
        // Alternates the two kinds, and each third parcel has already arrived. With four stored,
        // the times are 0, 1300, 2600 and 0 seconds, so two lie there and two are on the way; with
        // eight, three have arrived and five are on the way.
        for (int i = 0; i < stored; ++i) {
            storage.Creatures.push_back(CreatureData(young, i % 2 ? "NeonDamsel" : "WhiteCloudMinnow"));
            storage.Creatures.back().RemainingPostalDeliveryTimeInSeconds = i % 3 ? 1300.0f * static_cast<float>(i) : 0;
        }
        storage.Decorations = {first.Decorations[0], first.Decorations[1]};
        // The order counts: the loop below gives the hidden diamonds to Bought[1], the reef, so
        // that the other bought habitat can be shown without them.
        d.HabitatsToBeMixedIn.Bought = {Identifier::Create(ILogicHabitatPrototypeHabitatTypes::Fresh_SoutheastAsia),
                                        Identifier::Create(ILogicHabitatPrototypeHabitatTypes::Reef_Oceania)};
        for (HabitatCreationData& habitat : d.Habitats)
            if (habitat.Prototype == d.HabitatsToBeMixedIn.Bought[1]) habitat.HiddenProfitDiamonds = 3.4;
        d.SetIndexesWorkingOn(0, -1, -1);
        // Builds a second game from the edited data, and makes it the main game in place of the
        // young one.
        GameRealCreationParameters(d)
            .Create(Shown.Career().Context(), File::None)
            ->TakeOverAsMainGame(young, true, false);
        // The windows are closed and half a second is played before the next tank, so that each
        // visit starts without the window of the last one.
        for (const auto& tank : Game().Aquariums().TheItems()) {
            if (!visitsAll) break;
            Shown.Career().GoTo(*tank);
            UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); // takes the tank's picture
            Shown.Career().Play(1, 20);
            Shown.UIContext().ModalWindowManager()->CloseAllModalWindows();
            Shown.Career().Play(0.5, 20);
        }
        // The visits end at the last tank, so go back to the first, where the scenes expect the
        // player to be.
        Shown.Career().GoTo(Tank());
    }

    GameReal& Game() const { return Shown.Game(); }
    Aquarium& Tank() const { return *Game().Aquariums().TheItems()[0]; }
    UIManager& UI() const { return Shown.UI(); }

    ShownWindows Shown;
};

constexpr auto English = SupportedLanguages::English, Russian = SupportedLanguages::Russian;

// Visits all tanks first, since the overview shows a picture of each and a picture is taken only
// on a visit.
template <SupportedLanguages Language = English>
void Tanks() {
    Business(Language, true).UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
}
template <SupportedLanguages Language = English>
void Nurseries() {
    Business(Language).UI().ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew();
}
// Leaves the player in the first gallery aquarium and not in his own tank, so its rows name no
// shared start. There must be at least one available aquarium.
template <SupportedLanguages Language = English>
void Gallery() {
    const Business at(Language);
    at.Shown.Career().GoTo(*at.Game().GalleryAquariums().ComputeAvailableAquariums().front());
    at.UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
}
void DiveSites() { Business(English).UI().ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); }
// The levels and coins are paid before the purchase, which depends on them and whose result is not
// looked at. This changes the game for good, so the row names no shared start.
void DeepOcean() {
    const Business at(English);
    static_cast<void>(at.Game().Payout({Currencies::LevelInternalOnly, 30}, true, true));
    at.Game().Payout({Currencies::Coin, 30'000}, true, true);
    HabitatPrototype& kind = *at.Game().Habitats().GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep);
    static_cast<void>(at.Game().Habitats().BuyViaPrototype(kind));
    at.UI().ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
        nullptr, ILogicHabitatPrototypeHabitatAbstractedTypes::CanBeBought);
}
void Details() {
    const Business at(English);
    at.UI().ShowDetailedAquariumInfo(at.Tank());
}
void Filters() {
    const Business at(English);
    at.UI().ShowEquipmentFilters(&at.Tank());
}
void Warps() {
    const Business at(English);
    at.UI().ShowTimeWarp(&at.Tank());
}
void CreaturesInTank() {
    const Business at(English);
    at.UI().ShowCreaturesInAquarium(&at.Tank());
}
void LittleOnes() {
    const Business at(English);
    at.UI().ShowCreaturesInNursery(at.Game().Nurseries().TheItems()[0].get());
}
void DecorationsInTank() {
    const Business at(English);
    at.UI().ShowDecorationsInContainer(&at.Tank());
}
// The count reaches Business only if the game is built anew. Four matches the default and can
// share ManyPlaces; eight needs a start of its own.
template <int Stored>
void StorageWith() {
    Business(English, false, Stored).UI().ShowItemsInStorage(nullptr);
}
void Parcels() {
    const Business at(English);
    at.UI().ShowItemsInStorage(nullptr);
    // Lets the window come up before its tabs are looked for.
    at.Shown.Career().Play(0.5, 20);
    // Goes from the tab row to its owner and switches on the third toggle, as a tap on that tab
    // would. The order of the tabs therefore matters here.
    at.Shown.Career().Canvases->GetInChildren<TabRow>()->Owner().GetAllInChildren<platform::Toggle>()[2]->SetIsOn(true);
}
// Asks to move a fish out of the third tank, which opens the choice of a new home. All tanks are
// visited first so that they have pictures.
void WhereTo() {
    const Business at(English, true);
    Aquarium& home = *at.Game().Aquariums().TheItems()[2];
    EditCreatureEncapsulation(home.Creatures().TheItems()[0]).MoveFromWithUIIntegration(home, at.Shown.UIContext(), {});
}

} // namespace

std::span<const TestScene> PlaceWindowScenes() {
    // VisitedPlaces belongs to scenes that pass true for visitsAll, ManyPlaces to those that leave
    // it false and store four. Mixing them would let a scene find tanks without pictures, or
    // pictures it didn't ask for.
    static constexpr TestScene scenes[] = {
        {"Tanks", "clean, dirty and hungry ones, told apart at a glance; where a new one comes from", Tanks, 60, 1200,
         540, true, &VisitedPlaces},
        {"TanksRussian", "long words fit", Tanks<Russian>, 60, 1200, 540, false, &VisitedPlaces},
        {"Gallery", "finished tanks, how large they are, and how to copy one", Gallery, 60, 1200, 540, false},
        {"GalleryRussian", "long words fit", Gallery<Russian>, 60, 1200, 540, false},
        {"Nurseries", "somebody has hatched", Nurseries, 60, 1200, 540, false, &ManyPlaces},
        {"NurseriesRussian", "long words fit", Nurseries<Russian>, 60, 1200, 540, false, &ManyPlaces},
        {"Habitats", "too early, for sale, with and without diamonds; how to get in", DiveSites, 60, 1200, 540, true,
         &ManyPlaces},
        {"DeepHabitats", "a name to edit, who lives there, where a new one comes from", DeepOcean, 60, 1200, 540,
         false},
        {"AquariumDetails", "nobody has to read to find \"view\"", Details, 60, 1200, 540},
        {"FilterLevels", "nobody has to read to find the next filter", Filters, 60, 1200, 540, true, &ManyPlaces},
        {"TimeWarps", "nobody has to read to find the free one", Warps, 60, 1200, 540, false, &ManyPlaces},
        {"CreaturesInTank", "small and large fish whole in their frames; a locked one", CreaturesInTank, 60, 1200, 540,
         true, &ManyPlaces},
        {"LittleOnes", "eggs with the time left, and who wants to move", LittleOnes, 60, 1200, 540, false, &ManyPlaces},
        {"DecorationsInTank", "each piece with its size and shapes, how furnished the tank is", DecorationsInTank, 60,
         1200, 540, false, &ManyPlaces},
        {"StorageFree", "what lies there, and how much room is left", StorageWith<4>, 60, 1200, 540, false,
         &ManyPlaces},
        {"StorageOnTheWay", "parcels with times, and what one can do about them", Parcels, 60, 1200, 540, false,
         &ManyPlaces},
        {"StorageFull", "more places for sale", StorageWith<8>, 60, 1200, 540, false},
        {"WhereTo", "tanks with and without room, and the storage", WhereTo, 60, 1200, 540, false, &VisitedPlaces},
    };
    return scenes;
}

} // namespace scenes
