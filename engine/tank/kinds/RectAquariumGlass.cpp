/*
 * Builds the visible glass of a rectangular tank: four panes, each with an outer, an inner and an
 * edge renderer, plus the bottom. Update then hides faces that the camera needn't see. A pane with
 * a background swaps its materials and layer and loses its mirror; removing the background
 * reverses that. The object owns the materials it copies and the meshes it builds, and destroys
 * them.
 */
#include "engine/tank/kinds/RectAquariumGlass.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/MirrorSettings.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/MossData.h"
#include "engine/tank/TankMaterials.h"
#include "engine/tank/kinds/AlgaeOnGlass.h"
#include "engine/tank/kinds/RectAquarium.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

// Cosine of 60°. The outer side of a transparent pane is hidden while the camera looks at it at a smaller angle to its
// normal.
constexpr float HideOuter = 0.5f;
constexpr Color edgeDay{0.4f, 0.7f, 0.7f, 0}, edgeNight{0.15f, 0.2f, 0.3f, 0};
constexpr Color inShade{0.2f, 0.2f, 0.18f, 1}; // tint of a background behind a rock wall
constexpr Color backingDay{0.42f, 0.42f, 0.42f, 1}, backingNight{0.1f, 0.1f, 0.1f, 1};
// A pane's inside is divided into this many parts each way, as the haze before a background is calculated for vertices.
constexpr int PartsAcross = 10;
// Pane indexes follow this order: RectAquarium::BackgroundPaneIdx is 1, and an index below 2
// stands for a pane that runs along x.
constexpr Vector3 outwards[] = {{0, 0, -1}, {0, 0, 1}, {-1, 0, 0}, {1, 0, 0}};
constexpr const char* outerNames[] = {"GlassPaneFront", "GlassPaneBack", "GlassPaneLeft", "GlassPaneRight"};
constexpr const char* innerNames[] = {"GlassPaneFrontInside", "GlassPaneBackInside", "GlassPaneLeftInside",
                                      "GlassPaneRightInside"};

// Builds a mesh of flat rectangles, in the tank's coordinates.
class Pieces {
public:
    // Adds a rectangle with these opposite corners, which must be equal on one axis. It faces along `normal`.
    Pieces& Add(Vector3 low, Vector3 high, Vector3 normal) {
        const bool level = normal.y != 0;
        // The corners go round the rectangle. In an upright one, x and z change together between
        // the second and third corner; a level one needs its own second and fourth.
        Vector3 corners[4] = {low, {low.x, high.y, low.z}, high, {high.x, low.y, high.z}};
        if (level) corners[1] = {low.x, low.y, high.z}, corners[3] = {high.x, high.y, low.z};
        const int first = static_cast<int>(positions_.size());
        positions_.insert(positions_.end(), std::begin(corners), std::end(corners));
        normals_.insert(normals_.end(), 4, normal);
        // Callers needn't care about the direction of the corners: if they turn against `normal`,
        // the triangles are listed the other way round, so that the face points along it.
        const Vector3 turn = Cross(corners[1] - corners[0], corners[2] - corners[0]);
        const bool swap = Dot(turn, normal) < 0;
        for (const int i : {0, swap ? 2 : 1, swap ? 1 : 2, 0, swap ? 3 : 2, swap ? 2 : 3})
            triangles_.push_back(first + i);
        return *this;
    }
    // The same, divided into parts. The rectangle must be upright.
    Pieces& AddInParts(Vector3 low, Vector3 high, Vector3 normal) {
        // One of x and z is constant in an upright rectangle, so the same share can drive both.
        const auto at = [&](int x, int y) {
            const float u = static_cast<float>(x) / PartsAcross, v = static_cast<float>(y) / PartsAcross;
            return Vector3(Lerp(low.x, high.x, u), Lerp(low.y, high.y, v), Lerp(low.z, high.z, u));
        };
        for (int y = 0; y < PartsAcross; ++y)
            for (int x = 0; x < PartsAcross; ++x) Add(at(x, y), at(x + 1, y + 1), normal);
        return *this;
    }
    Ref<Mesh> Finish() {
        const Ref<Mesh> mesh = New<Mesh>();
        // The lists are moved out, so a Pieces can be finished only once.
        mesh->SetPositions(std::move(positions_));
        mesh->SetNormals(std::move(normals_));
        mesh->SetTriangles(triangles_);
        return mesh;
    }

private:
    std::vector<Vector3> positions_, normals_;
    std::vector<int> triangles_;
};

