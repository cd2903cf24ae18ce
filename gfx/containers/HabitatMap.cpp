/*
 * Provides the diver's map: its picture, the diver's position and the hints on it. All of it is
 * read from the habitat through the twin, and Shown is the one place that decides whether there is
 * a habitat at all. After LeaveTwin, or while no habitat is built, the methods give defaults
 * instead.
 */
#include "gfx/containers/HabitatMap.h"

#include "core/callbacks/Guard.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "gfx/bridge/ISceneCamera.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/containers/OpenSea.h"
#include "gfx/pictures/HabitatMapDrawing.h"
#include "platform/drawing/Texture.h"

#include <utility>

namespace kt7 {

using platform::Vector2;
using platform::Vector3;

Shoalcore::IHabitat* HabitatMap::Shown() const { return owner_ ? owner_->Habitat() : nullptr; }

void HabitatMap::Draw() {
    // Draws once and keeps the picture until Forget. If drawing gives no picture, Minimap falls
    // back to the default map.
    if (Shown() && !drawn_) Guarded("a map", [this] { drawn_ = DrawHabitatMap(*Shown(), MapRotation()); });
}
// Empties the member before the texture is destroyed, so that Minimap can't return a destroyed
// picture.
void HabitatMap::Forget() { Shoalcore::DestroyEngineObject(std::exchange(drawn_, nullptr).Get()); }
void HabitatMap::LeaveTwin() {
    Forget();
    owner_ = nullptr;
}

Vector2 HabitatMap::RelativeDiverPosition() { return Shown() ? Shown()->GetRelativeDiverPosition() : Vector2(); }
Vector2 HabitatMap::DiverVector() { return Shown() ? Shown()->GetDiverVector() : Vector2(); }
platform::Camera* HabitatMap::DiverCamera() { return Shown() ? owner_->DiverCamera() : nullptr; }

platform::Ref<platform::Texture> HabitatMap::Minimap() {
    const auto* const habitats = Shoalcore::Single<Shoalcore::HabitatLibrary>();
    if (!habitats) return nullptr;
    if (!Shown()) return habitats->DefaultHabitatMap();
    const auto* const layout =
        habitats->GetHabitatData(owner_->GetHabitatType(), owner_->HabitatVersionCode()).definition;
    if (layout && layout->minimapTexture) return layout->minimapTexture.Get();
    return drawn_ ? drawn_.Get() : habitats->DefaultHabitatMap();
}

IDynamicThumbnailUIStates HabitatMap::MapRotation() {
    return owner_ && owner_->MissionData() ? owner_->MissionData()->mapRotation : IDynamicThumbnailUIStates::Default;
}

int32_t HabitatMap::PopulateCurrentHints(std::span<Vector3> hints) {
    Shoalcore::IHabitat* const habitat = Shown();
    if (!habitat) return 0;
    // Comes before the check for mission data, because the open sea has hints even without a
    // mission.
    if (owner_->IsDeepOcean()) return static_cast<int32_t>(OpenSea::FindPlaces(*habitat, hints));
    if (!owner_->MissionData()) return 0;
    if (owner_->IsPolluted()) return habitat->PopulatePollutionItemsForMap(hints);
    size_t count = 0;
    for (Shoalcore::ICreature* const creature : habitat->creatures()) {
        // The caller's span sets the limit: with room for 3 hints and 5 sought creatures, the
        // first 3 are written.
        if (count == hints.size()) break;
        if (owner_->IsSought(*creature))
            hints[count++] = habitat->WorldToRelativeMapPosition(creature->centerPosition());
    }
    // Only this many entries were written; the rest of the span keeps its old contents.
    return static_cast<int32_t>(count);
}

} // namespace kt7
