/*
 * Builds a single scene that lays small display widgets next to one another on the gallery's stage
 * and fills them with fixed values. `Figures` opens the stage first, then creates each view from
 * its template, fetches the widget component from the new node and hands it data through
 * `Reconfigure` or `Configure`. Objects such as `Level` and `TaughtSkill` supply that data without
 * a running game. `FigureScenes` hands the scene, with its description, to whoever collects the
 * scenes.
 */
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IEquipmentFilterLevelEncapsulation.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/ui/Gallery.h"
#include "support/ui/ShownPoints.h"
#include "support/ui/TaughtSkill.h"
#include "ui/lists/FilterBar.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"
#include "ui/widgets/messages/Tooltips.h"

namespace scenes {

using namespace kt7;
using platform::SceneObject;
using tests::WidgetStage;

namespace {

// Wraps a sprite from the current world's content as a thumbnail. The loaded pointer is
// dereferenced at once, so the path must lead to a sprite that exists, and a world must be
// running.
std::shared_ptr<I2DThumbnailInfo> Picture(const char* path) {
    return InternalTwoDThumbnailInfoImpl::WithSprite(*platform::World::Now().Content().Load<platform::Sprite>(path));
}

// A filter level that gives fixed answers, apart from its name, price and whether it is bought. It
// drops its listeners and so never announces a change: set the fields before a view reads them,
// because a later change would not reach the view.
struct Level final : IEquipmentFilterLevelEncapsulation {
    std::string Name;
    int Price = 0;
    bool Bought = false;
    BuyResults CanBuy() override { return BuyResults::Success; }
    // Buying does nothing and never calls the action it is given, although `CanBuy` reports
    // success. The card can therefore look buyable while the scene stays as it is.
    void BuyWithUIIntegration(const IUIContext&, const Action<>&) override {}
    SimpleMonetaryValueStructBased GetPriceUpgradeTo() override { return {Currencies::Coin, Price}; }
    scenes::Text GetName(const IUIContext&) override { return Say(Name); }
    scenes::Text GetNameOfLevelBelow(const IUIContext&) override { return Say("No filter"); }
    bool CanBeLocked() override { return false; }
    // Being bought is what makes a level count as enabled, so one field switches the card between
    // its two states.
    bool IsEnabled() override { return Bought; }
    ILogicCreaturePrototypeSizeClassesAmounts GetAdditionalAmountsThisLevelOnly(bool) override {
        return {4, 2, 1, 7, 12};
    }
    void ListenForChange(const Action<>&) override {}
    void UnlistenForChange(const Action<>&) override {}
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext&) override { return Picture("test/coral-bay"); }
    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    int DefaultSortingRank() override { return 0; }
    scenes::Text GetGameLevelRequired(const IUIContext&, bool) override { return Say("Level 1"); }
};

void Figures() {
    WidgetStage& stage = OpenGallery();
    const IUIContext& context = stage.UIContext();
    const ObservableObjectBaseContext flags(stage.Managers());
    // Lays a view with its upper left corner at x and y and returns the new node, from which the
    // caller gets the widget.
    const auto place = [&stage](const char* view, float x, float y, float width, float height) -> SceneObject& {
        // Doubled braces come out of fmt as single ones. The text from `At` goes in as an
        // argument, so its own braces are not read as placeholders.
        return stage.Lay(fmt::format(R"({{"use": "{}", {}}})", view, At(x, y, width, height)));
    };
    // The widget receives the address of the points, so this must stay a reference: a local copy
    // would be gone once `Figures` returns.
    auto& points = tests::ShownPoints::On(stage.Owner(), flags);
    place("UIPoints", 30, 16, 180, 36).Get<UIPoints>()->Reconfigure(&points, nullptr);

    const auto level = [&](float x, const char* name, int price, bool bought) {
        // Each card gets a `Level` of its own. With a shared one, the second call would also
        // change what the first card reads.
        const auto shown = std::make_shared<Level>();
        shown->Name = name, shown->Price = price, shown->Bought = bought;
        place("EquipmentFilterLevelUIV2", x, 70, 232, 300).Get<EquipmentFilterLevelUIV2>()->Reconfigure(shown, false);
    };
    level(16, "Sponge filter", 400, true);
    level(264, "Canister filter", 2500, false);

    const auto warp = [&](float x, const SimpleMonetaryValueStructBased& price, int seconds) {
        TimeWarpOptionV2& view = *place("TimeWarpOptionV2", x, 16, 156, 214).Get<TimeWarpOptionV2>();
        view.Reconfigure(price, seconds, OperationWithMethodAndPermission<>::None());
        // The number left is not among the arguments of `Reconfigure`, so the scene writes it
        // straight into the child text.
        view.TextFreeLeft->Reconfigure(Say("2 left"));
    };
    // The first option has a default price and lasts 1800 seconds, half an hour. The second costs
    // 25 diamonds and lasts 8 * 3600 = 28800 seconds, eight hours.
    warp(516, {}, 1800);
    warp(696, {Currencies::Diamond, 25}, 8 * 3600);

    // Shows rows with one to five stars in all, of which half, rounded down, are reached: 0 of 1,
    // 1 of 2, 1 of 3, 2 of 4 and 2 of 5. The rows start at y = 254 and follow every 26 units,
    // which leaves 2 units between views 24 high.
    for (uint8_t of = 1; of <= 5; ++of) {
        const auto skill = std::make_shared<tests::TaughtSkill>();
        skill->Of = of, skill->Has = static_cast<uint8_t>(of / 2);
        place("SkillLevelStarsV2UI", 516, 228 + 26.0f * static_cast<float>(of), 126, 24)
            .Get<SkillLevelStarsV2UI>()
            ->Reconfigure(skill);
    }
    // The buttons below share these callbacks, since the scene is about how they look and not
    // about what a press does.
    const auto nothing = ButtonEncapsulationV2Callbacks::None();
    place("ButtonWithColorV2", 670, 250, 53, 57)
        .Get<ButtonWithColorV2>()
        ->Reconfigure(nothing, IconTypesV2::None, {230, 90, 60}, true, false);
    place("ButtonWithColorV2", 735, 250, 53, 57)
        .Get<ButtonWithColorV2>()
        ->Reconfigure(nothing, IconTypesV2::Brush, {60, 190, 120}, true, false);
    place("ButtonWithColorV2", 800, 250, 53, 57)
        .Get<ButtonWithColorV2>()
        ->Reconfigure(nothing, IconTypesV2::None, {255, 255, 255}, true, true);
    place("ButtonWithThumbnailV2", 670, 320, 84, 84)
        .Get<ButtonWithThumbnailV2>()
        ->Reconfigure(nothing, IconTypesV2::None, Picture("test/damsel"));
    // The same kind of button with an invisible thumbnail in place of a sprite, to show what is
    // left when there is no picture.
    place("ButtonWithThumbnailV2", 764, 320, 84, 84)
        .Get<ButtonWithThumbnailV2>()
        ->Reconfigure(nothing, IconTypesV2::None, InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible());
    place("ComplexSizeTextV2", 516, 410, 200, 24)
        .Get<ComplexSizeTextV2>()
        ->Reconfigure(Say("120"), Say("50"), Say("60"), Say("×"), Say("cm"));
    place("ComplexVolumeTextV2", 730, 410, 190, 24)
        .Get<ComplexVolumeTextV2>()
        ->Reconfigure(Say("360"), Say("l"), Say("48"), Say("units"));
    place("ExtendedImageAndTwoTextsV2", 770, 450, 150, 44)
        .Get<ExtendedImageAndTwoTextsV2>()
        ->Reconfigure({Currencies::Coin, 90}, Say("per hour"), true);

    DisjunctionsWithVisualInfo<int>::Toggles toggles;
    // The comparison with `FishM` holds for one of the five icons, so exactly one toggle starts
    // switched on. All five share one filter instance, as there is no list here to be filtered.
    for (const IconTypesV2 icon :
         {IconTypesV2::FishS, IconTypesV2::FishM, IconTypesV2::FishL, IconTypesV2::Heart, IconTypesV2::XBreed})
        toggles.push_back(std::make_shared<FilterWithVisualInfo<int>>(SimpleFilterAll<int>::Instance(),
                                                                      icon == IconTypesV2::FishM, Say(""),
                                                                      stage.UI().GetIconTypeV2Sprite(icon), context));
    place("UIDisjunctiveFilterV2", 60, 384, 420, 65)
        .Get<UIDisjunctiveFilterV2>()
        ->Reconfigure(DisjunctionsWithVisualInfo<int>(toggles, DisjunctionsWithVisualInfoOptions::FullFlexibility),
                      nullptr);

    place("TooltipTextOnlyUI", 30, 466, 270, 64)
        .Get<TooltipTextOnlyUI>()
        ->Configure({Say("Fish of one kind like to swim together.")});
    SceneObject& rooms = place("TooltipCreatureSizeClassesInfoUI", 520, 440, 300, 170);
    // The pivot from `At` is the upper left corner, so the view shrinks towards it and stays at
    // 520, 440. Its width falls from 300 to 165 units and it ends at x = 685. At full size it
    // would reach 820 and run into the view that starts at 770.
    rooms.Transform().SetLocalScale({0.55f, 0.55f, 1});
    const auto& sizes = *rooms.Get<TooltipCreatureSizeClassesInfoUI>();
    // Pairs each icon with the address of a row inside `sizes`, so the loop fills the view's own
    // rows and not copies.
    const std::pair<IconTypesV2, const TooltipCreatureSizeClassesInfoUI::Row*> rows[] = {
        {IconTypesV2::FishS, &sizes.S}, {IconTypesV2::FishM, &sizes.M}, {IconTypesV2::FishL, &sizes.L}};
    for (const auto& [icon, row] : rows) {
        row->SizeClass->Reconfigure(ImageReplacementV2Callbacks(context, icon));
        // The texts are plain strings that nothing calculates, so keep them consistent by hand: 4
        // × 2 = 8 in each row.
        row->Amount->Reconfigure(Say("4"));
        row->Multiplier->Reconfigure(Say("× 2"));
        row->AmountMultiplied->Reconfigure(Say("8"));
    }
    // The totals match the three rows above: 3 * 4 = 12 creatures and 3 * 8 = 24 units. Change
    // them together with the rows.
    sizes.TextReplacementAmountAOfB->Reconfigure(Say("12/20"));
    sizes.TextReplacementUnitsAOfB->Reconfigure(Say("24/48"));
}

} // namespace

std::span<const TestScene> FigureScenes() {
    // The array is static because the returned span only points to it; an ordinary local array
    // would end with the call.
    static constexpr TestScene scenes[] = {
        {"Figures", "points, filter levels, time warps, stars, colours, sizes, a row of filters, tooltips", Figures, 6,
         1920, 1080},
    };
    return scenes;
}

} // namespace scenes
