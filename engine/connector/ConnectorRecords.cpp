/*
 * Lists the fields of the balance and catalogue records, pairing a name with a member and, for
 * many numbers, a lower limit. Besides these Describe methods it collects the names of the lights
 * and works out the balance values of a creature that descends from two species. A member that is
 * left out of its Describe method isn't known to the content system.
 */
#include "engine/connector/BalanceRecords.h"
#include "engine/connector/KT7Reward.h"
#include "engine/connector/LightData.h"
#include "engine/connector/StickerData.h"
#include "platform/content/ComponentFields.h"

#include <algorithm>

namespace Shoalcore {

using platform::Fields;

void KT7Reward::Describe(Fields<KT7Reward>& f) {
    f("rewardType", &KT7Reward::rewardType);
    f("amount", &KT7Reward::amount).AtLeast(0);
}

void StickerData::Describe(Fields<StickerData>& f) {
    f.Base<CatalogueRecord>();
    // Starts at 1, unlike the other limits here, so a key of 0 is out of range.
    f("key", &StickerData::key).AtLeast(1);
    f("pack", &StickerData::pack);
    f("sticker", &StickerData::sticker);
    f("thumbBgColor", &StickerData::thumbBgColor);
    // A sticker may do without a thumbnail; the fields above have no such exemption.
    f("thumbnail", &StickerData::thumbnail).Optional();
}

void LightData::Describe(Fields<LightData>& f) {
    f.Base<CatalogueRecord>();
    f("lightColor", &LightData::lightColor);
    f("lightIntensity", &LightData::lightIntensity).AtLeast(0);
    f("thumbBgColor", &LightData::thumbBgColor);
    f("thumbnail", &LightData::thumbnail).Optional();
}

// Returns copies of the names, in catalogue order, so the caller may keep them.
std::vector<std::string> LightLibrary::GetAllLightPrototypeIds() {
    std::vector<std::string> ids;
    for (const LightData* light : CatalogueOf<LightData>()) ids.push_back(light->Name);
    return ids;
}

// Takes the higher level and multiplier but the lower times, prices and points: levels 3 and 7
// give 7, baby prices 50 and 80 give 50. The data member isn't taken from either parent, so the
// result belongs to no single species.
KT7CreatureData KT7CreatureData::GetMixed(const KT7CreatureData& a, const KT7CreatureData& b) {
    KT7CreatureData mixed;
    mixed.level = std::max(a.level, b.level);
    mixed.specialMultiplier = std::max(a.specialMultiplier, b.specialMultiplier);
    // Pointers to members let one loop treat these fields alike. A new int field must be entered
    // here, or the mixture keeps its default value.
    for (int KT7CreatureData::*lower :
         {&KT7CreatureData::hatchInSeconds, &KT7CreatureData::adultInSeconds, &KT7CreatureData::breedIntervalInSeconds,
          &KT7CreatureData::priceBaby, &KT7CreatureData::priceAdult, &KT7CreatureData::priceBreed,
          &KT7CreatureData::priceRecolor, &KT7CreatureData::priceCustomize, &KT7CreatureData::gamePointBase})
        mixed.*lower = std::min(a.*lower, b.*lower);
    const auto premium = Prevalance::Default_Premium_Diamonds;
    // One premium parent is enough. Any other pair gives Default, even two parents from the same
    // rare group.
    mixed.prevalance = a.prevalance == premium || b.prevalance == premium ? premium : Prevalance::Default;
    return mixed;
}

void KT7CreatureData::Describe(Fields<KT7CreatureData>& f) {
    using D = KT7CreatureData;
    // The definition this record belongs to; KT7ItemLibrary uses it as the key, and skips records
    // without it.
    f("data", &D::data);
    f("level", &D::level).AtLeast(0);
    f("specialMultiplier", &D::specialMultiplier).AtLeast(0);
    f("hatchInSeconds", &D::hatchInSeconds).AtLeast(0);
    f("adultInSeconds", &D::adultInSeconds).AtLeast(0);
    f("breedIntervalInSeconds", &D::breedIntervalInSeconds).AtLeast(0);
    f("priceBaby", &D::priceBaby).AtLeast(0);
    f("priceAdult", &D::priceAdult).AtLeast(0);
    f("priceBreed", &D::priceBreed).AtLeast(0);
    f("priceRecolor", &D::priceRecolor).AtLeast(0);
    f("priceCustomize", &D::priceCustomize).AtLeast(0);
    f("gamePointBase", &D::gamePointBase).AtLeast(0);
    f("prevalance", &D::prevalance);
}

// Has no data field, unlike the other two balance records: KT7ItemLibrary finds a decoration's
// record by its id.
void KT7DecoData::Describe(Fields<KT7DecoData>& f) {
    f("value", &KT7DecoData::value).AtLeast(0);
    f("premium", &KT7DecoData::premium);
    f("level", &KT7DecoData::level).AtLeast(0);
}

void KT7LogicData::Describe(Fields<KT7LogicData>& f) {
    f("data", &KT7LogicData::data);
    f("value", &KT7LogicData::value).AtLeast(0);
    f("premium", &KT7LogicData::premium);
    f("level", &KT7LogicData::level).AtLeast(0);
}

} // namespace Shoalcore
