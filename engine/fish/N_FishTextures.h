#pragma once

#include "engine/base/ShcManager.h"
#include "engine/contract/animals/RecolorData.h"

#include <functional>
#include <optional>

namespace Shoalcore {

class FishConstructor;

// Returns the skin of all fish of this species and seed. Paints it if there are none yet.
CacheUse<TextureGroup> PaintedSkin(ShcManager& manager, const FishData& species, const FishGeneratorConfig& config,
                                   const FishConstructor& constructor, int32_t phenotypeSeed);

// Returns a recoloured copy of a skin. The copy belongs to the caller.
platform::Ref<platform::RenderTexture> RecoloredCopy(const platform::Texture& skin, const RecolorData& data);

// Fish that look alike share the painted textures; a recoloured texture belongs to one fish.
class N_FishTextures {
public:
    explicit N_FishTextures(CacheUse<TextureGroup> painted) : painted_(std::move(painted)) {}
    N_FishTextures(const N_FishTextures&) = delete;
    ~N_FishTextures() { ResetColor(); }

    platform::Ref<platform::Texture> colorTexture() const; // the recoloured one, if there is one
    platform::Ref<platform::Texture> baseColorTexture() const;
    platform::Ref<platform::Texture> normalTexture() const;
    platform::Ref<platform::Texture> reflectionTexture() const;

    // Replaces an earlier recolouring. Empty data changes nothing.
    void Recolor(const RecolorData& data);
    void Recolor(int32_t seed); // mixes random colours into all six hues
    void ResetColor();
    const std::optional<RecolorData>& recolorData() const { return recolorData_; }

private:
    CacheUse<TextureGroup> painted_; // empty if FishMaker has no fishMaterial
    platform::Ref<platform::RenderTexture> recolored_;
    std::optional<RecolorData> recolorData_;
};

} // namespace Shoalcore
