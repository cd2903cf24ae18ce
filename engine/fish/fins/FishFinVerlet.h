#pragma once

#include "engine/species/fins/FinMesh.h"
#include "platform/maths/Matrix4.h"

#include <cstdint>
#include <span>
#include <vector>

namespace platform {
class Transform;
}

namespace Shoalcore {

// Simulates the rays of soft fins as chains of points, which begin at a root on the skin. Points are numbered by fin,
// then by ray, then from the root outwards.
class FishFinVerlet {
public:
    static constexpr float verletDt = 0.016f; // seconds of a step

    // The point on the body at which a ray begins. The last roots have no rays: they only fill gaps beside fins.
    struct Root {
        FinType finType = FinType::None;
        int point = 0; // the root's own point number
        // The root's position and the ray's directions, in the pose in which the body was built. `direction` is between
        // `up` and `down`, as SetDownAmount says.
        platform::Vector3 local, up, down, direction;
        float lengthToTop = 0;
        platform::BoneWeight weight;
        // The root's position and the ray's direction in world space. The length of `way` is the scale of the fish.
        platform::Vector3 position, way;
        platform::Vector3 formerPosition, formerWay; // in the last frame
        platform::Vector3 auxNormal, auxNormalNow; // normal of the body beside the root, as built and now; may be zero
    };

    void SetSkeleton(std::span<platform::Transform* const> bones, std::span<const platform::Matrix4> bindPoses);
    void AddFin(const FinMesh& fin, int rays, int steps);                        // both at least 2
    int AddGapRoot(platform::Vector3 local, const platform::BoneWeight& weight); // returns the number of its point

    int PointCount() const { return static_cast<int>(points_.size()); }
    const std::vector<Root>& Roots() const { return roots_; }
    // The positions to draw, between those of the last two steps.
    const std::vector<platform::Vector3>& Positions() const { return shown_; }

    // Turns all rays of this type of fin: 0 is `up`, 1 is `down`. So 1 folds the fin, but spreads the right pectoral
    // fin.
    void SetDownAmount(FinType type, float amount);
    void SetScale(float scale) { scale_ = scale; }
    void SetFishSpeed(float stiffness) { fishSpeed_ = stiffness; }

    void Update(float seconds, bool paused);
    void SetToBasePosition(); // straightens the rays on the body as it is now
    void SetToNullPosition(); // straightens the rays on the body as it was in the last update

private:
    // Kept small, since phones wait for the memory of all visible fins in each frame.
    struct Point {
        platform::Vector3 position, former; // in this step and the last one
        float reach = 0, reachBeside = 0;   // largest distances to the point before and to the one on the ray before
        float distFromRoot = 0, minStiffness = 0;
        uint16_t root = 0;
        uint16_t toBeside = 0; // its number less that of the point beside it, on the ray before; 0: there is none
        bool respondsToSpeed = true;
        bool isRoot = false;
    };

    void UpdateRoots();
    void Step(float share);
    void Hold(Point& point, Point& other, float reach);
    void Show(float share);

    std::vector<platform::Transform*> bones_;
    std::vector<platform::Matrix4> bindPoses_, skin_; // skin_: from the pose in which the body was built to world space
    std::vector<Root> roots_;
    std::vector<Point> points_;
    std::vector<platform::Vector3> shown_;
    float scale_ = 1, fishSpeed_ = 0, leftOverVerletTime_ = 0;
};

} // namespace Shoalcore
