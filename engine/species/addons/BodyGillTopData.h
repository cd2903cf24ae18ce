#pragma once

#include "engine/species/addons/BodyGills.h"

namespace Shoalcore {

// Gills on the underside of a flat body, drawn from above: from the middle outwards.
class BodyGillTopData : public BodyGills {
public:
    BodyGillTopData() : BodyGills(true) {}

    std::vector<Bezier> topBeziers; // prepared: from head to tail

    bool useGillData() const override { return !topBeziers.empty(); }
    void ValidateAndRepairData(FishData& parent) override;
    static void Describe(platform::Fields<BodyGillTopData>& f);

private:
    std::vector<Bezier> OpenLines() const override;
};

} // namespace Shoalcore
