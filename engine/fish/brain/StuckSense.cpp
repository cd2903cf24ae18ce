#include "engine/fish/brain/StuckSense.h"

#include "engine/fish/N_Fish.h"
#include "platform/scene/World.h"

#include <utility>

namespace Shoalcore {

using namespace platform;

namespace {

// For GetsNowhere: a fish that gets no further than Way within Seconds may be stuck.
namespace Nowhere {
constexpr float Way = 0.2f; // lengths
constexpr float Turn = 30;  // degrees; if it turns further, the fish has twice the time
constexpr float Seconds = 1.5f;
constexpr float Speed = 0.2f; // share of the wanted speed; a fish that swims faster gets on
} // namespace Nowhere

// Still, Slow and Quick are the limits of HardlyMoves for the sums over all samples, squared.
constexpr float Still = 0.0025f;        // distance
constexpr float Slow = 9, Quick = 1600; // velocities and spins
constexpr float Patience = 5;           // seconds; NextBreakout doubles the speed of attempts that follow sooner
constexpr float HardestBreakout = 16;   // lengths per second

} // namespace

void StuckSense::Add(const Sample& sample, float sign) {
    sum_.velocity += sample.velocity * sign;
    sum_.spin += sample.spin * sign;
    sum_.way += sample.way * sign;
}

bool StuckSense::Feel(const Motion& motion, float wantedSpeed, const std::function<bool(int)>& hasWallsAround) {
    if (!GetsNowhere(motion, wantedSpeed) && !HardlyMoves(motion, hasWallsAround)) return false;
    Begin();
    return true;
}

bool StuckSense::HardlyMoves(const Motion& motion, const std::function<bool(int)>& hasWallsAround) {
    const Sample sample{motion.Velocity, motion.Spin, motion.Position - lastPosition_};
    lastPosition_ = motion.Position;
    const int places = static_cast<int>(samples_.size());
    samples_[static_cast<size_t>((first_ + count_) % places)] = sample;
    Add(sample, 1);
    if (++count_ <= SampleCount) return false;
    Add(samples_[static_cast<size_t>(first_)], -1);
    first_ = (first_ + 1) % places;
    --count_;

    const float speed = sum_.velocity.SqrLength(), spin = sum_.spin.SqrLength();
    if (sum_.way.SqrLength() < Still) return true;
    if (speed > Quick || spin > Quick) return false;
    return (speed <= Slow && spin <= Slow) || hasWallsAround(speed > Slow && spin > Slow ? 3 : 2);
}

// Returns true if the fish has wanted to swim far for a while but is still in the same place. HardlyMoves can miss
// that, since the neck may still move.
bool StuckSense::GetsNowhere(const Motion& motion, float wantedSpeed) {
    const float length = fish_.SizeInCmScaled(), got = Distance(fish_.centerPosition(), rest_.place);
    if (got > Nowhere::Way * length) {
        rest_ = {fish_.centerPosition(), fish_.heading()};
        return false;
    }
    const float step = Clock::StepSeconds();
    rest_.seconds += step;
    rest_.wanted += wantedSpeed * step;
    // After a slow turn, the fish may only now begin to swim.
    if (Dot(motion.Velocity, fish_.heading()) > Nowhere::Speed * wantedSpeed) return false;
    const bool turns = Angle(fish_.heading(), rest_.heading) > Nowhere::Turn;
    return rest_.seconds > (turns ? 2 : 1) * Nowhere::Seconds && rest_.wanted > 5 * Max(got, 0.1f * length);
}

void StuckSense::Begin() {
    first_ = count_ = 0;
    sum_ = {};
    rest_ = {fish_.centerPosition(), fish_.heading()};
}

float StuckSense::NextBreakout() {
    const double now = World::Now().Time().Seconds(), since = now - std::exchange(lastBreakout_, now);
    breakoutSpeed_ = since >= 0 && since < Patience ? Min(2 * breakoutSpeed_, HardestBreakout) : 1;
    return breakoutSpeed_;
}

} // namespace Shoalcore
