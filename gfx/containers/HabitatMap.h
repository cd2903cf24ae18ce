#pragma once

#include "gfx/pictures/IPictures.h"

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

class GfxHabitat;

// Data for the map that the diver sees in a habitat. May outlive the habitat's twin, and then provides a default map.
class HabitatMap final : public IMapSource {
public:
    explicit HabitatMap(const GfxHabitat& owner) : owner_(&owner) {}

    void Draw();      // must be called after the habitat is built
    void Forget();    // discards the drawn map
    void LeaveTwin(); // must be called when the twin is destroyed

    platform::Vector2 RelativeDiverPosition() override;
    platform::Vector2 DiverVector() override;
    platform::Camera* DiverCamera() override;
    platform::Ref<platform::Texture> Minimap() override; // the authored map, else the drawn one, else a default
    IDynamicThumbnailUIStates MapRotation() override;
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override;

private:
    Shoalcore::IHabitat* Shown() const;

    const GfxHabitat* owner_;
    platform::Ref<platform::Texture2D> drawn_;
};

} // namespace kt7
