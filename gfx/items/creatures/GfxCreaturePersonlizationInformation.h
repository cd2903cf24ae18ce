#pragma once

#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "core/callbacks/Action.h"
#include "engine/contract/animals/CustomFishSprite.h"

#include <span>
#include <vector>

namespace kt7 {

class ILogicStickerPrototype;

// Where the player has put a sticker on a creature's side. Position runs from (0, 0) at the lower left corner of the
// side to (1, 1) at the upper right.
struct StickerPlacement final : IGfxCreaturePrototypeIPersonalizationInformationIStickerPlacementData {
    ILogicStickerPrototype* Prototype = nullptr;
    platform::Vector2 Position{0.5f, 0.5f};
    float Scale = 0.5f;
    float EulerAngle = 0; // degrees
    bool FlipX = false, FlipY = false;

    // Converts the placement to the saved form. `key` is the sticker's key in the catalogue.
    Shoalcore::CustomFishSprite AsSprite(uint16_t key) const;
};

// The stickers on one creature.
class GfxCreaturePersonlizationInformation final : public virtual IGfxCreaturePrototypeIPersonalizationInformation {
public:
    static constexpr int OverallMaxEverAllowed = 3, InitialCountAllowed = 1;

    // Reads the stickers from saved data, up to the greatest number allowed. `changed` is called after each change.
    explicit GfxCreaturePersonlizationInformation(std::span<const uint8_t> data, Action<> changed = {});

    const std::vector<Shoalcore::CustomFishSprite>& CustomFishSprites() const { return stickers_; }

    int32_t StickerCount() override { return static_cast<int32_t>(stickers_.size()); }
    PersonalizeResults CanPlaceSticker(const IStickerPlacementData* placementData) override;
    PersonalizeResults PlaceSticker(const IStickerPlacementData* placementData) override;
    PersonalizeResults CanResetStickers() override;
    PersonalizeResults ResetStickers() override;
    int32_t GetMaximumStickerCountNotConsideringSkills() override { return InitialCountAllowed; }
    Bytes GetGfxData() override;

private:
    std::vector<Shoalcore::CustomFishSprite> stickers_;
    Action<> changed_;
};

} // namespace kt7
