/*
 * Opens the windows that deal with looks and kinds: recolouring, stickers, colours, information
 * about fish and decorations, and the pickers. OpenLook begins a career with windows and hands its
 * UI manager and tank to a small function, which prepares what the window needs and then makes the
 * call that opens it. Builders in several languages are templates, since a scene takes a function
 * without parameters. Most of the objects shown come from the tank, the others from the game's
 * prototypes.
 */
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/AvailablePrototypes.h"
#include "game/creatures/Creature.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

// Begins at level 12 and runs the given function at once, while the shown windows still exist.
// That is why the lambdas below may use both references without keeping them.
template <class TOpen>
void OpenLook(const TOpen& open, SupportedLanguages language = SupportedLanguages::English) {
    const ShownWindows shown = ShownWindows::Begin(language, 12);
    open(shown.UI(), shown.Tank());
}

void Lab() {
    OpenLook([](IUIManager& ui, Aquarium&) { ui.ShowLab(); });
}
// The language is a template argument so that NewColors<SupportedLanguages::Russian> is still a
// plain function for the table. Without an argument it is the English one.
template <SupportedLanguages Language = SupportedLanguages::English>
void NewColors() {
    OpenLook(
        [](IUIManager& ui, Aquarium& tank) {
            const auto fish = *tank.Creatures().TheItems().begin();
            const RecolorSpecification pink{{0, 0, 255}, {230, 60, 120}, 0.9f};
            // The fish gets its new colour before the window opens, so the window has a change to
            // show. Just the first of the three entries is filled, and the other two stay empty.
            static_cast<void>(fish->Recolor({pink, {}, {}}, IRecolorableOptions::Free));
            ui.ShowRecolorCreature(fish.get(), &tank);
        },
        Language);
}
void NewColorsOfATallFish() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        // The tall fish gets a second tank of its own, where it is the one creature in the data,
        // because the window takes a fish together with its tank.
        AquariumCreationData data = tests::NewTankData(tank.Game());
        data.Creatures = {tests::CreatureData(tank.Game(), "FreshwaterAngelfish")};
        Aquarium& home = tests::OwnTank(tank.Game(), data);
        ui.ShowRecolorCreature(home.Creatures().TheItems().begin()->get(), &home);
    });
}
void NewColorsNobody() {
    // Two null pointers stand for no fish and no tank, which is the state before a choice.
    OpenLook([](IUIManager& ui, Aquarium&) { ui.ShowRecolorCreature(nullptr, nullptr); });
}
template <SupportedLanguages Language = SupportedLanguages::English>
void FishInfo() {
    OpenLook(
        [](IUIManager& ui, Aquarium& tank) {
            // Takes the kind from a living fish, so what is shown is the prototype and not this
            // one animal.
            ui.ShowCreaturePrototypeInfoGeneral((*tank.Creatures().TheItems().begin())->CreaturePrototype());
        },
        Language);
}
// Shows a hybrid that a collection mission asks for.
template <auto Show>
void Hybrid() {
    // Show is a pointer to a member function of the UI manager, so the information for a mission
    // and that for a newly bred fish share this code. The game must be a real one and have at
    // least one collection mission, whose first entry is used.
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        (ui.*Show)(*tank.Game().AsReal()->Missions()->CreatureCollectionMissions().front());
    });
}
void BigFishInfo() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        // Looked up by its identifier among the kinds of the game, so no manta ray has to live in
        // the tank.
        ui.ShowCreaturePrototypeInfoGeneral(*tank.Game().Creatures().GetTheOnePrototype(Identifier("MantaRay")));
    });
}
void DecorationInfo() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        EditDecorationEncapsulation::All all;
        for (const auto& each : tank.Decorations().TheItems())
            all.push_back(std::make_shared<EditDecorationEncapsulation>(each));
        // Opens with the second piece, which has neighbours in the list on either side if there
        // are three or more. The tank needs at least two decorations. The selected wrapper is the
        // one from the list, not a new one.
        ui.ShowDecorationInfo(&tank, all.at(1), all, ModalWindowDecorationInfoUseCases::Standard);
    });
}
void DecorationLocked() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        // Index 4 is the fifth decoration, so the tank needs at least five.
        const auto stone = std::make_shared<EditDecorationEncapsulation>(tank.Decorations().TheItems()[4]);
        // The lock is requested before the window opens, through the same wrapper that the window
        // receives.
        static_cast<void>(stone->RequestLockState(tank, LockStates::Locked));
        ui.ShowDecorationInfo(&tank, stone, {}, ModalWindowDecorationInfoUseCases::Standard);
    });
}
void KindOfDecoration() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        ui.ShowDecorationPrototypeInfo(*tank.Game().Decorations().GetTheOnePrototype(Identifier("StoneARound")));
    });
}
// The identifier decides what the window has to offer: the table uses one kind with several shapes
// and one with a single shape. No current variant and no callback are passed.
void PickAShape(const char* id) {
    OpenLook([id](IUIManager& ui, Aquarium& tank) {
        DecorationPrototype& kind = *tank.Game().Decorations().GetTheOnePrototype(Identifier(id));
        ui.ShowSelectDecorationPrototypeVariant(kind, nullptr, nullptr, {});
    });
}
void PickACreature() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        // No creature is preselected, and the water types cover salt, fresh and jelly, so the
        // choice is not narrowed by water.
        ui.ShowSelectCreatureFromAquariums(&tank, nullptr, {}, nullptr, MultipleWaterTypes::SaltAndFreshAndJelly, {});
    });
}

