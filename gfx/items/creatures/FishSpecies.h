/*
 * Declares the species class for fish, which wraps one engine record, shares its ownership and
 * caches a fingerprint of it.
 */
#pragma once

#include "gfx/items/creatures/Species.h"

#include <memory>

namespace kt7 {

class FishSpecies final : public Species {
public:
    explicit FishSpecies(std::shared_ptr<Shoalcore::FishData> fishData);
    ~FishSpecies() override;

    // Not const: changes reach everyone who shares the record. The reference is valid as long as
    // some owner keeps it.
    Shoalcore::FishData& fishData() const { return *fishData_; }

    ILogicCreaturePrototypeSizeClasses SizeClass() const override;
    FloatRange SizeRange() const override;
    MultipleWaterTypes WaterTypes() const override;
    const std::string& Link(ExternalLinkTypes type) const override;
    const platform::Record& Definition() const override;
    std::shared_ptr<const void> PrepareDraw() override;
    platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook& look) override;
    const std::string& Fingerprint() override;
    bool HasTextures() const override;
    Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium& tank, float sizeInCm,
                                     const std::optional<Shoalcore::RecolorData>& colors, Shoalcore::LoadTicket& ticket,
                                     Action<Shoalcore::ICreature&> loaded) override;

private:
    // Must not be null, as the methods use it unchecked.
    std::shared_ptr<Shoalcore::FishData> fishData_;
    // Empty until Fingerprint is first called.
    std::string fingerprint_;
};

} // namespace kt7
