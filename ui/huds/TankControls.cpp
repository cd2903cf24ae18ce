#include "ui/huds/TankControls.h"

#include "contracts/items/WaterTypes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "core/observables/IObservableObject.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/huds/HudControl.h"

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
}

void TankControls::Free() {
    if (hungry_) hungry_->Unlisten(Bind<&TankControls::OnHungryChanged>(this));
    if (aquarium_) aquarium_->WaterChangeableState().Unlisten(Bind<&TankControls::OnWaterChanged>(this));
    hungry_ = nullptr;
    aquarium_ = nullptr;
    shown_ = nullptr;
}

void TankControls::Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull) {
    Free();
    shown_ = EditNurseryOrAquariumEncapsulation::Create(containerOrNull);
    Owner().SetActive(shown_ != nullptr);
    if (!shown_) return;
    const IUIContext& ui = *UIContext();
    const auto button = [&ui, shown = shown_](auto operation, auto permission) {
        return std::make_shared<OperationWithMethodAndPermission<>>(Fn([=, &ui] { operation(*shown, ui); }),
                                                                    Fn([=] { return permission(*shown); }))
            ->AsButtonEncapsulationV2Callbacks(ui);
    };
    // New ones each time: what is permitted depends on the tank.
    ThreeD->Reconfigure(Icons::ThreeD, "hud.view3d",
                        ui.SessionManager()->UIData().GfxDisplayMode().GetNewToggleEncapsulationV2Callback());
    TimeWarp->Reconfigure(Icons::TimeWarp, "window.timewarp.header",
                          button([](auto& tank, const IUIContext& context) { tank.ShowTimeWarpUI(context); },
                                 [](auto& tank) { return tank.CanShowTimeWarpUI(); }));
    aquarium_ = std::dynamic_pointer_cast<EditAquariumEncapsulation>(shown_);
    for (HudControl* const control :
         {Night.Get(), Photo.Get(), Decorations.Get(), Knock.Get(), Water.Get(), Feed.Get()})
        control->Owner().SetActive(aquarium_ != nullptr);
    if (aquarium_) return ShowAquarium(aquarium_);
    Creatures->Reconfigure(Icons::Fish, "general.creatures",
                           button([](auto& tank, const IUIContext& context) { tank.ShowCreaturesUI(context); },
                                  [](auto&) { return true; }),
                           GreenButton);
}

void TankControls::ShowAquarium(const std::shared_ptr<EditAquariumEncapsulation>& aquarium) {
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
                       ButtonEncapsulationV2Callbacks(Fn([&ui, aquarium] {
                                                          if (aquarium->CanTakePhoto())
                                                              aquarium->TakePhotoWithUIIntegration(ui);
                                                      }),
                                                      aquarium->CanTakePhoto()));
    Knock->Reconfigure(Icons::Knock, "hud.knock", session.UIMode().GetNewToggleEncapsulationCallbackKnockModeV2());
    Feed->Reconfigure(Icons::Eat, "hud.feed", session.UIMode().GetNewToggleEncapsulationCallbackFeedModeV2());
    changeWater_ = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn([&ui, aquarium] { aquarium->ChangeWaterWithUIIntegration(ui); }), Fn([aquarium] {
            return aquarium->CanChangeWater() &&
                   WaterChangeableStateExtensions::AllowChange(aquarium->WaterChangeableState().Get());
        }));
    Water->Reconfigure(Icons::WaterChange, "hud.water", changeWater_->AsButtonEncapsulationV2Callbacks(ui), BlueButton);
    aquarium->WaterChangeableState().Listen(Bind<&TankControls::OnWaterChanged>(this), true);
    hungry_ = aquarium->GetNewCreatureCountConsideredAsHungryObservable();
    hungry_->Listen(Bind<&TankControls::OnHungryChanged>(this), true);
}

void TankControls::OnHungryChanged(int count) { Feed->ShowCount(count); }
void TankControls::OnWaterChanged(WaterChangeableStates) { changeWater_->Recalculate(); }

} // namespace kt7
