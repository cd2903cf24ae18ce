#pragma once

#include "gfx/pictures/IPictures.h"

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

class GfxHabitat;

// What the diver's map asks of a habitat. It outlives the twin with the map that shows it.
class HabitatMap final : public IMapSource {
public:
    explicit HabitatMap(const GfxHabitat& owner) : owner_(&owner) {}

    void Draw();      // once everything lies where it belongs
    void Forget();    // what was drawn
    void LeaveTwin(); // which ends

    platform::Vector2 RelativeDiverPosition() override;
    platform::Vector2 DiverVector() override;
    platform::Camera* DiverCamera() override;
    platform::Ref<platform::Texture> Minimap() override; // the authored one, else that which was drawn
    IDynamicThumbnailUIStates MapRotation() override;
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override; // where what is looked for lies

private:
    Shoalcore::IHabitat* Shown() const;

    const GfxHabitat* owner_;
    platform::Ref<platform::Texture2D> drawn_;
};

} // namespace kt7
