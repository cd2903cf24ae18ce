#pragma once

#include "contracts/gfx/IGfxSticker.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/drawing/Sprite.h"

#include <memory>
#include <vector>

namespace Shoalcore {
struct StickerData;
}

namespace kt7 {

class GfxStickerPrototype final : public virtual IGfxStickerPrototype {
public:
    // Returns null if the key is unknown.
    static std::unique_ptr<GfxStickerPrototype> Create(uint16_t key, int sortingRank);

    GfxStickerPrototype(Shoalcore::StickerData& stickerData, int sortingRank)
        : stickerData_(stickerData), sortingRank_(sortingRank) {}

    const Shoalcore::StickerData& StickerData() const { return stickerData_; }
    platform::Sprite Sprite() const; // as it is drawn on the creature

    kt7::Identifier Identifier() override;
    int DefaultSortingRank() override { return sortingRank_; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

private:
    Shoalcore::StickerData& stickerData_;
    const int sortingRank_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

class GfxStickerPack final : public virtual IGfxStickerPack {
public:
    GfxStickerPack(ILogicStickerPackPacks pack, std::vector<IGfxStickerPrototype*> stickers,
                   const platform::Sprite& thumbnail);

    ILogicStickerPackPacks Pack() override { return pack_; }
    std::vector<IGfxStickerPrototype*> GetAllStickerPrototypes() override { return stickers_; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }

private:
    const ILogicStickerPackPacks pack_;
    const std::vector<IGfxStickerPrototype*> stickers_;
    const std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

} // namespace kt7
