/*
 * Fills the cards of tanks from their models and keeps them current. The ApplyModel of each kind
 * of card calls ShowTank first, which drops what the card followed before, takes the new tank and
 * sets the common buttons and the name. Aquarium and nursery cards then follow the values they
 * depend on and draw once directly; later changes run the same drawing methods. Sources are
 * followed by reference, so the card must hold their owners (tank_, hungry_, amounts_) until
 * Forget has unfollowed them.
 */
#include "ui/windows/containers/TankCards.h"

#include "contracts/containers/ContainerTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/creatures/ListOfCreatures.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"

#include <utility>

namespace kt7 {

namespace {

// Returns a reference into the tank's container, so that Follow can listen to the list itself. The
// container must support creatures, or the cast throws std::bad_cast.
auto& CreaturesIn(const EditNurseryOrAquariumEncapsulation& tank) {
    return dynamic_cast<IContainerWithCreatures&>(tank.ToContainer()).Creatures();
}
auto& FilterOf(const EditNurseryOrAquariumEncapsulation& tank) {
    return dynamic_cast<IContainerWithEquipmentFilter&>(tank.ToContainer()).EquipmentFilter().CurrentLevel();
}

} // namespace

TankCardModel::~TankCardModel() = default;
AquariumCardModel::~AquariumCardModel() = default;
GalleryAquariumCardModel::~GalleryAquariumCardModel() = default;
NurseryCardModel::~NurseryCardModel() = default;
TankCardUI::~TankCardUI() = default;
AquariumCardUI::~AquariumCardUI() = default;
GalleryAquariumCardUI::~GalleryAquariumCardUI() = default;
NurseryCardUI::~NurseryCardUI() = default;

void TankCardUI::Describe(platform::Fields<TankCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ButtonView", &TankCardUI::ButtonView);
    fields("ButtonDetails", &TankCardUI::ButtonDetails);
    // A card may come without these three buttons. ShowTank skips a button that is not there.
    fields("ButtonShiftLeft", &TankCardUI::ButtonShiftLeft).Optional();
    fields("ButtonShiftRight", &TankCardUI::ButtonShiftRight).Optional();
    fields("ButtonDelete", &TankCardUI::ButtonDelete).Optional();
}

// Must run before a derived card calls Tank() or Follow(): it sets the tank, and its call of
// Forget would drop anything followed earlier.
void TankCardUI::ShowTank(TankCardModel& model, IconTypesV2 details) {
    const IUIContext& ui = *UIContext();
    ILidManager& texts = *ui.LidManager();
    Forget();
    ShowItem(model);
    tank_ = model.Item;
    const TankCardModel::Operations& ways = model.Ways;
    // A button is enabled only if it belongs to the current mode and has an operation. With Edits
    // set and an empty ShiftLeft, the left button is disabled and gets no new callbacks.
    const auto show = [&](const platform::Ref<ButtonReplacementV2>& button, IconTypesV2 icon,
                          const TankCardModel::Operation& way, bool isThere, std::shared_ptr<const IString> text = {}) {
        if (!button) return;
        button->SetEnabled(isThere && way);
        if (isThere && way)
            button->Reconfigure(
                ButtonReplacementV2Callbacks(ui, icon, std::move(text), way->AsButtonEncapsulationV2Callbacks(ui)));
    };
    // View and details give way to the shift and delete buttons while the list is edited, so the
    // two groups are never enabled together.
    show(ButtonView, IconTypesV2::None, ways.View, !ways.Edits, texts.GetLocalizedString("general.view"));
    show(ButtonDetails, details, ways.Details, !ways.Edits);
    show(ButtonShiftLeft, IconTypesV2::Previous, ways.ShiftLeft, ways.Edits);
    show(ButtonShiftRight, IconTypesV2::Next, ways.ShiftRight, ways.Edits);
    show(ButtonDelete, IconTypesV2::CoinColored, ways.Delete, ways.Edits);
    Follow(tank_->GetGivenNameObservable(), Bind<&TankCardUI::ShowName>(this));
    ShowName();
}

void TankCardUI::ShowName() {
    if (TextName) TextName->Reconfigure(AsDirectString(tank_->GivenName()));
}

void TankCardUI::Forget() {
    // The list is moved out before the calls, so unfollow_ is already empty while they run and a
    // second Forget does nothing. The tank is released only afterwards, because the calls still
    // refer to objects that it may own.
    for (const Action<>& unfollow : std::exchange(unfollow_, {})) unfollow();
    tank_ = nullptr;
}
void TankCardUI::DestroyInternal() {
    ItemCardUI::DestroyInternal();
    // Without this, a followed source could still call into a card that is gone.
    Forget();
}

void AquariumCardUI::Describe(platform::Fields<AquariumCardUI>& fields) {
    fields.Base<TankCardUI>();
    fields("ButtonFeed", &AquariumCardUI::ButtonFeed);
    fields("ButtonWaterChange", &AquariumCardUI::ButtonWaterChange);
    fields("IndicatorFeed", &AquariumCardUI::IndicatorFeed);
    fields("ProgressIndicatorCreatures", &AquariumCardUI::ProgressIndicatorCreatures);
}

void AquariumCardUI::ApplyModel(ScrollModelBase& model, int) {
    const IUIContext& ui = *UIContext();
    // Kept as a member because ShowNeeds uses the model's operations again on later changes.
    shown_ = std::dynamic_pointer_cast<AquariumCardModel>(Hold(&model));
    if (!shown_) return;
    ShowTank(*shown_, IconTypesV2::Info);
    auto& tank = dynamic_cast<EditAquariumEncapsulation&>(*Tank());
    // Replaced only after ShowTank, since Forget still has to unlisten from the previous object,
    // which this pointer keeps alive.
    hungry_ = tank.GetNewCreatureCountConsideredAsHungryObservable();
    // The feed button runs the View operation of the tank. An aquarium's model therefore needs
    // View and ChangeWater set, as both are used here without a check.
    ButtonFeed->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Eat, shown_->Ways.View->AsButtonEncapsulationV2Callbacks(ui)));
    ButtonWaterChange->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::WaterChange, shown_->Ways.ChangeWater->AsButtonEncapsulationV2Callbacks(ui)));
    const Action<> needs = Bind<&AquariumCardUI::ShowNeeds>(this);
    Follow(*hungry_, needs);
    Follow(tank.WaterChangeableState(), needs);
    // The creature list counts for the needs as well, because the text for an empty tank depends
    // on it.
    Follow(CreaturesIn(tank), needs);
    Follow(CreaturesIn(tank), Bind<&AquariumCardUI::ShowRoom>(this));
    // The limit used by ShowRoom depends on the current filter, so a new filter level changes the
    // percentage even if no creature comes or goes.
    Follow(FilterOf(tank), Bind<&AquariumCardUI::ShowRoom>(this));
    ShowNeeds();
    ShowRoom();
}

