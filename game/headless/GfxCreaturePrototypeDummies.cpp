/*
 * Works out the properties of creature kinds from their ids, so that a kind has the same water
 * types, level and picture each time without any stored table. Shared behaviour sits in a base
 * class that calls back into the pure and the crossed kinds for prices and pictures. Crossing two
 * pure kinds yields a result object that walks through numbered hybrids and names each by an id
 * made of both parents and the number. The same id function serves the hybrid prototypes
 * themselves, so the two agree. The number of stickers on a creature is also kept and limited
 * here.
 */
#include "game/headless/GfxCreaturePrototypeDummies.h"

#include "contracts/creatures/ILogicSticker.h"
#include "contracts/texts/ILidManager.h"
#include "core/ranges/Ranges.h"
#include "core/ui/IUIContext.h"
#include "core/values/SameValue.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace kt7 {

using StickersDummy = GfxCreaturePrototypePersonlizationInformationDummy;

// Looks only at the count, not at the placement. A count read from saved data can already lie
// above the limit, and comparing with less-than refuses that as well.
PersonalizeResults StickersDummy::CanPlaceSticker(const IStickerPlacementData*) {
    return stickerCount_ < OverallMaxEverAllowed ? PersonalizeResults::Success
                                                 : PersonalizeResults::ErrorMaximumReached;
}

PersonalizeResults StickersDummy::PlaceSticker(const IStickerPlacementData* placementData) {
    const PersonalizeResults result = CanPlaceSticker(placementData);
    // Counts up only after the check, so placing stickers never takes the count past 3 and the
    // uint8_t cannot wrap.
    if (PersonalizeResultExtensions::IsSuccess(result)) ++stickerCount_;
    return result;
}

PersonalizeResults StickersDummy::CanResetStickers() {
    // With no stickers there is nothing to reset, which is reported as an error.
    return stickerCount_ < 1 ? PersonalizeResults::ErrorNotSupported : PersonalizeResults::Success;
}

// Does not ask CanResetStickers, so it succeeds even with no stickers; a caller that wants the
// error has to ask first.
PersonalizeResults StickersDummy::ResetStickers() {
    stickerCount_ = 0;
    return PersonalizeResults::Success;
}

// The parameter is moved from first, so everything after it reads identifier_ instead. This
// depends on identifier_ being declared before the members that use it.
GfxCreaturePrototypeBaseDummy::GfxCreaturePrototypeBaseDummy(kt7::Identifier identifier,
                                                             ILogicCreaturePrototypeTypes creatureType,
                                                             ILogicSourcedSources source)
    : identifier_(std::move(identifier)),
      hash_(headless::Hash(identifier_)),
      creatureType_(creatureType),
      source_(source),
      name_("creature.name.common." + identifier_.Id()),
      scientificName_("creature.name.scientific." + identifier_.Id()) {}

ILogicCreaturePrototypeSizeClasses GfxCreaturePrototypeBaseDummy::SizeClass() {
    return ILogicCreaturePrototypeSizeClasses::Small;
}

MultipleWaterTypes GfxCreaturePrototypeBaseDummy::SupportedWaterTypes() {
    constexpr double Max = std::numeric_limits<int32_t>::max(), Min = std::numeric_limits<int32_t>::min();
    // The product is formed as a double and limited to the int32_t range, because converting a
    // larger double to int32_t is undefined.
    const auto larger = static_cast<int32_t>(std::clamp(hash_ * 1.7, Min, Max));
    // Multiplies as unsigned, since overflow of signed integers is undefined while unsigned
    // numbers wrap.
    const auto product = static_cast<int32_t>(static_cast<uint32_t>(hash_) * static_cast<uint32_t>(larger)); // wraps
    // A hash of 8 gives 13 and a product of 104, which leaves 2, so the kind lives in both waters;
    // a hash of 3 gives 5 and 15, which leaves 15, so it needs salt water. The remainder of a
    // negative product is zero or negative and therefore below 4 too. The kind cpd1 supports both
    // waters whatever its hash.
    return product % 17 < 4 || identifier_.Id() == "cpd1" ? MultipleWaterTypes::SaltAndFresh : MultipleWaterTypes::Salt;
}

