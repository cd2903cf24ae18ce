#pragma once

#include <memory>
#include <vector>

namespace kt7 {

class GfxGameReal;
class MainMissionLevelBasedDefinition;

// Creates the missions in which players rebuild an authored tank, sorted by level.
std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> MakeAquascapeMissions(GfxGameReal& game);

} // namespace kt7
