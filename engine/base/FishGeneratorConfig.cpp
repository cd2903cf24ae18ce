#include "engine/base/FishGeneratorConfig.h"

#include "platform/maths/Maths.h"

#include <algorithm>

namespace Shoalcore {

int TextureGeneratorConfig::GetSizeForType(FishTextureType texType, float realSizeInCm) const {
    const int size = texType == FishTextureType::Color || texType == FishTextureType::ColorAlpha ? colorTexSize
                     : texType == FishTextureType::Bump                                          ? bumpTexSize
                                                                                                 : reflectionTexSize;
    if (realSizeInCm < halfTexIfSmallerThanUnits) return size / 2;
    return realSizeInCm > doubleTexIfLargerThanUnits ? size * 2 : size;
}

void TextureGeneratorConfig::Describe(platform::Fields<TextureGeneratorConfig>& f) {
    using C = TextureGeneratorConfig;
    f("colorTexSize", &C::colorTexSize).AtLeast(2).AtMost(4096);
    f("bumpTexSize", &C::bumpTexSize).AtLeast(2).AtMost(4096);
    f("reflectionTexSize", &C::reflectionTexSize).AtLeast(2).AtMost(4096);
    f("doubleTexIfLargerThanUnits", &C::doubleTexIfLargerThanUnits);
    f("halfTexIfSmallerThanUnits", &C::halfTexIfSmallerThanUnits);
    f("textureRenderLayer", &C::textureRenderLayer).AtLeast(0).AtMost(31);
    f("textureCacheSize", &C::textureCacheSize).AtLeast(0);
}

void ThumbGeneratorConfig::Describe(platform::Fields<ThumbGeneratorConfig>& f) {
    using C = ThumbGeneratorConfig;
    f("thumbSize", &C::thumbSize).AtLeast(16).AtMost(2048);
    f("thumbLayer", &C::thumbLayer).AtLeast(0).AtMost(31);
    f("persistThumb", &C::persistThumb);
}

int LodData::GetLengthStepsBySize(float sizeInCm) const {
    const int added = platform::RoundToInt(lengthStepAddedByLengthInUnits * sizeInCm);
    return std::min(baseLengthSteps + added, MaxLengthSteps);
}

void LodData::Describe(platform::Fields<LodData>& f) {
    f("baseLengthSteps", &LodData::baseLengthSteps).AtLeast(1).AtMost(MaxLengthSteps);
    f("lengthStepAddedByLengthInUnits", &LodData::lengthStepAddedByLengthInUnits).AtLeast(0);
    f("renderGill", &LodData::renderGill);
    f("renderEye", &LodData::renderEye);
    f("renderMouth", &LodData::renderMouth);
}

void FishGeneratorConfig::Describe(platform::Fields<FishGeneratorConfig>& f) {
    using C = FishGeneratorConfig;
    f("lodData", &C::lodData);
    f("fishCollisionLayer", &C::fishCollisionLayer).AtLeast(0).AtMost(31);
    f("decoCollisionLayer", &C::decoCollisionLayer).AtLeast(0).AtMost(31);
    f("plantCollisionLayer", &C::plantCollisionLayer).AtLeast(0).AtMost(31);
    f("borderCollisionLayer", &C::borderCollisionLayer).AtLeast(0).AtMost(31);
    f("miniGameSensorLayer", &C::miniGameSensorLayer).AtLeast(0).AtMost(31);
    f("fishGfxLayer", &C::fishGfxLayer).AtLeast(0).AtMost(31);
    f("decoGfxLayer", &C::decoGfxLayer).AtLeast(0).AtMost(31);
    f("aquariumBorderGfxLayer", &C::aquariumBorderGfxLayer).AtLeast(0).AtMost(31);
    f("waterSurfaceGfxLayer", &C::waterSurfaceGfxLayer).AtLeast(0).AtMost(31);
    f("hiddenMirrorLayer", &C::hiddenMirrorLayer).AtLeast(0).AtMost(31);
    f("roomGfxLayer", &C::roomGfxLayer).AtLeast(0).AtMost(31);
    f("supportPhenotypes", &C::supportPhenotypes);
    f("textureGeneratorConfig", &C::textureGeneratorConfig);
    f("thumbGeneratorConfig", &C::thumbGeneratorConfig);
    f("meshCacheSize", &C::meshCacheSize).AtLeast(0);
}

} // namespace Shoalcore
