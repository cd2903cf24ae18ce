#pragma once

#include <memory>
#include <string_view>

namespace Shoalcore {

class FishData;

// Who knows the species.
class IFishLibrary {
public:
    virtual ~IFishLibrary();

    // By name; a crossbreed's name makes it anew. None for an unknown one.
    virtual std::shared_ptr<FishData> GetFishData(std::string_view name) = 0;
};

} // namespace Shoalcore
