#pragma once

#include "engine/fish/brain/TargetInstruction.h"
#include "platform/base/EnumTable.h"

#include <array>
#include <memory>
#include <vector>

namespace Shoalcore {

// The plans of a fish; the one on top steers. A plan can remove itself while it runs, so removed plans are only
// destroyed in StepEnds.
class InstructionStack {
public:
    int Count() const { return static_cast<int>(list_.size()); }
    int Count(TargetInstructionType type) const { return counts_[static_cast<size_t>(type)]; }
    TargetInstruction& Peek() const { return *list_.back(); }

    void Push(std::unique_ptr<TargetInstruction> instruction);
    void PushUnderTop(std::unique_ptr<TargetInstruction> instruction);
    void Pop();
    void RemoveAllInstructionsOfType(TargetInstructionType type);
    void RemoveAllInstructionsButTheLastOne(); // keeps the one at the bottom
    void StepEnds() { removed_.clear(); }

private:
    void RemoveAt(size_t place);

    std::vector<std::unique_ptr<TargetInstruction>> list_, removed_;
    std::array<int, platform::ValueCount<TargetInstructionType>> counts_{};
};

} // namespace Shoalcore
