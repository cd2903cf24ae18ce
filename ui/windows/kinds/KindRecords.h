#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"

#include <memory>
#include <vector>

// Records with which the windows of this folder are opened.
namespace kt7 {

class ContainerBase;
class CreatureCollectionMission;
class CreaturePrototype;
class DecorationPrototype;
class EditDecorationEncapsulation;
class GameBase;
class OwnedDecoration;
class Storage;
class StorageItemEncapsulation;

// Data for the windows about a kind of creature. `Mission`: the mission to breed it, if the window is about that.
struct CreatureKindWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<CreaturePrototype> Creature;
    CreatureCollectionMission* Mission = nullptr;
    ModalWindowTypes Type() const { return Kind; }
};

struct DecorationKindWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationPrototypeInfo;
    std::shared_ptr<DecorationPrototype> Kind;
};

// Data for the window about one of the player's decorations, placed or in the storage.
struct DecorationInfoWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    ModalWindowDecorationInfoUseCases UseCase;
    size_t First = 0; // index of the decoration that is shown first
    std::shared_ptr<ContainerBase> Container = {};
    std::vector<std::shared_ptr<EditDecorationEncapsulation>> Placed = {};
    std::shared_ptr<kt7::Storage> Storage = {}; // set instead of Container and Placed
    std::vector<std::shared_ptr<StorageItemEncapsulation>> Stored = {};

    size_t Count() const { return Storage ? Stored.size() : Placed.size(); }
    std::shared_ptr<OwnedDecoration> At(size_t i) const;
};

// Data for the window in which the player chooses a kind of creature. `OnSelect` returns whether the window closes.
struct SelectCreatureKindWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturePrototype;
    std::vector<std::shared_ptr<CreaturePrototype>> Kinds;
    std::shared_ptr<CreaturePrototype> Initial, Exclusion; // may be null; Exclusion isn't offered
    Func<bool, CreaturePrototype&> OnSelect;
};

} // namespace kt7
