/*
 * Steps a world's clock by hand and checks what tweens have written and told by then. The
 * fixture's Move animates one float linearly and notes callbacks as letters, "c" for completion
 * and "k" for the kill, so a single string shows how often and in which order they came. Expected
 * values follow from the summed frame times.
 */
#include "platform/ui/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <string>

namespace platform {

namespace {

class TweenTest : public testing::Test {
public:
    TweenTest() { Tween::AddStep(world), world.Frame(0); }

    Ref<ValueTween<float>> Move(float end, float seconds, Ref<Object> target = {}) {
        const Ref<ValueTween<float>> tween = Animate<float>(
            target, [this] { return value; }, [this](float now) { value = now; }, end, seconds);
        tween->SetEase(Eases::Linear).OnComplete([this] { calls += "c"; }).OnKill([this] { calls += "k"; });
        return tween;
    }

    // Members are destroyed in reverse order, so calls is gone before world. A tween that still
    // runs then, like the endless loop below, must end without its callbacks.
    World world;
    float value = 0;
    std::string calls;
};

TEST_F(TweenTest, RunsFromWhereItFindsTheValue) {
    const Ref<ValueTween<float>> tween = Move(10, 0.1f);
    tween->SetDelay(0.05f);
    world.Frame(0.04);
    value = 5; // the start value is read after the delay
    world.Frame(0.06);
    EXPECT_NEAR(value, 7.5f, 1e-4f);
    // The change starts a new run from the current 7.5 over the full 0.1 seconds, so 0.05 later
    // half of the way to 0 is left: 3.75.
    tween->ChangeEnd(0);
    world.Frame(0.05);
    EXPECT_NEAR(value, 3.75f, 1e-4f);
    EXPECT_EQ(calls, "");
    world.Frame(0.05);
    EXPECT_EQ(value, 0);
    EXPECT_EQ(calls, "ck");
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, EndsInEveryWayTellOnce) {
    Move(10, 0.1f)->Kill();
    EXPECT_EQ(calls, "k");
    EXPECT_EQ(value, 0);
    Move(10, 0.1f)->Kill(true);
    EXPECT_EQ(calls, "kck");
    EXPECT_EQ(value, 10);
    // With no duration the value is set at once, but both callbacks wait for the next frame.
    Move(3, 0);
    EXPECT_EQ(value, 3);
    EXPECT_EQ(calls, "kck");
    world.Frame(0.01);
    EXPECT_EQ(calls, "kckck");

    SceneObject& target = Create("Target");
    calls.clear();
    Move(10, 0.1f, &target);
    Destroy(&target);
    world.Frame(0.05);
    EXPECT_EQ(value, 3);
    EXPECT_EQ(calls, "k");
}

TEST_F(TweenTest, LoopsGoBackAndForth) {
    const Ref<ValueTween<float>> tween = Move(1, 0.05f);
    tween->SetLoops(-1, true);
    world.Frame(0.075);
    EXPECT_NEAR(value, 0.5f, 1e-4f);
    world.Frame(0.025);
    EXPECT_NEAR(value, 0, 1e-4f);
}

TEST_F(TweenTest, SequencesPlayTheirParts) {
    const Ref<Sequence> sequence = AnimateSequence();
    // The second part reads its start when its turn comes, at 1. Read now, it would be 0 and the
    // part wouldn't move.
    sequence->Append(Move(1, 0.1f)).Append(Move(0, 0.1f)).SetDelay(0.05f);
    world.Frame(0.1);
    EXPECT_NEAR(value, 0.5f, 1e-4f);
    world.Frame(0.1);
    EXPECT_NEAR(value, 0.5f, 1e-4f);
    world.Frame(0.05);
    EXPECT_NEAR(value, 0, 1e-4f);
    EXPECT_FALSE(sequence);
    EXPECT_EQ(calls, "cckk"); // each part reports its completion at once, but is only destroyed with the sequence
}

TEST(Tweens, EndWithTheirWorld) {
    const tests::RecordingLog log;
    int told = 0;
    {
        World world;
        Tween::AddStep(world);
        const auto run = [&] {
            const auto tween = Animate<float>(
                {}, [] { return 0.0f; }, [](float) {}, 1, 1);
            tween->OnKill([&told] { ++told; });
            return tween;
        };
        run();
        AnimateSequence()->Append(run()).Append(run());
        world.Frame(0.1);
    }
    EXPECT_EQ(log.Count("Never destroyed"), 0);
    EXPECT_EQ(told, 0); // callbacks aren't called at the end of the world, as their owners may be destroyed already
}

TEST_F(TweenTest, APunchComesBackExactly) {
    Transform& transform = Create("Coin").Transform();
    transform.SetLocalScale({1.3f, 1.3f, 1});
    PunchScale(transform, {1, 1, 0}, 0.2f, 4);
    world.Frame(0.03);
    EXPECT_GT(transform.LocalScale().x, 1.3f);
    // This punch starts while the first still moves the scale. It must not take that moved scale
    // for the one to return to.
    PunchScale(transform, {1, 1, 0}, 0.2f, 4);
    for (int i = 0; i < 10; ++i) world.Frame(0.05);
    EXPECT_EQ(transform.LocalScale(), Vector3(1.3f, 1.3f, 1));
}

} // namespace

} // namespace platform
