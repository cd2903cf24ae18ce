/*
 * Paints the colour, normal and reflection atlases of one creature. GetTextures varies the fills
 * and draws the scale sheets first, since both take numbers from the same random source and the
 * atlases use their results. An Atlas then paints each part into a temporary picture and gathers
 * these as meshes in an assembly scene, which reaches a texture only when Render is called. The
 * markings are drawn anew from the same seed for each texture type, which keeps the atlases in
 * step. The material helpers also serve the part painter.
 */
#include "engine/fish/textures/FishTextureGenerator.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/fish/textures/CreatureFills.h"
#include "engine/fish/textures/PartScene.h"
#include "engine/fish/textures/PatternManager.h"
#include "engine/maths/SeededRandom.h"
#include "engine/species/FishData.h"
#include "platform/base/EnumTable.h"
#include "platform/base/Log.h"

#include <array>

namespace Shoalcore::FishTextureGenerator {

using platform::Color;
using platform::Material;
using platform::Rect;
using platform::Ref;
using platform::RenderTexture;
using platform::TargetSettings;
using platform::TemporaryTexture;
using platform::Vector2;
using platform::Vector3;
using platform::Vector4;

// The blend mode counts only for the shaders whose entry is set to blend; for the others it is
// ignored.
Ref<Material> GetMaterial(MaterialType type, BlendMode blendMode) {
    struct Look {
        const char* shader;
        bool blends;
    };
    static constexpr platform::EnumTable<MaterialType, Look> looks({
        {MaterialType::JustColor, {"TexGen_ColorRender", false}},
        {MaterialType::AddAlpha, {"TexGen_AddAlpha", false}},
        {MaterialType::AssembleParts, {"TexGen_AssembleParts", false}},
        {MaterialType::PatternColor, {"TexGen_PatternRender", true}},
        {MaterialType::StencilFill, {"TexGen_StencilFill", true}},
        {MaterialType::StencilFillBump, {"TexGen_StencilFillBump", true}},
        {MaterialType::BackgroundFill, {"TexGen_BackgroundFill", true}},
        {MaterialType::PatternBump, {"TexGen_PatternToBump", true}},
        {MaterialType::PatternColorRepeat, {"TexGen_PatternRenderRepeat", true}},
        {MaterialType::PatternBumpRepeat, {"TexGen_PatternToBumpRepeat", true}},
        {MaterialType::ScaleRender, {"TexGen_ScaleRender", false}},
    });
    const Look& look = looks[type];
    const Ref<Material> material = platform::New<Material>(platform::Shader::Find(look.shader));
    if (!look.blends) return material;
    // Blend factors of source and destination, for premultiplied colours. 1: one, 2: the destination's colour, 4: one
    // minus that colour, 10: one minus the source's alpha.
    static constexpr platform::EnumTable<BlendMode, std::pair<int, int>> factors({
        {BlendMode::Default, {1, 10}},
        {BlendMode::Add, {1, 1}},
        {BlendMode::SoftAdd, {4, 1}},
        {BlendMode::Mult, {2, 10}},
        {BlendMode::AlphaInverted, {1, 10}},
    });
    // With Default, a premultiplied source of 0.3 with alpha 0.5 over 0.8 gives 0.3 + 0.8 * (1 -
    // 0.5) = 0.7.
    const auto [source, destination] = factors[blendMode];
    material->Set("_SrcBlend", source);
    material->Set("_DstBlend", destination);
    // AlphaInverted has the same factors as Default, so this sign alone tells the two apart.
    material->Set("_Invert", blendMode == BlendMode::AlphaInverted ? -1.0f : 1.0f);
    return material;
}

void SetPattern(Material& material, const TexFill& fill, const SourceTextureData& pattern, Vector2 size) {
    material.Set("_PatternTex", Ref<platform::Texture>(pattern.texture()));
    material.Set("_PatternChannelMult", pattern.GetColorChannelMult());
    material.Set("_PatternColor", fill.textureColorForRendering);
    material.Set("_BackgroundColor", fill.backgroundColorForRendering);
    material.Set("_PatternSize", fill.PrepareTexSizeBasedOnOrientation(size));
    // The pattern may fill just a part of its texture, so the shader gets that part's corner and
    // extent.
    material.Set("_PatternTexStart", Vector4(pattern.uvRect.x, pattern.uvRect.y, 0, 0));
    material.Set("_PatternTexDimension", Vector4(pattern.uvRect.width, pattern.uvRect.height, 0, 0));
}

namespace {

// Destroys its material at the end of the scope, for materials that serve a single blit. A copy
// would destroy the same material twice, so copying is off.
class OwnedMaterial {
public:
    explicit OwnedMaterial(Ref<Material> material) : material_(std::move(material)) {}
    OwnedMaterial(const OwnedMaterial&) = delete;
    ~OwnedMaterial() { platform::Destroy(material_.Get()); }
    Material& operator*() const { return *material_; }
    Material* operator->() const { return material_.Get(); }

private:
    Ref<Material> material_;
};

// Draws the scales of one creature. Until this object is destroyed, PatternManager offers them as patterns.
class ScaleSheets {
public:
    // The first sheet must stay first: both meshes take numbers from the same random source, and
    // an unused sheet takes none.
    ScaleSheets(const FishData& fishData, int size, SeededRandom& random) {
        Draw(fishData.scaleTexture1, size, random, &PatternManager::SetSpecialScale1Texture);
        Draw(fishData.scaleTexture2, size, random, &PatternManager::SetSpecialScale2Texture);
    }
    ScaleSheets(const ScaleSheets&) = delete;
    ~ScaleSheets() {
        if (!PatternManager::Instance()) return;
        // The destructor's body runs before sheets_ is freed, so PatternManager lets go of the
        // sheets while they still exist. Both slots are emptied, even if just one was filled.
        PatternManager::Instance()->SetSpecialScale1Texture(nullptr);
        PatternManager::Instance()->SetSpecialScale2Texture(nullptr);
    }

private:
    void Draw(const ScaleTexture& scales, int size, SeededRandom& random,
              void (PatternManager::*show)(platform::Texture*)) {
        if (!scales.IsUsed()) return;
        PartScene scene(FishTextureType::Color);
        Ref<Material> material = GetMaterial(MaterialType::ScaleRender);
        material->Set("_MainTex", Ref<platform::Texture>(scales.baseTexture.Get()));
        scene.SetClearColor(platform::Black);
        scene.Add(scales.CreateMesh(random), std::move(material));
        const TemporaryTexture& sheet = sheets_.emplace_back(TargetSettings{.Width = size, .Height = size});
        scene.Render(*sheet);
        if (PatternManager* patterns = PatternManager::Instance()) (patterns->*show)(&*sheet);
    }

