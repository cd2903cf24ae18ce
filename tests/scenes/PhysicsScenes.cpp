/*
 * Builds small physics set-ups, steps them by hand and turns their poses into line meshes between
 * the steps. Capture reads the colliders and joints found in the world, sorts them into three
 * Lines by colour and shows these at the offset that Field gives for the moment. The meshes stay
 * in the world, while each scene ends by destroying the objects it simulated, so the picture is
 * made of the captured lines. Since Capture takes whatever colliders it finds, anything else left
 * in the world would be drawn too.
 */
#include "physics/Fish.h"
#include "platform/maths/Hull.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/Scene.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <cmath>
#include <vector>

// These scenes draw physics as lines: moving colliders white, fixed ones grey, joints red. Each picture shows six
// moments, row by row.
namespace scenes {

using namespace platform;

namespace {

// Collects lines and draws them as thin bars.
class Lines {
public:
    // Makes a bar with three sides and open ends: three corners around `a`, then three around `b`,
    // each `width` away from the line, so `width` is a radius. The ends must differ, or the bar
    // has no direction to turn to.
    void Add(Vector3 a, Vector3 b, float width) {
        const Quaternion turn = LookRotation(b - a);
        const int first = static_cast<int>(positions_.size());
        for (const Vector3 end : {a, b})
            for (int side = 0; side < 3; ++side)
                positions_.push_back(end +
                                     turn * (FromEuler(0, 0, static_cast<float>(side) * 120) * Vector3(0, width, 0)));
        for (int side = 0; side < 3; ++side) {
            const int next = (side + 1) % 3;
            // Corners n and n + 3 lie at opposite ends of one long edge. For side 2, next wraps to
            // 0 and the two triangles are 2, 0, 5 and 0, 3, 5.
            for (const int corner : {side, next, side + 3, next, next + 3, side + 3})
                triangles_.push_back(first + corner);
        }
    }
    void Show(Color color) const {
        // Without lines of this kind no object is made, as in a scene without joints.
        if (positions_.empty()) return;
        const Ref<Mesh> mesh = New<Mesh>();
        // Each bar takes six corners, so 16-bit indices would run out after some 10,900 bars.
        mesh->SetIndices(IndexFormat::Bits32);
        mesh->SetPositions(positions_);
        mesh->SetTriangles(triangles_);
        mesh->RecalculateNormals();
        Put("Lines", mesh, Paint(color, "Unlit"), {});
    }

private:
    std::vector<Vector3> positions_;
    std::vector<int> triangles_;
};

// Returns corners in the collider's own space, which Capture wraps in a convex hull, so their
// order doesn't matter. A collider of another kind gives an empty list; terrains never get here,
// as Capture draws them itself.
std::vector<Vector3> CornersOf(const Collider& collider) {
    std::vector<Vector3> corners;
    if (const auto* hull = dynamic_cast<const HullCollider*>(&collider)) {
        corners = hull->Corners();
    } else if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        // The three low bits of i choose the sides: 5 is 101 in binary, which gives +x, -y, +z.
        for (int i = 0; i < 8; ++i)
            corners.push_back(box->Center() +
                              box->Size() * Vector3(i & 1 ? .5f : -.5f, i & 2 ? .5f : -.5f, i & 4 ? .5f : -.5f));
    } else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) {
        // A capsule is drawn as a six-sided prism: i / 2 picks one of six angles 60 degrees apart,
        // i % 2 the end. Its round ends are left out, so it reaches half its height to both sides.
        for (int i = 0; i < 12; ++i) {
            const float angle = static_cast<float>(i / 2) * Pi / 3, half = capsule->Height() / 2;
            Vector3 corner(0, std::cos(angle) * capsule->Radius(), std::sin(angle) * capsule->Radius());
            corner.x = i % 2 ? half : -half; // all capsules here are along x
            corners.push_back(capsule->Center() + corner);
        }
    }
    return corners;
}

