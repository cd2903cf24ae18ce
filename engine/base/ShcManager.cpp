#include "engine/base/ShcManager.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/RoomReflections.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/maths/Maths.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

namespace Shoalcore {

using namespace platform;

ShcManager::ShcManager() = default;
ShcManager::~ShcManager() = default;

const FishGeneratorConfig& ShcManager::fishGeneratorConfig() const {
    if (!config_) config_ = World::Now().Content().Find<FishGeneratorConfig>("Default");
    if (config_) return *config_;
    static const FishGeneratorConfig plain;
    return plain;
}

void ShcManager::SetFishGeneratorConfig(const FishGeneratorConfig* config) {
    if (config == config_) return;
    config_ = config;
    layers_.reset();
    textureCache_.reset();
    meshCache_.reset();
}

const EngineLayers& ShcManager::Layers() const {
    if (!layers_) layers_.emplace(fishGeneratorConfig());
    return *layers_;
}

bool ShcManager::persistThumbnails() const { return fishGeneratorConfig().thumbGeneratorConfig.persistThumb; }

ICreature* ShcManager::CreateCreature(Record* definition, int32_t phenotypeRandomSeed, float sizeInCm) {
    FishData* species = dynamic_cast<FishData*>(definition);
    IFishMaker* maker = species ? Single<IFishMaker>() : nullptr;
    if (!maker) return nullptr;
    species->PrepareAfterLoad();
    World::Now().ClaimFrame(); // building a fish takes long: pictures can wait
    return maker->CreateFish(*species, fishGeneratorConfig(), sizeInCm, phenotypeRandomSeed);
}

std::shared_ptr<const void> ShcManager::PaintSkin(FishData& species) {
    IFishMaker* const maker = Single<IFishMaker>();
    if (!maker) return nullptr;
    species.PrepareAfterLoad();
    return maker->PaintSkin(species, fishGeneratorConfig());
}

ICreature* ShcManager::CreateCreature(Record* definition, IAquarium* aquarium, int32_t phenotypeRandomSeed,
                                      float sizeInCm, const std::optional<RecolorData>& recolorData) {
    ICreature* creature = CreateCreature(definition, phenotypeRandomSeed, sizeInCm);
    if (!creature) return nullptr;
    if (recolorData) creature->Recolor(*recolorData);
    if (aquarium) {
        if (aquarium->Mode() == AquariumMode::EditCreatures) creature->Pause(true);
        aquarium->AddCreature(*creature);
    }
    return creature;
}

std::string ShcManager::GetIdentifier(const Record& definition, int32_t phenotypeRandomSeed) {
    return fmt::format("{}&{}", definition.Name, phenotypeRandomSeed);
}

std::string ShcManager::GetIdentifierForMesh(const Record& definition, int32_t phenotypeRandomSeed, float sizeInCm) {
    return fmt::format("{}&{}", GetIdentifier(definition, phenotypeRandomSeed), RoundToInt(sizeInCm * 10));
}

float ShcManager::RoundCreatureSize(float sizeInCm) {
    return sizeInCm < 10 ? Round(sizeInCm * 2) * 0.5f : Round(sizeInCm);
}

Cache<TextureGroup>& ShcManager::TextureCache() {
    if (!textureCache_)
        textureCache_ = std::make_unique<Cache<
            TextureGroup>>(fishGeneratorConfig().textureGeneratorConfig.textureCacheSize, [](TextureGroup& group) {
            for (Texture* texture : {group.colorTexture.Get(), group.bumpTexture.Get(), group.reflectionTexture.Get()})
                DestroyEngineObject(texture);
        });
    return *textureCache_;
}

Cache<DynamicMeshGroup>& ShcManager::MeshCache() {
    if (!meshCache_)
        meshCache_ =
            std::make_unique<Cache<DynamicMeshGroup>>(fishGeneratorConfig().meshCacheSize, [](DynamicMeshGroup& group) {
                for (const Ref<Mesh>& mesh : group.meshes) DestroyEngineObject(mesh);
                group.far = nullptr;
            });
    return *meshCache_;
}

CacheUse<TextureGroup> ShcManager::GetTextures(const std::string& identifier,
                                               const std::function<TextureGroup()>& render) {
    return TextureCache().GetOrMake(identifier, render);
}

CacheUse<DynamicMeshGroup> ShcManager::GetMeshes(const std::string& identifier,
                                                 const std::function<DynamicMeshGroup()>& build) {
    return MeshCache().GetOrMake(identifier, build);
}

bool ShcManager::IsTextureGroupCached(const Record& definition, int32_t phenotypeRandomSeed) {
    return TextureCache().Contains(GetIdentifier(definition, phenotypeRandomSeed));
}

void ShcManager::EmptyCaches() {
    TextureCache().Clear();
    MeshCache().Clear();
}

std::string ShcManager::PrintTexCacheStats() { return TextureCache().Print("Tex: "); }

std::string ShcManager::PrintMeshCacheStats() { return MeshCache().Print("Mesh: "); }

Ref<Texture> ShcManager::Reflection(bool night, bool round) {
    Ref<Texture>& cube = reflections_[(night ? 1 : 0) + (round ? 2 : 0)];
    if (!cube) cube = MakeRoomReflection(night, round);
    return cube;
}

void ShcManager::Describe(Fields<ShcManager>&) {}

void ShcManager::OnCreated() { SetCollidingLayers(Layers()); }

void ShcManager::OnDestroyed() {
    textureCache_.reset();
    meshCache_.reset();
    for (const Ref<Texture>& cube : reflections_) DestroyEngineObject(cube);
}

} // namespace Shoalcore
