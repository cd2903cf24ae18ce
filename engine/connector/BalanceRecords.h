#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/content/Record.h"

#include <cstdint>

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// How players get a species. Default ones are in the shop, for coins or for diamonds. Rare ones must be discovered in
// the habitat of that name.
PLATFORM_ENUM(Prevalance, int32_t, Default = 0, Default_Premium_Diamonds = 2, Rare_RedSea = 10, Rare_Oceania = 11,
              Rare_CentralPacific = 12)
constexpr bool IsRare(Prevalance prevalance) { return static_cast<int>(prevalance) >= 10; }

// The balance of a species. Prices are in coins; what costs diamonds instead costs a tenth of that number.
struct KT7CreatureData : platform::Record {
    platform::Record* data = nullptr; // the species; null in what GetMixed returns
    int level = 0;                    // players get it from this level on
    float specialMultiplier = 1;
    int hatchInSeconds = 60, adultInSeconds = 60, breedIntervalInSeconds = 60;
    int priceBaby = 10, priceAdult = 20, priceBreed = 5, priceRecolor = 10, priceCustomize = 10;
    int gamePointBase = 100;
    Prevalance prevalance = Prevalance::Default;

    // Returns the balance of a crossbreed, computed from that of its parents.
    static KT7CreatureData GetMixed(const KT7CreatureData& a, const KT7CreatureData& b);

    static void Describe(platform::Fields<KT7CreatureData>& f);
};

// The balance of a decoration, whose id is the record's name.
struct KT7DecoData : platform::Record {
    int value = 0;        // coins
    bool premium = false; // costs diamonds instead: a tenth of `value`, rounded up
    int level = 0;

    static void Describe(platform::Fields<KT7DecoData>& f);
};

// The balance of a background, gravel, light or carpet. `value`, `premium` and `level` are as in KT7DecoData.
struct KT7LogicData : platform::Record {
    platform::Record* data = nullptr;
    int value = 0;
    bool premium = false;
    int level = 0;

    static void Describe(platform::Fields<KT7LogicData>& f);
};

} // namespace Shoalcore
