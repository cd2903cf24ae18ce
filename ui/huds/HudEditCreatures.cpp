/*
 * Runs the editing panels for creatures, with a shared base and one variant each for aquariums and
 * nurseries. The selected creature lives in the session and not in the panel, so button logic
 * looks it up again on each press. Binding a tank configures the buttons and then follows both the
 * tank's creatures and the session's selection; changes arrive through OnCreaturesChanged and
 * OnChosen. The variants override these virtual steps, set up their own buttons first and run the
 * base's binding afterwards. Prices, markers, counters and highlights are recomputed from the
 * tank's current state, not adjusted step by step.
 */
#include "ui/huds/HudEditCreatures.h"

#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/screen/ScreenPosition.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/hints/GameCounts.h"
#include "game/modes/GameSettingsBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/huds/CreatureMarkers.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/widgets/messages/Tooltips.h"

namespace kt7 {

using Icons = IconTypesV2;
using Gradients = GradientStylesV2;

// Defined here because the header only forward-declares CreatureMarkers, whose full type is
// included in this source.
EditCreaturesHud::~EditCreaturesHud() = default;

void EditCreaturesHud::Describe(platform::Fields<EditCreaturesHud>& fields) {
    fields.Base<EditHud>();
    fields("ButtonTimeWarp", &EditCreaturesHud::ButtonTimeWarp);
    fields("ToggleShowDetails", &EditCreaturesHud::ToggleShowDetails);
    fields("ButtonSelectionMove", &EditCreaturesHud::ButtonSelectionMove);
    fields("Markers", &EditCreaturesHud::Markers);
}

// The session's selection is a weak pointer and isn't tied to this tank, so the creature may be
// gone or live elsewhere; both cases give null. Each call makes a new facade, so callers keep one
// result for the length of an operation instead of calling twice. A non-null result also implies
// that Creatures() isn't null.
std::shared_ptr<EditCreatureEncapsulation> EditCreaturesHud::Selection() {
    const std::shared_ptr<Creature> chosen = Session().EditCreatureMode().Selection().Get().lock();
    const bool livesHere = chosen && Creatures() && Creatures()->Creatures().Contains(chosen.get());
    return livesHere ? std::make_shared<EditCreatureEncapsulation>(chosen) : nullptr;
}

// Takes plain function pointers, so the lambdas passed in can't capture anything and get all they
// need as arguments. If the selection has vanished before the press, `run` is simply not called,
// and without a selection the button isn't permitted. Creatures() is dereferenced only after
// Selection() has returned a facade, which requires a tank.
ButtonEncapsulationV2Callbacks
EditCreaturesHud::OfChosen(void (*run)(EditCreatureEncapsulation&, IContainerWithCreatures&, const IUIContext&),
                           bool (*can)(EditCreatureEncapsulation&, IContainerWithCreatures&)) {
    return Operation(Fn(this,
                        [this, run] {
                            if (const auto chosen = Selection()) run(*chosen, *Creatures(), *UIContext());
                        }),
                     Fn(this, [this, can] {
                         const auto chosen = Selection();
                         return chosen && can(*chosen, *Creatures());
                     }));
}

// Needs a shown tank, because Creatures() is dereferenced when the subscriptions are made. The
// overrides return early without a suitable tank and so never get here in that case.
void EditCreaturesHud::BindTank() {
    ConfigureTimeWarp(*ButtonTimeWarp);
    // Switching the details on or off changes no creature, so the callback has to ask for the
    // refresh of the markers itself.
    ToggleShowDetails->Reconfigure(Icons::Info, "hud.details",
                                   SwitchOf(&GameSettingsBase::ToggleShowProgressEditCreaturesEncapsulationCallbacksV2,
                                            Fn(this, [this] { OnCreaturesChanged(); })));
    ButtonList->Reconfigure(
        Icons::Menu, "hud.list",
        Of([](TankFacade& tank, const IUIContext& ui) { tank.ShowCreaturesUI(ui); }, [](TankFacade&) { return true; }));
    ButtonDeleteAll->Reconfigure(
        Icons::CoinColored, "hud.sellall",
        Operation(Fn(this,
                     [this] {
                         EditCreatureEncapsulation::SellAllInWithUIIntegration(
                             Creatures(), *UIContext(),
                             Fn(this, [this](const Price& price) { FlyFrom(*ButtonDeleteAll, price); }));
                     }),
                  Fn(this, [this] { return EditCreatureEncapsulation::CanSellAllIn(Creatures()); })),
        Gradients::RedButton);
    ButtonSelectionInfo->Reconfigure(
        Icons::Info, "general.info",
        OfChosen(
            [](EditCreatureEncapsulation& chosen, IContainerWithCreatures& in, const IUIContext& ui) {
                chosen.OpenInfoUI(in, Wrap<EditCreatureEncapsulation>(in.Creatures().TheItems()), ui);
            },
            [](EditCreatureEncapsulation&, IContainerWithCreatures&) { return true; }));
    ButtonSelectionMove->Reconfigure(
        Icons::MoveItem, "general.move",
        OfChosen([](EditCreatureEncapsulation& chosen, IContainerWithCreatures& in,
                    const IUIContext& ui) { chosen.MoveFromWithUIIntegration(in, ui, {}); },
                 [](EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) {
                     // Any result other than a success keeps the button from being permitted,
                     // whatever the reason for it.
                     return MoveFromResultExtensions::IsSuccess(chosen.CanMoveFrom(in));
                 }));
    // CanSell is virtual: the aquarium asks whether the sale would succeed, while the nursery
    // agrees for any selected creature. Having a selection is required in both.
    const Func<bool> canSell = Fn(this, [this] {
        const auto chosen = Selection();
        return chosen && CanSell(*chosen, *Creatures());
    });
    // Keeps the button, its look and its logic together, so that RefreshPrices only has to supply
    // a new price.
    sell_ = {ButtonSelectionDelete, "general.sell", Gradients::RedButton,
             Operation(Fn(this, [this] { Sell(); }), canSell)};
    // Subscribes only after the buttons above are configured. The callback goes through the
    // virtual method, so counters and highlights of the variants are refreshed as well.
    Follow(Creatures()->Creatures(), Fn(this, [this] { OnCreaturesChanged(); }));
    Follow(Session().EditCreatureMode().Selection(), Fn(this, [this](const std::weak_ptr<Creature>&) { OnChosen(); }));
}

// Clears the markers first, while the base hasn't released anything yet: they were given creatures
// of this tank and callbacks into this panel.
void EditCreaturesHud::Free() {
    Markers->Clear();
    EditHud::Free();
}

// Looks up the selection once and works on that facade throughout. The price comes back through
// the callback and not as a return value, so FlyFrom runs only when the sale reports what was
// paid.
void EditCreaturesHud::Sell() {
    const std::shared_ptr<EditCreatureEncapsulation> chosen = Selection();
    if (!chosen) return;
    const auto tank = HoldContainer(*Creatures());
    chosen->SellInWithUIIntegration(*tank, *UIContext(),
                                    Fn(this, [this](const Price& paid) { FlyFrom(*ButtonSelectionDelete, paid); }));
}

std::optional<ScreenPosition> EditCreaturesHud::WhereChosen() {
    const auto chosen = Selection();
    return chosen ? std::optional(chosen->ToCreature()->GetScreenBounds()) : std::nullopt;
}

// Must be called only while a creature is selected, since the result of Selection() is
// dereferenced unchecked.
std::shared_ptr<const IString> EditCreaturesHud::NameOfChosen() { return AsDirectString(Selection()->GivenName()); }
// Clears only the session's selection. The panel reacts through the subscription made in BindTank,
// like to any other change of selection.
void EditCreaturesHud::Unselect() { Session().EditCreatureMode().SetSelection(nullptr); }

// Passes a price even if nothing is selected, so that the amount for an earlier creature doesn't
// stay on the button.
void EditCreaturesHud::RefreshPrices() {
    const auto chosen = Selection();
    sell_.Show(chosen ? chosen->GetPriceSellIn(true, *Creatures()) : Price::NotApplicable());
}

// Runs when the collection changes and when the details are switched, and the nursery also calls
// it when maturity amounts change. Does nothing without a tank; the overrides call it first and
// then check their own tank again, as this return doesn't stop them.
void EditCreaturesHud::OnCreaturesChanged() {
    if (!Creatures()) return;
    if (Game()->SettingsBase().ShowProgressEditCreatures())
        Markers->Show(Creatures()->Creatures().TheItems().AsVector(),
                      Fn(this, [this](Creature& creature) { return MarkerOf(creature); }),
                      Fn(this, [this](Creature& creature) { return IsMarked(creature); }));
    else
        Markers->Clear();
    ExplainSellAll(Creatures()->Creatures().Count(), "creatures.empty");
    Recalculate();
}

// Stays silent while a creature is selected or no tank is shown. With three fish in an aquarium,
// the key is "hud.advice.fish" at first and "hud.advice.fish.noplants" once the level after the
// beginner's is reached. A nursery with three creatures keeps the plain key, because the longer
// one requires an aquarium. The views refer to string literals, so they stay valid after the
// return.
std::string_view EditCreaturesHud::Advice() {
    if (!Creatures() || IsChosen()) return {};
    const bool hidesPlants = ShownAquarium() && Game()->HasReachedLevel(GameCounts::LevelAfterBeginner);
    if (Creatures()->Creatures().Count() > 0) return hidesPlants ? "hud.advice.fish.noplants" : "hud.advice.fish";
    return ShownAquarium() ? "window.creaturesinaquarium.empty" : "window.creaturesinnursery.empty";
}

void HudAquariumEditCreature::Describe(platform::Fields<HudAquariumEditCreature>& fields) {
    fields.Base<EditCreaturesHud>();
    fields("ButtonAdd", &HudAquariumEditCreature::ButtonAdd);
    fields("ToggleFeedMode", &HudAquariumEditCreature::ToggleFeedMode);
    fields("ButtonSelectionRecolor", &HudAquariumEditCreature::ButtonSelectionRecolor);
    fields("ButtonSelectionBreed", &HudAquariumEditCreature::ButtonSelectionBreed);
    fields("ButtonSelectionNursery", &HudAquariumEditCreature::ButtonSelectionNursery);
    fields("TooltipProviderUsedInfo", &HudAquariumEditCreature::TooltipProviderUsedInfo);
}

// The base's binding comes last, so that breed_ and the aquarium's own buttons are ready before
// any subscription exists that could refresh them.
void HudAquariumEditCreature::BindTank() {
    if (!ShownAquarium()) return;
    ButtonAdd->Reconfigure(Icons::Plus, "general.add",
                           Operation(Fn(this, [this] { Windows().ShowAddCreature(); }),
                                     Fn(this, [this] { return EditCreatureEncapsulation::CanAddTo(Creatures()); })),
                           Gradients::BlueButton);
    ConfigureFeeding(*ToggleFeedMode);
    ButtonSelectionRecolor->Reconfigure(
        Icons::Color, "general.recolor",
        OfChosen(
            [](EditCreatureEncapsulation& chosen, IContainerWithCreatures& in, const IUIContext& ui) {
                ui.UIManager()->ShowRecolorCreature(chosen.ToCreature(), &in.AsContainerBase());
            },
            [](EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) {
                return RecolorResultExtensions::IsSuccess(chosen.CanRecolorAtAllIn(&in));
            }));
    // Whether the button is permitted is decided by TreatAsSuccessInUI and not by the IsSuccess
    // test used for moving and selling, so the two rules can differ.
    breed_ = {ButtonSelectionBreed, "general.breed", Gradients::PurpleButton,
              OfChosen([](EditCreatureEncapsulation& chosen, IContainerWithCreatures&,
                          const IUIContext& ui) { chosen.BreedWithUIIntegration(ui, {}); },
                       [](EditCreatureEncapsulation& chosen, IContainerWithCreatures&) {
                           return BreedResultExtensions::TreatAsSuccessInUI(chosen.CanBreed());
                       })};
    // Gets a function instead of the tank itself, so the tooltip can ask for the tank that is
    // shown at that time.
    TooltipProviderUsedInfo->Reconfigure(Fn(this, [this] { return Creatures(); }));
    EditCreaturesHud::BindTank();
}

// Requires a selected creature, as Selection() is dereferenced without a check.
std::shared_ptr<IToggleEncapsulationV2Callbacks> HudAquariumEditCreature::NewLock() {
    return Selection()->GetNewToggleEncapsulationV2CallbacksLockState(*Creatures());
}

// The order matters for the recolor button: the general explanation of the lock is set or removed
// first, then the one about the missing skill may take its place. While the creature is locked,
// the second step is skipped, so the player reads about the lock.
void HudAquariumEditCreature::OnLockChanged(bool isLocked) {
    ExplainLocked({ButtonSelectionMove.Get(), ButtonSelectionRecolor.Get()}, isLocked);
    if (!isLocked) ButtonSelectionRecolor->ExplainLock(*Game(), ILogicSkillTypes::FeatureRecolorCreatures);
    EditCreaturesHud::OnLockChanged(isLocked);
}

void HudAquariumEditCreature::RefreshPrices() {
    EditCreaturesHud::RefreshPrices();
    const auto chosen = Selection();
    breed_.Show(chosen ? chosen->GetPriceBreed(true) : Price::NotApplicable());
    const int inNurseries = chosen ? chosen->CountInNurseriesWhileItRests() : 0;
    // std::exchange stores the new number and returns the old one, so the buttons are touched only
    // if it changed. Going from 0 to 2 hides the breed button and shows the nursery button for 2;
    // the next refresh with 2 skips the block. Going from 2 to 3 keeps the visibility but updates
    // the button. As the field starts at 0, a first refresh with 0 changes nothing and relies on
    // the buttons' initial state.
    if (std::exchange(inNurseries_, inNurseries) != inNurseries) {
        ButtonSelectionBreed->SetShown(inNurseries == 0);
        ButtonSelectionNursery->SetShown(inNurseries > 0);
        ButtonSelectionNursery->Reconfigure(EditCreatureEncapsulation::NurseriesButton(inNurseries, *UIContext()),
                                            Gradients::BlueButton);
    }
    // The explanation is set or removed only when `waits` flips. Selecting another waiting
    // creature therefore returns early, yet its text is right, because WhyNoEggs looks up the
    // selection when it is called.
    const bool waits = chosen && !BreedStateExtensions::CanBreedNow(chosen->ToCreature()->BreedState().Get());
    if (waits == std::exchange(explainsBreeding_, waits)) return;
    ButtonSelectionBreed->Explain(waits ? Func<std::shared_ptr<const IString>>(Fn(this, [this] { return WhyNoEggs(); }))
                                        : Func<std::shared_ptr<const IString>>());
}

// Tests the reasons in order: a creature that isn't adult is reported as growing, whatever its
// breed state. An adult in any state but CanBreedWaitingNeeded gets the text about unhappiness,
// and the remaining case gets the time left.
std::shared_ptr<const IString> HudAquariumEditCreature::WhyNoEggs() {
    const auto chosen = Selection();
    // The selection may have been cleared since this function was handed to the button.
    if (!chosen) return DirectString::Empty();
    Creature& creature = *chosen->ToCreature();
    std::vector<ILidManager::Parameter> values{Texts().GetStringAsFormattingParameter(chosen->GivenName())};
    if (!MaturityStateExtensions::IsAdult(creature.MaturityState().Get()))
        return Texts().GetLocalizedString("creature.breed.growing", std::move(values));
    if (creature.BreedState().Get() != BreedStates::CanBreedWaitingNeeded)
        return Texts().GetLocalizedString("creature.breed.unhappy", std::move(values));
    // The name is already the first parameter and the time becomes the second; only the resting
    // text gets both.
    values.push_back(Texts().GetStringAsFormattingParameter(
        Texts().GetLargestComponentFromSeconds(creature.CanBreedInSecondsConsideringSkills().Get(),
                                               ILidManager::TimeUnitOptions::Short, ILidManager::ZeroOptions::Keep)));
    return Texts().GetLocalizedString("creature.breed.resting", std::move(values));
}

void HudAquariumEditCreature::OnCreaturesChanged() {
    EditCreaturesHud::OnCreaturesChanged();
    const std::shared_ptr<AquariumFacade> tank = ShownAquarium();
    if (!tank) return;
    const auto used = tank->CurrentCreatures();
    const auto maximum =
        tank->GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true);
    // Shows whichever limit is closer to being reached, comparing used/maximum by
    // cross-multiplication to avoid divisions and a zero divisor. With 30 of 40 units and 5 of 10
    // creatures, 30 * 10 = 300 is at least 5 * 40 = 200, so 30 of 40 is shown. With 10 of 40
    // units, 100 is less than 200, so 5 of 10 is shown. A tie shows units. The casts make the
    // products 64 bits wide.
    const bool countsUnits = static_cast<int64_t>(used.BaseUnits) * maximum.AmountAny >=
                             static_cast<int64_t>(used.AmountAny) * maximum.BaseUnits;
    ShowUsed(Icons::Fish, countsUnits ? used.BaseUnits : used.AmountAny,
             countsUnits ? maximum.BaseUnits : maximum.AmountAny);
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // Suggests adding as long as a creature of the small class would still fit. Having no tutorial
    // manager counts as permission to highlight.
    ButtonAdd->SetHighlighted((!tutorial || tutorial->ShowHighlights()) &&
                              used.ThisHasSpaceFor(ILogicCreaturePrototypeSizeClasses::Small, maximum, false));
}

