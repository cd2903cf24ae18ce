#pragma once

namespace Shoalcore {

// Sharks and whales of the open sea.
class IBigFish {
public:
    virtual ~IBigFish();
    virtual void DampBeforeWatersurface() = 0; // it is about to break through
};

} // namespace Shoalcore
