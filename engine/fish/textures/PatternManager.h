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
    std::string name; // its id is made of it
    platform::Rect uvRect{0, 0, 1, 1};
    PatternColorChannel colorChannel = PatternColorChannel::R;
    PatternType patternType = PatternType::None;
    platform::Asset<platform::Texture2D> picture;
    platform::Texture* drawn = nullptr; // in place of the picture, for scales

    platform::Texture* texture() const { return drawn ? drawn : picture.Get(); }
    platform::Vector2 TransformUV(platform::Vector2 uv) const { return uvRect.Min() + uvRect.Size() * uv; }
    platform::Vector3 TransformUV(platform::Vector3 uvw) const {
        return platform::Vector3(TransformUV(uvw.XY()) * uvw.z, uvw.z);
    }
    platform::Color GetColorChannelMult() const; // picks the channel out of a texel
    void SetAll(platform::Material& material) const;
    static void Describe(platform::Fields<SourceTextureData>& f);
};

// The patterns that skins are painted with. The record "_PatternManager" holds those of all species and takes in what
// the others bring, each for a species of its own.
class PatternManager : public platform::Record {
public:
    static PatternManager* Instance(); // none without that record

    std::vector<SourceTextureData> patternData;

    const SourceTextureData* GetData(PatternId idx) const; // none when it is unknown
    // The scales of the creature that is being painted; none afterwards.
    void SetSpecialScale1Texture(platform::Texture* texture);
    void SetSpecialScale2Texture(platform::Texture* texture);

    void OnLoaded() override;
    static void Describe(platform::Fields<PatternManager>& f);

private:
    std::unordered_map<int64_t, size_t> places_;
    std::vector<SourceTextureData> scales_; // six
};

} // namespace Shoalcore