// Sets `low` and `high` to opposite corners of one side of the box, moved outwards by `out`.
void SideOf(const Box& box, Vector3 normal, float out, Vector3& low, Vector3& high) {
    low = box.Min();
    high = box.Max();
    // Both corners get the same value on the normal's axis: with the front at z −20 and `out` 0.5,
    // both z become −20.5.
    for (int axis = 0; axis < 3; ++axis)
        if (normal[axis] > 0)
            low[axis] = high[axis] = high[axis] + out;
        else if (normal[axis] < 0)
            high[axis] = low[axis] = low[axis] - out;
}

} // namespace

RectAquariumGlass::RectAquariumGlass(RectAquarium& tank) : tank_(tank) {
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (manager && manager->aquariumCamera()) camera_ = manager->aquariumCamera()->myCamera();
    const EngineLayers& layers = EngineLayers::Now();
    const Box box = tank.bounds();
    const float g = tank.glassWidth();
    const Vector3 low = box.Min(), high = box.Max();
    front_ = CopyMaterial("glassMaterial");
    front_->Set("_DotOffset", HideOuter);
    side_ = CopyMaterial("glassSideMaterial");
    algae_ = CopyMaterial("glassInsideOuterAlgae");

    for (size_t i = 0; i < 4; ++i) {
        Pane& pane = panes_[i];
        pane.normal = outwards[i];
        const int along = i < 2 ? 0 : 2, across = 2 - along; // axes of the pane's length and of its thickness
        Vector3 a, b;
        SideOf(box, pane.normal, g, a, b);
        // The outer faces of the front and back panes reach over the side panes' thickness, so
        // that the corners have no gap.
        if (along == 0) a.x -= g, b.x += g;
        pane.outer =
            &Put(outerNames[i], layers.aquariumBorderGfxLayer, Pieces().Add(a, b, pane.normal).Finish(), front_);
        SideOf(box, pane.normal, 0, a, b);
        pane.innerMaterial = CopyMaterial("glassInside");
        pane.inner = &Put(innerNames[i], layers.aquariumBorderGfxLayer,
                          Pieces().AddInParts(a, b, -pane.normal).Finish(), pane.innerMaterial);
        AddMirror(pane);

        // Builds the narrow sides of the pane: two upright ones, the upper and the lower one.
        Vector3 from = low, to = high;
        (pane.normal[across] < 0 ? to[across] : from[across]) = pane.normal[across] < 0 ? low[across] : high[across];
        (pane.normal[across] < 0 ? from[across] : to[across]) += pane.normal[across] * g;
        // `from` and `to` now enclose the pane's solid glass: for a front at z −20 and glass of
        // 0.5 cm, z goes from −20.5 to −20.
        Pieces edges;
        if (along == 0) from.x -= g, to.x += g; // front and back panes cover the ends of the side panes
        for (const bool end : {false, true}) {
            Vector3 x = from, y = to, normal;
            (end ? x : y)[along] = end ? to[along] : from[along];
            normal[along] = end ? 1.0f : -1.0f;
            edges.Add(x, y, normal);
        }
        edges.Add({from.x, high.y, from.z}, {to.x, high.y, to.z}, AxisY);
        edges.Add({from.x, low.y, from.z}, {to.x, low.y, to.z}, -AxisY);
        pane.edges = &Put("GlassSide", layers.aquariumBorderGfxLayer, edges.Finish(), side_);
    }
    // The base plate is as thick as the panes and lies under them. Its four rims are one mesh; its
    // underside is separate, as Update hides that like a pane's outer side.
    const Box outside = Box::FromMinMax({low.x - g, low.y - g, low.z - g}, {high.x + g, low.y, high.z + g});
    Pieces base;
    for (const Vector3 normal : outwards) {
        Vector3 a, b;
        SideOf(outside, normal, 0, a, b);
        base.Add(a, b, normal);
    }
    base_ = &Put("GlassBottomSide", layers.aquariumBorderGfxLayer, base.Finish(), side_);
    bottom_ = &Put("GlassPaneBottom", layers.aquariumBorderGfxLayer,
                   Pieces().Add(outside.Min(), {outside.Max().x, low.y - g, outside.Max().z}, -AxisY).Finish(), front_);
    SetNightMode(manager && manager->NightMode());
}

