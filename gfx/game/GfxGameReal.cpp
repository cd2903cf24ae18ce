#include "gfx/game/GfxGameReal.h"

#include "contracts/game/ILogicGame.h"
#include "contracts/missions/MissionTypes.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "game/balance/MissionRules.h"
#include "game/balance/ZRConstants.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/missions/AquascapeMissions.h"
#include "gfx/missions/HabitatMissions.h"

namespace kt7 {
namespace {

constexpr AllowedLength PartLimit(1000);
constexpr uint16_t LastVersionWithOldPictures = 10;

SimpleMonetaryValueStructBased ValueOf(const Shoalcore::KT7Reward& reward) {
    using Types = Shoalcore::KT7RewardType;
    switch (reward.rewardType) {
    case Types::Coin: return {Currencies::Coin, reward.amount};
    case Types::Diamond: return {Currencies::Diamond, reward.amount};
    case Types::XP: return {Currencies::GamePoint, reward.amount};
    case Types::SkillPoint: return {Currencies::SkillPoint, reward.amount};
    }
    return SimpleMonetaryValueStructBased::Free();
}

} // namespace

GfxGameReal::Parts GfxGameReal::Read(std::span<const uint8_t> data) {
    Parts parts;
    if (data.empty()) return parts;
    // If the data is damaged, the parts before the damage are kept.
    const bool read = ReadTwinBytes(data, [&](ValueReader& reader) {
        parts.Game = reader.ReadBytesOrThrow(PartLimit);
        parts.RandomMissions = reader.ReadBytesOrThrow(PartLimit);
    });
    if (!read && parts.Game.empty()) parts.Game = {0}; // not empty, which would mean a new game
    return parts;
}

GfxGameReal::GfxGameReal(GfxGamePrototype& catalogue, ILogicGameReal& logicGame, std::span<const uint8_t> data)
    : GfxGameReal(catalogue, logicGame, Read(data)) {}

GfxGameReal::GfxGameReal(GfxGamePrototype& catalogue, ILogicGameReal& logicGame, const Parts& parts)
    : GfxGame(catalogue, logicGame, parts.Game), randomMissions_(Parameters(), parts.RandomMissions) {}

GfxGameReal::~GfxGameReal() = default;

Bytes GfxGameReal::GetGfxData() {
    const Bytes game = GfxGame::GetGfxData();
    const Bytes randomMissions = randomMissions_.GetPersistData();
    return WriteTwinBytes([&](ValueWriter& writer) {
        writer.WriteBytesOrThrow(game, PartLimit);
        writer.WriteBytesOrThrow(randomMissions, PartLimit);
    });
}

int32_t GfxGameReal::PlayerLevel() const { return LogicGame().Level(); }

int32_t GfxGameReal::CurrentMaxLevel() {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    return items ? items->CurrentMaxLevel() : MaxLevels();
}

BigInt GfxGameReal::GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) {
    if (levelOneBased <= 0) return 0;
    if (levelOneBased == 1) return ZRConstants::PointsOfFirstLevel;
    return ZRConstants::GetXPToNextLevel(levelOneBased);
}

std::vector<SimpleMonetaryValueStructBased> GfxGameReal::GetRewardsLevelUp(int32_t newLevel) {
    return ZRConstants::GetRewardsLevelUp(newLevel);
}

std::vector<CollectionMissionDefinition> GfxGameReal::GetCollectionCreatures() {
    std::vector<CollectionMissionDefinition> missions;
    auto* const library = Shoalcore::Single<Shoalcore::CrossbreedLibrary>();
    if (!library) return missions;
    for (const Shoalcore::CrossbreedData* const wanted : library->crossbreedData()) {
        Shoalcore::FishData *a = wanted->parentA, *b = wanted->parentB;
        if (a && b)
            missions.push_back(
                {Identifier(Shoalcore::EncodeMergeIdentifier(a, b, wanted->seed)), ValueOf(wanted->reward)});
    }
    return missions;
}

std::vector<DiscoveryMissionDefinition> GfxGameReal::GetDiscoveryCreatures() {
    std::vector<DiscoveryMissionDefinition> missions;
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    if (!items) return missions;
    for (const auto& [habitat, rare] : items->GetKT7DiscoveryCreatures())
        for (const Shoalcore::KT7CreatureData* const numbers : rare)
            if (const auto* const species = dynamic_cast<const Shoalcore::FishData*>(numbers->data))
                missions.push_back({Identifier(species->Name), MissionRules::DiscoveryReward(), habitat});
    return missions;
}

std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
GfxGameReal::GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes type) {
    if (type != IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased) return {};
    return MakeAquascapeMissions(*this);
}

std::unique_ptr<MainMissionTimeBasedDefinition>
GfxGameReal::GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes type) {
    return MakeHabitatMission(*this, type);
}

std::unique_ptr<MainMissionStageBasedDefinition>
GfxGameReal::GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes type) {
    if (type != IMainMissionStageBasedStageBasedTypes::EatCreature) return nullptr;
    return std::make_unique<MainMissionStageBasedMiniGameContainerEatDefinition>(MakeEatMission(*this));
}

void GfxGameReal::ApplyPotentialUpdate(ILogicGameRealUpdateHandler&, uint16_t versionLoaded, uint16_t) {
    if (versionLoaded <= LastVersionWithOldPictures) ClearThumbnails();
}

} // namespace kt7
