/*
 * Drives the list of a tank's fish, the choice of a container and the details of a tank, and
 * compares what these windows show with the state of the game. The tests share a fixture whose
 * tanks are made from creation data instead of being bought. Its helpers let the career play for a
 * moment before they read a window, so that the window can follow the last action.
 */
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/items/EquipmentFilterLevel.h"
#include "game/modes/GameReal.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/containers/ModalWindowDetailedAquariumInfoUIV2.h"
#include "ui/windows/containers/ModalWindowSelectContainerUI.h"
#include "ui/windows/containers/OwnedCards.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;

class OwnedLists : public testing::Test {
protected:
    Aquarium& Tank(const std::string& name, int creatures) {
        AquariumCreationData data = tests::NewTankData(Game());
        for (int i = 0; i < creatures; ++i) data.Creatures.push_back(tests::CreatureData(Game(), "cpd1"));
        Aquarium& tank = tests::OwnTank(Game(), data);
        tank.SetGivenName(name);
        return tank;
    }
    template <class TCard>
    std::vector<TCard*> Cards() {
        // Time must pass before the cards are collected, or those of the last action would be
        // missing or still counted.
        career.Play(0.2);
        return career.Canvas().GetAllInChildren<TCard>(false);
    }
    GameReal& Game() { return career.stage.Game(); }

    tests::WindowedCareer career;
};

TEST_F(OwnedLists, ASoldFishPaysWhatItsCardSaysAndLeavesTheList) {
    Aquarium& tank = Tank("Home", 3);
    career.UI().ShowCreaturesInAquarium(&tank);
    ASSERT_EQ(Cards<OwnedCardUI>().size(), 3u);
    const BigInt before = Game().Funds().Coins().Get();
    career.Tap("ButtonDelete");
    // A sale may ask first. The question is answered only if another window has come to the top,
    // so the test holds with and without it.
    if (!career.Windows().IsTopmost(Types::CreaturesInAquarium)) career.Tap("general.yes");
    career.Play(0.2);
    EXPECT_TRUE(career.Windows().IsTopmost(Types::CreaturesInAquarium));
    EXPECT_EQ(tank.Creatures().Count(), 2);
    EXPECT_EQ(Cards<OwnedCardUI>().size(), 2u);
    EXPECT_GT(Game().Funds().Coins().Get(), before);
    while (tank.Creatures().Count() > 0) static_cast<void>(tank.SellCreature(tank.Creatures().TheItems()[0].get()));
    // The last fish were sold through the tank and not through the window, which is still open.
    // The list must therefore follow the game by itself.
    EXPECT_TRUE(Cards<OwnedCardUI>().empty());
}

TEST_F(OwnedLists, OnlyPlacesWithRoomCanBeChosen) {
    Aquarium& tank = Tank("Home", 0);
    // Offers one tank, for which the check gives the passed result, and clicks its card if there
    // is one. Returns the number of cards and how often OnSelect was called, so (1, 0) means shown
    // but not selectable.
    const auto chosen = [&](MoveFractionOnlyResults fits) {
        career.Windows().CloseAllModalWindows();
        SelectAquariumOrHabitat choice;
        choice.ShowHabitats = false;
        choice.ShowStorage = true;
        choice.Aquariums = {Hold(&tank)};
        choice.OnCanSelect = Fn([fits](ContainerBase&) { return Result<MoveFractionOnlyResults>::Of(fits); });
        int count = 0;
        choice.OnSelect = Fn([&count](ContainerBase&) { return ++count > 0; });
        career.UI().ShowSelectAquariumOrHabitat(choice);
        const auto cards = Cards<TargetCardUI>();
        // The click goes straight to the button and not through a touch on the screen, so it is
        // sent for a tank without space too. There the count must stay 0.
        if (!cards.empty()) cards[0]->ButtonSelect->Owner().GetInChildren<platform::Button>()->Clicked();
        career.Play(0.2);
        return std::pair(cards.size(), count);
    };
    EXPECT_EQ(chosen(MoveFractionOnlyResults::Success), std::pair(size_t{1}, 1));
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0) << "the choice closes it";
    EXPECT_EQ(chosen(MoveFractionOnlyResults::ErrorNoSpace), std::pair(size_t{1}, 0));
    EXPECT_EQ(chosen(MoveFractionOnlyResults::ErrorOther), std::pair(size_t{0}, 0));
}

