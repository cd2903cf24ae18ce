#pragma once

#include "game/core/StartUp.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <memory>
#include <string>

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

class ConnectionToGfxReferencerBase;
class GameContextImpl;
class GameHost;
class IInjectionManager;
class IUIContext;
class SetupComponent;

// Turns a scene into the running game: registers all managers when it is created and starts to play before its first
// frame. Its fields are set before: see SceneObject::Add.
class GameComponent final : public platform::Component {
public:
    GameComponent();
    ~GameComponent() override;

    // For programs that show nothing: with a scene of its own.
    static GameComponent& CreateWithoutUI(const std::function<void(GameComponent&)>& configure = {});

    platform::Ref<SetupComponent> Setup;
    std::function<void(StartUp&)> Configure; // puts other managers in the places of the usual ones

    IInjectionManager& InjectionManager() { return *injectionManager_; }
    IUIContext& UIContext() { return *uiContext_; }
    GameContextImpl& GameContext() { return *gameContext_; }
    GameHost& Host() { return *host_; }
    // That of the scene, else one that draws nothing.
    ConnectionToGfxReferencerBase& ConnectionToGfxReferencer();
    void SetConnectionToGfxReferencer(ConnectionToGfxReferencerBase& referencer);

    // For controls of the scene, which has none for them so far.
    void SaveGame();
    void TestDeepLink(const std::string& url);

    static void Describe(platform::Fields<GameComponent>& fields);
    void OnCreated() override;
    void OnStart() override;
    void OnAppPause(bool paused) override;
    void OnAppQuit() override;

private:
    platform::Ref<ConnectionToGfxReferencerBase> connectionToGfxReferencer_;
    std::unique_ptr<IInjectionManager> injectionManager_;
    std::unique_ptr<IUIContext> uiContext_;
    std::unique_ptr<GameContextImpl> gameContext_;
    std::unique_ptr<GameHost> host_;
};

} // namespace kt7
