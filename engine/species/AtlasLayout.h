#pragma once

namespace Shoalcore {

class FishData;

// Gives every painted part of a species its rectangle in the texture atlas.
void CreateTextureUVRects(FishData& species);

} // namespace Shoalcore
