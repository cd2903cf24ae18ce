/*
 * Shows a whole shop screen in three languages, and the game's controls over a tank. `Shop` opens
 * one view and fills its named nodes from a `Words` entry, so the language scenes differ in texts
 * and screen size but share all the code. `ControlsOverATank` instead connects the widgets to
 * sources of funds, points and progress. Both find their widgets with `Part`, which throws if a
 * name or component is absent, so the views and the names used here must change together.
 */
#include "contracts/screen/IToastManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/ui/Gallery.h"
#include "support/ui/ShownFunds.h"
#include "support/ui/ShownPoints.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/messages/Tooltips.h"

namespace scenes {

using namespace kt7;
using platform::SceneObject;
using tests::WidgetStage;

namespace {

// The texts of the shop in one language.
struct Words {
    // Handed to the stage when it is made, before any text is shown.
    SupportedLanguages Language;
    // The entries of `Spoken` are filled by position, and all these fields are plain strings: a
    // field added or moved here without the same change in every entry would shift texts without a
    // compile error. In each array, index i belongs to card i.
    const char *Title, *Sizes[3], *Names[3], *Lengths[3], *Sale, *Brightness, *Feed, *Creatures, *Toast, *Tip, *Coins;
};
constexpr Words Spoken[] = {
    {SupportedLanguages::English,
     "Shop",
     {"Small", "Medium", "Large"},
     {"Clownfish", "Blue damsel", "Butterflyfish"},
     {"up to 11 cm", "up to 8 cm", "up to 12 cm"},
     "30% off",
     "Brightness",
     "Feed automatically",
     "Creatures",
     "Welcome, Pearl!",
     "A better filter makes room for more creatures.",
     "12,480"},
    {SupportedLanguages::Russian,
     "Магазин",
     {"Маленький", "Средний", "Большой"},
     {"Рыба-клоун", "Синяя дамзель", "Рыба-бабочка"},
     {"до 11 см", "до 8 см", "до 12 см"},
     "Скидка 30%",
     "Яркость",
     "Кормить автоматически",
     "Питомцы",
     "Добро пожаловать, Pearl!",
     "Чем лучше фильтр, тем больше питомцев помещается в аквариум.",
     "12 480"},
    {SupportedLanguages::Japanese,
     "ショップ",
     {"小", "中", "大"},
     {"カクレクマノミ", "ルリスズメダイ", "チョウチョウウオ"},
     {"最大 11 cm", "最大 8 cm", "最大 12 cm"},
     "30%オフ",
     "明るさ",
     "自動でえさやり",
     "生き物",
     "ようこそ、Pearl!",
     "良いフィルターを付けると、もっと多くの生き物が暮らせます。",
     "12,480"},
};

// Fills the shop view for one language. The stage must exist before the view is opened, and the
// toast and the tip come last, once the screen itself is complete.
void Shop(const Words& words) {
    Look({0, 0, -10}, {}, {0.03f, 0.2f, 0.35f, 1});
    WidgetStage& stage = WidgetStage::Make(words.Language);
    const IUIContext& context = stage.UIContext();
    const auto nothing = ButtonEncapsulationV2Callbacks::None();
    SceneObject& shop = stage.Open("ui/test/Shop");
    // Sets the text of a node by its name. A wrong name stops the scene with an exception and does
    // not quietly leave the old text in place.
    const auto say = [&shop](std::string_view name, const char* text) {
        Part<TextReplacementV2>(shop, name).Reconfigure(Say(text));
    };
    const auto button = [&](std::string_view name, IconTypesV2 icon) {
        Part<ButtonReplacementV2>(shop, name).Reconfigure(ButtonReplacementV2Callbacks(context, icon, nothing));
    };
    button("Back", IconTypesV2::Back);
    button("Filter", IconTypesV2::Filter);
    say("Title", words.Title);
    const auto funds = [&](std::string_view name, const char* amount, IconTypesV2 icon) {
        // Writes the parts of the widget directly and not through a source of funds, so the amount
        // appears exactly as spelled for the language, such as "12 480" in Russian.
        const UIFunds& shown = Part<UIFunds>(shop, name);
        shown.Text->Reconfigure(Say(amount));
        shown.Icon->Reconfigure(ImageReplacementV2Callbacks(context, icon));
        shown.ButtonPlus->Reconfigure(ButtonReplacementV2Callbacks(context, IconTypesV2::Plus, nothing));
    };
    funds("Coins", words.Coins, IconTypesV2::CoinColored);
    funds("Diamonds", "86", IconTypesV2::DiamondColored);
    // Index i in these three arrays, as in those of `Words`, means the same tab and card.
    constexpr IconTypesV2 fish[] = {IconTypesV2::FishS, IconTypesV2::FishM, IconTypesV2::FishL};
    constexpr const char* pictures[] = {"test/clownfish", "test/damsel", "test/butterflyfish"};
    // The last price is in diamonds, so that the cards show both currencies.
    const SimpleMonetaryValueStructBased prices[] = {
        {Currencies::Coin, 250}, {Currencies::Coin, 420}, {Currencies::Diamond, 12}};
    // Fills tab i and card i together; only tab 0 starts switched on.
    for (size_t i = 0; i < 3; ++i) {
        Part<ToggleReplacementV2>(shop, fmt::format("Tab.{}", i))
            .Reconfigure(ToggleReplacementV2Callbacks(context, Say(words.Sizes[i]), fish[i], Switch(stage, i == 0)));
        // Names such as "Name" and "Price" occur in every card, and `Part` returns the first
        // match. The search is therefore narrowed to one card's node; over the whole shop, each
        // round would fill the same card again.
        SceneObject& card = Part<platform::RectTransform>(shop, fmt::format("Card.{}", i)).Owner();
        Part<TextReplacementV2>(card, "Name").Reconfigure(Say(words.Names[i]));
        Part<TextReplacementV2>(card, "Length").Reconfigure(Say(words.Lengths[i]));
        Part<ImageReplacementV2>(card, "Picture")
            .ShowSprite(*platform::World::Now().Content().Load<platform::Sprite>(pictures[i]));
        Part<ButtonWithMonetaryValueV2Real>(card, "Price")
            .Reconfigure(nothing, prices[i], ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                         ButtonWithMonetaryValueV2RealOperationTypes::Basket);
    }
    say("SaleText", words.Sale);
    say("BrightnessLabel", words.Brightness);
    say("FeedLabel", words.Feed);
    say("CreaturesLabel", words.Creatures);
    // Narrowed for the same reason: "Name" is also the name of a text in the cards.
    SceneObject& tank = Part<platform::RectTransform>(shop, "Tank").Owner();
    // The field always reads "Coral Bay". The setter accepts any text but stores nothing, so
    // typing has no lasting effect.
    Part<InputFieldReplacementV2>(tank, "Name")
        .Reconfigure(InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
            Fn([] { return std::string("Coral Bay"); }), Fn([](const std::string&) { return true; }), true, Say(""), 30,
            std::nullopt, ObservableObjectBaseContext(stage.Managers()))));
    Part<SliderReplacementV2>(tank, "Brightness").Reconfigure(SliderReplacementV2Callbacks(Amount(stage, 0.66f, "")));
    // The value is 8.0f / 12, about 0.67, to agree with the text "8/12". With two integers the
    // division would give 0 and the slider would be empty.
    Part<SliderReplacementV2>(tank, "Creatures")
        .Reconfigure(SliderReplacementV2Callbacks(Amount(stage, 8.0f / 12, "8/12")));
    Part<ToggleReplacementV2>(tank, "Feed").Reconfigure(ToggleReplacementV2Callbacks(Say(""), Switch(stage, true)));
    context.ToastManager()->ShowToast(Say(words.Toast));
    SceneObject& tip = stage.Open("ui/TooltipTextOnlyUI");
    auto& place = *tip.Get<platform::RectTransform>();
    // Anchors and pivot are both the lower right corner, so the tip ends 38 units from the right
    // edge and 14 above the bottom on a screen of any width, including the narrower one for
    // Japanese. They are set first because the position is measured from them.
    place.SetAnchors({1, 0}, {1, 0});
    place.SetPivot({1, 0});
    place.SetAnchoredPosition({-38, 14});
    tip.Get<TooltipTextOnlyUI>()->Configure({Say(words.Tip)});
}

