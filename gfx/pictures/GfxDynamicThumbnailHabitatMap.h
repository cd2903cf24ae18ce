#pragma once

#include "contracts/pictures/DynamicThumbnails.h"
#include "gfx/pictures/IPictures.h"

namespace kt7 {

class GfxDynamicThumbnailHabitatMap final : public IDynamicThumbnailHabitatMap {
public:
    explicit GfxDynamicThumbnailHabitatMap(std::shared_ptr<IMapSource> source) : source_(std::move(source)) {}

    GetDynamicThumbnailUseCases UseCase() override { return GetDynamicThumbnailUseCases::HabitatMap; }
    IDynamicThumbnailUIStates UIState() override { return source_->MapRotation(); }
    void Use(IDynamicThumbnailIApplier& applier) override;
    void Release(IDynamicThumbnailIApplier& applier) override;

    platform::Vector2 Position() override;
    platform::Vector2 ViewingAngle() override { return source_->DiverVector(); }
    float FixedViewRange() override;
    float FixedFovInDegree() override;
    int32_t MaxHintCount() override { return 50; }
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override {
        return source_->PopulateCurrentHints(hints);
    }

private:
    void Refresh();

    std::shared_ptr<IMapSource> source_;
    DynamicThumbnailHelper helper_;
    bool hasMap_ = false; // when it was refreshed last
};

} // namespace kt7
