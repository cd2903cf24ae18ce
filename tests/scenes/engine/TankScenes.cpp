#include "scenes/Scenes.h"
#include "scenes/engine/ShownTank.h"

namespace scenes {

std::span<const TestScene> TankScenes() {
    static const TestScene all[] = {
        {"FirstTank", "The first tank of each new player: ten minnows and a stone over a slope of sand, in clear water",
         [] { ShownTank::Show("FirstTank"); }, 6, 800, 450, false},
        {"HomeTank", "A furnished tank from the front: it fills the picture, and one would like to have it",
         [] { ShownTank::Show("HomeTank"); }, 6, 960, 540, false},
        {"ReefTank", "Corals, sea fans and anemones between live rock over white sand, with damsels in open water",
         [] { ShownTank::Show("ReefTank"); }, 6, 960, 540, false},
        {"TankFromTheSide", "The same, turned and tilted: thick glass, at a flat angle it shows the room",
         [] { ShownTank::Show("HomeTank").LookFrom(40, 16, 0.85f); }, 6, 960, 540, false},
    };
    return all;
}

} // namespace scenes
