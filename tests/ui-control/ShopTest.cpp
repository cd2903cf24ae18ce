/*
 * Buys one kind of fish ten times from the shop's cards and checks that the card remains the same
 * object throughout. The fixture supplies a tank and 100,000 coins, finds cards on the canvas by
 * their type and shown name, and lets frames pass so that the lists can be built.
 */
#include "contracts/managers/IModalWindowManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Text.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"
#include "ui/windows/shop/PlacedCard.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using platform::Button;

// Calls the button's own handler, so a click doesn't depend on where the card lies on the screen.
void Click(platform::SceneObject& object) { object.GetInChildren<Button>()->Clicked(); }
std::string TextOf(TextReplacementV2& text) { return text.Owner().GetInChildren<platform::Text>()->String(); }

class Shops : public testing::Test {
protected:
    Shops() : tank(tests::OwnTank(career.stage.Game())) {
        career.stage.Game().Payout({Currencies::Coin, 100'000}, true, true);
    }

    void Settle() {
        for (int i = 0; i < 4; ++i) career.Frame(); // lists are made a frame later
    }
    template <class TCard>
    std::vector<TCard*> Cards() {
        return career.Canvas().GetAllInChildren<TCard>(false);
    }
    // Compares the shown text, and gives null if no card bears the name.
    template <class TCard>
    TCard* Card(const std::string& name) {
        for (TCard* const card : Cards<TCard>())
            if (TextOf(*card->TextName) == name) return card;
        return nullptr;
    }

    // Declared before the tank, because members are initialised in this order and the tank is
    // taken from the career.
    tests::WindowedCareer career;
    Aquarium& tank;
};

// The first thing that the game asks for: the card stays under the finger.
TEST_F(Shops, TenTapsBuyTenFish) {
    career.UI().ShowAddCreature(&tank);
    Settle();
    const auto cards = Cards<CreaturePrototypeBuyCardUI>();
    ASSERT_FALSE(cards.empty());
    CreaturePrototypeBuyCardUI* cheapest = nullptr;
    // The last card with an active buy button is kept; the order of the cards decides, as no price
    // is read here.
    for (CreaturePrototypeBuyCardUI* const card : cards)
        if (card->Offer->ButtonBuy->Owner().ActiveInHierarchy()) cheapest = card;
    ASSERT_NE(cheapest, nullptr);
    const std::string name = TextOf(*cheapest->TextName);
    const auto before = tank.Creatures().Count();
    for (int i = 0; i < 10; ++i) {
        // Looked up anew by name before each click: if a purchase rebuilt the list, the name would
        // lead to another object and the comparison would show it.
        auto* const card = Card<CreaturePrototypeBuyCardUI>(name);
        ASSERT_NE(card, nullptr) << i;
        EXPECT_EQ(card, cheapest) << i;
        Click(card->Offer->ButtonBuy->Owner());
        career.Frame();
    }
    EXPECT_EQ(tank.Creatures().Count(), before + 10);
}

} // namespace
