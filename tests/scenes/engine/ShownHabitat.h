#pragma once

#include "engine/contract/tank/HabitatType.h"
#include "platform/maths/Vector.h"

#include <optional>
#include <string>
#include <vector>

// Habitats as a diver finds them, in test scenes.
namespace scenes {

struct ShownHabitat {
    Shoalcore::HabitatType type{};
    int version = -1; // a layout for missions; -1: the usual one
    bool polluted = false;
    struct Animals {
        std::string kind;
        int count = 1;
        float size = 6; // cm
    };
    std::vector<Animals> animals = {};
    // The diver's position, from 0 to 1 along each side of the map, starting at its lowest corner. He looks `turned`
    // degrees to the right of the far side, and `raised` degrees upwards. Without a position he begins as in the game.
    std::optional<platform::Vector3> place = {};
    float turned = 0, raised = 0;
    struct Thing {
        std::string kind;
        platform::Vector3 at; // cm from the middle of the water
        float size = 60;      // cm
        int seed = 1;
    };
    // Replace all decorations of the place, unless empty. With a few stiff things, a picture is the same in each run.
    std::vector<Thing> things = {};
    bool feeds = false; // puts blood into the water in front of him

    // Builds the whole habitat. With all decorations, that takes hundreds of frames.
    void Show() const;
};

} // namespace scenes
