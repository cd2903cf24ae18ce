#pragma once

#include "contracts/screen/IInputManager.h"
#include "core/managers/ManagerBase.h"
#include "support/engine/EngineStage.h"
#include "support/game/CareerStage.h"
#include "support/gfx/PlainItems.h"
#include "support/gfx/StageScene.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace kt7 {
class ConnectionToGfx;
class IItemSide;
class IPictures;
} // namespace kt7

namespace tests {

// The input manager of a player with one finger. `Answer` is the result when the graphics side asks to handle a press.
class StageFinger final : public kt7::ManagerBase<kt7::IInputManager> {
public:
    using Answers = kt7::IInputManagerRequestOneDownHandlingStartResults;

    std::optional<platform::Vector2> At; // in pixels; none while the finger is up
    Answers Answer = Answers::Success;
    int Requests = 0;

    kt7::OneDownPointerInfo CurrentOneDownInfo() override {
        return At ? kt7::OneDownPointerInfo{.ScreenPosition = *At} : kt7::OneDownPointerInfo::Invalid();
    }
    Answers RequestOneDownHandlingByGfxStart() override {
        ++Requests;
        return Answer;
    }
    void ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() override {}
};

// A career with the engine's content, the real graphics layer and real tanks; creatures are BallFish. Tests can replace
// the items and pictures.
class GfxStage {
public:
    struct Settings {
        std::function<std::unique_ptr<kt7::IItemSide>()> Items = {};    // if empty, PlainItems
        std::function<std::unique_ptr<kt7::IPictures>()> Pictures = {}; // if empty, PlainPictures
        std::function<void(platform::SceneObject&)> RealManagers = {};  // adds real engine managers to the stage
        std::function<void(const std::string&)> OnSceneCall = {};       // see StageScene::OnCall
        std::function<void(const std::string&)> OnItemCall = {};        // see PlainItems::Listener
        int LoadThreads = 0;
        bool Start = true;
    };

    GfxStage() : GfxStage(Settings()) {}
    explicit GfxStage(const Settings& settings);
    ~GfxStage();

    kt7::GameReal& Game() { return career_->Game(); }
    CareerStage& Career() { return *career_; }
    kt7::ConnectionToGfx& Connection() { return *connection_; } // of the current run of the program
    StageScene& Scene() { return *scene_; }
    PlainPictures& Pictures(); // only if Settings::Pictures is empty
    StageFinger& Finger() { return *finger_; }
    void Cover(bool covers); // opens or closes a window that covers the whole screen

    void Frame(double seconds = 1.0 / 60);
    void Play(double seconds, double framesPerSecond = 60);
    // Runs frames until the requested place is built and no overlay hides it. Returns false if that takes longer.
    bool PlayUntilShown(double seconds = 20);

private:
    std::shared_ptr<kt7::IConnectionToGfx> Connect();

    const Settings settings_;
    kt7::ConnectionToGfx* connection_ = nullptr;
    StageScene* scene_ = nullptr;
    std::shared_ptr<StageFinger> finger_; // of the current run of the program
    std::unique_ptr<CareerStage> career_;
};

} // namespace tests
