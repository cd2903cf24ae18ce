#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "contracts/windows/WindowsData.h"
#include "core/callbacks/Action.h"
#include "ui/windows/looks/Recoloring.h"
#include "ui/windows/looks/Stickering.h"

#include <memory>
#include <vector>

// Records with which the windows of this folder are opened. `OnSelect` returns whether the window closes.
namespace kt7 {

class Aquarium;
class DecorationPrototype;
class DecorationPrototypeVariantInformation;
class EditCreatureEncapsulation;
class GameBase;
class StickerPack;
class StickerPrototype;
enum class MultipleWaterTypes : int32_t;
template <class T>
class IFilter;

struct RecolorWindow {
    static constexpr auto Type = ModalWindowTypes::RecolorCreature;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Recoloring> State;
};

struct SelectColorWindow {
    static constexpr auto Type = ModalWindowTypes::SelectColor;
    platform::Color32 Color; // the current one
    ModalWindowSelectColorOptions Option;
    Func<bool, platform::Color32> OnSelect;
};

struct SelectColorFromSetWindow {
    static constexpr auto Type = ModalWindowTypes::SelectColorFromSet;
    std::vector<platform::Color32> Available, Disabled;
    platform::Color32 Initial;
    Func<bool, platform::Color32> OnSelect;
};

// Data for the window in which the player chooses one of his creatures. It lists those `Aquariums` whose water is in
// `Supported`. Only creatures that pass `Available` can be chosen.
struct SelectCreatureWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturesFromAllAquariumsList;
    std::vector<std::shared_ptr<Aquarium>> Aquariums;
    std::shared_ptr<Aquarium> InitialAquarium;
    std::shared_ptr<Creature> InitialCreature; // may be null
    std::shared_ptr<const IFilter<EditCreatureEncapsulation>> Available;
    MultipleWaterTypes Supported;
    Func<bool, Aquarium&, Creature&> OnSelect;
};

// The sticker with which the window opens; null: none. Nothing sets it so far.
struct ModalWindowPersonalizeCreatureSessionData final : IWindowSessionData {
    StickerPrototype* Sticker = nullptr;
};

struct PersonalizeWindow {
    static constexpr auto Type = ModalWindowTypes::PersonalizeCreature;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Stickering> State;
};

struct SelectStickerWindow {
    std::shared_ptr<GameBase> Game; // owns the stickers
    StickerPrototype *Present = nullptr, *Exclusion = nullptr;
    Func<bool, StickerPrototype&> OnSelect = {};
    StickerPack* Pack = nullptr; // if set, the window only shows what this pack contains
    ModalWindowTypes Type() const {
        return Pack ? ModalWindowTypes::StickerPackContents : ModalWindowTypes::SelectStickerPrototype;
    }
};

struct SelectVariantWindow {
    using Variant = std::shared_ptr<DecorationPrototypeVariantInformation>;
    std::shared_ptr<DecorationPrototype> Kind;
    std::vector<Variant> Variants;
    Variant Present; // one of Variants, or null
    Func<bool, const DecorationPrototypeVariantInformation&> OnSelect;
    ModalWindowTypes Type() const; // differs for kinds that have only one shape
};

} // namespace kt7
