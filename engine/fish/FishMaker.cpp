/*
 * Builds fish and turns a standard exception on the way into null, so one bad species doesn't stop
 * the caller. PaintSkin prepares the first texture group of a species before a fish needs it, and
 * the caller keeps the result for as long as it wants to use that group.
 */
#include "engine/fish/FishMaker.h"

#include "engine/contract/scene/Single.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/N_FishTextures.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/species/FishData.h"
#include "platform/base/Log.h"
#include "platform/content/ComponentFields.h"
#include "platform/physics/Collider.h"

#include <exception>

namespace Shoalcore {

IFish* FishMaker::CreateFish(FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                             int32_t phenotypeSeed) {
    try {
        return &N_Fish::Create(*this, species, config, sizeInCm, phenotypeSeed);
    } catch (const std::exception& error) { // the caller gets null and must do without this fish
        platform::Log(platform::LogLevel::Error, species.Name + " can't be built: " + error.what());
        return nullptr;
    }
}

std::shared_ptr<const void> FishMaker::PaintSkin(FishData& species, const FishGeneratorConfig& config) {
    ShcManager* const manager = Single<ShcManager>();
    // Null doesn't only mean failure: a group that is already cached needs no painting.
    if (!fishMaterial || !manager || manager->IsTextureGroupCached(species, 0)) return nullptr;
    try {
        // The pointer hides the type, but releasing its last copy still destroys the CacheUse
        // properly.
        return std::make_shared<CacheUse<TextureGroup>>(
            PaintedSkin(*manager, species, config, FishConstructor(species), 0));
    } catch (const std::exception&) {
        return nullptr; // CreateFish will report the error
    }
}

void FishMaker::Describe(platform::Fields<FishMaker>& f) {
    f("fishMaterial", &FishMaker::fishMaterial);
    f("fishMaterialFin", &FishMaker::fishMaterialFin);
    f("fishColliderMaterial", &FishMaker::fishColliderMaterial);
}

} // namespace Shoalcore
