// Creates the treasures that lie on the ground: writes meshes/NAME.mesh and two pictures in textures/items/. Usage:
//     sculpt-treasures CONTENT-FOLDER [NAME...]
// The program draw-items then draws their pictures for the shop.
#include "Sculpture.h"

#include <algorithm>
#include <cstdio>

int main(int argc, char** argv) {
    if (argc < 2) {
        std::fputs("usage: sculpt-treasures CONTENT-FOLDER [NAME...]\n", stderr);
        return 2;
    }
    for (const auto& list : {sculpt::SunkenTreasures, sculpt::CarvedTreasures, sculpt::Pottery, sculpt::GardenTreasures,
                             sculpt::MarbleTreasures, sculpt::ShoreTreasures})
        for (const sculpt::Sculpture& one : list())
            if (argc == 2 || std::find(argv + 2, argv + argc, one.Name) != argv + argc) sculpt::Cast(one, argv[1]);
    return 0;
}
