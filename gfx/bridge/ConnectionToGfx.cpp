/*
 * Joins the game's logic to the scene and to the fish engine's connector. InjectConnectionFromGfx
 * must come first: it hands the logic's side to the connector, creates the follower and the touch
 * handling, and registers for low memory and console commands. From then on, Update handles
 * touches and LateUpdate chooses the cameras, both driven by ConnectionToGfxReferencer.
 * BeginPlaying and EndPlaying keep track of the played game, which the check for beginners and the
 * clean-up on low memory use.
 */
#include "gfx/bridge/ConnectionToGfx.h"

#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "core/callbacks/Guard.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "game/hints/GameCounts.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/bridge/SceneFollower.h"
#include "gfx/bridge/SceneTouch.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/IItemSide.h"
#include "gfx/pictures/IPictures.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <stdexcept>

namespace kt7 {

using Shoalcore::ConnectorManagerKT7;

namespace {

// Returns the engine's side of the connection; null without a fish engine.
ConnectorManagerKT7* Connector() {
    // Asked anew at each use instead of being stored, because the world can be gone before this
    // object is, for instance when the destructor runs.
    return platform::World::Exists() ? platform::World::Now().Single<ConnectorManagerKT7>() : nullptr;
}

bool Same(std::string_view a, std::string_view b) {
    // The parameters are unsigned char because std::tolower is undefined for negative values other
    // than EOF, which a plain char can hold. Texts of different length are never equal.
    return std::ranges::equal(a, b,
                              [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

constexpr std::array Commands{"halfres", "texcache", "meshcache", "collgarb"};

} // namespace

// `reports_` can use the scene here because `parts_` is declared before it and so is initialised
// first. Swapping the two members would dereference an unset pointer.
ConnectionToGfx::ConnectionToGfx(ConnectionToGfxParts parts) : parts_(std::move(parts)), reports_(*parts_.Scene) {}

ConnectionToGfx::~ConnectionToGfx() {
    // The connector belongs to the world and may live on, so its pointers to the prototypes and to
    // the logic's side are cleared here.
    ConnectorManagerKT7* const connector = Connector();
    if (!connector) return;
    connector->SetDecoPrototypes({});
    connector->SetConnectionFromGfx(nullptr);
}

IConnectionToGfxIInteractions& ConnectionToGfx::Interactions() {
    ConnectorManagerKT7* const connector = Connector();
    if (!connector) throw std::logic_error("the scene has no connector");
    return *connector;
}

void ConnectionToGfx::InjectConnectionFromGfx(IConnectionFromGfx& connectionFromGfx) {
    const Action<> pre = Bind<&ConnectionToGfx::OnLowMemoryPre>(this);
    const Action<> post = Bind<&ConnectionToGfx::OnLowMemoryPost>(this);
    // Handlers are taken from the previous connection before the pointer to it is overwritten.
    // This lets the method run again with another connection, or with the same one, without
    // registering the handlers twice.
    if (connectionFromGfx_) connectionFromGfx_->Infrastructure().UnregisterLowMemoryHandlers(pre, post);
    connectionFromGfx_ = &connectionFromGfx;
    if (ConnectorManagerKT7* const connector = Connector()) connector->SetConnectionFromGfx(&connectionFromGfx);
    follower_ = nullptr; // destroyed first, so that the old and the new one never listen at the same time
    follower_ = std::make_unique<SceneFollower>(*this, connectionFromGfx);
    touch_ = std::make_unique<SceneTouch>(*this);
    connectionFromGfx.Infrastructure().RegisterLowMemoryHandlers(pre, post);
    for (const char* const command : Commands) {
        // Removes the command first, so that a repeated injection replaces its handler instead of
        // adding a second one.
        connectionFromGfx.Developer().UnregisterCommand(command);
        connectionFromGfx.Developer().RegisterCommand(command, *this);
    }
}

std::shared_ptr<IGfxGameRealPrototype> ConnectionToGfx::GetGameRealPrototype() {
    return std::make_shared<GfxGameRealPrototype>(*this);
}

std::shared_ptr<IGfxGameSandboxPrototype> ConnectionToGfx::GetGameSandboxPrototype() {
    return std::make_shared<GfxGameSandboxPrototype>(*this);
}

void ConnectionToGfx::BeginPlaying(GfxParameters& game) {
    // Set before the check for the connector, since IsBeginnerPlaying and OnLowMemoryPre need the
    // game even without a fish engine.
    played_ = &game;
    ConnectorManagerKT7* const connector = Connector();
    if (!connector) return;
    // Takes only the prototypes that also implement the engine's interface; the cast gives null
    // for the others, which are left out.
    std::vector<Shoalcore::IConnectorSimpleDecorationPt*> kinds;
    for (IGfxDecorationPrototype* const kind : game.GfxGamePrototype().GetAvailableDecorationPrototypes())
        if (auto* const known = dynamic_cast<Shoalcore::IConnectorSimpleDecorationPt*>(kind)) kinds.push_back(known);
    connector->SetDecoPrototypes(std::move(kinds));
}

void ConnectionToGfx::EndPlaying(const GfxParameters& game) {
    // Allows a late call for a game that has been replaced: after BeginPlaying(A) and
    // BeginPlaying(B), EndPlaying(A) leaves B and its prototypes in place.
    if (played_ != &game) return;
    played_ = nullptr;
    if (ConnectorManagerKT7* const connector = Connector()) connector->SetDecoPrototypes({});
}

bool ConnectionToGfx::IsBeginnerPlaying() const {
    return played_ && !played_->LogicGame()->HasReachedLevel(GameCounts::LevelAfterBeginner);
}

void ConnectionToGfx::ApplyOptions() {
    // Before the injection there is nothing to apply to; the constructor of SceneFollower applies
    // the options itself later.
    if (follower_) Guarded("applying the options", [this] { follower_->ApplyOptions(); });
}
void ConnectionToGfx::ApplyUIMode() {
    if (follower_) Guarded("applying the mode", [this] { follower_->ApplyUIMode(); });
}

void ConnectionToGfx::Update() {
    // This one check also covers `touch_`, since InjectConnectionFromGfx sets both.
    if (!connectionFromGfx_) return;
    touch_->Update();
}

// Enables the cameras that are needed now. Runs after the windows, so that the scene is drawn in the same frame in
// which they uncover the screen.
void ConnectionToGfx::LateUpdate() {
    if (!connectionFromGfx_) return;
    IConnectionFromGfxIUI& ui = connectionFromGfx_->UI();
    // The "please wait" screen counts as covering the scene, just like windows that fill the
    // screen.
    Scene().RefreshCameras(ui.WindowsHideEntireScreen().Get() || ui.IsPleaseWaitOpen());
}

void ConnectionToGfx::OnLowMemoryPre() {
    // First the habitat that the player has left for the menus: it takes more memory than all else together.
    if (const auto* const habitat = dynamic_cast<Shoalcore::IHabitat*>(Scene().Current()))
        if (auto* const twin = dynamic_cast<GfxHabitat*>(habitat->gfxHabitat())) {
            twin->GiveUpScene();
            platform::World::Now().FreeUnused(); // until then, its fish use entries of the caches
        }
    // Comes after the habitat is given up, because its fish hold entries of these caches until
    // they are freed.
    if (auto* const manager = Shoalcore::Single<Shoalcore::ShcManager>()) manager->EmptyCaches();
    if (played_) played_->GfxGamePrototype().ClearCrossedPrototypeCache();
}

// Returns true once a command has been answered, and false if it is unknown or if the manager or
// the logic's side is missing. Names are compared without regard to case.
bool ConnectionToGfx::ExecuteCommand(const std::string& command, std::span<const std::string> parameters) {
    auto* const manager = Shoalcore::Single<Shoalcore::ShcManager>();
    if (!manager || !connectionFromGfx_) return false;
    const auto answer = [this](const std::string& line) {
        connectionFromGfx_->Developer().AddOutputLine(line);
        return true;
    };
    if (Same(command, "halfres")) {
        // Only a single parameter "on" switches the option on. "halfres", "halfres off" and
        // "halfres on 1" all switch it off.
        const bool on = parameters.size() == 1 && Same(parameters[0], "on");
        // Changes the player's saved option; SceneFollower then applies it to the scene.
        IObservableObject<bool>& option = connectionFromGfx_->GlobalSettings().DownscalingEnabled();
        // The settings expose the option as read-only, hence the cast. As a cast to a reference,
        // it throws std::bad_cast if the object can't be written.
        dynamic_cast<IWritableObservableObject<bool>&>(option).Set(on);
        return answer("Processed " + command + " with parameters " + (on ? "On" : "Off"));
    }
    if (Same(command, "texcache")) return answer(manager->PrintTexCacheStats());
    if (Same(command, "meshcache")) return answer(manager->PrintMeshCacheStats());
    if (!Same(command, "collgarb")) return false;
    // Emptied before the collection, so that objects held only by the caches can be collected in
    // the same run.
    manager->EmptyCaches();
    Shoalcore::CollectGarbage();
    return answer("Processed " + command);
}

std::unique_ptr<IConnectionToGfx> ConnectionToGfxReferencer::CreateNewConnection() {
    auto made = std::make_unique<ConnectionToGfx>(MakeParts());
    // The caller owns the connection. This plain pointer only passes on the frame calls, which are
    // skipped while it is null.
    connection_ = made.get();
    return made;
}

void ConnectionToGfxReferencer::OnFrame() {
    if (connection_) connection_->Update();
}
void ConnectionToGfxReferencer::OnLateFrame() {
    if (connection_) connection_->LateUpdate();
}

} // namespace kt7
