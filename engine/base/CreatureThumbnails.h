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

// How a picture of a creature differs from an ordinary thumbnail.
struct ThumbnailLook {
    std::optional<RecolorData> recolorData;
    std::vector<CustomFishSprite> stickers; // only for fish
    int largeSize = 0;                      // edge length in pixels; if above 0, most fish are seen more from the side
};

// Draws a picture of a creature. The picture belongs to the caller; it is null if the creature can't be created.
// Without `config`, the current configuration applies.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(FishData& fishData, const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Draws `creature`, then destroys it: it must have been created only for this picture.
platform::Ref<platform::Texture2D> ComputeCreatureThumbnail(ICreature& creature, platform::Quaternion rotation,
                                                            const FishGeneratorConfig* config,
                                                            const ThumbnailLook& look = {});
// Like ComputeCreatureThumbnail, for an animal that is no ICreature. Destroys the animal, too. Of `look`, only uses
// `largeSize`.
platform::Ref<platform::Texture2D> ComputeAnimalThumbnail(platform::SceneObject& animal, platform::Renderer& skin,
                                                          platform::Quaternion rotation,
                                                          const ThumbnailLook& look = {});
// Returns the vertices that a renderer shows in its current pose, in the local space of `frame`.
std::vector<platform::Vector3> VerticesOf(const platform::Renderer& renderer, const platform::Transform& frame);
// Draws a square part of the thumbnail layer, as seen along the z axis. `center` is the middle of the square and
// `renderSize` the length of its edges, in cm.
void ComputeLivePreviewFishThumbnail(float renderSize, platform::Vector2 center, platform::RenderTexture& target);

// Returns a copy of a species' painted skin, 256 pixels wide and high, from which its colours can be read. None if no
// fish can be created.
std::optional<platform::TemporaryTexture> GetColorTmpRenderTextureForRecolor(FishData& fishData);

} // namespace Shoalcore
