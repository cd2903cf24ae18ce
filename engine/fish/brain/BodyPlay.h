#pragma once

#include "platform/maths/Vector.h"

#include <optional>

namespace platform {
class Random;
}

namespace Shoalcore {

class FishData;
class N_FinVisual;
class N_FishRagdoll;

// Makes a fish breathe and look around.
class FacePlay {
public:
    struct Mood {
        float Effort = 0;                 // the higher, the more of the time mouth and gills are open
        std::optional<float> Mouth, Gill; // set by the current plan, 0 to 1; none: it breathes
        bool IsDying = false;
    };

    void Work(float effort, float dt);                                 // call it in each physics step
    void Update(const Mood& mood, platform::Random& chance, float dt); // call it in each frame
    void Show(N_FishRagdoll& ragdoll) const;

private:
    struct Eye {
        platform::Vector2 now, target;
    };
    float phase_ = 0, mouthOpen_ = 0, gillOpen_ = 0, nextLookInSec_ = 0;
    Eye left_, right_;
};

class FinPlay {
public:
    struct Motion {
        float Speed = 0, Yaw = 0; // in cm and radians per second
        bool Reverse = false, IsDying = false;
    };

    explicit FinPlay(const FishData& species);

    void Anger() { anger_ = 1; } // spreads the fins for a while
    float anger() const { return anger_; }
    void Update(const Motion& motion, N_FinVisual* finsOrNone, float dt); // call it in each frame

private:
    struct Paddle {
        float phase = 0; // from 0 to 1 the fin folds, from 1 to 2 it spreads
        float Update(float dt, float speed, float turn, bool reverse);
    };
    float anger_ = 0;
    Paddle left_, right_;
    const float backAtRest_, analAtRest_, pelvicAtRest_; // how the species holds these fins: 0 spread, 1 folded
};

} // namespace Shoalcore
