/*
 * Starts a whole career game around a controlled clock and runs it frame by frame. The constructor
 * picks world and folder, then Start builds a Run: managers and graphics side first, then the
 * context, then the host that plays. Frame moves the clock and raises one engine frame; Play and
 * Away are built on it. Quit and Kill drop the Run, after which Start must be called before the
 * accessors to it are used again.
 */
#include "support/game/CareerStage.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/caches/CachedValue.h"
#include "core/managers/InjectionManager.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/GameSaver.h"
#include "game/core/StartUp.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/modes/GameReal.h"
#include "game/standins/UIStandIns.h"
#include "platform/content/Content.h"
#include "platform/drawing/AssetKinds.h"
#include "support/contracts/TextIds.h"
#include "support/core/StandInEngine.h"
#include "support/game/ServiceStandIns.h"

#include <cmath>

namespace tests {

using namespace kt7;

CareerStage::Run::Run() = default;
CareerStage::Run::~Run() = default;

// Initialisation follows the order of declaration: ownWorld_ comes before world and temporary_
// before folder_, which read them.
CareerStage::CareerStage(const Settings& settings)
    : ownWorld_(settings.World ? nullptr
                               : std::make_unique<platform::World>(platform::WorldSettings{
                                     .ContentFolder = settings.ContentFolder, .LoadThreads = settings.LoadThreads})),
      world(settings.World ? *settings.World : *ownWorld_),
      settings_(settings),
      folder_(settings.Folder.empty() ? temporary_.Path().string() : settings.Folder) {
    if (settings.Prepare)
        settings.Prepare(world);
    else if (ownWorld_)
        platform::AddPictureKinds(world.Content());
    if (settings.Start) Start();
}

CareerStage::~CareerStage() = default;

void CareerStage::Start() {
    run_ = std::make_unique<Run>();
    auto managers = std::make_unique<InjectionManager>();
    run_->Managers = std::move(managers);
    run_->UIContext = UIContextImpl::Create(*run_->Managers);
    run_->Graphics = settings_.Graphics ? settings_.Graphics() : std::make_shared<ConnectionToGfxDummy>();
    run_->Engine = std::make_shared<StandInEngine>();
    run_->Engine->folder = folder_;

    StartUp startUp(*run_->UIContext);
    startUp.Use<IConnectionToGfx>(run_->Graphics);
    startUp.Use<IEngineManager>(std::shared_ptr<IEngineManager>(run_->Engine));
    startUp.Use<ILidManager>([] { return std::make_shared<TextIds>(); });
    startUp.Use<IConnectionFromGfxManager>(
        [this] { return std::make_shared<ConnectionFromGfxManager>(*run_->UIContext, buildingOverlay_); });
    UseServiceStandIns(startUp);
    // Comes after the usual managers, so that its choices replace them, and before RegisterAll,
    // which puts them into effect.
    if (settings_.Configure) settings_.Configure(startUp);
    startUp.RegisterAll(*run_->Managers);
    if (auto* const fromGraphics = run_->Managers->Get<IConnectionFromGfxManager>())
        run_->Managers->Get<IConnectionToGfx>()->InjectConnectionFromGfx(*fromGraphics);

    run_->Context = GameContextImpl::Create(*run_->Managers, settings_.Files);
    run_->Host = std::make_unique<GameHost>(*run_->Context, overlay_);
    // Shown before the host starts, so IsCovered is true until the overlay is hidden.
    overlay_.Show();
    run_->Host->Start();
}

GameReal& CareerStage::Game() {
    GameBase* const game = Host().TheGame();
    GameReal* const real = game ? game->AsReal() : nullptr;
    if (!real) throw std::logic_error("no career game is being played");
    return *real;
}

TutorialManagerStandIn& CareerStage::Tutorial() {
    return dynamic_cast<TutorialManagerStandIn&>(*Context().TutorialManager());
}

void CareerStage::Frame(double seconds) {
    // The clock moves first and cached values are dropped, so that the frame works with the new
    // time.
    clock.Advance(seconds);
    CachedValueBase::InvalidateListed();
    run_->Engine->RaiseFrame();
    if (GameBase* const game = Host().TheGame()) game->Saver().FinishWriting(); // however slow the disk is
}

void CareerStage::Play(double seconds, double framesPerSecond) {
    // The number of frames is rounded: 0.51 seconds at 60 per second are 30.6, thus 31 frames.
    for (int64_t frames = std::llround(seconds * framesPerSecond); frames > 0; --frames) Frame(1 / framesPerSecond);
}

void CareerStage::Away(double seconds) {
    run_->Engine->RaisePause(true);
    Host().Pause(true);
    // The time passes in one leap without frames; the Frame at the end adds another 1/60 second.
    clock.Advance(seconds);
    CachedValueBase::InvalidateListed();
    run_->Engine->RaisePause(false);
    Host().Pause(false);
    Frame();
}

void CareerStage::Quit() {
    // Must come before run_ is cleared, which destroys the host.
    Host().Quit();
    run_ = nullptr;
}

// Folder and clock stay, so a later Start goes on from the last save.
void CareerStage::Kill() { run_ = nullptr; }

} // namespace tests
