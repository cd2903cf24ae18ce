#pragma once

#include <string>
#include <vector>

namespace kt7 {

class IGfxGameReal;

// What is wrong with the lists of creatures to breed and to discover that the content offers; nothing when they are
// sound. The game leaves faulty entries out.
std::vector<std::string> FindFaultsInMissionContent(IGfxGameReal& gfxGame);

} // namespace kt7