TEST_F(OwnedLists, WhereNothingCanBeChosenItIsSaidWhy) {
    // Each container is refused, so no card is left and the text in place of the list can be read.
    // The argument is the tank from which something is to be moved, or null.
    const auto why = [&](Aquarium* from) {
        career.Windows().CloseAllModalWindows();
        SelectAquariumOrHabitat choice;
        choice.ShowHabitats = false;
        if (from) choice.InitialSelection = Hold(from);
        choice.OnCanSelect =
            Fn([](ContainerBase&) { return Result<MoveFractionOnlyResults>::Of(MoveFractionOnlyResults::ErrorOther); });
        career.UI().ShowSelectAquariumOrHabitat(choice);
        career.Play(0.2);
        const auto* const view = career.Canvas().GetInChildren<ModalWindowSelectContainerUI>();
        return view->TextAlone->Owner().GetInChildren<platform::Text>()->String();
    };
    // The refusals are the same in all three calls; the text depends on whether there is a tank
    // and whether it is the one given. The first call must come before the tank is made.
    EXPECT_EQ(why(nullptr), "aquarium.notyet");
    Aquarium& tank = Tank("Home", 0);
    EXPECT_EQ(why(&tank), "aquarium.noother");
    EXPECT_EQ(why(nullptr), "error.nomatchingaquariumsavailable"); // for something from the storage
}

TEST_F(OwnedLists, DetailsTurnThroughAllTanksAndActOnTheShownOne) {
    Aquarium& first = Tank("First", 0);
    Aquarium& second = Tank("Second", 0);
    Tank("Third", 0);
    const auto name = [&] {
        career.Play(0.2);
        return career.Canvas()
            .GetInChildren<ModalWindowDetailedAquariumInfoUIV2>()
            ->InputFieldName->Owner()
            .GetInChildren<platform::InputField>()
            ->String();
    };
    // Joins the names seen after each tap, so that one string shows the order and the wrap at the
    // end. With three tanks, four taps from First give Second, Third, First, Second.
    const auto turn = [&](const char* button, int times) {
        std::string all;
        for (int i = 0; i < times; ++i) {
            career.Tap(button);
            all += name() + " ";
        }
        return all;
    };
    career.UI().ShowDetailedAquariumInfo(first);
    EXPECT_EQ(name(), "First");
    EXPECT_EQ(turn("ButtonNext", 4), "Second Third First Second ");
    EXPECT_EQ(turn("ButtonPrev", 5), "First Third Second First Third ");

    // Sells the third tank. Then buys a filter for the second one and visits it.
    const int count = Game().Aquariums().Count();
    // Turning back five times from Second has ended at Third, so the sale must hit that tank
    // although the window was opened for First.
    career.Tap("ButtonDelete");
    career.Press(0);
    career.Play(0.4);
    EXPECT_EQ(Game().Aquariums().Count(), count - 1);
    for (const auto& tank : Game().Aquariums().TheItems()) EXPECT_NE(tank->GivenName(), "Third");
    career.Windows().CloseAllModalWindows();
    career.UI().ShowDetailedAquariumInfo(first);
    EXPECT_EQ(turn("ButtonNext", 1), "Second ");
    // The levels of both tanks are compared, since a purchase for the tank with which the window
    // was opened would otherwise go unnoticed.
    const auto filterOf = [](Aquarium& tank) { return tank.EquipmentFilter().CurrentLevel().Get()->Level(); };
    const auto before = filterOf(second);
    career.Tap("ButtonFilters");
    career.Tap("ButtonBuy");
    career.Play(0.4);
    EXPECT_NE(filterOf(second), before);
    EXPECT_EQ(filterOf(first), before);
    // Going back uncovers the details again, which must still be turned to Second when the
    // thumbnail is tapped.
    career.PressBack();
    career.Tap("ButtonThumbnail"); // does the same as the button "view"
    career.Play(0.4);
    EXPECT_EQ(Game().AquariumWorkingOn(), &second);
}

} // namespace
