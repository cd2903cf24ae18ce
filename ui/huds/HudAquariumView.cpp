/*
 * Sets up the controls for looking at an aquarium or a nursery and keeps them in step with mode,
 * creatures and water. BindTank configures the controls and registers listeners, which run once
 * immediately and then after each change. In an aquarium, mode changes pass through OnModeChanged
 * to OnCreaturesChanged, which decides about the markers, while a tap stores a creature whose name
 * OnFrame moves along with it. The callbacks look up the shown tank when they run instead of
 * capturing it, so that hidden HUDs keep no tank alive.
 */
#include "ui/huds/HudAquariumView.h"

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ScreenPosition.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/WaterTypes.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameSettingsBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/huds/ChosenMark.h"
#include "ui/huds/CreatureMarkers.h"
#include "ui/huds/HudControl.h"
#include "ui/huds/HudFold.h"
#include "ui/widgets/displays/ProgressSpecifications.h"

#include <algorithm>

namespace kt7 {

using Icons = IconTypesV2;
using enum GameUIModes;

// Links each field name to its member, after the fields of the base class. The code below uses
// these references without checking them for null.
void HudAquariumView::Describe(platform::Fields<HudAquariumView>& fields) {
    fields.Base<TankHud>();
    fields("ToggleEditCreatures", &HudAquariumView::ToggleEditCreatures);
    fields("ToggleEditDeco", &HudAquariumView::ToggleEditDeco);
    fields("ButtonPhoto", &HudAquariumView::ButtonPhoto);
    fields("ButtonChangeWater", &HudAquariumView::ButtonChangeWater);
    fields("ToggleFeedMode", &HudAquariumView::ToggleFeedMode);
    fields("More", &HudAquariumView::More);
    fields("ButtonTimeWarp", &HudAquariumView::ButtonTimeWarp);
    fields("Toggle2D", &HudAquariumView::Toggle2D);
    fields("ToggleDayNight", &HudAquariumView::ToggleDayNight);
    fields("ToggleKnockMode", &HudAquariumView::ToggleKnockMode);
    fields("ButtonHide", &HudAquariumView::ButtonHide);
    fields("ToggleShowDetailsFeedMode", &HudAquariumView::ToggleShowDetailsFeedMode);
    fields("Markers", &HudAquariumView::Markers);
    fields("Touched", &HudAquariumView::Touched);
}

// Splits the controls into two groups. Those for looking are configured for any aquarium; those
// that change the tank or its creatures are hidden and left unconfigured unless the aquarium's use
// case is the standard one.
void HudAquariumView::BindTank() {
    if (!ShownAquarium()) return;
    const auto shown = std::dynamic_pointer_cast<Aquarium>(Place());
    const bool isOwn = IGfxGameExtensions::IsStandard(shown->UseCase());
    for (HudControl* const control :
         std::initializer_list<HudControl*>{ToggleEditCreatures.Get(), ButtonChangeWater.Get(), ToggleFeedMode.Get(),
                                            ButtonTimeWarp.Get(), ToggleKnockMode.Get()})
        control->SetShown(isOwn);
    // Decorating has one more condition than the other controls of an own tank: the tank must not
    // be round.
    ToggleEditDeco->SetShown(isOwn && !IsRound());

    ButtonPhoto->Reconfigure(Icons::Photo, "hud.photo",
                             Of([](AquariumFacade& tank, const IUIContext& ui) { tank.TakePhotoWithUIIntegration(ui); },
                                [](AquariumFacade& tank) { return tank.CanTakePhoto(); }));
    More->Reconfigure();
    Toggle2D->Reconfigure(Icons::ThreeD, "hud.around",
                          Session().GfxDisplayMode().GetNewToggleEncapsulationV2Callback());
    ToggleDayNight->Reconfigure(Icons::Moon, "hud.night",
                                Session().LightingMode().GetNewToggleEncapsulationCallbackNightModeV2());
    ConfigureHiding(*ButtonHide);
    // Calls OnModeChanged immediately as well, so More, the details toggle and the markers match
    // the current mode from the start.
    Follow(Session().UIMode().Mode(), Fn(this, [this](GameUIModes) { OnModeChanged(); }));
    // The controls configured from here on belong to an own tank. For another one they have been
    // hidden above.
    if (!isOwn) return;

    ToggleEditCreatures->Reconfigure(Icons::Fish, "hud.fish", ToggleOf(AquariumEditCreatures),
                                     GradientStylesV2::BlueButton);
    ToggleEditDeco->Reconfigure(Icons::DecorationTypePlant, "hud.decorate", ToggleOf(AquariumEditDeco),
                                GradientStylesV2::BlueButton);
    ConfigureFeeding(*ToggleFeedMode);
    ConfigureTimeWarp(*ButtonTimeWarp);
    ToggleKnockMode->Reconfigure(Icons::Knock, "hud.knock",
                                 Session().UIMode().GetNewToggleEncapsulationCallbackKnockModeV2());
    // The button needs both conditions: the tank must permit a change, and its water state must
    // allow one. The listener below explains a refusal that comes from the water state.
    ButtonChangeWater->Reconfigure(
        Icons::WaterChange, "hud.water",
        Of([](AquariumFacade& tank, const IUIContext& ui) { tank.ChangeWaterWithUIIntegration(ui); },
           [](AquariumFacade& tank) {
               return tank.CanChangeWater() &&
                      WaterChangeableStateExtensions::AllowChange(tank.WaterChangeableState().Get());
           }));
    Follow(shown->WaterChangeableState(), Fn(this, [this](WaterChangeableStates state) {
               ButtonChangeWater->SetHighlighted(WaterChangeableStateExtensions::ShowIndicator(state));
               // Runs when the player taps the covered button, so the message uses the seconds
               // left at that moment. It captures only the HUD and asks for the place anew, which
               // keeps the aquarium from being held.
               const auto why = Fn(this, [this]() -> std::shared_ptr<const IString> {
                   auto& tank = dynamic_cast<Aquarium&>(*Place());
                   return Texts().GetWaterChangedMessage(tank.WaterChangeNeededInSeconds().Get());
               });
               // While a change is allowed, an empty function uncovers the button so that taps
               // reach it. Otherwise the cover takes the tap and shows the message.
               ButtonChangeWater->Explain(
                   WaterChangeableStateExtensions::AllowChange(state) ? Func<std::shared_ptr<const IString>>() : why);
               // Updates the buttons now. OnFrame refreshes one operation per frame, so this
               // button might otherwise lag behind its cover for some frames.
               Recalculate();
           }));
    // OnCreaturesChanged is passed along because the markers depend on this setting as well as on
    // the mode.
    ToggleShowDetailsFeedMode->Reconfigure(
        Icons::Info, "hud.details",
        SwitchOf(&GameSettingsBase::ToggleShowProgressFeedCreaturesEncapsulationCallbacksV2,
                 Fn(this, [this] { OnCreaturesChanged(); })));
    Follow(shown->Creatures(), Fn(this, [this] { OnCreaturesChanged(); }));
}

// Clears what refers to creatures of the tank being left. The base class is freed last, after this
// class has finished with its own controls.
void HudAquariumView::Free() {
    Markers->Clear();
    Touched->Hide();
    touched_.reset();
    TankHud::Free();
}

bool HudAquariumView::IsMode(GameUIModes mode) { return Session().UIMode().Mode().Get() == mode; }

void HudAquariumView::BeforeBack() {
    // Feeding and knocking are modes within this HUD, so they are ended in favour of the plain
    // view before going back continues.
    if (IsMode(AquariumFeed) || IsMode(AquariumKnock)) Session().UIMode().Request(AquariumView);
}

bool HudAquariumView::HandleTap(platform::Vector2 position) {
    // Taps select a creature only in the plain view. In another mode, or without an aquarium,
    // `shown` is null, the tap counts as unhandled and the previous choice is dropped.
    auto* const shown = IsMode(AquariumView) ? dynamic_cast<Aquarium*>(Place().get()) : nullptr;
    auto* const creature = shown ? dynamic_cast<Creature*>(shown->GetCreature(position)) : nullptr;
    // A weak pointer lets the creature disappear, for example when it is removed, while its name
    // is on the screen. A tap that misses stores an empty pointer, and the next frame hides the
    // name. Tapping a creature again restarts the reading time below.
    touched_ = creature ? std::weak_ptr(Hold(creature)) : std::weak_ptr<Creature>();
    touchedAt_ = DateTimeReplacement::SecondsSinceStartup();
    if (creature) Touched->ShowName(AsDirectString(creature->GivenName()));
    return creature != nullptr;
}

void HudAquariumView::OnFrame() {
    TankHud::OnFrame();
    constexpr double SecondsToRead = 2.5;
    const std::shared_ptr<Creature> creature = touched_.lock();
    // Covers three cases: nothing was tapped, the time has run out, or the creature no longer
    // exists.
    if (!creature) return Touched->Hide();
    Touched->Follow(creature->GetScreenPosition(), false);
    // For a tap at 10.0 seconds, the name follows the creature until 12.5. The first frame after
    // that still moves the name but resets the pointer, and the frame after it hides the name.
    if (DateTimeReplacement::SecondsSinceStartup() > touchedAt_ + SecondsToRead) touched_.reset();
}

void HudAquariumView::OnModeChanged() {
    const bool feeds = IsMode(AquariumFeed);
    // More and the details toggle take turns: one is shown exactly when the other is not, apart
    // from what the tutorial still hides.
    More->SetShown(!feeds);
    ToggleShowDetailsFeedMode->SetShown(feeds);
    // Needed because markers appear only while feeding. Without this call, entering or leaving
    // that mode would leave them as they were until the creatures change.
    OnCreaturesChanged();
}

void HudAquariumView::OnCreaturesChanged() {
    auto* const shown = dynamic_cast<Aquarium*>(Place().get());
    // While the HUD is hidden, Place() is null and the cast yields null.
    if (!shown) return;
    const auto& creatures = shown->Creatures().TheItems();
    ToggleEditCreatures->SetHighlighted(creatures.Count() == 0); // it leads to where creatures are added
    // Markers need both the feeding mode and the player's setting. If either is missing, markers
    // from an earlier call are removed.
    if (!IsMode(AquariumFeed) || !Game()->SettingsBase().ShowProgressFeedCreatures()) return Markers->Clear();
    // Gives the markers the creatures, a function for the progress display and a test for hunger,
    // so hunger can be asked again later without a change in the list.
    Markers->Show(
        creatures.AsVector(),
        Fn(this, [this](Creature& creature) { return ProgressSpecifications::Feedable(*UIContext(), creature, true); }),
        Fn([](Creature& creature) { return creature.ConsideredAsHungry(); }));
}

// Creatures other than fish are fed by a tap. Returns whether only such creatures are hungry or, if no creature is
// hungry, whether only such creatures live in the tank.
bool HudAquariumView::OnlyOthersThanFishEat() {
    bool hasFish = false, hasOthers = false, othersAreHungry = false;
    for (const auto& creature : dynamic_cast<Aquarium&>(*Place()).Creatures().TheItems()) {
        const bool isHungry = creature->ConsideredAsHungry();
        const bool isFish = creature->CreaturePrototype().CreatureType() == ILogicCreaturePrototypeTypes::Fish;
        // One hungry fish settles the answer, whatever the other creatures need.
        if (isFish && isHungry) return false;
        (isFish ? hasFish : hasOthers) = true;
        othersAreHungry |= isHungry;
    }
    // A fed fish and a hungry creature of another type give true. If both are fed, the result is
    // false, as hasFish is set. Fed creatures of other types alone give true, and an empty tank
    // gives false.
    return othersAreHungry || (hasOthers && !hasFish);
}

std::string_view HudAquariumView::Advice() {
    if (!ShownAquarium()) return {};
    if (IsMode(AquariumFeed)) return OnlyOthersThanFishEat() ? "hud.advice.feed" : "tutorial.feedmode.text1";
    if (IsMode(AquariumKnock)) return "hints.general.39";
    // An empty tank is mentioned only while the toggle for editing creatures is visible. In a tank
    // of another use case, or before the tutorial has explained the toggle, the player couldn't
    // follow the advice.
    const bool isEmpty = ToggleEditCreatures->Owner().Active() && ShownTank()->Creatures().Count() == 0;
    return isEmpty ? "window.creaturesinaquarium.empty" : std::string_view();
}

void HudNurseryDefault::Describe(platform::Fields<HudNurseryDefault>& fields) {
    fields.Base<TankHud>();
    fields("ToggleEditCreatures", &HudNurseryDefault::ToggleEditCreatures);
    fields("ButtonTimeWarp", &HudNurseryDefault::ButtonTimeWarp);
    fields("ButtonToTank", &HudNurseryDefault::ButtonToTank);
    fields("More", &HudNurseryDefault::More);
    fields("ButtonFilters", &HudNurseryDefault::ButtonFilters);
    fields("Toggle2D", &HudNurseryDefault::Toggle2D);
    fields("ButtonHide", &HudNurseryDefault::ButtonHide);
}

void HudNurseryDefault::BindTank() {
    ToggleEditCreatures->Reconfigure(Icons::Fish, "hud.fish", ToggleOf(NurseryEditCreatures),
                                     GradientStylesV2::BlueButton);
    ConfigureTimeWarp(*ButtonTimeWarp);
    // Without a permission function this button is enabled at all times, so GoToTank itself
    // handles the case of no aquarium.
    ButtonToTank->Reconfigure(Icons::Aquarium, "hud.totank", Operation(Fn(this, [this] { GoToTank(); })),
                              GradientStylesV2::BlueButton);
    // Swaps two buttons: an empty nursery offers the way to an aquarium, if there is one, and a
    // populated nursery offers the time warp.
    Follow(Creatures()->Creatures(), Fn(this, [this] {
               const bool isEmpty = ShownTank()->Creatures().Count() == 0;
               ButtonToTank->SetShown(isEmpty && Game()->Aquariums().Count() > 0);
               ButtonTimeWarp->SetShown(!isEmpty);
           }));
    More->Reconfigure();
    ButtonFilters->Reconfigure(Icons::Filter, "hud.filters",
                               Of([](TankFacade& tank, const IUIContext& ui) { tank.ShowEquipmentFiltersUI(ui); },
                                  [](TankFacade& tank) { return tank.CanShowEquipmentFiltersUI(); }));
    Follow(ShownTank()->GetNewCanBuyNextEquipmentFilterLevelObservable(),
           Fn(this, [this](const Result<BuyResults>& next) {
               // Success is tested first, so the value is read only from a successful result.
               // Otherwise the count becomes 0, which hides the badge.
               const bool sells = next.Success() && BuyResultExtensions::TreatAsSuccessInUI(next.Value());
               ButtonFilters->ShowCount(sells ? ShownTank()->EquipmentFilterLevelsBuyableCount() : 0);
           }));
    Toggle2D->Reconfigure(Icons::ThreeD, "hud.around",
                          Session().GfxDisplayMode().GetNewToggleEncapsulationV2Callback());
    ConfigureHiding(*ButtonHide);
}

// Opens the aquarium with the most adult creatures, in the mode for editing creatures.
void HudNurseryDefault::GoToTank() {
    // Keeps the game alive to the end of the method, even if changing the place makes this HUD
    // release its own pointer.
    const auto held = Hold(Game());
    const auto tanks = held->Aquariums().Items().ToArray();
    const auto grown = [](const auto& tank) { return tank->GetCurrentCreatureMaturityStatesAmounts().AmountAdult; };
    // With 2, 5 and 5 adults the second tank wins, as max_element returns the first of equal
    // maxima. If no tank has adults, the first tank is taken.
    const auto best = std::ranges::max_element(tanks, {}, grown);
    // There is no aquarium to go to; dereferencing `best` would be invalid.
    if (best == tanks.end()) return;
    IUIMode& modes = Session().UIMode();
    (*best)->WorkOnContainer();
    // Comes after the change of place, because the requested mode is one for aquariums.
    modes.Request(AquariumEditCreatures);
}

std::string_view HudNurseryDefault::Advice() {
    // ShownTank() is tested first, so without a tank there is no advice.
    const bool isEmpty = ShownTank() && ShownTank()->Creatures().Count() == 0;
    return isEmpty ? "window.creaturesinnursery.empty" : std::string_view();
}

} // namespace kt7
