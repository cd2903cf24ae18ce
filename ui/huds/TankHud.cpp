/*
 * Connects the HUD controls of aquariums and nurseries with the place on show. Bind wraps that
 * place in an encapsulation, kept in tank_, and in aquarium_ too if it is an aquarium, sets up the
 * edit toggles where the HUD has them, then lets the subclass configure its controls in BindTank.
 * The logic built by Of and SwitchOf reads these pointers or the game again at each call, so a
 * control used after Free finds null and does nothing.
 */
#include "ui/huds/TankHud.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/core/GameBase.h"
#include "game/modes/GameSettingsBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/huds/HudControl.h"

namespace kt7 {

using Icons = IconTypesV2;
using enum GameUIModes;

void HudAquariumCommon::Describe(platform::Fields<HudAquariumCommon>& fields) {
    fields("ToggleEditCreatures", &HudAquariumCommon::ToggleEditCreatures);
    fields("ToggleEditDeco", &HudAquariumCommon::ToggleEditDeco);
    fields("ToggleEditGravel", &HudAquariumCommon::ToggleEditGravel);
    fields("ToggleEditBackground", &HudAquariumCommon::ToggleEditBackground);
    fields("ToggleEditScattered", &HudAquariumCommon::ToggleEditScattered);
    fields("ToggleEditLight", &HudAquariumCommon::ToggleEditLight);
}

void HudAquariumCommon::Reconfigure(const Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>, GameUIModes>& toggleOf,
                                    bool isRound) {
    ToggleEditCreatures->Reconfigure(Icons::Fish, "hud.fish", toggleOf(AquariumEditCreatures));
    ToggleEditDeco->Reconfigure(Icons::DecorationTypePlant, "hud.decorate", toggleOf(AquariumEditDeco));
    ToggleEditGravel->Reconfigure(Icons::Gravel, "hud.gravel", toggleOf(AquariumEditGravel));
    ToggleEditBackground->Reconfigure(Icons::Background, "hud.backdrop", toggleOf(AquariumEditBackground));
    ToggleEditScattered->Reconfigure(Icons::Scattered, "window.buyscattered.header", toggleOf(AquariumEditScattered));
    ToggleEditLight->Reconfigure(Icons::Light, "hud.light", toggleOf(AquariumEditLight));
    // SetShown is called for both shapes, so that a toggle hidden for a round aquarium comes back
    // when a rectangular one is bound. A round one keeps three toggles: creatures, gravel and
    // light.
    for (HudToggle* const needsWalls : {ToggleEditDeco.Get(), ToggleEditBackground.Get(), ToggleEditScattered.Get()})
        needsWalls->SetShown(!isRound);
}

void HudAquariumCommon::ShowLocks(GameBase& game) {
    ToggleEditScattered->ExplainLock(game, ILogicSkillTypes::FeatureScattered);
    ToggleEditLight->ExplainLock(game, ILogicSkillTypes::FeatureLights);
}

TankHud::~TankHud() = default;

void TankHud::Describe(platform::Fields<TankHud>& fields) { fields("Commons", &TankHud::Commons).Optional(); }

void TankHud::Bind(const std::shared_ptr<ContainerBase>& place) {
    tank_ = EditNurseryOrAquariumEncapsulation::Create(place);
    // Points to the same object as tank_ and shares its ownership; null if tank_ is null or of
    // another type.
    aquarium_ = std::dynamic_pointer_cast<EditAquariumEncapsulation>(tank_);
    // Without a tank BindTank isn't called, so subclasses may rely on ShownTank there, but on
    // ShownAquarium only if the place is an aquarium.
    if (!tank_) return;
    if (Commons) {
        Commons->Reconfigure(Fn(this, [this](GameUIModes mode) { return ToggleOf(mode); }), IsRound());
        Commons->ShowLocks(*Game());
    }
    BindTank();
}

// Buttons made by Of can't run from here on, as their conditions test these two pointers.
void TankHud::Free() {
    aquarium_ = nullptr;
    tank_ = nullptr;
}

IContainerWithCreatures* TankHud::Creatures() const { return dynamic_cast<IContainerWithCreatures*>(Place().get()); }

// False also for a place that isn't an Aquarium, or for none, as the cast then gives null.
bool TankHud::IsRound() const {
    auto* const shown = dynamic_cast<Aquarium*>(Place().get());
    return shown && !AquariumTypeExtensions::IsRect(shown->AquariumPrototype()->AquariumType());
}

ButtonEncapsulationV2Callbacks TankHud::Of(void (*run)(AquariumFacade& tank, const IUIContext& ui),
                                           bool (*can)(AquariumFacade& tank)) {
    return Operation(Fn(this,
                        [this, run] {
                            // The local copy keeps the encapsulation alive until run returns, even
                            // if run leads to Free, which clears aquarium_.
                            if (const auto shown = aquarium_) run(*shown, *UIContext());
                        }),
                     Fn(this, [this, can] { return aquarium_ && can(*aquarium_); }));
}

// A captureless lambda converts only to a pointer with its own parameter types, so the facade it
// names selects the overload. This one also serves tanks that aren't aquariums.
ButtonEncapsulationV2Callbacks TankHud::Of(void (*run)(TankFacade& tank, const IUIContext& ui),
                                           bool (*can)(TankFacade& tank)) {
    return Operation(Fn(this,
                        [this, run] {
                            if (const auto shown = tank_) run(*shown, *UIContext());
                        }),
                     Fn(this, [this, can] { return tank_ && can(*tank_); }));
}

namespace {

// A toggle for one of the game's settings. Looks up the setting at each call, so that it keeps no game alive.
class SettingSwitch final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    SettingSwitch(Func<IToggleEncapsulationV2Callbacks*> setting, Action<> onChanged,
                  const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(true, context),
          setting_(std::move(setting)),
          onChanged_(std::move(onChanged)) {}

    bool Get() override {
        IToggleEncapsulationV2Callbacks* const setting = setting_();
        return setting && setting->Get();
    }
    // InvokeOnChanged and onChanged_ run only after the setting has accepted the value. If it
    // refuses, or if there is no setting, the result is false and nobody is notified.
    bool SetAndReturnIfSet(bool value) override {
        IToggleEncapsulationV2Callbacks* const setting = setting_();
        if (!setting || !setting->SetAndReturnIfSet(value)) return false;
        InvokeOnChanged(value);
        onChanged_();
        return true;
    }

private:
    const Func<IToggleEncapsulationV2Callbacks*> setting_;
    const Action<> onChanged_;
};

} // namespace

std::shared_ptr<IToggleEncapsulationV2Callbacks>
TankHud::SwitchOf(IToggleEncapsulationV2Callbacks& (GameSettingsBase::*setting)(), const Action<>& onChanged) {
    return std::make_shared<SettingSwitch>(Fn(this,
                                              [this, setting]() -> IToggleEncapsulationV2Callbacks* {
                                                  // The setting belongs to the current game, so its
                                                  // address is taken afresh at each call. Without a
                                                  // game the switch gets null, reads as off and
                                                  // refuses changes.
                                                  return Game() ? &(Game()->SettingsBase().*setting)() : nullptr;
                                              }),
                                           onChanged, UIContext()->ObservableObjectContext());
}

bool TankHud::IsTimeWarpAdvised() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    IContainerWithCreatures* const creatures = Creatures();
    // Without a tutorial manager, highlights count as allowed.
    if (!creatures || (tutorial && !tutorial->ShowHighlights())) return false;
    const MaturityStatesAmounts amounts = creatures->GetCurrentCreatureMaturityStatesAmountsConsideringGrowableOnly();
    // Nothing is left to grow once all creatures are in the state that counts here: adult in an
    // aquarium, juvenile elsewhere. With 5 growable creatures in an aquarium, 3 of them adults, 5
    // == 3 fails and the check goes on; with 5 adults, or no growable creatures (0 == 0), there is
    // no advice.
    if (amounts.AmountAny == (aquarium_ ? amounts.AmountAdult : amounts.AmountJuvenile)) return false;
    IAdManager* const adverts = UIContext()->AdManager();
    return Game()->FreeTimeWarpsLeft().Get() > 0 ||
           (adverts && IAdManagerExentensions::MightBeAvailable(adverts->HasRewardedAd().Get()));
}

