/*
 * Ties listeners and buttons to one shown place and lets go of them when the HUD is hidden. Show
 * drops what belonged to the previous place, stores the new one, then has Bind in the derived
 * class set up the controls. Follow and Operation record their work in followed_ and operations_,
 * which Release ends and empties. Meanwhile OnFrame refreshes buttons and controls in turn and
 * reports when the last window has closed.
 */
#include "ui/huds/Hud.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/HudTypes.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"
#include "ui/huds/HudControl.h"

#include <utility>

namespace kt7 {

Hud::~Hud() = default;

IGameSessionManagerIUIData& Hud::Session() { return UIContext()->SessionManager()->UIData(); }
IUIManager& Hud::Windows() { return *UIContext()->UIManager(); }
ILidManager& Hud::Texts() { return *UIContext()->LidManager(); }

void Hud::Show(const std::shared_ptr<ContainerBase>& place) {
    Release();
    place_ = place;
    // Must be set before Bind, because Follow ties observables passed by reference to game_.
    game_ = Hold(&place->Game());
    Owner().SetActive(true);
    Bind(place);
    if (controls_.empty()) controls_ = Owner().GetAllInChildren<HudControl>(true);
    for (HudControl* const control : controls_) control->FollowTutorial();
}

void Hud::Hide() {
    Release();
    Owner().SetActive(false);
}

void Hud::Release() {
    // The list is emptied before the calls, so ending a listener can't change the vector being
    // walked. Free comes next because it may still need place_.
    for (const std::function<void()>& end : std::exchange(followed_, {})) end();
    if (place_) Free();
    operations_.clear();
    place_ = nullptr;
    game_ = nullptr;
}

// To save time, a frame usually updates only one button and one control: whether the button is enabled, and whether the
// tutorial already shows the control.
void Hud::OnFrame() {
    if (!place_) return;
    // With 3 operations and 5 controls, frame 7 updates operation 1 and control 2 (7 % 3 and 7 %
    // 5).
    ++next_;
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    const bool isBeginner = tutorial && !tutorial->IsExplained(TutorialTypes::None);
    // During the first minutes, updates all controls in each frame: those that the tutorial's next step needs must
    // appear without delay.
    if (isBeginner || std::exchange(wasBeginner_, isBeginner))
        for (HudControl* const control : controls_) control->FollowTutorial();
    else if (!controls_.empty())
        controls_[next_ % controls_.size()]->FollowTutorial();
    if (!operations_.empty()) {
        // The copied pointer keeps the operation alive even if recalculating it leads to Release,
        // which clears operations_.
        const auto asked = operations_[next_ % operations_.size()];
        asked->Recalculate();
    }
    const bool isCovered = UIContext()->ModalWindowManager()->OpeningOrOpenOrClosingModalWindowCount() > 0;
    if (std::exchange(wasCovered_, isCovered) && !isCovered) OnUncovered();
    // place_ is checked again, since OnUncovered may have hidden the HUD.
    if (place_ && !isCovered) OnUncoveredFrame();
}

ButtonEncapsulationV2Callbacks Hud::Operation(const Action<>& run, const Func<bool>& can) {
    // Without `can` the button stays enabled, so there is nothing to recalculate and nothing is
    // stored.
    if (can == nullptr) return ButtonEncapsulationV2Callbacks(run, true);
    const auto made = std::make_shared<OperationWithMethodAndPermission<>>(run, can);
    operations_.push_back(made);
    return made->AsButtonEncapsulationV2Callbacks(*UIContext());
}

void Hud::Recalculate() {
    // Walks a copy, as a recalculation may change operations_.
    for (const auto& operation : std::vector(operations_)) operation->Recalculate();
}

bool Hud::EndStep(TutorialTypes step) {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    if (!tutorial || tutorial->TutorialTypeShown() != step) return false;
    tutorial->HideCurrentTutorial(true);
    return true;
}

std::shared_ptr<IToggleEncapsulationV2Callbacks> Hud::ToggleOf(GameUIModes mode) {
    IUIMode& modes = Session().UIMode();
    const std::optional<GameUIModes> back = HudTypeExtensions::GetBackUIMode(HudTypeExtensions::ToHudType(mode));
    // Maps the toggle's new state to the mode to request. If `mode` has no mode to go back to,
    // turning off requests `mode` itself. The displayed state follows modes.Mode(), not the tap,
    // so a refused request leaves the toggle unchanged.
    const auto wanted = [mode, back](bool on) { return on ? mode : back.value_or(mode); };
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<GameUIModes>>(
        UIContext()->ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(Fn([&modes, wanted](bool on) { modes.Request(wanted(on)); }),
                                               Fn([&modes, wanted](bool on) { return modes.CanRequest(wanted(on)); })),
        &modes.Mode(), Fn([mode](GameUIModes now) { return now == mode; }),
        Fn([&modes, mode] { return modes.CanRequest(mode); }));
}

} // namespace kt7
