#pragma once

#include "contracts/furnishings/GravelTypes.h"
#include "contracts/game/LifeCycleCallbacks.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/ISortable.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/trade/GfxTradables.h"
#include "contracts/water/WaterTraits.h"
#include "core/identifiers/Identifier.h"

namespace kt7 {

// The Set functions replace the terrain: by a random one, or by the next or previous one in a fixed order. They return
// false if the ground isn't shown now; it then has the new terrain when it is shown again.
class IGfxGravel : public virtual IGfxDataProvider,
                   public virtual ILifeCycleCallbacksGfxItem,
                   public virtual I2DThumbnailInfoProvider<ILogicGravelIndex> {
public:
    ~IGfxGravel() override;

    virtual bool SetRandomHeight() = 0;
    virtual bool CanSetRandomHeight() = 0;
    virtual bool SetNextHeight() = 0;
    virtual bool CanSetNextHeight() = 0;
    virtual bool SetPreviousHeight() = 0;
    virtual bool CanSetPreviousHeight() = 0;
};

// Each layer of a tank's ground consists of one kind of gravel.
class IGfxGravelPrototype : public virtual IFixedNamed,
                            public virtual I2DThumbnailInfoProvider<>,
                            public virtual IMultipleWaterTyped,
                            public virtual IGfxUnlockable,
                            public virtual IGameLevelRequired,
                            public virtual IDefaultSortable {
public:
    ~IGfxGravelPrototype() override;

    virtual kt7::Identifier Identifier() = 0;
    virtual ILogicGravelPrototypeMultiplePositions SupportedPositions() = 0;
};

} // namespace kt7
