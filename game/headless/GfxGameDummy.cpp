/*
 * Builds a new dummy for each container, creature or item the game logic asks for, and supplies
 * fixed rewards, missions and thumbnails. The creation methods hand the given bytes straight to
 * the dummy's constructor and return a unique_ptr, so the caller owns the result. Dummies that
 * need the connection get it through the catalogue, which the game only refers to and which must
 * therefore outlive it. The thumbnails are the one thing that changes after construction: each is
 * made on first request and then kept. MakeHeadlessCareer puts connection, catalogue and game into
 * one object, so that they live and die together.
 */
#include "game/headless/GfxGameDummy.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/missions/ICreatureMissions.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/values/BigInt.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerDummies.h"
#include "game/headless/GfxCreatureDummy.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/GfxItemDummies.h"
#include "game/headless/HeadlessValues.h"

#include <iterator>

namespace kt7 {

// The bytes are copied, so the caller's buffer may go away after this call. The catalogue is kept
// by reference and must stay alive as long as the game.
GfxGameDummy::GfxGameDummy(GfxGamePrototypeDummy& catalogue, std::span<const uint8_t> data)
    : catalogue_(catalogue), data_(data.begin(), data.end()) {}

std::unique_ptr<IGfxBackground> GfxGameDummy::CreateNewBackground(ILogicBackground& logicBackground,
                                                                  std::span<const uint8_t> gfxData,
                                                                  std::span<const uint8_t> gfxVariantData) {
    return std::make_unique<GfxBackgroundDummy>(logicBackground, gfxData, gfxVariantData);
}

std::unique_ptr<IGfxLight> GfxGameDummy::CreateNewLight(ILogicLight& logicLight, std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxLightDummy>(logicLight, gfxData);
}

std::unique_ptr<IGfxScattered> GfxGameDummy::CreateNewScattered(ILogicScattered& logicScattered,
                                                                std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxScatteredDummy>(logicScattered, gfxData);
}

// Creatures, decorations and the containers also get the catalogue's connection, whereas
// backgrounds, lights, scattered items and gravel do without it.
std::unique_ptr<IGfxCreature> GfxGameDummy::CreateNewCreature(ILogicCreature& logicCreature,
                                                              std::span<const uint8_t> gfxData,
                                                              std::span<const uint8_t> gfxPersonalizationData) {
    return std::make_unique<GfxCreatureDummy>(catalogue_.Connection(), logicCreature, gfxData, gfxPersonalizationData);
}

std::unique_ptr<IGfxDecoration> GfxGameDummy::CreateNewDecoration(ILogicDecoration& logicDecoration,
                                                                  std::span<const uint8_t> gfxData,
                                                                  std::span<const uint8_t> gfxVariantData) {
    return std::make_unique<GfxDecorationDummy>(catalogue_.Connection(), logicDecoration, gfxData, gfxVariantData);
}

std::unique_ptr<IGfxGravel> GfxGameDummy::CreateNewGravel(ILogicGravel& logicGravel, std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxGravelDummy>(logicGravel, gfxData);
}

std::unique_ptr<IGfxAquarium> GfxGameDummy::CreateNewAquarium(ILogicAquarium& logicAquarium,
                                                              std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxAquariumDummy>(catalogue_.Connection(), logicAquarium, gfxData);
}

// The logic object is not passed on here, unlike in the other creation methods: a storage dummy
// works from the connection and its bytes alone.
std::unique_ptr<IGfxStorage> GfxGameDummy::CreateNewStorage(ILogicStorage&, std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxStorageDummy>(catalogue_.Connection(), gfxData);
}

std::unique_ptr<IGfxHabitat> GfxGameDummy::CreateNewHabitat(ILogicHabitat& logicHabitat,
                                                            std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxHabitatDummy>(catalogue_.Connection(), logicHabitat, gfxData);
}

std::unique_ptr<IGfxMiniGameContainer> GfxGameDummy::CreateNewMiniGameContainer(ILogicMiniGameContainer& logicMinigame,
                                                                                std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxMiniGameContainerDummy>(catalogue_.Connection(), logicMinigame, gfxData);
}

std::unique_ptr<IGfxNursery> GfxGameDummy::CreateNewNursery(ILogicNursery& logicNursery,
                                                            std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxNurseryDummy>(catalogue_.Connection(), logicNursery, gfxData);
}

// The use case has no influence on the result, so requests for the same thumbnail share one object
// whatever they are for. A thumbnail with the value 9, for example, gets the picture
// "test/thumbGravel1".
std::shared_ptr<I2DThumbnailInfo> GfxGameDummy::Get2DThumbnailInfo(IGfxGameThumbnails thumbnail,
                                                                   Get2DThumbnailInfoUseCases) {
    // The index is the value of `thumbnail`.
    static constexpr const char* Pictures[] = {"Deco",    "Fish1",     "Deco1",   "Deco2",   "Deco3",   "Fish0",
                                               "Fish2",   "Fish3",     "Fish",    "Gravel1", "Gravel2", "Habitat",
                                               "Light",   "Scattered", "Sticker", "Tank",    "Gravel2", "Tank",
                                               "Habitat", "Tank",      "Fish2",   "Tank",    "Fish",    "Deco"};
    // This must stay a reference: operator[] inserts an empty pointer for a new key, and the
    // assignment below then fills that map entry rather than a local copy.
    std::shared_ptr<I2DThumbnailInfo>& info = thumbnails_[thumbnail];
    if (!info) {
        // A negative value would turn into a huge index here, so the single upper bound check
        // below is enough to send it to "Deco2", like a value past the end of the table.
        const auto index = static_cast<size_t>(thumbnail);
        info = headless::MakeThumbnail("prefix for thumbnail: " + platform::EnumName(thumbnail),
                                       std::string("test/thumb") +
                                           (index < std::size(Pictures) ? Pictures[index] : "Deco2"));
    }
    return info;
}

SimpleMonetaryValueStructBased GfxGameDummy::DailyReward() { return headless::Diamonds(5); }

// Grows linearly: level 3 needs 300 points. The level is widened before the multiplication because
// 100 times a level above 21,474,836 no longer fits into 32 bits.
BigInt GfxGameRealDummy::GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) {
    return int64_t(levelOneBased) * 100;
}

