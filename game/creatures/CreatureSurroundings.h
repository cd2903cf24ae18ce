#pragma once

#include <limits>
#include <optional>

namespace kt7 {

class ContainerBase;
class IBeautifiable;
class Nursery;

// What a creature's life depends on where it lives, read once for all creatures of a container and one time step.
struct CreatureSurroundings {
    static CreatureSurroundings Of(ContainerBase* containerOrNull);

    bool DeliversPost = false; // a storage: creatures only wait for their delivery
    bool LetsLive = false;     // they grow, and wait to breed
    bool LetsStarve = false;   // and eat, and suffer from hunger and dirty water
    bool IsForEggs = false;    // eggs live only there, everybody else only elsewhere
    // Where they are looked after, they are happy and fed by this much after each step.
    std::optional<float> AmountFedAfterwards;
    bool AutomateFeeding = false;
    float SecondsUntilWaterHurts = std::numeric_limits<float>::max(); // that is never

    kt7::Nursery* Nursery = nullptr; // the missions hear of what hatches there
    IBeautifiable* Beautifiable = nullptr;

    // 1, up to 2 in a perfectly beautiful container, in which creatures grow up in half the time.
    float GrowthFactor() const;

private:
    mutable std::optional<float> growthFactor_; // beauty is costly: asked only when something grows
};

} // namespace kt7
