#include "gfx/items/stickers/GfxStickers.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "engine/connector/StickerData.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishStickerLibrary.h"

namespace kt7 {

namespace {

platform::Sprite SpriteOf(const platform::Sprite* spriteOrNone) {
    return spriteOrNone ? *spriteOrNone : platform::Sprite();
}

} // namespace

std::unique_ptr<GfxStickerPrototype> GfxStickerPrototype::Create(uint16_t key, int sortingRank) {
    auto* const library = Shoalcore::Single<Shoalcore::FishStickerLibrary>();
    Shoalcore::StickerData* const sticker = library ? library->GetSticker(key) : nullptr;
    return sticker ? std::make_unique<GfxStickerPrototype>(*sticker, sortingRank) : nullptr;
}

kt7::Identifier GfxStickerPrototype::Identifier() { return kt7::Identifier(std::to_string(stickerData_.key)); }

platform::Sprite GfxStickerPrototype::Sprite() const { return SpriteOf(stickerData_.sticker.Get()); }

std::shared_ptr<I2DThumbnailInfo> GfxStickerPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    if (!thumbnail_) {
        const platform::Sprite own = SpriteOf(stickerData_.thumbnail.Get());
        thumbnail_ = InternalTwoDThumbnailInfoImpl::WithSprite(own ? own : Sprite());
    }
    return thumbnail_;
}

GfxStickerPack::GfxStickerPack(ILogicStickerPackPacks pack, std::vector<IGfxStickerPrototype*> stickers,
                               const platform::Sprite& thumbnail)
    : pack_(pack), stickers_(std::move(stickers)), thumbnail_(InternalTwoDThumbnailInfoImpl::WithSprite(thumbnail)) {}

} // namespace kt7
