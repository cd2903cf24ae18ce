/*
 * Sets up the buttons for an aquarium or a nursery and hides itself over any other place.
 * Reconfigure first lets go of the previous tank, wraps the new one and fills what both kinds
 * share; ShowAquarium adds the rest and subscribes to water and hunger. Buttons made by
 * OperationOf read the tank from a member when they are used, so they follow whatever is shown.
 * The line of advice is not driven by events: OnFrame works it out each time and touches the
 * widgets only when it changes.
 */
#include "ui/huds/TankControls.h"

#include "contracts/items/WaterTypes.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "core/collections/ExtendedList.h"
#include "core/observables/IObservableObject.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <utility>

namespace kt7 {

using Icons = IconTypesV2;
using enum GradientStylesV2;

void TankControls::Describe(platform::Fields<TankControls>& fields) {
    fields("ThreeD", &TankControls::ThreeD);
    fields("Night", &TankControls::Night);
    fields("Photo", &TankControls::Photo);
    fields("TimeWarp", &TankControls::TimeWarp);
    fields("Creatures", &TankControls::Creatures);
    fields("Decorations", &TankControls::Decorations);
    fields("Knock", &TankControls::Knock);
    fields("Water", &TankControls::Water);
    fields("Feed", &TankControls::Feed);
    fields("Advice", &TankControls::Advice);
    fields("AdviceText", &TankControls::AdviceText);
}

// Unlistens before it drops the pointers, since the observables are reached through them. Safe to
// repeat: with no tank both checks fail, which is also the case at the first Reconfigure.
void TankControls::Free() {
    if (hungry_) hungry_->Unlisten(Bind<&TankControls::OnHungryChanged>(this));
    if (aquarium_) aquarium_->WaterChangeableState().Unlisten(Bind<&TankControls::OnWaterChanged>(this));
    hungry_ = nullptr;
    aquarium_ = nullptr;
    shown_ = nullptr;
}

// A button outlives the tank that it was made for: it asks which one is shown.
template <class TTank>
std::shared_ptr<OperationWithMethodAndPermission<>>
TankControls::OperationOf(std::shared_ptr<TTank> TankControls::*tank, void (*run)(TTank&, const IUIContext&),
                          bool (*can)(TTank&)) {
    // Both lambdas hold a pointer to a member of this class, not a tank. With no tank in that
    // member, a press does nothing and the permission is false.
    return std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this,
           [this, tank, run] {
               // The copy keeps the tank alive while it runs, even if the action leads to a
               // Reconfigure that clears the member.
               if (const std::shared_ptr<TTank> now = this->*tank) run(*now, *UIContext());
           }),
        Fn(this, [this, tank, can] { return this->*tank && can(*(this->*tank)); }));
}

void TankControls::Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull) {
    Free();
    // Null for a place that is neither aquarium nor nursery; the controls then hide and keep no
    // tank.
    shown_ = EditNurseryOrAquariumEncapsulation::Create(containerOrNull);
    Owner().SetActive(shown_ != nullptr);
    if (!shown_) return;
    const IUIContext& ui = *UIContext();
    // New ones each time: what is permitted depends on the tank.
    ThreeD->Reconfigure(Icons::ThreeD, "hud.view3d",
                        ui.SessionManager()->UIData().GfxDisplayMode().GetNewToggleEncapsulationV2Callback());
    using Tank = EditNurseryOrAquariumEncapsulation;
    TimeWarp->Reconfigure(Icons::TimeWarp, "hud.timewarp",
                          OperationOf<Tank>(
                              &TankControls::shown_, [](Tank& tank, const IUIContext& to) { tank.ShowTimeWarpUI(to); },
                              [](Tank& tank) { return tank.CanShowTimeWarpUI(); })
                              ->AsButtonEncapsulationV2Callbacks(ui));
    // Null for a nursery, and the test for everything below that only an aquarium has.
    aquarium_ = std::dynamic_pointer_cast<EditAquariumEncapsulation>(shown_);
    // Switched in both directions, because the same controls serve a nursery after an aquarium and
    // the other way round. The 3D view, time warp and creatures are left out, as both kinds have
    // them.
    for (HudControl* const control :
         {Night.Get(), Photo.Get(), Decorations.Get(), Knock.Get(), Water.Get(), Feed.Get()})
        control->Owner().SetActive(aquarium_ != nullptr);
    if (aquarium_) return ShowAquarium();
    // A nursery opens its own list of creatures and always permits it; ShowAquarium gives the same
    // button the window for adding one.
    Creatures->Reconfigure(Icons::Fish, "general.creatures",
                           OperationOf<Tank>(
                               &TankControls::shown_,
                               [](Tank& tank, const IUIContext& to) { tank.ShowCreaturesUI(to); },
                               [](Tank&) { return true; })
                               ->AsButtonEncapsulationV2Callbacks(ui),
                           GreenButton);
}

