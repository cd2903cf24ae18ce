/*
 * Runs a crowded tank through a fixed timetable of knocks, currents, food, growth and new fish,
 * and measures how well the fish cope. In each frame, Happen changes the conditions, the engine
 * moves on, and Note looks at the result. The worst values go to `Noted`, and Jitter sums up the
 * jerks collected on the way. `Fish` and `rests_` share their indexes, so they must grow together.
 */
#include "support/engine/FullTank.h"

#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/drawing/Material.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int FramesPerSecond = 60;

// The shares must add up to 20, the number of turns in AddFish. With a smaller sum, its search
// would run past the end of this table.
constexpr struct {
    const char* species;
    float size;
    int share;
} Kinds[] = {{"WhiteCloudMinnow", 4, 8},
             {"NeonDamsel", 6, 4},
             {"DemansonsCichlid", 8, 3},
             {"BristlenoseCatfish", 9, 3},
             {"BluespineUnicornfish", 14, 2}};

} // namespace

// Separate seeds for the timetable and for the world keep the two sequences of random numbers
// apart. Stones come before fish, because AddFish looks for places without stones.
FullTank::FullTank(int fish, int stones, int seed) : FishTank({120, 45, 45}), random_(seed + 3) {
    World().Chance().Seed(seed + 1);
    Instantiate(*World().Content().Load<SceneObject>("templates/engine/14-species"), &Root->Transform());
    Root->Get<Shoalcore::FishMaker>()->fishMaterialFin = World().Content().Load<Material>("materials/fishMaterialFin");
    for (int i = 0; i < stones; ++i) {
        const float radius = random_.Float(1.5f, 5);
        const Vector3 place(random_.Float(-58, 58), random_.Float(-22, -17), random_.Float(-20, 20));
        // Position and radius are kept here too, so that StandsFree and Note can work out
        // distances without asking the physics.
        stones_.push_back({place, radius});
        SceneObject& stone = Create("Stone");
        stone.SetLayer(Shc->Layers().selectableDecoPhyLayer);
        stone.Transform().SetPosition(place);
        stone.Add<SphereCollider>().SetRadius(radius);
    }
    for (int i = 0; i < fish; ++i) AddFish();
}

FullTank::~FullTank() {
    // The twins are members and die before the world in the base class does. Without this, the
    // fish would be left with pointers to destroyed twins.
    for (N_Fish* fish : Fish) fish->SetGfxCreature(nullptr);
}

void FullTank::AddFish() {
    // Deals out the kinds in a fixed cycle. For the 13th fish, turn is 12: minus 8 and minus 4
    // leaves 0, which is below 3, so it is a DemansonsCichlid.
    int turn = static_cast<int>(Fish.size()) % 20;
    size_t kind = 0;
    while (turn >= Kinds[kind].share) turn -= Kinds[kind++].share;
    N_Fish& fish = Add(*Single<IFishLibrary>()->GetFishData(Kinds[kind].species), Kinds[kind].size);
    fish.SetScale(random_.Float(0.6f, 1));
    // Tries random places until one is free. There is no limit, so the stones must leave enough
    // room.
    do fish.ResetPosition();
    while (!StandsFree(fish));
    twins_.push_back(std::make_unique<tests::RecordedCreature>());
    fish.SetGfxCreature(twins_.back().get());
    Fish.push_back(&fish);
    rests_.push_back({fish.centerPosition(), fish.heading()});
}

// True if the fish touches no stone.
bool FullTank::StandsFree(const N_Fish& fish) const {
    // Treats each bone as a ball with half the larger body measure as its radius. For a body 3
    // high and 2 wide that is 1.5, so a stone of radius 4 needs a distance of at least 5.5.
    const float radius = Max(fish.CalcBodyHeight(), fish.CalcBodyWidth()) / 2;
    for (const Stone& stone : stones_)
        for (const Transform* bone : fish.ragdoll().bones())
            if (Distance(bone->Position(), stone.middle) < stone.radius + radius) return false;
    return true;
}

void FullTank::Run(float seconds) {
    // Parts of a frame are dropped: 0.5 s are 30 frames, and less than 1/60 s is none.
    for (int i = 0; i < static_cast<int>(seconds * FramesPerSecond); ++i) {
        Happen();
        FishTank::Run();
        ++frame_;
        Note();
    }
}

// Returns the value at 99 % of the sorted jerks, so that a few outliers don't decide. Of 200
// values it is the second largest. Works on a copy, and gives 0 if there are none.
float FullTank::Jitter() const {
    std::vector<float> sorted = jerks_;
    const auto most = sorted.begin() + static_cast<std::ptrdiff_t>(sorted.size() * 99 / 100);
    std::nth_element(sorted.begin(), most, sorted.end());
    return sorted.empty() ? 0 : *most;
}

