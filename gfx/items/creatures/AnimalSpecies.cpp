/*
 * Turns the engine's records of crabs, tetrapods, jellyfish and big fish into Species objects that
 * the game can ask for sizes, waters, links, pictures and bodies. FindAnimalSpecies looks up the
 * record and wraps it, in the template AnimalSpecies for the first three types and in
 * BigFishSpecies for big fish. Both keep a reference to the record, so it must outlive them.
 * Bodies are created through libraries of the current world and may be handed over later, through
 * a callback.
 */
#include "gfx/items/creatures/AnimalSpecies.h"

#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/others/ShcAnimal.h"
#include "gfx/items/Conversions.h"
#include "platform/drawing/Renderer.h"

namespace kt7 {

using namespace platform;

namespace {

template <class Library>
Library* LibraryOf() {
    return World::Now().Single<Library>();
}

// What the game needs to know about a species, derived from the engine's record.
struct Measures {
    ILogicCreaturePrototypeSizeClasses SizeClass;
    float Size; // cm, of an adult; for jellyfish, the radius
    MultipleWaterTypes Waters;
    float ScaleInNurseries;
    Vector3 PictureTurned; // rotation of the animal in its picture, in degrees
};

// The nursery scale is the inverse of the size, so that size times scale is 1: a crab of 4 cm gets
// 0.25.
Measures MeasuresOf(const CrabEngine::CrabData& crab) {
    return {ILogicCreaturePrototypeSizeClasses::Medium,
            crab.size,
            WaterTypes2Gfx(crab.waterType),
            1 / crab.size,
            {30, 230, 30}};
}
// Small species are raised to Medium. The nursery scale brings adults to 3.8 cm: 19 cm gives 0.2.
Measures MeasuresOf(const TetrapodEngine::TetrapodData& tetrapod) {
    const auto sizeClass = std::max(GetSizeClass(tetrapod.size), ILogicCreaturePrototypeSizeClasses::Medium);
    const auto water = static_cast<Shoalcore::WaterType>(tetrapod.waterType);
    return {sizeClass, tetrapod.size, WaterTypes2Gfx(water), 3.8f / tetrapod.size, {30, 235, 30}};
}
// Size class, water and nursery scale are the same for all jellyfish; the record gives only the
// radius.
Measures MeasuresOf(const JellyEngine::JellyData& jelly) {
    return {ILogicCreaturePrototypeSizeClasses::Medium, jelly.radius, MultipleWaterTypes::Jelly, 0.1f, {-70, -155, 0}};
}

template <class Data>
const std::string& LinkOf(const Data& data, ExternalLinkTypes type) {
    // Wikipedia shares the last return with values not listed here, so each path returns a string.
    switch (type) {
    case ExternalLinkTypes::Fishbase: return data.linkFishbaseId;
    case ExternalLinkTypes::Fishipedia: return data.linkFishipediaId;
    case ExternalLinkTypes::Wikipedia: break;
    }
    return data.linkWikipediaId;
}

// A species of crab, newt, turtle or jellyfish. An `Adapter` lets the fish engine treat such an animal as a creature of
// the tank.
template <class Data, class Library, class Adapter>
class AnimalSpecies final : public Species {
public:
    explicit AnimalSpecies(const Data& data) : data_(data), measures_(MeasuresOf(data)) {}

    ILogicCreaturePrototypeSizeClasses SizeClass() const override { return measures_.SizeClass; }
    // Starts at half the adult size, as GfxCreature::GrowthScale starts at 0.5.
    FloatRange SizeRange() const override { return {measures_.Size / 2, measures_.Size}; }
    MultipleWaterTypes WaterTypes() const override { return measures_.Waters; }
    const std::string& Link(ExternalLinkTypes type) const override { return LinkOf(data_, type); }
    const platform::Record& Definition() const override { return data_; }
    float ScaleInNurseries() const override { return measures_.ScaleInNurseries; }

    // Builds the animal at once, in an adapter that belongs to no tank, as the picture must be
    // returned by this call. Null if the world has no such library or creation fails.
    Ref<Texture2D> Draw(const Shoalcore::ThumbnailLook& look) override {
        auto* const library = LibraryOf<Library>();
        auto* const made = library ? library->CreateCreatureSync(data_) : nullptr;
        if (!made) return nullptr;
        Adapter& adapter = Adapter::Create(nullptr);
        adapter.InitAfterLoad(*made, 1);
        return Shoalcore::ComputeCreatureThumbnail(adapter, FromEuler(measures_.PictureTurned), nullptr, look);
    }

    const std::string& Fingerprint() override {
        // Computed at the first call and then kept, so later changes of the record don't show in
        // it.
        if (fingerprint_.empty()) fingerprint_ = FingerprintOf(data_);
        return fingerprint_;
    }

    bool HasTextures() const override { return true; } // loading them doesn't hold up a frame

