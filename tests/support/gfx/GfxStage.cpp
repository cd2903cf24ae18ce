/*
 * Runs a career with the real bridge to graphics and the engine's real libraries, but with a
 * scripted scene and plain items and pictures unless a test supplies its own. The constructor only
 * describes the stage by callbacks, and CareerStage calls them to prepare the world, connect the
 * graphics and register the input. After that, Frame advances the game, the bridge, the scene and
 * the world in a fixed order, and the Play methods repeat it.
 */
#include "support/gfx/GfxStage.h"

#include "core/callbacks/Guard.h"
#include "core/ui/IUIContext.h"
#include "engine/RegisterTypes.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "game/core/StartUp.h"
#include "game/standins/UIStandIns.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "platform/content/Content.h"
#include "platform/host/Packages.h"

#include <cmath>

namespace tests {

using namespace kt7;

namespace {

// Uses the engine's real libraries and tank maker. Stand-ins replace what would take long to load.
void SetUp(platform::World& world, const std::function<void(platform::SceneObject&)>& realManagers) {
    // Packages and engine types come first, because the templates loaded below are made of them.
    platform::AddPackages(world);
    Shoalcore::RegisterEngineTypes(world.Content());
    StageSettings settings;
    // The stage's own versions of these parts are switched off, as the real tank maker and
    // libraries are added in the callback.
    settings.TankMaker = settings.ItemMaker = settings.Tank = false;
    const StageParts parts = SetStage(settings, [&](platform::SceneObject& root) {
        root.Add<Shoalcore::TankMaker>();
        for (const char* const package : {"14-species", "19-items", "20-plants"})
            Instantiate(*world.Content().Load<platform::SceneObject>("templates/engine/" + std::string(package)),
                        &root.Transform());
        root.Add<Shoalcore::ConnectorManagerKT7>();
        root.Add<Shoalcore::KT7ItemLibrary>();
        root.Add<Shoalcore::MissionManager>();
        root.Add<Shoalcore::HabitatLibrary>();
        // The test's managers are added last, when the libraries are already on the root. The
        // function may be empty.
        if (realManagers) realManagers(root);
    });
    parts.Manager->FineGravel = false;
}

} // namespace

// The callbacks may run while CareerStage is still being constructed. At that time career_ isn't
// set, so they must not use it. They also capture this, so the stage has to stay at its address.
GfxStage::GfxStage(const Settings& settings) : settings_(settings) {
    CareerStage::Settings career;
    career.Prepare = [this](platform::World& world) { SetUp(world, settings_.RealManagers); };
    career.Graphics = [this] { return Connect(); };
    career.Configure = [this](StartUp& startUp) {
        // The finger is kept as well as registered, so a test moves the same finger that the game
        // reads.
        finger_ = std::make_shared<StageFinger>();
        startUp.Use<IInputManager>(std::shared_ptr<IInputManager>(finger_));
    };
    career.LoadThreads = settings.LoadThreads;
    career.Start = settings.Start;
    career_ = std::make_unique<CareerStage>(career);
}
GfxStage::~GfxStage() = default;

std::shared_ptr<IConnectionToGfx> GfxStage::Connect() {
    ConnectionToGfxParts parts;
    auto scene = std::make_unique<StageScene>();
    // Ownership passes to the connection, and this class keeps only plain pointers to the scene
    // and the connection. They are valid as long as the career holds the connection.
    scene_ = scene.get();
    scene_->OnCall = settings_.OnSceneCall;
    parts.Scene = std::move(scene);
    parts.Items = settings_.Items ? settings_.Items() : std::make_unique<PlainItems>(settings_.OnItemCall);
    parts.Pictures = settings_.Pictures ? settings_.Pictures() : std::make_unique<PlainPictures>();
    auto connection = std::make_shared<ConnectionToGfx>(std::move(parts));
    connection_ = connection.get();
    return connection;
}

// This throws std::bad_cast if the test supplied pictures of another type through its settings.
PlainPictures& GfxStage::Pictures() { return dynamic_cast<PlainPictures&>(connection_->Pictures()); }

void GfxStage::Cover(bool covers) {
    dynamic_cast<ModalWindowManagerStandIn&>(*career_->UIContext().ModalWindowManager()).Cover(covers);
}

// The order within a frame matters: the game moves first, so the bridge passes on its new state,
// and the scene and the world follow with what the bridge changed.
void GfxStage::Frame(double seconds) {
    career_->Frame(seconds);
    kt7::Guarded("a frame of the bridge", [this] { // guarded as the world guards the calls of components
        connection_->Update();
        connection_->LateUpdate();
    });
    scene_->Frame();
    career_->world.Frame(seconds);
}

void GfxStage::Play(double seconds, double framesPerSecond) {
    // The number of frames is rounded, because a product such as 0.2 * 20 needn't be exactly 4.
    // Each frame lasts 1 / framesPerSecond, so the rate has to be above zero.
    for (int64_t frames = std::llround(seconds * framesPerSecond); frames > 0; --frames) Frame(1 / framesPerSecond);
}

bool GfxStage::PlayUntilShown(double seconds) {
    // These are 4 frames of 0.05 seconds. Without them, the check below could succeed before the
    // building has even begun. They don't count towards the given seconds.
    Play(0.2, 20); // a request takes effect after a frame or two
    // The limit is in played time, not real time: 1 second allows about 20 frames. With zero or
    // less, the result is false without a check.
    for (double left = seconds; left > 0; left -= 0.05) {
        Frame(0.05);
        if (!career_->IsBuilding() && !career_->IsCovered()) return true;
    }
    return false;
}

} // namespace tests
