/*
 * Keeps the list of plans and a count per type in step, so that asking for a type needs no search;
 * all removals go through RemoveAt.
 */
#include "engine/fish/brain/InstructionStack.h"

namespace Shoalcore {

void InstructionStack::Push(std::unique_ptr<TargetInstruction> instruction) {
    ++counts_[static_cast<size_t>(instruction->type)];
    list_.push_back(std::move(instruction));
}

void InstructionStack::PushUnderTop(std::unique_ptr<TargetInstruction> instruction) {
    ++counts_[static_cast<size_t>(instruction->type)];
    list_.insert(list_.end() - 1, std::move(instruction));
}

void InstructionStack::Pop() { RemoveAt(list_.size() - 1); }

void InstructionStack::RemoveAllInstructionsOfType(TargetInstructionType type) {
    for (size_t i = list_.size(); i-- > 0 && Count(type) > 0;)
        if (list_[i]->type == type) RemoveAt(i);
}

void InstructionStack::RemoveAllInstructionsButTheLastOne() {
    while (list_.size() > 1) Pop();
}

// The plan moves to `removed_` first, so `leaving` stays valid. OnRemove runs last and sees a
// stack and counts without it.
void InstructionStack::RemoveAt(size_t place) {
    TargetInstruction& leaving = *list_[place];
    --counts_[static_cast<size_t>(leaving.type)];
    removed_.push_back(std::move(list_[place]));
    list_.erase(list_.begin() + static_cast<std::ptrdiff_t>(place));
    leaving.OnRemove();
}

} // namespace Shoalcore
