#pragma once

#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <array>
#include <vector>

namespace platform {
class Material;
class Mesh;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// Describes a distant school of fish. Lengths in cm.
struct SwarmData {
    float fishSize = 5;
    int fishCount = 50;
    float maxSwimOffsetDelta = 5; // how far each fish sways
    float swimSpeed = 50;         // cm a second
    platform::Box swarmBounds;
};

// A swarm: a mesh that swims along one random curve after the other. Each curve crosses the swarm's container, and
// begins and ends `viewRange` beyond its sides.
class QVFishSwarm : public platform::Component {
public:
    static constexpr int pointCnt = 50;

    void Init(platform::Ref<platform::Mesh> mesh, platform::Ref<platform::Material> material, const SwarmData& data,
              const platform::Box& container, float viewRange);
    void ResetToNewRandomPath();
    void SetPaused(bool paused) { paused_ = paused; }

    void OnFrame() override;
    void OnDestroyed() override;

private:
    platform::Ref<platform::Mesh> mesh_;
    platform::Ref<platform::Material> material_;
    platform::Box container_;
    float viewRange_ = 0, speed_ = 10;
    bool paused_ = false;
    std::array<platform::Vector3, pointCnt> points_;
    std::array<platform::Vector3, pointCnt - 1> directions_;
    std::array<float, pointCnt - 1> distances_{};
    int segment_ = 0;
};

// Creates the distant swarms of open water. They are just meshes: neither creatures nor obstacles.
class QVFishSwarmManager : public platform::Component {
public:
    void AddSwarm(const SwarmData& data, platform::Box container, float viewRange);
    void AddPlaces(std::vector<platform::Vector3>& places) const; // adds the current position of each swarm
    void SetPause(bool pause);
    void DestroyAllSwarms();

    static void Describe(platform::Fields<QVFishSwarmManager>&) {}

private:
    platform::Ref<platform::Mesh> PrepareMesh(const SwarmData& data, platform::Vector3& fishExtents) const;

    std::vector<platform::Ref<QVFishSwarm>> swarms_;
};

} // namespace Shoalcore