// The reward is the same for every level, so the parameter is ignored.
std::vector<SimpleMonetaryValueStructBased> GfxGameRealDummy::GetRewardsLevelUp(int32_t) {
    return {headless::Diamonds(10), {Currencies::SkillPoint, 1}};
}

std::vector<CollectionMissionDefinition> GfxGameRealDummy::GetCollectionCreatures() {
    // The parents' order matters, because it becomes part of the identifier. These must be kinds
    // in the catalogue, or GetCrossedCreaturePrototype can't take the identifier apart again.
    const auto crossed = [](const char* parentA, const char* parentB, int32_t seed) {
        return GfxCrossedCreaturePrototypeDummy::MakeId(Identifier(parentA), Identifier(parentB), seed);
    };
    return {{crossed("cpd1", "cpd2", 5), headless::Diamonds(1)},
            {crossed("cpd1", "cpd2", 2), headless::Diamonds(2)},
            {crossed("cpd2", "cpd3", 5), headless::Diamonds(3)}};
}

// Lists each of the catalogue's ten pure kinds exactly once. The identifiers are written out, so a
// kind added to the catalogue doesn't turn up here by itself.
std::vector<DiscoveryMissionDefinition> GfxGameRealDummy::GetDiscoveryCreatures() {
    using Habitats = ILogicHabitatPrototypeHabitatTypes;
    std::vector<DiscoveryMissionDefinition> creatures = {
        {Identifier("cpd5"), headless::Diamonds(1), Habitats::Fresh_LakeMalawi},
        {Identifier("cpd4"), headless::Diamonds(2), Habitats::Reef_CentralPacific}};
    // The remaining eight kinds share one reward and one habitat type.
    for (const char* id : {"cpd3", "cpd1", "cpd2", "cpd6", "cpd7", "cpd8", "cpd9", "cpd10"})
        creatures.push_back({Identifier(id), headless::Diamonds(3), Habitats::Fresh_SoutheastAsia});
    return creatures;
}

std::shared_ptr<IGfxGameReal> MakeHeadlessCareer() {
    // The order of the members matters: each refers to the one before it, so they are constructed
    // from top to bottom and destroyed the other way round.
    struct Career {
        ConnectionToGfxDummy Connection;
        GfxGameRealPrototypeDummy Catalogue{Connection};
        GfxGameRealDummy Game{Catalogue, {}};
    };
    const auto career = std::make_shared<Career>();
    // This shared_ptr points to the game but shares ownership of the whole Career. As long as a
    // caller holds it, the connection and the catalogue stay alive too.
    return {career, &career->Game};
}

} // namespace kt7
