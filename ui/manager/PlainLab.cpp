/*
 * Builds the windows for choosing colours and for placing stickers on a creature. What the player
 * has chosen lives in shared state outside the PlainContent, a Color or a Stickering, which the
 * closures capture, so a content can be built anew without losing it. Choosing a creature or a
 * sticker writes to the Stickering and its view; Stickers then reads both to decide which buttons
 * there are.
 */
#include "ui/manager/PlainLab.h"

#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/items/StickerPacks.h"
#include "contracts/items/WaterTypes.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "core/results/CodeOf.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/AvailablePrototypes.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creatures.h"
#include "game/items/Stickers.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/manager/PlainParts.h"

#include <fmt/core.h>

#include <utility>

namespace kt7::PlainLab {

using namespace PlainParts;
using platform::Color, platform::Color32;

namespace {

// Null for an empty pointer as well as for a container that can't hold creatures.
IContainerWithCreatures* TankOf(const std::shared_ptr<ContainerBase>& container) {
    return dynamic_cast<IContainerWithCreatures*>(container.get());
}

// Opens the choice of a creature from all tanks.
template <class TState, class TFilter>
Button PickCreature(const std::shared_ptr<TState>& state, const std::shared_ptr<TFilter>& filter,
                    const IUIContext& ui) {
    return {ui.LidManager()->PickFish(), Stay([state, filter, &ui] {
                // Runs when the player has picked one. The choice arrives as references, so it is
                // turned into shared pointers before the state keeps it.
                const Func<bool, Aquarium&, Creature&> choose = Fn([state](Aquarium& aquarium, Creature& creature) {
                    state->Choose(Hold(&creature), Hold<ContainerBase>(&aquarium));
                    return true;
                });
                // The current choice is passed along. The cast gives null if there is no container
                // yet or if it isn't an aquarium.
                ui.UIManager()->ShowSelectCreatureFromAquariums(dynamic_cast<Aquarium*>(state->Container.get()),
                                                                state->Chosen.get(), {}, filter,
                                                                MultipleWaterTypes::SaltAndFreshAndJelly, choose);
            }),
            IconTypesV2::Swap};
}

} // namespace

// Replaces creature, container and view together, so that the view belongs to the chosen creature.
// An empty creature leaves no view.
void Stickering::Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container) {
    Chosen = std::move(creature);
    Container = std::move(container);
    View = Chosen ? Chosen->GetDynamicThumbnailPlaceStickers() : nullptr;
    // A new view knows nothing of a sticker picked earlier, so it is told here. Together with the
    // sticker choice below, this lets the player pick creature and sticker in either order.
    if (View) View->SetPrototype(Sticker);
}

// Colours

PlainContent AnyColor(const std::shared_ptr<Color>& color, ModalWindowSelectColorOptions option,
                      const Func<bool, Color32>& onSelect, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    // The swatch reads the shared colour when it is asked, and so follows the sliders.
    PlainContent content{.Swatch = Fn([color] { return Color32(*color); })};
    // Adds a slider for one component of the colour. The pointer to member says which one, so hue,
    // saturation and value share this code. The helper itself runs only within this call, but what
    // it stores captures by value.
    const auto part = [&](const Text& label, float platform::Hsv::*which) {
        // Converts the colour, changes one component and converts it back. The colour is the
        // single thing stored, so a slider never overwrites the others with old values.
        const auto set = [color, which](float value) {
            platform::Hsv hsv = platform::ToHsv(*color);
            hsv.*which = value;
            *color = platform::FromHsv(hsv.h, hsv.s, hsv.v);
        };
        content.Sliders.push_back({label, std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
                                              Fn([color, which] { return platform::ToHsv(*color).*which; }), Fn(set),
                                              FloatRange::ZeroToOne(), true, ui.ObservableObjectContext())});
    };
    part(texts.HSV_H(), &platform::Hsv::h);
    part(texts.HSV_S(), &platform::Hsv::s);
    // Without this option there are two sliders, and the value can't be changed here.
    if (option == ModalWindowSelectColorOptions::HSV_Hex) part(texts.HSV_V(), &platform::Hsv::v);
    // The colour reaches the caller with Okay alone, and the window takes over the answer of
    // onSelect. Until then the sliders have changed just the shared colour.
    content.Buttons = {{texts.Cancel()}, {texts.Okay(), Fn([color, onSelect] { return onSelect(Color32(*color)); })}};
    return content;
}

