/*
 * Fills two windows, one with the state and actions of an aquarium and one with the filter levels
 * of a container. In the first, shown_ is the tank on display, and the buttons read it when
 * pressed; Turn() pages by replacing it and running ShowAquarium() again. hungry_ and water_ keep
 * the feeding badge and the water button current for that tank. The second window sets up its
 * levels in Configure() and renews the text about room whenever a filter level changes.
 */
#include "ui/windows/containers/ModalWindowDetailedAquariumInfoUIV2.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "contracts/water/WaterTypes.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/EnterPlace.h"

namespace kt7 {

using TankInfoView = ModalWindowDetailedAquariumInfoUIV2;

void ModalWindowDetailedAquariumInfoUIV2::Describe(platform::Fields<ModalWindowDetailedAquariumInfoUIV2>& fields) {
    fields("Commons", &TankInfoView::Commons);
    fields("InputFieldName", &TankInfoView::InputFieldName);
    fields("ThumbnailInUI", &TankInfoView::ThumbnailInUI);
    fields("TextSize", &TankInfoView::TextSize);
    fields("TextVolume", &TankInfoView::TextVolume);
    fields("TextEarnings", &TankInfoView::TextEarnings);
    fields("ImageWaterType", &TankInfoView::ImageWaterType);
    fields("TextWaterType", &TankInfoView::TextWaterType);
    fields("Labels", &TankInfoView::Labels);
    fields("ProgressIndicatorCreatures", &TankInfoView::ProgressIndicatorCreatures);
    fields("ProgressIndicatorBeautyValue", &TankInfoView::ProgressIndicatorBeautyValue);
    fields("Active_Money", &TankInfoView::Active_Money);
    fields("Active_XP", &TankInfoView::Active_XP);
    fields("Inactive_Money", &TankInfoView::Inactive_Money);
    fields("Inactive_XP", &TankInfoView::Inactive_XP);
    fields("ButtonView", &TankInfoView::ButtonView);
    fields("ButtonFishList", &TankInfoView::ButtonFishList);
    fields("ButtonFilters", &TankInfoView::ButtonFilters);
    fields("ButtonTimeWarp", &TankInfoView::ButtonTimeWarp);
    fields("ButtonWaterChange", &TankInfoView::ButtonWaterChange);
    fields("ButtonClone", &TankInfoView::ButtonClone);
    fields("ButtonPrev", &TankInfoView::ButtonPrev);
    fields("ButtonNext", &TankInfoView::ButtonNext);
    fields("ButtonDelete", &TankInfoView::ButtonDelete);
    fields("FilterBadge", &TankInfoView::FilterBadge);
    fields("FeedBadge", &TankInfoView::FeedBadge);
}

void ModalWindowDetailedAquariumInfoUIV2::Configure() {
    Commons->Configure(Closer(), Header(), Help(), {}, HelpPages::IconOf(WindowType()));
    // The delayer calls ShowWater(), which reads shown_. It goes first so that it can't report on
    // a tank that is being replaced.
    water_ = nullptr;
    // If Configure() runs again while the window is fully shown, the tank reached by paging stays.
    // Otherwise the window starts with the container it was given, which must be an aquarium
    // because the cast gives null for anything else.
    if (!shown_ || !IsFullyShown())
        shown_ = std::make_shared<EditAquariumEncapsulation>(std::dynamic_pointer_cast<Aquarium>(Given().Container));
    ShowAquarium();
}

void ModalWindowDetailedAquariumInfoUIV2::ShowAquarium() {
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
    const IUIContext& ui = *UIContext();
    EditAquariumEncapsulation& tank = *shown_;
    Aquariums& all = tank.ToAquarium()->Game().Aquariums();

    InputFieldName->Reconfigure(InputFieldReplacementV2Callbacks(tank.GetGivenNameEncapsulationV2Callbacks()));
    TextSize->Reconfigure(tank.GetSize(ui));
    TextVolume->Reconfigure(AsDirectString(tank.GetVolume(ui)));
    ImageWaterType->Reconfigure(
        ImageReplacementV2Callbacks(ui, IndividualWaterTypesExtensions::GetIconTypeV2(tank.CurrentWaterType())));
    TextWaterType->Reconfigure(tank.GetCurrentWaterType(ui));
    // This indicator and the next one get values computed now and don't follow the tank, so they
    // change when this method runs again.
    ProgressIndicatorCreatures->Reconfigure(ProgressSpecifications::FishCountInPercentManualUpdateNeeded(
        ui, CreaturesOrDecoUsedV2::GetPercentUsed(tank.CurrentCreatures(),
                                                  tank.GetMaxCreatures(Options::CurrentFilter, true))));
    ProgressIndicatorBeautyValue->Reconfigure(
        ProgressSpecifications::BeautyValueManualUpdateNeeded(ui, tank.BeautyValueFrom0To1()));
    // Labels needs at least four places, and their order must match this list: occupancy, beauty,
    // rewards while playing, rewards while away.
    size_t next = 0;
    for (const char* const label :
         {"aquarium.occupied", "aquarium.beauty", "general.hourlyrewards.playing", "general.hourlyrewards.away"})
        Labels[next++]->Reconfigure(Texts().GetLocalizedString(label));
    const ContainerEarnings earned = tank.GetEarnings();
    TextEarnings->Reconfigure(Texts().HourlyRewards());
    // Foreground rates apply while the player is playing and background rates while he is away.
    Active_Money->Reconfigure({Currencies::Coin, earned.CoinsForegroundPerHour});
    Active_XP->Reconfigure({Currencies::GamePoint, earned.GamePointsForegroundPerHour});
    Inactive_Money->Reconfigure({Currencies::Coin, earned.CoinsBackgroundPerHour});
    Inactive_XP->Reconfigure({Currencies::GamePoint, earned.GamePointsBackgroundPerHour});

    // The action is given *shown_ at the time of the press, not the tank known here. It copies
    // run, since the lambdas passed in are gone by then. In contrast, can is fixed now and needs
    // another ShowAquarium() to change.
    const auto show = [&](const Button& button, IconTypesV2 icon, const Text& text, auto run, bool can = true) {
        button->Reconfigure(
            ButtonReplacementV2Callbacks(ui, icon, text, {WhileOpen([this, run] { run(*shown_); }), can}));
    };
    using Tank = EditAquariumEncapsulation;
    // Shared by the view button and the thumbnail, so both lead to the same place.
    const auto enter = [this](Tank& of) { EnterPlace(*UIContext(), *this, of.ToContainer()); };
    show(ButtonView, IconTypesV2::View, Texts().GetLocalizedString("general.view"), enter);
    ThumbnailInUI->Show(tank.GetThumbnailInfo(ui), {Fn(this, [this, enter] { enter(*shown_); }), true});
    show(ButtonFishList, IconTypesV2::Fish, Texts().Creatures(),
         [this](Tank& of) { of.ShowCreaturesUI(*UIContext()); });
    show(
        ButtonFilters, IconTypesV2::Filter, Texts().EquipmentFilters(),
        [this](Tank& of) { of.ShowEquipmentFiltersUI(*UIContext()); }, tank.CanShowEquipmentFiltersUI());
    show(
        ButtonTimeWarp, IconTypesV2::TimeWarp, Texts().GetLocalizedString("hud.timewarp"),
        [this](Tank& of) { of.ShowTimeWarpUI(*UIContext()); }, tank.CanShowTimeWarpUI());
    show(
        ButtonClone, IconTypesV2::Clone, Texts().CloneAquarium(),
        [this](Tank& of) {
            of.ShowCloneAquariumUI(*UIContext(), Fn(this, [this](const std::shared_ptr<Aquarium>& copy) {
                // Without a copy the pointer is null and the window stays with the present tank.
                if (copy) EnterPlace(*UIContext(), *this, *copy);
            }));
        },
        tank.CanCloneAquarium());
    // With a single tank, paging would lead back to the same one.
    for (const auto& pager : {ButtonPrev, ButtonNext}) pager->SetEnabled(all.Count() > 1);
    show(ButtonPrev, IconTypesV2::Previous, nullptr, [this](Tank&) { Turn(-1); });
    show(ButtonNext, IconTypesV2::Next, nullptr, [this](Tank&) { Turn(1); });
    ButtonDelete->Reconfigure({Bind<&TankInfoView::Sell>(this), tank.CanRemoveFrom(all)}, tank.GetPriceSell(all),
                              ButtonWithMonetaryValueV2RealOperationDirection::Sell,
                              ButtonWithMonetaryValueV2RealOperationTypes::Delete, Texts().Sell());

    const int filters = tank.EquipmentFilterLevelsBuyableCount();
    FilterBadge->SetEnabled(filters > 0, Texts().GetIntAsIString(filters));
    // Replaced for each tank shown, so that the badge follows the creatures of the tank on
    // display. The member keeps the observable after this method ends.
    hungry_ = tank.GetNewCreatureCountConsideredAsHungryObservable();
    hungry_->Listen(
        Action<int>(
            Fn(this, [this](const int& count) { FeedBadge->SetEnabled(count > 0, Texts().GetIntAsIString(count)); })),
        true);
    // The remaining seconds change continually. ShowWater() listens through a delayer so that the
    // button isn't rebuilt at each change. This method doesn't set up the water button itself;
    // ShowWater() does.
    water_ = std::make_unique<ObservableObjectDelayer<float>>(ui, tank.ChangeWaterInSeconds(), 1.0f);
    water_->Listen(Action<>(Bind<&TankInfoView::ShowWater>(this)), true);
}

// Shows the button for a water change or, while none is possible, how long the water stays completely clean.
void ModalWindowDetailedAquariumInfoUIV2::ShowWater() {
    const IUIContext& ui = *UIContext();
    const WaterChangeableStates state = shown_->WaterChangeableState().Get();
    // Both must hold: the tank has to permit a change, and the state of the water has to allow
    // one.
    const bool can = shown_->CanChangeWater() && WaterChangeableStateExtensions::AllowChange(state);
    constexpr float day = 86'400; // the water gets dirty during the last day of ChangeWaterInSeconds
    // With 259,200 seconds left, one day is taken off and 172,800 remain, shown as two days. With
    // 50,000 left the difference would be negative, so it becomes 0, which is shown as "now".
    const Text text = can ? Texts().ChangeWater()
                          : AsDirectString(Texts().GetAllComponentsFromSeconds(
                                std::max(shown_->ChangeWaterInSeconds().Get() - day, 0.0f),
                                ILidManager::TimeUnitOptions::Short, ILidManager::ZeroOptions::ReplaceByNow));
    // Shows the water again straight after the change, so that the button doesn't wait for the
    // delayer.
    const Action<> change = Fn(this, [this] {
        shown_->ChangeWaterWithUIIntegration(*UIContext());
        ShowWater();
    });
    ButtonWaterChange->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::WaterChange, text, {change, can}));
}