// The indices depend on the order of `Spoken`: English, Russian, Japanese.
void ShopEnglish() { Shop(Spoken[0]); }
void ShopRussian() { Shop(Spoken[1]); }
void ShopJapanese() { Shop(Spoken[2]); }

// Fills the tank view through the widgets' own sources. Unlike in `Shop`, amounts are numbers, and
// the widgets turn them into text.
void ControlsOverATank() {
    Look({0, 0, -10}, {}, {0.03f, 0.2f, 0.35f, 1});
    WidgetStage& stage = WidgetStage::Make();
    const IUIContext& context = stage.UIContext();
    const ObservableObjectBaseContext flags(stage.Managers());
    SceneObject& tank = stage.Open("ui/test/Tank");
    // The source is created on the stage's owner and passed on by address, so it has to be held by
    // reference. Both funds widgets read from this one object.
    auto& funds = tests::ShownFunds::On(stage.Owner(), flags);
    // Set before the widgets are connected, so they find the final amounts from the start.
    funds.coins.Set(12'480);
    funds.diamonds.Set(86);
    Part<UIFunds>(tank, "Coins").Reconfigure(&funds, UIFundsBaseFundTypes::Coins, nullptr);
    Part<UIFunds>(tank, "Diamonds").Reconfigure(&funds, UIFundsBaseFundTypes::Diamonds, nullptr);
    Part<UIPoints>(tank, "Points").Reconfigure(&tests::ShownPoints::On(stage.Owner(), flags), nullptr);
    // Each pair joins a node's name with its icon. `std::pair` turns the literals into `const
    // char*`, which gives entries with names of different lengths the same type, as the list
    // requires.
    for (const auto& [name, icon] :
         {std::pair("Menu", IconTypesV2::Menu), std::pair("Missions", IconTypesV2::Missions),
          std::pair("Shop", IconTypesV2::ShoppingCart), std::pair("Photo", IconTypesV2::Photo),
          std::pair("Water", IconTypesV2::WaterChange), std::pair("Feed", IconTypesV2::Eat)})
        Part<ButtonReplacementV2>(tank, name)
            .Reconfigure(ButtonReplacementV2Callbacks(context, icon, ButtonEncapsulationV2Callbacks::None()));
    Part<TextReplacementV2>(tank, "Count").Reconfigure(Say("2"));
    // Each indicator gets its own `StandingProgress`, filled before it is handed over because it
    // never reports changes. The value runs from 0 to 1, and the text is independent of it.
    const auto progress = [&](const char* name, IconTypesV2 icon, float value, const char* text, bool warning) {
        const auto shown = std::make_shared<StandingProgress>();
        shown->Icon = icon, shown->Value = value, shown->Text = text, shown->Warning = warning;
        Part<ProgressIndicatorV2>(tank, name).Reconfigure(shown);
    };
    // One low value with the warning on and one high value without it, so both looks appear side
    // by side.
    progress("Hunger", IconTypesV2::Eat, 0.12f, "Hungry", true);
    progress("Love", IconTypesV2::Heart, 0.8f, "12:40", false);
    context.ToastManager()->ShowToast(Say("Fresh water! It stays clean for 3 days."));
}

} // namespace

std::span<const TestScene> ShopScenes() {
    // The table is static so that the returned span stays valid. The last two numbers are the
    // width and height of the screen.
    static constexpr TestScene scenes[] = {
        {"Shop", "a finished game: nothing is cut, crowded or grey", ShopEnglish, 40, 1920, 1080},
        {"ControlsOverATank", "the game's controls read well over a tank full of life", ControlsOverATank, 40, 1280,
         720},
        {"ShopRussian", "the same with long words", ShopRussian, 40, 1920, 1080},
        {"ShopJapanese", "the same with other letters, on a narrower screen", ShopJapanese, 40, 1280, 960},
    };
    return scenes;
}

} // namespace scenes