void FullTank::Happen() {
    // True in one frame per period: every(20, 10) holds at 10 s, 30 s, 50 s and so on. The offset
    // must be smaller than the period.
    const auto every = [this](int seconds, int offset) {
        return frame_ % (seconds * FramesPerSecond) == offset * FramesPerSecond;
    };
    if (every(20, 10)) {
        Tank->Knock();
        lastKnock_ = frame_;
    }
    // The current lasts 10 seconds, until the next line stops it.
    if (every(30, 15)) Tank->Flow = Vector3(random_.Float(-10, 10), random_.Float(-2, 4), random_.Float(-10, 10));
    if (every(30, 25)) Tank->Flow = {};
    if (every(60, 59)) AddFish();
    // The limit is tested before growing, so a fish can end slightly above it: 1.19 becomes about
    // 1.226.
    if (every(15, 5))
        for (N_Fish* fish : Fish)
            if (fish->Scale() < 1.2f) fish->SetScale(fish->Scale() * 1.03f);
    // Drops one piece of food that all fish want.
    if (every(25, 20)) {
        // The same object is used for each drop, and all fish point to it. Once one has eaten it,
        // it is gone for the others too.
        food_.Eaten = false;
        food_.Place = {random_.Float(-50, 50), 19, random_.Float(-18, 18)};
        for (N_Fish* fish : Fish) Manager->Food[fish] = &food_;
    }
    // Sinks by 2 cm per second, so it takes 19.5 s from 19 to -20. That is less than the 25 s
    // between two drops.
    food_.Place.y -= 2.0f / FramesPerSecond;
    if (food_.Eaten || food_.Place.y < -20) Manager->Food.clear();
}

void FullTank::Note() {
    const Box water = Tank->bounds();
    const bool knocked = frame_ - lastKnock_ < FramesPerSecond;
    for (size_t i = 0; i < Fish.size(); ++i) {
        N_Fish& fish = *Fish[i];
        const float length = fish.SizeInCmScaled();
        const auto tell = [&](const char* what, float amount) {
            if (!Tell) return;
            const Vector3 at = fish.Transform().Position();
            std::printf("%7.2f s %s %.2f: %s %.1f cm, plan %s, at %.1f %.1f %.1f\n",
                        static_cast<double>(frame_) / FramesPerSecond, what, static_cast<double>(amount),
                        fish.fishData()->Name.c_str(), static_cast<double>(length),
                        std::string(EnumName(fish.brain().wish().instruction)).c_str(), static_cast<double>(at.x),
                        static_cast<double>(at.y), static_cast<double>(at.z));
        };
        // Keeps the largest amount and reports each new record. A comparison with NaN is false, so
        // such an amount is skipped.
        const auto note = [&](float& worst, float amount, const char* what) {
            if (!(amount > worst)) return;
            worst = amount;
            tell(what, amount);
        };
        for (size_t bone = N_FishRagdoll::Head; bone < static_cast<size_t>(fish.ragdoll().extBoneStartIdx()); ++bone) {
            const Vector3 place = fish.ragdoll().bones()[bone]->Position();
            // A broken position would give NaN, which note skips. Turned into infinity, it becomes
            // the worst value instead.
            const float off = Distance(place, water.Closest(place));
            note(knocked ? Noted.AfterKnock : Noted.BeyondGlass, std::isfinite(off) ? off : INFINITY, "beyond");
        }
        // The snout is below the start of the spine.
        const Vector3 snout =
            fish.Transform().PointToWorld({0, -0.01f * fish.SizeInCm() * fish.fishData()->SpineYPosition(), 0});
        // The depth is relative to the fish: a snout 3 cm from the middle of a stone of radius 4
        // gives 0.2 for a fish of 5 cm. Outside the stone it is negative.
        for (const Stone& stone : stones_)
            note(Noted.InStone, (stone.radius - Distance(snout, stone.middle)) / length, "in stone");

        const Vector3 speed = SpeedOf(fish);
        // Sudden changes of speed are expected after a knock, on an escape or in fast swimming, so
        // only the other frames count as jerks.
        const bool calm = frame_ - lastKnock_ > 4 * FramesPerSecond && !fish.brain().isEscaping() &&
                          fish.brain().wish().relativeSpeedMove < 0.12f;
        if (calm) jerks_.push_back(Distance(speed, rests_[i].speed) / length);
        // Updated in restless frames as well, so that the next calm frame is compared with the one
        // just before it.
        rests_[i].speed = speed;

        using enum TargetInstructionType;
        const SwimWish& wish = fish.brain().wish();
        // With these instructions a fish may stay in one place, so it doesn't count as stuck.
        const bool rests = wish.instruction == Stay || wish.instruction == Suck || wish.instruction == Anemone ||
                           wish.instruction == Nibble;
        Rest& rest = rests_[i];
        // Moving by more than 0.3 body lengths or turning by more than 60 degrees starts the count
        // anew. For a fish of 10 cm, 3 cm are enough.
        if (rests || Distance(fish.centerPosition(), rest.place) > 0.3f * length ||
            Angle(fish.heading(), rest.heading) > 60) {
            rest = {fish.centerPosition(), fish.heading(), 0, speed};
            continue;
        }
        // Comparing the time before and after this frame counts each standstill once, when it
        // passes 5 seconds, and not again in the frames after that.
        const float before = rest.seconds;
        rest.seconds += 1.0f / FramesPerSecond;
        if (before < 5 && rest.seconds >= 5) {
            ++Noted.Stuck;
            tell("stuck", rest.seconds);
        }
        Noted.StuckSeconds = Max(Noted.StuckSeconds, rest.seconds);
    }
}

} // namespace Shoalcore
