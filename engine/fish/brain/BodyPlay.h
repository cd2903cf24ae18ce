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

// How a fish breathes and looks about.
class FacePlay {
public:
    struct Mood {
        float Effort = 0;                 // the faster, the longer mouth and gills stay open
        std::optional<float> Mouth, Gill; // what its plan wants, 0 to 1
        bool IsDying = false;
    };

    void Work(float effort, float dt) { phase_ += effort * dt; }       // each physics step
    void Update(const Mood& mood, platform::Random& chance, float dt); // each frame
    void Show(N_FishRagdoll& ragdoll) const;

private:
    struct Eye {
        platform::Vector2 now, target;
    };
    float phase_ = 0, mouthOpen_ = 0, gillOpen_ = 0, nextLookInSec_ = 0;
    Eye left_, right_;
};

// How it holds and moves its fins.
class FinPlay {
public:
    struct Motion {
        float Speed = 0, Yaw = 0; // cm and radians a second
        bool Reverse = false, IsDying = false;
    };

    explicit FinPlay(const FishData& species);

    void Anger() { anger_ = 1; } // it spreads them
    float anger() const { return anger_; }
    void Update(const Motion& motion, N_FinVisual* finsOrNone, float dt); // each frame

private:
    struct Paddle {
        float phase = 0; // 0 to 2
        float Update(float dt, float speed, float turn, bool reverse);
    };
    float anger_ = 0;
    Paddle left_, right_;
    const float backAtRest_, analAtRest_, pelvicAtRest_; // how the species holds them, 0 to 1: folded
};

} // namespace Shoalcore
