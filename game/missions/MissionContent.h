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

// Checks the content's lists of creatures to breed and to discover. Returns a text for each fault.
std::vector<std::string> FindFaultsInMissionContent(IGfxGameReal& gfxGame);

// Makes --check-content call FindFaultsInMissionContent. `makeGame` creates the graphics layer's part of a career.
void AddMissionCheck(platform::Content& content, std::function<std::shared_ptr<IGfxGameReal>()> makeGame);

} // namespace kt7