    std::vector<TemporaryTexture> sheets_;
};

// Returns a random value for each tag. It draws one for every tag that ever existed, in a fixed order, so that a seed
// always gives the same values.
std::map<TextureTag, float> DrawTags(int seed) {
    // A new tag belongs at the end. Put in the middle, it would shift the value of each tag after
    // it, and known seeds would give other markings.
    static constexpr std::array<int, 21> tags{0,    1000,  2000,  3000,  4000,  5000,  6000,  7000,  7100,  7200, 7300,
                                              7400, 10000, 11000, 12000, 13000, 14000, 15000, 16000, 17000, 18000};
    SeededRandom random(seed);
    std::map<TextureTag, float> drawn;
    for (const int tag : tags) drawn[static_cast<TextureTag>(tag)] = static_cast<float>(random.NextDouble());
    return drawn;
}

// Paints the parts of one creature into one atlas, for one texture type: for alpha only the fins, for the other types
// all parts.
class Atlas {
public:
    // Lays out the whole atlas but draws just the parts' pictures; the atlas itself waits for
    // Render. Phenotypes are chosen with the tags from seed and with seed + 1, so two atlases
    // built with the same seed choose alike.
    Atlas(const FishData& fishData, const FishGeneratorConfig& config, const FishConstructor& constructor,
          const CreatureFills& fills, int seed, FishTextureType texType)
        : fish_(fishData),
          painter_(fishData, constructor, fills),
          tags_(DrawTags(seed)),
          hidingSeed_(seed + 1),
          texType_(texType),
          size_(config.textureGeneratorConfig.GetSizeForType(texType, fishData.realSizeInCm)),
          assembly_(texType) {
        assembly_.SetClearColor({0, 0, 0, 0});
        if (texType != FishTextureType::ColorAlpha) PaintBody();
        for (const FinData* fin : fish_.combinedFinData()) PaintFin(*fin);
    }