void AquariumCardUI::ShowNeeds() {
    ILidManager& texts = *UIContext()->LidManager();
    auto& tank = dynamic_cast<EditAquariumEncapsulation&>(*Tank());
    const int hungry = hungry_->Get();
    const bool isDirty = WaterChangeableStateExtensions::ShowIndicator(tank.WaterChangeableState().Get());
    ButtonFeed->SetEnabled(hungry > 0);
    IndicatorFeed->SetEnabled(hungry > 0, texts.GetIntAsIString(hungry));
    // Works out the permission anew before it is read, so that the button reflects the change that
    // led here.
    shown_->Ways.ChangeWater->Recalculate();
    ButtonWaterChange->SetEnabled(shown_->Ways.ChangeWater->CanOperation()); // possible a little earlier than needed
    // The first match wins: hungry, dirty, empty, well. With 3 hungry creatures in dirty water the
    // text says hungry and the indicator shows 3; a dirty tank without creatures says dirty, not
    // empty.
    TextDetails->Reconfigure(texts.GetLocalizedString(hungry > 0                       ? "aquarium.state.hungry"
                                                      : isDirty                        ? "aquarium.state.dirty"
                                                      : CreaturesIn(tank).Count() == 0 ? "aquarium.state.empty"
                                                                                       : "aquarium.state.well"));
}

