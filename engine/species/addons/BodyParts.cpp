/*
 * Collects a species' add-ons for the body and picks the mouth and gills in use, preferring those
 * of the top view.
 */
#include "engine/species/addons/BodyParts.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

BodyParts::BodyParts(const FishData& species)
    : extensions(species.extensionData),
      sideMouth(species.mouthData),
      topMouth(species.mouthTopData),
      sideGills(species.gillData),
      topGills(species.gillTopData),
      eye(species.eyeData) {
    for (size_t i = 0; i < extensions.size(); ++i) extensions[i].SetAuthored(species.extensionData[i]);
}

// Requires one of the two mouths to be set; the same goes for gills.
BodyEnhancementData& BodyParts::mouth() {
    if (topMouth) return *topMouth;
    return *sideMouth;
}

BodyGills& BodyParts::gills() {
    if (topGills) return *topGills;
    return *sideGills;
}

} // namespace Shoalcore
