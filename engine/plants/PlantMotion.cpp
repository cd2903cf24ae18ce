#include "engine/plants/PlantMotion.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace QVPlantEditor {

using namespace platform;

namespace {

// Returns the distance between a point and a line from `a` to `b`.
float Away(Vector3 point, Vector3 a, Vector3 b) {
    const Vector3 line = b - a;
    return Distance(point, a + line * Clamp01(Dot(point - a, line) / Max(line.SqrLength(), 1e-6f)));
}

// Returns how far a piece is from its place at rest.
Vector3 OffsetOf(const PlantPiece& piece, std::span<const PlantPiece> stem) {
    const Transform& root = stem.front().Body->Transform();
    return piece.Body->Transform().Position() - (root.Position() + root.Rotation() * piece.Position);
}

// Returns whether a stem still moves and is clearly bent.
bool SwingsBack(std::span<const PlantPiece> stem) {
    constexpr float clearly = 5; // cm
    return !stem.front().Body->Asleep() &&
           std::ranges::any_of(stem, [&](const PlantPiece& piece) { return OffsetOf(piece, stem).Length() > clearly; });
}

} // namespace

PlantMotion::PlantMotion(const Transform& plant, float size, std::span<const GrownStem> stems,
                         std::span<const PlantPiece> pieces, PlantSway& sway)
    : plant_(plant), size_(size), sway_(&sway), flows_(pieces.size()) {
    for (const GrownStem& stem : stems) {
        const auto first = static_cast<size_t>(stem.firstBone);
        stems_.push_back({pieces.subspan(first, static_cast<size_t>(stem.boneCount)), first});
    }
}

void PlantMotion::Freeze(bool freeze) {
    frozen_ = freeze;
    for (const Stem& stem : stems_) Hold(stem);
}

void PlantMotion::Hold(const Stem& stem) const {
    const bool held = frozen_ || (stem.Sways && stem.Free <= 0 && !stem.Touched);
    for (const PlantPiece& piece : stem.Pieces) piece.Body->SetKinematic(held);
}

void PlantMotion::ApplyFlow(const Shoalcore::IAquarium& aquarium, bool isSeen) {
    if (frozen_) return;
    // Only one stem in each step, as physics takes long to hold or release many bodies at once.
    ChooseMotion(chosen_++ % stems_.size(), aquarium);
    if (isSeen) Push([&](Vector3 at) { return aquarium.GetFlow(at); });
}

// Decides whether PlantSway or physics moves a stem of a habitat.
void PlantMotion::ChooseMotion(size_t index, const Shoalcore::IAquarium& aquarium) {
    const auto* const manager = Shoalcore::Single<Shoalcore::IAquariumManager>();
    const Shoalcore::IDiver* const diver = manager ? manager->diver() : nullptr;
    if (!diver || !diver->IsActivated()) return; // in a tank
    if (index == 0) FeelAnimals();
    Stem& stem = stems_[index];
    const float far = stem.Sways ? 60 : 90; // cm; the margin keeps it from changing all the time
    const Vector3 eye = diver->myTransform().Position(), root = stem.Pieces.front().Body->Transform().Position();
    const bool sways = Away(eye, root, sway_->TipOf(index)) > far;
    if (sways && !stem.Sways) sway_->Start(index, CurrentFor(stem, aquarium));
    if (!sways && stem.Sways) sway_->Stop(index);
    stem.Sways = sways;
    stem.Free = sways ? stem.Free - static_cast<int>(stems_.size()) : StepsFree;
    stem.Touched &= sways && (stem.Free > 0 || SwingsBack(stem.Pieces));
    Hold(stem);
}

// Lets physics move the stems that animals touch, or nearly so.
void PlantMotion::FeelAnimals() {
    constexpr float near = 2; // cm
    std::vector<Collider*> animals;
    PhysicsOf(plant_.Owner())
        .Overlap(Sphere{plant_.PointToWorld({0, size_ / 2, 0}), size_ * 0.6f},
                 Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().fishPhyLayer), Triggers::Ignore, animals);
    if (animals.empty()) return;
    std::vector<Box> bodies;
    for (const Collider* animal : animals) bodies.push_back(animal->Bounds());
    for (Stem& stem : stems_)
        for (const PlantPiece& piece : stem.Pieces) {
            const Transform& bone = piece.Body->Transform();
            const Vector3 begin = bone.Position(), end = bone.PointToWorld({-piece.Length, 0, 0});
            for (const Box& body : bodies)
                if (Away(body.Closest((begin + end) / 2), begin, end) < near)
                    stem.Free = StepsFree, stem.Touched = true;
        }
}

// Returns what the current does to a stem, less how far it leans already.
PlantSway::Current PlantMotion::CurrentFor(const Stem& stem, const Shoalcore::IAquarium& aquarium) const {
    // The flow of a habitat only depends on x + y + z + time, and repeats after 2 π.
    constexpr int moments = 64;
    Vector3 mean;
    float squares = 0;
    for (int i = 0; i < moments; ++i) {
        const Vector3 flow = aquarium.GetFlow({2 * Pi * static_cast<float>(i) / moments, 0, 0});
        mean += flow / moments;
        squares += flow.SqrLength() / moments;
    }
    // Large plants are softer, as their weight grows faster than their strength.
    const float soft = Clamp01((size_ - 35) / 90), unrest = std::sqrt(squares) / 4.3f;
    const Vector3 lean = mean * (5 * soft), leans = OffsetOf(stem.Pieces.back(), stem.Pieces) / size_;
    const float done = Clamp01(Dot(leans, lean) / Max(lean.SqrLength(), 1e-6f));
    return {.Lean = lean * (1 - done), .Eddies = 6 * soft * unrest, .Unrest = unrest};
}

// Pushes the pieces of all stems by the water's flow. That wakes a sleeping piece only if the push on it has changed by
// more than `stir`.
void PlantMotion::Push(const std::function<Vector3(Vector3)>& flowAt) {
    constexpr float stir = 2; // cm/s²
    LetSleep(stems_[watched_++ % stems_.size()]);
    for (Stem& stem : stems_) {
        if (stem.Sways) continue;
        // Joints connect the pieces of a stem, so they fall asleep and wake together.
        const bool sleeps = stem.Pieces.front().Body->Asleep(), slept = std::exchange(stem.Sleeps, sleeps);
        for (size_t i = 0; i < stem.Pieces.size(); ++i) {
            const Ref<RigidBody>& body = stem.Pieces[i].Body;
            Flow& flow = flows_[stem.First + i];
            if (!sleeps || !slept) flow.Place = body->Position();
            const Vector3 push = flowAt(flow.Place) * 5;
            if (!sleeps)
                body->Drift(push);
            else if (SqrDistance(push, flow.Pushed) > stir * stir)
                body->Push(push);
            else
                continue;
            flow.Pushed = push;
        }
    }
}

// Lets a stem fall asleep sooner while its tip is near its place at rest. A bent stem must swing back first.
void PlantMotion::LetSleep(Stem& stem) {
    constexpr float straight = 0.3f, bent = 0.8f;   // cm between the tip and its place at rest
    constexpr float usual = 0.005f, swaying = 0.2f; // sleep thresholds
    const float off = OffsetOf(stem.Pieces.back(), stem.Pieces).Length();
    if (stem.Sways || (stem.Calm ? off < bent : off > straight)) return;
    stem.Calm = !stem.Calm;
    for (const PlantPiece& piece : stem.Pieces) piece.Body->SetSleepThreshold(stem.Calm ? swaying : usual);
}

} // namespace QVPlantEditor
