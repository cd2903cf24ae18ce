/*
 * Indexes the balance records once, in OnCreated, and answers look-ups from these indexes
 * afterwards. Creature and logic records are found by the definition they refer to, decoration
 * records by id straight from the content. Creature records are also grouped by prevalence, from
 * which the discovery lists per habitat are made. The indexes hold pointers to the content's
 * records, so those must outlive the library.
 */
#include "engine/connector/KT7ItemLibrary.h"

#include "platform/base/EnumTable.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <limits>

namespace Shoalcore {

using kt7::ILogicHabitatPrototypeHabitatTypes;
using platform::Record;

namespace {

// The group of rare species in each habitat, if it has any.
constexpr platform::EnumTable<ILogicHabitatPrototypeHabitatTypes, std::optional<Prevalance>> rareSpecies({
    {ILogicHabitatPrototypeHabitatTypes::Fresh_AmazonBasin, {}},
    {ILogicHabitatPrototypeHabitatTypes::Fresh_SoutheastAsia, {}},
    {ILogicHabitatPrototypeHabitatTypes::Fresh_LakeMalawi, {}},
    {ILogicHabitatPrototypeHabitatTypes::Fresh_LakeTanganyaki, {}},
    {ILogicHabitatPrototypeHabitatTypes::Reef_Oceania, Prevalance::Rare_Oceania},
    {ILogicHabitatPrototypeHabitatTypes::Reef_CentralPacific, Prevalance::Rare_CentralPacific},
    {ILogicHabitatPrototypeHabitatTypes::Reef_Caribbean, {}},
    {ILogicHabitatPrototypeHabitatTypes::Reef_RedSea, Prevalance::Rare_RedSea},
    {ILogicHabitatPrototypeHabitatTypes::OceanDeep, {}},
    {ILogicHabitatPrototypeHabitatTypes::Mission_Photo, {}},
    {ILogicHabitatPrototypeHabitatTypes::Mission_Catch, {}},
    {ILogicHabitatPrototypeHabitatTypes::Mission_Clean, {}},
});

// If the content wrongly has two records for one thing, the first one remains.
template <class T>
void Enter(std::unordered_map<const Record*, const T*>& index, const T& record) {
    // A record without a definition is left out silently. emplace doesn't overwrite, so its second
    // value is false for a duplicate, which leads to the log entry below.
    if (!record.data || index.emplace(record.data, &record).second) return;
    platform::Log(platform::LogLevel::Error,
                  record.data->Name + " has two balance records: " + index[record.data]->Name + ", " + record.Name);
}

// Gives null for an unknown definition. A null definition is unknown too, as Enter refuses to
// store one.
template <class T>
const T* Find(const std::unordered_map<const Record*, const T*>& index, const Record* definition) {
    const auto found = index.find(definition);
    return found == index.end() ? nullptr : found->second;
}

} // namespace

// Must run before the look-ups; until then the indexes are empty and creatures seem to have no
// record.
void KT7ItemLibrary::OnCreated() {
    platform::Content& files = platform::World::Now().Content();
    for (const KT7CreatureData* record : files.All<KT7CreatureData>()) {
        Enter(creatures_, *record);
        // Grouping is independent of Enter, so a duplicate or a record without a definition still
        // appears in its group.
        byPrevalance_[record->prevalance].push_back(record);
        currentMaxLevel_ = std::max(currentMaxLevel_, record->level);
    }
    for (const KT7LogicData* record : files.All<KT7LogicData>()) Enter(prices_, *record);
    // Decorations count for the highest level but get no index: creature levels 3 and 12 with a
    // decoration at 15 give 15. The levels of logic records aren't considered.
    for (const KT7DecoData* record : files.All<KT7DecoData>())
        currentMaxLevel_ = std::max(currentMaxLevel_, record->level);
}

// A creature without a record needs the largest int as its level, so comparing it with a player's
// level keeps it locked instead of free.
int KT7ItemLibrary::LevelRequired(const Record* definition) const {
    const KT7CreatureData* record = GetKT7CreatureData(definition);
    return record ? record->level : std::numeric_limits<int>::max();
}

const KT7CreatureData* KT7ItemLibrary::GetKT7CreatureData(const Record* definition) const {
    return Find(creatures_, definition);
}

std::optional<KT7CreatureData> KT7ItemLibrary::GetMergedKT7CreatureData(const Record* definitionA,
                                                                        const Record* definitionB) const {
    const KT7CreatureData* a = GetKT7CreatureData(definitionA);
    const KT7CreatureData* b = GetKT7CreatureData(definitionB);
    // Mixes only if both records exist. With a single one its values are copied unchanged, data
    // included, and with none the result is empty.
    if (a && b) return KT7CreatureData::GetMixed(*a, *b);
    if (!a && !b) return std::nullopt;
    return a ? *a : *b;
}

// Takes the id of the balance record rather than a definition, and asks the content on each call.
const KT7DecoData* KT7ItemLibrary::GetKT7DecoData(std::string_view decoId) const {
    return platform::World::Now().Content().Find<KT7DecoData>(decoId);
}

const KT7LogicData* KT7ItemLibrary::GetKT7PriceData(const Record* definition) const {
    return Find(prices_, definition);
}

std::optional<ILogicHabitatPrototypeHabitatTypes> KT7ItemLibrary::HabitatOf(Prevalance prevalance) {
    // An empty optional differs from every prevalence, so habitats without rare species can't
    // match. Default and Default_Premium_Diamonds aren't in the table and lead to the empty
    // result.
    for (const auto habitat : platform::EnumValues<ILogicHabitatPrototypeHabitatTypes>())
        if (rareSpecies[habitat] == prevalance) return habitat;
    return std::nullopt;
}

// Lists only the groups that belong to a habitat, so common and premium species are left out. A
// rare group without records has no entry either, and callers can't expect one list per habitat.
std::vector<std::pair<ILogicHabitatPrototypeHabitatTypes, KT7ItemLibrary::CreatureList>>
KT7ItemLibrary::GetKT7DiscoveryCreatures() const {
    std::vector<std::pair<ILogicHabitatPrototypeHabitatTypes, CreatureList>> lists;
    for (const auto& [prevalance, species] : byPrevalance_)
        if (const auto habitat = HabitatOf(prevalance)) lists.emplace_back(*habitat, species);
    return lists;
}

} // namespace Shoalcore
