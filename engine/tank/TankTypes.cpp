/*
 * Makes the types of tanks known to the content store and adds a check that logs an error for each
 * recipe without gravel.
 */
#include "engine/tank/TankTypes.h"

#include "engine/tank/AquariumAutoTarget.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/habitats/FishSwarms.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "engine/tank/preview/PreviewAquarium.h"
#include "platform/base/Log.h"
#include "platform/base/TypeName.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"

namespace Shoalcore {
namespace {

// Only reports: a recipe that fails IsValid stays in `content`.
void CheckRecipes(platform::Content& content) {
    for (const AutoAquariumDefinition* recipe : content.All<AutoAquariumDefinition>())
        if (!recipe->IsValid())
            platform::Log(platform::LogLevel::Error,
                          platform::ShortTypeNameOf(*recipe) + "/" + recipe->Name + ": gravelData: there is none");
}

} // namespace

void RegisterTankTypes(platform::Content& content) {
    content.AddType<AutoAquariumDefinition>();
    content.AddType<AutoCreaturesDefinition>();
    content.AddType<HabitatSpec>();
    content.AddType<HabitatLibrary>();
    content.AddType<QVFishSwarmManager>();
    content.AddType<AquariumAutoTarget>();
    content.AddType<PreviewAquarium>();
    content.AddType<PreviewAquariumCamera>();
    content.AddType<TankMaker>();
    // Holds `content` by reference, so the check must not run after `content` is gone. It looks up
    // the recipes when it runs, not when it is added.
    content.AddCheck([&content] { CheckRecipes(content); });
}

} // namespace Shoalcore
