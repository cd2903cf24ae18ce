#pragma once

#include "contracts/creatures/StickerPacks.h"
#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

namespace Shoalcore {

struct StickerData : CatalogueRecord {
    uint16_t key = 0; // part of the codes of placed stickers, so it must never change
    kt7::ILogicStickerPackPacks pack = kt7::ILogicStickerPackPacks::DefaultNone;
    platform::Asset<platform::Sprite> sticker;
    platform::Color32 thumbBgColor{255, 255, 255, 255};
    platform::Asset<platform::Sprite> thumbnail; // empty: the sticker itself

    static void Describe(platform::Fields<StickerData>& f);
};

} // namespace Shoalcore