RectAquariumGlass::~RectAquariumGlass() {
    // The copies are children of a pane's inner object, so they go first.
    DestroyMirrorCopies();
    const auto end = [](const Ref<MeshRenderer>& renderer) {
        if (renderer) DestroyEngineObject(&renderer->Owner());
    };
    for (Pane& pane : panes_) {
        // The callback of a running load refers to this object, so the load must not outlast it.
        pane.load.Release();
        // A background's material isn't `innerMaterial`, so it has to be destroyed as well, and
        // fetched while the renderer still exists.
        if (pane.hasBackground && pane.inner) DestroyEngineObject(pane.inner->FirstMaterial().Get());
        for (const auto& part : {pane.outer, pane.inner, pane.edges}) end(part);
        DestroyEngineObject(pane.innerMaterial.Get());
    }
    end(bottom_);
    end(base_);
    for (const Ref<Mesh>& mesh : meshes_) DestroyEngineObject(mesh.Get());
    for (const Ref<Material>& material : {front_, side_, backing_, algae_}) DestroyEngineObject(material.Get());
}

// Adds an object under the tank and notes its mesh in `meshes_` for the destructor. Materials are
// left to the caller, as several parts share them.
MeshRenderer& RectAquariumGlass::Put(const char* name, int layer, Ref<Mesh> mesh, Ref<Material> material) {
    SceneObject& object = Create(name, &tank_.Transform());
    object.SetLayer(layer);
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({material});
    renderer.SetUsesProbes(false);
    meshes_.push_back(mesh);
    return renderer;
}

// The mirror faces into the water and reaches as deep as the tank is along the pane's normal: 40
// cm for the front of a tank of 60 × 40 × 40. `pane.inner` must be set by now.
void RectAquariumGlass::AddMirror(Pane& pane) {
    const EngineLayers& layers = EngineLayers::Now();
    const Vector3 size = tank_.bounds().Size();
    if (IAquariumManager* manager = Single<IAquariumManager>())
        manager->AddMirror(*pane.inner, {.reflectLayers = layers.gfxReflectionLayers | MaskOf(layers.waterGfxLayer),
                                         .normal = -pane.normal,
                                         .visibleDepth = std::abs(Dot(pane.normal, size))});
}

void RectAquariumGlass::Update() {
    if (!isActive_ || !camera_) return;
    const Transform& view = camera_->Transform();
    const Vector3 ahead = view.Forward(), eye = view.Position();
    const auto isSeen = [&](const Ref<MeshRenderer>& outside, Vector3 normal, bool opaque) {
        // Looking straight at the front pane gives −1, so its clear outer side is hidden; at 70°
        // to the normal the value is about −0.34 and the side is shown. An opaque backing is
        // exempt from this.
        const bool flat = opaque || Dot(normal, ahead) > -HideOuter;
        return flat && Dot(normal, eye - outside->WorldBounds().Center) > 0; // its back is never visible
    };
    for (Pane& pane : panes_) {
        pane.outer->Owner().SetActive(isSeen(pane.outer, pane.normal, pane.hasBackground));
        if (algaeShown_ && !pane.hasBackground) continue; // algae are visible from both sides
        const Vector3 middle = pane.inner->WorldBounds().Center;
        pane.inner->Owner().SetActive(Dot(-pane.normal, eye - middle) > 0);
    }
    bottom_->Owner().SetActive(isSeen(bottom_, -AxisY, false));
}

// Without a ShcManager the tints still change, but the reflections stay. With one, the clear outer
// sides return to the default reflection, which replaces a map from SetOuterReflectionMap.
void RectAquariumGlass::SetNightMode(bool night) {
    side_->Set("_Color", night ? edgeNight : edgeDay);
    if (backing_) backing_->Set("_Color", night ? backingNight : backingDay);
    ShcManager* shc = Single<ShcManager>();
    if (!shc) return;
    const Ref<Texture> room = night ? shc->defaultReflectionNight() : shc->defaultReflection();
    front_->Set("_ReflectionMap", room);
    if (backing_) backing_->Set("_ReflectionMap", room);
}

// Null brings back the default day reflection if there is a ShcManager.
void RectAquariumGlass::SetOuterReflectionMap(Ref<Texture> map) {
    ShcManager* shc = Single<ShcManager>();
    front_->Set("_ReflectionMap", map || !shc ? map : shc->defaultReflection());
}

