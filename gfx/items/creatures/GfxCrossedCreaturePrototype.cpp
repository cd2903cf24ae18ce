/*
 * Turns a pair of fish species and a seed into a hybrid creature, and steps through the variants
 * that such a pair can have. A cross result holds two variant numbers, one random and one
 * selected, and encodes either as an id in which the number is the seed. Create decodes such an id
 * into parents and seed again. The prototype merges the parents when its species is first asked
 * for, and its pictures are made from that species.
 */
#include "gfx/items/creatures/GfxCrossedCreaturePrototype.h"

#include "core/callbacks/Guard.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "engine/species/crossbreeding/MixData.h"
#include "game/balance/Prices.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/Conversions.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "gfx/pictures/CreaturePictures.h"
#include "gfx/pictures/IPictures.h"
#include "gfx/pictures/PictureFiles.h"
#include "platform/base/Log.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

namespace kt7 {

using Shoalcore::FishData;

namespace {

// Called while the base class is constructed, so it takes the parents as arguments: parentA_ and
// parentB_ aren't set yet.
std::optional<Shoalcore::KT7CreatureData> BalanceOf(const FishData& parentA, const FishData& parentB) {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    return items ? items->GetMergedKT7CreatureData(&parentA, &parentB) : std::nullopt;
}

// Returns the name of a hybrid that a mission asks for; none for all other hybrids.
std::optional<KeptPhrase> NameToBreed(const FishData& parentA, const FishData& parentB, int32_t seed) {
    auto* const library = Shoalcore::Single<Shoalcore::CrossbreedLibrary>();
    if (!library) return {};
    // Parents are compared by address and in order. An entry matches only if its parents are in
    // the same order as those of the prototype, which Create has sorted.
    for (const Shoalcore::CrossbreedData* const wanted : library->crossbreedData())
        if (wanted->parentA == &parentA && wanted->parentB == &parentB && wanted->seed == seed)
            return KeptPhrase(GfxCreaturePrototype::GetNameKey(Identifier(wanted->Name)));
    return {};
}

int32_t DrawVariant(int32_t count) { return platform::World::Now().Chance().Below(count); }

} // namespace

std::shared_ptr<GfxCrossedCreaturePrototype> GfxCrossedCreaturePrototype::Create(GfxParameters& parameters,
                                                                                 const kt7::Identifier& id) {
    auto parents = Shoalcore::DecodeMergeParents(id.Id());
    if (!parents) return nullptr;
    // Gives parentA_ and parentB_ the same order even if an id names them the other way round. The
    // fixed name and the search in NameToBreed depend on that order.
    Shoalcore::SortFishData(parents->a, parents->b);
    return std::make_shared<GfxCrossedCreaturePrototype>(parameters, id, *parents->a, *parents->b, parents->seed);
}

kt7::Identifier GfxCrossedCreaturePrototype::CreateId(FishData& parentA, FishData& parentB, int32_t seed) {
    FishData *a = &parentA, *b = &parentB; // copies, as EncodeMergeIdentifier may swap them
    return kt7::Identifier(Shoalcore::EncodeMergeIdentifier(a, b, seed));
}

// The water types are flags, so the hybrid gets those of both parents. The fixed name joins the
// parents' letters and the seed: "Ab", "Cd" and 7 become "AbCd7".
GfxCrossedCreaturePrototype::GfxCrossedCreaturePrototype(GfxParameters& parameters, const kt7::Identifier& id,
                                                         FishData& parentA, FishData& parentB, int32_t seed)
    : GfxCreaturePrototype(parameters, id, ILogicCreaturePrototypeTypes::Fish,
                           WaterTypes2Gfx(parentA.waterType | parentB.waterType), BalanceOf(parentA, parentB),
                           "crea.sc.Crossbreed"),
      parentA_(parentA),
      parentB_(parentB),
      seed_(seed),
      fixedName_(AsDirectString(parentA.xBreedId + parentB.xBreedId + std::to_string(seed))),
      nameToBreed_(NameToBreed(parentA, parentB, seed)) {}

kt7::Identifier GfxCrossedCreaturePrototype::ParentA() { return kt7::Identifier(parentA_.Name); }
kt7::Identifier GfxCrossedCreaturePrototype::ParentB() { return kt7::Identifier(parentB_.Name); }

std::shared_ptr<const IString> GfxCrossedCreaturePrototype::GetFixedName(const IUIContext& uiContext) {
    return nameToBreed_ ? nameToBreed_->Get(uiContext) : fixedName_;
}

std::shared_ptr<kt7::Species> GfxCrossedCreaturePrototype::Species() {
    // The flag is set before the merge, so after a failure later calls return null at once instead
    // of merging again.
    if (!std::exchange(isMerged_, true))
        Guarded("a crossbreed", [&] {
            const Shoalcore::MergedByCode merged = Shoalcore::MergeByCode(parentA_, parentB_, seed_);
            // A different seed is only logged; the merged species is used all the same.
            if (merged.seed != seed_)
                platform::Log(platform::LogLevel::Error, fmt::format("Cross Error: {}!={}", seed_, merged.seed));
            if (merged.species) species_ = std::make_shared<FishSpecies>(merged.species);
        });
    return species_;
}

std::shared_ptr<I2DThumbnailInfo> GfxCrossedCreaturePrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    // MakePicture reads this flag later, so the last request other than Large decides. Standard
    // followed by Large still saves the picture.
    if (useCase != Get2DThumbnailInfoUseCases::Large)
        persistsThumbnail_ = useCase == Get2DThumbnailInfoUseCases::Standard;
    return GfxCreaturePrototype::Get2DThumbnailInfo(useCase);
}

