#pragma once

#include "platform/maths/Geometry.h"

#include <functional>
#include <vector>

namespace Shoalcore {

class IAquarium;
class IDecoration;

// The ground of a tank seen from above: where a thing has room between all others.
class FreeGround {
public:
    FreeGround(const IAquarium& tank, const IDecoration& thing, bool topples);

    // Where it could come down, the best places first, at the height where it is: with room on all sides, aside of
    // plants, not far, and in sight if somebody looks.
    std::vector<platform::Vector3> Places(const std::function<bool(platform::Vector3)>& isSeen) const;

private:
    struct Footprint {
        explicit Footprint(const IDecoration& thing);
        platform::Box Whole;
        std::vector<platform::Box> Parts;
    };

    bool IsInside(platform::Vector3 move) const;
    float RoomAt(platform::Vector3 move) const;
    float GroundAt(platform::Vector3 place) const;
    bool IsOverPlants(platform::Vector3 move) const;

    const IAquarium& tank_;
    const platform::Vector3 from_;
    const float size_, roomWanted_; // to each side
    Footprint own_;
    std::vector<Footprint> others_;
    std::vector<platform::Vector3> plants_;
};

} // namespace Shoalcore
