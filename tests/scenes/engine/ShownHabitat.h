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
    bool feeds = false; // puts blood into the water in front of him

    // Builds the whole habitat, which takes hundreds of frames.
    void Show() const;
};

} // namespace scenes