    TargetSettings Settings() const { return {.Width = size_, .Height = size_}; }
    void Render(RenderTexture& target) const { assembly_.Render(target); }

private:
    // Each view is an offset and a scale that take a point of the part's outline to its picture. A
    // negative y scale turns the picture over, because y runs the other way there.
    void PaintBody() {
        // Chosen once here rather than in Add, because extensions with a side texture are painted
        // with the very same phenotype.
        const TextureData body = fish_.textureData.GetRandomPhenotype(tags_, hidingSeed_);
        AddPart(body, {{0, 1}, {1 / fish_.maxBodyLengthCircumference(), -1 / fish_.maxBodyCircumference()}},
                PartKind::Body, fish_.uvRect);
        Add(fish_.eyeData.textureData, {{0.5f, 0.5f}, {0.01f, 0.01f}}, PartKind::Plain, fish_.eyeData.uvRect);
        Add(fish_.innerMouthTextureData, {{}, {0.01f, 0.01f}}, PartKind::InnerMouth,
            fish_.useMouthTopData ? fish_.mouthTopData->uvRect : fish_.mouthData->uvRect);
        if (fish_.useGillData())
            Add(fish_.innerGillTextureData, {{0, 1}, {0.01f, -0.01f}}, PartKind::Plain,
                fish_.useGillTopData ? fish_.gillTopData->uvRect : fish_.gillData->uvRect);
        for (const BodyExtensionData& extension : fish_.extensionData) {
            const Vector2 size = extension.Dimension(), scale{1 / size.x, -1 / size.y};
            if (extension.usesSideTextureData()) {
                const Bezier3D &left = extension.leftPathBorder.bezier, &right = extension.rightPathBorder.bezier;
                const Vector2 moved = extension.GetOffsetForSideTexView(fish_);
                // The offset puts the outline's left edge at 0. With x = 40, a shift of 10 and a
                // width of 20 it is (-40 - 10) / 20 = -2.5, and the shifted edge at 50 lands at 50
                // / 20 - 2.5 = 0. The highest y does the same for the upper edge.
                const float x = platform::Min(left.minPosition().x, right.minPosition().x);
                const float y = platform::Max(left.maxPosition().y, right.maxPosition().y);
                AddPart(body, {{(-x - moved.x) / size.x, (y + moved.y) / size.y}, scale}, PartKind::Extension,
                        extension.uvRectOne);
                continue;
            }
            const std::vector<TextureData>& data = extension.textureData;
            // The first entry goes to the first rectangle, the second to the other; further
            // entries are not painted.
            if (!data.empty()) Add(data[0], {{}, scale}, PartKind::Extension, extension.uvRectOne);
            if (data.size() > 1) Add(data[1], {{}, scale}, PartKind::Extension, extension.uvRectTwo);
        }
    }

    void PaintFin(const FinData& fin) {
        if (fin.textureData.empty() || !fin.uvRect) return;
        // FinView divides by this range, so a fin without a shape would end up with invalid
        // coordinates.
        if (fin.uvRange().x <= 0 || fin.uvRange().y <= 0) {
            platform::Log(platform::LogLevel::Error, "A fin of " + fish_.Name + " is painted before it has its shape");
            return;
        }
        // The upper left corner of the outline, as y grows upwards there.
        const Vector2 origin{fin.bezier.minPosition().x, fin.bezier.maxPosition().y};
        Add(fin.textureData.front(), FinView(fin, origin), PartKind::Plain, fin.uvRect, &fin);
    }

