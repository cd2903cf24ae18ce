#pragma once

#include "engine/animals/AnimalLibrary.h"
#include "engine/animals/jellyfish/Jelly.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "platform/drawing/Texture.h"

#include <map>

namespace JellyEngine {

class JellyLibrary : public Shoalcore::AnimalLibrary<JellyData, platform::Texture2D, Jelly> {
public:
    const JellyData* GetJellyData(std::string_view key) const { return Find(key); }

    void OnDestroyed() override;
    static void Describe(platform::Fields<JellyLibrary>& f);

private:
    platform::AssetLoad<platform::Texture2D> Begin(const JellyData& species) const override;
    Jelly* Create(const JellyData& species, platform::Texture2D& colors, platform::AssetLoad<platform::Texture2D> load,
                  bool isSimulated) override;

    platform::Asset<platform::Material> material_;
    struct Made {
        JellyBody Body;
        platform::Ref<platform::Mesh> Skin;
    };
    std::map<const JellyData*, Made> made_; // for each species, shared by all its jellyfish
};

} // namespace JellyEngine
