#pragma once

#include "engine/fish/textures/TextureEnums.h"
#include "platform/drawing/Draw.h"

namespace Shoalcore {

class FishConstructor;
class FishData;
struct FishGeneratorConfig;
class SeededRandom;
struct SourceTextureData;
struct TexFill;

// Paints creatures: each part of the body in a small picture of its own, these into one atlas for colour, one for
// relief and one for shine.
namespace FishTextureGenerator {

struct Textures {
    platform::Ref<platform::RenderTexture> color, normal, reflection; // belong to the caller
};
// The numbers give the creature its colours, then its scales; the seed decides on its markings.
Textures GetTextures(const FishData& fishData, const FishGeneratorConfig& config, const FishConstructor& constructor,
                     SeededRandom& phenotypeRandom, int phenotypeRandomSeed);

// What the shaders of generated pictures are called and how they are set up.
enum class MaterialType {
    JustColor,
    AddAlpha,
    AssembleParts,
    PatternColor,
    StencilFill,
    StencilFillBump,
    BackgroundFill,
    PatternBump,
    PatternColorRepeat,
    PatternBumpRepeat,
    ScaleRender
};
platform::Ref<platform::Material> GetMaterial(MaterialType type, BlendMode blendMode = BlendMode::Default);
// Lays a fill's pattern over the picture; the size of one repeat counts in pictures.
void SetPattern(platform::Material& material, const TexFill& fill, const SourceTextureData& pattern,
                platform::Vector2 size);

// Nothing uses these two so far: decorations have PaintDecoration. One mesh over the unit square. Dilating spreads the
// painted parts over bare ones beside them, so that no seams show.
platform::Ref<platform::RenderTexture> RenderToDecoTexture(int width, int height, platform::Color clear,
                                                           const platform::Mesh& mesh,
                                                           const platform::Ref<platform::Material>& material,
                                                           bool dilate);
void RenderToRenderTexture(platform::RenderTexture& target, platform::Color clear, const platform::Mesh& mesh,
                           const platform::Ref<platform::Material>& material);

} // namespace FishTextureGenerator
} // namespace Shoalcore