void PickASticker() {
    OpenLook([](IUIManager& ui, Aquarium&) { ui.ShowSelectStickerPrototype(nullptr, nullptr, {}); });
}
void PickAParent() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        // The kinds are those the game's permissions allow for breeding. The second and the first
        // of them are passed as single kinds beside the list, so at least two are needed.
        const auto kinds = tank.Game().Available().GetAvailableCreaturePrototypesBreedLabAccordingToPermissions(
            MultipleWaterTypes::SaltAndFresh);
        ui.ShowSelectCreaturePrototype(kinds, kinds.at(1).get(), kinds.at(0).get(), {});
    });
}

// Passes the first fish with its tank and changes neither, so the languages can share a start.
template <SupportedLanguages Language = SupportedLanguages::English>
void StickerOnAFish() {
    OpenLook([](IUIManager& ui,
                Aquarium& tank) { ui.ShowPersonalizeCreature(tank.Creatures().TheItems().begin()->get(), &tank); },
             Language);
}
void MixAColor() {
    OpenLook([](IUIManager& ui, Aquarium&) {
        // This overload takes a free colour and the options for mixing it, while PickAColor below
        // passes a fixed list.
        ui.ShowSelectColor(platform::Color32(230, 90, 40), ModalWindowSelectColorOptions::HSV_Hex, {});
    });
}
void PickAColor() {
    OpenLook([](IUIManager& ui, Aquarium& tank) {
        const auto colors = (*tank.Creatures().TheItems().begin())->GetAvailableSourceColors();
        // The second colour is the present one, and the fourth goes into the last list, as in use
        // elsewhere. The fish must therefore offer at least four source colours.
        ui.ShowSelectColor(colors.at(1), colors, {}, {colors.at(3)});
    });
}

} // namespace

std::span<const TestScene> LookWindowScenes() {
    // The five rows without CareerAtLevel<12> are those whose builders change the game before the
    // window opens: three recolour a fish, one adds a tank, and one locks a decoration. A new row
    // that changes something should leave out the start as well, so that other scenes don't find
    // the change.
    static constexpr TestScene scenes[] = {
        {"Lab", "three ways to make a fish one's own", Lab, 60, 1200, 540, false, &CareerAtLevel<12>},
        {"NewColors", "which colour becomes which, and what it costs", NewColors, 60, 1200, 540, false},
        {"NewColorsRussian", "long words fit", NewColors<SupportedLanguages::Russian>, 60, 1200, 540, false},
        {"NewColorsGerman", "long words fit", NewColors<SupportedLanguages::German>, 60, 1200, 540, false},
        {"NewColorsOfATallFish", "as large as one more long than high", NewColorsOfATallFish, 60, 960, 540, false},
        {"NewColorsNobody", "first of all a fish is chosen", NewColorsNobody, 60, 1200, 540, false, &CareerAtLevel<12>},
        {"StickerOnAFish", "how to choose, move, turn and enlarge it", StickerOnAFish, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"StickerOnAFishRussian", "long words fit", StickerOnAFish<SupportedLanguages::Russian>, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"MixAColor", "what each slider will do before it is moved", MixAColor, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"PickAColor", "the present one, and one that is in use elsewhere", PickAColor, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"FishInfo", "worth its price or not, within three seconds", FishInfo, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"FishInfoRussian", "long words fit", FishInfo<SupportedLanguages::Russian>, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"DecorationInfo", "what can be done with this piece", DecorationInfo, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"HybridInfo", "who its parents are", Hybrid<&IUIManager::ShowCreaturePrototypeInfoCollectionMission>, 60, 1200,
         540, false, &CareerAtLevel<12>},
        {"JustBred", "what it brings", Hybrid<&IUIManager::ShowCreaturePrototypeInfoCollectionJustBred>, 60, 1200, 540,
         false, &CareerAtLevel<12>},
        {"BigFishInfo", "it can't be bred", BigFishInfo, 60, 1200, 540, false, &CareerAtLevel<12>},
        {"DecorationLocked", "why it can't be sold", DecorationLocked, 60, 1200, 540, false},
        {"KindOfDecoration", "its size, its price and its shapes", KindOfDecoration, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"PickAShape", "the piece in each of its shapes, whole and large", [] { PickAShape("Stones2PackA"); }, 60, 1200,
         540, false, &CareerAtLevel<12>},
        {"TheOnlyShape", "one more tap adds it", [] { PickAShape("StoneARound"); }, 60, 1200, 540, false,
         &CareerAtLevel<12>},
        {"PickASticker", "large pictures, no words", PickASticker, 60, 1200, 540, false, &CareerAtLevel<12>},
        {"PickAParent", "the present one, and what comes later", PickAParent, 60, 1200, 540, false, &CareerAtLevel<12>},
        {"PickACreature", "who lives where", PickACreature, 60, 1200, 540, false, &CareerAtLevel<12>},
    };
    return scenes;
}

} // namespace scenes
