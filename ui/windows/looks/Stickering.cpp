/*
 * Passes the sticker and both flips on to the creature's preview after each change.
 */
#include "ui/windows/looks/Stickering.h"

#include "contracts/pictures/IDynamicThumbnail.h"
#include "game/containers/base/ContainerBase.h"
#include "game/creatures/Creature.h"
#include "game/items/Stickers.h"

namespace kt7 {

void Stickering::Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container) {
    creature_ = std::move(creature);
    container_ = std::move(container);
    // Another creature has another preview, which knows nothing of the earlier choices; Tell
    // repeats them.
    view_ = creature_ ? creature_->GetDynamicThumbnailPlaceStickers() : nullptr;
    Tell();
}
void Stickering::SetSticker(StickerPrototype* sticker) {
    sticker_ = sticker;
    Tell();
}
void Stickering::SetFlipped(bool x, bool y) {
    isFlippedX_ = x;
    isFlippedY_ = y;
    Tell();
}
void Stickering::Redraw() const {
    if (!view_) return;
    // With isFlippedX_ false, the preview gets true and then false: a change, but the same final
    // state.
    view_->SetFlipX(!isFlippedX_); // the preview is only redrawn after a change
    view_->SetFlipX(isFlippedX_);
}
void Stickering::Tell() const {
    if (!view_) return;
    view_->SetPrototype(sticker_);
    view_->SetFlipX(isFlippedX_);
    view_->SetFlipY(isFlippedY_);
}

} // namespace kt7