    void Add(const TextureData& data, const PartView& view, PartKind kind, const std::optional<TextureUVRect>& place,
             const FinData* fin = nullptr) {
        AddPart(data.GetRandomPhenotype(tags_, hidingSeed_), view, kind, place, fin);
    }

    void AddPart(const TextureData& phenotype, const PartView& view, PartKind kind,
                 const std::optional<TextureUVRect>& place, const FinData* fin = nullptr) {
        // A part without a place in the atlas is left out without a message.
        if (!place) return;
        const Rect inside = place->insideRect();
        // Normals and reflection are painted at twice their final resolution, so that fine lines survive in a small
        // atlas. Normals are smoothed, too.
        const bool isColor = texType_ == FishTextureType::Color || texType_ == FishTextureType::ColorAlpha;
        const int finer = isColor ? 1 : 2;
        // With a share of 0.25 and a size of 1024 this gives 256 pixels for colour and 512 for
        // normals. The lower limit of 1 keeps a tiny part from asking for an empty texture.
        const auto pixels = [&](float share) {
            return platform::Max(platform::RoundToInt(share * static_cast<float>(size_ * finer)), 1);
        };
        const TargetSettings settings{.Width = pixels(inside.width), .Height = pixels(inside.height)};
        TemporaryTexture picture(settings);
        painter_.Paint(texType_, phenotype, view, kind, fin).Render(*picture);
        Ref<Material> material = texType_ == FishTextureType::Bump
                                     ? platform::New<Material>(platform::Shader::Find("TexGen_SmoothNormals"))
                                     : GetMaterial(MaterialType::AssembleParts);
        material->Set("_MainTex", Ref<platform::Texture>(&*picture));
        assembly_.Add(PlacePart(place->uvRect(), inside), std::move(material));
        pictures_.push_back(std::move(picture));
    }

    // Puts the picture onto the inner rectangle, and its edge pixels onto the margin around it. The y of both
    // rectangles counts from the top.
    static TextureMesh PlacePart(Rect outside, Rect inside) {
        // Four columns and rows make nine cells. An outer x from 0.1 to 0.4 around an inner one
        // from 0.12 to 0.38 gives 0.1, 0.12, 0.38, 0.4 with picture coordinates 0, 0, 1, 1, so the
        // margin cells repeat the edge.
        const float xs[] = {outside.x, inside.x, inside.x + inside.width, outside.x + outside.width};
        const float ys[] = {outside.y, inside.y, inside.y + inside.height, outside.y + outside.height};
        TextureMesh mesh;
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column) {
                // The mesh counts y from the bottom, unlike the rectangles.
                mesh.positions.emplace_back(xs[column], 1 - ys[row], 0.0f);
                mesh.coordinates.emplace_back(column < 2 ? 0.0f : 1.0f, row < 2 ? 1.0f : 0.0f, 1.0f);
                // Each vertex closes the cell before it, and those in the first row and column
                // have none. Vertex 5 gives the triangles 0, 1, 5 and 0, 5, 4.
                if (row == 0 || column == 0) continue;
                const int v = row * 4 + column;
                mesh.triangles.insert(mesh.triangles.end(), {v - 5, v - 4, v, v - 5, v, v - 1});
            }
        mesh.colors.assign(mesh.positions.size(), platform::White);
        return mesh;
    }

    const FishData& fish_;
    PartPainter painter_;
    std::map<TextureTag, float> tags_;
    int hidingSeed_;
    FishTextureType texType_;
    int size_;
    PartScene assembly_;
    std::vector<TemporaryTexture> pictures_; // of the parts; needed until the atlas is drawn
};

// Creates the texture for an atlas. It has mip levels, since scales would flicker on distant fish otherwise.
Ref<RenderTexture> NewAtlas(TargetSettings settings, platform::TargetFormat format) {
    settings.Format = format;
    settings.Mips = true;
    const Ref<RenderTexture> atlas = platform::New<RenderTexture>(settings);
    // Without clamping, filtering at one border would take in pixels from the opposite one.
    atlas->SetWrap(platform::WrapMode::Clamp);
    atlas->SetAnisotropy(5);
    return atlas;
}

} // namespace