// Moves to the tank that is by places away in the game's list and wraps around at both ends.
void ModalWindowDetailedAquariumInfoUIV2::Turn(int by) {
    const auto& all = shown_->ToAquarium()->Game().Aquariums().TheItems();
    // A tank that isn't in the list has a negative index and is treated below as the first one.
    const int count = all.Count(), now = all.IndexOf(shown_->ToAquarium());
    // Dropped before shown_ changes, for the same reason as in Configure(). ShowAquarium() then
    // makes a new one for the new tank.
    water_ = nullptr;
    // Adding count keeps the left side of % from going negative. With 3 tanks, going back from
    // index 0 gives (0 - 1 + 3) % 3 = 2, and going on from 2 gives 6 % 3 = 0. The list must not be
    // empty.
    shown_ = std::make_shared<EditAquariumEncapsulation>(all[(std::max(now, 0) + by + count) % count]);
    ShowAquarium();
}

void ModalWindowDetailedAquariumInfoUIV2::Sell() {
    // The buttons made by show() are wrapped in WhileOpen(). This method is bound directly to its
    // button and therefore makes its own test.
    if (!IsFullyShown()) return;
    Aquariums& all = shown_->ToAquarium()->Game().Aquariums();
    // The window closes in the callback, not here, so it stays open until the removal reports
    // back.
    shown_->RemoveFromWithUIIntegration(
        all, *UIContext(), Fn(this, [this](const std::shared_ptr<EditAquariumEncapsulation>&) { Close(); }));
}

