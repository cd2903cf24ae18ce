/*
 * Fills galleries with widgets in chosen states, one builder for each test scene: texts, fields
 * and lists; prices, offers and exchanges; funds, progress and marks. Each builder opens its own
 * stage, lays views on it by name and position, and hands them fixed values or callbacks through
 * Reconfigure. Local lambdas hold the settings that repeat, and some count their own calls to find
 * the next free place. What has to happen after the building is given to the threading manager.
 */
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/threading/IThreadingManager.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "platform/ui/Dropdown.h"
#include "scenes/Scenes.h"
#include "scenes/ui/Gallery.h"
#include "support/game/OfferStandIn.h"
#include "support/ui/ShownFunds.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/displays/MilestonesUI.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/values/DropdownExtensionV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"

namespace scenes {

using namespace kt7;
using platform::SceneObject;
using tests::WidgetStage;

namespace {

// Adds a copy of a view, `x` and `y` units from the upper left.
SceneObject& Place(WidgetStage& stage, const std::string& view, float x, float y, float width, float height) {
    // Doubled braces come out of the format as single ones, and At supplies bare members without
    // braces around them. "UIFunds" thus gives {"use": "UIFunds", ...} with the position and size
    // behind it.
    return stage.Lay(fmt::format(R"({{"use": "{}", {}}})", view, At(x, y, width, height)));
}

void TextsAndLists() {
    WidgetStage& stage = OpenGallery();
    const char* const scripts[] = {"Ångström fjord", "Морской ёж", "水族館のさかな", "한국어 물고기"};
    float y = 12;
    // Runs through the whole enum, so a new style gets a row without a change here, and pushes
    // down the rows after it.
    for (const TextStylesV2 style : platform::EnumValues<TextStylesV2>()) {
        const std::string name = platform::EnumName(style);
        // The row height follows from the prefix of the style's name, and a name with none of
        // these prefixes gets 27. An S40 row at y = 12 puts the next one at 12 + 47 + 5 = 64.
        const float height = name.starts_with("S40")   ? 47
                             : name.starts_with("S30") ? 35
                             : name.starts_with("S10") ? 14
                                                       : 27;
        for (int i = 0; i < 4; ++i)
            Label(stage, scripts[i], 12 + static_cast<float>(i) * 240, y, 232, height, name.c_str(),
                  R"({"TextAlignment": "MiddleLeft"})");
        y += height + 5;
    }
    // The panel covers 12 to 312 across and 268 to 524 down. The labels and fields on it start at
    // 28 and are 268 wide, which leaves 16 on either side; the last field ends at 507.
    stage.Lay(fmt::format(R"({{{}, "surface": {{"kind": "Panel", "gradient": "ScrollContentGrey"}}}})",
                          At(12, 268, 300, 256)));
    Label(stage, "Dark letters have no outline", 28, 276, 268, 27, "S20_MinH24", R"({"Color": "DarkText"})");
    // BestFit is off because a text shrunk to its place would have nothing left to scroll.
    Label(stage, "A name that is far too long for its place moves to and fro", 28, 306, 268, 27, "S22_MinH27",
          R"({"Color": "DarkText", "ScrollingOnOversize": true, "BestFit": false})");
    // Lays one input field and returns it for further use. The getter keeps the bare pointer
    // `text` and runs later, so callers must pass a literal or something that lives as long. The
    // setter accepts every input but stores nothing, so the getter goes on giving the first text.
    const auto field = [&](float top, const char* style, float height, const char* text, const char* hint) {
        auto& input = stage.Widget<InputFieldReplacementV2>(
            fmt::format(R"({{{}, "input": "{}"}})", At(28, top, 268, height), style));
        input.Reconfigure(
            InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
                Fn([text] { return std::string(text); }), Fn([](const std::string&) { return true; }), true, Say(hint),
                30, std::nullopt, ObservableObjectBaseContext(stage.Managers()))));
        return &input;
    };
    field(342, "InputOnly_Standard_WithBorderH46", 46, "", "Name your tank");
    field(394, "InputOnly_Standard_WithBorderH46_SmallerText", 46, "Filled with a name", "");
    field(446, "InputOnly_Standard_H27", 27, "Coral", "");
    // The instance may be null, so editing begins only if there is one, and after the field has
    // its callbacks.
    if (auto* const input =
            field(480, "InputOnly_Standard_H27", 27, "Being edited", "")->GetInstanceThinkTwiceBeforeUsing())
        input->InputField->BeginEditing();

