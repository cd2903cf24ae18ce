#include "engine/contract/IBackground3D.h"
#include "engine/contract/ILamp.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/items/decorations/DecorationGroup.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/items/wall/Background3D.h"
#include "engine/plants/PlantGenerator.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace Shoalcore {

using namespace platform;

namespace {

class ItemTest : public testing::Test {
protected:
    explicit ItemTest()
        : stage_({.ItemMaker = false}, [this](SceneObject& root) {
              library_ = &root.Add<DecorationLibrary>();
              root.Add<QVPlantEditor::PlantGenerator>();
          }) {}

    IDecoration* Make(const char* kind, float size = 8, LoadTicket ticket = {}, IConnectorDecoration* twin = nullptr) {
        return library_->CreateDecoration({.identifier = kind,
                                           .seed = 1,
                                           .size = size,
                                           .position = Vector3(),
                                           .rotation = Quaternion(),
                                           .aquarium = stage_.Tank,
                                           .gfxDecoration = twin},
                                          std::move(ticket));
    }
    void Load() {
        for (int i = 0; i < 300 && loads_.Count() > 0; ++i) stage_.Run();
    }

    DecorationLibrary* library_ = nullptr;
    tests::EngineStage stage_;
    PendingLoads loads_;
};

constexpr const char* Kinds[] = {"Stones2PackA", "StoneARound", "WoodA", "AmazonSword", "BubbleDeco"};

TEST_F(ItemTest, EachKindTellsOnceThatItHasLoaded) {
    for (const char* kind : Kinds) {
        IDecoration* const made = Make(kind, 10, loads_.Begin());
        ASSERT_TRUE(made) << kind;
        EXPECT_EQ(loads_.Count(), 1) << kind;
        Load();
        EXPECT_EQ(loads_.Count(), 0) << kind;
        EXPECT_TRUE(made->isLoaded());
        EXPECT_EQ(made->aquarium(), stage_.Tank);
        EXPECT_EQ(stage_.Tank->decorations().back(), made);
    }
}

TEST_F(ItemTest, WhatEndsBeforeItHasLoadedTellsToo) {
    for (const char* kind : Kinds) {
        IDecoration* const made = Make(kind, 10, loads_.Begin());
        if (made->isLoaded()) continue; // belongs to its tank already
        DestroyNow(&made->sceneObject());
        EXPECT_EQ(loads_.Count(), 0) << kind;
        stage_.Run(5);
    }
    EXPECT_LE(stage_.Tank->decorations().size(), 1u);
}

TEST_F(ItemTest, AGroupIsOneBodyOfThePartsThatCouldBeMade) {
    DecoGroupDefinition pair;
    pair.Name = "Pair";
    pair.size = 10;
    for (const char* kind : {"Stones2PackA", "Nothing", "StoneARound"})
        pair.parts.push_back({kind, 1, 6, {pair.parts.empty() ? -5.0f : 5.0f, 2, 0}, {}});
    DecorationGroup& group = DecorationGroup::Create(*stage_.Tank, pair, 20, loads_.Begin());
    Load();
    EXPECT_EQ(loads_.Count(), 0);
    ASSERT_TRUE(group.isLoaded());
    ASSERT_EQ(group.parts().size(), 2u);
    EXPECT_FLOAT_EQ(group.parts()[0]->size(), 12);
    EXPECT_EQ(group.colliders().size(), group.parts()[0]->colliders().size() + group.parts()[1]->colliders().size());

    DecorationGroup& ended = DecorationGroup::Create(*stage_.Tank, pair, 20, loads_.Begin());
    const Ref<Decoration> part = ended.parts().front();
    DestroyNow(&ended.Owner());
    stage_.Run(3);
    EXPECT_EQ(loads_.Count(), 0);
    EXPECT_FALSE(part);
}

TEST_F(ItemTest, AGroupWithoutPartsFails) {
    const tests::RecordingLog log;
    DecoGroupDefinition nothing;
    nothing.size = 10;
    nothing.parts.push_back({"Nothing", 1, 6, {}, {}});
    DecorationGroup::Create(*stage_.Tank, nothing, 20, loads_.Begin());
    Load();
    EXPECT_EQ(loads_.Count(), 0);
    EXPECT_TRUE(log.Has("none of its parts"));
    EXPECT_TRUE(stage_.Tank->decorations().empty());
}

TEST_F(ItemTest, UnknownKindsAreNotMade) {
    EXPECT_FALSE(Make("Nothing", 10, loads_.Begin()));
    EXPECT_FALSE(library_->CreateBackground3D(*stage_.Tank, {.identifier = "Nothing"}, loads_.Begin()));
    EXPECT_EQ(loads_.Count(), 0);
}

TEST_F(ItemTest, ARockWallStaysInFrontOfItsPane) {
    for (int seed = 0; seed < 20; ++seed) {
        IBackground3D* const wall =
            library_->CreateBackground3D(*stage_.Tank, {.identifier = "RockWall", .seed = seed}, loads_.Begin());
        Load();
        ASSERT_TRUE(wall->isLoaded());
        for (const Collider* part : wall->colliders()) EXPECT_LE(part->Bounds().Max().z, 20.06f) << seed;
        for (const Vector3 corner : dynamic_cast<Background3D&>(*wall).shape()->Positions)
            ASSERT_LE(corner.z, 20.001f) << seed;
        DestroyNow(&wall->sceneObject());
    }
}

TEST_F(ItemTest, StonesStayInTheTank) {
    IDecoration& stone = *Make("Stones2PackA", 9, loads_.Begin());
    Load();
    const auto outside = [&] {
        Box all = stone.colliders().front()->Bounds();
        for (const Collider* part : stone.colliders()) all.Grow(part->Bounds());
        const Box water = stage_.Tank->bounds();
        const Vector3 over = Max(water.Min() - all.Min(), all.Max() - water.Max());
        return Max(over.x, Max(over.y, over.z));
    };
    Random chance(3);
    for (int i = 0; i < 200; ++i) {
        stone.SetSelected(true);
        const auto pull = [&](float far) { return chance.Float(-far, far); };
        const Vector3 to = {pull(60), pull(60), pull(60)};
        const Vector3 turned = {pull(90), pull(90), pull(90)};
        for (int step = 0; step < 12; ++step) stone.SetPosition(to);
        stone.AddEulerAngles(turned);
        stone.SetPosition(stone.Position());
        EXPECT_LT(outside(), 0.5f) << i;
        if (i % 20 != 0) continue;
        stone.SetSelected(false);
        stone.UnfixPosition();
        stone.FindPlaceAndFixPosition();
        EXPECT_LT(outside(), 0.5f) << i;
        EXPECT_NEAR(stone.colliders().front()->Bounds().Min().y, stage_.Tank->BottomY(), 6);
    }
}

TEST_F(ItemTest, VariantsAreChosenBySeed) {
    EXPECT_EQ(library_->GetDecorationVersionsCount("Stones2PackA"), 3);
    for (const char* variant : {"Stones2PackA&A", "Stones2PackA&B", "Stones2PackA&C"}) {
        const int seed = library_->GetSeedForSpecificModelledDecoration("Stones2PackA", variant);
        ASSERT_GE(seed, 0);
        EXPECT_EQ(library_->GetDecoModelledData("Stones2PackA", seed)->Name, variant);
    }
    EXPECT_EQ(library_->GetSeedForSpecificModelledDecoration("Stones2PackA", "Stones2PackA&Z"), -1);
    for (const int seed : {-7, 0, 1'000'000'007})
        EXPECT_TRUE(library_->GetDecoModelledData("Stones2PackA", seed)) << seed;
}

TEST_F(ItemTest, EachPrototypeHasMeasures) {
    const std::vector<std::string> ids = library_->GetAllDecorationPrototypeIds();
    EXPECT_GT(ids.size(), 20u);
    for (const std::string& id : ids) {
        const DecorationMetaData about = library_->GetDecorationMetaData(id);
        EXPECT_GT(about.minSize, 0) << id;
        EXPECT_GE(about.maxSize, about.minSize) << id;
        EXPECT_NE(about.waterType, WaterType{}) << id;
    }
}

} // namespace

} // namespace Shoalcore
