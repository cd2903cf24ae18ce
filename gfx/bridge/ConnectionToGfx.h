#pragma once

#include "contracts/gfx/ConnectionToGfxReferencerBase.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IDeveloperManager.h"
#include "core/managers/ManagerBase.h"
#include "gfx/bridge/DeviceDefaults.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/bridge/SceneReports.h"
#include "gfx/items/IItemSide.h"
#include "gfx/pictures/IPictures.h"

#include <functional>
#include <memory>

namespace kt7 {

class GfxParameters;
class SceneFollower;
class SceneTouch;
enum class GameUIModes : int32_t;

// The parts that ConnectionToGfx uses. Tests replace them by plain implementations.
struct ConnectionToGfxParts {
    std::unique_ptr<IGfxScene> Scene;
    std::unique_ptr<IItemSide> Items;
    std::unique_ptr<IPictures> Pictures;
};

// Connects the game's logic with the graphics layer, in both directions.
class ConnectionToGfx final : public ManagerBase<IConnectionToGfx>,
                              public IConnectionToGfxIInfrastructure,
                              public IDeveloperManagerIHandler {
public:
    explicit ConnectionToGfx(ConnectionToGfxParts parts);
    ~ConnectionToGfx() override;

    IConnectionToGfxIInfrastructure& Infrastructure() override { return *this; }
    IConnectionToGfxIInteractions& Interactions() override;
    IConnectionToGfxIUI& UI() override { return reports_; }
    IConnectionToGfxIGlobalSettings& GlobalSettings() override { return defaults_; }
    void InjectConnectionFromGfx(IConnectionFromGfx& connectionFromGfx) override;

    // These return a new catalogue at each call.
    std::shared_ptr<IGfxGameRealPrototype> GetGameRealPrototype() override;
    std::shared_ptr<IGfxGameSandboxPrototype> GetGameSandboxPrototype() override;

    int32_t MaxWidthExternalTexture() override { return 2048; }
    int32_t MaxWidthExternalTexturePublish() override { return 1024; }

    // The logic's side of the connection; null before InjectConnectionFromGfx.
    IConnectionFromGfx* ConnectionFromGfx() const { return connectionFromGfx_; }

    IGfxScene& Scene() const { return *parts_.Scene; }
    IItemSide& Items() const { return *parts_.Items; }
    IPictures& Pictures() const { return *parts_.Pictures; }

    // The game that is being played: set by BeginPlaying, null after EndPlaying.
    GfxParameters* Played() const { return played_; }
    bool IsBeginnerPlaying() const; // true before level 2
    void BeginPlaying(GfxParameters& game);
    void EndPlaying(const GfxParameters& game); // does nothing if another game is being played

    void ApplyOptions();
    void ApplyUIMode(); // shows the tank as the current screen of the UI needs it

    // Both are called once a frame: Update before the UI's windows are updated, LateUpdate after that.
    void Update();
    void LateUpdate();

    bool ExecuteCommand(const std::string& command, std::span<const std::string> parameters) override;

private:
    void OnLowMemoryPre();
    void OnLowMemoryPost() {}

    ConnectionToGfxParts parts_;
    SceneReports reports_;
    DeviceDefaults defaults_;
    IConnectionFromGfx* connectionFromGfx_ = nullptr;
    GfxParameters* played_ = nullptr;
    std::unique_ptr<SceneFollower> follower_; // null before InjectConnectionFromGfx, like touch_
    std::unique_ptr<SceneTouch> touch_;
};

// Creates the ConnectionToGfx when the logic first asks for it, and calls it in each frame.
class ConnectionToGfxReferencer final : public ConnectionToGfxReferencerBase {
public:
    static constexpr int HookOrder = -100; // runs after the managers and before the engine's scene manager

    std::function<ConnectionToGfxParts()> MakeParts; // must be set before the connection is first requested

    void OnFrame() override;
    void OnLateFrame() override;

protected:
    std::unique_ptr<IConnectionToGfx> CreateNewConnection() override;

private:
    ConnectionToGfx* connection_ = nullptr;
};

} // namespace kt7
