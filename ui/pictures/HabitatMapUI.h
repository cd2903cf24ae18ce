#pragma once

#include "platform/ui/Graphic.h"
#include "ui/pictures/DynamicThumbnailUI.h"

#include <memory>
#include <vector>

namespace kt7 {

class ImageReplacementV2;

// The diver's field of view on the map: a sector that opens upwards from the pivot and fades out.
class MapViewCone final : public platform::Graphic {
public:
    static constexpr int Segments = 10;

    void Reshape(float fovInDegree, float viewRangeInMapSpace); // the range is in UI units
    void FillMesh(platform::UiMesh& mesh) override;
    static void Describe(platform::Fields<MapViewCone>& fields);

private:
    float fovInDegree_ = 45, viewRangeInMapSpace_ = 50;
};

struct DynamicThumbnailHabitatMapCallbacks {
    std::shared_ptr<IDynamicThumbnail> DynamicThumbnail; // may be null
    Func<bool> ShowHints;
};

// Shows the map of a dive with the diver's position and field of view, and with hints while `ShowHints` returns true.
class DynamicThumbnailHabitatMapUIV2 final : public DynamicThumbnailUIBase {
public:
    // These objects must be below RTForUIState in the scene, so that markers and cone rotate with the picture, which
    // fills ImageOuterBorder. ImagePosition, ImageHintTemplate and MapViewCone must be anchored by their middle in the
    // lower left corner of ImageOuterBorder.
    platform::Ref<ImageReplacementV2> ImagePosition, ImageHintTemplate;
    platform::Ref<platform::RectTransform> ImageHintsParent, ImageOuterBorder;
    platform::Ref<kt7::MapViewCone> MapViewCone;

    void Reconfigure(const DynamicThumbnailHabitatMapCallbacks& callbacks);
    void OnFrame() override;
    static void Describe(platform::Fields<DynamicThumbnailHabitatMapUIV2>& fields);

private:
    void Place(const platform::Component& marker, platform::Vector2 from0To1) const;
    size_t PlaceHints(IDynamicThumbnailHabitatMap& map); // returns the number of hints

    DynamicThumbnailHabitatMapCallbacks callbacks_;
    std::vector<platform::Vector3> hints_;
    std::vector<platform::Ref<ImageReplacementV2>> hintMarkers_; // spare ones are hidden
};

} // namespace kt7