std::shared_ptr<const IString> GfxCreaturePrototypeBaseDummy::GetPartialLink(const IUIContext& uiContext,
                                                                             ExternalLinkTypes type) {
    const auto index = static_cast<size_t>(type);
    // Types beyond the three cached entries have no link and get an empty string; the check must
    // come before the array is accessed.
    if (index >= partialLinks_.size()) return DirectString::Empty();
    // Each type is built once, so uiContext has an effect only at the first call for that type.
    if (!partialLinks_[index]) {
        std::string name = GetScientificName(uiContext)->Value();
        // For a hybrid the name is already joined, so "A b - C d" becomes "A_b_-_C_d" for
        // Wikipedia and "A-b---C-d" for the other types.
        std::replace(name.begin(), name.end(), ' ', type == ExternalLinkTypes::Wikipedia ? '_' : '-');
        partialLinks_[index] = AsDirectString(std::move(name));
    }
    return partialLinks_[index];
}

std::shared_ptr<I2DThumbnailInfo> GfxCreaturePrototypeBaseDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    // Made at the first call and not in the constructor, because ThumbnailPath is pure virtual and
    // the subclass does not exist yet while this class is being constructed.
    if (!thumbnail_)
        thumbnail_ =
            headless::MakeThumbnail("prefix for thumbnail from prototype: " + identifier_.Id(), ThumbnailPath());
    return thumbnail_;
}

std::shared_ptr<I2DThumbnailInfo>
GfxCreaturePrototypeBaseDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases,
                                                  const RecolorSpecifications& recolorSpecifications) {
    // Reduces the colours to one of a few test pictures. The number is part of the id as well, so
    // differently numbered pictures of a kind do not share an id.
    const std::string number = std::to_string(HashOf(recolorSpecifications) % 4);
    return headless::MakeThumbnail("prefix for thumbnail from creat prototype: " + identifier_.Id() + "/" + number,
                                   "test/thumbFish" + number);
}

SimpleMonetaryValueStructBased GfxCreaturePrototypeBaseDummy::GetBasePriceSell(MaturityStates maturityState,
                                                                               float virtualSizeBetween0And1,
                                                                               ILogicCreatureFlags) {
    // Calls the virtual overload with one argument, so a pure or a crossed kind supplies its own
    // price. Only the amount is replaced below; the rest of the price stays.
    SimpleMonetaryValueStructBased price = GetBasePriceSell(maturityState);
    // Rounds up, so a creature of any size above 0 brings at least 1 when the full price is
    // positive: a price of 3 at size 0.5 gives 1.5 and therefore 2. Size 0 gives 0.
    price.Amount = static_cast<int32_t>(std::ceil(virtualSizeBetween0And1 * float(price.AmountAsInt())));
    return price;
}

int GfxCreaturePrototypeBaseDummy::GetBaseGamePointsSell(MaturityStates, float virtualSizeBetween0And1,
                                                         ILogicCreatureFlags) {
    // Rounding up leaves three outcomes for sizes from 0 to 1: no points at 0, one point up to 0.5
    // and two above that.
    return static_cast<int>(std::ceil(virtualSizeBetween0And1 * 2));
}

float GfxCreaturePrototypeBaseDummy::GetBaseSecondsInMaturityState(MaturityStates maturityState) {
    switch (maturityState) {
    case MaturityStates::Adult: return 120;
    case MaturityStates::Egg: return 90;
    // Every state other than adult and egg lasts one minute.
    default: return 60;
    }
}

SimpleMonetaryValueStructBased
GfxCreaturePrototypeBaseDummy::GetBasePriceRecolor(const RecolorSpecifications& recolorSpecifications) {
    int used = 0;
    for (const RecolorSpecification* s : {&recolorSpecifications.Specification1, &recolorSpecifications.Specification2,
                                          &recolorSpecifications.Specification3})
        used += !s->IsNone();
    return headless::Coins(10 * used);
}

namespace {

bool IsPaidSticker(ILogicStickerPrototype* sticker) {
    // A missing prototype counts as paid, so asking without a sticker gives the price of 12 coins
    // and not a free one.
    if (!sticker) return true;
    const std::string& id = sticker->Id().Id();
    // Only these four ids cost anything. Price and points both ask this function, so a sticker
    // that is free gives no points either.
    return id == "stpd1" || id == "stpd2" || id == "stpd3" || id == "stpd4";
}

} // namespace

