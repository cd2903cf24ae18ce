/*
 * Answers for one species of fish out of its shared engine record, and leaves skins, textures and
 * bodies to the ShcManager. Without a manager there is no prepared skin or body, and HasTextures
 * returns false. Unlike the species with adapters in AnimalSpecies.cpp, CreateBody reports the
 * body only by returning it, not through the callback.
 */
#include "gfx/items/creatures/FishSpecies.h"

#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "gfx/items/Conversions.h"

namespace kt7 {

using Shoalcore::FishData;
using Shoalcore::Single;

FishSpecies::FishSpecies(std::shared_ptr<FishData> fishData) : fishData_(std::move(fishData)) {}
FishSpecies::~FishSpecies() = default;

ILogicCreaturePrototypeSizeClasses FishSpecies::SizeClass() const { return GetSizeClass(fishData_->realSizeInCm); }
FloatRange FishSpecies::SizeRange() const { return GetSizeRange(fishData_->realSizeInCm); }
MultipleWaterTypes FishSpecies::WaterTypes() const { return WaterTypes2Gfx(fishData_->waterType); }

const platform::Record& FishSpecies::Definition() const { return *fishData_; }

const std::string& FishSpecies::Link(ExternalLinkTypes type) const {
    switch (type) {
    case ExternalLinkTypes::Fishbase: return fishData_->linkFishbaseId;
    case ExternalLinkTypes::Fishipedia: return fishData_->linkFishipediaId;
    case ExternalLinkTypes::Wikipedia: break;
    }
    return fishData_->linkWikipediaId;
}

// The result hides the type of the skin, so callers can hold it without knowing the engine.
std::shared_ptr<const void> FishSpecies::PrepareDraw() {
    auto* const manager = Single<Shoalcore::ShcManager>();
    return manager ? manager->PaintSkin(*fishData_) : nullptr;
}

platform::Ref<platform::Texture2D> FishSpecies::Draw(const Shoalcore::ThumbnailLook& look) {
    return Shoalcore::ComputeCreatureThumbnail(*fishData_, nullptr, look);
}

const std::string& FishSpecies::Fingerprint() {
    // The early return also keeps PrepareAfterLoad from running again through this method.
    if (!fingerprint_.empty()) return fingerprint_;
    // Changes the record, as building the first fish does: the fingerprint must not depend on which comes first.
    fishData_->PrepareAfterLoad();
    return fingerprint_ = FingerprintOf(*fishData_);
}

// GfxCreature::Enter asks this before CreateBody, since creating a body can fill the cache.
bool FishSpecies::HasTextures() const {
    auto* const manager = Single<Shoalcore::ShcManager>();
    return manager && manager->IsTextureGroupCached(*fishData_, 0);
}

// The ticket stays with the caller, who finishes it, and the colours go straight to the manager
// instead of waiting for OnBodyLoaded.
Shoalcore::ICreature* FishSpecies::CreateBody(Shoalcore::IAquarium& tank, float sizeInCm,
                                              const std::optional<Shoalcore::RecolorData>& colors,
                                              Shoalcore::LoadTicket&, Action<Shoalcore::ICreature&>) {
    auto* const manager = Single<Shoalcore::ShcManager>();
    return manager ? manager->CreateCreature(fishData_.get(), &tank, 0, sizeInCm, colors) : nullptr;
}

} // namespace kt7