void TankHud::ConfigureTimeWarp(HudButton& button) {
    button.Reconfigure(Icons::TimeWarp, "hud.timewarp",
                       Of([](TankFacade& tank, const IUIContext& ui) { tank.ShowTimeWarpUI(ui); },
                          [](TankFacade& tank) { return tank.CanShowTimeWarpUI(); }));
    // The advice depends on creatures, tutorial, free time warps and adverts together, so it is
    // polled as one value instead of following each source.
    Follow(Polled<bool>(Fn(this, [this] { return IsTimeWarpAdvised(); }), UIContext()->ObservableObjectContext()),
           Fn(&button, [&button](bool advised) { button.SetHighlighted(advised); }));
}

void TankHud::ConfigureHiding(HudButton& button) {
    IUIModeDisplayState& state = Session().UIModeDisplayState();
    button.Reconfigure(Icons::View, "hud.hide",
                       Operation(Fn([&state] { state.Request(GameUIModeDisplayStates::PartiallyHidden); }),
                                 Fn([&state] { return state.CanRequest(GameUIModeDisplayStates::PartiallyHidden); })));
}

// Call it only while an aquarium is shown, since the count comes from aquarium_, which is null for
// other tanks.
void TankHud::ConfigureFeeding(HudToggle& toggle) {
    toggle.Reconfigure(Icons::Eat, "hud.feed", Session().UIMode().GetNewToggleEncapsulationCallbackFeedModeV2(),
                       GradientStylesV2::GreenButton);
    Follow(aquarium_->GetNewCreatureCountConsideredAsHungryObservable(),
           Fn(&toggle, [&toggle](int count) { toggle.ShowCount(count); }));
}

} // namespace kt7
