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

// A running career game with all managers as at start-up, saved in a temporary folder. Time passes only when the test
// says so. Random numbers come from world.Chance(), which the test may seed or script.
class CareerStage {
public:
    struct Settings {
        std::function<void(kt7::StartUp&)> Configure = {}; // puts other managers in place of the usual ones
        std::string Folder = {};                           // with the save to start from; if empty, a temporary folder
        std::filesystem::path ContentFolder = {};          // if empty, the program's own content
        // Adds packages and types to the world. If empty, only those for pictures are added, and only to the stage's
        // own world.
        std::function<void(platform::World&)> Prepare = {};
        // Creates the graphics side for each run of the program. If empty, the headless one is used.
        std::function<std::shared_ptr<kt7::IConnectionToGfx>()> Graphics = {};
        kt7::IFileLayer* Files = nullptr; // for saves; if null, the system's files
        platform::World* World = nullptr; // must have all packages; if null, the stage creates a world
        int LoadThreads = 0;              // of the stage's own world
        bool Start = true;
    };

    CareerStage() : CareerStage(Settings()) {}
    explicit CareerStage(const Settings& settings);
    ~CareerStage();

    kt7::GameReal& Game(); // the current career; throws if there is none
    kt7::GameHost& Host() { return *run_->Host; }
    kt7::GameContextImpl& Context() { return *run_->Context; }
    kt7::IInjectionManager& Managers() { return *run_->Managers; }
    kt7::IUIContext& UIContext() { return *run_->UIContext; }
    kt7::TutorialManagerStandIn& Tutorial();
    StandInEngine& Engine() { return *run_->Engine; }
    const std::string& Folder() const { return folder_; }
    // True while the overlay is shown that hides the change from one game to another
    bool IsCovered() const { return overlay_.Shown; }
    // True while the graphics side builds a tank, habitat or mini game
    bool IsBuilding() const { return buildingOverlay_.Shown; }

    void Frame(double seconds = 1.0 / 60);
    void Play(double seconds, double framesPerSecond = 60);
    // Puts the program into the background for this time.
    void Away(double seconds);

    // Quit ends the program as the player does and saves; Kill ends it without saving. Start runs it again with the
    // last save.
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
    // One run of the program. Members are destroyed from the last one to the first.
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
