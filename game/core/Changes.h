#pragma once

namespace kt7 {

class ContainerBase;
class GameBase;

// Something that belongs into the save has changed: the game is saved soon.
void MarkChanged(GameBase& game);
void MarkChanged(ContainerBase& container);
// If it did; passes the answer on.
bool MarkedIf(bool hasChanged, GameBase& game);

} // namespace kt7
