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

// Tanks that are defined by tables and built in the fish engine's scene.
namespace authored {

struct TankLayout;
extern const TankLayout FirstTank;

// A tank that the game's gallery shows, and that players rebuild in a mission. Its name is that of the mission's
// record.
struct GalleryTank {
    const char* Name;
    const TankLayout& Layout;
};
std::span<const GalleryTank> GalleryTanks();

struct MadeTank {
    std::shared_ptr<kt7::Aquarium> Aquarium; // with all decorations at their final places
    std::vector<uint8_t> Comparison;         // its layout, with which missions compare the player's tank
    platform::Ref<platform::Texture2D> Picture;
    int Draws = 0, Triangles = 0; // greatest numbers in a frame, with its fish
};

platform::Routine Furnish(kt7::GameReal& game, const TankLayout& layout, std::function<void(const MadeTank&)> done);

} // namespace authored
