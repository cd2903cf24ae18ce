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
    int version = -1; // of a mission
    bool polluted = false;
    struct Animals {
        std::string kind;
        int count = 1;
        float size = 6; // cm
    };
    std::vector<Animals> animals = {};
    // Where the diver is, in shares of the map from its corner at the floor, and where he looks: degrees to the right
    // of the far side, and upwards. Without a place he begins as in the game.
    std::optional<platform::Vector3> place = {};
    float turned = 0, raised = 0;
    bool feeds = false; // blood before him

    // Builds it to the end, which takes hundreds of frames.
    void Show() const;
};

} // namespace scenes