// Needs aquarium_ to be set. The toggles for night, knocking and feeding work on the session's
// modes, while photo and water act on the tank itself and ask it for permission.
void TankControls::ShowAquarium() {
    using Tank = EditAquariumEncapsulation;
    const IUIContext& ui = *UIContext();
    IGameSessionManagerIUIData& session = ui.SessionManager()->UIData();
    const auto open = [&ui](void (*show)(IUIManager&)) {
        return ButtonEncapsulationV2Callbacks(Fn([&ui, show] { show(*ui.UIManager()); }), true);
    };
    Creatures->Reconfigure(Icons::Fish, "general.creatures", open([](IUIManager& to) { to.ShowAddCreature(); }),
                           GreenButton);
    Decorations->Reconfigure(Icons::Deco, "general.decorations", open([](IUIManager& to) { to.ShowAddDecoration(); }),
                             GreenButton);
    Night->Reconfigure(Icons::Moon, "hud.night", session.LightingMode().GetNewToggleEncapsulationCallbackNightModeV2());
    Photo->Reconfigure(Icons::Photo, "hud.photo",
                       OperationOf<Tank>(
                           &TankControls::aquarium_,
                           [](Tank& tank, const IUIContext& to) { tank.TakePhotoWithUIIntegration(to); },
                           [](Tank& tank) { return tank.CanTakePhoto(); })
                           ->AsButtonEncapsulationV2Callbacks(ui));
    Knock->Reconfigure(Icons::Knock, "hud.knock", session.UIMode().GetNewToggleEncapsulationCallbackKnockModeV2());
    Feed->Reconfigure(Icons::Eat, "hud.feed", session.UIMode().GetNewToggleEncapsulationCallbackFeedModeV2());
    // Kept as a member, unlike the other operations, because its permission has to be worked out
    // again when the state of the water changes.
    changeWater_ = OperationOf<Tank>(
        &TankControls::aquarium_, [](Tank& tank, const IUIContext& to) { tank.ChangeWaterWithUIIntegration(to); },
        [](Tank& tank) {
            // Both must agree: the tank itself, and the present state of its water.
            return tank.CanChangeWater() &&
                   WaterChangeableStateExtensions::AllowChange(tank.WaterChangeableState().Get());
        });
    Water->Reconfigure(Icons::WaterChange, "hud.water", changeWater_->AsButtonEncapsulationV2Callbacks(ui), BlueButton);
    // Only after changeWater_ is set, as OnWaterChanged uses it without a check.
    aquarium_->WaterChangeableState().Listen(Bind<&TankControls::OnWaterChanged>(this), true);
    // Stored so that Free can unlisten from this very object; the getter hands out a new one.
    hungry_ = aquarium_->GetNewCreatureCountConsideredAsHungryObservable();
    hungry_->Listen(Bind<&TankControls::OnHungryChanged>(this), true);
}

// Returns the id of a phrase, or an empty one for no advice. A feed or knock mode goes first, so
// an empty aquarium in feed mode shows the feeding phrase, and the hint about missing creatures
// returns when the mode ends. The ids are literals, so the views stay valid in advised_.
std::string_view TankControls::AdviceNow() {
    switch (UIContext()->SessionManager()->UIData().UIMode().Mode().Get()) {
    case GameUIModes::AquariumFeed: return "tutorial.feedmode.text1";
    case GameUIModes::AquariumKnock: return "hints.general.39";
    default: break;
    }
    if (!shown_ || shown_->Creatures().Count() > 0) return "";
    return aquarium_ ? "window.creaturesinaquarium.empty" : "window.creaturesinnursery.empty";
}

void TankControls::OnFrame() {
    const std::string_view now = AdviceNow();
    // Stores the new id and compares the old one with it in a single step, so a phrase is looked
    // up once per change and not in every frame.
    if (std::exchange(advised_, now) == now) return;
    Advice->SetActive(!now.empty());
    if (!now.empty()) AdviceText->Reconfigure(UIContext()->LidManager()->GetLocalizedString(now));
}

void TankControls::OnHungryChanged(int count) { Feed->ShowCount(count); }
// The state itself is not needed here: the permission reads it from the tank again.
void TankControls::OnWaterChanged(WaterChangeableStates) { changeWater_->Recalculate(); }

} // namespace kt7
