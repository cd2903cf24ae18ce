#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"

#include <memory>
#include <vector>

// What the windows of this folder are opened with.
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

// A kind; for a collection also its mission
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

// One of the player's decorations among all of its place, which is a tank or the storage
struct DecorationInfoWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    ModalWindowDecorationInfoUseCases UseCase;
    size_t First = 0; // to be seen
    std::shared_ptr<ContainerBase> Container = {};
    std::vector<std::shared_ptr<EditDecorationEncapsulation>> Placed = {};
    std::shared_ptr<kt7::Storage> Storage = {}; // else
    std::vector<std::shared_ptr<StorageItemEncapsulation>> Stored = {};

    size_t Count() const { return Storage ? Stored.size() : Placed.size(); }
    std::shared_ptr<OwnedDecoration> At(size_t i) const;
};

// The function answers whether the window closes.
struct SelectCreatureKindWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturePrototype;
    std::vector<std::shared_ptr<CreaturePrototype>> Kinds;
    std::shared_ptr<CreaturePrototype> Initial, Exclusion; // may be none
    Func<bool, CreaturePrototype&> OnSelect;
};

} // namespace kt7
