#include "engine/plants/PlantSway.h"

#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace QVPlantEditor {

using namespace platform;

namespace {

float GameTime() {
    const auto* const manager = Shoalcore::Single<Shoalcore::IAquariumManager>();
    return manager ? manager->gameTime() : 0;
}

// The way of a stem's end in a quick river. Its width and rhythm are those of stems that physics moves: from wide
// movements that take half a minute to small ones that take half a second, all about equally fast.
class Wandering {
public:
    struct Offset {
        Vector3 Wide;  // per cm between the root and the end
        Vector3 Quick; // in cm
    };

    static Offset At(float seconds) {
        static const Wandering made;
        const float round = seconds / Seconds, place = (round - std::floor(round)) * Count,
                    share = place - std::floor(place);
        const Offset &a = made.offsets_[static_cast<size_t>(place) % Count],
                     &b = made.offsets_[(static_cast<size_t>(place) + 1) % Count];
        return {Lerp(a.Wide, b.Wide, share), Lerp(a.Quick, b.Quick, share)};
    }

private:
    static constexpr float Seconds = 64; // then it repeats
    static constexpr size_t Count = 1024;

    Wandering() {
        constexpr float speed = 0.6f; // cm/s of each of the movements that are added up
        constexpr float reach = 55;   // cm from the root where wide movements have this speed
        constexpr int slowest = 2, lastWide = 18, quickest = 120; // how often they repeat in `Seconds`
        float phase = 0;
        for (int times = slowest; times <= quickest; times += 1 + times / 6) {
            phase += 2.4f;
            const float frequency = 2 * Pi * static_cast<float>(times) / Seconds;
            for (size_t i = 0; i < Count; ++i) {
                const float angle = frequency * Seconds * static_cast<float>(i) / Count;
                const Vector3 way(std::sin(angle + phase), 0.7f * std::sin(angle + 2 * phase),
                                  std::sin(angle + 3.3f * phase));
                if (times <= lastWide)
                    offsets_[i].Wide += way * (speed / frequency / reach);
                else
                    offsets_[i].Quick += way * (speed / frequency);
            }
        }
    }

    std::array<Offset, Count> offsets_;
};

} // namespace

void PlantSway::Begin(SkinnedRenderer& renderer, std::span<const GrownStem> stems, std::span<const StemBone> bones) {
    renderer_ = &renderer;
    for (const GrownStem& stem : stems) {
        const size_t first = static_cast<size_t>(stem.firstBone);
        stems_.push_back({first, first + static_cast<size_t>(stem.boneCount)});
        for (const StemBone& bone : bones.subspan(first, static_cast<size_t>(stem.boneCount)))
            pieces_.push_back({bone.hangsFrom, bone.length, bone.length - bone.straight - bones[first].length});
    }
}

void PlantSway::Start(size_t stem, const Current& current) {
    Stem& started = stems_[stem];
    started.Sways = true;
    started.Since = GameTime();
    started.Water = current;
    Pose(started);
}

void PlantSway::Stop(size_t stem) {
    Stem& stopped = stems_[stem];
    Pose(stopped);
    stopped.Sways = false;
    for (size_t i = stopped.First; i < stopped.End; ++i) {
        platform::Transform& bone = *renderer_->Bones()[i];
        bone.SetPose(pieces_[i].Position, pieces_[i].Turn * bone.Rotation());
    }
}

Vector3 PlantSway::TipOf(size_t stem) const {
    const size_t tip = stems_[stem].End - 1;
    return stems_[stem].Sways ? pieces_[tip].Position : renderer_->Bones()[tip]->Position();
}

void PlantSway::OnWillDraw(Camera&) {
    const int frame = World::Now().Time().FrameNumber();
    if (std::exchange(frame_, frame) == frame) return;
    std::vector<Matrix4>& posed = renderer_->Posed();
    posed.clear();
    if (std::ranges::none_of(stems_, &Stem::Sways)) return;
    for (Stem& stem : stems_) Pose(stem);
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const platform::Transform& bone = *renderer_->Bones()[i];
        posed.push_back(PoseMatrix(pieces_[i].Position, pieces_[i].Turn * bone.Rotation(), bone.Scale()) *
                        renderer_->Mesh()->BindPoses()[i]);
    }
}

void PlantSway::Pose(Stem& stem) {
    constexpr float begins = 2, bends = 20, leans = 40; // seconds until most of each movement has begun
    constexpr float longAgo = 1000;                     // seconds after which all of them have fully begun
    constexpr float late = 0.03f;                       // seconds per cm by which a stem's end follows its lower parts
    constexpr float slow = 0.125f, apart = 0.12f;       // eddies are the same movements, but slower and less even
    constexpr float stiff = 10;                         // cm above the lowest piece that hardly follow quick movements
    const Current& water = stem.Water;
    const float now = GameTime();
    if (now < stem.Since || now > stem.Since + longAgo) stem.Since = now - longAgo; // game time begins anew at times
    const float age = now - stem.Since, unrest = water.Unrest * SmoothStep(age / begins);
    const float eddies = water.Eddies * (1 - std::exp(-age / bends));
    const Vector3 lean = water.Lean * (1 - std::exp(-age / leans)), root = renderer_->Bones()[stem.First]->Position();
    const float phase = now + 5 * (root.x + root.z); // neighbours don't move together
    for (size_t i = stem.First; i < stem.End; ++i) {
        Piece& piece = pieces_[i];
        const platform::Transform& bone = *renderer_->Bones()[i];
        const Vector3 at = bone.Position();
        piece.Position = at;
        piece.Turn = {};
        if (!stem.Sways || i == stem.First) continue;
        const size_t below = static_cast<size_t>(piece.HangsFrom);
        piece.Position = pieces_[below].Position + pieces_[below].Turn * (at - renderer_->Bones()[below]->Position());
        const Wandering::Offset way = Wandering::At(phase - late * piece.Reach);
        const Vector3 eddy = Wandering::At(phase * slow - apart * piece.Reach).Wide;
        const Vector3 along = bone.Rotation() * Vector3(-piece.Length, 0, 0);
        const Vector3 end = at + along + (lean + eddy * eddies + way.Wide * unrest) * piece.Reach +
                            way.Quick * (unrest * Min(piece.Reach / stiff, 1.0f));
        // A stem that is longer than the way to `end` reaches beyond it: its pieces would else fold into a zigzag.
        const Vector3 toEnd = end - piece.Position;
        const float share = Dot(toEnd, along) / Max(along.SqrLength(), 1e-6f);
        piece.Turn = FromTo(along, toEnd + along * Max(1 - share, 0.0f));
    }
}

} // namespace QVPlantEditor
