#pragma once

#include "platform/drawing/Texture.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace kt7 {
class Aquarium;
class GameReal;
} // namespace kt7

// Tanks that are authored as tables and furnished in the real scene, where things find their ground.
namespace authored {

struct TankLayout;
extern const TankLayout FirstTank; // of every player: sand, a lamp, plants on one side, room for the rest

// A tank of the gallery, under the name of its mission.
struct GalleryTank {
    const char* Name;
    const TankLayout& Layout;
};
std::span<const GalleryTank> GalleryTanks();

struct MadeTank {
    std::shared_ptr<kt7::Aquarium> Aquarium;    // with everything where it lies
    std::vector<uint8_t> Comparison;            // its layout, for missions
    platform::Ref<platform::Texture2D> Picture; // as the player will see it
    int Draws = 0, Triangles = 0;               // of its costliest frame, with its fish
};

platform::Routine Furnish(kt7::GameReal& game, const TankLayout& layout, std::function<void(const MadeTank&)> done);

} // namespace authored