// Passes a function instead of the textures, so the storage is looked up only when that function
// is called.
CreaturePictureFile GfxCrossedCreaturePrototype::File(bool mayWrite) {
    return {Fn(this, [this] { return Parameters().GetStorageTextures(); }), MakeThumbId(Identifier()), mayWrite};
}

MadeSprite GfxCrossedCreaturePrototype::MakePicture() {
    return MakeCreatureSprite(Species(), {}, File(persistsThumbnail_));
}

// Always allows writing, whatever persistsThumbnail_ says.
void GfxCrossedCreaturePrototype::MakeFile() { MakeCreatureFile(Species(), File(true)); }

// The count must be declared before the two numbers, since members are initialised in the order of
// their declaration and both draws need it.
GfxCreaturePrototypeCrossResult::GfxCreaturePrototypeCrossResult(FishData& fishData1, FishData& fishData2)
    : fishData1_(fishData1),
      fishData2_(fishData2),
      versionCount_(Shoalcore::MixData::VariantCount(fishData1, fishData2)),
      randomInt_(DrawVariant(versionCount_)),
      specificInt_(DrawVariant(versionCount_)) {}

Identifier GfxCreaturePrototypeCrossResult::Of(int32_t variant) const {
    return GfxCrossedCreaturePrototype::CreateId(fishData1_, fishData2_, variant);
}

SimpleMonetaryValueStructBased GfxCreaturePrototypeCrossResult::BasePriceRandomResult() { return Prices::AnyHybrid(); }
SimpleMonetaryValueStructBased GfxCreaturePrototypeCrossResult::BasePriceAnySpecificResult() {
    return Prices::ChosenHybrid();
}

Identifier GfxCreaturePrototypeCrossResult::MoveToNextSpecificResult() {
    // Wraps around at the end: with 4 variants, 3 is followed by 0.
    if (++specificInt_ >= versionCount_) specificInt_ = 0;
    return SpecificResult();
}

Identifier GfxCreaturePrototypeCrossResult::MoveToPreviousSpecificResult() {
    // Wraps around at the start: with 4 variants, 0 is preceded by 3. The maximum keeps the number
    // at 0 instead of -1 if there are no variants.
    if (--specificInt_ < 0) specificInt_ = std::max(versionCount_ - 1, 0);
    return SpecificResult();
}

// May draw the same variant again. The selected variant stays as it is.
Identifier GfxCreaturePrototypeCrossResult::MoveToNextRandomResult() {
    randomInt_ = DrawVariant(versionCount_);
    return RandomResult();
}

} // namespace kt7
