/*
 * Marks the diver's position, view and hints on a map picture. Each frame OnFrame asks for the
 * current map; without one it hides the markers and the cone, otherwise it reshapes and turns the
 * cone and places the markers. Positions arrive as fractions of the picture, which Place turns
 * into UI units by the size of ImageOuterBorder. Hint markers form a pool that grows on demand and
 * is reused.
 */
#include "ui/pictures/HabitatMapUI.h"

#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace kt7 {

using platform::RectTransform, platform::Vector2;

namespace {

constexpr float Degree = std::numbers::pi_v<float> / 180;

RectTransform& RectOf(const platform::Component& component) {
    return dynamic_cast<RectTransform&>(component.Transform());
}

// Degrees from straight up, counterclockwise.
float AngleOf(Vector2 heading) { return heading.Length() < 1e-15f ? 0 : -std::atan2(heading.x, heading.y) / Degree; }

} // namespace

void MapViewCone::Describe(platform::Fields<MapViewCone>& fields) { fields.Base<platform::Graphic>(); }

void MapViewCone::Reshape(float fovInDegree, float viewRangeInMapSpace) {
    // OnFrame calls this each frame with a map, so unchanged numbers must not cause the mesh to be
    // built again.
    if (fovInDegree == fovInDegree_ && viewRangeInMapSpace == viewRangeInMapSpace_) return;
    fovInDegree_ = fovInDegree;
    viewRangeInMapSpace_ = viewRangeInMapSpace;
    MarkVerticesDirty();
}

void MapViewCone::FillMesh(platform::UiMesh& mesh) {
    mesh.Clear();
    const platform::Color32 tint(Tint());
    mesh.Add({{}, tint, {}});
    for (int i = 0; i <= Segments; ++i) {
        // Runs from minus half the angle to plus half: for 90 degrees, i = 0 gives -45, i = 5
        // gives 0, which is straight up, and i = 10 gives 45.
        const float angle = fovInDegree_ * (static_cast<float>(i) / Segments - 0.5f) * Degree;
        mesh.Add({{std::sin(angle) * viewRangeInMapSpace_, std::cos(angle) * viewRangeInMapSpace_, 0},
                  {tint.r, tint.g, tint.b, 0},
                  {}});
        // Vertex 0 is the tip and rim point i is vertex i + 1, so each triangle joins the rim
        // points i - 1 and i.
        if (i > 0) mesh.AddTriangle(0, i, i + 1);
    }
}

void DynamicThumbnailHabitatMapUIV2::Describe(platform::Fields<DynamicThumbnailHabitatMapUIV2>& fields) {
    using UI = DynamicThumbnailHabitatMapUIV2;
    fields.Base<DynamicThumbnailUIBase>();
    fields("ImagePosition", &UI::ImagePosition);
    fields("ImageHintTemplate", &UI::ImageHintTemplate);
    fields("ImageHintsParent", &UI::ImageHintsParent);
    fields("ImageOuterBorder", &UI::ImageOuterBorder);
    fields("MapViewCone", &UI::MapViewCone);
}

void DynamicThumbnailHabitatMapUIV2::Reconfigure(const DynamicThumbnailHabitatMapCallbacks& callbacks) {
    callbacks_ = callbacks;
    DynamicThumbnailUIBase::Reconfigure(DynamicThumbnailCallbacks(callbacks.DynamicThumbnail));
}

void DynamicThumbnailHabitatMapUIV2::Place(const platform::Component& marker, Vector2 from0To1) const {
    RectOf(marker).SetAnchoredPosition(ImageOuterBorder->Size() * from0To1);
}

void DynamicThumbnailHabitatMapUIV2::OnFrame() {
    auto* const map = Last<IDynamicThumbnailHabitatMap>();
    ImagePosition->Owner().SetActive(map != nullptr);
    MapViewCone->Owner().SetActive(map != nullptr);
    if (map) {
        // The range is scaled by the width alone, which keeps the cone a part of a circle on a map
        // that isn't square: 0.1 on a width of 400 gives 40.
        MapViewCone->Reshape(map->FixedFovInDegree(), map->FixedViewRange() * ImageOuterBorder->Size().x);
        Place(*ImagePosition, map->Position());
        Place(*MapViewCone, map->Position());
        RectOf(*MapViewCone).SetLocalEuler({0, 0, AngleOf(map->ViewingAngle())});
    }
    const size_t shown = map && callbacks_.ShowHints() ? PlaceHints(*map) : 0;
    for (size_t i = 0; i < hintMarkers_.size(); ++i) hintMarkers_[i]->Owner().SetActive(i < shown);
}

size_t DynamicThumbnailHabitatMapUIV2::PlaceHints(IDynamicThumbnailHabitatMap& map) {
    // Keeps its largest size so far; a negative maximum counts as 0.
    hints_.resize(std::max(hints_.size(), static_cast<size_t>(std::max(map.MaxHintCount(), 0))));
    while (hintMarkers_.size() < hints_.size()) {
        platform::SceneObject& copy = platform::Instantiate(ImageHintTemplate->Owner(), ImageHintsParent.Get());
        hintMarkers_.push_back(copy.Get<ImageReplacementV2>());
    }
    const auto count = static_cast<size_t>(std::max(map.PopulateCurrentHints(hints_), 0));
    // A count beyond the buffer is cut off here, and the loop above has made a marker for each
    // entry of the buffer.
    for (size_t i = 0; i < std::min(count, hints_.size()); ++i) Place(*hintMarkers_[i], {hints_[i].x, hints_[i].y});
    return count;
}

} // namespace kt7
