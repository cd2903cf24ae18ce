/*
 * Compares the definitions of species and items with the balance records and logs an error for
 * each gap. Most checks collect the definitions that balance records point to, then go through all
 * definitions of a type and report those not in that set. Decorations are matched by name instead.
 */
#include "engine/connector/BalanceCheck.h"

#include "engine/connector/KT7ItemLibrary.h"
#include "engine/connector/LightData.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/DecoData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/species/FishData.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <algorithm>
#include <unordered_set>

namespace Shoalcore {

using platform::Content;
using platform::Record;

namespace {

using Known = std::unordered_set<const Record*>;

template <class Balance>
Known DefinitionsOf(Content& content) {
    Known known;
    for (const Balance* record : content.All<Balance>()) known.insert(record->data);
    return known;
}

// Only logs and goes on, so that one run reports all gaps.
void Miss(const Record& record, std::string_view balance) {
    platform::Log(platform::LogLevel::Error,
                  platform::ShortTypeNameOf(record) + "/" + record.Name + ": has no " + std::string(balance));
}

// Records are compared by address, not by name. Types without a member `hidden` are checked in
// full; where it exists, hidden records are skipped.
template <class T>
void CheckAll(Content& content, const Known& known, std::string_view balance) {
    for (const T* record : content.All<T>()) {
        if constexpr (requires { record->hidden; })
            if (record->hidden) continue;
        if (!known.contains(record)) Miss(*record, balance);
    }
}

} // namespace

void AddBalanceCheck(Content& content) {
    // Nothing is checked here yet: the records are read when `content` runs the check. The lambda
    // keeps a reference, so `content` must not move.
    content.AddCheck([&content] {
        CheckAll<FishData>(content, DefinitionsOf<KT7CreatureData>(content), "KT7CreatureData");
        for (const Prevalance prevalance : platform::EnumValues<Prevalance>())
            if (!std::ranges::count(content.All<KT7CreatureData>(), prevalance, &KT7CreatureData::prevalance))
                platform::Log(platform::LogLevel::Error,
                              "KT7CreatureData: no species has the prevalance " + platform::EnumName(prevalance));
        // Rare species are found only in habitats, so one with Rare_Oceania needs a habitat of
        // that prevalance.
        for (const KT7CreatureData* record : content.All<KT7CreatureData>())
            if (IsRare(record->prevalance) && !KT7ItemLibrary::HabitatOf(record->prevalance))
                Miss(*record, "habitat in which players can discover it: none has the prevalance " +
                                  platform::EnumName(record->prevalance));
        // Built once, because the five item types below share KT7LogicData.
        const Known items = DefinitionsOf<KT7LogicData>(content);
        CheckAll<GravelData>(content, items, "KT7LogicData");
        CheckAll<BackgroundData>(content, items, "KT7LogicData");
        CheckAll<Background3DData>(content, items, "KT7LogicData");
        CheckAll<ScatteredData>(content, items, "KT7LogicData");
        CheckAll<LightData>(content, items, "KT7LogicData");
        // "Rock&A" is cut to "Rock". Without an "&", `find` returns npos and `substr` keeps the
        // whole name.
        for (const DecoBaseData* decoration : content.All<DecoBaseData>())
            // Variants of a decoration, such as NAME&A and NAME&B, share the record NAME.
            if (!content.Find<KT7DecoData>(decoration->Name.substr(0, decoration->Name.find('&'))))
                Miss(*decoration, "KT7DecoData");
    });
}

} // namespace Shoalcore
