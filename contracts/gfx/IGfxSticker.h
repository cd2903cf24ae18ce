#pragma once

#include "contracts/creatures/StickerPacks.h"
#include "contracts/lists/ISortable.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "core/identifiers/Identifier.h"

#include <vector>

namespace kt7 {

class IGfxStickerPrototype : public virtual I2DThumbnailInfoProvider<>, public virtual IDefaultSortable {
public:
    ~IGfxStickerPrototype() override;

    virtual kt7::Identifier Identifier() = 0;
};

class IGfxStickerPack : public virtual I2DThumbnailInfoProvider<> {
public:
    ~IGfxStickerPack() override;

    virtual ILogicStickerPackPacks Pack() = 0;
    virtual std::vector<IGfxStickerPrototype*> GetAllStickerPrototypes() = 0;
};

} // namespace kt7