// Offers a fixed set of colours, one button each, and one more to clear.
PlainContent ColorOf(const std::vector<Color32>& available, Color32 initial, const std::vector<Color32>& disabled,
                     const Func<bool, Color32>& onSelect, const IUIContext& ui) {
    PlainContent content;
    // The present colour is ticked and stays enabled even if it is listed as disabled. With red as
    // initial and red and blue disabled, red can be chosen and blue can't.
    for (const Color32 color : available)
        content.Buttons.push_back(
            {.OnClick = Fn([color, onSelect] { return onSelect(color); }),
             .Icon = color == initial ? IconTypesV2::Confirm : IconTypesV2::None,
             .IsEnabled = color == initial || std::ranges::find(disabled, color) == disabled.end(),
             .Color = color});
    // Clearing goes through the same callback, with NoColor in place of a colour.
    content.Buttons.push_back(
        {ui.LidManager()->Clear(), Fn([onSelect] { return onSelect(RecolorSpecification::NoColor); })});
    return content;
}

// Stickers

PlainContent Stickers(GameBase& game, const std::shared_ptr<Stickering>& state, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = texts.GetModalWindowHeader(ModalWindowTypes::PersonalizeCreature),
                         .StickerView = state->View,
                         .IsLive = true};
    // The sticker goes to the state and, if there is a view, straight to the view as well.
    const auto pickSticker = [state, &ui] {
        ui.UIManager()->ShowSelectStickerPrototype(state->Sticker, nullptr, Fn([state](StickerPrototype& sticker) {
                                                       state->Sticker = &sticker;
                                                       if (state->View) state->View->SetPrototype(&sticker);
                                                       return true;
                                                   }));
    };
    content.Buttons = {PickCreature(state, SimpleEditCreatureEncapsulationFilterCanPlaceStickers::Instance(), ui),
                       {texts.PickSticker(), Stay(pickSticker), IconTypesV2::Personalize}};
    // Without a creature there is nothing to flip, reset or apply, so the two choices are all that
    // is offered.
    if (!state->Chosen) return content;
    const auto creature = std::make_shared<EditCreatureEncapsulation>(state->Chosen);
    IContainerWithCreatures* const tank = TankOf(state->Container);
    // Asks the view when called, not when built, so Apply uses the position the sticker has at the
    // time of the click.
    const auto place = [state]() -> std::shared_ptr<const EditCreatureEncapsulation::PlacementData> {
        return state->View ? state->View->GetPlacementData() : nullptr;
    };
    content.Message = Lines({AsDirectString(creature->GivenName()), creature->GetAOfBStickersPlaced(ui)});
    // Adds a button that flips one flag in the state and tells the view its new value. Which flag
    // and which setter are passed as pointers to members, for one helper to serve both axes.
    const auto flip = [&](const Text& label, bool Stickering::*which,
                          void (IDynamicThumbnailPlaceStickers::*tell)(bool)) {
        content.Buttons.push_back({.Label = label,
                                   .OnClick = Stay([state, which, tell] {
                                       (*state).*which = !((*state).*which);
                                       if (state->View) ((*state->View).*tell)((*state).*which);
                                   }),
                                   .IsEnabled = state->Sticker != nullptr});
    };
    flip(texts.StickerCreatureFlipX(), &Stickering::IsFlippedX, &IDynamicThumbnailPlaceStickers::SetFlipX);
    flip(texts.StickerCreatureFlipY(), &Stickering::IsFlippedY, &IDynamicThumbnailPlaceStickers::SetFlipY);
    using Options = IPersonalizableOptions;
    const auto now = place();
    // Reports a placed sticker to the missions. Other modes than the real game give null here and
    // are skipped.
    const Action<> onPlaced = Fn([state, &game] {
        GameReal* const career = game.AsReal();
        if (career && career->Missions() && state->Sticker)
            career->Missions()->OnStickerPlacedForMoneyOrAd(*state->Chosen, *state->Sticker);
    });
    content.Buttons.push_back(
        {.Label = texts.Reset(),
         .OnClick = Stay([creature, tank, &ui] { creature->ResetStickersInWithUIIntegration(tank, ui, {}); }),
         .IsEnabled = PersonalizeResultExtensions::IsSuccess(creature->CanResetStickersIn(tank))});
    // The price shown is for the placement at build time, with the same NormalPrice option that
    // the click uses. Without a sticker the button is disabled.
    content.Buttons.push_back(
        {.Label = texts.Apply(),
         .OnClick = Stay([state, creature, tank, place, onPlaced, &ui] {
             creature->PlaceStickerInWithUIIntegration(tank, place(), state->Sticker, Options::NormalPrice, ui,
                                                       onPlaced);
         }),
         .Value = creature->GetPricePlaceSticker(now.get(), state->Sticker, Options::NormalPrice, true),
         .IsEnabled = state->Sticker != nullptr &&
                      PersonalizeResultExtensions::TreatAsSuccessInUI(creature->CanPlaceStickerAtAllIn(tank))});
    return content;
}

} // namespace kt7::PlainLab
