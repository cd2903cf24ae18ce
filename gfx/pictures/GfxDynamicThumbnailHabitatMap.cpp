#include "gfx/pictures/GfxDynamicThumbnailHabitatMap.h"

#include "platform/drawing/Camera.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

constexpr float CmAcrossTheMap = 1000;

} // namespace

// Shows the current map, which may have been replaced since the last call.
void GfxDynamicThumbnailHabitatMap::Refresh() {
    const platform::Ref<platform::Texture> map = source_->Minimap();
    // After the former map was destroyed, the helper has none either, but its displays still show a white area.
    const bool hadMap = std::exchange(hasMap_, map != nullptr);
    if (helper_.Texture() != map.Get() || hadMap != hasMap_)
        helper_.ReplaceTextureWithReturningTheOldTextureThatIsNotUsedAnymore(map);
}

void GfxDynamicThumbnailHabitatMap::Use(IDynamicThumbnailIApplier& applier) {
    Refresh();
    helper_.Use(applier);
}

platform::Vector2 GfxDynamicThumbnailHabitatMap::Position() {
    Refresh(); // called in every frame: replaces the default map when the habitat's own has been drawn
    return source_->RelativeDiverPosition();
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
