#pragma once

#include "contracts/pictures/DynamicThumbnails.h"
#include "core/callbacks/CallbackTarget.h"
#include "gfx/items/creatures/GfxCreaturePersonlizationInformation.h"
#include "platform/drawing/Texture.h"

#include <memory>

namespace Shoalcore {
class IFish;
}

namespace kt7 {

class FishSpecies;
class GfxCreature;

// The picture in which the player places a sticker on a creature.
class GfxDynamicThumbnailPlaceStickers final : public IDynamicThumbnailPlaceStickers, public CallbackTarget {
public:
    // Returns null for animals other than fish.
    static std::shared_ptr<GfxDynamicThumbnailPlaceStickers> Create(GfxCreature& creature);

    GfxDynamicThumbnailPlaceStickers(GfxCreature& creature, std::shared_ptr<FishSpecies> species);
    ~GfxDynamicThumbnailPlaceStickers() override;

    GetDynamicThumbnailUseCases UseCase() override { return GetDynamicThumbnailUseCases::PlaceStickers; }
    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Default; }
    void Use(IDynamicThumbnailIApplier& applier) override;
    void Release(IDynamicThumbnailIApplier& applier) override;

    void SetPrototype(ILogicStickerPrototype* prototypeOrNone) override;
    void SetFlipX(bool flip) override;
    void SetFlipY(bool flip) override;
    bool Move(const IMoveSpecification& specification) override;
    bool Rotate(const IRotateSpecification& specification) override;
    bool Zoom(const IZoomSpecification& specification) override;
    std::shared_ptr<IStickerPlacementData> GetPlacementData() override { return placement_; }

    void OnStickersChanged(); // must be called after a change; if the new sticker has been placed, begins the next one

private:
    void MakeFish();
    void End(); // destroys the fish and its texture
    void Refresh();
    void Draw();
    platform::Vector2 FreePlace() const; // for the middle of a new sticker

    float Edge() const; // edge of the square picture, in fish lengths
    GfxCreature* Creature() const { return creatureLife_.Alive() ? &creature_ : nullptr; }

    GfxCreature& creature_; // may be destroyed while a window still shows this picture; use Creature() instead
    const platform::Life::Token creatureLife_;
    const std::shared_ptr<FishSpecies> species_;
    const platform::Rect side_; // rectangle around the fish, in fish lengths
    DynamicThumbnailHelper helper_;
    platform::Ref<platform::RenderTexture> picture_;
    platform::Ref<Shoalcore::IFish> fish_;
    std::shared_ptr<StickerPlacement> placement_ = std::make_shared<StickerPlacement>();
};

} // namespace kt7