// The cast yields null if the shown place isn't an IBeautifiable.
std::shared_ptr<ProgressIndicatorV2ISpecification> HudAquariumEditCreature::MarkerOf(Creature& creature) {
    return ProgressSpecifications::MaturityStatedAndBreedableAndHappinessable(
        *UIContext(), creature, dynamic_cast<IBeautifiable*>(Place().get()));
}

// Returns whether a creature gets a bar: if it is hungry, unhappy or selected.
bool HudAquariumEditCreature::IsMarked(Creature& creature) {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // Shows no bars in the first minutes, so that nothing distracts from the player's first fish.
    if (tutorial && !tutorial->IsExplained(TutorialTypes::EnterFeedMode)) return false;
    using enum SpecificationMaturityStatedAndBreedableAndHappinessableShowTypes;
    // Relies on the order of the enumerators: Happiness and those after it get a bar. The
    // selection is compared by address only, and an expired one gives null, which matches no
    // creature.
    return ProgressSpecifications::GetShowType(creature) >= Happiness ||
           Session().EditCreatureMode().Selection().Get().lock().get() == &creature;
}

bool HudAquariumEditCreature::CanSell(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) {
    return SellResultExtensions::IsSuccess(chosen.CanSellIn(in));
}

void HudNurseryEditCreature::Describe(platform::Fields<HudNurseryEditCreature>& fields) {
    fields.Base<EditCreaturesHud>();
    fields("ButtonMoveAll", &HudNurseryEditCreature::ButtonMoveAll);
    fields("CreaturesUsedEggs", &HudNurseryEditCreature::CreaturesUsedEggs);
    fields("CreaturesUsedJuveniles", &HudNurseryEditCreature::CreaturesUsedJuveniles);
}

