#pragma once

#include "engine/contract/animals/CustomFishSprite.h"
#include "engine/contract/animals/RecolorData.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Quaternion.h"

#include <optional>
#include <vector>

namespace platform {
class Renderer;
class SceneObject;
class Transform;
} // namespace platform

namespace Shoalcore {

class FishData;
class ICreature;
struct FishGeneratorConfig;

struct ThumbnailLook {
    std::optional<RecolorData> recolorData;
    std::vector<CustomFishSprite> stickers; // only for fish
    int largeSize = 0;                      // edge length in pixels; 0: that of ThumbGeneratorConfig
};

// Draws a picture of a creature. The picture belongs to the caller; it is null if the creature can't be created.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(FishData& fishData, const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Draws `creature`, then destroys it.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(ICreature& creature, platform::Quaternion rotation,
                                                            const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Draws an animal that is no ICreature, then destroys it. Ignores `look` except for `largeSize`.
platform::Ref<platform::Texture2D> ComputeAnimalThumbnail(platform::SceneObject& animal, platform::Renderer& skin,
                                                          platform::Quaternion rotation,
                                                          const ThumbnailLook& look = {});
// Returns the vertices that a renderer shows in its current pose, in the local space of `frame`.
std::vector<platform::Vector3> VerticesOf(const platform::Renderer& renderer, const platform::Transform& frame);
// Draws a square of the thumbnail layer, seen along the z axis. `renderSize` is the length of its edges in cm.
void ComputeLivePreviewFishThumbnail(float renderSize, platform::Vector2 center, platform::RenderTexture& target);

} // namespace Shoalcore