    std::vector<ValueListEntryV2> entries;
    int number = 0;
    // The captures copy text and icon, because the bindings end with each turn of the loop while
    // the callbacks are called later. The entries are numbered 0 to 3 in this order.
    for (const auto& [text, icon] :
         {std::pair("Fresh water", IconTypesV2::FreshWater), std::pair("Saltwater", IconTypesV2::Saltwater),
          std::pair("Jellyfish", IconTypesV2::Jellywater), std::pair("Coral", IconTypesV2::DecorationTypeCoral)})
        entries.emplace_back(
            Fn([text = std::string(text)](const IUIContext&) { return Say(text); }),
            Fn([icon = icon](const IUIContext& context) { return context.UIManager()->GetIconTypeV2Sprite(icon); }),
            number++);
    // Every list gets the same entries with entries[1], Saltwater, singled out, so that one entry
    // lies before it and two after.
    const auto list = [&](const char* style, float x, float top, float width, float height) -> ValueListReplacementV2& {
        auto& values = stage.Widget<ValueListReplacementV2>(
            fmt::format(R"({{{}, "values": "{}"}})", At(x, top, width, height), style));
        values.Reconfigure(ValueListReplacementV2Callbacks(
            stage.UIContext(), Say(""), IconTypesV2::Previous, Say(""), IconTypesV2::Next,
            std::make_shared<ValueListEncapsulationV2CallbacksBounded>(true, entries, entries[1],
                                                                       ObservableObjectBaseContext(stage.Managers()))));
        return values;
    };
    list("SelectorBreedLab", 340, 300, 260, 90);
    list("SelectorWaterType", 340, 420, 260, 90);
    list("DropDown_160x60", 780, 280, 160, 60);
    auto& open = list("DropDown_160x60", 612, 280, 160, 60);
    // Opening waits for the next frame, when this builder has finished. Capturing `open` by
    // reference reaches the widget itself and no local of this function, so the widget must still
    // exist then.
    stage.UIContext().ThreadingManager()->ExecuteOnMainThreadNextFrame(Fn([&open] {
        if (auto* const dropdown = open.Owner().GetInChildren<DropdownExtensionV2>()) dropdown->Open();
    }));
}

