#pragma once

#include "support/engine/FishTank.h"

#include <vector>

namespace Shoalcore {

// Real fish of all kinds, crowded between stones. They grow, currents change, somebody knocks at the glass, food falls
// and newcomers arrive; how badly it went at worst is noted.
class FullTank : public FishTank {
public:
    struct Worst {
        float BeyondGlass = 0;  // cm, of any point of a spine; within a second of a knock apart
        float AfterKnock = 0;   // likewise
        float InStone = 0;      // of a snout, in lengths of its fish
        float StuckSeconds = 0; // wanted to swim, and neither got on nor turned
        int Stuck = 0;          // how often for five seconds
    };

    explicit FullTank(int fish = 50, int stones = 40, int seed = 0);
    ~FullTank();
    void Run(float seconds);

    std::vector<N_Fish*> Fish;
    Worst Noted;
    // By how much 99 of 100 frames change the speed of a calm fish's middle at most, in lengths a second.
    float Jitter() const;
    bool Tell = false; // prints each new worst case

private:
    struct Stone {
        platform::Vector3 middle;
        float radius;
    };
    struct Rest {
        platform::Vector3 place, heading;
        float seconds = 0;
        platform::Vector3 speed = {};
    };

    void AddFish();
    bool StandsFree(const N_Fish& fish) const;
    void Happen();
    void Note();

    platform::Random random_;
    std::vector<Stone> stones_;
    std::vector<Rest> rests_; // by fish
    std::vector<float> jerks_;
    std::vector<std::unique_ptr<tests::RecordedCreature>> twins_;
    tests::StageFood food_;
    int frame_ = 0, lastKnock_ = -1000;
};

} // namespace Shoalcore
