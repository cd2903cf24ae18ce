#pragma once

#include "contracts/creatures/CatchCreature.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "ui/windows/CommonRecords.h"

#include <memory>

// Records with which the windows of this folder are opened.
namespace kt7 {

class ContainerBase;
class EditCreatureEncapsulation;
class GameBase;

// Data for the window about a creature. The player can page through all `Creatures`.
struct CreatureInfoWindow {
    std::shared_ptr<ContainerBase> Container;
    Pages<EditCreatureEncapsulation> Creatures;
    ModalWindowCreatureInfoUseCases UseCase;
    ModalWindowTypes Type() const;
};

// Data for the window that shows a creature caught outside a mission. `Kind` also tells whether the creature belongs to
// a newly discovered kind.
struct CaughtWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    CatchCreatureResult Caught;
    ModalWindowTypes Type() const { return Kind; }
};

} // namespace kt7
