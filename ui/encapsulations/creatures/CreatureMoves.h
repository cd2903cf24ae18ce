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

// Moving creatures between containers, one by one or a whole nursery. A creature arrives as a new object.
namespace CreatureMoves {

MoveFromResults CanMoveFrom(Creature* creature, IContainerWithCreatures& source);
MoveToResults CanMoveTo(Creature* creature, IContainerWithCreatures& target);
bool HasSpaceFor(Creature& creature, IContainerWithCreatures& target);
// Both, and whether there is room.
MoveFractionOnlyResults CanMove(Creature* creature, IContainerWithCreatures& source, IContainerWithCreatures* target);

// These tell the player how it went and answer whether the creature is where it should be.
bool Move(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, IContainerWithCreatures* target,
          const IUIContext& ui, const Action<>& onMoved);
bool MoveToStorage(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
                   const Action<>& onMoved);
// Lets the player choose where to.
void MoveFrom(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
              const Action<>& onMoved);

// All that can leave, as far as there is room. The callback gets how many moved and how many didn't, though they are
// old enough; then a toast tells.
void MoveAll(IContainerWithCreatures& source, IContainerWithCreatures& target, const IUIContext& ui,
             const Action<int, int>& onMoved);
void MoveAllToStorage(IContainerWithCreatures& source, const IUIContext& ui, const Action<int, int>& onMoved);

} // namespace CreatureMoves

} // namespace kt7
