#pragma once

#include "engine/plants/PlantGrowth.h"
#include "engine/plants/PlantSway.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"

#include <functional>
#include <span>
#include <vector>

namespace Shoalcore {
class IAquarium;
}

namespace QVPlantEditor {

// The physical body of one StemBone.
struct PlantPiece {
    platform::Ref<platform::RigidBody> Body;
    platform::Ref<platform::Collider> Collider;
    platform::Ref<platform::Joint> Joint;
    float Length;
    platform::JointDrive Drive; // of a healthy plant
    // Pose at rest, relative to the stem's lowest piece
    platform::Vector3 Position;
    platform::Quaternion Rotation;
};

// Moves a plant's stems with the water. In habitats, only the drawn shape of a stem sways while the diver is far away:
// its bodies are held unless animals touch them.
class PlantMotion {
public:
    // `size` is in cm. The lists must outlive this object.
    PlantMotion(const platform::Transform& plant, float size, std::span<const GrownStem> stems,
                std::span<const PlantPiece> pieces, PlantSway& sway);

    void Freeze(bool freeze); // true: nothing moves the stems
    // Call it once per physics step. The water only pushes stems that a camera sees.
    void ApplyFlow(const Shoalcore::IAquarium& aquarium, bool isSeen);
    void Push(const std::function<platform::Vector3(platform::Vector3)>& flowAt);

private:
    struct Stem {
        std::span<const PlantPiece> Pieces;
        size_t First;         // index of its lowest piece
        bool Sways = false;   // only its drawn shape
        bool Touched = false; // by an animal: its bodies are only held again when it has swung back
        int Free = StepsFree; // steps after which its bodies are held if it sways
        bool Calm = false;    // nearly at rest, so it may fall asleep although it sways a little
        bool Sleeps = false;  // did so in the last call of Push
    };
    static constexpr int StepsFree = 40; // after an animal has touched it; must be more than a plant has stems

    // What the water does to a piece. Apart from the bodies, since each step looks at all pieces, and most of them
    // sleep.
    struct Flow {
        platform::Vector3 Place;  // of the piece
        platform::Vector3 Pushed; // by the water, when a push was last applied
    };

    void ChooseMotion(size_t stem, const Shoalcore::IAquarium& aquarium);
    void FeelAnimals();
    PlantSway::Current CurrentFor(const Stem& stem, const Shoalcore::IAquarium& aquarium) const;
    void Hold(const Stem& stem) const;
    static void LetSleep(Stem& stem);

    const platform::Transform& plant_;
    const float size_;
    platform::Ref<PlantSway> sway_;
    std::vector<Stem> stems_;
    std::vector<Flow> flows_; // per piece
    bool frozen_ = false;
    size_t chosen_ = 0, watched_ = 0; // count steps: in each, ChooseMotion and LetSleep look at the next stem
};

} // namespace QVPlantEditor
