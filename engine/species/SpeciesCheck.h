#pragma once

#include <string>
#include <vector>

namespace Shoalcore {

class FishData;

// What is wrong with the authored data of a species; empty for sound ones. It need not be prepared.
std::vector<std::string> FindFaults(const FishData& species);

} // namespace Shoalcore
