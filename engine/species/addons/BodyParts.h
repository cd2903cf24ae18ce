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

// Copies of a species' add-ons for one build of its mesh. The build keeps intermediate results in them, so the species
// doesn't change.
class BodyParts {
public:
    explicit BodyParts(const FishData& species);
    BodyParts(const BodyParts&) = delete; // the build refers to them
    BodyParts& operator=(const BodyParts&) = delete;

    BodyEnhancementData& mouth(); // the form in use: sideMouth or topMouth
    BodyGills& gills();

    std::vector<BodyExtensionData> extensions;
    std::optional<BodyMouthData> sideMouth;
    std::optional<BodyMouthTopData> topMouth;
    std::optional<BodyGillData> sideGills;
    std::optional<BodyGillTopData> topGills;
    BodyEyeData eye;
};

} // namespace Shoalcore
