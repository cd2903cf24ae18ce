#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "engine/connector/BalanceRecords.h"
#include "platform/scene/Component.h"

#include <map>
#include <optional>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Shoalcore {

// Finds the game's numbers for everything authored. Definitions are the engine's records of species and items.
class KT7ItemLibrary : public platform::Component {
public:
    using CreatureList = std::vector<const KT7CreatureData*>;

    // The level that a species needs; the highest int when it isn't for players. Nothing uses it so far.
    int LevelRequired(const platform::Record* definition) const;
    const KT7CreatureData* GetKT7CreatureData(const platform::Record* definition) const;
    // Of a crossbreed: both parents' mixed, or that of the one that has any.
    std::optional<KT7CreatureData> GetMergedKT7CreatureData(const platform::Record* definitionA,
                                                            const platform::Record* definitionB) const;
    const KT7DecoData* GetKT7DecoData(std::string_view decoId) const;
    const KT7LogicData* GetKT7PriceData(const platform::Record* definition) const;

    // What can be discovered in which habitat, by name.
    std::map<kt7::ILogicHabitatPrototypeHabitatTypes, CreatureList> GetKT7DiscoveryCreatures() const;
    // The highest level that anything asks for.
    int CurrentMaxLevel() const { return currentMaxLevel_; }

    static void Describe(platform::Fields<KT7ItemLibrary>&) {}
    void OnCreated() override;

private:
    std::unordered_map<const platform::Record*, const KT7CreatureData*> creatures_;
    std::unordered_map<const platform::Record*, const KT7LogicData*> prices_;
    std::map<Prevalance, CreatureList> byPrevalance_;
    int currentMaxLevel_ = 0;
};

} // namespace Shoalcore
