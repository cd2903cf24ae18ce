/*
 * Fills the cards that represent habitats in a list. ApplyModel of each card type accepts only its
 * own model type, lets the base class show the common part through ShowHabitat, and then adds what
 * is special: an offer to buy for a dive site, or name, fish list and sale for a part of the deep
 * ocean. ShowDiamonds is virtual and runs again after collecting and after an app pause, so
 * whatever it shows is refreshed at those moments too.
 */
#include "ui/windows/containers/HabitatCards.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/CardOffer.h"

namespace kt7 {

HabitatCardModel::~HabitatCardModel() = default;
ShallowHabitatCardModel::~ShallowHabitatCardModel() = default;
DeepHabitatCardModel::~DeepHabitatCardModel() = default;
HabitatCardBaseUI::~HabitatCardBaseUI() = default;
HabitatCardUI::~HabitatCardUI() = default;
DeepHabitatCardUI::~DeepHabitatCardUI() = default;

void HabitatCardBaseUI::Describe(platform::Fields<HabitatCardBaseUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ButtonDive", &HabitatCardBaseUI::ButtonDive);
    fields("ButtonDiamondsToCollect", &HabitatCardBaseUI::ButtonDiamondsToCollect);
    fields("DiamondsPerDay", &HabitatCardBaseUI::DiamondsPerDay);
}

void HabitatCardBaseUI::ShowHabitat(HabitatCardModel& model) {
    const IUIContext& ui = *UIContext();
    ShowItem(model);
    // Must be set before ShowDiamonds runs and before a derived card calls Habitat(), as both
    // dereference it.
    habitat_ = model.Item;
    ButtonDive->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Play,
                                                         ui.LidManager()->GetLocalizedString("general.dive"),
                                                         model.Ways.Dive->AsButtonEncapsulationV2Callbacks(ui)));
    DiamondsPerDay->Reconfigure(IconTypesV2::DiamondColored,
                                ui.LidManager()->GetUnlockAndReceivePerDay(habitat_->GetDiamondsPerDay()));
    ShowDiamonds();
}

// The number of diamonds goes on growing while the card is shown, so the animation shows what was really paid.
void HabitatCardBaseUI::ShowDiamonds() {
    const int diamonds = habitat_->GetCurrentDiamonds();
    // The function shares ownership of the habitat for which the button was made, so a press pays
    // out that one even if the card has been given another model since.
    const Action<> collect = Fn(this, [this, habitat = habitat_] {
        // With 12 diamonds before and 0 after the payout, 12 are emitted. If the payout changes
        // nothing, `paid` is 0 and there is no animation.
        const int before = habitat->GetCurrentDiamonds();
        habitat->PayoutDiamondsOperation()->Operation();
        if (const int paid = before - habitat->GetCurrentDiamonds(); paid > 0)
            ButtonDiamondsToCollect->EmitMonetaryValueNow({Currencies::Diamond, paid});
        // Shows what is left. If that is 0, the button becomes disabled.
        ShowDiamonds();
    });
    ButtonDiamondsToCollect->SetEnabled(diamonds > 0);
    if (diamonds <= 0) return;
    ButtonDiamondsToCollect->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::DiamondColored,
                                     UIContext()->LidManager()->GetIntAsIString(diamonds), {collect, true}));
    ButtonDiamondsToCollect->SetHighlighted(true);
}

void HabitatCardBaseUI::OnAppPause(bool isPaused) {
    // The app can be paused before the card has received its first model, and habitat_ is still
    // null then.
    if (!isPaused && habitat_) ShowDiamonds();
}

void HabitatCardUI::Describe(platform::Fields<HabitatCardUI>& fields) {
    fields.Base<HabitatCardBaseUI>();
    fields("Offer", &HabitatCardUI::Offer);
}

void HabitatCardUI::ApplyModel(ScrollModelBase& model, int) {
    // A model of another type leaves the card as it was.
    auto* const shown = dynamic_cast<ShallowHabitatCardModel*>(&model);
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    ShowHabitat(*shown);
    Habitats& habitats = Habitat().ToHabitat()->Game().Habitats();
    TextName->Reconfigure(Habitat().GetNameToBeShown(ui));
    TextDetails->Reconfigure(ui.LidManager()->GetLocalizedString(
        "habitat.kinds", {ui.LidManager()->GetIntegerAsFormattingParameter(Habitat().Kind().GetKindCount())}));
    // The level only matters while the site cannot be used. With the level too low and no access,
    // the card is dimmed and the offer names the level as the obstacle. With the level reached but
    // no access, the card stays bright and the offer shows the answer of CanBuy. With access, the
    // card is bright even if the level is locked.
    const bool canDive = Habitat().Kind().CanUse(habitats), isLocked = Habitat().IsLevelLocked();
    Dim(isLocked && !canDive);
    ButtonDive->SetEnabled(canDive);
    // Hidden explicitly, since the card may have shown an offer before the player got access.
    if (canDive) return Offer->Hide();
    // The lambda below copies the operation, so the offer does not refer back to the model's
    // field.
    const auto& buy = shown->Ways.Buy;
    Offer->Show({.Answer = isLocked ? BuyResults::ErrorInsufficientLevel : Habitat().Kind().CanBuy(habitats),
                 .Price = Habitat().GetCurrentPrice(habitats),
                 .Level = Habitat().GetGameLevelRequired(ui, false),
                 .OnBuy = Fn(this, [buy] { buy->Operation(); })},
                Hold<GameBase>(&Habitat().ToHabitat()->Game()));
}

void DeepHabitatCardUI::Describe(platform::Fields<DeepHabitatCardUI>& fields) {
    fields.Base<HabitatCardBaseUI>();
    fields("InputFieldGivenName", &DeepHabitatCardUI::InputFieldGivenName);
    fields("CreaturesUsedAny", &DeepHabitatCardUI::CreaturesUsedAny);
    fields("ButtonFishList", &DeepHabitatCardUI::ButtonFishList);
    fields("ButtonDelete", &DeepHabitatCardUI::ButtonDelete);
}

void DeepHabitatCardUI::ApplyModel(ScrollModelBase& model, int) {
    auto* const shown = dynamic_cast<DeepHabitatCardModel*>(&model);
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    // Creatures and Delete are both dereferenced below whether or not the player is editing, so a
    // model of the deep ocean must carry both. Buy is not used here.
    const HabitatCardModel::Operations& ways = shown->Ways;
    ShowHabitat(*shown);
    InputFieldGivenName->Reconfigure(
        InputFieldReplacementV2Callbacks(Habitat().GetGivenNameEncapsulationV2Callbacks()));
    // Editing swaps what the card allows: diving and the fish list are off while the sale is on,
    // and the other way round.
    ButtonDive->SetEnabled(!ways.Edits);
    ButtonFishList->SetEnabled(!ways.Edits);
    ButtonFishList->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Fish, ways.Creatures->AsButtonEncapsulationV2Callbacks(ui)));
    ButtonDelete->SetEnabled(ways.Edits);
    ButtonDelete->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::CoinColored, ways.Delete->AsButtonEncapsulationV2Callbacks(ui)));
}

// Extends the refresh to the number of creatures, so that it is also brought up to date after a
// pause or a payout.
void DeepHabitatCardUI::ShowDiamonds() {
    HabitatCardBaseUI::ShowDiamonds();
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
    CreaturesUsedAny->ReconfigureSlotsAOfB(Habitat().CurrentCreatures().AmountAny,
                                           Habitat().GetMaxCreatures(Options::CurrentFilter, true).AmountAny);
}

} // namespace kt7
