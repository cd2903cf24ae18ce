#pragma once

namespace kt7 {

// The player under water.
class ISceneDiver {
public:
    virtual ~ISceneDiver();

    virtual bool DiverIsIdle() const = 0; // since a second
    virtual void SetDiverSpeed(float factor) = 0;
};

} // namespace kt7
