#pragma once

namespace Shoalcore {

class Aquarium;
struct MossData;

// A kind of moss over a tank, with its amounts, 0 to 1.
struct AutoMossDataDefinition {
    const MossData* mossData = nullptr;
    float amountGlass = 0, amountWater = 0, amountHardscape = 0, amountPlants = 0;
};

// Algae and lime as the water of the game's tank lets them grow. A big clean-up fades within half a second.
class AutoAlgae {
public:
    explicit AutoAlgae(Aquarium& tank) : tank_(tank) {}

    void Refresh(); // a step towards what the game says
    void Apply();   // what was last found, anew
    bool Fading() const { return fading_; }
    static const MossData* GreenMoss(); // or none
    static const MossData* CalcMoss();

private:
    struct Amounts {
        float greenGlass = 0, greenPlants = 0, greenWater = 0, greenHard = 0, calcGlass = 0, calcHard = 0;
    };

    Aquarium& tank_;
    Amounts shown_;
    float tannin_ = 0;
    bool fading_ = false;
};

} // namespace Shoalcore
