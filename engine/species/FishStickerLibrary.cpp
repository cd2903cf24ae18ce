#include "engine/species/FishStickerLibrary.h"

#include "engine/connector/StickerData.h"

namespace Shoalcore {

const std::vector<StickerData*>& FishStickerLibrary::stickerData() {
    if (stickerData_.empty()) stickerData_ = CatalogueOf<StickerData>();
    return stickerData_;
}

StickerData* FishStickerLibrary::GetSticker(uint16_t key) {
    for (StickerData* sticker : stickerData())
        if (sticker->key == key) return sticker;
    return nullptr;
}

platform::Sprite* FishStickerLibrary::GetSprite(uint16_t key) {
    const StickerData* sticker = GetSticker(key);
    return sticker ? sticker->sticker.Get() : nullptr;
}

bool FishStickerLibrary::IsPremium(const StickerData& sticker) {
    return sticker.pack != kt7::ILogicStickerPackPacks::DefaultNone;
}

void FishStickerLibrary::Describe(platform::Fields<FishStickerLibrary>&) {}

} // namespace Shoalcore
