/*
 * Wraps a sticker for a list in which it can be sorted and shown with a picture. Sorting rank and
 * thumbnail are forwarded to the sticker at each call, so nothing is stored here but the
 * reference.
 */
#pragma once

#include "contracts/lists/Encapsulation.h"
#include "contracts/lists/ISortable.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "game/items/Stickers.h"

namespace kt7 {

// Facade of a sticker that the player can choose. The game keeps the sticker alive.
class SelectStickerPrototypeEncapsulation final : public virtual Encapsulation,
                                                  public virtual IDefaultSortable,
                                                  public virtual IThumbnailProviderInEncapsulation {
public:
    // The pointer must not be null, since it is dereferenced at once.
    explicit SelectStickerPrototypeEncapsulation(StickerPrototype* sticker) : sticker_(*sticker) {}

    StickerPrototype& ToStickerPrototype() const { return sticker_; }
    // The return type is qualified because the method has the same name and hides the type inside
    // this class.
    kt7::StickerPack& StickerPack() const { return sticker_.StickerPack(); }
    int DefaultSortingRank() override { return sticker_.DefaultSortingRank(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& uiContext) override {
        return sticker_.GetThumbnailInfo(uiContext);
    }

protected:
    // Two facades of the same sticker give the same pointer.
    const void* Thing() const override { return &sticker_; }

private:
    StickerPrototype& sticker_;
};

} // namespace kt7
