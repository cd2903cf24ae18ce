/*
 * Builds the game in a fixed order: managers are collected in a StartUp and registered with the
 * injection manager, and only then are the game context and the host made. Starting, pausing and
 * quitting are passed on to the host. Setup must be set before OnCreated runs, and the accessors
 * to the parts made there work only afterwards. Later parts build on earlier ones, and the order
 * of the members destroys them in reverse.
 */
#include "app/startup/GameComponent.h"

#include "app/startup/GameServices.h"
#include "contracts/gfx/ConnectionToGfxReferencerBase.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/backkey/BackKeyManager.h"
#include "core/engine/EngineManager.h"
#include "core/managers/InjectionManager.h"
#include "core/persistence/SaveResults.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "ui/startup/SetupComponent.h"

namespace kt7 {

void GameComponent::Describe(platform::Fields<GameComponent>& fields) {
    fields("Setup", &GameComponent::Setup);
    // Optional, because ConnectionToGfxReferencer() adds a dummy where none is set.
    fields("ConnectionToGfxReferencer", &GameComponent::connectionToGfxReferencer_).Optional();
}

// Defined here, where the types held by unique_ptr are complete; the header only declares them.
GameComponent::GameComponent() = default;
GameComponent::~GameComponent() = default;

GameComponent& GameComponent::CreateWithoutUI(const std::function<void(GameComponent&)>& configure) {
    const auto overlay = [](const char* name) { return &platform::Create(name).Add<PleaseWaitOverlay>(); };
    SetupComponent& setup = platform::Create("setup").Add<SetupComponent>();
    setup.UI.PleaseWaitStartup = overlay("please wait, start-up");
    setup.UI.PleaseWaitComputation = overlay("please wait, computation");
    // The fields are filled inside Add, before OnCreated reads them. As configure comes last, it
    // can also replace Setup.
    return platform::Create("game").Add<GameComponent>([&](GameComponent& game) {
        game.Setup = &setup;
        if (configure) configure(game);
    });
}

ConnectionToGfxReferencerBase& GameComponent::ConnectionToGfxReferencer() {
    if (!connectionToGfxReferencer_) connectionToGfxReferencer_ = &Owner().Add<ConnectionToGfxReferencerDummy>();
    return *connectionToGfxReferencer_;
}

void GameComponent::SetConnectionToGfxReferencer(ConnectionToGfxReferencerBase& referencer) {
    connectionToGfxReferencer_ = &referencer;
}

void GameComponent::OnCreated() {
    EngineManager& engine = EngineManager::Instance();
    engine.SetKeepScreenOn(true);
    SetupUI& ui = Setup->UI;
    ui.PleaseWaitStartup->Show();

    injectionManager_ = std::make_unique<kt7::InjectionManager>();
    uiContext_ = UIContextImpl::Create(*injectionManager_);
    if (ui.RootCanvas) ui.RootCanvas->SetUIContext(uiContext_.get());

    IConnectionToGfx& connectionToGfx = ConnectionToGfxReferencer().Connection();
    StartUp startUp(*uiContext_);
    startUp.UseUnowned<IConnectionToGfx>(connectionToGfx);
    startUp.UseUnowned<IEngineManager>(engine);
    startUp.Use<IBackKeyManagerSettings>(
        [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
    startUp.Use<IConnectionFromGfxManager>(
        [&] { return std::make_shared<ConnectionFromGfxManager>(*uiContext_, *ui.PleaseWaitComputation); });
    UseGameServices(startUp);
    // Runs after the default services, so that its choices come last, and before RegisterAll puts
    // them into the injection manager.
    if (Configure) Configure(startUp);
    startUp.RegisterAll(*injectionManager_);
    // The layers become active only once the managers are registered.
    if (ui.Layers) ui.Layers->SetActive(true);
    if (auto* const connectionFromGfx = injectionManager_->Get<IConnectionFromGfxManager>())
        connectionToGfx.InjectConnectionFromGfx(*connectionFromGfx);

    gameContext_ = GameContextImpl::Create(*injectionManager_);
    host_ = std::make_unique<GameHost>(*gameContext_, *ui.PleaseWaitStartup);
}

void GameComponent::SaveGame() {
    // Does nothing while there is no game, and drops the result of saving, so callers don't learn
    // of a failure. OnCreated must have made the host.
    if (GameBase* const game = host_->TheGame()) static_cast<void>(game->SaveLocally());
}

void GameComponent::TestDeepLink(const std::string& url) {
    injectionManager_->Get<IDeveloperManager>()->AddOutputLine("DeepLink opened: " + url);
}

void GameComponent::OnStart() { host_->Start(); }

void GameComponent::OnAppPause(bool paused) {
    // The host is missing until the end of OnCreated; a pause before that is ignored.
    if (host_) host_->Pause(paused);
}

void GameComponent::OnAppQuit() {
    if (host_) host_->Quit();
}

} // namespace kt7
