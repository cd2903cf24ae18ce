#pragma once

#include "engine/species/addons/BodyExtensionData.h"
#include "engine/species/addons/BodyEyeData.h"
#include "engine/species/addons/BodyGillData.h"
#include "engine/species/addons/BodyGillTopData.h"
#include "engine/species/addons/BodyMouthData.h"
#include "engine/species/addons/BodyMouthTopData.h"

#include <optional>
#include <vector>

namespace Shoalcore {

// The parts of a species as one build of its mesh uses them: copies, on which it notes what belongs to it. The species
// itself stays as it is.
class BodyParts {
public:
    explicit BodyParts(const FishData& species);
    BodyParts(const BodyParts&) = delete; // the build refers to them
    BodyParts& operator=(const BodyParts&) = delete;

    BodyEnhancementData& mouth(); // the form in use
    BodyGills& gills();

    std::vector<BodyExtensionData> extensions;
    std::optional<BodyMouthData> sideMouth;
    std::optional<BodyMouthTopData> topMouth;
    std::optional<BodyGillData> sideGills;
    std::optional<BodyGillTopData> topGills;
    BodyEyeData eye;
};

} // namespace Shoalcore
