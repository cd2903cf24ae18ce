#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace platform {
class Content;
}

namespace kt7 {

class IGfxGameReal;

// What is wrong with the lists of creatures to breed and to discover that the content offers; nothing when they are
// sound. The game leaves faulty entries out.
std::vector<std::string> FindFaultsInMissionContent(IGfxGameReal& gfxGame);

// Makes that a part of --check-content, for the career game that the graphics side makes.
void AddMissionCheck(platform::Content& content, std::function<std::shared_ptr<IGfxGameReal>()> makeGame);

} // namespace kt7
