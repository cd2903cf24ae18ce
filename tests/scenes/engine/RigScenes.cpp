/*
 * Lays out several swimming rigs on one plane and watches them from straight above. The rigs are
 * made visible in three ways: blocks hung on a rig's own transforms follow them without further
 * code, block fish copy an inactive template, and ShownChain moves one ball to each dot of the
 * chain in every late frame. RigScenes only hands out the table that names the builder.
 */
#include "engine/rigs/FishTest.h"
#include "engine/rigs/FishTest2.h"
#include "engine/rigs/FishTest3.h"
#include "engine/rigs/SmallRigs.h"
#include "engine/rigs/VerletEngine.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

namespace scenes {

using namespace platform;
using namespace SwimRigs;

namespace {

// An inactive block of size 1, to be copied and scaled.
SceneObject& BodyShape(Color color, bool touches) {
    SceneObject& shape = Put("Shape", Block({1, 1, 1}), Paint(color), {});
    if (touches) shape.Add<BoxCollider>();
    shape.SetActive(false);
    return shape;
}

// With size 4 and center 2 along x, the block reaches from 0 to 4, so that its end and not its
// middle lies at the joint.
void ShowBlock(Transform& on, Vector3 size, Vector3 center, Color color) {
    Put("Gfx", Block(size, center), Paint(color), {}, &on).Transform().SetLocalRotation({});
}

// Shows the dots of the chain as balls.
class ShownChain : public Component {
public:
    // Balls and dots are paired by index from here on, so the chain must keep at least as many
    // dots as it has now. The VerletTester has to be on the same object.
    void OnStart() override {
        for (size_t i = 0; i < Owner().Get<VerletTester>()->engine().dots().size(); ++i)
            balls_.push_back(&Put("Dot", Ball(3), Paint({0.9f, 0.85f, 0.7f}), {}).Transform());
    }
    void OnLateFrame() override {
        // A step of 0.03 radians per frame makes a full turn in about 209 frames. The factor 2.3
        // lets z swing faster than x, so the chain is dragged along a winding path, with x from
        // -82 to -58 and z from -40 to -24.
        turn_ += 0.03f;
        Transform().SetPosition({-70 + 12 * std::sin(turn_), 0, -32 + 8 * std::sin(turn_ * 2.3f)});
        for (size_t i = 0; i < balls_.size(); ++i)
            balls_[i]->SetPosition(Owner().Get<VerletTester>()->engine().dots()[i]->pos);
    }

private:
    std::vector<platform::Transform*> balls_;
    float turn_ = 0;
};

void BuildSwimRigs() {
    Look({0, 120, 0}, {}, {0.35f, 0.45f, 0.5f, 1}).Transform().SetRotation(FromEuler(90, 0, 0));
    Camera::Main()->SetFieldOfView(42);
    Sun({60, 30, 0});

    FishTest& first = Create("FishTest").Add<FishTest>([](FishTest& rig) { rig.movePower = 40; });
    first.targetPoint = Vector3(-300, 0, 120);
    ShowBlock(first.head().Transform(), {4, 2, 1}, {-2, 0, 0}, {0.85f, 0.4f, 0.3f});
    // The blocks of the joints lie on the other side of their pivots than the head's block, which
    // reaches from -4 to 0.
    for (FishTestJoint* joint : first.joints())
        ShowBlock(joint->Transform(), {4, 2, 1}, {2, 0, 0}, {0.8f, 0.55f, 0.4f});

    FishTest2& second = Create("FishTest2").Add<FishTest2>([](FishTest2& rig) {
        rig.meshSceneObject = &BodyShape({0.4f, 0.7f, 0.5f}, false);
        rig.swimTo = true;
        rig.swimCmPerSec = 80;
        rig.turnForce = 20000;
    });
    second.NewTarget();

    SceneObject& third = Create("FishTest3");
    third.Transform().SetPosition({40, 0, 20});
    third.Add<FishTest3>([](FishTest3& rig) {
        rig.meshSceneObject = &BodyShape({0.4f, 0.55f, 0.85f}, true);
        rig.fishHeigth = 2;
        rig.moveSpeed = 14;
        rig.swimSpeedMult = 2;
    });

    Create("Chain").Add<VerletTester>().Owner().Add<ShownChain>();

    Transform* before = nullptr;
    // The segments start at x = 30, 35, 40 and 45. Blocks of length 4 leave a gap of 1 between
    // them.
    for (int i = 0; i < 4; ++i) {
        SceneObject& segment = Create("Spine", nullptr);
        segment.Transform().SetPosition({30 + 5 * static_cast<float>(i), 0, -25});
        ShowBlock(segment.Transform(), {4, 2, 1.5f}, {2, 0, 0}, {0.8f, 0.75f, 0.35f});
        // Only the first segment gets the mover. Each later one knows its predecessor through
        // parentTransform, not through the scene's hierarchy, so `before` may change only after
        // this choice.
        if (before)
            segment.Add<SpineSegment>().parentTransform = before;
        else
            segment.Add<SpineMover>();
        before = &segment.Transform();
    }
}

} // namespace

// The table is static because the span only points to it and must stay valid after the return.
std::span<const TestScene> RigScenes() {
    static const TestScene all[] = {
        {"SwimRigs", "Experiments: block fish that swim to targets, a chain that is dragged, a spine that wanders",
         BuildSwimRigs, 240, 720, 480, false},
    };
    return all;
}

} // namespace scenes