void ModalWindowEquipmentFiltersUIV2::Describe(platform::Fields<ModalWindowEquipmentFiltersUIV2>& fields) {
    fields("Commons", &ModalWindowEquipmentFiltersUIV2::Commons);
    fields("Levels", &ModalWindowEquipmentFiltersUIV2::Levels);
    fields("TextRoom", &ModalWindowEquipmentFiltersUIV2::TextRoom);
}

void ModalWindowEquipmentFiltersUIV2::Configure() {
    Commons->Configure(WindowType(), Closer());
    // A cast to a reference throws std::bad_cast if the container has no equipment filter, so this
    // window must be opened just for containers that have one.
    auto& tank = dynamic_cast<IContainerWithEquipmentFilterAndCreatures&>(*Given().Container);
    const bool isNursery = Given().Container->ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery;
    size_t next = 0;
    // None is no level to offer and takes no place. The places are filled in the order of the
    // enum, and the test against Levels.size() leaves out levels for which there is no place: with
    // 3 places and 4 levels, the first 3 appear.
    for (const ILogicEquipmentFilterLevelLevels level : platform::EnumValues<ILogicEquipmentFilterLevelLevels>())
        if (level != ILogicEquipmentFilterLevelLevels::None && next < Levels.size())
            Levels[next++]->Reconfigure(std::make_shared<EquipmentFilterLevelEncapsulation>(tank, level), isNursery);
    const Action<> show = Bind<&ModalWindowEquipmentFiltersUIV2::ShowRoom>(this);
    // Configure() can run more than once. Removing the action before adding it keeps a single
    // registration, which relies on actions bound to the same object and method being equal.
    tank.UnlistenForLevelChangeEquipmentFilter(show);
    tank.ListenForLevelChangeEquipmentFilter(show);
    // Sets the text for the present level, as the listener is there for later changes.
    ShowRoom();
}

void ModalWindowEquipmentFiltersUIV2::ShowRoom() {
    // Read anew at each call, because the room depends on the filter level in use at that moment.
    const auto room =
        dynamic_cast<IContainerWithCreatures&>(*Given().Container)
            .GetMaximumCreatureAmounts(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true);
    const bool isNursery = Given().Container->ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery;
    TextRoom->Reconfigure(EquipmentFilterLevelUIV2::RoomInWords(room, isNursery, "equipmentfilter.room.now", Texts()));
}

} // namespace kt7
