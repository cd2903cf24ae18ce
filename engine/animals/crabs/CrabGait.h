#pragma once

#include <array>

namespace CrabEngine {

class CrabLeg;

// Controls the steps of a crab. While it walks, two groups of legs step alternately. When it stands, the legs move to
// their rest positions.
class CrabGait {
public:
    void Add(CrabLeg& leg); // call it once for each of the eight legs
    // Call one of these in each physics step: Walk while the crab walks or turns, otherwise Stand.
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
