#pragma once

#include <array>

namespace CrabEngine {

class CrabLeg;

// How a crab walks: its legs step in two groups in turn. Standing, it sets them to where they rest best.
class CrabGait {
public:
    void Add(CrabLeg& leg); // pair by pair from the front
    // Each physics step. While it walks or turns: to which side.
    void Walk(bool moveLeft, bool rotateLeft);
    void Stand();

private:
    using Legs = std::array<CrabLeg*, 4>; // two on each side

    void StepInTurn(const Legs& legs, const Legs& others, bool moveLeft, bool rotateLeft, float error);
    static void Place(const Legs& legs);

    Legs even_{}, odd_{};
    bool placeOddNeeded_ = false, placeEvenNeeded_ = false;
    float nextPlaceCheckIn_ = 0; // seconds
};

} // namespace CrabEngine