void Prices() {
    WidgetStage& stage = OpenGallery();
    using Value = SimpleMonetaryValueStructBased;
    using enum ButtonWithMonetaryValueV2RealOperationDirection;
    using enum ButtonWithMonetaryValueV2RealOperationTypes;
    int i = 0;
    // Five buttons to a row, placed in the order of the calls: i = 7 is column 2 of row 1, so x =
    // 14 + 376 = 390 and y = 12 + 96 = 108. A call put in between moves all later ones. Ten calls
    // end at y = 192, above the offers at 216.
    const auto price = [&](const Value& value, auto direction, auto type, bool usable = true) {
        Place(stage, "ButtonWithMonetaryValueV2Real", 14 + static_cast<float>(i % 5) * 188,
              12 + static_cast<float>(i / 5) * 96, 170, 84)
            .Get<ButtonWithMonetaryValueV2Real>()
            ->Reconfigure(usable ? ButtonEncapsulationV2Callbacks::None() : ButtonEncapsulationV2Callbacks::Disabled(),
                          value, direction, type);
        ++i;
    };
    price({Currencies::Coin, 250}, Spend, Basket);
    // A seven-digit amount shows whether a long number still fits into the button.
    price({Currencies::Diamond, 1'234'567}, Spend, Grow);
    price({Currencies::Coin, 90}, Sell, Delete);
    price({Currencies::Coin, 4000}, Earn, Play);
    // The same price as the first button, but disabled, so the two can be compared.
    price({Currencies::Coin, 250}, Spend, Basket, false);
    // Zero, an advert and no price at all are separate cases of a value, so each has a button of
    // its own.
    price({Currencies::Coin, 0}, Spend, Breed);
    price({Currencies::Coin, 0}, Earn, Plus);
    price(Value::WatchAd(), Spend, Play);
    price(Value::NotApplicable(), Spend, Random);
    price({Currencies::SkillPoint, 3}, Spend, Basket);

    // A purchase that answers from plain fields, without a shop behind it. The discount texts are
    // the same for every offer, so Sale, through IsDiscounted, is what tells the offers apart.
    struct Offer final : OfferStandIn<IShopPurchaseEncapsulationConsumableWithMonetaryValue> {
        std::string Name, Cost;
        TemplateV2Types Picture{};
        Value Pays;
        bool Sale = false;
        OfferStandIn::Text Title() override { return Say(Name); }
        std::string PriceString() override { return Cost; }
        TemplateV2Types TemplateV2Type() override { return Picture; }
        Value MonetaryReward() override { return Pays; }
        bool IsDiscounted() override { return Sale; }
        OfferStandIn::Text GetDiscountedFrom0To1Text(const IUIContext&) override { return Say("30% off"); }
        std::string UndiscountedPriceString() override { return "6,99 €"; }
        // The number and the text below must agree: 5000 seconds are 3600 + 23 * 60 + 20, or
        // 1:23:20.
        double GetDiscountedSecondsLeft() override { return 5000; }
        std::string GetDiscountedSecondsLeft(const IUIContext&) override { return "1:23:20"; }
    };
    const auto offer = [&](int place, const char* name, TemplateV2Types picture, const Value& pays, const char* cost,
                           bool sale) {
        // A new object for each card, as the card is handed the shared pointer and its fields
        // differ from card to card.
        const auto purchase = std::make_shared<Offer>();
        purchase->Name = name, purchase->Picture = picture, purchase->Pays = pays, purchase->Cost = cost;
        purchase->Sale = sale;
        // The price goes to the card twice, through PriceString and as a text of the button, both
        // from `cost`. The button gets the old price only for a sale, and otherwise an empty text.
        Place(stage, "ShopSimpleIAPV2", 14 + static_cast<float>(place) * 212, 216, 200, 300)
            .Get<ShopSimpleIAPV2>()
            ->Reconfigure(purchase, false,
                          ButtonReplacementV2Callbacks({}, ButtonEncapsulationV2Callbacks::None(), Say(cost),
                                                       Say(sale ? "6,99 €" : "")));
    };
    offer(0, "Handful of coins", TemplateV2Types::Coins2, {Currencies::Coin, 5000}, "4,99 €", true);
    offer(1, "Chest of diamonds", TemplateV2Types::Diamonds6, {Currencies::Diamond, 1200}, "19,99 €", false);
    // Takes x itself instead of a place, since these cards are 156 wide and stand to the right of
    // the offers, which end at 426. An allowed exchange has an operation that does nothing; the
    // other gets the impossible one.
    const auto exchange = [&](float x, const Value& source, const Value& target, bool can) {
        Place(stage, "ExchangeOptionV2", x, 226, 156, 190)
            .Get<ExchangeOptionV2>()
            ->Reconfigure(source, target,
                          can ? std::make_shared<OperationWithMethodAndPermission<>>(Fn([] {}))
                              : OperationWithMethodAndPermission<>::Impossible());
    };
    exchange(444, {Currencies::Diamond, 10}, {Currencies::Coin, 2500}, true);
    exchange(612, {Currencies::Coin, 5000}, {Currencies::Diamond, 15}, false);
}