void AquariumCardUI::ShowRoom() {
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
    auto& tank = dynamic_cast<EditAquariumEncapsulation&>(*Tank());
    const float used = CreaturesOrDecoUsedV2::GetPercentUsed(tank.CurrentCreatures(),
                                                             tank.GetMaxCreatures(Options::CurrentFilter, true));
    ProgressIndicatorCreatures->Reconfigure(
        ProgressSpecifications::FishCountInPercentManualUpdateNeeded(*UIContext(), used));
}

void GalleryAquariumCardUI::Describe(platform::Fields<GalleryAquariumCardUI>& fields) { fields.Base<TankCardUI>(); }

// The size is written once and not followed. Only the name, which ShowTank follows, is updated
// later.
void GalleryAquariumCardUI::ApplyModel(ScrollModelBase& model, int) {
    auto* const shown = dynamic_cast<GalleryAquariumCardModel*>(&model);
    if (!shown) return;
    ShowTank(*shown, IconTypesV2::Clone);
    TextDetails->Reconfigure(Tank()->GetSize(*UIContext()));
}

void NurseryCardUI::Describe(platform::Fields<NurseryCardUI>& fields) {
    fields.Base<TankCardUI>();
    fields("CreaturesUsedJuveniles", &NurseryCardUI::CreaturesUsedJuveniles);
    fields("InputFieldName", &NurseryCardUI::InputFieldName);
    fields("ProgressIndicatorCreatures", &NurseryCardUI::ProgressIndicatorCreatures);
}

void NurseryCardUI::ApplyModel(ScrollModelBase& model, int) {
    auto* const shown = dynamic_cast<NurseryCardModel*>(&model);
    if (!shown) return;
    ShowTank(*shown, IconTypesV2::Fish);
    auto& nursery = dynamic_cast<EditNurseryEncapsulation&>(*Tank());
    InputFieldName->Reconfigure(InputFieldReplacementV2Callbacks(nursery.GetGivenNameEncapsulationV2Callbacks()));
    // As with hungry_ on the aquarium card, the old object must stay until ShowTank has unfollowed
    // it.
    amounts_ = nursery.GetNewMaturityStateAmountsObservable(*UIContext());
    const Action<> show = Bind<&NurseryCardUI::ShowLittleOnes>(this);
    Follow(*amounts_, show);
    Follow(CreaturesIn(nursery), show);
    Follow(FilterOf(nursery), show);
    ShowLittleOnes();
}

// Redraws everything that depends on the inhabitants or the filter, so one method serves all three
// sources. It reads the amounts from the nursery itself and needs amounts_ only as a signal.
void NurseryCardUI::ShowLittleOnes() {
    ILidManager& texts = *UIContext()->LidManager();
    auto& nursery = dynamic_cast<EditNurseryEncapsulation&>(*Tank());
    const MaturityStatesAmounts amounts = nursery.GetMaturityStateAmounts();
    // Creatures count as hatched once they are no longer suitable for a nursery. At 0 the number
    // is hidden by disabling its display.
    const int hatched = amounts.GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable);
    if (Picture) Picture->Show(nursery.GetThumbnailInfo(*UIContext())); // an empty nursery has another picture
    CreaturesUsedJuveniles->SetEnabled(hatched > 0, texts.GetIntAsIString(hatched));
    TextDetails->Reconfigure(AsDirectString(nursery.GetCurrentWaterType(*UIContext())->Value() + ", " +
                                            texts.GetAOfB(nursery.UsedSlotCount(), nursery.MaxSlotCount())->Value()));
    const int most = nursery.MaxSlotCount();
    // Gives the used share of the slots: 6 of 8 make 0.75. With no slots the result is 0, which
    // avoids a division by zero.
    ProgressIndicatorCreatures->Reconfigure(ProgressSpecifications::FishCountInPercentManualUpdateNeeded(
        *UIContext(), most > 0 ? static_cast<float>(nursery.UsedSlotCount()) / static_cast<float>(most) : 0));
}

} // namespace kt7