// Panes with a background are left out; RemoveBackground calls this again for them.
void RectAquariumGlass::ShowAlgae(Pane& pane) {
    if (!pane.inner || pane.hasBackground) return;
    pane.innerMaterial->SetKeyword("ALGAE", algaeShown_);
    // Update skips clear panes while algae are shown, so an inner side that it had hidden must be
    // switched on here.
    if (algaeShown_ && isActive_) pane.inner->Owner().SetActive(true);
    pane.inner->SetMaterials(algaeShown_ ? std::vector{pane.innerMaterial, algae_} : std::vector{pane.innerMaterial});
}

void RectAquariumGlass::SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    // `mossA` decides alone: without it, or at a power up to 0.001, no algae are shown, whatever
    // `mossB` holds.
    const bool shown = mossA && powerA > 0.001f;
    if (!shown && !algaeShown_) return;
    algaeShown_ = shown;
    if (shown) {
        SetAlgae(*algae_, *mossA, powerA, mossB, powerB);
        // Panes with a background get the values too, so that ShowAlgae just has to switch them on
        // once the background is gone.
        for (Pane& pane : panes_) SetAlgae(*pane.innerMaterial, *mossA, powerA, mossB, powerB);
    }
    for (Pane& pane : panes_) ShowAlgae(pane);
}

// Switching on shows all parts at first; the next Update with a camera hides those that needn't be
// seen.
void RectAquariumGlass::SetActive(bool show) {
    if (show == isActive_) return;
    isActive_ = show;
    for (Pane& pane : panes_)
        for (const auto& part : {pane.outer, pane.inner, pane.edges}) part->Owner().SetActive(show);
    bottom_->Owner().SetActive(show);
    base_->Owner().SetActive(show);
}

float RectAquariumGlass::GetBackgroundAspectRatio(int pane) const {
    const Vector3 size = tank_.bounds().Size();
    return (pane < 2 ? size.x : size.z) / Max(size.y, 0.001f);
}

void RectAquariumGlass::AddBackground(const BackgroundData& data, int pane) {
    // Frees the former background's material and drops a load that is still running, which could
    // otherwise hang its picture later.
    RemoveBackground(pane);
    switch (data.backgroundType) {
    case BackgroundType::ColorGradient:
        Hang(pane, CopyMaterial("innerBgMaterialColor"), data.bottomColor, data.topColor, {});
        break;
    case BackgroundType::TextureInternal:
        // The picture may arrive after this call, so the aspect is copied into the callback rather
        // than read from `data`. The handle in the pane lets RemoveBackground drop the load.
        // Without a texture, the pane stays plain glass.
        panes_[static_cast<size_t>(pane)].load = data.backgroundDataAddressable.Load(
            [this, pane, aspect = data.aspectRatio](BackgroundDataAddressable* loaded) {
                if (loaded && loaded->texture.Get()) HangPicture(pane, loaded->texture.Get(), aspect, false);
            });
        break;
    case BackgroundType::TextureExternal:
        if (data.externalTexture) HangPicture(pane, data.externalTexture, data.aspectRatio, true);
        break;
    }
}

void RectAquariumGlass::HangPicture(int pane, Ref<Texture2D> picture, float aspect, bool whole) {
    const Ref<Material> material = CopyMaterial("innerBgMaterialTexture");
    material->Set("_MainTex", Ref<Texture>(picture));
    // A narrow pane shows the picture's middle, a wide one its lower part, unless `whole` is set.
    const float ratio = whole ? 1 : GetBackgroundAspectRatio(pane) / Max(aspect, 0.001f);
    // A pane of 1.5 and a picture of 2 give a ratio of 0.75: the full height, and 0.75 of the
    // width from 0.125 on. A ratio of 2 gives the full width and the lower half.
    const float width = Clamp01(ratio), left = (1 - width) / 2, height = Clamp01(1 / ratio);
    Hang(pane, material, White, White, {left, 0, width, height});
}

