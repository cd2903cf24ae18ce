#pragma once

#include <string>
#include <vector>

namespace Shoalcore {

class FishData;

std::vector<std::string> FindFaults(const FishData& species);

} // namespace Shoalcore
