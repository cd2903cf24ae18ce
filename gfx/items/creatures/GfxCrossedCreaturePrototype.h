#pragma once

#include "gfx/items/creatures/GfxCreaturePrototype.h"

#include <optional>

namespace kt7 {

struct CreaturePictureFile;

// The kind of a hybrid of two fish species. The merged species is generated when it is first needed.
class GfxCrossedCreaturePrototype final : public GfxCreaturePrototype, public virtual IGfxCrossedCreaturePrototype {
public:
    // Returns null unless the id consists of two known species and a seed.
    static std::shared_ptr<GfxCrossedCreaturePrototype> Create(GfxParameters& parameters, const kt7::Identifier& id);

    static kt7::Identifier CreateId(Shoalcore::FishData& parentA, Shoalcore::FishData& parentB, int32_t seed);

    GfxCrossedCreaturePrototype(GfxParameters& parameters, const kt7::Identifier& id, Shoalcore::FishData& parentA,
                                Shoalcore::FishData& parentB, int32_t seed);

    int32_t Seed() const { return seed_; }
    std::shared_ptr<kt7::Species> Species() override;
    MadeSprite MakePicture() override;
    void MakeFile(); // creates the picture's file in the background

    ILogicCreaturePrototypeBreedTypes BreedType() override { return ILogicCreaturePrototypeBreedTypes::Crossed; }
    kt7::Identifier ParentA() override;
    kt7::Identifier ParentB() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override;
    std::shared_ptr<const IString> GetPartialLink(const IUIContext&, ExternalLinkTypes) override { return nullptr; }
    using GfxCreaturePrototype::Get2DThumbnailInfo;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

private:
    CreaturePictureFile File(bool mayWrite);

    Shoalcore::FishData &parentA_, &parentB_;
    const int32_t seed_;
    const std::shared_ptr<const IString> fixedName_; // letters of both parents and the variant's number
    std::optional<KeptPhrase> nameToBreed_; // the name of a hybrid that a mission asks for; replaces fixedName_
    std::shared_ptr<kt7::Species> species_;
    bool isMerged_ = false;         // true after the first attempt, even if it failed
    bool persistsThumbnail_ = true; // the picture is saved to a file
};

// The possible hybrids of two species: a random one, and one that the player selects by stepping through them.
class GfxCreaturePrototypeCrossResult final : public ICrossableGfxCreaturePrototypeIGfxCreaturePrototypeCrossResult {
public:
    GfxCreaturePrototypeCrossResult(Shoalcore::FishData& fishData1, Shoalcore::FishData& fishData2);

    Identifier RandomResult() override { return Of(randomInt_); }
    SimpleMonetaryValueStructBased BasePriceRandomResult() override;
    Identifier SpecificResult() override { return Of(specificInt_); }
    int32_t SpecificResultCount() override { return versionCount_; }
    bool HasNextSpecificResultShouldAlwaysBeTrue() override { return versionCount_ > 1; }
    bool HasPreviousSpecificResultShouldAlwaysBeTrue() override { return versionCount_ > 1; }
    Identifier MoveToNextSpecificResult() override;
    Identifier MoveToPreviousSpecificResult() override;
    Identifier MoveToNextRandomResult() override;
    SimpleMonetaryValueStructBased BasePriceAnySpecificResult() override;

private:
    Identifier Of(int32_t variant) const;

    Shoalcore::FishData &fishData1_, &fishData2_;
    const int32_t versionCount_;
    int32_t randomInt_, specificInt_;
};

} // namespace kt7