// Draws the present poses of all colliders and joints, moved by `offset`.
void Capture(Vector3 offset, float width) {
    Lines moving, fixed, joints;
    for (const Collider* collider : World::Now().FindAll<Collider>()) {
        const Transform& place = collider->Transform();
        const RigidBody* body = collider->Body();
        // Colliders without a body count as fixed, and so do those on a kinematic body, such as a
        // plant's root.
        Lines& lines = body && !body->Kinematic() ? moving : fixed;
        if (const auto* terrain = dynamic_cast<const TerrainCollider*>(collider)) {
            const int side = terrain->Side();
            // Grid indices become shares from 0 to 1 and are then scaled by the terrain's size;
            // with 9 points a side, index 4 lies at 0.5. Only the object's position is added, so a
            // turned terrain would be drawn unturned.
            const auto at = [&](int x, int z) {
                const Vector3 cell(static_cast<float>(x) / static_cast<float>(side - 1),
                                   terrain->Heights()[static_cast<size_t>(z * side + x)],
                                   static_cast<float>(z) / static_cast<float>(side - 1));
                return place.Position() + cell * terrain->Size() + offset;
            };
            for (int z = 0; z < side; ++z)
                for (int x = 0; x < side; ++x) {
                    // Each point draws only towards its next neighbours in x and z, so no line of
                    // the grid comes twice.
                    if (x + 1 < side) lines.Add(at(x, z), at(x + 1, z), width);
                    if (z + 1 < side) lines.Add(at(x, z), at(x, z + 1), width);
                }
            continue;
        }
        const Hull hull = ConvexHull(CornersOf(*collider));
        for (const std::vector<int>& face : hull.Faces)
            for (size_t i = 0; i < face.size(); ++i) {
                const int a = face[i], b = face[(i + 1) % face.size()];
                // An edge belongs to two faces, which run along it in opposite directions when
                // they are wound alike. So a < b draws it once: 3 to 5 passes, 5 to 3 doesn't.
                if (a < b)
                    lines.Add(place.PointToWorld(hull.Vertices[static_cast<size_t>(a)]) + offset,
                              place.PointToWorld(hull.Vertices[static_cast<size_t>(b)]) + offset, width);
            }
    }
    // A joint is drawn from its own object to the body it is connected to, so each joint needs one
    // by now. Double width makes joints stand out from the colliders.
    for (const Joint* joint : World::Now().FindAll<Joint>())
        joints.Add(joint->Transform().Position() + offset, joint->Connected()->Position() + offset, width * 2);
    // The objects made here carry a renderer but no collider, so the next Capture doesn't pick
    // them up.
    moving.Show(White);
    fixed.Show({0.5f, 0.5f, 0.5f, 1});
    joints.Show({1, 0.2f, 0.1f, 1});
}

// Returns where a moment is drawn: there are three in a row.
Vector3 Field(int moment, Vector3 right, Vector3 down) {
    // Moment 4, for example, lies one field to the right and one down.
    return right * static_cast<float>(moment % 3) + down * static_cast<float>(moment / 3);
}

void Step(int count, float seconds) {
    for (int i = 0; i < count; ++i) PhysicsOf(World::Now().Main()).Step(seconds);
}

// The fish first swims ahead, then has to turn back.
void TurningFish() {
    // The target lies 0.1 off the point straight below, because a view straight down would leave
    // the camera's upward direction open.
    Look({17, 26, -8}, {17, 0, -7.9f});
    Fish fish({0, 0, 0}, 10, 6);
    for (int moment = 0; moment < 6; ++moment) {
        for (int i = 0; i < 10; ++i) {
            // Only the first 10 steps, 0.2 s, go towards -z; the other 50 ask for the opposite
            // way. Swim is called anew before each step.
            fish.Swim(moment < 1 ? Vector3(0, 0, -1) : Vector3(0, 0, 1), 0.3f);
            Step(1, 0.02f);
        }
        Capture(Field(moment, {13, 0, 0}, {0, 0, -13}), 0.05f);
    }
    Destroy(&fish.head->Owner());
}

