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

// What the bridge works with. Tests have their own.
struct ConnectionToGfxParts {
    std::unique_ptr<IGfxScene> Scene;
    std::unique_ptr<IItemSide> Items;
    std::unique_ptr<IPictures> Pictures;
};

// The one object through which the logic reaches the graphics layer, and this layer the logic. Its parts follow the
// player's options and screens, take presses in the scene, and turn reports into sounds.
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

    // Each call makes a catalogue.
    std::shared_ptr<IGfxGameRealPrototype> GetGameRealPrototype() override;
    std::shared_ptr<IGfxGameSandboxPrototype> GetGameSandboxPrototype() override;
    int32_t MaxWidthExternalTexture() override { return 2048; }
    int32_t MaxWidthExternalTexturePublish() override { return 1024; }

    IConnectionFromGfx* ConnectionFromGfx() const { return connectionFromGfx_; } // none before it was injected
    IGfxScene& Scene() const { return *parts_.Scene; }
    IItemSide& Items() const { return *parts_.Items; }
    IPictures& Pictures() const { return *parts_.Pictures; }

    // The game that is played: from its PlayGame to its end.
    GfxParameters* Played() const { return played_; }
    bool IsBeginnerPlaying() const; // before his second level
    void BeginPlaying(GfxParameters& game);
    void EndPlaying(const GfxParameters& game); // nothing when another one is played

    // Into the scene, whatever is known there.
    void ApplyOptions();
    void ApplyUIMode();

    void Update(); // once a frame, and late in it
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
    std::unique_ptr<SceneFollower> follower_; // both from injection on
    std::unique_ptr<SceneTouch> touch_;
};

// Supplies a scene with its graphics, once the logic asks for them.
class ConnectionToGfxReferencer final : public ConnectionToGfxReferencerBase {
public:
    static constexpr int HookOrder = -100; // between managers and the scene manager

    std::function<ConnectionToGfxParts()> MakeParts; // set before the first request

    void OnFrame() override;
    void OnLateFrame() override;

protected:
    std::unique_ptr<IConnectionToGfx> CreateNewConnection() override;

private:
    ConnectionToGfx* connection_ = nullptr;
};

} // namespace kt7