SimpleMonetaryValueStructBased
GfxCreaturePrototypeBaseDummy::GetBasePricePlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) {
    return IsPaidSticker(logicStickerPrototypeMightBeNull) ? headless::Coins(12)
                                                           : SimpleMonetaryValueStructBased::Free();
}

int32_t
GfxCreaturePrototypeBaseDummy::GetBaseGamePointsPlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) {
    return IsPaidSticker(logicStickerPrototypeMightBeNull) ? 2 : 0;
}

FloatRange GfxCreaturePrototypeBaseDummy::GetRealSizeRangeInCentimetres(MaturityStates maturityState) {
    // The two ranges meet at 1 cm: an egg is at most as large as the smallest creature that has
    // hatched.
    return maturityState == MaturityStates::Egg ? FloatRange(0.1f, 1) : FloatRange(1, 20);
}

std::unique_ptr<IGfxCreaturePrototypeIPersonalizationInformation>
GfxCreaturePrototypeBaseDummy::GetDefaultPersonalizationInformation() {
    // Starts with no stickers. The caller owns the new object, so creatures of one kind do not
    // share a count.
    return std::make_unique<StickersDummy>();
}

ILogicCreaturePrototypeBreedTypes GfxPureCreaturePrototypeDummy::BreedType() {
    return ILogicCreaturePrototypeBreedTypes::Pure;
}

int GfxPureCreaturePrototypeDummy::GameLevelRequired() {
    // The kind cpd1 is open from level 1 regardless of its hash. For the others the hash decides
    // between level 10 and level 1.
    return Identifier().Id() != "cpd1" && headless::Part(Hash(), 4) <= 1 ? 10 : 1;
}

SimpleMonetaryValueStructBased GfxPureCreaturePrototypeDummy::GetBasePriceBuy(MaturityStates maturityState) {
    // The price follows the number of the maturity state: state 2 costs 3 coins.
    return headless::Coins(int(maturityState) + 1);
}

SimpleMonetaryValueStructBased GfxPureCreaturePrototypeDummy::GetBasePriceSell(MaturityStates maturityState) {
    // State 2 of a kind that needs level 10 sells for 2 + 10 + 397 = 409 coins before the size is
    // taken into account.
    return headless::Coins(int(maturityState) + GameLevelRequired() + 397);
}

CrossWithResults GfxPureCreaturePrototypeDummy::CanCrossWith(ICrossableCreaturePrototypeIContext&,
                                                             IGfxCreaturePrototype* other) {
    // Null has to be ruled out before AsPure is called on the other kind.
    if (!other) return CrossWithResults::ErrorNull;
    // A hybrid cannot be a parent. Nothing compares the two kinds, so a kind may be crossed with
    // itself.
    return other->AsPure() ? CrossWithResults::Success : CrossWithResults::ErrorPureParentsNeeded;
}

Result<CrossWithResults, std::shared_ptr<GfxPureCreaturePrototypeDummy::IGfxCreaturePrototypeCrossResult>>
GfxPureCreaturePrototypeDummy::CrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) {
    using Answer = Result<CrossWithResults, std::shared_ptr<IGfxCreaturePrototypeCrossResult>>;
    // Uses the same check that callers can ask for beforehand, so both give the same answer.
    // Success also means that other is not null, which the last line relies on.
    const CrossWithResults code = CanCrossWith(context, other);
    if (code != CrossWithResults::Success) return Answer::OfFirst(code);
    // The result gets only the two ids, so it does not depend on the parent prototypes staying
    // alive.
    return Answer::Of(code, std::make_shared<GfxPureCreaturePrototypeCrossResult>(Identifier(), other->Identifier()));
}

// The base class is initialised before the members, so MakeId reads both parents before they are
// moved from.
GfxCrossedCreaturePrototypeDummy::GfxCrossedCreaturePrototypeDummy(kt7::Identifier parentA, kt7::Identifier parentB,
                                                                   int32_t seed, ILogicSourcedSources source)
    : GfxCreaturePrototypeBaseDummy(MakeId(parentA, parentB, seed), ILogicCreaturePrototypeTypes::Fish, source),
      parentA_(std::move(parentA)),
      parentB_(std::move(parentB)),
      seed_(seed) {}

