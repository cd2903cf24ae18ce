/*
 * Fills the catalogue from small tables and looks kinds up in it. The constructor numbers the rows
 * of each table to form identifiers such as "cpd1", then groups the stickers into packs, and
 * finally creates one prototype for each type of container. Pure creatures are looked up among the
 * objects made there, while a crossed creature is built anew from the parents and the seed in its
 * identifier. The derived catalogues create the games and pass themselves along, so a catalogue
 * must outlive its games.
 */
#include "game/headless/GfxGamePrototypeDummy.h"

#include "contracts/containers/MiniGameTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/containers/StorageTypes.h"
#include "game/headless/GfxContainerPrototypeDummies.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/GfxGameDummy.h"
#include "game/headless/GfxItemPrototypeDummies.h"

#include <charconv>
#include <string>
#include <string_view>

namespace kt7 {

namespace {

// The source has a default, so that the table below names it only where it differs from Standard.
struct PureCreature {
    ILogicCreaturePrototypeTypes Type;
    ILogicSourcedSources Source = ILogicSourcedSources::Standard;
};

// The position decides the identifier: the first row becomes "cpd1" and the three Discovery rows
// "cpd3" to "cpd5". Add new kinds at the end, since a row inserted earlier renumbers the ones
// after it, while the missions in GfxGameDummy.cpp name their creatures by fixed identifiers.
constexpr PureCreature Creatures[] = {
    {ILogicCreaturePrototypeTypes::Tetrapod},
    {ILogicCreaturePrototypeTypes::Fish},
    {ILogicCreaturePrototypeTypes::Fish, ILogicSourcedSources::Discovery},
    {ILogicCreaturePrototypeTypes::Fish, ILogicSourcedSources::Discovery},
    {ILogicCreaturePrototypeTypes::Fish, ILogicSourcedSources::Discovery},
    {ILogicCreaturePrototypeTypes::BigFish},
    {ILogicCreaturePrototypeTypes::Fish},
    {ILogicCreaturePrototypeTypes::Crab},
    {ILogicCreaturePrototypeTypes::BigFish},
    {ILogicCreaturePrototypeTypes::Jelly},
};

// Numbered by position too, from "dpd1" to "dpd10". Types may repeat, as each row is a kind of its
// own: "dpd2", "dpd4" and "dpd10" are all rocks.
constexpr ILogicDecorationPrototypeTypes Decorations[] = {
    ILogicDecorationPrototypeTypes::Plant, ILogicDecorationPrototypeTypes::Rock,  ILogicDecorationPrototypeTypes::Plant,
    ILogicDecorationPrototypeTypes::Rock,  ILogicDecorationPrototypeTypes::Plant, ILogicDecorationPrototypeTypes::Wood,
    ILogicDecorationPrototypeTypes::Shell, ILogicDecorationPrototypeTypes::Misc,  ILogicDecorationPrototypeTypes::Coral,
    ILogicDecorationPrototypeTypes::Rock,
};

// Thirteen rows, "bpd1" to "bpd13". The two custom types are "bpd11" and "bpd13".
constexpr ILogicBackgroundPrototypeTypes Backgrounds[] = {
    ILogicBackgroundPrototypeTypes::InternalTexture,     ILogicBackgroundPrototypeTypes::Internal3D,
    ILogicBackgroundPrototypeTypes::ExternalTexture,     ILogicBackgroundPrototypeTypes::ColorGradient,
    ILogicBackgroundPrototypeTypes::ExternalTexture,     ILogicBackgroundPrototypeTypes::InternalTexture,
    ILogicBackgroundPrototypeTypes::InternalTexture,     ILogicBackgroundPrototypeTypes::ColorGradient,
    ILogicBackgroundPrototypeTypes::InternalTexture,     ILogicBackgroundPrototypeTypes::Internal3D,
    ILogicBackgroundPrototypeTypes::CustomColorGradient, ILogicBackgroundPrototypeTypes::SingleColor,
    ILogicBackgroundPrototypeTypes::CustomSingleColor,
};

// The numbers of the stickers in a pack, from First to Last, inclusive.
struct StickerPack {
    ILogicStickerPackPacks Pack;
    int First, Last;
};
// Together the packs cover stickers 1 to 10 without gaps or overlaps. The constructor doesn't
// check the ranges, so Last must not exceed the number of stickers it creates.
constexpr StickerPack StickerPacks[] = {
    {ILogicStickerPackPacks::DefaultNone, 1, 4}, {ILogicStickerPackPacks::Christmas, 5, 5},
    {ILogicStickerPackPacks::Easter, 6, 7},      {ILogicStickerPackPacks::Halloween, 8, 8},
    {ILogicStickerPackPacks::Pirate, 9, 10},
};

// Numbers aren't padded with zeros, so "cpd1" is also the beginning of "cpd10".
// GetCrossedCreaturePrototype has to cope with that.
Identifier Id(const char* family, int number) { return Identifier(family + std::to_string(number)); }

} // namespace

GfxGamePrototypeDummy::GfxGamePrototypeDummy(ConnectionToGfxDummy& connection) : connection_(connection) {
    // Counts from 1, because it is incremented before each use, and is reset for each table.
    int number = 0;
    for (const PureCreature& creature : Creatures)
        creatures_.Add(
            std::make_unique<GfxPureCreaturePrototypeDummy>(Id("cpd", ++number), creature.Type, creature.Source));
    number = 0;
    for (const ILogicDecorationPrototypeTypes type : Decorations)
        decorations_.Add(std::make_unique<GfxDecorationPrototypeDummy>(Id("dpd", ++number), type));
    number = 0;
    for (const ILogicBackgroundPrototypeTypes type : Backgrounds)
        backgrounds_.Add(std::make_unique<GfxBackgroundPrototypeDummy>(Id("bpd", ++number), type));
    for (number = 1; number <= 10; ++number) {
        stickers_.Add(std::make_unique<GfxStickerPrototypeDummy>(Id("stpd", number)));
        gravels_.Add(std::make_unique<GfxGravelPrototypeDummy>(Id("gpd", number)));
        scattereds_.Add(std::make_unique<GfxScatteredPrototypeDummy>(Id("spd", number)));
        // Only "lpd8" has a colour that can be customised; the other nine lights are of the plain
        // type.
        lights_.Add(std::make_unique<GfxLightPrototypeDummy>(Id("lpd", number),
                                                             number == 8 ? ILogicLightPrototypeTypes::CustomOneColor
                                                                         : ILogicLightPrototypeTypes::OneColor));
    }
    // This has to come after the loop above, as the packs point to stickers that must already
    // exist. The pointers don't own them: stickers_ does.
    const std::vector<IGfxStickerPrototype*> stickers = stickers_.All();
    // First is inclusive and counts from 1, hence the - 1, while the end iterator is exclusive and
    // takes Last unchanged. Easter, with 6 and 7, takes the positions 5 and 6, which are "stpd6"
    // and "stpd7".
    for (const StickerPack& pack : StickerPacks)
        stickerPacks_[pack.Pack] = std::make_unique<GfxStickerPackDummy>(
            pack.Pack,
            std::vector<IGfxStickerPrototype*>(stickers.begin() + pack.First - 1, stickers.begin() + pack.Last));

    // An entry for each value of the enum means that a lookup by type finds a prototype. The
    // prototypes receive this catalogue while it is still being built: the items are complete by
    // now, but the maps of containers are not.
    for (const auto type : platform::EnumValues<ILogicAquariumPrototypeAquariumTypes>())
        aquariums_[type] = std::make_unique<GfxAquariumPrototypeDummy>(*this);
    for (const auto type : platform::EnumValues<ILogicHabitatPrototypeHabitatTypes>())
        habitats_[type] = std::make_unique<GfxHabitatPrototypeDummy>(*this, type);
    for (const auto type : platform::EnumValues<ILogicNurseryPrototypeNurseryTypes>())
        nurseries_[type] = std::make_unique<GfxNurseryPrototypeDummy>(*this);
    for (const auto type : platform::EnumValues<ILogicStoragePrototypeStorageTypes>())
        storages_[type] = std::make_unique<GfxStoragePrototypeDummy>(*this);
    for (const auto type : platform::EnumValues<ILogicMiniGameContainerPrototypeMiniGameTypes>())
        miniGames_[type] = std::make_unique<GfxMiniGameContainerPrototypeDummy>(*this);
}

// Defined here, where the headers of the prototypes are included, so that the unique_ptr members
// can delete complete types.
GfxGamePrototypeDummy::~GfxGamePrototypeDummy() = default;

// Never returns an empty optional. Crossed doesn't prove that the creature exists: "cpd99" counts
// as crossed, yet GetCrossedCreaturePrototype returns null for it.
std::optional<ILogicCreaturePrototypeBreedTypes>
GfxGamePrototypeDummy::GetCreaturePrototypeBreedType(const Identifier& identifier) {
    return creatures_.Find(identifier) ? ILogicCreaturePrototypeBreedTypes::Pure
                                       : ILogicCreaturePrototypeBreedTypes::Crossed;
}

// Tries the pairs of pure kinds in catalogue order and takes the first whose joined identifiers
// begin the given one. "cpd3cpd27" matches "cpd3" and "cpd2", which leaves "7" as the seed. The
// first parent can't be mistaken, even if it is "cpd10", because the second one's letters must
// follow it directly. Returns null if no pair fits.
std::shared_ptr<IGfxCrossedCreaturePrototype>
GfxGamePrototypeDummy::GetCrossedCreaturePrototype(const Identifier& identifier) {
    // An identifier consists of both parents and the seed, such as "cpd2cpd105". If the second parent is "cpd10", this
    // finds "cpd1" instead; the seed is still right.
    for (IGfxPureCreaturePrototype* parentA : creatures_.All())
        for (IGfxPureCreaturePrototype* parentB : creatures_.All()) {
            const std::string parents = parentA->Identifier().Id() + parentB->Identifier().Id();
            if (!identifier.Id().starts_with(parents)) continue;
            const std::string_view rest = std::string_view(identifier.Id()).substr(parents.size());
            int32_t seed = 0;
            const auto read = std::from_chars(rest.data(), rest.data() + rest.size(), seed);
            // The whole rest must be a number. If it is empty, too large for 32 bits or followed
            // by other characters, the seed is 0 and the creature is still created, so "cpd1cpd2"
            // is accepted.
            if (read.ec != std::errc() || read.ptr != rest.data() + rest.size()) seed = 0;
            // A new object on each call, owned by the caller. Two lookups of the same identifier
            // therefore give different pointers; compare identifiers instead.
            return std::make_shared<GfxCrossedCreaturePrototypeDummy>(parentA->Identifier(), parentB->Identifier(),
                                                                      seed, ILogicSourcedSources::Standard);
        }
    return nullptr;
}

// Looks among the pure kinds first and tries to split the identifier only if that fails. The
// result is null if neither way works. A pure kind is valid only as long as the catalogue exists,
// whatever the shared_ptr suggests.
std::shared_ptr<IGfxCreaturePrototype> GfxGamePrototypeDummy::GetCreaturePrototype(const Identifier& identifier) {
    if (IGfxPureCreaturePrototype* pure = creatures_.Find(identifier))
        // This pointer doesn't own the kind: the catalogue does.
        return std::shared_ptr<IGfxCreaturePrototype>(std::shared_ptr<void>(), pure);
    return GetCrossedCreaturePrototype(identifier);
}

// The logic object isn't used. The new game keeps a reference to this catalogue but doesn't keep
// it alive.
std::unique_ptr<IGfxGameReal> GfxGameRealPrototypeDummy::CreateGame(ILogicGameReal&, std::span<const uint8_t> data) {
    return std::make_unique<GfxGameRealDummy>(*this, data);
}

int32_t GfxGameRealPrototypeDummy::GetLevel(IGfxGameRealPrototypeSpecialLevelFeatures specialLevelFeature) {
    using Features = IGfxGameRealPrototypeSpecialLevelFeatures;
    // There is no default label, so compilers can warn when a new feature has no case here.
    switch (specialLevelFeature) {
    case Features::Axolotl: return 20;
    case Features::Crab: return 10;
    case Features::Turtle: return 30;
    case Features::Shark: return 40;
    case Features::Saurus: return 90;
    case Features::LevelCap: return 150;
    case Features::Megalodon: return 91;
    case Features::Dolphin:
    case Features::Whale:
    case Features::Piranha: return 15;
    case Features::SpecialFishA: return 95;
    case Features::SpecialFishB: return 96;
    }
    // Reached only by a value without a case, which is then available from the first level.
    return 1;
}

std::unique_ptr<IGfxGameSandbox> GfxGameSandboxPrototypeDummy::CreateGame(ILogicGameSandbox&,
                                                                          std::span<const uint8_t> data) {
    return std::make_unique<GfxGameSandboxDummy>(*this, data);
}

} // namespace kt7