Textures GetTextures(const FishData& fishData, const FishGeneratorConfig& config, const FishConstructor& constructor,
                     SeededRandom& phenotypeRandom, int phenotypeRandomSeed) {
    const TextureGeneratorConfig& settings = config.textureGeneratorConfig;
    // Must come before the scales: the fills take the first numbers of phenotypeRandom, and
    // swapping the two would change the creature that a seed gives.
    const CreatureFills fills(fishData, phenotypeRandom);
    // Has to live until the last atlas is painted, since its destructor takes the scale patterns
    // away again.
    const ScaleSheets scales(fishData, settings.GetSizeForType(FishTextureType::Color, fishData.realSizeInCm),
                             phenotypeRandom);
    const auto paint = [&](FishTextureType texType) {
        return Atlas(fishData, config, constructor, fills, phenotypeRandomSeed, texType);
    };
    const auto finish = [&](FishTextureType texType) {
        const Atlas atlas = paint(texType);
        const Ref<RenderTexture> target = NewAtlas(atlas.Settings(), settings.renderTextureFormat);
        atlas.Render(*target);
        return target;
    };
    Textures textures;
    // Soft fins need transparency. The fin mask and the colours are painted into two temporary
    // atlases and joined by a blit, into a format with alpha.
    if (fishData.hasSoftFins()) {
        const int side = settings.GetSizeForType(FishTextureType::Color, fishData.realSizeInCm);
        const TargetSettings size{.Width = side, .Height = side};
        const TemporaryTexture mask(size), color(size);
        // The temporary Atlas lasts to the end of the statement, long enough for Render to read
        // its pictures.
        paint(FishTextureType::ColorAlpha).Render(*mask);
        paint(FishTextureType::Color).Render(*color);
        textures.color = NewAtlas(size, settings.renderTextureFormatAlpha);
        const OwnedMaterial material(GetMaterial(MaterialType::AddAlpha));
        material->Set("_AlphaTex", Ref<platform::Texture>(&*mask));
        platform::Blit(*color, *textures.color, &*material);
    } else {
        textures.color = finish(FishTextureType::Color);
    }
    textures.normal = finish(FishTextureType::Bump);
    textures.reflection = finish(FishTextureType::Reflection);
    return textures;
}

Ref<RenderTexture> RenderToDecoTexture(int width, int height, Color clear, const platform::Mesh& mesh,
                                       const Ref<Material>& material, bool dilate) {
    const TargetSettings size{.Width = width, .Height = height};
    const Ref<RenderTexture> result = NewAtlas(size, platform::TargetFormat::Argb32);
    if (!dilate) {
        RenderToRenderTexture(*result, clear, mesh, material);
        return result;
    }
    // The dilate shader reads one texture and writes another, so the drawing goes to a temporary
    // first.
    const TemporaryTexture drawn(size);
    RenderToRenderTexture(*drawn, clear, mesh, material);
    const OwnedMaterial dilateMaterial(platform::New<Material>(platform::Shader::Find("TexGen_Dilate")));
    platform::Blit(*drawn, *result, &*dilateMaterial);
    return result;
}

void RenderToRenderTexture(RenderTexture& target, Color clear, const platform::Mesh& mesh,
                           const Ref<Material>& material) {
    // Each submesh takes its own entry, so the one material is repeated: three submeshes get a
    // list of three.
    const std::vector<Ref<Material>> materials(static_cast<size_t>(mesh.SubMeshCount()), material);
    platform::DrawToTexture(target, clear, mesh, materials);
}

} // namespace Shoalcore::FishTextureGenerator
