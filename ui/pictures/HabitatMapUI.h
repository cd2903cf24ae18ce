#pragma once

#include "platform/ui/Graphic.h"
#include "ui/pictures/DynamicThumbnailUI.h"

#include <memory>
#include <vector>

namespace kt7 {

class ImageReplacementV2;

// What a diver sees: a sector that fades out, upwards from the pivot.
class MapViewCone final : public platform::Graphic {
public:
    static constexpr int Segments = 10;

    void Reshape(float fovInDegree, float viewRangeInMapSpace); // units
    void FillMesh(platform::UiMesh& mesh) override;
    static void Describe(platform::Fields<MapViewCone>& fields);

private:
    float fovInDegree_ = 45, viewRangeInMapSpace_ = 50;
};

struct DynamicThumbnailHabitatMapCallbacks {
    std::shared_ptr<IDynamicThumbnail> DynamicThumbnail; // may be none
    Func<bool> ShowHints;
};

// The diver's map with his place, what he sees, and hints while they are bought.
class DynamicThumbnailHabitatMapUIV2 final : public DynamicThumbnailUIBase {
public:
    platform::Ref<ImageReplacementV2> ImagePosition, ImageHintTemplate; // anchored in the frame's lower left corner
    platform::Ref<platform::RectTransform> ImageHintsParent, ImageOuterBorder;
    platform::Ref<kt7::MapViewCone> MapViewCone;

    void Reconfigure(const DynamicThumbnailHabitatMapCallbacks& callbacks);
    void OnFrame() override;
    static void Describe(platform::Fields<DynamicThumbnailHabitatMapUIV2>& fields);

private:
    void Place(ImageReplacementV2& marker, platform::Vector2 from0To1) const;
    size_t PlaceHints(IDynamicThumbnailHabitatMap& map); // answers how many

    DynamicThumbnailHabitatMapCallbacks callbacks_;
    std::vector<platform::Vector3> hints_;
    std::vector<platform::Ref<ImageReplacementV2>> hintMarkers_; // never fewer
};

} // namespace kt7
