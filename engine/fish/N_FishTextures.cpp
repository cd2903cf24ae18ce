/*
 * Supplies the textures of a fish: painted ones, shared by species and seed, and an optional
 * recoloured copy for a single fish. PaintedSkin gets the painted ones through the manager's
 * cache, and the getters hand them out, or null if there are none. Recolor renders a copy through
 * a material and keeps it until ResetColor, which the destructor calls too.
 */
#include "engine/fish/N_FishTextures.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/PaintedCopy.h"
#include "engine/fish/textures/FishTextureGenerator.h"
#include "engine/maths/SeededRandom.h"

namespace Shoalcore {

using namespace platform;

CacheUse<TextureGroup> PaintedSkin(ShcManager& manager, const FishData& species, const FishGeneratorConfig& config,
                                   const FishConstructor& constructor, int32_t phenotypeSeed) {
    // The key is made from species and seed alone, so config and constructor must be the same
    // whenever the key is.
    return manager.GetTextures(ShcManager::GetIdentifier(species, phenotypeSeed), [&] {
        SeededRandom random(phenotypeSeed);
        const auto made = FishTextureGenerator::GetTextures(species, config, constructor, random, phenotypeSeed);
        return TextureGroup{made.color, made.normal, made.reflection};
    });
}

Ref<RenderTexture> RecoloredCopy(const Texture& skin, const RecolorData& data) {
    const Ref<Material> material = New<Material>(Shader::Find("Recolor"));
    const std::pair<const char*, Color> colors[] = {
        {"_RedReplaceColor", data.redReplace},   {"_GreenReplaceColor", data.greenReplace},
        {"_BlueReplaceColor", data.blueReplace}, {"_YellowReplaceColor", data.yellowReplace},
        {"_LilaReplaceColor", data.lilaReplace}, {"_CyanReplaceColor", data.cyanReplace}};
    for (const auto& [name, color] : colors) material->Set(name, color);
    const Ref<RenderTexture> copy = PaintedCopy(skin, *material);
    Destroy(material);
    return copy;
}

Ref<Texture> N_FishTextures::baseColorTexture() const {
    return painted_ ? Ref<Texture>(painted_->colorTexture) : Ref<Texture>();
}

Ref<Texture> N_FishTextures::colorTexture() const { return recolored_ ? Ref<Texture>(recolored_) : baseColorTexture(); }

Ref<Texture> N_FishTextures::normalTexture() const {
    return painted_ ? Ref<Texture>(painted_->bumpTexture) : Ref<Texture>();
}

Ref<Texture> N_FishTextures::reflectionTexture() const {
    return painted_ ? Ref<Texture>(painted_->reflectionTexture) : Ref<Texture>();
}

void N_FishTextures::Recolor(const RecolorData& data) {
    if (data.IsEmpty()) return;
    // Comes before the assignments, since it clears recolorData_ and destroys the previous copy.
    ResetColor();
    recolorData_ = data;
    // Starts from the painted skin, so that recolourings don't add up. Without a skin, just the
    // data is kept.
    if (const Ref<Texture> base = baseColorTexture()) recolored_ = RecoloredCopy(*base, data);
}

void N_FishTextures::Recolor(int32_t seed) {
    SeededRandom random(seed);
    RecolorData data;
    // Takes 24 numbers, for six colours of four channels. Their order decides which colours a seed
    // gives, so reordering them would change existing fish.
    for (Color* color : {&data.redReplace, &data.greenReplace, &data.blueReplace, &data.yellowReplace,
                         &data.lilaReplace, &data.cyanReplace})
        for (float* value : {&color->r, &color->g, &color->b, &color->a})
            *value = static_cast<float>(random.NextDouble());
    Recolor(data);
}

void N_FishTextures::ResetColor() {
    DestroyEngineObject(recolored_);
    recolored_ = nullptr;
    recolorData_.reset();
}

} // namespace Shoalcore
