#pragma once

#include <memory>
#include <vector>

namespace kt7 {

class GfxGameReal;
class MainMissionLevelBasedDefinition;

// The authored tanks that players rebuild, by level.
std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> MakeAquascapeMissions(GfxGameReal& game);

} // namespace kt7
