#include "contracts/pictures/DynamicThumbnails.h"

#include <algorithm>

namespace kt7 {

void DynamicThumbnailHelper::Use(IDynamicThumbnailIApplier& applier) {
    applier.Apply(texture_);
    if (std::find(appliers_.begin(), appliers_.end(), &applier) == appliers_.end()) appliers_.push_back(&applier);
}

bool DynamicThumbnailHelper::ReleaseWithReturningIfTheTextureIsNowUnused(IDynamicThumbnailIApplier& applier) {
    applier.Free();
    std::erase(appliers_, &applier);
    return appliers_.empty();
}

platform::Texture*
DynamicThumbnailHelper::ReplaceTextureWithReturningTheOldTextureThatIsNotUsedAnymore(platform::Texture* textureOrNone) {
    const std::vector<IDynamicThumbnailIApplier*> appliers = appliers_;
    for (IDynamicThumbnailIApplier* applier : appliers) applier->Apply(textureOrNone);
    platform::Texture* old = texture_;
    texture_ = textureOrNone;
    return old;
}

DynamicThumbnailHabitatMapBase::~DynamicThumbnailHabitatMapBase() = default;

} // namespace kt7
