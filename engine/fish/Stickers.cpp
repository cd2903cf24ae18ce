/*
 * Draws stickers into a texture that belongs to one fish and hands it to the fish's materials.
 * EnableCustomization creates this texture when needed and reuses it in later calls;
 * DisableCustomization detaches and destroys it. Both set the same shader keyword, so its spelling
 * must stay equal in the two methods.
 */
#include "engine/base/EngineObjects.h"
#include "engine/contract/animals/CustomFishSprite.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/textures/DrawToTexture.h"
#include "engine/species/FishData.h"
#include "engine/species/FishStickerLibrary.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

void N_Fish::EnableCustomization(std::span<const CustomFishSprite> stickers) {
    const Ref<Texture> skin = colorTexture();
    FishStickerLibrary* library = World::Now().Single<FishStickerLibrary>();
    // An empty list thus removes the stickers of an earlier call.
    if (stickers.empty() || !skin || !library) return DisableCustomization();
    if (!customizeTexture_) customizeTexture_ = New<RenderTexture>(skin->Width(), skin->Height());
    {
        // The inner block ends the drawing before the materials get the texture.
        DrawToTexture drawing(*customizeTexture_);
        for (const CustomFishSprite& sticker : stickers)
            // Skips unknown stickers: the fish may come from another player's tank.
            if (const Sprite* sprite = library->GetSprite(sticker.spriteIdx))
                drawing.DrawSprite(*sprite,
                                   {.position = sticker.position,
                                    .size = sticker.size,
                                    .rotation = AngleAxis(sticker.eulerAngle, AxisZ),
                                    .flipX = sticker.flipX,
                                    .flipY = sticker.flipY},
                                   species_->OverlayOvAspect());
    }
    for (const Ref<Material>& material : Materials()) {
        material->SetKeyword("IS_CUSTOMZIZED", true);
        material->Set("_CustomTex", Ref<Texture>(customizeTexture_));
    }
}

void N_Fish::DisableCustomization() {
    for (const Ref<Material>& material : Materials()) {
        material->SetKeyword("IS_CUSTOMZIZED", false);
        material->Set("_CustomTex", Ref<Texture>());
    }
    // Follows the loop, so that these materials no longer refer to the texture when it is
    // destroyed. The null makes EnableCustomization create a new one.
    DestroyEngineObject(customizeTexture_);
    customizeTexture_ = nullptr;
}

} // namespace Shoalcore