kt7::Identifier GfxCrossedCreaturePrototypeDummy::MakeId(const kt7::Identifier& parentA, const kt7::Identifier& parentB,
                                                         int32_t seed) {
    // Parents cpd1 and cpd2 with seed 7 give cpd1cpd27. Swapping the parents gives another id. As
    // the hash comes from the id, a change of this format would also change the water types and
    // sorting of hybrids.
    return kt7::Identifier(parentA.Id() + parentB.Id() + std::to_string(seed));
}

ILogicCreaturePrototypeBreedTypes GfxCrossedCreaturePrototypeDummy::BreedType() {
    return ILogicCreaturePrototypeBreedTypes::Crossed;
}

int GfxCrossedCreaturePrototypeDummy::GameLevelRequired() {
    // Judges each parent by its hash alone, with a rule of its own that is not the one for buying
    // pure kinds. One parent at level 20 is enough to put the hybrid there.
    const auto level = [](const kt7::Identifier& parent) { return headless::Hash(parent) % 4 == 0 ? 20 : 1; };
    return std::max(level(parentA_), level(parentB_));
}

SimpleMonetaryValueStructBased GfxCrossedCreaturePrototypeDummy::GetBasePriceBuy(MaturityStates maturityState) {
    // State 2 costs 2 + 2 * 20 + 1 = 43 coins at level 20, but 5 coins at level 1.
    return headless::Coins(int(maturityState) + 2 * GameLevelRequired() + 1);
}

SimpleMonetaryValueStructBased GfxCrossedCreaturePrototypeDummy::GetBasePriceSell(MaturityStates maturityState) {
    // Leaves the level out, so a hybrid always sells for less than it costs in the same state.
    return headless::Coins(int(maturityState) + 1);
}

std::shared_ptr<const IString> GfxCrossedCreaturePrototypeDummy::JoinedName(const IUIContext& uiContext,
                                                                            const char* key) const {
    ILidManager& texts = *uiContext.LidManager();
    // The key is a prefix that each parent's id completes. The texts are looked up at every call
    // and not kept, so the name follows the context that is passed in.
    return AsDirectString(texts.GetLocalizedString(key + parentA_.Id())->Value() + " - " +
                          texts.GetLocalizedString(key + parentB_.Id())->Value());
}

std::shared_ptr<const IString> GfxCrossedCreaturePrototypeDummy::GetFixedName(const IUIContext& uiContext) {
    return JoinedName(uiContext, "creature.name.common.");
}

std::shared_ptr<const IString> GfxCrossedCreaturePrototypeDummy::GetScientificName(const IUIContext& uiContext) {
    return JoinedName(uiContext, "creature.name.scientific.");
}

std::string GfxCrossedCreaturePrototypeDummy::ThumbnailPath() const {
    // The 2 appears twice, so remainders 3 and 5 share a picture. The empty first entry gives
    // test/thumbFish itself.
    static constexpr const char* Ends[] = {"", "0", "1", "2", "3", "2"};
    // Negative seeds must be caught first: their remainder can be negative and would index in
    // front of the array. They get an empty path. Seed 9 leaves 3 and shows test/thumbFish2.
    return seed_ < 0 ? std::string() : std::string("test/thumbFish") + Ends[seed_ % 6];
}

// Draws the two numbers separately, so the random and the specific result usually differ but may
// be the same.
GfxPureCreaturePrototypeCrossResult::GfxPureCreaturePrototypeCrossResult(Identifier parent1, Identifier parent2)
    : parent1_(std::move(parent1)),
      parent2_(std::move(parent2)),
      randomInt_(headless::Chance().Below(MaxInt)),
      specificInt_(headless::Chance().Below(MaxInt)) {}

Identifier GfxPureCreaturePrototypeCrossResult::MoveToNextSpecificResult() {
    // Goes round in a circle: after 9 comes 0.
    specificInt_ = (specificInt_ + 1) % MaxInt;
    return SpecificResult();
}

Identifier GfxPureCreaturePrototypeCrossResult::MoveToPreviousSpecificResult() {
    // Adds MaxInt before subtracting so that the sum is never negative: 0 becomes 9, and 3 becomes
    // 2.
    specificInt_ = (specificInt_ + MaxInt - 1) % MaxInt;
    return SpecificResult();
}

Identifier GfxPureCreaturePrototypeCrossResult::MoveToNextRandomResult() {
    // May draw the number it already had, so the result can stay the same. The specific result is
    // not touched.
    randomInt_ = headless::Chance().Below(MaxInt);
    return RandomResult();
}

} // namespace kt7
