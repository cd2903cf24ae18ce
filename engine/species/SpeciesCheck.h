#pragma once

#include <string>
#include <vector>

namespace Shoalcore {

class FishData;

// Checks the authored data of a species and returns its faults. The species needn't be prepared.
std::vector<std::string> FindFaults(const FishData& species);

} // namespace Shoalcore
