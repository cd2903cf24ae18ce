#pragma once

#include "engine/species/fins/FinMesh.h"
#include "platform/maths/Matrix4.h"

#include <span>
#include <vector>

namespace platform {
class Transform;
}

namespace Shoalcore {

// The rays of soft fins: chains of points that begin at a root on the skin, are pulled back to their ray's direction,
// and trail in the water. Points are numbered fin after fin, ray after ray, from the root outwards.
class FishFinVerlet {
public:
    static constexpr float verletDt = 0.016f; // seconds of a step

    // A point on the body from which a ray begins. The last ones, without rays, only fill gaps beside fins.
    struct Root {
        FinType finType = FinType::None;
        int point = 0;                                // its number
        platform::Vector3 local, up, down, direction; // as the body was built; the direction is that of now
        float lengthToTop = 0;
        platform::BoneWeight weight;
        platform::Vector3 position, way;             // in the scene; the way has the length of the fish's scale
        platform::Vector3 formerPosition, formerWay; // in the last frame
        platform::Vector3 auxNormal, auxNormalNow;   // of the body's surface beside it, as built and now; may be none
    };

    void SetSkeleton(std::span<platform::Transform* const> bones, std::span<const platform::Matrix4> bindPoses);
    void AddFin(const FinMesh& fin, int rays, int steps);                        // at least two of each
    int AddGapRoot(platform::Vector3 local, const platform::BoneWeight& weight); // answers its number

    int PointCount() const { return static_cast<int>(points_.size()); }
    const std::vector<Root>& Roots() const { return roots_; }
    // As they show now: between the last two steps.
    const std::vector<platform::Vector3>& Positions() const { return shown_; }

    // 0: the rays of that kind of fin are spread, 1: folded.
    void SetDownAmount(FinType type, float amount);
    void SetScale(float scale) { scale_ = scale; }
    void SetFishSpeed(float stiffness) { fishSpeed_ = stiffness; }

    void Update(float seconds, bool paused);
    void SetToBasePosition(); // straight rays on the body as it is now
    void SetToNullPosition(); // straight rays on the body as it was last seen

private:
    struct Point {
        platform::Vector3 position, former; // of this step and the last one
        platform::Vector3 off, formerOff;   // from the root, likewise
        int root = 0;
        int before = 0, beside = -1;      // neighbours: towards the root, and on the last ray
        float reach = 0, reachBeside = 0; // how far it may be from them
        float distFromRoot = 0, minStiffness = 0;
        bool respondsToSpeed = true;
        bool isRoot = false;
    };

    void UpdateRoots();
    void Step(float share);
    void Hold(Point& point, int neighbour, float reach);
    void Show(float share);

    std::vector<platform::Transform*> bones_;
    std::vector<platform::Matrix4> bindPoses_, skin_; // of each bone, to the scene
    std::vector<Root> roots_;
    std::vector<Point> points_;
    std::vector<platform::Vector3> shown_;
    float scale_ = 1, fishSpeed_ = 0, leftOverVerletTime_ = 0;
};

} // namespace Shoalcore
