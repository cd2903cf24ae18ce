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

// What a picture shows beside the creature's own looks.
struct ThumbnailLook {
    std::optional<RecolorData> recolorData;
    std::vector<CustomFishSprite> stickers; // on fish alone
    int largeSize = 0;                      // pixels; above 0 it is seen from the side
};

// Still pictures of creatures, drawn off the screen on a layer of their own. They belong to the caller; none when there
// is nobody who makes creatures. Without a configuration the present one counts.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(FishData& fishData, const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Of a creature that was made for it, and ends with it.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(ICreature& creature, platform::Quaternion rotation,
                                                            const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Of an animal that is no creature of a tank; likewise.
platform::Ref<platform::Texture2D> ComputeAnimalThumbnail(platform::SceneObject& animal, platform::Renderer& skin,
                                                          platform::Quaternion rotation,
                                                          const ThumbnailLook& look = {});
// What a renderer shows, in its present pose, in the frame of a transform.
std::vector<platform::Vector3> VerticesOf(const platform::Renderer& renderer, const platform::Transform& frame);
// Draws what stands on that layer now: a square of that edge length around a point.
void ComputeLivePreviewFishThumbnail(float renderSize, platform::Vector2 center, platform::RenderTexture& target);

// The skin of a species, small, for whoever looks for its colours.
std::optional<platform::TemporaryTexture> GetColorTmpRenderTextureForRecolor(FishData& fishData);

} // namespace Shoalcore
