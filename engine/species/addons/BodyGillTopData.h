#pragma once

#include "engine/species/addons/BodyGills.h"

namespace Shoalcore {

// Gills on the underside of a flat body. Their lines are drawn in the top view, from the middle outwards.
class BodyGillTopData : public BodyGills {
public:
    BodyGillTopData() : BodyGills(true) {}

    std::vector<Bezier> topBeziers; // ValidateAndRepairData sorts them from head to tail

    bool useGillData() const override { return !topBeziers.empty(); }
    void ValidateAndRepairData(FishData& parent) override;
    static void Describe(platform::Fields<BodyGillTopData>& f);

private:
    std::vector<Bezier> OpenLines() const override;
};

} // namespace Shoalcore
