#pragma once

namespace Shoalcore {

// A large animal of the open sea, such as a shark.
class IBigFish {
public:
    virtual ~IBigFish();
    virtual void DampBeforeWatersurface() = 0; // call it when the fish is about to break through the surface
};

} // namespace Shoalcore
