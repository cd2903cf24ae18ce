/*
 * Keeps the player's draft apart from the creature, which is only read here.
 */
#include "ui/windows/looks/Recoloring.h"

#include "game/containers/base/ContainerBase.h"
#include "game/creatures/Creature.h"

#include <algorithm>

namespace kt7 {

// Takes its arguments by value, so TakePresent can pass the members themselves.
void Recoloring::Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container) {
    creature_ = std::move(creature);
    container_ = std::move(container);
    SetAll(creature_ ? creature_->RecolorSpecifications().Get() : RecolorSpecifications());
}

void Recoloring::SetTarget(size_t i, platform::Color32 color) {
    RecolorSpecification& line = lines_.at(i);
    line.Target = color;
    if (line.StrengthBetween0And1 <= 0) line.StrengthBetween0And1 = 1;
}

bool Recoloring::IsEmpty() const { return std::ranges::all_of(lines_, &RecolorSpecification::IsNone); }

RecolorSpecifications Recoloring::Wanted(int count) const {
    // Blanks lines in a copy, so an unfinished line stays in the draft. The others keep their
    // positions.
    std::array<RecolorSpecification, 3> seen = lines_;
    for (RecolorSpecification& line : seen)
        if (!line.IsSeen()) line = {};
    return RecolorSpecifications(seen[0], seen[1], seen[2], creature_ ? count : 0);
}

} // namespace kt7
