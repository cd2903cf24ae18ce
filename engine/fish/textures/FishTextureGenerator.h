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

// Paints the textures of creatures: each body part separately, then all parts into three atlases.
namespace FishTextureGenerator {

struct Textures {
    platform::Ref<platform::RenderTexture> color, normal, reflection; // belong to the caller
};
// `phenotypeRandom` decides on the creature's colours and scales, `phenotypeRandomSeed` on its markings.
Textures GetTextures(const FishData& fishData, const FishGeneratorConfig& config, const FishConstructor& constructor,
                     SeededRandom& phenotypeRandom, int phenotypeRandomSeed);

// Shaders for painting textures.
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
// Returns a new material, which the caller must destroy.
platform::Ref<platform::Material> GetMaterial(MaterialType type, BlendMode blendMode = BlendMode::Default);
// `size` is that of one repeat of the pattern, relative to the whole picture.
void SetPattern(platform::Material& material, const TexFill& fill, const SourceTextureData& pattern,
                platform::Vector2 size);

// Draw a mesh into a texture, which shows the area from 0 to 1 in x and y. `dilate` extends the painted parts over the
// empty pixels around them, so that no seams are visible. Only a test calls RenderToDecoTexture so far.
platform::Ref<platform::RenderTexture> RenderToDecoTexture(int width, int height, platform::Color clear,
                                                           const platform::Mesh& mesh,
                                                           const platform::Ref<platform::Material>& material,
                                                           bool dilate);
void RenderToRenderTexture(platform::RenderTexture& target, platform::Color clear, const platform::Mesh& mesh,
                           const platform::Ref<platform::Material>& material);

} // namespace FishTextureGenerator
} // namespace Shoalcore
