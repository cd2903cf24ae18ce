#pragma once

#include "engine/base/Cache.h"
#include "engine/base/DynamicMeshGroup.h"
#include "engine/base/EngineLayers.h"
#include "engine/base/TextureGroup.h"
#include "engine/contract/animals/RecolorData.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace platform {
struct Record;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class FishData;
class IAquarium;
class ICreature;
struct FishGeneratorConfig;

// The engine's central manager: creates fish, and caches the generated skins and bodies that they share.
class ShcManager : public platform::Component {
public:
    ShcManager();
    ~ShcManager() override;

    const FishGeneratorConfig& fishGeneratorConfig() const; // the record "Default", unless another one was set
    // Replaces the settings and clears both caches. Only tests call it so far.
    void SetFishGeneratorConfig(const FishGeneratorConfig* config);
    const EngineLayers& Layers() const;
    bool persistThumbnails() const;
    bool useLimitedCrossBreedVariations() const { return true; }

    // Creates a fish that is in no tank yet. Returns null if that fails or if `definition` isn't a FishData.
    ICreature* CreateCreature(platform::Record* definition, int32_t phenotypeRandomSeed, float sizeInCm);
    // See IFishMaker.
    std::shared_ptr<const void> PaintSkin(FishData& species);
    // `aquarium` may be null.
    ICreature* CreateCreature(platform::Record* definition, IAquarium* aquarium, int32_t phenotypeRandomSeed,
                              float sizeInCm, const std::optional<RecolorData>& recolorData = {});

    // Return the keys by which fish share skins and bodies.
    static std::string GetIdentifier(const platform::Record& definition, int32_t phenotypeRandomSeed);
    static std::string GetIdentifierForMesh(const platform::Record& definition, int32_t phenotypeRandomSeed,
                                            float sizeInCm);
    static float RoundCreatureSize(float sizeInCm); // to half centimetres, from 10 cm on to whole ones

    // Return the cached textures or meshes. If there are none, create them with `render` or `build`.
    CacheUse<TextureGroup> GetTextures(const std::string& identifier, const std::function<TextureGroup()>& render);
    CacheUse<DynamicMeshGroup> GetMeshes(const std::string& identifier, const std::function<DynamicMeshGroup()>& build);
    bool IsTextureGroupCached(const platform::Record& definition, int32_t phenotypeRandomSeed);
    void EmptyCaches(); // removes what no creature uses
    std::string PrintTexCacheStats();
    std::string PrintMeshCacheStats();

    // Cube maps of the room, which the tank's glass, stand and lamps reflect
    platform::Ref<platform::Texture> defaultReflection() { return Reflection(false, false); }
    platform::Ref<platform::Texture> defaultReflectionNight() { return Reflection(true, false); }
    platform::Ref<platform::Texture> defaultReflectionRound() { return Reflection(false, true); }
    platform::Ref<platform::Texture> defaultReflectionRoundNight() { return Reflection(true, true); }

    const platform::GlobalKeyword USE_TERRAIN_SMOOTHING{"USE_TERRAIN_SMOOTHING"}, CAUSTICS{"CAUSTICS"},
        SHADOW{"SHADOW"}, SHADOW_VOLUME{"SHADOW_VOLUME"}, CAUSTIC_OCEAN_OVERRIDE{"CAUSTIC_OCEAN_OVERRIDE"},
        USE_UNDERWATER_LIGHTING{"USE_UNDERWATER_LIGHTING"}, MOSS{"MOSS"}, NOREFLECTION{"NOREFLECTION"},
        MIRROR_OVERRIDE{"MIRROR_OVERRIDE"}, MIRROR{"MIRROR"}, ADVANCEDNEARCLIP{"ADVANCEDNEARCLIP"}, NIGHT{"NIGHT"},
        ROUND_AQUARIUM{"ROUND_AQUARIUM"};

    static void Describe(platform::Fields<ShcManager>& f);
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Cache<TextureGroup>& TextureCache();
    Cache<DynamicMeshGroup>& MeshCache();
    platform::Ref<platform::Texture> Reflection(bool night, bool round);

    mutable const FishGeneratorConfig* config_ = nullptr;
    mutable std::optional<EngineLayers> layers_;
    std::unique_ptr<Cache<TextureGroup>> textureCache_; // this and meshCache_ are created at their first use
    std::unique_ptr<Cache<DynamicMeshGroup>> meshCache_;
    std::array<platform::Ref<platform::Texture>, 4> reflections_;
};

} // namespace Shoalcore
