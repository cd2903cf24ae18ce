#include "gfx/pictures/Pictures.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/creatures/GfxCrossedCreaturePrototype.h"
#include "gfx/pictures/GfxCacheableThumbnail.h"
#include "gfx/pictures/GfxDynamicThumbnailHabitatMap.h"
#include "gfx/pictures/PictureFiles.h"
#include "gfx/pictures/PictureQueue.h"

namespace kt7 {

MadeSprite SpriteOver(platform::Texture2D* picture, bool owned) {
    if (!picture) return {};
    MadeSprite made;
    made.Sprite.Picture = picture;
    made.Sprite.Area = {0, 0, static_cast<float>(picture->Width()), static_cast<float>(picture->Height())};
    made.Owned = owned;
    return made;
}

std::shared_ptr<I2DThumbnailInfo> Pictures::MakeInfo(const Maker& make, bool kept) {
    return CachableTwoDThumbnailInfoImpl::WithThumbnailAndScale(std::make_shared<GfxCacheableThumbnail>(make, kept), 1);
}

void Pictures::Replace(I2DThumbnailInfo& info, const Maker& make) {
    auto* const replaceable = dynamic_cast<CachableTwoDThumbnailInfoImpl*>(&info);
    if (!replaceable) return;
    const bool kept = CacheableTypeExtensions::DoCache(replaceable->CachableThumbnail()->CacheableType());
    replaceable->ReplaceThumbnail(std::make_shared<GfxCacheableThumbnail>(make, kept));
}

platform::Ref<platform::Texture2D> Pictures::Load(GfxParameters& parameters, const Identifier& id) {
    return LoadThumbnail(parameters.GetStorageTextures(), id);
}

void Pictures::Save(GfxParameters& parameters, const Identifier& id, platform::Texture2D& picture) {
    PersistThumbnail(parameters.GetStorageTextures(), id, picture);
}

void Pictures::Delete(GfxParameters& parameters, const Identifier& id) {
    DeleteThumbnail(parameters.GetStorageTextures(), id);
}

void Pictures::DeleteAll(GfxParameters& parameters) {
    DeleteAllThumbnails(parameters.GetStorageTextures());
    DeleteAllThumbnails(parameters.GetSharedStorageGlobalTextures());
}

// Creates the hybrid's picture file in one of the next frames.
void Pictures::MakeCrossbreed(GfxParameters& parameters, const Identifier& kind) {
    const auto crossed = std::dynamic_pointer_cast<GfxCrossedCreaturePrototype>(
        parameters.GfxGamePrototype().GetCrossedCreaturePrototype(kind));
    if (crossed) crossed->MakeFile();
}

void Pictures::ForgetCrossbreed(GfxParameters& parameters, const Identifier& kind) {
    parameters.GfxGamePrototype().ForgetCrossedCreaturePrototype(kind);
    DeleteThumbnail(parameters.GetStorageTextures(), MakeThumbId(kind));
}

std::shared_ptr<IDynamicThumbnail> Pictures::MakeHabitatMap(std::shared_ptr<IMapSource> source) {
    return std::make_shared<GfxDynamicThumbnailHabitatMap>(std::move(source));
}

} // namespace kt7
