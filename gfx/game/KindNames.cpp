/*
 * Builds phrase keys by joining a prefix for the sort of thing with the name in its record. The
 * records are read from the content by type, one type after the other, and the keys keep that
 * order. A new type of record needs its own line here, or its names are missing from the result.
 */
#include "gfx/game/KindNames.h"

#include "engine/animals/AnimalData.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/connector/BalanceRecords.h"
#include "engine/connector/LightData.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"

namespace kt7 {

std::vector<std::string> KeysOfKindNames(platform::Content& content) {
    using namespace Shoalcore;
    std::vector<std::string> keys;
    // The lambda is generic because the record types differ; it needs only a Name from each. A
    // decoration named "Arch" gives "deco.Arch".
    const auto add = [&keys](const char* prefix, const auto& kinds) {
        for (const auto* const kind : kinds) {
            // Checked while compiling for each record type, so types without the field compile too
            // and are added in full.
            if constexpr (requires { kind->hidden; })
                if (kind->hidden) continue; // only habitats have it
            keys.push_back(prefix + kind->Name);
        }
    };
    // These four types share one prefix, so a fish and a crossbreed with the same name give the
    // same key twice. Duplicates are not removed.
    add("crea.", content.All<FishData>());
    add("crea.", content.All<AnimalData>());
    add("crea.", content.All<JellyEngine::JellyData>());
    add("crea.", content.All<CrossbreedData>());
    add("deco.", content.All<KT7DecoData>());
    add("grav.", content.All<GravelData>());
    add("scat.", content.All<ScatteredData>());
    add("bg.", content.All<BackgroundData>());
    add("bg.", content.All<Background3DData>());
    add("light.", content.All<LightData>());
    add("tank.", content.All<AquascapeMissionData>());
    return keys;
}

} // namespace kt7
