/*
 * Fills both algae slots of a glass material with textures and strengths.
 */
#include "engine/tank/kinds/AlgaeOnGlass.h"

#include "engine/items/records/MossData.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

using namespace platform;

void SetAlgae(Material& material, const MossData& mossA, float powerA, const MossData* mossB, float powerB) {
    const auto set = [&](const char* name, const Asset<Texture2D>& picture) {
        material.Set(name, Ref<Texture>(picture.Get()));
    };
    // Without a second moss, slot B repeats the first one's textures, so that no picture from an
    // earlier call stays in the material.
    const MossData& second = mossB ? *mossB : mossA;
    set("_AlgaeATex", mossA.texture);
    set("_AlgaeAPatternTex1", mossA.glassATexture);
    set("_AlgaeAPatternTex2", mossA.glassBTexture);
    material.Set("_PowerAlgaeA", powerA);
    set("_AlgaeBTex", second.texture);
    set("_AlgaeBPatternTex1", second.glassATexture);
    set("_AlgaeBPatternTex2", second.glassBTexture);
    // Whatever `powerB` holds, slot B has no strength without `mossB`.
    material.Set("_PowerAlgaeB", mossB ? powerB : 0.0f);
}

} // namespace Shoalcore
