#pragma once

#include "engine/base/ShcManager.h"
#include "engine/contract/animals/RecolorData.h"

#include <functional>
#include <optional>

namespace Shoalcore {

// A copy of a skin in other colours; the caller's.
platform::Ref<platform::RenderTexture> RecoloredCopy(const platform::Texture& skin, const RecolorData& data);

// The pictures of a fish's skin. Those that were painted are shared; a recoloured one is its own.
class N_FishTextures {
public:
    explicit N_FishTextures(CacheUse<TextureGroup> painted) : painted_(std::move(painted)) {}
    N_FishTextures(const N_FishTextures&) = delete;
    ~N_FishTextures() { ResetColor(); }

    platform::Ref<platform::Texture> colorTexture() const; // as it shows
    platform::Ref<platform::Texture> baseColorTexture() const;
    platform::Ref<platform::Texture> normalTexture() const;
    platform::Ref<platform::Texture> reflectionTexture() const;

    // Always from the painted colours. Neutral data changes nothing.
    void Recolor(const RecolorData& data);
    void Recolor(int32_t seed); // in six colours of chance
    void ResetColor();
    const std::optional<RecolorData>& recolorData() const { return recolorData_; }

private:
    CacheUse<TextureGroup> painted_; // none for bare fish
    platform::Ref<platform::RenderTexture> recolored_;
    std::optional<RecolorData> recolorData_;
};

} // namespace Shoalcore
