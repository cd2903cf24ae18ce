/*
 * Plays through the windows for tanks, nurseries, habitats and the storage by tapping their
 * controls, and compares what they show with what the game then holds and what was paid. The tests
 * of the fixture start from a full career whose greetings are closed; the two on new aquariums
 * start careers of their own. Usually containers are filled from creation data, old windows are
 * closed, one is opened through the UI manager, and the career plays for a moment before anything
 * is read or tapped. Where several cards have the same control, the name on the card is added to
 * the name of the control.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "support/game/FullCareer.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/containers/HabitatCards.h"
#include "ui/windows/containers/ModalWindowAddAquariumUIV2.h"
#include "ui/windows/containers/ModalWindowStorageUI.h"
#include "ui/windows/containers/OwnedCards.h"
#include "ui/windows/containers/TankCards.h"
#include "ui/windows/creatures/ModalWindowCreatureInfoV2UI.h"

#include <gtest/gtest.h>

#include <map>
#include <random>
#include <string>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;

// Tests the windows in which the player looks after his tanks, nurseries and habitats.
class Places : public testing::Test {
protected:
    Places() { Begin(); }
    void Begin() {
        tests::StartFullCareer(career.stage);
        for (int i = 0; i < 8; ++i) CloseAll(); // greeting windows open one after the other
    }
    // Plays before it closes, so that a window which is about to open is caught too. One that
    // opens because of the closing is left for the next call.
    void CloseAll() {
        career.Play(0.5, 20);
        career.Windows().CloseAllModalWindows();
    }
    GameReal& Game() { return career.stage.Game(); }
    UIManager& UI() { return career.UI(); }

    static std::string NameOn(const ItemCardUI& card) {
        // A card that lets the player rename its container has an input field, which then holds
        // the name. Cards without one show it as plain text.
        if (const auto* const field = card.Owner().GetInChildren<platform::InputField>({}, false))
            return field->String();
        return card.TextName->Owner().GetInChildren<platform::Text>()->String();
    }
    // Returns which kind of cards is shown, and the names on those that are framed.
    std::string Seen() {
        career.Play(0.4, 20);
        // The kind comes from the last card visited, so this relies on a tab showing cards of one
        // kind. A card of none of the four tested types counts as a site. A frame is recognised by
        // an object called Corners below the card. If one of several tanks is framed, the result
        // is like "aquariums, Own"; without cards it is "nothing".
        std::string kind = "nothing", framed;
        for (const ItemCardUI* const card : career.Canvas().GetAllInChildren<ItemCardUI>(false)) {
            kind = dynamic_cast<const AquariumCardUI*>(card)          ? "aquariums"
                   : dynamic_cast<const GalleryAquariumCardUI*>(card) ? "gallery"
                   : dynamic_cast<const NurseryCardUI*>(card)         ? "nurseries"
                   : dynamic_cast<const DeepHabitatCardUI*>(card)     ? "deep"
                                                                      : "sites";
            for (const platform::SceneObject* const node : card->Owner().Tree(false))
                if (node->Name() == "Corners") framed += ", " + NameOn(*card);
        }
        return kind + framed;
    }
    // Puts a creature into this place and opens its window.
    const ModalWindowCreatureInfoV2UI& WindowOfNew(IContainerWithCreatures& place, const CreatureCreationData& data) {
        // The new creature is expected at the end of the list, behind those that were there
        // before, hence the index Count() - 1.
        place.Creatures().Restore({data}, Game(), IGfxGameCreationUseCases::Standard);
        const auto& creature = place.Creatures().TheItems()[place.Creatures().Count() - 1];
        CloseAll();
        UI().ShowCreatureInfo(&place, std::make_shared<EditCreatureEncapsulation>(creature), {},
                              ModalWindowCreatureInfoUseCases::Standard);
        career.Play(0.4, 20);
        return *career.Canvas().GetInChildren<ModalWindowCreatureInfoV2UI>();
    }

    tests::WindowedCareer career;
};

TEST_F(Places, OverviewsOpenWhereThePlayerIs) {
    // The level and the coins are for the deep habitat bought below. Windows that these payouts
    // may bring up are closed before the test goes on.
    static_cast<void>(Game().Payout({Currencies::LevelInternalOnly, 30}, true, true));
    Game().Payout({Currencies::Coin, 100'000}, true, true);
    CloseAll();
    Habitats& habitats = Game().Habitats();
    const auto kindOf = [&](ILogicHabitatPrototypeHabitatTypes type) { return habitats.GetTheOnePrototype(type); };
    const auto bought = habitats.BuyViaPrototype(*kindOf(ILogicHabitatPrototypeHabitatTypes::OceanDeep));
    ASSERT_TRUE(bought.Success());
    Aquarium& own = *Game().Aquariums().TheItems()[1];
    Nursery& cradle = *Game().Nurseries().TheItems()[0];
    Habitat& site = *habitats.TheItems()[0];
    // The habitat just bought stands at the end of the list, while the first one is a dive site of
    // the career.
    Habitat& deep = *habitats.TheItems()[habitats.TheItems().Count() - 1];
    own.SetGivenName("Own");
    cradle.SetGivenName("Cradle");
    deep.SetGivenName("Deep");
    // This habitat is created from its prototype's parameters without being bought. The test holds
    // it itself and destroys it at the end.
    const auto mission =
        kindOf(ILogicHabitatPrototypeHabitatTypes::Mission_Photo)->GetDefaultCreationParameters().Create(Game());

    const auto aquariums = [this] { UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); };
    const auto nurseries = [this] { UI().ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); };
    const auto diveSites = [this] { UI().ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); };
    const auto inMission = [this, &mission] {
        UI().ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(mission.get(), {});
    };
    // The site is given no name here, so its card is expected to show the fixed name of its
    // prototype.
    const std::string siteName = site.HabitatPrototype()->GetFixedName(career.stage.UIContext())->Value();
    // A case says where the player is, which overview is opened, which tab leads away from the
    // expected one, and what must be seen. If the player is in a place of another kind, no card is
    // framed: from a tank the nurseries read "nurseries" and nothing more.
    struct Case {
        const char* Name;
        ContainerBase& At;
        std::function<void()> Open;
        const char* OtherTab;
        std::string Seen;
    };
    const Case cases[] = {
        {"aquariums from his own", own, aquariums, "Toggles.2", "aquariums, Own"},
        {"aquariums from a nursery", cradle, aquariums, "Toggles.2", "aquariums"},
        {"aquariums from a dive", site, aquariums, "Toggles.2", "aquariums"},
        {"nurseries from a nursery", cradle, nurseries, "Toggles.0", "nurseries, Cradle"},
        {"nurseries from a tank", own, nurseries, "Toggles.0", "nurseries"},
        {"habitats from a dive", site, diveSites, "Toggles.1", "sites, " + siteName},
        {"habitats from the deep", deep, diveSites, "Toggles.0", "deep, Deep"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.Name);
        CloseAll();
        // The player must be in the place before the overview opens, because the tab and the frame
        // are chosen by where he is.
        each.At.WorkOnContainer();
        career.Play(0.5, 20);
        each.Open();
        EXPECT_EQ(Seen(), each.Seen);
        career.Tap(each.OtherTab);
        EXPECT_NE(Seen(), each.Seen);
        // The other tab is shown at this point, so opening again has to turn the window back. The
        // count of 1 below shows that the same window was used and none was stacked on it.
        each.Open(); // it is open already
        EXPECT_EQ(Seen(), each.Seen) << "again";
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
    }
    // The habitat of a mission is on neither tab: the tab that was open last stays.
    CloseAll();
    // The loop ended with the deep tab in front, which is why "deep" is expected. No name follows,
    // as the player is in a tank and the mission's habitat has no card.
    own.WorkOnContainer();
    inMission();
    EXPECT_EQ(Seen(), "deep");
    mission->DestroyContainer();
}

TEST_F(Places, CardsChangeWaterAndRenameNurseries) {
    // The parameter serves only to deduce the type of card, so a null pointer is passed. There
    // must be at least one such card, since back() has no value for an empty list.
    const auto last = [this]<class TCard>(TCard*) {
        career.Play(0.4, 20);
        return career.Canvas().GetAllInChildren<TCard>(false).back();
    };
    constexpr float day = 86'400;
    // With three days left the button for the water change is hidden, with nine tenths of a day it
    // is shown. The limit lies between these two values; the test doesn't fix it more closely.
    for (const auto& [left, can] : {std::pair(3 * day, false), std::pair(0.9f * day, true)}) {
        SCOPED_TRACE(left);
        CloseAll();
        AquariumCreationData data = tests::NewTankData(Game());
        data.WaterChangeNeededInSeconds = left;
        tests::OwnTank(Game(), data).WorkOnContainer(); // so that its card is in view
        UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
        const AquariumCardUI* const card = last(static_cast<AquariumCardUI*>(nullptr));
        EXPECT_EQ(card->ButtonWaterChange->Owner().ActiveInHierarchy(), can);
    }
    CloseAll();
    UI().ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew();
    const NurseryCardUI* const card = last(static_cast<NurseryCardUI*>(nullptr));
    // Ends the input with the finished text at once, without typing. The card has to hand the name
    // on to the nursery.
    card->InputFieldName->Owner().GetInChildren<platform::InputField>()->EndEdit("Cradle");
    EXPECT_EQ(Game().Nurseries().TheItems()[0]->GivenName(), "Cradle");
}

TEST_F(Places, WhatFliesIsWhatWasPaid) {
    AquariumCreationData data = tests::NewTankData(Game());
    // The fish are young so that they still grow during the minute that passes before a question
    // is answered, which can change their price.
    for (int i = 0; i < 4; ++i) data.Creatures.push_back(tests::CreatureData(Game(), "cpd1", MaturityStates::Juvenile));
    data.Decorations.resize(2);
    for (DecorationCreationData& stone : data.Decorations) stone.Prototype = Identifier("dpd1");
    Aquarium& tank = tests::OwnTank(Game(), data);
    data.Decorations.clear();
    Aquarium& other = tests::OwnTank(Game(), data);
    IParticleManager& particles = *career.stage.UIContext().ParticleManager();
    // Both currencies are read together, so a single comparison shows whether either has changed.
    const auto all = [&] { return std::pair(Game().Funds().Coins().Get(), Game().Funds().Diamonds().Get()); };
    // Opens a window, taps a button and compares the coins and diamonds in flight with the change
    // in the funds. If the player doesn't agree, he goes back at the question, and then nothing
    // may be paid and nothing may fly.
    const auto check = [&](const char* what, const std::function<void()>& open, const char* button, bool agrees) {
        SCOPED_TRACE(what);
        CloseAll();
        // The numbers in flight are compared with this one payment, so what the check before has
        // sent off needs time to arrive.
        career.Play(3, 20);
        open();
        career.Play(0.4, 20);
        auto before = all();
        career.Tap(button);
        // One window is the one just opened; a second one is the question. While it waits, the
        // price may change, and the payout must still match what flies.
        if (career.Windows().OpeningOrOpenModalWindowCount() > 1) {
            career.Play(60, 20); // fish grow while the player thinks
            other.Creatures().Restore({tests::CreatureData(Game(), "cpd1")}, Game(),
                                      IGfxGameCreationUseCases::Standard); // and the tank gains value
            // Read again after the wait, so that only what the answer itself brings is counted.
            before = all();
            // The button that agrees is number 0 in the detailed confirmation of a sale and number
            // 1 in the other questions met here.
            agrees ? career.Press(career.Windows().IsTopmost(Types::MonetaryValueConfirmationSellWithDetails) ? 0 : 1)
                   : career.PressBack();
        }
        const auto now = all();
        EXPECT_EQ(BigInt(particles.CoinsFlying().Get()), now.first - before.first);
        EXPECT_EQ(BigInt(particles.DiamondsFlying().Get()), now.second - before.second);
        EXPECT_EQ(now != before, agrees);
    };
    const auto creatures = [&] { UI().ShowCreaturesInAquarium(&tank); };
    const auto decorations = [&] { UI().ShowDecorationsInContainer(&tank); };
    const auto storage = [&] { UI().ShowItemsInStorage(nullptr); };
    // The order counts. Single items are sold before all creatures are, and the other tank is sold
    // after these checks because a question in them adds a fish to it. Where something is first
    // kept and then sold, the same item serves twice.
    check("a creature that he keeps", creatures, "ButtonDelete", false);
    check("a creature", creatures, "ButtonDelete", true);
    check("a decoration", decorations, "ButtonDelete", true);
    check("a stored creature", storage, "ButtonDelete", true);
    check("all creatures", creatures, "ButtonSellAll", true);
    check(
        "a tank that he keeps", [&] { UI().ShowDetailedAquariumInfo(other); }, "ButtonDelete", false);
    check(
        "a tank", [&] { UI().ShowDetailedAquariumInfo(other); }, "ButtonDelete", true);

    Habitats& habitats = Game().Habitats();
    static_cast<void>(
        habitats.Buy(*habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::Fresh_SoutheastAsia)));
    // Five days of absence let the new habitat gather diamonds to collect. The rounds of closing
    // clear away what greets the player on his return.
    career.stage.Away(5 * 86'400);
    for (int i = 0; i < 8; ++i) CloseAll();
    check(
        "diamonds", [&] { UI().ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); },
        "ButtonDiamondsToCollect", true);
}

TEST_F(Places, ListsFollowTheGame) {
    // The map sorts the names by the horizontal position of their cards, since the order in the
    // tree need not be that on the screen. Two cards at the same position would leave one name, so
    // this suits a single row. Without cards the result is an empty string.
    const auto names = [this] { // from left to right
        career.Play(0.4, 20);
        std::map<float, std::string> all;
        for (const ItemCardUI* const card : career.Canvas().GetAllInChildren<ItemCardUI>(false))
            all[card->Owner().Get<platform::RectTransform>()->Position().x] = NameOn(*card);
        std::string line;
        for (const auto& [x, name] : all) line += name + " ";
        return line;
    };
    // Compares whole texts, so a message that merely contains the wanted one doesn't count.
    const auto reads = [this](const std::string& text) {
        for (const auto* const each : career.Canvas().GetAllInChildren<platform::Text>(false))
            if (each->String() == text) return true;
        return false;
    };
    // The career's own tanks go first, so that the names below make up the whole list. Item 0 is
    // sold each time because the list moves up after a sale.
    while (Game().Aquariums().Count() > 0)
        static_cast<void>(Game().Aquariums().Sell(Game().Aquariums().TheItems()[0].get()));
    AquariumCreationData data = tests::NewTankData(Game());
    // Reads the shared data at the time of the call, so a change to the data applies to the tanks
    // made after it and not to the earlier ones.
    const auto tank = [&](const char* name) -> Aquarium& {
        Aquarium& made = tests::OwnTank(Game(), data);
        made.SetGivenName(name);
        return made;
    };
    tank("A");
    tank("B");
    // The second runs out while the career plays below, so this tank has become dirty by the time
    // the overview is opened.
    data.WaterChangeNeededInSeconds = 1;
    tank("Dirty");
    data = tests::NewTankData(Game());
    data.Creatures.assign(200, tests::CreatureData(Game(), "cpd1"));
    data.Creatures[0].MaturityState = MaturityStates::Juvenile;
    data.Creatures[0].GivenName = "Little";
    Aquarium& full = tank("Full");
    career.Play(3, 20);
    CloseAll();

    UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
    EXPECT_EQ(names(), "A B Dirty Full ");
    // The buttons that shift a card are used while the edit switch is on. One step to the right
    // exchanges A with B, and the second tap on the switch ends this mode before the water is
    // changed.
    career.Tap("ToggleEdit");
    career.Tap("ButtonShiftRight A");
    EXPECT_EQ(names(), "B A Dirty Full ");
    career.Tap("ToggleEdit");
    EXPECT_TRUE(reads("aquarium.state.dirty"));
    career.Tap("ButtonWaterChange");
    career.Play(0.2, 20);
    EXPECT_FALSE(reads("aquarium.state.dirty"));
    career.Tap("Toggles.2");
    EXPECT_EQ(names(), "GetNewNurseryName ");
    career.Tap("ButtonAdd");
    career.Tap("ButtonBuy"); // the player is in the new nursery then
    career.Play(0.4, 20);
    UI().ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew();
    // The new nursery has the same name as the first. Both are seen because the names are kept by
    // position and not by themselves.
    EXPECT_EQ(names(), "GetNewNurseryName GetNewNurseryName ");

    CloseAll();
    const auto fish = [&] { UI().ShowCreaturesInAquarium(&full); };
    fish();
    // Seven characters are just "Little " with its blank. The other 199 fish were given no names
    // here, so the rest of the line isn't compared.
    EXPECT_EQ(names().substr(0, 7), "Little ");
    career.Tap("Toggles.2");
    EXPECT_EQ(names(), "");
    EXPECT_TRUE(reads("general.nomatchingitems"));
    CloseAll();
    fish();
    EXPECT_EQ(names().substr(0, 7), "Little ") << "a filter that hides all is forgotten";
    career.Tap("ButtonSellAll");
    career.Tap("general.yes");
    EXPECT_EQ(names(), "");
    EXPECT_EQ(full.Creatures().Count(), 0);
    // A filter without matches and an empty tank leave the same bare list but need different
    // texts. Both texts are checked, so that the one for the filter doesn't stay behind after the
    // sale.
    EXPECT_FALSE(reads("general.nomatchingitems"));
    EXPECT_TRUE(reads("window.creaturesinaquarium.empty"));
}

TEST_F(Places, AnEggHatchesWhileThePlayerLooksOn) {
    Nursery& cradle = *Game().Nurseries().TheItems()[0];
    UI().ShowCreaturesInNursery(&cradle);
    career.Play(0.4, 20);
    // Reads the label of the first card's main button, which says what can be done with the
    // creature. "no card" stands for an empty list, so that this case can be compared like the
    // others.
    const auto deed = [this] {
        const auto* const card = career.Canvas().GetInChildren<OwnedCardUI>({}, false);
        return card ? card->ButtonMain->Owner().GetInChildren<platform::Text>()->String() : "no card";
    };
    const std::string ofAnEgg = deed();
    // The egg is changed in the game while the window stays open and is not opened again. The card
    // has to notice this by itself and offer to move the fish instead.
    cradle.Creatures().TheItems()[0]->SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(
        MaturityStates::Juvenile);
    career.Play(3, 20);
    EXPECT_NE(deed(), ofAnEgg);
    EXPECT_EQ(deed(), "general.move");
    career.Tap("Toggles.0"); // shows only eggs
    career.Play(0.4, 20);
    // The hatched fish no longer passes this filter, and no other egg is left to be shown.
    EXPECT_EQ(deed(), "no card");
}

// The copy must be of the tank that the player has turned to, not of the one for which the window was opened.
TEST_F(Places, ACopyIsOfTheShownTank) {
    Game().Payout({Currencies::Coin, 1'000'000}, true, true);
    Game().Payout({Currencies::Diamond, 5'000}, true, true);
    Game().Payout({Currencies::SkillPoint, 50}, true, true);
    AquariumCreationData data = tests::NewTankData(Game());
    // The three decorations mark this tank, which is made last and so is the one reached by
    // turning back from the first. The copy is recognised by their number.
    data.Decorations.resize(3);
    for (DecorationCreationData& stone : data.Decorations) stone.Prototype = Identifier("dpd1");
    tests::OwnTank(Game(), data);
    // Learns the skill until there is room for one more tank. The loop can't run on without
    // success, since the assertion ends the test as soon as a level can't be bought.
    while (!Game().Aquariums().Items().HasCapacity())
        ASSERT_TRUE(Game().BuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks).Success());
    const int count = Game().Aquariums().Count();
    CloseAll();
    UI().ShowDetailedAquariumInfo(*Game().Aquariums().TheItems()[0]);
    career.Tap("ButtonPrev"); // from the first tank to the last
    career.Tap("ButtonClone");
    career.Play(0.4, 20);
    ASSERT_TRUE(career.Windows().IsTopmost(Types::CloneAquarium)) << career.TopMessage();
    career.Press(0);
    career.Play(0.4, 20);
    ASSERT_EQ(Game().Aquariums().Count(), count + 1);
    // Items count from 0, so the old count is the index of the tank that was added.
    Aquarium& copy = *Game().Aquariums().TheItems()[count];
    EXPECT_EQ(copy.Decorations().Count(), 3);
    EXPECT_EQ(Game().AquariumWorkingOn(), &copy);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
}

// Each button must act on the fish whose name is beside it, although the list reuses its rows while the player scrolls,
// and while fish grow, leave or are renamed.
TEST_F(Places, EachButtonActsOnWhoseNameStandsThere) {
    AquariumCreationData data = tests::NewTankData(Game());
    // The names must be unique, as fish are looked up by them. Every third fish is young,
    // beginning with F0 and F3, so some grow while the test runs and others don't.
    for (int i = 0; i < 100; ++i) {
        data.Creatures.push_back(
            tests::CreatureData(Game(), "cpd1", i % 3 ? MaturityStates::Adult : MaturityStates::Juvenile));
        data.Creatures.back().GivenName = "F" + std::to_string(i);
    }
    Aquarium& tank = tests::OwnTank(Game(), data);
    UI().ShowCreaturesInAquarium(&tank);
    career.Play(0.4, 20);
    auto* const list = career.Canvas().GetInChildren<CardList>();
    // The fixed seed makes the same draws in each run, so a failure can be repeated.
    std::mt19937 chance(7);
    // The count must not be zero, because it is the divisor. For the fish this holds: 12 rounds
    // sell one directly and 20 rounds try to sell one by its button, so at least 68 of the 100
    // remain.
    const auto draw = [&](size_t count) { return static_cast<size_t>(chance() % count); };
    const auto find = [&](const std::string& name) -> std::shared_ptr<Creature> {
        for (const auto& creature : tank.Creatures().TheItems())
            if (creature->GivenName() == name) return creature;
        return nullptr;
    };
    // Weak pointers don't keep the sold fish alive. At the end they tell whether anything else
    // still holds one.
    std::vector<std::weak_ptr<Creature>> gone;
    for (int round = 0; round < 60; ++round) {
        // Draws anew at each call, so the renaming, the lock and the sale can meet three different
        // fish. They happen past the list, which has to follow.
        const auto some = [&] { return tank.Creatures().TheItems()[static_cast<int>(draw(tank.Creatures().Count()))]; };
        some()->SetGivenName("N" + std::to_string(round));
        EditCreatureEncapsulation(some()).GetNewToggleEncapsulationV2CallbacksLockState(tank)->SetAndReturnIfSet(
            round % 2 == 0);
        if (round % 5 == 0) static_cast<void>(tank.SellCreature(some().get()));
        // A jump to a random place makes the list fill its rows with other fish before a card is
        // drawn.
        list->ScrollTo(static_cast<int>(draw(list->Data.size())), 0.5f, 0.5f);
        career.Play(0.3, 20);

        const auto cards = career.Canvas().GetAllInChildren<OwnedCardUI>(false);
        // From here on the test goes by the name that the player reads, not by the fish that the
        // card holds. If the two differ, the tap changes the wrong fish and the checks below fail.
        const std::string name = NameOn(*cards[draw(cards.size())]);
        SCOPED_TRACE(name);
        const std::shared_ptr<Creature> meant = find(name);
        ASSERT_TRUE(meant);
        const bool isLocked = meant->LockState().Get() == LockStates::Locked;
        const int count = tank.Creatures().Count();
        try {
            // The rounds take turns: number 0 taps the padlock, 1 opens the fish's own window and
            // 2 sells it, then it begins again. The name after the control picks the row.
            if (round % 3 == 0) {
                career.Tap("ToggleLock " + name);
                EXPECT_NE(meant->LockState().Get() == LockStates::Locked, isLocked);
            } else if (round % 3 == 1) {
                career.Tap("ButtonMain " + name);
                career.Play(0.2, 20);
                auto* const shown = career.Canvas().GetInChildren<ModalWindowCreatureInfoV2UI>();
                ASSERT_TRUE(shown);
                EXPECT_EQ(shown->Owner().GetInChildren<platform::InputField>()->String(), name);
                // Since the names are unique, a different name proves that the window has turned
                // to another fish.
                career.Tap("ButtonNext");
                EXPECT_NE(shown->Owner().GetInChildren<platform::InputField>()->String(), name);
                career.PressBack();
            } else {
                career.Tap("ButtonDelete " + name);
                // If the sale asks first, button 1 agrees. A locked fish must not get this far,
                // which is checked after the answer.
                if (!career.Windows().IsTopmost(Types::CreaturesInAquarium)) career.Press(1);
                EXPECT_FALSE(isLocked);
                EXPECT_EQ(tank.Creatures().Count(), count - 1);
                EXPECT_FALSE(find(name));
                gone.push_back(meant);
            }
        } catch (const std::exception& why) { // the row is at the list's edge, or the fish is locked
            // A locked fish excuses the error whatever its text. For one that isn't locked, only
            // the message about a touch that meets nothing is accepted, so other errors still fail
            // the test.
            EXPECT_TRUE(isLocked || std::string(why.what()).find("nothing takes a touch") != std::string::npos)
                << why.what();
        }
        career.Play(0.2, 20);
    }
    // At least six of the 20 attempts must have led to a sale, or the check for fish that are
    // still held would rest on too few.
    EXPECT_GT(gone.size(), 5u);
    CloseAll();
    // One more frame lets the closed windows release what they showed. The test's own strong
    // pointers ended with each round of the loop.
    career.Frame();
    for (const auto& creature : gone)
        EXPECT_TRUE(creature.expired()) << "somebody still shows " << creature.lock()->GivenName();
}

TEST_F(Places, ATankIsMadeToMeasure) {
    GameReal& game = Game();
    game.Payout({Currencies::Diamond, 5'000}, true, true);
    game.Payout({Currencies::SkillPoint, 50}, true, true);
    // Room for more tanks is needed for the purchases below, so that a full list can't be what
    // stops them.
    for (int i = 0; i < 4; ++i) ASSERT_TRUE(game.BuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks).Success());
    CloseAll();
    // The window is looked up at each use, because every opening closes the one before and a kept
    // pointer would be to that one.
    const auto view = [this] { return career.Canvas().GetInChildren<ModalWindowAddAquariumUIV2>(); };
    const auto open = [&] {
        CloseAll();
        UI().ShowAddAquarium({});
        career.Play(0.4, 20);
    };
    // Drags from the middle of the slider to the given share of its width. Shares are measured
    // from the left edge: if the area begins at -100 and is 200 wide, 0.98 lies at 96. The point
    // is then turned into world coordinates for the screen.
    const auto drag = [&](const auto& slider, float to) {
        const auto& rect = *slider->Owner().template Get<platform::RectTransform>();
        const auto at = [&rect](float share) {
            const platform::Rect local = rect.LocalRect();
            return rect.PointToWorld({local.x + share * local.width, local.Center().y, 0}).XY();
        };
        career.screen.Drag(at(0.5f), at(to));
        career.Play(0.2, 20);
    };
    const auto funds = [&] { return std::pair(game.Funds().Coins().Get(), game.Funds().Diamonds().Get()); };

    // A size that the player's skill allows costs coins, a larger one diamonds.
    for (const bool tooLarge : {false, true}) {
        open();
        drag(view()->RectSliderLength, tooLarge ? 0.98f : 0.05f);
        const int count = game.Aquariums().Count();
        const auto before = funds();
        career.Tap("ButtonBuy");
        career.Play(0.5, 20);
        ASSERT_EQ(game.Aquariums().Count(), count + 1);
        // Each comparison must be true for one size and false for the other, so a price taken in
        // both currencies would fail as well.
        EXPECT_EQ(funds().first < before.first, !tooLarge);
        EXPECT_EQ(funds().second < before.second, tooLarge);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0) << "the player is in his new tank";
        EXPECT_EQ(game.AquariumWorkingOn(), game.Aquariums().TheItems()[count].get());
    }
    // If the player can't pay and leaves, nothing changes.
    open();
    // A negative payout of the whole balance leaves nothing in either currency. This happens while
    // the window is already open, so the lack of funds has to be noticed at the purchase.
    game.Payout({Currencies::Coin, -game.Funds().Coins().Get()}, true, true);
    game.Payout({Currencies::Diamond, -game.Funds().Diamonds().Get()}, true, true);
    const int count = game.Aquariums().Count();
    const auto before = funds();
    career.Tap("ButtonBuy");
    career.Play(0.5, 20);
    EXPECT_TRUE(view()) << "it stays below the offer";
    CloseAll();
    EXPECT_EQ(game.Aquariums().Count(), count);
    EXPECT_EQ(funds(), before);
}

// A new tank must have room for as many fish as the window promised, even before the player buys a better filter.
TEST(NewAquarium, HoldsAsManyFishAsItsWindowSaid) {
    // The language is fixed because the promise is compared with an English sentence.
    tests::WindowedCareer career({.Language = SupportedLanguages::English});
    GameReal& game = career.stage.Game();
    game.Payout({Currencies::Coin, 100'000}, true, true);
    career.UI().ShowAddAquarium({});
    career.Play(0.4, 20);
    const auto* const view = career.Canvas().GetInChildren<ModalWindowAddAquariumUIV2>();
    // The text is copied before the purchase, which closes the window.
    const std::string said = view->TextRoom->Owner().GetInChildren<platform::Text>()->String();
    const int count = game.Aquariums().Count();
    career.Tap("ButtonBuy");
    career.Play(0.4, 20);
    ASSERT_EQ(game.Aquariums().Count(), count + 1);
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
    const auto room = game.Aquariums().TheItems()[count]->GetMaximumCreatureAmounts(Options::CurrentFilter, true);
    // The two bytes are a no-break space in UTF-8, between the number and the word. For a room of
    // 12 the text must begin with "Room for 12 small", with that space before the last word.
    EXPECT_TRUE(said.starts_with("Room for " + std::to_string(room.AmountSmall) + "\xC2\xA0small")) << said;
}

// A tank must keep the size that was paid. The window closes slowly, as for players, and another finger may still move
// a slider meanwhile.
TEST(NewAquarium, StaysAsItWasPaid) {
    // The settings need the canvas of the career that is being configured with them. Both
    // therefore sit in one struct, and the callbacks reach the career through its pointer. The
    // inner one reads the canvas when the settings are asked for, which must not be before the
    // career has its canvases.
    struct Moving {
        tests::WindowedCareer Career{{.Configure = [this](StartUp& startUp) {
            startUp.Use<IModalWindowManagerSettings>(
                [this] { return std::make_shared<ModalWindowManagerSettings>(Career.Canvases().Window.Canvas); });
        }}};
    } moving;
    tests::WindowedCareer& career = moving.Career;
    GameReal& game = career.stage.Game();
    game.Payout({Currencies::Coin, 100'000}, true, true);
    career.Play(1);
    career.UI().ShowAddAquarium({});
    career.Play(1);
    const auto placeOn = [](const platform::Component& widget, float share) {
        const auto& rect = *widget.Owner().Get<platform::RectTransform>();
        const platform::Rect local = rect.LocalRect();
        return rect.PointToWorld({local.x + share * local.width, local.Center().y, 0}).XY();
    };
    const auto* const view = career.Canvas().GetInChildren<ModalWindowAddAquariumUIV2>();
    // Worked out while the window is open and at rest, but used only after the purchase, when the
    // window may already be moving.
    const platform::Vector2 large = placeOn(*view->RectSliderHeight, 0.95f);
    // The second argument is the number of the finger. Finger 1 takes hold of the slider and stays
    // down while the purchase is made by a tap.
    career.screen.Press(placeOn(*view->RectSliderHeight, 0.5f), 1);
    career.screen.Move(placeOn(*view->RectSliderHeight, 0.1f), 1);
    const int count = game.Aquariums().Count();
    career.screen.Tap(placeOn(*view->ButtonBuy, 0.5f));
    ASSERT_EQ(game.Aquariums().Count(), count + 1);
    Aquarium& bought = *game.Aquariums().TheItems()[count];
    // A copy of the size at the moment of the purchase, so a later change of the tank can't alter
    // what it is compared with.
    const SimpleContainerSizeStructBased paid = bought.ContainerSize().AsStruct();
    // The window must still be there, or the finger would move nothing and the comparison below
    // would pass without having tested anything.
    ASSERT_TRUE(career.Canvas().GetInChildren<ModalWindowAddAquariumUIV2>()) << "still closing";
    career.screen.Move(large, 1);
    EXPECT_EQ(bought.ContainerSize().AsStruct(), paid);
    career.screen.Release(1);
}

TEST_F(Places, AFishMovesWhereItFits) {
    const auto tank = [this](const char* name, int fish) -> Aquarium& {
        AquariumCreationData data = tests::NewTankData(Game());
        for (int i = 0; i < fish; ++i) data.Creatures.push_back(tests::CreatureData(Game(), "cpd1"));
        Aquarium& made = tests::OwnTank(Game(), data);
        made.SetGivenName(name);
        return made;
    };
    Aquarium &home = tank("Home", 2), &free = tank("Free", 0), &full = tank("Full", 50);
    // Asks about the fish that is first in Home at the time. After the first move this is the one
    // that was left behind, so both fish are moved in turn.
    const auto ask = [&] {
        CloseAll();
        UI().ShowCreatureInfo(&home, std::make_shared<EditCreatureEncapsulation>(home.Creatures().TheItems()[0]), {},
                              ModalWindowCreatureInfoUseCases::Standard);
        career.Play(0.4, 20);
        career.Tap("ButtonMove");
        career.Play(0.4, 20);
    };
    ask();
    // A tap on a button that can't be used throws, which is taken here as the answer no. A tap
    // that works also makes the choice, so a yes moves the fish.
    const auto can = [this](const char* name) {
        try {
            career.Tap("ButtonSelect " + std::string(name));
        } catch (const std::exception&) {
            return false;
        }
        return true;
    };
    // Home is refused because the fish is there already, Full because 50 fish leave no room. Both
    // are tried before Free, as a successful choice closes the list.
    EXPECT_FALSE(can("Home"));
    EXPECT_FALSE(can("Full"));
    EXPECT_TRUE(career.Windows().IsTopmost(Types::SelectAquariumOrHabitatList)) << "a refusal changes nothing";
    EXPECT_TRUE(can("Free"));
    career.Play(0.4, 20);
    EXPECT_FALSE(career.Windows().IsOpen(Types::SelectAquariumOrHabitatList));
    EXPECT_EQ(home.Creatures().Count(), 1);
    EXPECT_EQ(free.Creatures().Count(), 1);

    Storage& storage = *Game().Storages().TheItems()[0];
    const int stored = storage.Creatures().Count();
    ask();
    // The storage is chosen by a button of its own and not by a card with a name.
    career.Tap("ButtonStorage");
    EXPECT_EQ(home.Creatures().Count(), 0);
    EXPECT_EQ(storage.Creatures().Count(), stored + 1);
    EXPECT_EQ(full.Creatures().Count(), 50);
}

TEST_F(Places, ParcelsArriveOrAreHurried) {
    const auto run = [this](const char* where, GameBase& game) {
        SCOPED_TRACE(where);
        Storage& storage = *game.Storages().TheItems()[0];
        // The storage is emptied first, so that its item 0 and the cards looked at below belong to
        // the two parcels.
        static_cast<void>(storage.SellAllCreatures());
        std::vector<CreatureCreationData> parcels(2, tests::CreatureData(game, "cpd1"));
        // The 20 seconds run out within the 25 that are played below. The 50,000 are almost 14
        // hours, so that parcel can arrive only by being hurried.
        parcels[0].RemainingPostalDeliveryTimeInSeconds = 20;
        parcels[1].RemainingPostalDeliveryTimeInSeconds = 50'000;
        parcels[0].GivenName = "Soon";
        parcels[1].GivenName = "Late";
        storage.Creatures().Restore(parcels, game, IGfxGameCreationUseCases::Standard);
        CloseAll();
        UI().ShowItemsInStorage(&storage);
        career.Play(0.4, 20);
        // The icon on the button for the whole list tells whether it brings coins. It is read
        // before and after the change of tab, and only the difference matters.
        const auto icon = [this] {
            const auto* const view = career.Canvas().GetInChildren<ModalWindowStorageUI>();
            return view->ButtonSellAll->Instance()->Icon->Instance()->Shown().Name;
        };
        const std::string coin = icon();
        career.Tap("Toggles.2");
        career.Play(0.4, 20);
        const auto deedOf = [this](const std::string& name) {
            for (const OwnedCardUI* const card : career.Canvas().GetAllInChildren<OwnedCardUI>(false))
                if (NameOn(*card) == name) return card->ButtonMain->Owner().GetInChildren<platform::Text>()->String();
            return std::string("it isn't there");
        };
        EXPECT_EQ(deedOf("Soon"), "general.delivernow") << "and not its price alone";
        EXPECT_NE(icon(), coin) << "nobody pays for parcels";
        // Both parcels are of the same kind, so it doesn't matter which card comes first. The kind
        // must stand alone on the first line of the details.
        const std::string kind =
            storage.Creatures().TheItems()[0]->CreaturePrototype().GetFixedName(career.stage.UIContext())->Value();
        const auto* const parcel = career.Canvas().GetInChildren<OwnedCardUI>();
        EXPECT_TRUE(parcel->TextDetails->Owner().GetInChildren<platform::Text>()->String().starts_with(kind + "\n"));
        career.Play(25, 20);
        EXPECT_EQ(deedOf("Soon"), "general.place") << "it stays here until the list is made anew";
        EXPECT_EQ(deedOf("Late"), "general.delivernow");

        const BigInt diamonds = game.Funds().Diamonds().Get();
        career.Tap("ButtonMain Late");
        // If hurrying asks first, button 1 agrees. Without a question the storage is still on top,
        // and nothing has to be pressed.
        if (!career.Windows().IsTopmost(Types::ItemsInStorage)) career.Press(1);
        career.Play(0.4, 20);
        EXPECT_EQ(deedOf("Late"), "general.place");
        // The fall in diamonds is checked in a career only; AsReal() gives null for the sandbox.
        if (game.AsReal()) {
            EXPECT_LT(game.Funds().Diamonds().Get(), diamonds);
        }
    };
    run("a career", Game());
    const auto sandbox =
        GameSandboxCreationParameters::CreateAsNew().Create(career.stage.Context(), GameHost::FILENAME_GAME);
    // The sandbox has to be the main game before its windows are opened. The takeover is merely
    // requested here, so a frame is played before it is relied on.
    career.stage.Host().RequestTakeOverAsMainGame(sandbox, false);
    career.Frame();
    run("a sandbox", *sandbox);
}

// The labels of the two switches say what they do. After each tap, a message says whether that is on now.
TEST_F(Places, WhoSwitchesTheCareReadsIt) {
    UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
    career.Play(0.4, 20);
    EXPECT_EQ(career.screen.TextOf("TextAutomateFeeding"), "general.automatefeeding");
    EXPECT_EQ(career.screen.TextOf("TextAutomateWaterChange"), "general.automatewaterchange");
    // Kept in one pointer because the loop compares addresses and not letters. The table and the
    // comparison must use the same pointer to tell the two switches apart.
    const char* const feeding = "ToggleAutomateFeeding";
    for (const auto& [toggle, on, off] : {std::tuple(feeding, "care.feeding.on", "care.feeding.off"),
                                          std::tuple("ToggleAutomateWaterChange", "care.water.on", "care.water.off")})
        for (int taps = 0; taps < 2; ++taps) {
            // Two taps show both messages, whichever way the switch stood at first, and bring it
            // back to that state.
            career.Tap(toggle);
            career.Play(0.4, 20);
            const bool isOn = toggle == feeding ? Game().AutomateFeeding() : Game().AutomateWaterChange();
            EXPECT_EQ(career.screen.TextOf("ToastUI"), isOn ? on : off);
        }
}

// A player with too few diamonds is sent to the shop. When he comes back with enough, the same offer must still be
// there.
TEST_F(Places, TimeThatIsTooDearLeadsToDiamonds) {
    Aquarium& tank = tests::OwnTank(Game());
    // Pays away the whole balance, so the option tapped below is too dear whatever the career
    // started with.
    Game().Pay({Currencies::Diamond, Game().Funds().Diamonds().Get()}, {}, true);
    CloseAll();
    UI().ShowTimeWarp(&tank);
    career.Play(0.4, 20);
    career.Tap("TimeWarpOption4");
    career.Play(0.4, 20);
    EXPECT_FALSE(career.Windows().IsTopmost(Types::TimeWarp));
    // Going back must lead to the offer itself, since the same option is tapped again without
    // opening the window anew. With ten diamonds it leads to the question instead of the shop.
    career.PressBack();
    career.Play(0.4, 20);
    Game().Payout({Currencies::Diamond, 10}, true, true);
    career.Tap("TimeWarpOption4");
    career.Play(0.4, 20);
    EXPECT_EQ(career.TopMessage(), "general.timewarp.question");
}

// Growth can't be bought for fish in the storage, since they don't grow there.
TEST_F(Places, AYoungFishGrowsOnlyWhereItLives) {
    Game().Payout({Currencies::Diamond, 5'000}, true, true);
    const auto canGrow = [this](IContainerWithCreatures& place) {
        const auto& window = WindowOfNew(place, tests::CreatureData(Game(), "cpd1", MaturityStates::Juvenile));
        EXPECT_FALSE(window.ButtonNext->Owner().ActiveInHierarchy()) << "there is no other one";
        // What is read is whether the button reacts, not whether it is there.
        return window.ButtonInstantGrow->Owner().GetInChildren<platform::Button>()->Interactable();
    };
    EXPECT_TRUE(canGrow(tests::OwnTank(Game())));
    EXPECT_FALSE(canGrow(*Game().Storages().TheItems()[0]));
}

TEST_F(Places, AFishShowsHowItIsAndAParcelWhenItArrives) {
    CreatureCreationData fish = tests::CreatureData(Game(), "cpd1");
    for (const bool isParcel : {false, true}) {
        // Time left for the delivery is what makes the same fish a parcel. With 0 the window shows
        // the states of the fish, with 50,000 the delivery in their place.
        fish.RemainingPostalDeliveryTimeInSeconds = isParcel ? 50'000 : 0;
        const auto& window = WindowOfNew(*Game().Storages().TheItems()[0], fish);
        EXPECT_EQ(window.States->ActiveInHierarchy(), !isParcel);
        EXPECT_EQ(window.Delivery->ActiveInHierarchy(), isParcel);
    }
}

// What is locked in its own window must be shown as locked in the list, where one tap unlocks it.
TEST_F(Places, APadlockIsTheSameInAllWindows) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures.push_back(tests::CreatureData(Game(), "cpd1"));
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("dpd1");
    Aquarium& tank = tests::OwnTank(Game(), data);
    const auto check = [this](const char* what, const std::function<void()>& open, ILockable& thing,
                              const char* inItsWindow) {
        SCOPED_TRACE(what);
        CloseAll();
        open();
        career.Play(0.4, 20);
        // Fetched before the other window opens and read again after it has closed, so the padlock
        // must change on the card that was there all along.
        const auto* const padlock =
            career.Canvas().GetInChildren<OwnedCardUI>()->ToggleLock->Owner().GetInChildren<platform::Toggle>();
        // The main button opens the item's own window. Its control for the lock is named
        // differently for a fish and a decoration, so the name is passed in.
        career.Tap("ButtonMain");
        career.Tap(inItsWindow);
        career.PressBack();
        career.Play(0.4, 20);
        EXPECT_EQ(thing.LockState().Get(), LockStates::Locked);
        EXPECT_TRUE(padlock->IsOn());
        career.Tap("ToggleLock");
        // The game and the padlock are checked separately, since either could change without the
        // other.
        EXPECT_EQ(thing.LockState().Get(), LockStates::Unlocked);
        EXPECT_FALSE(padlock->IsOn());
    };
    check(
        "a fish", [&] { UI().ShowCreaturesInAquarium(&tank); }, *tank.Creatures().TheItems()[0], "ButtonLock");
    check(
        "a stone", [&] { UI().ShowDecorationsInContainer(&tank); }, *tank.Decorations().TheItems()[0], "ToggleLock");
}

} // namespace
