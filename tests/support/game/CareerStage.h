#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"
#include "platform/scene/World.h"
#include "support/core/MovedClock.h"
#include "support/platform/TemporaryFolder.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

namespace kt7 {
class GameBase;
class GameContextImpl;
class GameHost;
class GameReal;
class IConnectionToGfx;
class IFileLayer;
class IInjectionManager;
class IUIContext;
class StartUp;
class TutorialManagerStandIn;
} // namespace kt7

namespace tests {

class StandInEngine;

// A career game that is being played, with all managers as at start-up, in a temporary folder. Time passes only when
// the test says so, and chance is world.Chance(), which it may seed or script.
class CareerStage {
public:
    struct Settings {
        std::function<void(kt7::StartUp&)> Configure = {};  // other managers in the usual places
        std::string Folder = {};                            // with a save to begin with; none: a temporary one
        std::filesystem::path ContentFolder = {};           // none: that of the program
        std::function<void(platform::World&)> Prepare = {}; // joins packages and types to the world; none: pictures
        // For each run of the program; none: one that draws nothing.
        std::function<std::shared_ptr<kt7::IConnectionToGfx>()> Graphics = {};
        kt7::IFileLayer* Files = nullptr; // for saves; none: those of the system
        platform::World* World = nullptr; // to live in, with all packages; none: one of its own
        bool Start = true;
    };

    CareerStage() : CareerStage(Settings()) {}
    explicit CareerStage(const Settings& settings);
    ~CareerStage();

    kt7::GameReal& Game(); // the one being played now
    kt7::GameHost& Host() { return *run_->Host; }
    kt7::GameContextImpl& Context() { return *run_->Context; }
    kt7::IInjectionManager& Managers() { return *run_->Managers; }
    kt7::IUIContext& UIContext() { return *run_->UIContext; }
    kt7::TutorialManagerStandIn& Tutorial();
    StandInEngine& Engine() { return *run_->Engine; }
    const std::string& Folder() const { return folder_; }
    bool IsCovered() const { return overlay_.Shown; }          // by the overlay that hides the change of games
    bool IsBuilding() const { return buildingOverlay_.Shown; } // the graphics side, a container

    void Frame(double seconds = 1.0 / 60);
    void Play(double seconds, double framesPerSecond = 60);
    // The program lies in the background for so long.
    void Away(double seconds);

    // Ends the program, as the player does or by force, and starts it again on what it has saved.
    void Quit();
    void Kill();
    void Start();
    void Restart() { Quit(), Start(); }

    MovedClock clock;

private:
    std::unique_ptr<platform::World> ownWorld_;

public:
    platform::World& world;

private:
    struct Overlay final : kt7::IPleaseWait {
        void Show() override { Shown = true; }
        void Hide() override { Shown = false; }
        bool Shown = false;
    };
    // One run of the program. Freed from below upwards.
    struct Run {
        Run();
        ~Run();
        std::unique_ptr<kt7::IInjectionManager> Managers;
        std::unique_ptr<kt7::IUIContext> UIContext;
        std::shared_ptr<kt7::IConnectionToGfx> Graphics;
        std::shared_ptr<StandInEngine> Engine;
        std::unique_ptr<kt7::GameContextImpl> Context;
        std::unique_ptr<kt7::GameHost> Host;
    };

    const Settings settings_;
    TemporaryFolder temporary_;
    const std::string folder_;
    Overlay overlay_, buildingOverlay_;
    std::unique_ptr<Run> run_;
};

} // namespace tests
