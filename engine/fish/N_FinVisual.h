#pragma once

#include "platform/drawing/Material.h"

#include <array>

namespace Shoalcore {

class FishFinAnimator;
class N_Fish;
struct N_FishConstructionParameters;

// How far each kind of fin is folded: 0 spread, 1 folded.
struct FinPositions {
    float LeftPectoral = 1, RightPectoral = 1, LeftPelvic = 0, RightPelvic = 0, BackFin = 0, AnalFin = 0;
};

// Shows the soft fins of a fish. They are stiff while the fish isn't animated.
class N_FinVisual {
public:
    // The species must have soft fins.
    N_FinVisual(N_Fish& parent, N_FishConstructionParameters& parameters);
    N_FinVisual(const N_FinVisual&) = delete;
    void Destroy();

    platform::Ref<platform::Material> material() const { return material_; } // destroyed with the fish
    FishFinAnimator* finAnimator() const;                                    // null once the scene has been destroyed
    void SetPositions(const FinPositions& positions);

    void RefreshAfterSizeChange(bool stiff);
    void SetAnimated(bool animated);
    void Hide(bool hide);
    void PhysicsStep();
    void LateUpdate(float seconds);

private:
    void MoveFins(float seconds);

    N_Fish& parent_;
    platform::Ref<platform::Material> material_;
    platform::Ref<FishFinAnimator> finAnimator_; // on its own object, "Fins_SPECIES"
    FinPositions positions_;
    bool isAnimated_ = true;
};

} // namespace Shoalcore