    // Returns the adapter at once, perhaps before the animal exists; the callback fills it later.
    // Size and colours are ignored here: GfxCreature scales the body itself and recolours it in
    // OnBodyLoaded.
    Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium& tank, float, const std::optional<Shoalcore::RecolorData>&,
                                     Shoalcore::LoadTicket& ticket, Action<Shoalcore::ICreature&> loaded) override {
        auto* const library = LibraryOf<Library>();
        if (!library) return nullptr;
        Adapter& adapter = Adapter::Create(&tank);
        // Shared, because a std::function must be copyable and the ticket is moved. From here on
        // the callback finishes it, not the caller.
        const auto kept = std::make_shared<Shoalcore::LoadTicket>(std::move(ticket));
        library->CreateCreature(data_, adapter, [&adapter, kept, loaded](auto* made) {
            if (made) {
                // Must come before `loaded`, which applies colours, egg state and sickness to the
                // adapter.
                adapter.InitAfterLoad(*made, 1);
                loaded(adapter);
            }
            // Reached also when creation failed, so that the load doesn't stay pending.
            kept->Done();
            return true;
        });
        return &adapter;
    }

private:
    const Data& data_;
    const Measures measures_;
    std::string fingerprint_;
};

template <class Data, class Library, class Adapter>
std::shared_ptr<Species> Make(const Data* data) {
    // A record that wasn't found gives null instead of a species.
    return data ? std::make_shared<AnimalSpecies<Data, Library, Adapter>>(*data) : nullptr;
}

template <class Data>
std::vector<std::string> IdsOf() {
    std::vector<std::string> ids;
    for (const Data* const species : Shoalcore::CatalogueOf<Data>()) ids.push_back(species->Name);
    return ids;
}

} // namespace

std::vector<std::string> GetAnimalSpeciesIds(ILogicCreaturePrototypeTypes type) {
    switch (type) {
    case ILogicCreaturePrototypeTypes::BigFish: return IdsOf<BigFishEngine::BigFishData>();
    case ILogicCreaturePrototypeTypes::Crab: return IdsOf<CrabEngine::CrabData>();
    case ILogicCreaturePrototypeTypes::Tetrapod: return IdsOf<TetrapodEngine::TetrapodData>();
    case ILogicCreaturePrototypeTypes::Jelly: return IdsOf<JellyEngine::JellyData>();
    default: return {};
    }
}

// Each call makes a new object with an empty fingerprint, so callers that ask often should keep
// the result.
std::shared_ptr<Species> FindAnimalSpecies(ILogicCreaturePrototypeTypes type, const std::string& id) {
    Content& files = World::Now().Content();
    switch (type) {
    case ILogicCreaturePrototypeTypes::BigFish: {
        const auto* const data = files.Find<BigFishEngine::BigFishData>(id);
        return data ? std::make_shared<BigFishSpecies>(*data) : nullptr;
    }
    case ILogicCreaturePrototypeTypes::Crab:
        return Make<CrabEngine::CrabData, CrabEngine::CrabLibrary, Shoalcore::ShcCrab>(
            files.Find<CrabEngine::CrabData>(id));
    case ILogicCreaturePrototypeTypes::Tetrapod:
        return Make<TetrapodEngine::TetrapodData, TetrapodEngine::TetrapodLibrary, Shoalcore::ShcTetrapod>(
            files.Find<TetrapodEngine::TetrapodData>(id));
    case ILogicCreaturePrototypeTypes::Jelly:
        return Make<JellyEngine::JellyData, JellyEngine::JellyLibrary, Shoalcore::ShcJelly>(
            files.Find<JellyEngine::JellyData>(id));
    default: return nullptr;
    }
}

// Sizes in records of big fish are multiplied by 100 to get centimetres: 1.5 becomes 150.
FloatRange BigFishSpecies::SizeRange() const { return {data_.minSize * 100, data_.maxSize * 100}; }
const std::string& BigFishSpecies::Link(ExternalLinkTypes type) const { return LinkOf(data_, type); }
const platform::Record& BigFishSpecies::Definition() const { return data_; }

const std::string& BigFishSpecies::Fingerprint() {
    if (fingerprint_.empty()) fingerprint_ = FingerprintOf(data_);
    return fingerprint_;
}

Ref<Texture2D> BigFishSpecies::Draw(const Shoalcore::ThumbnailLook& look) {
    auto* const library = LibraryOf<BigFishEngine::BigFishLibrary>();
    BigFishEngine::BigFish* const made = library ? library->CreateCreatureSync(data_) : nullptr;
    if (!made) return nullptr;
    // Drawn from the side; rays, which are flat, more from above.
    const Quaternion turned = data_.fishClass == BigFishEngine::BigFishClass::Ray
                                  ? FromEuler(-40, 0, 0) * FromEuler(0, -120, 0)
                                  : FromEuler(10, -120, 0);
    // Passes the object and its renderer, since a big fish is no ICreature and can't go through
    // ComputeCreatureThumbnail.
    return Shoalcore::ComputeAnimalThumbnail(made->Owner(), made->renderer(), turned, look);
}

void BigFishSpecies::CreateBigFish(Shoalcore::IAquarium& sea,
                                   std::function<bool(BigFishEngine::BigFish*)> taken) const {
    auto* const library = LibraryOf<BigFishEngine::BigFishLibrary>();
    if (!library) {
        // `taken` must be called on failure too: GfxCreature::EnterSea finishes its load ticket
        // there.
        taken(nullptr);
        return;
    }
    library->CreateCreature(data_, sea, std::move(taken));
}

} // namespace kt7
