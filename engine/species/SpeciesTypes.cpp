/*
 * Registers the species' record types with the content, together with a check that reports faulty
 * records. The check looks at each fish on its own first, then at keys shared between records, and
 * last at crossbreeds, whose parents and seed depend on other records. Faults are only logged as
 * errors, so one run lists them all.
 */
#include "engine/species/SpeciesTypes.h"

#include "engine/connector/StickerData.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/FishStickerLibrary.h"
#include "engine/species/SpeciesCheck.h"
#include "engine/species/crossbreeding/MixData.h"
#include "platform/base/Log.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"

#include <map>

namespace Shoalcore {
namespace {

void Report(const platform::Record& record, const std::string& fault) {
    platform::Log(platform::LogLevel::Error, platform::ShortTypeNameOf(record) + "/" + record.Name + ": " + fault);
}

// Reports records that share a key, since a search by that key finds only the first of them.
template <class T, class Key>
void CheckKeys(platform::Content& content, Key T::*key, const char* name) {
    std::map<Key, std::string> first;
    for (const T* record : content.All<T>()) {
        // emplace keeps the first entry, so if three records share a key, the second and the third
        // are both reported against the first.
        const auto [known, isNew] = first.emplace(record->*key, record->Name);
        if (!isNew) Report(*record, std::string(name) + ": " + known->second + " has it, too");
    }
}

void CheckSpecies(platform::Content& content) {
    for (const FishData* species : content.All<FishData>())
        for (const std::string& fault : FindFaults(*species)) Report(*species, fault);
    CheckKeys(content, &FishData::xBreedId, "xBreedId");
    CheckKeys(content, &StickerData::key, "key");
    for (const CrossbreedData* crossbreed : content.All<CrossbreedData>()) {
        // The checks below read both parents, so a record that lacks one is passed over without a
        // report.
        if (!crossbreed->parentA || !crossbreed->parentB) continue;
        // Equal ids are reported as well, which rules out crossing a species with itself.
        if (crossbreed->parentA->xBreedId >= crossbreed->parentB->xBreedId)
            Report(*crossbreed, "parents must be in the order of their xBreedId");
        // Seeds count from 0: with 4 variants, 3 is the last that passes.
        if (crossbreed->seed >= MixData::VariantCount(*crossbreed->parentA, *crossbreed->parentB))
            Report(*crossbreed, "seed: there is no such variant");
    }
}

} // namespace

void RegisterSpeciesTypes(platform::Content& content) {
    content.AddType<FishData>();
    content.AddType<CrossbreedData>();
    content.AddType<FishLibrary>();
    content.AddType<FishStickerLibrary>();
    content.AddType<CrossbreedLibrary>();
    // The check keeps a reference to `content`, so it must not run after `content` is gone.
    content.AddCheck([&content] { CheckSpecies(content); });
}

} // namespace Shoalcore
