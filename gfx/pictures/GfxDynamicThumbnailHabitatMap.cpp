#include "gfx/pictures/GfxDynamicThumbnailHabitatMap.h"

#include "platform/drawing/Camera.h"

#include <algorithm>

namespace kt7 {

namespace {

constexpr float CmAcrossTheMap = 1000;

} // namespace

// The present map, also when another display has just let go of it, or when it was drawn since.
void GfxDynamicThumbnailHabitatMap::Use(IDynamicThumbnailIApplier& applier) {
    const platform::Ref<platform::Texture> map = source_->Minimap();
    if (helper_.Texture() != map.Get()) helper_.ReplaceTextureWithReturningTheOldTextureThatIsNotUsedAnymore(map);
    helper_.Use(applier);
}

void GfxDynamicThumbnailHabitatMap::Release(IDynamicThumbnailIApplier& applier) {
    if (helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier)) helper_.SetTexture(nullptr);
}

float GfxDynamicThumbnailHabitatMap::FixedViewRange() {
    const platform::Camera* const camera = source_->DiverCamera();
    return camera ? std::clamp(camera->Far() / CmAcrossTheMap, 0.0f, 1.0f) : 0;
}

float GfxDynamicThumbnailHabitatMap::FixedFovInDegree() {
    const platform::Camera* const camera = source_->DiverCamera();
    return camera ? camera->HorizontalFieldOfView() : 0;
}

} // namespace kt7
