#pragma once

#include <string>
#include <vector>

namespace Shoalcore {

class FishData;

// Returns the faults in the authored data of a species.
std::vector<std::string> FindFaults(const FishData& species);

} // namespace Shoalcore
