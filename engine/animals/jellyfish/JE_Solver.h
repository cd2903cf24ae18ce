#pragma once

#include "engine/contract/animals/IJellySolver.h"
#include "platform/scene/Component.h"

#include <vector>

namespace platform {
template <class T>
class Fields;
}

namespace JellyEngine {

class Jelly;

// Simulates each jellyfish in every third physics step, and interpolates its bones in between.
class JE_Solver : public platform::Component, public virtual Shoalcore::IJellySolver {
public:
    static constexpr int dataBucketCount = 3;

    void SetCylinder(float radius, float halfHeight, float waterLevel) override;
    void SetWaterHit(kt7::Action<platform::Vector3> hit) override { waterHit_ = std::move(hit); }
    void SetGround(kt7::Func<float, platform::Vector3, float> height) override { ground_ = std::move(height); }
    bool Paused() const override { return paused_; }
    void SetPaused(bool paused) override { paused_ = paused; }
    Shoalcore::ICreature* GetClosestIntersecting(const platform::Ray& ray) const override;

    void AddJelly(Jelly& jelly); // adds it to the smallest bucket
    void RemoveJelly(Jelly& jelly);

    float cylinderRadius() const { return cylinderRadius_; }
    float cylinderHeightHalf() const { return cylinderHeightHalf_; }
    float waterLevel() const { return waterLevel_; }
    float FloorBelow(platform::Vector3 place, float radius) const; // height of the ground

    void OnPhysicsStep() override;
    void OnFrame() override;
    static void Describe(platform::Fields<JE_Solver>&) {}

private:
    void Simulate(Jelly& jelly);
    void KeepInside(Jelly& jelly);
    platform::Vector3 Inside(platform::Vector3 place, float girth, float floor) const;

    std::vector<Jelly*> buckets_[dataBucketCount];
    float accumulatorPerBucket_[dataBucketCount] = {}; // seconds since the last simulation of each bucket
    int currentDataBucket_ = 0;
    float cylinderRadius_ = 100, cylinderHeightHalf_ = 100, waterLevel_ = 99;
    kt7::Action<platform::Vector3> waterHit_;
    kt7::Func<float, platform::Vector3, float> ground_;
    bool paused_ = false;
};

} // namespace JellyEngine
