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

// The player's one finger, and what the logic answers to those who want its press.
class StageFinger final : public kt7::ManagerBase<kt7::IInputManager> {
public:
    using Answers = kt7::IInputManagerRequestOneDownHandlingStartResults;

    std::optional<platform::Vector2> At; // pixels; none: it is up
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

// A career on the engine's content, with the real graphics layer, real tanks and balls for fish. Whoever builds the
// items or pictures puts his own in.
class GfxStage {
public:
    struct Settings {
        std::function<std::unique_ptr<kt7::IItemSide>()> Items = {};    // none: PlainItems
        std::function<std::unique_ptr<kt7::IPictures>()> Pictures = {}; // none: PlainPictures
        std::function<void(platform::SceneObject&)> RealManagers = {};  // beside the stage's
        std::function<void(const std::string&)> OnSceneCall = {};       // see StageScene
        std::function<void(const std::string&)> OnItemCall = {};        // see PlainItems
        bool Start = true;
    };

    GfxStage() : GfxStage(Settings()) {}
    explicit GfxStage(const Settings& settings);
    ~GfxStage();

    kt7::GameReal& Game() { return career_->Game(); }
    CareerStage& Career() { return *career_; }
    kt7::ConnectionToGfx& Connection() { return *connection_; } // of the present run
    StageScene& Scene() { return *scene_; }
    PlainPictures& Pictures(); // unless there are others
    StageFinger& Finger() { return *finger_; }
    void Cover(bool covers); // by a window over everything

    void Frame(double seconds = 1.0 / 60);
    void Play(double seconds, double framesPerSecond = 60);
    // The overlay is gone, so what was asked for is shown. False: it never was.
    bool PlayUntilShown(double seconds = 20);

private:
    std::shared_ptr<kt7::IConnectionToGfx> Connect();

    const Settings settings_;
    kt7::ConnectionToGfx* connection_ = nullptr;
    StageScene* scene_ = nullptr;
    std::shared_ptr<StageFinger> finger_; // of the present run
    std::unique_ptr<CareerStage> career_;
};

} // namespace tests
