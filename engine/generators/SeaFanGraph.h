#pragma once

#include "engine/generators/GorgoniaGeneratorData.h"
#include "engine/maths/SeededRandom.h"
#include "platform/maths/Vector.h"

#include <vector>

namespace Shoalcore {

// The twigs of a sea fan as straight segments. A segment's parent comes before it in the list.
class SeaFanGraph {
public:
    struct Segment {
        int parent = -1, firstChild = -1;
        int level = 0;
        float angle = 0; // degrees from +y towards +x
        float length = 0, branchProbability = 1;
        platform::Vector2 start, end;
        platform::Vector3 start3d, end3d, direction;
        platform::Vector3 smoothedEndVector; // sum of its own direction and those of its children

        bool isLeaf() const { return firstChild < 0; }
        platform::Vector2 GetClosestPoint(platform::Vector2 point) const;
    };

    SeaFanGraph(const GorgoniaGeneratorData& data, SeededRandom& random, int steps);

    const std::vector<Segment>& segments() const { return all_; }
    // Twigs are drawn as curves. Return the point and the slope of such a curve at `t`, from 0 to 1.
    platform::Vector3 GetPointAtPosition3d(const Segment& segment, float t) const;
    platform::Vector3 GetSlopeAtPosition3d(const Segment& segment, float t) const;

private:
    Segment Make(int parent, float angle);
    void Branch(int from);
    bool CanAdd(const Segment& candidate) const;
    platform::Vector3 Handle(const Segment& segment) const;
    float Percent() { return static_cast<float>(random_.Next(101)) / 100; }

    const GorgoniaGeneratorData& data_;
    SeededRandom& random_;
    std::vector<Segment> all_;
};

} // namespace Shoalcore
