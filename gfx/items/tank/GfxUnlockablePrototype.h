#pragma once

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/texts/KeptPhrase.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/pictures/IPictures.h"

#include <memory>
#include <string>

namespace platform {
struct Record;
}

namespace kt7 {

struct UnlockNumbers {
    SimpleMonetaryValueStructBased Price;
    int32_t Level = 0;
};
// Returns price and level from the balance. A record without balance data is free from level 0 on.
UnlockNumbers UnlockNumbersOf(const platform::Record* record);

// The base of kinds that the player unlocks once and may then use for free: gravel, lights, backgrounds and carpets.
template <class TInterface, class TData>
class GfxUnlockablePrototype : public virtual TInterface, public CallbackTarget {
public:
    kt7::Identifier Identifier() override { return identifier_; }
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    SimpleMonetaryValueStructBased GetBasePriceUnlock() override { return numbers_.Price; }
    int GetBaseGamePointsUnlock() override { return 0; }
    int GameLevelRequired() override { return numbers_.Level; }
    int DefaultSortingRank() override { return numbers_.Level; }

    const TData& Data() const { return data_; }

protected:
    // `prefix` and `id` together are the key of the kind's name, such as "grav.Sand".
    GfxUnlockablePrototype(GfxParameters& parameters, const kt7::Identifier& id, const char* prefix, const TData& data)
        : parameters_(parameters),
          identifier_(id),
          data_(data),
          numbers_(UnlockNumbersOf(&data)),
          name_(prefix + id.Id()) {}

    const std::shared_ptr<I2DThumbnailInfo>& Thumbnail() {
        if (!thumbnail_)
            thumbnail_ = parameters_.Pictures().MakeInfo(Fn(this, [this]() -> MadeSprite {
                const platform::Sprite* const sprite = data_.thumbnail.Get();
                return {sprite ? *sprite : platform::Sprite(), false};
            }));
        return thumbnail_;
    }

private:
    GfxParameters& parameters_;
    const kt7::Identifier identifier_;
    const TData& data_;
    const UnlockNumbers numbers_;
    KeptPhrase name_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

} // namespace kt7