// The current pulls the plant to the right, then stops.
void PlantInFlow() {
    Look({26, -3, -42}, {26, -3, 0});
    RigidBody* before = nullptr;
    std::vector<RigidBody*> bones;
    constexpr int count = 10;
    for (int i = 0; i <= count; ++i) {
        SceneObject& bone = Create("bone");
        // Bones 0 and 1 both start at height 0, then each is 2 higher, up to 18 for the last. Bone
        // 0 is the kinematic root without a collider, on which the stem hangs.
        bone.Transform().SetPosition({0, static_cast<float>(std::max(i - 1, 0)) * 2, 0});
        bone.Transform().SetEuler({0, 0, -90});
        RigidBody& body = bone.Add<RigidBody>();
        body.SetGravity(false);
        body.SetKinematic(i == 0);
        body.SetMass(10);
        body.SetDrag(1);
        body.SetSpinDrag(1);
        if (before) {
            bone.Add<CapsuleCollider>([](CapsuleCollider& capsule) {
                capsule.SetAlong(CapsuleAxis::X);
                capsule.SetRadius(0.3f);
                capsule.SetHeight(2);
                // The turn by -90 degrees points the bone's x axis down, so -1 along x puts the
                // capsule above the joint: bone 1 covers heights 0 to 2, bone 10 covers 18 to 20.
                capsule.SetCenter({-1, 0, 0});
            });
            Joint& joint = bone.Add<Joint>();
            joint.SetAxis({0, 0, 1});
            joint.SetSecondAxis({1, 0, 0});
            // The joints get weaker towards the tip: the factor is 0.91 for bone 1 and 0.1 for
            // bone 10, so the spring falls from 45500 to 5000. With 12 or more bones above the
            // root it would turn negative.
            const float drive = 5000 * (1 - 0.09f * static_cast<float>(i));
            joint.SetDrive({.Spring = 10 * drive, .Damper = drive});
            joint.SetProjectDistance(0.1f);
            joint.Connect(before);
        }
        before = &body;
        bones.push_back(&body);
    }
    for (int moment = 0; moment < 6; ++moment) {
        // Captured before the steps, so the first field shows the straight stem. The fields show
        // 0, 0.8, 1.6, 2.4, 5.4 and 8.4 s; the flow stops at 1.6 s.
        Capture(Field(moment, {20, 0, 0}, {0, -24, 0}), 0.07f);
        for (int i = 0; i < (moment < 3 ? 40 : 150); ++i) {
            for (RigidBody* bone : bones) bone->Push({moment < 2 ? 100.0f : 0.0f, 0, 0}, ForceMode::Force);
            Step(1, 0.02f);
        }
    }
    for (RigidBody* bone : bones) Destroy(&bone->Owner());
}

void HeapOfStones() {
    Look({20, 12, -52}, {20, 0, 0});
    std::vector<SceneObject*> all{&Create("ground")};
    all[0]->Transform().SetPosition({-8, 0, -8});
    all[0]->Add<TerrainCollider>([](TerrainCollider& terrain) {
        std::vector<float> heights;
        for (int i = 0; i < 9 * 9; ++i) {
            const float x = static_cast<float>(i % 9 - 4) / 4, z = static_cast<float>(i / 9 - 4) / 4;
            // A bowl: x and z run from -1 to 1, so the height share is 0 in the middle, 0.5 at the
            // middle of a side and 1 in a corner, which is 4 units high. The ground's position
            // puts the middle at the origin.
            heights.push_back((x * x + z * z) / 2);
        }
        terrain.SetSize({16, 4, 16});
        terrain.SetHeights(9, heights);
    });
    // The fixed seed gives the same stones in each run, which a comparison of pictures needs.
    // Adding, dropping or reordering calls to `random` changes all that follow.
    Random random(4);
    for (int i = 0; i < 14; ++i) {
        SceneObject& stone = Create("stone");
        const float x = random.Float(-3, 3), z = random.Float(-3, 3);
        // The stones start 1.2 apart in height, from 5 to 20.6, and so come down one after the
        // other.
        stone.Transform().SetPosition({x, 5 + static_cast<float>(i) * 1.2f, z});
        stone.Transform().SetRotation(random.Rotation());
        std::vector<Vector3> corners;
        // Points on a sphere, stretched to half axes of 2, 1.2 and 1.6, become the corners of an
        // irregular stone.
        for (int k = 0; k < 12; ++k) corners.push_back(random.OnSphere() * Vector3(2, 1.2f, 1.6f));
        stone.Add<HullCollider>().SetCorners(corners);
        stone.Add<RigidBody>().SetMass(2);
        all.push_back(&stone);
    }
    for (int moment = 0; moment < 6; ++moment) {
        Capture(Field(moment, {20, 0, 0}, {0, -24, 0}), 0.06f);
        // The first five fields are 0.6 s apart; then 15 s pass, so that the last one shows the
        // heap at rest.
        Step(moment < 4 ? 60 : 1500, 0.01f);
    }
    for (SceneObject* object : all) Destroy(object);
}

} // namespace

std::span<const TestScene> PhysicsScenes() {
    static constexpr TestScene scenes[] = {
        {"TurningFish", "The fish turns round in one piece, its tail follows; colliders don't come apart.",
         TurningFish},
        {"PlantInFlow", "The stem bends with the flow, most at its tip, and returns without breaking.", PlantInFlow},
        {"HeapOfStones", "The stones fall into the hollow and lie there, none in the air or below the ground.",
         HeapOfStones},
    };
    return scenes;
}

} // namespace scenes
