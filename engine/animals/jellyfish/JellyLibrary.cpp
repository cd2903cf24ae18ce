#include "engine/animals/jellyfish/JellyLibrary.h"

#include "engine/animals/jellyfish/JE_Solver.h"
#include "engine/animals/jellyfish/Jelly.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "engine/base/EngineObjects.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace JellyEngine {

using namespace platform;

void JellyData::Describe(Fields<JellyData>& f) {
    f.Base<Shoalcore::CatalogueRecord>();
    f("radius", &JellyData::radius).AtLeast(0.5).AtMost(100);
    f("form", &JellyData::form);
    f("speedMultiplier", &JellyData::speedMultiplier).AtLeast(0);
    f("tentaclePushBack", &JellyData::tentaclePushBack).AtLeast(0);
    f("colorTex", &JellyData::colorTex);
    f("thumbnail", &JellyData::thumbnail).Optional();
    f("nameScience", &JellyData::nameScience);
    f("nameEnglish", &JellyData::nameEnglish);
    f("linkFishbaseId", &JellyData::linkFishbaseId);
    f("linkWikipediaId", &JellyData::linkWikipediaId);
    f("linkFishipediaId", &JellyData::linkFishipediaId);
    f("maxRadiusInNature", &JellyData::maxRadiusInNature);
}

void JellyLibrary::Describe(Fields<JellyLibrary>& f) { f("material", &JellyLibrary::material_); }

AssetLoad<Texture2D> JellyLibrary::Begin(const JellyData& species) const {
    return World::Now().Content().Begin<Texture2D>(species.colorTex.Path());
}

Jelly* JellyLibrary::Create(const JellyData& data, Texture2D&, AssetLoad<Texture2D>, bool isSimulated) {
    if (!material_.Get()) return nullptr;
    auto& [body, skin] = made_[&data];
    if (!skin) {
        body = MakeJelly(data.form);
        skin = body.skin.ToMesh();
        const float trailing = Max(data.form.arms, data.form.threads);
        skin->SetBounds({{0, 0, -0.5f * trailing}, One * (1 + trailing)}); // large enough for trailing arms
    }
    const Ref<Material> look = New<Material>(*material_);
    look->Set("_MainTex", Ref<Texture>(data.colorTex.Get()));
    Jelly& jelly = platform::Create(data.Name).Add<Jelly>();
    jelly.Init(data, body, skin, look, isSimulated ? Owner().Get<JE_Solver>() : nullptr);
    return &jelly;
}

void JellyLibrary::OnDestroyed() {
    for (const auto& [species, made] : made_) Shoalcore::DestroyEngineObject(made.Skin.Get());
}

} // namespace JellyEngine
