#pragma once

#include "contracts/items/CatchCreature.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowUseCases.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

#include <memory>

// What the windows of this folder are opened with.
namespace kt7 {

class ContainerBase;
class EditCreatureEncapsulation;
class GameBase;
class Storage;
class StorageItemEncapsulation;

struct CreatureInfoWindow {
    std::shared_ptr<ContainerBase> Container;
    Pages<EditCreatureEncapsulation> Creatures;
    ModalWindowCreatureInfoUseCases UseCase;
    ModalWindowTypes Type() const;
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct StoredCreatureWindow {
    static constexpr auto Type = ModalWindowTypes::CreatureInfoStorage;
    std::shared_ptr<kt7::Storage> Storage;
    Pages<StorageItemEncapsulation> Items;
    ModalWindowCreatureInfoUseCases UseCase;
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct CaughtWindow { // outside missions
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    CatchCreatureResult Caught;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};

} // namespace kt7
