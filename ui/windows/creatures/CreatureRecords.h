#pragma once

#include "contracts/creatures/CatchCreature.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "ui/windows/CommonRecords.h"

#include <memory>

// What the windows of this folder are opened with.
namespace kt7 {

class ContainerBase;
class EditCreatureEncapsulation;
class GameBase;

// A creature in a container, which may be the storage
struct CreatureInfoWindow {
    std::shared_ptr<ContainerBase> Container;
    Pages<EditCreatureEncapsulation> Creatures;
    ModalWindowCreatureInfoUseCases UseCase;
    ModalWindowTypes Type() const;
};

// Caught outside missions. A kind that was just discovered brings a reward.
struct CaughtWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    CatchCreatureResult Caught;
    ModalWindowTypes Type() const { return Kind; }
};

} // namespace kt7
