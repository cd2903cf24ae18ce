#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/fish/textures/PatternId.h"
#include "engine/fish/textures/TextureEnums.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Texture.h"

namespace platform {
class Material;
}

namespace Shoalcore {

// A pattern: one channel of a rectangle in a picture.
struct SourceTextureData {
    std::string name; // its PatternId is computed from this
    platform::Rect uvRect{0, 0, 1, 1};
    PatternColorChannel colorChannel = PatternColorChannel::R;
    PatternType patternType = PatternType::None;
    platform::Asset<platform::Texture2D> picture;
    platform::Texture* drawn = nullptr; // used instead of `picture` for the scales of a creature

    platform::Texture* texture() const { return drawn ? drawn : picture.Get(); }
    platform::Vector2 TransformUV(platform::Vector2 uv) const { return uvRect.Min() + uvRect.Size() * uv; }
    platform::Vector3 TransformUV(platform::Vector3 uvw) const {
        return platform::Vector3(TransformUV(uvw.XY()) * uvw.z, uvw.z);
    }
    platform::Color GetColorChannelMult() const; // multiplied with a pixel, selects the channel
    void SetAll(platform::Material& material) const;
    static void Describe(platform::Fields<SourceTextureData>& f);
};

// The patterns with which skins are painted. When the record "_PatternManager" loads, it adds the patterns of all other
// PatternManager records to its own.
class PatternManager : public platform::Record {
public:
    static PatternManager* Instance(); // null without the record "_PatternManager"

    std::vector<SourceTextureData> patternData;

    const SourceTextureData* GetData(PatternId idx) const; // null if it is unknown
    // Pass the textures of a creature's scales before it is painted, and null afterwards.
    void SetSpecialScale1Texture(platform::Texture* texture);
    void SetSpecialScale2Texture(platform::Texture* texture);

    void OnLoaded() override;
    static void Describe(platform::Fields<PatternManager>& f);

private:
    std::unordered_map<int64_t, size_t> places_;
    std::vector<SourceTextureData> scales_; // the six patterns of the creature's own scales
};

} // namespace Shoalcore
