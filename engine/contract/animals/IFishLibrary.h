#pragma once

#include <memory>
#include <string_view>

namespace Shoalcore {

class FishData;

class IFishLibrary {
public:
    virtual ~IFishLibrary();

    // Returns the species with this name, or null if there is none. Creates a hybrid's species if necessary.
    virtual std::shared_ptr<FishData> GetFishData(std::string_view name) = 0;
};

} // namespace Shoalcore
