/*
 * Runs a game with its engine and graphics inside a test scene and moves it on frame by frame.
 * Begin builds the component and then its stage, whose graphics factory also records the
 * connection that the frame methods use. Play drives the world, whose frames reach OnFrame, which
 * moves the stage first and the graphics after it. Visit and GoTo rest on Play to wait until a
 * place is there.
 */
#include "scenes/gfx/ShownCareer.h"

#include "engine/base/EngineScene.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/ShownScene.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/items/GfxItems.h"
#include "gfx/pictures/Pictures.h"
#include "platform/drawing/DrawingState.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/game/CareerStage.h"
#include "support/game/OwnedTank.h"

#include <cmath>
#include <stdexcept>
#include <utility>

namespace scenes {

using namespace kt7;

ShownCareer::ShownCareer() = default;
ShownCareer::~ShownCareer() = default;

ShownCareer& ShownCareer::Begin(const std::function<void(ShownCareer&, tests::CareerStage::Settings&)>& configure) {
    Shoalcore::EngineScene::Create();
    ShownCareer& career = platform::Create("Career").Add<ShownCareer>();
    tests::CareerStage::Settings settings;
    settings.World = &platform::World::Now();
    settings.Graphics = [&career] {
        auto made = std::make_shared<ConnectionToGfx>(ConnectionToGfxParts{
            std::make_unique<ShownScene>(), std::make_unique<GfxItems>(), std::make_unique<Pictures>()});
        // A borrowed pointer: the shared one goes to the stage, so Play and OnFrame test stage_
        // before they use it.
        career.connection_ = made.get();
        return made;
    };
    // Holding the start back lets stage_ be assigned first, so that code reached from Start can
    // already call Game and the other accessors.
    settings.Start = false;
    // stage_ is still null here, so configure may keep the career for later but must not ask it
    // for the game or its contexts.
    if (configure) configure(career, settings);
    career.stage_ = std::make_unique<tests::CareerStage>(settings);
    career.stage_->Start();
    return career;
}

GameReal& ShownCareer::Game() { return stage_->Game(); }
IUIContext& ShownCareer::UIContext() { return stage_->UIContext(); }
GameContextImpl& ShownCareer::Context() { return stage_->Context(); }

Shoalcore::AquariumManager& ShownCareer::Manager() const {
    return *platform::World::Now().Single<Shoalcore::AquariumManager>();
}
platform::Camera& ShownCareer::Eye() const { return *Manager().OrbitCamera().myCamera(); }

Aquarium& ShownCareer::Visit(const AquariumCreationData& data) {
    Aquarium& aquarium = tests::OwnTank(Game(), data);
    GoTo(aquarium);
    return aquarium;
}

void ShownCareer::GoTo(ContainerBase& place) {
    place.WorkOnContainer();
    // Each turn is 0.05 * 20 = 1 frame, so the wait ends with the exception after 600 frames, or
    // 30 seconds of game time.
    for (int i = 0; i < 600; ++i) {
        Play(0.05, 20);
        const Shoalcore::IAquarium* const shown = Manager().currentAquarium();
        if (shown && shown->FinishedLoading() && !stage_->IsBuilding()) return;
    }
    throw std::runtime_error("it doesn't come");
}

void ShownCareer::Play(double seconds, double framesPerSecond) {
    // The former value is kept, so a caller that had already turned drawing off finds it still off
    // afterwards.
    const bool wasUnseen = std::exchange(platform::DrawingState::Now().Unseen, true);
    isHidden_ = true;
    // Rounds to whole frames, so less than half a frame runs none.
    for (int64_t frames = std::llround(seconds * framesPerSecond); frames > 0; --frames)
        platform::World::Now().Frame(1 / framesPerSecond);
    isHidden_ = false;
    platform::DrawingState::Now().Unseen = wasUnseen;
    // One more step with isHidden_ false, even after zero frames; the cameras are then refreshed
    // as visible.
    OnFrame();
    if (stage_) connection_->Scene().RefreshCameras(false);
}

void ShownCareer::OnFrame() {
    if (!stage_) return;
    stage_->Frame(platform::World::Now().Time().FrameSeconds());
    connection_->Update();
    if (isHidden_) connection_->Scene().RefreshCameras(true);
}

void ShownCareer::OnAppQuit() {
    if (Canvases) platform::DestroyNow(Canvases.Get());
}

void ShownCareer::OnDestroyed() {
    OnAppQuit();
    // From here on OnFrame returns at once.
    stage_ = nullptr;
}

} // namespace scenes
