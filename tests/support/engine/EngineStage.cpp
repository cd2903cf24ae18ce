/*
 * Assembles a scene of managers below one root object, either in the current world or in a world
 * that EngineStage creates for itself. The root is inactive while its parts are added and
 * connected, and is activated once they are complete. The tank follows after that, and Run then
 * moves the world on in steps of fixed length.
 */
#include "support/engine/EngineStage.h"

#include "engine/RegisterTypes.h"
#include "platform/content/Content.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"

namespace tests {

using namespace platform;

StageParts SetStage(const StageSettings& settings, const std::function<void(SceneObject&)>& real) {
    StageParts parts;
    SceneObject& root = Create("Stage");
    // Keeps the managers from starting one by one, before the others and their own fields are
    // there.
    root.SetActive(false);
    parts.Root = &root;
    parts.Shc = &root.Add<Shoalcore::ShcManager>();
    if (settings.Manager) {
        parts.Screen = &root.Add<RecordedScreen>();
        parts.Manager = &root.Add<StageManager>();
        parts.Manager->Connector = parts.Screen;
        parts.Manager->Camera = &Create("AquariumCamera", &root.Transform()).Add<StageCamera>();
        SceneObject& diver = Create("Diver", &root.Transform());
        diver.Add<RigidBody>([](RigidBody& body) { body.SetKinematic(true); });
        parts.Manager->Diver = &diver.Add<StageDiver>();
    }
    if (settings.FishMaker) parts.FishMaker = &root.Add<StageFishMaker>();
    if (settings.TankMaker) parts.TankMaker = &root.Add<StageTankMaker>();
    if (settings.ItemMaker) parts.ItemMaker = &root.Add<StageItemMaker>();
    if (settings.MiniGames) parts.MiniGames = &root.Add<StageMiniGames>();
    if (real) real(root);
    root.SetActive(true);
    // Comes after the activation, so the managers are in place when the tank is created.
    if (settings.Tank) {
        parts.Tank = &WaterBox::Create(settings.TankSize);
        if (parts.Manager) parts.Manager->Current = parts.Tank;
    }
    return parts;
}

EngineStage::EngineStage(const StageSettings& settings, const std::function<void(SceneObject&)>& real)
    : world_(std::make_unique<platform::World>(
          WorldSettings{.Seed = 1, .ContentFolder = "", .LoadThreads = settings.LoadThreads})) {
    // Packages and types must be registered before SetStage creates components in this world.
    AddPackages(*world_);
    Shoalcore::RegisterEngineTypes(world_->Content());
    // Copies the pointers into the base class, so tests reach them as members of the stage.
    static_cast<StageParts&>(*this) = SetStage(settings, real);
}

EngineStage::~EngineStage() = default;

void EngineStage::Run(int frames) {
    // The step doesn't depend on real time: 60 frames are one second for the engine, however long
    // they take.
    for (int i = 0; i < frames; ++i) world_->Frame(1.0 / 60);
}

} // namespace tests
