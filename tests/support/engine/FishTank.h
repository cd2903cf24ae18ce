#pragma once

#include "engine/base/FishGeneratorConfig.h"
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "support/engine/EngineStage.h"
#include "support/engine/PlainFish.h"

namespace Shoalcore {

// A stage with a tank and the real fish maker. The fish have bodies and brains, but no textures.
class FishTank : public tests::EngineStage {
public:
    explicit FishTank(platform::Vector3 size = {60, 40, 40})
        : EngineStage({.FishMaker = false, .TankSize = size}, [](platform::SceneObject& root) {
              root.Get<ShcManager>()->SetFishGeneratorConfig(&Layers());
              root.Add<Shoalcore::FishMaker>();
          }) {}

    static const FishGeneratorConfig& Layers() {
        static const FishGeneratorConfig config = [] {
            FishGeneratorConfig made;
            made.fishCollisionLayer = 21;
            made.decoCollisionLayer = 22;
            made.plantCollisionLayer = 23;
            made.borderCollisionLayer = 24;
            made.miniGameSensorLayer = 25;
            return made;
        }();
        return config;
    }

    // Adds a fish of this size in cm. `species` must outlive the tank.
    N_Fish& Add(FishData& species, float size, platform::Vector3 at = {}) {
        auto& fish = dynamic_cast<N_Fish&>(*Shc->CreateCreature(&species, Tank, 1, size));
        fish.MoveRotation({});
        fish.MovePosition(at);
        return fish;
    }
};

// Returns the average velocity of the fish's body in cm/s. Single parts also move from side to side with each beat.
inline platform::Vector3 SpeedOf(const N_Fish& fish) {
    const N_FishRagdoll& body = fish.ragdoll();
    platform::Vector3 sum;
    for (int bone = N_FishRagdoll::Head; bone < body.extBoneStartIdx(); ++bone)
        sum += body.bones()[static_cast<size_t>(bone)]->Owner().Get<platform::RigidBody>()->Velocity();
    return sum / static_cast<float>(body.boneCount() + 1);
}

// An instruction to swim in one direction for ever, without any distraction.
class Course : public TargetInstruction {
public:
    Course(N_FishBrain& brain, platform::Vector3 way, float speed,
           TargetInstructionType type = TargetInstructionType::Panic)
        : TargetInstruction(brain, 1e9f, type) {
        direction = way;
        speedMoveOverride = speed;
        speedRotateOverride = platform::Max(speed, 0.05f);
        checkStuckPosition = false;
    }
    void Update(float) override {}
};

inline void SetCourse(N_Fish& fish, platform::Vector3 way, float speed) {
    fish.brain().instructionStack().Push(std::make_unique<Course>(fish.brain(), way, speed));
}

} // namespace Shoalcore
