#pragma once

#include "contracts/creatures/StickerPacks.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "core/identifiers/Identifier.h"

namespace kt7 {

class IGfxStickerPack;
class IGfxStickerPrototype;

class ILogicStickerPack : public virtual IGfxProvider<IGfxStickerPack> {
public:
    using Packs = ILogicStickerPackPacks;
    using PackTypes = ILogicStickerPackPackTypes;

    ~ILogicStickerPack() override;
};

class ILogicStickerPrototype : public virtual IGfxProvider<IGfxStickerPrototype>,
                               public virtual IIdentifiable,
                               public virtual IThumbnailProviderInEncapsulation,
                               public virtual I2DThumbnailInfoProvider<> {
public:
    ~ILogicStickerPrototype() override;
};

} // namespace kt7