void RectAquariumGlass::Hang(int index, Ref<Material> material, Color bottom, Color top, Rect part) {
    Pane& pane = panes_[static_cast<size_t>(index)];
    IAquariumManager* manager = Single<IAquariumManager>();
    pane.hasBackground = true;
    // The backing is made with the first background and kept for later ones. SetNightMode runs
    // again to give it the right tint.
    if (!backing_) {
        backing_ = CopyMaterial("outerBgMaterial");
        SetNightMode(manager && manager->NightMode());
    }
    pane.outer->SetMaterials({backing_});
    pane.edges->SetMaterials({backing_});
    const Ref<Mesh> mesh = pane.inner->Mesh();
    const Box area = tank_.bounds();
    std::vector<Color> colors;
    std::vector<Vector2> uvs;
    // Colours and texture places come from a vertex's share of the tank's box: height gives the
    // gradient, and the share along the pane is x for front and back, z for the sides.
    for (const Vector3 point : mesh->Positions()) {
        const Vector3 at = (point - area.Min()) / area.Size();
        colors.push_back(Lerp(bottom, top, at.y));
        uvs.emplace_back(part.x + part.width * (index < 2 ? at.x : at.z), part.y + part.height * at.y);
    }
    mesh->SetColors(std::move(colors));
    mesh->SetUvs(0, std::span<const Vector2>(uvs));
    if (manager) manager->RemoveMirror(*pane.inner);
    pane.inner->SetMaterials({material});
    // The rock wall may have been set before the background, so its shade is applied here too.
    if (wallMesh_) material->Set("_Color", inShade);
    pane.inner->Owner().SetLayer(EngineLayers::Now().decoGfxLayer);

    // The side panes mirror what is beyond the ends of the back pane: continue the background there.
    DestroyMirrorCopies();
    for (size_t i = 0; i < 2; ++i) {
        SceneObject& copy = Create("BgMirr" + std::to_string(i), &pane.inner->Transform());
        copy.SetLayer(EngineLayers::Now().hiddenMirrorGfxLayer);
        const float width = tank_.bounds().Size().x;
        // Shifting by the width and flipping x makes the pictures meet at the ends: in a width of
        // 60, the right copy puts x 30 at 60 − 30 = 30 and x −30 at 90.
        copy.Transform().SetLocalPosition({i == 0 ? -width : width, 0, 0});
        copy.Transform().SetLocalScale({-1, 1, 1});
        mirrorCopies_[i] = &copy.Add<MeshRenderer>();
        mirrorCopies_[i]->SetUsesProbes(false);
    }
    FillMirrorCopies();
    if (manager) manager->SetMirrorDirty();
}

// With a mesh, the copies show the rock wall instead of the picture, and the picture is darkened;
// a null mesh undoes both.
void RectAquariumGlass::SetMirrorHelperMeshAndMaterial(Ref<Mesh> mesh, Ref<Material> material) {
    wallMesh_ = mesh;
    wallMaterial_ = material;
    for (const Pane& pane : panes_)
        if (pane.hasBackground) pane.inner->FirstMaterial()->Set("_Color", mesh ? inShade : White);
    FillMirrorCopies();
}

// Takes mesh and material from the first pane with a background, unless a rock wall is set. It
// must therefore run after that pane has its new material. Without a background it does nothing.
void RectAquariumGlass::FillMirrorCopies() {
    const auto pane = std::ranges::find(panes_, true, &Pane::hasBackground);
    if (pane == panes_.end()) return;
    for (const Ref<MeshRenderer>& copy : mirrorCopies_) {
        if (!copy) continue;
        copy->SetMesh(wallMesh_ ? wallMesh_ : pane->inner->Mesh());
        copy->SetMaterials({wallMesh_ ? wallMaterial_ : pane->inner->FirstMaterial()});
        Vector3 place = copy->Transform().Position();
        place.z = wallMesh_ ? 0 : 0.01f; // a picture is slightly behind the ends of the side panes
        copy->Transform().SetPosition(place);
    }
}

void RectAquariumGlass::DestroyMirrorCopies() {
    for (Ref<MeshRenderer>& copy : mirrorCopies_)
        if (copy) DestroyEngineObject(&copy->Owner());
    // Empty slots make FillMirrorCopies skip them.
    mirrorCopies_ = {};
}

void RectAquariumGlass::RemoveBackground(int index) {
    Pane& pane = panes_[static_cast<size_t>(index)];
    pane.load.Release(); // a picture may still be loading
    if (!pane.hasBackground) return;
    // Must be false before ShowAlgae below, which leaves panes with a background alone.
    pane.hasBackground = false;
    DestroyMirrorCopies();
    // Fetched before SetMaterials replaces it, and destroyed once neither the pane nor the mirror
    // copies use it.
    const Ref<Material> former = pane.inner->FirstMaterial();
    pane.outer->SetMaterials({front_});
    pane.edges->SetMaterials({side_});
    pane.inner->SetMaterials({pane.innerMaterial});
    pane.inner->Owner().SetLayer(EngineLayers::Now().aquariumBorderGfxLayer);
    DestroyEngineObject(former.Get());
    AddMirror(pane);
    ShowAlgae(pane);
}

} // namespace Shoalcore
