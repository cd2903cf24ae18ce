/*
 * Looks up the picture, rectangle and channel of a pattern by its id. One record merges the
 * patterns of the others when it loads and indexes them by the ids of their names. Ids 0 to 5 lead
 * instead to entries for a creature's own scales, whose textures are set around painting.
 */
#include "engine/fish/textures/PatternManager.h"

#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/drawing/Material.h"
#include "platform/scene/World.h"

namespace Shoalcore {
namespace {

constexpr const char* WithAll = "_PatternManager";

}

void SourceTextureData::Describe(platform::Fields<SourceTextureData>& f) {
    f("name", &SourceTextureData::name);
    f("uvRect", &SourceTextureData::uvRect);
    f("colorChannel", &SourceTextureData::colorChannel);
    f("patternType", &SourceTextureData::patternType);
    f("picture", &SourceTextureData::picture);
}

platform::Color SourceTextureData::GetColorChannelMult() const {
    switch (colorChannel) {
    case PatternColorChannel::R: return {1, 0, 0, 0};
    case PatternColorChannel::G: return {0, 1, 0, 0};
    case PatternColorChannel::B: return {0, 0, 1, 0};
    // Any channel other than R, G and B selects alpha.
    default: return {0, 0, 0, 1};
    }
}

void SourceTextureData::SetAll(platform::Material& material) const {
    static const platform::PropertyId texStart = "_TexStart", texDimension = "_TexDimension",
                                      channelMult = "_ChannelMult", mainTex = "_MainTex";
    material.Set(texStart, platform::Vector4(uvRect.x, uvRect.y, 0, 0));
    material.Set(texDimension, platform::Vector4(uvRect.width, uvRect.height, 0, 0));
    material.Set(channelMult, GetColorChannelMult());
    material.Set(mainTex, platform::Ref<platform::Texture>(texture()));
}

PatternManager* PatternManager::Instance() {
    if (!platform::World::Exists()) return nullptr;
    return platform::World::Now().Content().Find<PatternManager>(WithAll);
}

void PatternManager::Describe(platform::Fields<PatternManager>& f) { f("patternData", &PatternManager::patternData); }

void PatternManager::OnLoaded() {
    // Other records keep places_ and scales_ empty, so GetData on them returns null.
    if (Name != WithAll) return;
    for (const PatternManager* const other : platform::World::Now().Content().All<PatternManager>())
        if (other != this) patternData.insert(patternData.end(), other->patternData.begin(), other->patternData.end());
    places_.clear();
    // emplace keeps the first entry for an id, so this record's own patterns win over later ones
    // of the same name.
    for (size_t i = 0; i < patternData.size(); ++i) places_.emplace(PatternId::Of(patternData[i].name).value, i);
    scales_.assign(6, {});
    for (size_t i = 0; i < scales_.size(); ++i) {
        // Relies on the first three enum values being R, G and B. Index 4 is then the green
        // channel of the second texture.
        scales_[i].colorChannel = static_cast<PatternColorChannel>(i % 3);
        scales_[i].patternType = PatternType::Scale;
    }
}

// The result points into a vector of this record, so don't hold it across another OnLoaded.
const SourceTextureData* PatternManager::GetData(PatternId idx) const {
    if (idx.value >= 0 && idx.value < static_cast<int64_t>(scales_.size()))
        return &scales_[static_cast<size_t>(idx.value)];
    const auto found = places_.find(idx.value);
    return found == places_.end() ? nullptr : &patternData[found->second];
}

// Needs OnLoaded to have filled scales_. The pointer is stored without ownership, so the texture
// must outlive its use here.
void PatternManager::SetSpecialScale1Texture(platform::Texture* texture) {
    for (size_t i = 0; i < 3; ++i) scales_[i].drawn = texture;
}

void PatternManager::SetSpecialScale2Texture(platform::Texture* texture) {
    for (size_t i = 3; i < 6; ++i) scales_[i].drawn = texture;
}

} // namespace Shoalcore
