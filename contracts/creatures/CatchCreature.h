#pragma once

#include <memory>
#include <tuple>

namespace kt7 {

class Creature;
class Habitat;
class ILogicCreature;
class ILogicHabitat;

// The catching crosshair while the player dives.
struct GfxCatchCreatureState {
    float ProgressBetween0And1 = 0;
    bool CanInvokeCatch = false;
    std::weak_ptr<ILogicCreature> CreatureInFocus;

    GfxCatchCreatureState() = default;
    GfxCatchCreatureState(float progressBetween0And1, bool canInvokeCatch,
                          std::weak_ptr<ILogicCreature> creatureInFocus); // clamps the progress

    static GfxCatchCreatureState Default() { return {}; }
    auto Members() const { return std::tie(ProgressBetween0And1, CanInvokeCatch, CreatureInFocus); }
};

// A catch, as the graphics side reports it at that moment.
struct GfxCatchCreatureResult {
    ILogicCreature* Creature = nullptr;
    ILogicHabitat* Habitat = nullptr;
};

// The habitat's answer to it, which travels on with events. Without a creature nothing was caught.
struct CatchCreatureResult {
    std::shared_ptr<kt7::Creature> Creature;
    std::shared_ptr<kt7::Habitat> Habitat;

    bool IsSuccess() const { return Creature != nullptr; }
};

// The photo crosshair during a take-picture mission.
struct GfxTakePictureState {
    bool CorrectCreatureInCrosshair = false;

    static constexpr GfxTakePictureState Default() { return {}; }
    friend constexpr bool operator==(const GfxTakePictureState&, const GfxTakePictureState&) = default;
};

} // namespace kt7
