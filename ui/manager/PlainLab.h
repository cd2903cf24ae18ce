#pragma once

#include "contracts/items/RecolorSpecifications.h"
#include "contracts/managers/WindowUseCases.h"
#include "ui/windows/PlainContent.h"

#include <array>
#include <memory>
#include <vector>

namespace kt7 {

class ContainerBase;
class Creature;
class CreaturePrototype;
class EditCreatureEncapsulation;
class GameBase;
class IDynamicThumbnailPlaceStickers;
class StickerPack;
class StickerPrototype;
enum class MultipleWaterTypes : int32_t;
template <class T>
class IFilter;

// The plain windows in which creatures are changed. What the player has chosen there lasts as long as the window.
namespace PlainLab {

// A creature in its container, and what it is to become.
struct Stickering {
    std::shared_ptr<Creature> Chosen;
    std::shared_ptr<ContainerBase> Container;
    StickerPrototype* Sticker = nullptr; // the game keeps them
    std::shared_ptr<IDynamicThumbnailPlaceStickers> View;
    bool IsFlippedX = false, IsFlippedY = false;

    void Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container);
};

PlainContent Stickers(GameBase& game, const std::shared_ptr<Stickering>& state, const IUIContext& ui);

// Choices
PlainContent AnyColor(const std::shared_ptr<platform::Color>& color, ModalWindowSelectColorOptions option,
                      const Func<bool, platform::Color32>& onSelect, const IUIContext& ui);
PlainContent ColorOf(const std::vector<platform::Color32>& available, platform::Color32 initial,
                     const std::vector<platform::Color32>& disabled, const Func<bool, platform::Color32>& onSelect,
                     const IUIContext& ui);

} // namespace PlainLab

} // namespace kt7
