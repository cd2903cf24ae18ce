#include "game/missions/MissionContent.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/missions/ICreatureMissions.h"
#include "game/missions/MissionsRecord.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <fmt/core.h>
#include <unordered_set>

namespace kt7 {

namespace {

template <class TDefinition>
void Check(const char* list, const std::vector<TDefinition>& definitions, std::vector<std::string>& faults) {
    if (definitions.size() > MissionsPersisted::MaxMissionsOfAKind)
        faults.push_back(fmt::format("{}: {} entries are too many", list, definitions.size()));
    std::unordered_set<Identifier> creatures;
    for (const TDefinition& definition : definitions) {
        if (!creatures.insert(definition.Id).second)
            faults.push_back(fmt::format("{}: {} stands there twice", list, definition.Id.Id()));
        if (!definition.Reward.IsRealAmount() || definition.Reward.Amount < 0)
            faults.push_back(fmt::format("{}: {} has no reward", list, definition.Id.Id()));
    }
}

} // namespace

std::vector<std::string> FindFaultsInMissionContent(IGfxGameReal& gfxGame) {
    std::vector<std::string> faults;
    Check("creatures to breed", gfxGame.GetCollectionCreatures(), faults);
    Check("creatures to discover", gfxGame.GetDiscoveryCreatures(), faults);
    return faults;
}

void AddMissionCheck(platform::Content& content, std::function<std::shared_ptr<IGfxGameReal>()> makeGame) {
    content.AddCheck([makeGame = std::move(makeGame)] {
        for (const std::string& fault : FindFaultsInMissionContent(*makeGame()))
            platform::Log(platform::LogLevel::Error, fault);
    });
}

} // namespace kt7
