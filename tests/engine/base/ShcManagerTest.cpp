/*
 * Checks the keys under which creatures share meshes, how long shared meshes live, which objects
 * get switched off, which layers collide and how the engine's scene starts. Most tests run on an
 * `EngineStage`; the last builds a `World` of its own, because its content folder has to lack a
 * file. Both scene tests call `EngineScene::Create` themselves, once with complete content and
 * once without.
 */
#include "engine/base/ShcManager.h"

#include "engine/RegisterTypes.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/EngineScene.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/host/Packages.h"
#include "platform/physics/Physics.h"
#include "support/engine/EngineStage.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Shoalcore {

using namespace platform;

TEST(ShcManager, NamesWhatCreaturesShare) {
    Record tetra;
    tetra.Name = "Tetra";
    EXPECT_EQ(ShcManager::GetIdentifier(tetra, 7), "Tetra&7");
    EXPECT_EQ(ShcManager::GetIdentifierForMesh(tetra, 7, 12.34f), "Tetra&7&123");
    EXPECT_EQ(ShcManager::GetIdentifierForMesh(tetra, 7, 12.25f), "Tetra&7&122");
    EXPECT_EQ(ShcManager::GetIdentifierForMesh(tetra, -1, 12.75f), "Tetra&-1&128");
    for (const auto& [size, rounded] :
         {std::pair(4.25f, 4.0f), {4.75f, 5.0f}, {9.75f, 10.0f}, {10.5f, 10.0f}, {13.5f, 14.0f}})
        EXPECT_EQ(ShcManager::RoundCreatureSize(size), rounded) << size;
}

TEST(ShcManager, SharesMeshesUntilNobodyNeedsThem) {
    tests::EngineStage stage;
    const FishGeneratorConfig small; // keeps no unused meshes
    // Doesn't keep the mesh alive: it turns false once the mesh is destroyed, which is how the
    // test sees the release.
    Ref<Mesh> mesh;
    const auto build = [&] { return DynamicMeshGroup{{mesh = New<Mesh>()}}; };
    auto first = stage.Shc->GetMeshes("Tetra&0&50", build), second = stage.Shc->GetMeshes("Tetra&0&50", build);
    EXPECT_EQ(first->meshes, second->meshes);
    stage.Shc->SetFishGeneratorConfig(&small);
    first = {};
    EXPECT_TRUE(mesh) << "still in use, though its cache was replaced";
    second = {};
    EXPECT_FALSE(mesh);
    (void)stage.Shc->GetMeshes("Tetra&0&50", build);
    // The handle was a temporary and nothing unused is kept, so the mesh is gone by the end of
    // that statement.
    EXPECT_FALSE(mesh);
}

TEST(EngineObjects, SwitchOffTheObjectsOfBehavioursAlone) {
    tests::EngineStage stage;
    SceneObject& object = Create("Thing");
    Collider& collider = object.Add<SphereCollider>();
    DestroyEngineObject(&collider);
    EXPECT_TRUE(object.Active());
    DestroyEngineObject(&object.Add<tests::StageCamera>());
    EXPECT_FALSE(object.Active());
    DestroyEngineObject(nullptr);
}

TEST(EngineLayers, LetSensorsNoticeCreaturesAlone) {
    tests::EngineStage stage;
    const EngineLayers& layers = EngineLayers::Now();
    // This field is a mask with one bit for each layer, while `LayersCollide` takes plain layer
    // numbers.
    EXPECT_EQ(layers.fishAllCollisionLayers, MaskOf(21) | MaskOf(22) | MaskOf(23) | MaskOf(24));
    EXPECT_TRUE(Physics::LayersCollide(layers.miniGameSensorLayer, layers.fishPhyLayer));
    EXPECT_FALSE(Physics::LayersCollide(layers.miniGameSensorLayer, layers.borderPhyLayer));
    EXPECT_FALSE(Physics::LayersCollide(layers.handleLayer, layers.selectableDecoPhyLayer));
    EXPECT_TRUE(Physics::LayersCollide(layers.fishPhyLayer, layers.borderPhyLayer));
}

// Creates all managers of the engine, as the game does. An error in the log fails the test.
TEST(EngineScene, WakesWithoutFaults) {
    tests::EngineStage stage({.Manager = false,
                              .FishMaker = false,
                              .TankMaker = false,
                              .ItemMaker = false,
                              .MiniGames = false,
                              .Tank = false});
    // The stage's root goes first, so the managers found below can only come from
    // `EngineScene::Create`.
    DestroyNow(stage.Root);
    SceneObject& scene = EngineScene::Create();
    EXPECT_TRUE(Single<ShcManager>());
    EXPECT_TRUE(Single<ConnectorManagerBase>());
    stage.Run(2);
    DestroyNow(&scene);
}

// If a file is missing, no manager may start, since the managers of each package need those of others.
TEST(EngineScene, NamesTheFileThatIsMissing) {
    const tests::TemporaryFolder folder;
    const std::filesystem::path content = CONTENT_FOLDER, templates = "templates";
    for (const auto& entry : std::filesystem::directory_iterator(content))
        if (entry.path().filename() != templates)
            std::filesystem::create_symlink(entry.path(), folder.Path() / entry.path().filename());
    // The templates are copied rather than linked, because removing a file through a linked folder
    // would delete the real one.
    std::filesystem::copy(content / templates, folder.Path() / templates, std::filesystem::copy_options::recursive);
    ASSERT_TRUE(std::filesystem::remove(folder.Path() / "templates/engine/17-tanks.json"));

    World world({.Seed = 1, .ContentFolder = folder.Path()});
    AddPackages(world);
    RegisterEngineTypes(world.Content());
    // Stays empty if `Create` doesn't throw, and then the comparison below fails.
    std::string message;
    try {
        EngineScene::Create();
    } catch (const std::runtime_error& error) {
        message = error.what();
    }
    EXPECT_EQ(message, "templates/engine/17-tanks.json is missing or can't be read");
    EXPECT_FALSE(world.Single<ShcManager>());
}

} // namespace Shoalcore