// `now` looks up the nursery afresh and is copied into the callbacks, so a press acts on the
// nursery shown then, or on none if another kind of tank has taken its place.
void HudNurseryEditCreature::BindTank() {
    const auto now = [this] { return std::dynamic_pointer_cast<EditNurseryEncapsulation>(ShownTank()); };
    if (!now()) return;
    ButtonMoveAll->Reconfigure(Icons::MoveAllItems, "hud.moveall",
                               Operation(Fn(this,
                                            [this, now] {
                                                if (const auto nursery = now())
                                                    nursery->MoveAllCreaturesWithUIIntegration(*UIContext(), {});
                                            }),
                                         Fn(this,
                                            [now] {
                                                const auto nursery = now();
                                                return nursery && nursery->CanMoveAll();
                                            })),
                               Gradients::BlueButton);
    EditCreaturesHud::BindTank();
    // The collection followed by the base needn't change when an egg hatches, so the amounts by
    // maturity are followed too. The check at the top covers this dereference.
    Follow(now()->GetNewMaturityStateAmountsObservable(*UIContext()),
           Fn(this, [this](const MaturityStatesAmounts&) { OnCreaturesChanged(); })); // eggs may have hatched
}

void HudNurseryEditCreature::OnCreaturesChanged() {
    EditCreaturesHud::OnCreaturesChanged();
    const auto nursery = std::dynamic_pointer_cast<EditNurseryEncapsulation>(ShownTank());
    if (!nursery) return;
    using enum ILogicMaturityStatedNurserySuitabilities;
    const MaturityStatesAmounts amounts = nursery->GetMaturityStateAmounts();
    // Creatures suitable for the nursery are counted as eggs and unsuitable ones as hatched, which
    // are those that the button for moving all shows as its count.
    const int eggs = amounts.GetAmount(Suitable), hatched = amounts.GetAmount(Unsuitable);
    CreaturesUsedEggs->Reconfigure(Texts().GetIntAsIString(eggs));
    CreaturesUsedJuveniles->Reconfigure(Texts().GetIntAsIString(hatched));
    ShowUsed(Icons::Nursery, nursery->UsedSlotCount(), nursery->MaxSlotCount());
    ButtonMoveAll->ShowCount(hatched);
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // Waits until the last egg has hatched: 3 hatched and 1 egg give no highlight, 4 hatched and 0
    // eggs do.
    ButtonMoveAll->SetHighlighted((!tutorial || tutorial->ShowHighlights()) && hatched > 0 && eggs == 0);
}

// The nursery keeps the base's IsMarked, so with details switched on no creature is filtered out
// here, unlike in the aquarium.
std::shared_ptr<ProgressIndicatorV2ISpecification> HudNurseryEditCreature::MarkerOf(Creature& creature) {
    return ProgressSpecifications::MaturityStatedNursery(*UIContext(), creature);
}

} // namespace kt7
