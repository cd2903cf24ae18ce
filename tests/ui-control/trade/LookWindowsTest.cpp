/*
 * Plays through the windows for colours, stickers, choices and information by tapping named
 * controls in a running career, and compares what they show and do with the state of the game. The
 * fixture prepares skills, money and a tank with two fish and three decorations, then closes the
 * open windows so that tests can count them from zero. Tap lets time pass after each name so that
 * the next control can appear, and IsOn tells whether a control can be used. The order of taps
 * matters, since each one starts from the windows that the last one left.
 */
#include "contracts/items/RecolorSpecifications.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/items/Stickers.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Control.h"
#include "platform/ui/InputField.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Text.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"
#include "ui/windows/kinds/KindInfos.h"
#include "ui/windows/kinds/ModalWindowDecorationInfoV2UI.h"
#include "ui/windows/looks/ColorChoices.h"
#include "ui/windows/looks/ModalWindowPersonalizeCreatureUI.h"
#include "ui/windows/looks/ModalWindowRecolorCreatureUI.h"

#include <gtest/gtest.h>

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace kt7 {
namespace {

// Tests windows that change how things look. The player has unlocked all of them.
class LookWindows : public testing::Test {
protected:
    LookWindows() {
        Game().Payout({Currencies::LevelInternalOnly, 30}, true, true);
        // The skill points must be there before the loop below buys the two skills with them.
        Game().Payout({Currencies::SkillPoint, 40}, true, true);
        for (const auto skill :
             {ILogicSkillTypes::FeatureRecolorCreatures, ILogicSkillTypes::FeaturePlaceStickersOnCreatures})
            static_cast<void>(Game().BuyNextSkillLevel(skill));
        Game().Payout({Currencies::Coin, 1000}, true, true);
        Game().Payout({Currencies::Diamond, 1000}, true, true);
        AquariumCreationData data = tests::NewTankData(Game());
        int kind = 1; // only fish take stickers
        const auto idOf = [](int number) { return "cpd" + std::to_string(number); };
        // Kinds are tried from cpd1 upwards until one is a fish, so the loop relies on there being
        // one. Both creatures get that kind.
        while (Game().Creatures().GetTheOnePrototype(Identifier(idOf(kind)))->CreatureType() !=
               ILogicCreaturePrototypeTypes::Fish)
            ++kind;
        data.Creatures = {tests::CreatureData(Game(), idOf(kind)), tests::CreatureData(Game(), idOf(kind))};
        data.Decorations.resize(3);
        for (size_t i = 0; i < 3; ++i) data.Decorations[i].Prototype = Identifier("dpd" + std::to_string(i + 1));
        tank = &tests::OwnTank(Game(), data);
        tank->WorkOnContainer();
        // Windows that came up during the first second would lie over the tested ones and spoil
        // the counts, so they are closed and given time to go.
        career.Play(1);
        career.Windows().CloseAllModalWindows();
        career.Play(0.2);
    }

    GameReal& Game() { return career.stage.Game(); }
    Creature& Fish(size_t i = 0) { return *tank->Creatures().TheItems()[i]; }
    // Comparing all three amounts at once lets a test see that a step neither cost nor earned
    // anything, points included.
    std::array<BigInt, 3> Wealth() {
        return {Game().Funds().Coins().Get(), Game().Funds().Diamonds().Get(), Game().GamePoints().Points().Get()};
    }
    template <class T>
    T& The() {
        // The first T found under the canvas is dereferenced at once, so its window must already
        // be open.
        return *career.Canvas().GetInChildren<T>();
    }
    static bool IsOn(const platform::Component& widget) {
        // A widget without a control counts as off, so a false result doesn't tell a disabled
        // button from a missing one.
        const auto* const control = widget.Owner().GetInChildren<platform::Control>();
        return control && control->IsUsable();
    }
    // The pause after each tap lets windows open or close before the next name is looked up.
    // Chains such as ButtonBuy, Yes need it, because Yes belongs to the question that the first
    // tap brings up.
    void Tap(std::initializer_list<const char*> names) {
        for (const char* const name : names) {
            career.Tap(name);
            career.Play(0.2);
        }
    }

    // The language is fixed because tests tap some things by their English texts, such as Yes and
    // No.
    tests::WindowedCareer career{{.Language = SupportedLanguages::English}};
    Aquarium* tank = nullptr;
};

// The player can only buy colours that can be seen, and the fish gets them only if he pays.
TEST_F(LookWindows, OnlyColorsThatAreSeenArePaid) {
    career.UI().ShowRecolorCreature(&Fish(), tank);
    career.Play(0.2);
    auto& window = The<ModalWindowRecolorCreatureUI>();
    const auto before = Wealth();
    const auto setStrength = [&](float strength) {
        window.Line1->Owner().GetInChildren<platform::Slider>()->SetValue(strength);
        career.Play(0.1);
    };
    struct Step {
        const char* Name;
        std::function<void()> Do;
        bool CanBuy;
    };
    // The steps build on one another and can't be reordered. The second picks one colour and the
    // third another, and only then can the player buy. Strength 0 makes the same colours invisible
    // and 0.3 brings them back; clearing removes them and a random choice sets them again.
    const Step steps[] = {
        {"nothing", [] {}, false},
        {"one colour",
         [&] {
             Tap({"ButtonAdd", "Drops.0"});
         },
         false},
        {"both",
         [&] {
             Tap({"Target", "ButtonSelect"});
         },
         true},
        {"not at all", [&] { setStrength(0); }, false},
        {"a little", [&] { setStrength(0.3f); }, true},
        {"cleared", [&] { Tap({"ButtonClear"}); }, false},
        {"anything", [&] { Tap({"ButtonRandom"}); }, true},
    };
    for (const Step& step : steps) {
        step.Do();
        EXPECT_EQ(IsOn(*window.ButtonBuy), step.CanBuy) << step.Name;
    }
    // Answering No must leave everything as it was, so the wealth is compared with the amounts
    // taken before the first step.
    Tap({"ButtonBuy", "No"});
    EXPECT_EQ(Wealth(), before);
    EXPECT_TRUE(Fish().RecolorSpecifications().Get().IsNone());

    Tap({"ButtonBuy", "Yes"});
    const auto after = Wealth();
    EXPECT_NE(after, before);
    EXPECT_FALSE(Fish().RecolorSpecifications().Get().IsNone());
    EXPECT_FALSE(IsOn(*window.ButtonBuy)) << "he has them already";
    // Taking the colours off costs nothing and gives nothing back: the wealth must equal what was
    // left after buying.
    Tap({"ButtonReset", "Yes"});
    EXPECT_EQ(Wealth(), after);
    EXPECT_TRUE(Fish().RecolorSpecifications().Get().IsNone());
    EXPECT_FALSE(IsOn(*window.ButtonReset));

    // If the player can't pay, the fish keeps its colours.
    Game().Pay({Currencies::Diamond, Game().Funds().Diamonds().Get()}, {}, true);
    // Coins go as well as diamonds, so the price can't be met in either currency.
    Game().Pay({Currencies::Coin, Game().Funds().Coins().Get()}, {}, true);
    Tap({"ButtonRandom", "ButtonBuy", "Yes"});
    EXPECT_TRUE(Fish().RecolorSpecifications().Get().IsNone());
    career.Windows().CloseAllModalWindows();
}

TEST_F(LookWindows, AStickerNeedsRoom) {
    career.UI().ShowPersonalizeCreature(&Fish(), tank);
    career.Play(0.2);
    auto& window = The<ModalWindowPersonalizeCreatureUI>();
    EXPECT_FALSE(IsOn(*window.ButtonBuy)) << "which one?";
    Tap({"ButtonSelectSticker", "ButtonInfo"});
    ASSERT_TRUE(IsOn(*window.ButtonBuy));
    const auto count = [&] { return Fish().PersonalizationInformation().StickerCount(); };
    // Buys until the fish can take no more, and checks that each purchase adds exactly one
    // sticker. It starts from those already there: with two placed and a limit of five it would
    // buy three. An ASSERT that fails leaves only this lambda, and the test goes on after the
    // call.
    const auto fill = [&] {
        for (int placed = count(); placed < Fish().GetMaximumStickerCount(true);) {
            ASSERT_TRUE(IsOn(*window.ButtonBuy)) << placed;
            Tap({"ButtonBuy"});
            // A purchase may ask for confirmation first. More than one window means that the
            // question is open and Yes must be tapped.
            if (career.Windows().OpeningOrOpenModalWindowCount() > 1) Tap({"Yes"});
            ASSERT_EQ(count(), ++placed);
        }
        EXPECT_FALSE(IsOn(*window.ButtonBuy)) << "there is no room for another one";
        EXPECT_FALSE(IsOn(*window.View->SliderSize));
    };
    fill();
    const int before = count();
    // The skill raises the limit while this window is open, so the second fill finds room again
    // and must end with more stickers than the first.
    static_cast<void>(Game().BuyNextSkillLevel(ILogicSkillTypes::ScientistStickerUpgrade));
    career.UI().ShowLab(); // the player comes back from another window
    career.Play(0.2);
    career.PressBack();
    career.Play(0.2);
    fill();
    EXPECT_GT(count(), before);
    Tap({"ButtonReset", "Yes"});
    EXPECT_EQ(count(), 0);
    EXPECT_TRUE(IsOn(*window.ButtonBuy));
    EXPECT_FALSE(IsOn(*window.ButtonReset));
}

// The advert that pays for a sticker may end after the window has closed. The sticker must be where the player had
// placed it.
TEST_F(LookWindows, AStickerWaitsForItsAdvert) {
    class Shown final : public IDynamicThumbnailIApplier {
        void Apply(platform::Texture*) override {}
        void Free() override {}
    } shown;
    StickerPrototype* const sticker =
        Game().Stickers().GetAllStickersOfPackType(ILogicStickerPackPackTypes::Default).front();
    const auto view = Fish().GetDynamicThumbnailPlaceStickers();
    view->SetPrototype(sticker);
    view->Use(shown);
    // The placement has to be taken while the view is in use, because after Release the view gives
    // out a different one.
    const auto placement = view->GetPlacementData();
    view->Release(shown);
    EXPECT_NE(view->GetPlacementData(), placement) << "the next one begins anew";
}

// Each tap must call the opener's callback once, which decides whether the choice is accepted.
TEST_F(LookWindows, EveryChoiceIsHeardOnce) {
    int heard = 0;
    bool takes = false;
    // The comma operator counts the call first and then returns `takes`, so refused choices are
    // counted too.
    const auto answer = [&] { return ++heard, takes; };
    UIManager& ui = career.UI();
    const auto kind = Hold(&Fish().CreaturePrototype());
    const auto stone = Hold(&tank->Decorations().TheItems()[0]->DecorationPrototype());
    const std::vector<platform::Color32> colors{{255, 0, 0}, {0, 255, 0}};
    struct Choice {
        const char *Name, *Tap;
        std::function<void()> Open;
    };
    // Each entry opens its window with a callback that ends in answer(). The lambdas capture by
    // reference, so the counter, the kinds and the colours above must stay in scope until the last
    // window has closed.
    const Choice choices[] = {
        {"a kind", "ButtonSelect",
         [&] {
             ui.ShowSelectCreaturePrototype({kind}, nullptr, nullptr, Fn([&](CreaturePrototype&) { return answer(); }));
         }},
        {"a creature", "ButtonSelect",
         [&] {
             ui.ShowSelectCreatureFromAquariums(tank, &Fish(1), {}, nullptr, MultipleWaterTypes::SaltAndFreshAndJelly,
                                                Fn([&](Aquarium& home, Creature&) {
                                                    // The callback also receives the tank in which the
                                                    // creature lives, which must be the one that was
                                                    // passed in.
                                                    EXPECT_EQ(&home, tank);
                                                    return answer();
                                                }));
         }},
        {"a sticker", "ButtonInfo",
         [&] { ui.ShowSelectStickerPrototype(nullptr, nullptr, Fn([&](StickerPrototype&) { return answer(); })); }},
        {"a shape", "ButtonInfo",
         [&] {
             ui.ShowSelectDecorationPrototypeVariant(
                 *stone, nullptr, nullptr, Fn([&](const DecorationPrototypeVariantInformation&) { return answer(); }));
         }},
        {"any colour", "ButtonSelect",
         [&] {
             ui.ShowSelectColor(colors[0], ModalWindowSelectColorOptions::HSV_Hex,
                                Fn([&](platform::Color32) { return answer(); }));
         }},
        {"a colour", "Drops.1",
         [&] { ui.ShowSelectColor(colors[0], colors, Fn([&](platform::Color32) { return answer(); }), {}); }},
    };
    for (const Choice& choice : choices) {
        SCOPED_TRACE(choice.Name);
        heard = 0;
        takes = false;
        choice.Open();
        career.Play(0.2);
        // The first tap is refused and the window stays, so the same button can be tapped again
        // once `takes` is true. `heard` goes from 1 to 2 while the number of windows goes from 1
        // to 0.
        Tap({choice.Tap});
        EXPECT_EQ(heard, 1);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << "it was refused";
        takes = true;
        Tap({choice.Tap});
        EXPECT_EQ(heard, 2);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        // Closing a window is not a choice, so `heard` must stay at 2 both for the close button
        // and for the back key.
        for (const bool byKey : {false, true}) {
            choice.Open();
            career.Play(0.2);
            byKey ? career.PressBack() : career.Tap("ButtonClose");
            career.Play(0.2);
            EXPECT_EQ(heard, 2);
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        }
    }
}

// The window must return the colour that was mixed, typed as a code or left unchanged. It ignores other texts.
TEST_F(LookWindows, AColorByItsCode) {
    using platform::Color32;
    struct Case {
        ModalWindowSelectColorOptions Option;
        const char* Typed;
        Color32 Chosen;
    };
    using enum ModalWindowSelectColorOptions;
    const Color32 first(230, 90, 40);
    // Two cases type nothing, two type a code and two type something that isn't a code, as 12345
    // is one digit short. The hash may be left out and letters may be small or capital: 3FA9F5
    // gives 63, 169 and 245, since 3F is 3 * 16 + 15.
    for (const Case& each :
         {Case{HSV_Hex, "", first}, Case{HS_Only_Hex, "", first}, Case{HSV_Hex, "#ff8000", {255, 128, 0}},
          Case{HS_Only_Hex, "3FA9F5", {63, 169, 245}}, Case{HSV_Hex, "orange", first}, Case{HSV_Hex, "12345", first}}) {
        SCOPED_TRACE(each.Typed);
        // This starts empty in each case, so a callback that wasn't called can be told from one
        // that returned the first colour. The callback stores the colour and then returns true to
        // accept it.
        std::optional<Color32> chosen;
        career.UI().ShowSelectColor(first, each.Option, Fn([&](Color32 color) { return chosen = color, true; }));
        career.Play(0.2);
        // The control for the value is shown with HSV_Hex only. With HS_Only_Hex a typed code must
        // still come back unchanged in all three channels.
        EXPECT_EQ(The<ModalWindowSelectColorUI>().Value->Owner().ActiveInHierarchy(), each.Option == HSV_Hex);
        if (*each.Typed) {
            Tap({"Code"});
            platform::InputField* const field = platform::InputField::Editing();
            ASSERT_TRUE(field);
            // Selecting everything first makes the typed text replace what the field holds instead
            // of being added to it.
            field->Press(platform::InputField::Keys::SelectAll, false);
            field->Type(each.Typed);
            field->EndEditing();
        }
        Tap({"ButtonSelect"});
        ASSERT_TRUE(chosen);
        EXPECT_EQ(*chosen, each.Chosen);
    }
}

// All numbers must be those of the game, including the effects of skills. What a kind doesn't have must not be shown.
TEST_F(LookWindows, InfosTellWhatApplies) {
    const IUIContext& ui = career.stage.UIContext();
    // Gives an empty string both for a widget without text and for a hidden one, so the rows below
    // can compare what must not be shown with "".
    const auto read = [](const platform::Component& widget) {
        const auto* const text = widget.Owner().GetInChildren<platform::Text>();
        return text && text->Owner().ActiveInHierarchy() ? text->String() : "";
    };
    // These count the kinds that breed and those that are crossed. If the list of ids held none of
    // them, the checks for such kinds would prove nothing, so both counts must be above zero at
    // the end.
    int breeding = 0, crossed = 0;
    const auto check = [&](const char* id) {
        SCOPED_TRACE(id);
        const auto kind = Game().Creatures().GetTheOnePrototype(Identifier(id));
        career.UI().ShowCreaturePrototypeInfoGeneral(*kind);
        career.Play(0.1);
        const auto& window = The<ModalWindowCreaturePrototypeInfoUI>();
        const auto attributes = kind->Attributes().Get();
        const bool breeds = kind->CreatureType() != ILogicCreaturePrototypeTypes::BigFish;
        const bool isCrossed = kind->BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed;
        const bool isSold = ILogicAttributedExtensions::CanBuyInShop(attributes);
        breeding += breeds;
        crossed += isCrossed;

        CreaturePrototypeEncapsulation game(kind);
        using enum MaturityStates;
        // Each row pairs a part of the window with the numbers that the game computes for the
        // kind. Money and points are judged apart: a kind that the shop doesn't sell still has a
        // price when the player sells it, but shows no points.
        const struct {
            KindTradeUI& Row;
            bool HasMoney, HasPoints;
            SimpleMonetaryValueStructBased Money;
            int Points;
        } rows[] = {
            {*window.Buy, isSold, isSold, game.GetPriceBuy(Juvenile), game.GetGamePointsBuy(Juvenile, true)},
            {*window.SellAdult, true, isSold, game.GetPriceSell(Adult, true), game.GetGamePointsSell(Adult, true)},
            {*window.Breed, breeds, breeds, game.GetPriceBreed(true), game.GetGamePointsBreed(true)}};
        for (const auto& [row, hasMoney, hasPoints, money, points] : rows) {
            EXPECT_EQ(read(*row.Money), hasMoney ? money.GetText(ui, false) : "");
            // Zero points must appear as an empty text and not as 0, even in a row that can have
            // points; 12 points would read as 12.
            EXPECT_EQ(read(*row.Points), hasPoints && points > 0 ? std::to_string(points) : "");
        }
        EXPECT_EQ(window.Hatch->Owner().ActiveInHierarchy(), breeds);
        EXPECT_EQ(window.Parents->ActiveInHierarchy(), isCrossed);
        const bool isSpecial = attributes != ILogicAttributedMultipleAttributes::None;
        EXPECT_EQ(window.AttributesShower->Owner().GetAllInChildren<ExtendedImageV2>(false).size(), isSpecial ? 1 : 0);
        career.Windows().CloseAllModalWindows();
        career.Play(0.1);
    };
    // The round without skills comes first because skills, once bought, stay for the rest of the
    // test. The second round checks the same ids against prices and points that include the
    // skills.
    for (const bool isSkilled : {false, true}) {
        SCOPED_TRACE(isSkilled);
        if (isSkilled) {
            for (const auto skill : {ILogicSkillTypes::InvestorProfitBoost, ILogicSkillTypes::InvestorGamePointBoost,
                                     ILogicSkillTypes::InvestorBreedDiscount})
                EXPECT_TRUE(BuyResultExtensions::IsSuccess(Game().BuyNextSkillLevel(skill).Value()));
        }
        for (const char* const id :
             {"cpd1", "cpd2", "cpd3", "cpd4", "cpd5", "cpd6", "cpd7", "cpd8", "cpd9", "cpd1cpd31"})
            check(id);
    }
    EXPECT_GT(breeding, 0);
    EXPECT_GT(crossed, 0);
}

// Unsuitable fish are shown but can't be picked. For an empty tank, the window says that it is empty.
TEST_F(LookWindows, CreaturesArePickedTankByTank) {
    Aquarium& empty = tests::OwnTank(Game());
    empty.SetGivenName("Empty");
    // Locking one of the two fish makes it unsuitable, which is why exactly one card may have a
    // usable button.
    static_cast<void>(EditCreatureEncapsulation(Hold(&Fish())).RequestLockState(*tank, LockStates::Locked));
    // The window opens without a creature, so one has to be looked for through
    // ButtonSelectCreature.
    career.UI().ShowRecolorCreature(nullptr, nullptr);
    career.Play(0.2);
    Tap({"ButtonSelectCreature"});
    int canBePicked = 0;
    for (const auto* const card : career.Canvas().GetAllInChildren<CreaturePrototypePickCardUI>(false))
        canBePicked += IsOn(*card->ButtonSelect);
    EXPECT_EQ(canBePicked, 1);
    Tap({"Empty"});
    EXPECT_TRUE(career.Canvas().GetAllInChildren<CreaturePrototypePickCardUI>(false).empty());
    Tap({"Nobody lives in this aquarium."});
}

// Tests the buttons in the window of a decoration. A locked one can't be sold or moved.
TEST_F(LookWindows, ADecorationInHand) {
    // The encapsulations are made once, in the order of the tank. all[2] therefore still stands
    // for the third decoration when others have gone and the indices in the tank have shifted.
    EditDecorationEncapsulation::All all;
    for (const auto& each : tank->Decorations().TheItems())
        all.push_back(std::make_shared<EditDecorationEncapsulation>(each));
    career.UI().ShowDecorationInfo(tank, all[2], all, ModalWindowDecorationInfoUseCases::Standard);
    career.Play(0.2);
    auto& window = The<ModalWindowDecorationInfoV2UI>();
    // Each round ends with a tap on the lock, so the rounds see it unlocked, locked and unlocked,
    // and the loop leaves it locked. The first tap after the loop unlocks it again.
    for (const bool isLocked : {false, true, false}) {
        SCOPED_TRACE(isLocked);
        EXPECT_EQ(IsOn(*window.ButtonSell), !isLocked);
        EXPECT_EQ(IsOn(*window.ButtonMove), !isLocked);
        Tap({"ToggleLock"});
    }
    Tap({"ToggleLock", "ButtonNext", "ButtonSell", "Yes"}); // the first one follows the last
    // Going on from all[2] leads to all[0], which is sold. Two decorations remain, the former
    // third now has index 1, and the sale has closed the window.
    EXPECT_EQ(tank->Decorations().Count(), 2);
    EXPECT_EQ(tank->Decorations().TheItems()[1].get(), all[2]->ToDecoration());
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);

    career.UI().ShowDecorationInfo(tank, all[2], {}, ModalWindowDecorationInfoUseCases::Standard);
    career.Play(0.2);
    Tap({"ButtonMove", "Yes"});
    // Moving takes all[2] out of the tank, so only all[1] is left there.
    EXPECT_EQ(tank->Decorations().Count(), 1);

    career.UI().ShowDecorationInfo(tank, all[1], {}, ModalWindowDecorationInfoUseCases::FromShop);
    career.Play(0.2);
    // With FromShop all four controls must be off, although the decoration shown is one that still
    // stands in the tank.
    for (const platform::Component* const off :
         std::initializer_list<platform::Component*>{The<ModalWindowDecorationInfoV2UI>().ButtonSell.Get(),
                                                     The<ModalWindowDecorationInfoV2UI>().ButtonMove.Get(),
                                                     The<ModalWindowDecorationInfoV2UI>().ButtonNext.Get(),
                                                     The<ModalWindowDecorationInfoV2UI>().ToggleLock.Get()})
        EXPECT_FALSE(IsOn(*off));
}

// In the storage, the button for the next shape only tells the number of the present one. Unlimited shapes have none.
TEST_F(LookWindows, StoredDecorationsTellTheirShape) {
    // Moves the first decoration out in each round until the tank is empty. The loop ends only
    // because each confirmed move lowers the count, so the three decorations take three rounds.
    while (tank->Decorations().Count() > 0) {
        const auto first = std::make_shared<EditDecorationEncapsulation>(tank->Decorations().TheItems()[0]);
        career.UI().ShowDecorationInfo(tank, first, {}, ModalWindowDecorationInfoUseCases::Standard);
        career.Play(0.2);
        Tap({"ButtonMove", "Yes"});
    }
    Storage& storage = *Game().Storages().TheItems()[0];
    for (const auto& stored : StorageItemEncapsulation::Create(storage)) {
        career.UI().ShowStorageItemInfoDecoration(&storage, stored, {stored},
                                                  ModalWindowDecorationInfoUseCases::Storage);
        career.Play(0.2);
        // A negative count stands for unlimited shapes, so the button is expected only above 1: it
        // shows for 3 shapes and is hidden for 1 and for -1.
        const int shapes = stored->ToDecoration()->DecorationPrototype().VariantCountOrNegativeForUnlimited();
        EXPECT_EQ(The<ModalWindowDecorationInfoV2UI>().ButtonNextShape->Owner().ActiveInHierarchy(), shapes > 1)
            << shapes;
        Tap({"ButtonClose"});
    }
}

} // namespace
} // namespace kt7
