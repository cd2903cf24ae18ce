#pragma once

namespace Shoalcore {

class Aquarium;
struct MossData;

// A kind of moss or algae, and how much of it there is on a tank's glass, stones and plants and in its water: 0 to 1.
struct AutoMossDataDefinition {
    const MossData* mossData = nullptr;
    float amountGlass = 0, amountWater = 0, amountHardscape = 0, amountPlants = 0;
};

// Shows as many algae and as much lime as the game's tank has.
class AutoAlgae {
public:
    explicit AutoAlgae(Aquarium& tank) : tank_(tank) {}

    void Refresh(); // takes new values from the game's tank, step by step while they fade
    void Apply();   // shows the last values again
    bool Fading() const { return fading_; }
    static const MossData* GreenMoss(); // null if the content lacks it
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
