/*
 * Shows the bones of a fish moved by calculation alone, on a shark and a ray. BuildOldSkeleton
 * makes five copies of each, starts every copy a fifth of a wave later, and dresses it in a
 * skinned mesh. Swimmer then moves the phase on in each frame, so the copies in a row stay the
 * same step apart while all of them swim.
 */
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/bones/FishBoneBuilder.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

constexpr float Length = 10, LengthsPerSecond = 1;
constexpr int Moments = 5;

class Swimmer : public Component {
public:
    void OnFrame() override {
        auto& bones = *Owner().Get<FishBones>();
        // The phase counts in percent of the body's length: one length per second over a frame of
        // 0.02 seconds adds 2.
        bones.UpdateSwimPhase(LengthsPerSecond * 100 * World::Now().Time().FrameSeconds());
        bones.UpdateSpine(0.5f, {}, 0);
        bones.SetAnglesOfAllExtensions(0);
    }
};

// Each row shows one fish at several moments of its tail's beat.
void BuildOldSkeleton() {
    const tests::StageParts stage =
        tests::SetStage({.FishMaker = false, .TankSize = {4000, 400, 400}}, [](SceneObject& root) {
            for (const char* package : {"templates/engine/14-species", "templates/engine/16-fish"})
                Instantiate(*World::Now().Content().Load<SceneObject>(package), &root.Transform());
        });
    float z = 7;
    for (const char* name : {"ScallopedHammerhead", "BluespottedStingray"}) {
        FishData& species = *Single<IFishLibrary>()->GetFishData(name);
        // The cast to a reference throws if the creature is of another class, so a wrong kind ends
        // the scene at once.
        auto& live =
            dynamic_cast<N_Fish&>(*stage.Shc->CreateCreature(&species, stage.Tank, 1, Length)); // lends its material
        const FishConstructor constructor(species);
        Ref<Mesh> mesh;
        for (int i = 0; i < Moments; ++i) {
            FishBoneBuilder builder(species, constructor, stage.Shc->fishGeneratorConfig(), Length);
            SceneObject& fish = Create(name);
            FishBones& bones = builder.AddBones(fish);
            // Taken from the first builder and shared by the row. This fits because all five
            // builders get the same species, constructor, config and length; the bones, however,
            // come from each copy's own builder.
            if (!mesh) mesh = builder.GetMesh();
            bones.ScaleBones(builder.modelScale(), builder.modelOffset());
            // Copy 2 starts at 2/5 of the wave length, so the row covers one whole wave without
            // showing the same moment twice.
            bones.UpdateSwimPhase(species.swimWaveLength * static_cast<float>(i) / Moments);
            auto& skin = Create("Skin", &fish.Transform()).Add<SkinnedRenderer>();
            skin.SetMesh(mesh);
            skin.SetBones(builder.bonesList());
            skin.SetMaterials({live.bodyVisual().material()});
            // Moments / 2 is 2 in whole numbers, so the copies stand at -26, -13, 0, 13 and 26,
            // centred before the camera.
            fish.Transform().SetPosition({static_cast<float>(i - Moments / 2) * (Length + 3), 0, z});
            bones.StartAnimating();
            // Needs the FishBones on the same object, as it gets them from its owner.
            fish.Add<Swimmer>();
        }
        z -= 14;
    }
    Look({0, 115, -96}, {}, {0.28f, 0.42f, 0.48f, 1});
    // Replaces the direction set by Look. From 115 up and 96 back, 50 degrees down meets the
    // ground close to the origin, between the rows at z = 7 and -7.
    Camera::Main()->Transform().SetRotation(FromEuler(50, 0, 0));
    Camera::Main()->SetOrthographic(true);
    Camera::Main()->SetHalfHeight(13);
    Sun({60, 30, 0});
}

} // namespace

std::span<const TestScene> BoneScenes() {
    static const TestScene all[] = {
        {"OldSkeleton",
         "On the skeleton without physics, at five moments: a shark and a ray. A wave runs to the tail and grows, the "
         "head is quiet; the ray beats its wings",
         BuildOldSkeleton, 90, 1100, 440, false},
    };
    return all;
}

} // namespace scenes
