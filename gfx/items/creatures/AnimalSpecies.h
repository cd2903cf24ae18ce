#pragma once

#include "gfx/items/creatures/Species.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace BigFishEngine {
class BigFish;
struct BigFishData;
} // namespace BigFishEngine

namespace kt7 {

// Returns the ids of all species of this type; none for fish.
std::vector<std::string> GetAnimalSpeciesIds(ILogicCreaturePrototypeTypes type);
std::shared_ptr<Species> FindAnimalSpecies(ILogicCreaturePrototypeTypes type, const std::string& id);

// Sharks, whales and other large animals of the deep ocean. They don't implement ICreature, so CreateBody always
// returns null.
class BigFishSpecies final : public Species {
public:
    explicit BigFishSpecies(const BigFishEngine::BigFishData& data) : data_(data) {}

    // Creates the animal, perhaps later, and passes it to `taken`, or null if that failed. If `taken` returns false,
    // the animal is destroyed.
    void CreateBigFish(Shoalcore::IAquarium& sea, std::function<bool(BigFishEngine::BigFish*)> taken) const;

    ILogicCreaturePrototypeSizeClasses SizeClass() const override { return ILogicCreaturePrototypeSizeClasses::Large; }
    FloatRange SizeRange() const override;
    MultipleWaterTypes WaterTypes() const override { return MultipleWaterTypes::Salt; }
    const std::string& Link(ExternalLinkTypes type) const override;
    const platform::Record& Definition() const override;
    platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook& look) override;
    const std::string& Fingerprint() override;
    const SkinColors* Colors() override { return nullptr; }
    bool HasTextures() const override { return true; }
    Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium&, float, const std::optional<Shoalcore::RecolorData>&,
                                     Shoalcore::LoadTicket&, Action<Shoalcore::ICreature&>) override {
        return nullptr;
    }

private:
    const BigFishEngine::BigFishData& data_;
    std::string fingerprint_;
};

} // namespace kt7
