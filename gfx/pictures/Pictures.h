#pragma once

#include "gfx/pictures/IPictures.h"

namespace kt7 {

class Pictures final : public IPictures {
public:
    std::shared_ptr<I2DThumbnailInfo> MakeInfo(const Maker& make, bool kept = true) override;
    void Replace(I2DThumbnailInfo& info, const Maker& make) override;

    platform::Ref<platform::Texture2D> Load(GfxParameters& parameters, const Identifier& id) override;
    void Save(GfxParameters& parameters, const Identifier& id, platform::Texture2D& picture) override;
    void Delete(GfxParameters& parameters, const Identifier& id) override;
    void DeleteAll(GfxParameters& parameters) override;
    void MakeCrossbreed(GfxParameters& parameters, const Identifier& kind) override;
    void ForgetCrossbreed(GfxParameters& parameters, const Identifier& kind) override;

    std::shared_ptr<IDynamicThumbnail> MakeHabitatMap(std::shared_ptr<IMapSource> source) override;
};

} // namespace kt7
