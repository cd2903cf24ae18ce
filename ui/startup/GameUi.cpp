/*
 * Creates the canvases from a content template and tells StartUp how to make the managers that
 * draw on them. MakeGameCanvases comes first, as UseGameUi takes the scene objects for the
 * managers from the SetupComponent it returns. UseGameUi registers factories and creates no
 * manager itself. Most managers are paired with a settings object that carries their canvas or
 * other scene objects.
 */
#include "ui/startup/GameUi.h"

#include "game/core/StartUp.h"
#include "platform/content/Content.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/views/Views.h"
#include "ui/flows/LocalDeviceMedia.h"
#include "ui/huds/HudManager.h"
#include "ui/input/DragDropManager.h"
#include "ui/input/InputManager.h"
#include "ui/manager/UIManager.h"
#include "ui/screen/ScreenManager.h"
#include "ui/session/GameSessionManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/tutorial/TutorialManager.h"
#include "ui/widgets/messages/ToastManager.h"
#include "ui/widgets/messages/TooltipManager.h"
#include "ui/widgets/money/ParticleManager.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"
#include "ui/windows/ModalWindowManager.h"

#include <stdexcept>

namespace kt7 {

SetupComponent& MakeGameCanvases(platform::Transform* parent) {
    const auto* const tree = platform::World::Now().Content().Load<platform::SceneObject>("ui/SetupComponent");
    // Without the template there is nothing to show, so start-up ends here with an exception.
    if (!tree) throw std::runtime_error("the game has no canvases");
    platform::SceneObject& canvases = platform::Instantiate(*tree, parent);
    canvases.SetActive(true);
    for (const char* const folder : {"ui/huds/", "ui/styles/", "ui/windows/"}) platform::PrepareViews(folder);
    // Counts on the root object of the template carrying a SetupComponent.
    return *canvases.Get<SetupComponent>();
}

void UseGameUi(StartUp& startUp, SetupComponent& setup, const GameUiSettings& settings) {
    // T is the interface under which StartUp finds the object, TManager the class that gets
    // created. The inner lambda copies the arguments, because the factory may run after this
    // function has returned.
    const auto use = [&startUp]<class T, class TManager>(auto... arguments) {
        startUp.Use<T>([=] { return std::make_shared<TManager>(arguments...); });
    };
// A lambda with explicit template arguments has to be called through operator(). The parentheses
// after USE(...) hold the arguments for the constructor.
#define USE(Interface, Manager) use.operator()<Interface, Manager>
    USE(IGameSessionManager, GameSessionManager)();
    // The session manager takes nothing from `setup`, so it is registered before this check;
    // everything below needs the canvases.
    if (!setup.UI.RootCanvas) return;

    USE(IScreenManagerSettings, ScreenManagerSettings)(setup.UI.RootCanvas);
    USE(IScreenManager, ScreenManager)();
    // Written out because USE would evaluate its arguments now. Here the input actions are fetched
    // only when the factory runs.
    startUp.Use<IInputManagerSettings>(
        [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
    USE(IInputManager, InputManager)();
    USE(IDragDropManagerSettings, DragDropManagerSettings)(setup.DragDrop.Canvas, setup.DragDrop.OuterDragBounds);
    USE(IDragDropManager, DragDropManager)();
    USE(ITooltipManagerSettings, TooltipManagerSettings)(setup.Tooltip.Canvas);
    USE(ITooltipManager, TooltipManager)();
    USE(IToastManagerSettings, ToastManagerSettings)(setup.Toast.Canvas, setup.Toast.Template);
    USE(IToastManager, ToastManager)();
    USE(IModalWindowManagerSettings, ModalWindowManagerSettings)(setup.Window.Canvas);
    USE(IModalWindowManager, ModalWindowManager)();
    USE(IHudManagerSettings, HudManagerSettings)(setup.Hud.Canvas);
    USE(IHudManager, HudManager)();
    USE(IUIManagerSettings, UIManagerSettings)(setup.Window.Header, settings.OpensWindowsItself);
    USE(IUIManager, UIManager)();
    // Taught is enough to get the tutorial, even if Tutorial is false. With neither, no tutorial
    // manager is registered.
    if (settings.Tutorial || settings.Taught) {
        USE(ITutorialManagerSettings, TutorialManagerSettings)(setup.Tutorial.Canvas, settings.Taught);
        USE(ITutorialManager, TutorialManager)();
    }
    USE(IDeviceMedia, LocalDeviceMedia)();
    // The four targets below are passed by position, so their order has to match the members of
    // ParticleTargets.
    const SetupParticles& money = setup.Particles;
    USE(IParticleManagerSettings, ParticleManagerSettings)
    (money.Set, ParticleTargets{money.CoinsAttractorPos, money.DiamondsAttractorPos, money.CoinsAttractorPosOutside,
                                money.DiamondsAttractorPosOutside});
    USE(IParticleManager, ParticleManager)();
#undef USE
}

} // namespace kt7
