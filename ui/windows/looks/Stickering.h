#pragma once

#include <memory>

namespace kt7 {

class ContainerBase;
class Creature;
class IDynamicThumbnailPlaceStickers;
class StickerPrototype;

// A creature, and the sticker that the player is placing on it.
class Stickering {
public:
    void Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container);
    void SetSticker(StickerPrototype* sticker); // the sticker belongs to the game
    void SetFlipped(bool x, bool y);
    void Redraw() const; // call it after stickers were removed

    const std::shared_ptr<Creature>& ItsCreature() const { return creature_; }
    const std::shared_ptr<ContainerBase>& Container() const { return container_; }
    StickerPrototype* Sticker() const { return sticker_; }
    // The preview of the creature with its stickers; null without a creature.
    const std::shared_ptr<IDynamicThumbnailPlaceStickers>& View() const { return view_; }
    bool IsFlippedX() const { return isFlippedX_; }
    bool IsFlippedY() const { return isFlippedY_; }

private:
    void Tell() const;

    std::shared_ptr<Creature> creature_;
    std::shared_ptr<ContainerBase> container_;
    StickerPrototype* sticker_ = nullptr;
    std::shared_ptr<IDynamicThumbnailPlaceStickers> view_;
    bool isFlippedX_ = false, isFlippedY_ = false;
};

} // namespace kt7
