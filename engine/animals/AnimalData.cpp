#include "engine/animals/AnimalData.h"

#include "platform/content/Fields.h"

namespace Shoalcore {

void AnimalAddrData::Describe(platform::Fields<AnimalAddrData>& f) {
    f("body", &AnimalAddrData::body);
    f("colorTex", &AnimalAddrData::colorTex);
    f("normalTex", &AnimalAddrData::normalTex);
    f("reflectionTex", &AnimalAddrData::reflectionTex);
}

void AnimalData::Describe(platform::Fields<AnimalData>& f) {
    f.Base<CatalogueRecord>();
    f("gfxAssets", &AnimalData::gfxAssets);
    f("thumbnail", &AnimalData::thumbnail).Optional();
    f("nameScience", &AnimalData::nameScience);
    f("nameEnglish", &AnimalData::nameEnglish);
    f("linkFishbaseId", &AnimalData::linkFishbaseId);
    f("linkWikipediaId", &AnimalData::linkWikipediaId);
    f("linkFishipediaId", &AnimalData::linkFishipediaId);
}

} // namespace Shoalcore
