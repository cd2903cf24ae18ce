#pragma once

namespace kt7 {

// The diver, through whose eyes the player sees a habitat.
class ISceneDiver {
public:
    virtual ~ISceneDiver();

    virtual bool DiverIsIdle() const = 0; // paused, or without input for a second
    virtual void SetDiverSpeed(float factor) = 0;
};

} // namespace kt7
