#pragma once

#include "contracts/items/RecolorSpecifications.h"

#include <array>
#include <memory>

namespace kt7 {

class ContainerBase;
class Creature;

// A creature, and the new colours that the player is choosing for it. Each of the three lines can replace one colour.
class Recoloring {
public:
    void Choose(std::shared_ptr<Creature> creature, std::shared_ptr<ContainerBase> container);
    void TakePresent() { Choose(creature_, container_); } // begins again with the creature's current colours

    const std::shared_ptr<Creature>& ItsCreature() const { return creature_; }
    const std::shared_ptr<ContainerBase>& Container() const { return container_; }

    const RecolorSpecification& Line(size_t i) const { return lines_.at(i); }
    void SetSource(size_t i, platform::Color32 color) { lines_.at(i).Source = color; }
    void SetTarget(size_t i, platform::Color32 color); // if the strength is 0, sets it to 1, so that the colour is seen
    void SetStrength(size_t i, float strength) { lines_.at(i).StrengthBetween0And1 = strength; }
    void Clear(size_t i) { lines_.at(i) = {}; }
    void SetAll(const RecolorSpecifications& all) {
        lines_ = {all.Specification1, all.Specification2, all.Specification3};
    }

    bool IsEmpty() const; // no line has a colour
    // Returns those of the first `count` lines that change something. Empty without a creature.
    RecolorSpecifications Wanted(int count) const;

private:
    std::shared_ptr<Creature> creature_;
    std::shared_ptr<ContainerBase> container_;
    std::array<RecolorSpecification, 3> lines_;
};

} // namespace kt7