void Displays() {
    WidgetStage& stage = OpenGallery();
    const ObservableObjectBaseContext flags(stage.Managers());
    // The views and the delayed callback below refer to this one object by address, so it must
    // live as long as they do.
    auto& funds = tests::ShownFunds::On(stage.Owner(), flags);
    funds.coins.Set(12'480);
    funds.diamonds.Set(86);
    const auto add = std::make_shared<OperationWithMethodAndPermission<>>(Fn([] {}));
    Place(stage, "UIFunds", 30, 20, 164, 36).Get<UIFunds>()->Reconfigure(&funds, UIFundsBaseFundTypes::Coins, add);
    Place(stage, "UIFunds", 240, 20, 152, 36).Get<UIFunds>()->Reconfigure(&funds, UIFundsBaseFundTypes::Diamonds, add);
    // Runs after the views have been set up, so that the scene catches the change under way. Coins
    // go from 12,480 to 13,380 and diamonds from 86 to 486; the particles carry the same 400
    // diamonds that are added.
    stage.UIContext().ThreadingManager()->ExecuteOnMainThreadLater(
        Fn([&stage, &funds] {
            funds.coins.Set(funds.coins.Get() + BigInt(900));
            funds.diamonds.Set(funds.diamonds.Get() + BigInt(400));
            stage.UIContext().ParticleManager()->EmitMonetaryValue({Currencies::Diamond, 400})->EmitNow(stage.Views());
        }),
        0.6f);

    // The inner loop has two turns, so i % 2 follows `warning` and i / 2 follows the view: calm
    // stands on the left at 470, warning on the right at 710, with one row for each view.
    int i = 0;
    for (const char* view : {"ProgressIndicatorV2", "ProgressIndicatorV2InnerProgress"})
        for (const bool warning : {false, true}) {
            const auto shown = std::make_shared<StandingProgress>();
            // Text and Value are set separately and nothing derives one from the other, so change
            // them together.
            shown->Text = warning ? "7%" : "64%", shown->Value = warning ? 0.07f : 0.64f, shown->Warning = warning;
            shown->Icon = i % 2 ? IconTypesV2::Happy : IconTypesV2::Eat;
            Place(stage, view, 470 + static_cast<float>(i % 2) * 240, 24 + static_cast<float>(i / 2) * 44, 160, 22)
                .Get<ProgressIndicatorV2>()
                ->Reconfigure(shown);
            ++i;
        }

    const auto used = [&](float x, float y) {
        return Place(stage, "CreaturesOrDecoUsedV2", x, y, 110, 26).Get<CreaturesOrDecoUsedV2>();
    };
    using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;
    const Amounts most{12, 6, 2, 20, 40};
    // Four kinds of usage in one line, 120 apart and 110 wide: below the limit, exactly at it, as
    // a share, and as slots in use out of a total.
    used(30, 110)->Reconfigure(Amounts::CreateCurrent(8, 2, 0, 0), most, ILogicCreaturePrototypeSizeClasses::Small,
                               false, false);
    used(150, 110)->Reconfigure(most, most, ILogicCreaturePrototypeSizeClasses::Medium, false, false);
    used(270, 110)->ReconfigurePercentage(0.4f, false);
    used(390, 110)->ReconfigureSlotsAOfB(3, 10, IconTypesV2::Deco);

    // Binding the lambda to a const reference keeps it alive to the end of the function. The
    // loaded sprite is dereferenced at once, so each path below has to exist in the content.
    const auto& picture = [](const char* path) {
        return InternalTwoDThumbnailInfoImpl::WithSprite(
            *platform::World::Now().Content().Load<platform::Sprite>(path));
    };
    std::vector<Milestone> milestones;
    const std::pair<const char*, const char*> things[] = {{"Clownfish", "test/clownfish"},
                                                          {"Blue damsel", "test/damsel"},
                                                          {"Butterflyfish", "test/butterflyfish"},
                                                          {"Coral Bay", "test/coral-bay"},
                                                          {"Blue damsel", "test/damsel"}};
    int level = 3;
    // The level rises before it is used, so the milestones stand at 7, 11, 15, 19 and 23. The 17
    // passed below lies between the third and the fourth, which shows both reached and coming
    // ones.
    for (const auto& [name, file] : things) milestones.emplace_back(Milestones{}, picture(file), level += 4, Say(name));
    Place(stage, "MilestonesUI", 30, 160, 600, 176).Get<MilestonesUI>()->Reconfigure(milestones, 17);

    // The attributes are flags, joined here so that one view has to show two marks.
    Place(stage, "MultipleAttributesShowerV2", 680, 170, 120, 28)
        .Get<MultipleAttributesShowerV2>()
        ->Reconfigure(ILogicAttributedMultipleAttributes::Recolored | ILogicAttributedMultipleAttributes::Caught);
    // The underscore keeps `most_` apart from the Amounts called `most` above. Without `more` the
    // view gets a null operation in place of `add`.
    const auto count = [&](float x, int has, int most_, bool more) {
        Place(stage, "ItemCount", x, 210, 85, 35).Get<ItemCount>()->Reconfigure(has, most_, more ? add : nullptr);
    };
    count(680, 3, 10, false);
    count(780, 10, 10, true);
    auto& colors = *Place(stage, "ColoredProgressV2", 680, 262, 160, 18).Get<ColoredProgressV2>();
    // Reconfigure comes first, and the progress is set on the configured view.
    colors.Reconfigure();
    colors.SetProgressBetween0And1(0.7f);
    auto& hue = *Place(stage, "SliderWithGradientV2", 680, 292, 160, 35).Get<SliderWithGradientV2>();
    hue.Reconfigure(SliderReplacementV2Callbacks(Amount(stage, 0.4f, "")));
    // The first 0.4 repeats the slider's amount, so that the colours match where the slider
    // stands; change both together.
    hue.SetColors(
        SliderWithGradientV2ColorValueTypeInfo::FromStandardColorValue(SliderWithGradientV2ColorValueTypes::Hue), 0.4f,
        0.8f, 1);

    using enum TemplateV2Types;
    int place = 0;
    for (const TemplateV2Types type : {Coins1, Coins3, Coins6, Diamonds2, Diamonds5, LevelUp3, SkillPoints3,
                                       PackDiamondsCoins2, StickersChristmas, StickersEaster, StickersPirate}) {
        // These templates don't pass through Lay, so their rectangles are set by hand.
        SceneObject& offer = platform::Instantiate(*stage.UI().GetTemplateV2Template(type), &stage.Views());
        auto& rect = *offer.Get<platform::RectTransform>();
        // Anchors and pivot at zero make the position count from the lower left, unlike in Place.
        // Seven fit in the upper row at y = 100 and the other four stand at y = 6: place 8 gets x
        // = 14 + 134 = 148.
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0, 0});
        rect.SetSizeDelta({130, 84});
        rect.SetAnchoredPosition({14 + static_cast<float>(place % 7) * 134, place < 7 ? 100.0f : 6.0f});
        // Switched on last, once the rectangle is set, whatever state the template was in.
        offer.SetActive(true);
        ++place;
    }
}

} // namespace

// These rows leave out the last field, which other scene tables give as false, so the default of
// TestScene applies.
std::span<const TestScene> DisplayScenes() {
    static constexpr TestScene scenes[] = {
        {"TextsAndLists", "seven styles in four scripts, one too long; fields empty, filled, edited; lists",
         TextsAndLists, 6, 1920, 1080},
        {"Prices", "spending, selling, earning, free, advert, not applicable; offers with a sale; exchange", Prices, 3,
         1920, 1080},
        {"Displays", "funds with money in the air, progress calm and warning, usage, milestones, marks, heaps",
         Displays, 48, 1920, 1080},
    };
    return scenes;
}

} // namespace scenes
