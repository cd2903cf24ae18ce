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

// The running game. OnCreated registers the managers; OnStart, in the first frame, begins to play. Set the fields in
// the function that is passed to SceneObject::Add.
class GameComponent final : public platform::Component {
public:
    GameComponent();
    ~GameComponent() override;

    static GameComponent& CreateWithoutUI(const std::function<void(GameComponent&)>& configure = {});

    platform::Ref<SetupComponent> Setup;
    std::function<void(StartUp&)> Configure; // may replace managers before they are registered

    IInjectionManager& InjectionManager() { return *injectionManager_; }
    IUIContext& UIContext() { return *uiContext_; }
    GameContextImpl& GameContext() { return *gameContext_; }
    GameHost& Host() { return *host_; }
    // Returns the object that SetConnectionToGfxReferencer has set. If there is none, creates one that draws nothing.
    ConnectionToGfxReferencerBase& ConnectionToGfxReferencer();
    void SetConnectionToGfxReferencer(ConnectionToGfxReferencerBase& referencer);

    // Only tests call SaveGame so far, and nothing calls TestDeepLink.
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
