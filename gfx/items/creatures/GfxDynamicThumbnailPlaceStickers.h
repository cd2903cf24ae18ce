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

// The view in which the player places a sticker: the creature from the side with its stickers and the new one. It is
// drawn once a frame at most.
class GfxDynamicThumbnailPlaceStickers final : public IDynamicThumbnailPlaceStickers, public CallbackTarget {
public:
    static std::shared_ptr<GfxDynamicThumbnailPlaceStickers> Create(GfxCreature& creature); // none but for fish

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

private:
    void MakeFish();
    void End(); // of what it draws with
    void Refresh();
    void Draw();

    float Edge() const; // of the picture, in parts of the fish's length
    GfxCreature* Creature() const { return creatureLife_.Alive() ? &creature_ : nullptr; }

    GfxCreature& creature_; // a window may show the view for a while after its end
    const platform::Life::Token creatureLife_;
    const std::shared_ptr<FishSpecies> species_;
    const platform::Rect side_; // of the fish, in parts of its length
    DynamicThumbnailHelper helper_;
    platform::Ref<platform::RenderTexture> picture_;
    platform::Ref<Shoalcore::IFish> fish_;
    std::shared_ptr<StickerPlacement> placement_ = std::make_shared<StickerPlacement>();
};

} // namespace kt7
