#pragma once

namespace Shoalcore {

// Sharks and whales of the open sea.
class IBigFish {
public:
    virtual ~IBigFish();
    virtual void DampBeforeWatersurface() = 0; // call it when the fish is about to break through the surface
};

} // namespace Shoalcore
