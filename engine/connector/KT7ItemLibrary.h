#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "engine/connector/BalanceRecords.h"
#include "platform/scene/Component.h"

#include <map>
#include <optional>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Shoalcore {

// Finds the balance records of species and items. `definition` is the engine's record of a species or item.
class KT7ItemLibrary : public platform::Component {
public:
    using CreatureList = std::vector<const KT7CreatureData*>;

    // Returns the level that a species needs, or INT_MAX if players can't get it. Only tests use it so far.
    int LevelRequired(const platform::Record* definition) const;
    const KT7CreatureData* GetKT7CreatureData(const platform::Record* definition) const;
    std::optional<KT7CreatureData> GetMergedKT7CreatureData(const platform::Record* definitionA,
                                                            const platform::Record* definitionB) const;
    const KT7DecoData* GetKT7DecoData(std::string_view decoId) const;
    const KT7LogicData* GetKT7PriceData(const platform::Record* definition) const;

    // Returns the habitat in which players discover the species of this group, or none.
    static std::optional<kt7::ILogicHabitatPrototypeHabitatTypes> HabitatOf(Prevalance prevalance);
    // Returns the rare species of each habitat that has some.
    std::vector<std::pair<kt7::ILogicHabitatPrototypeHabitatTypes, CreatureList>> GetKT7DiscoveryCreatures() const;
    // The highest level that a species or decoration needs.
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
