#pragma once

#include "support/engine/FishTank.h"

#include <vector>

namespace Shoalcore {

// A stress test for swimming: real fish of many species, crowded between stones. While it runs, fish grow, the current
// changes, somebody knocks at the glass, food sinks and new fish arrive. `Noted` has the worst that happened.
class FullTank : public FishTank {
public:
    struct Worst {
        // The distance in cm by which a point of a spine was outside the water, except in the second after a knock
        float BeyondGlass = 0;
        float AfterKnock = 0;   // the same distance within a second after a knock
        float InStone = 0;      // how deep a snout was in a stone, as a fraction of the fish's length
        float StuckSeconds = 0; // longest time in which a fish that wanted to swim neither moved nor turned
        int Stuck = 0;          // how often that lasted for five seconds
    };

    explicit FullTank(int fish = 50, int stones = 40, int seed = 0);
    ~FullTank();
    void Run(float seconds);

    std::vector<N_Fish*> Fish;
    Worst Noted;
    // The 99th percentile of how much a calm fish's velocity changes from frame to frame, in body lengths per second.
    float Jitter() const;
    bool Tell = false; // prints each new worst case to the standard output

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
    std::vector<Rest> rests_; // one per fish
    std::vector<float> jerks_;
    std::vector<std::unique_ptr<tests::RecordedCreature>> twins_;
    tests::StageFood food_;
    int frame_ = 0, lastKnock_ = -1000;
};

} // namespace Shoalcore
