#pragma once

#include "core/callbacks/Action.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class Creature;
class IContainerWithCreatures;
class IUIContext;
enum class MoveFractionOnlyResults : int32_t;
enum class MoveFromResults : int32_t;
enum class MoveToResults : int32_t;

// Moves creatures from one container to another. In the target, a moved creature is a new object.
namespace CreatureMoves {

MoveFromResults CanMoveFrom(Creature* creature, IContainerWithCreatures& source);
MoveToResults CanMoveTo(Creature* creature, IContainerWithCreatures& target);
bool HasSpaceFor(Creature& creature, IContainerWithCreatures& target);
// Combines the three checks above. Returns Success if source and target are the same container.
MoveFractionOnlyResults CanMove(Creature* creature, IContainerWithCreatures& source, IContainerWithCreatures* target);

// Move and MoveToStorage return whether the creature is in the target now.
bool Move(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, IContainerWithCreatures* target,
          const IUIContext& ui, const Action<>& onMoved);
bool MoveToStorage(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
                   const Action<>& onMoved);
// Moves a creature to a container that the player chooses.
void MoveFrom(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
              const Action<>& onMoved);

// Move all creatures that may leave the source and that the target accepts; eggs stay. `onMoved` gets how many were
// moved and how many couldn't be, not counting eggs.
void MoveAll(IContainerWithCreatures& source, IContainerWithCreatures& target, const IUIContext& ui,
             const Action<int, int>& onMoved);
void MoveAllToStorage(IContainerWithCreatures& source, const IUIContext& ui, const Action<int, int>& onMoved);

} // namespace CreatureMoves

} // namespace kt7
