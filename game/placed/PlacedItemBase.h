#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/items/ItemBase.h"
#include "game/placed/PlacedFamilies.h"

#include <utility>
#include <vector>

namespace kt7 {

// The base of backgrounds, gravel, lights and carpets. An item's kind determines its value; gravel has two kinds.
template <class TFamily>
class PlacedItemBase : public ItemBase<typename TFamily::LogicItem, typename TFamily::GfxItem> {
public:
    using Kind = typename TFamily::Prototype;
    using Positions = typename TFamily::Positions;

    Positions Position() const final { return position_; }

    Result<BuyResults> CanBuy(IBuyableBaseIContext& context) final;
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase& context) final;
    int GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) final;
    int GetBubblesBuy(bool, const IBuyableBaseIContextBase&) final { return 0; }
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) final;
    int GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) final;
    int GetBubblesSell(bool, const ISellableBaseIContextBase&) final { return 0; }

protected:
    PlacedItemBase(GameBase& game, IGfxGameCreationUseCases useCase, Positions position, SharedBytes gfxData,
                   SharedBytes secondData = nullptr)
        : ItemBase<typename TFamily::LogicItem, typename TFamily::GfxItem>(game, useCase, std::move(gfxData),
                                                                           std::move(secondData)),
          position_(position) {}

    virtual std::vector<Kind*> Kinds() const = 0;

private:
    const Positions position_;
};

extern template class PlacedItemBase<BackgroundFamily>;
extern template class PlacedItemBase<GravelFamily>;
extern template class PlacedItemBase<LightFamily>;
extern template class PlacedItemBase<ScatteredFamily>;

} // namespace kt7
