/*
 * Simulates fin rays by Verlet integration: a point's speed is the difference between its last two
 * positions. Roots follow the bones, and the other points follow their roots through inertia, a
 * pull towards the straight ray and limits on the distance to their neighbours. Update moves the
 * roots once a frame, runs as many fixed steps as fit into the time and then writes the positions
 * to draw. The skeleton has to be set before the first update or straightening, since both read
 * the bones.
 */
#include "engine/fish/fins/FishFinVerlet.h"

#include "platform/scene/Transform.h"

namespace Shoalcore {

using namespace platform;

// The bones are kept as plain pointers, so they have to outlive their use here. UpdateRoots runs
// over the bind poses and takes the bone of the same index, so there must be at least as many
// bones as bind poses.
void FishFinVerlet::SetSkeleton(std::span<Transform* const> bones, std::span<const Matrix4> bindPoses) {
    bones_.assign(bones.begin(), bones.end());
    bindPoses_.assign(bindPoses.begin(), bindPoses.end());
    skin_.resize(bindPoses_.size());
}

void FishFinVerlet::AddFin(const FinMesh& fin, int rays, int steps) {
    for (int ray = 0; ray < rays; ++ray) {
        const RootFishFinVerletParticle& root = fin.roots[static_cast<size_t>(ray)];
        Root& made = roots_.emplace_back();
        made.finType = root.finType;
        made.point = PointCount();
        made.local = made.position = made.formerPosition = root.position;
        made.up = made.direction = made.way = made.formerWay = root.upDirection;
        made.down = root.downDirection;
        made.auxNormal = made.auxNormalNow = root.auxNormal.value_or(Vector3());
        made.lengthToTop = root.lengthToTop;
        made.weight = root.boneWeight;
        Vector3 before = root.position;
        for (int step = 0; step < steps; ++step) {
            Point& point = points_.emplace_back();
            point.root = static_cast<uint16_t>(roots_.size() - 1);
            point.isRoot = step == 0;
            point.position = point.former = root.position;
            shown_.push_back(root.position);
            if (step == 0) continue;
            // `particles` leaves out the roots, so each ray has steps - 1 entries. With 5 steps,
            // step 1 of ray 2 is entry 2 * 4 + 1 - 1 = 8.
            const ActiveFishFinVerletParticle& active =
                fin.particles[static_cast<size_t>(ray * (steps - 1) + step - 1)];
            const float stiffness = active.minStiffness;
            // Squaring makes small values much softer: 0.4 becomes 0.04 and 0.2 becomes 0.01. The
            // lower limit leaves even the softest point a slight pull back to its ray.
            point.minStiffness = Max(stiffness * stiffness * 0.25f, 0.001f);
            point.respondsToSpeed = active.respondsToSpeed;
            point.position = point.former = shown_.back() = active.position;
            point.distFromRoot = Distance(active.position, root.position);
            point.reach = Distance(active.position, before);
            if (ray > 0) {
                // All rays of a fin have the same number of points, so going back by `steps` finds
                // the same step on the ray before.
                point.toBeside = static_cast<uint16_t>(steps);
                point.reachBeside = Distance(active.position, points_[points_.size() - 1 - point.toBeside].position);
            }
            before = active.position;
        }
    }
}

// The type stays None and the root gets no directions. Its single point has a distance of 0 from
// the root, so it just follows the skin.
int FishFinVerlet::AddGapRoot(Vector3 local, const BoneWeight& weight) {
    Root& root = roots_.emplace_back();
    root.point = PointCount();
    root.local = root.position = root.formerPosition = local;
    root.weight = weight;
    Point& point = points_.emplace_back();
    point.root = static_cast<uint16_t>(roots_.size() - 1);
    point.isRoot = true;
    shown_.push_back(local);
    return root.point;
}

void FishFinVerlet::SetDownAmount(FinType type, float amount) {
    // A blend of two directions is shorter than either, about 0.71 halfway between perpendicular
    // ones. Normalizing keeps the rays at full length. The change reaches world space in the next
    // UpdateRoots.
    for (Root& root : roots_)
        if (root.finType == type) root.direction = Lerp(root.up, root.down, amount).Normalized();
}

void FishFinVerlet::UpdateRoots() {
    for (size_t bone = 0; bone < skin_.size(); ++bone) skin_[bone] = bones_[bone]->ToWorld() * bindPoses_[bone];
    for (Root& root : roots_) {
        // The old values have to be saved before they are overwritten, because Step blends between
        // them and the new ones.
        root.formerPosition = root.position;
        root.formerWay = root.way;
        const auto& [bones, weights] = root.weight;
        const Matrix4& first = skin_[static_cast<size_t>(bones[0])];
        root.position = first.Point(root.local);
        root.way = first.Direction(root.direction);
        root.auxNormalNow = first.Direction(root.auxNormal); // one bone is enough: others would hardly change it
        // Without a second weight the first bone counts fully. Otherwise up to three bones are
        // blended, ending at the first weight that isn't positive.
        if (weights[1] <= 0) continue;
        root.position *= weights[0];
        root.way *= weights[0];
        for (size_t i = 1; i < 3 && weights[i] > 0; ++i) {
            const Matrix4& skin = skin_[static_cast<size_t>(bones[i])];
            root.position += skin.Point(root.local) * weights[i];
            root.way += skin.Direction(root.direction) * weights[i];
        }
    }
}

void FishFinVerlet::Update(float seconds, bool paused) {
    UpdateRoots();
    if (!paused) {
        const float before = leftOverVerletTime_;
        // Example: 0.040 s with 0.010 s left over make 0.050 s, so 3 steps run, at shares 0.15,
        // 0.55 and 0.95 of the frame, and 0.002 s remain for the next one.
        const int steps = FloorToInt((seconds + before) / verletDt);
        // Each step uses the positions that the roots had at the time of the step.
        for (int i = 1; i <= steps; ++i) Step((static_cast<float>(i) * verletDt - before) / seconds);
        leftOverVerletTime_ = seconds + before - static_cast<float>(steps) * verletDt;
    }
    // Also runs while paused, so that the frozen rays still move along with their roots.
    Show(Clamp01(leftOverVerletTime_ / verletDt));
}

void FishFinVerlet::Step(float share) {
    const auto rootOf = [&](const Point& point) -> const Root& { return roots_[point.root]; };
    for (Point& point : points_) {
        const Vector3 before = point.position;
        // A free point keeps 97.5% of its last movement: after going from 0 to 1 it continues to
        // 1.975. The corrections below change only `position`, so they alter its speed too.
        point.position = point.isRoot ? Lerp(rootOf(point).formerPosition, rootOf(point).position, share)
                                      : before + (before - point.former) * 0.975f;
        point.former = before;
    }
    for (size_t i = 0; i < points_.size(); ++i) {
        Point& point = points_[i];
        if (point.isRoot) continue;
        const Root& root = rootOf(point);
        // The point's place on a straight ray. `way` carries the scale of the fish, so the
        // distance as built needs no scaling here.
        const Vector3 base = points_[static_cast<size_t>(root.point)].position +
                             Lerp(root.formerWay, root.way, share) * point.distFromRoot;
        // The limit of 1 puts the point on the straight ray at most, not beyond it.
        const float power = Max(point.minStiffness, point.respondsToSpeed ? fishSpeed_ : 0);
        point.position += (base - point.position) * Min(power, 1.0f);
        Hold(point, points_[i - 1], point.reach);
        if (point.toBeside > 0) Hold(point, points_[i - point.toBeside], point.reachBeside);
    }
}

// If a point is too far away from its neighbour, pulls both back by half of the excess. Roots don't move.
void FishFinVerlet::Hold(Point& point, Point& other, float reach) {
    const Vector3 way = point.position - other.position;
    // Example: at a reach of 4, scale 1 and a distance of 6, both points move by 1. If the other
    // one is a root, only this point moves, and an excess of 1 remains. The test for tiny lengths
    // avoids a division by zero.
    const float length = way.Length(), longest = reach * scale_;
    if (length <= longest || length < 1e-6f) return;
    const Vector3 half = way * ((length - longest) / (2 * length));
    if (!other.isRoot) other.position += half;
    point.position -= half;
}

void FishFinVerlet::Show(float share) {
    for (size_t i = 0; i < points_.size(); ++i) {
        const Point& point = points_[i];
        const Root& root = roots_[point.root];
        const Point& foot = points_[static_cast<size_t>(root.point)];
        // Relative to the root, which has moved on since the last step
        shown_[i] = root.position + Lerp(point.former - foot.former, point.position - foot.position, share);
    }
}

void FishFinVerlet::SetToBasePosition() {
    UpdateRoots();
    for (Root& root : roots_) {
        root.formerPosition = root.position;
        root.formerWay = root.way;
    }
    SetToNullPosition();
}

void FishFinVerlet::SetToNullPosition() {
    for (Point& point : points_) {
        const Root& root = roots_[point.root];
        // Equal positions mean no speed, so the rays start at rest. Roots have a distance of 0 and
        // land exactly on the body.
        point.position = point.former = root.position + root.way * point.distFromRoot;
    }
    leftOverVerletTime_ = 0;
    Show(0);
}

} // namespace Shoalcore
