/*
 * Runs the gravel floor of a tank: a grid of points holds height, mix of two gravel kinds and
 * moss, and the drawn mesh, its materials and the terrain collider are derived from it. Create
 * fills the grid, both kinds load, and Build then makes the objects. Later edits change the grid
 * first and then call UpdateMesh, or TerrainChanged if heights moved, so that plants and scattered
 * spheres follow. Looks are refreshed separately through RefreshMaterial, and OnLateFrame redraws
 * the maps when they are asked for and the look or mesh has changed.
 */
#include "engine/items/gravel/Gravel.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/PaintedCopy.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/items/ScatteredFill.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/items/gravel/GravelStroke.h"
#include "engine/items/gravel/StandingThings.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"
#include "platform/content/Content.h"
#include "platform/drawing/Rehearsal.h"
#include "platform/maths/Exact.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr CarpetHostRules SandRules{.splitsAcrossSurface = true,
                                    .castsItself = false,
                                    .refreshesFacing = false,
                                    .erasesFacing = false,
                                    .keepsRay = false,
                                    .onGravel = true};
// `Far` is the reach of the brush ray. PatchRadius is the radius of one painted patch; the
// 1256.6371 in both AddAutoScatteredSpheres is its area, Pi * 20 * 20, so these must change
// together.
constexpr float Far = 10000, PatchRadius = 20;

} // namespace

// Fills in the kinds and the grid that OnCreated and Build rely on. Without a second kind, the
// first one takes both places. Without a first kind the grid gets no points, and OnCreated reports
// the failure.
Gravel& Gravel::Create(IAquarium& aquarium, const NewGravel& wanted, LoadTicket ticket) {
    SceneObject& object = platform::Create("Gravel", &aquarium.sceneObject().Transform());
    return object.Add<Gravel>([&](Gravel& made) {
        made.SetAquarium(&aquarium);
        made.AddLoadFinishedData(std::move(ticket), {}, {}, nullptr);
        made.kinds_[0].Next = wanted.gravelDataA;
        made.kinds_[1].Next = wanted.gravelDataB ? wanted.gravelDataB : wanted.gravelDataA;
        const GravelFloor floor = made.Floor();
        const bool habitat = floor.Kind == GravelFloor::Habitat;
        made.grid_ = GravelGrid(floor.Bounds.Size(), habitat ? verticesPerUnitUw : verticesPerUnit);
        if (!wanted.gravelDataA) return;
        if (habitat && wanted.recipe)
            MakePointsRandomUw(made.grid_, wanted.seed, *wanted.recipe, *made.kinds_[0].Next, *made.kinds_[1].Next);
        else
            made.pictureOffsets_ = MakePointsRandomKT7(made.grid_, wanted.seed, aquarium.bounds().Extents,
                                                       floor.Kind == GravelFloor::Round, LowestGravel);
        made.InitScattered(wanted.scattered);
    });
}

Gravel::Gravel() : CarpetHost(*this, SandRules) {}

void Gravel::OnCreated() {
    // Testing the first kind is enough, as Create gives the second one a value whenever the first
    // has one.
    if (!kinds_[0].Next) return FailLoading("there is no such gravel");
    BeginLoads();
}

const IHabitat* Gravel::Habitat() const { return dynamic_cast<const IHabitat*>(aquarium()); }

// The habitat test comes first, so a habitat gets its outer area included whatever its Kind says.
GravelFloor Gravel::Floor() const {
    const IAquarium& tank = *aquarium();
    if (const IHabitat* const habitat = Habitat())
        return {GravelFloor::Habitat, habitat->GetBoundsIncludingOuterArea()};
    const Box bounds = tank.bounds();
    if (tank.Kind() == AquariumKind::Round) return {GravelFloor::Round, bounds, bounds.Extents.x};
    return {GravelFloor::Rect, bounds};
}

void Gravel::SetGfxGravel(IConnectorGravel* twin) {
    gfxGravel_ = twin;
    ApplyMossSettings();
}

// The pointer is cleared before the twin is told, so a call back into this object no longer finds
// the twin.
void Gravel::Disconnect() {
    if (IConnectorGravel* const twin = std::exchange(gfxGravel_, nullptr)) twin->SetConnected(nullptr);
}

// Drops loads that are still pending and destroys the recolored textures, which belong to this
// object, unlike the loaded ones.
void Gravel::DestroyComponents() {
    DestroyScatteredSurfaces();
    maps_.Clear();
    for (Kind& kind : kinds_) {
        kind.NextLoad = {};
        DestroyEngineObject(std::exchange(kind.Recolored, nullptr));
    }
}

// The old kinds of gravel stay in use until both new ones have loaded.
void Gravel::SetGravelData(const GravelData* gravelDataA, const GravelData* gravelDataB) {
    if (!gravelDataA) return;
    const GravelData* const wanted[] = {gravelDataA, gravelDataB ? gravelDataB : gravelDataA};
    bool changed = false;
    for (size_t i = 0; i < 2; ++i) {
        // Compares with the kind that is on its way, if there is one, so asking again for a
        // pending kind doesn't restart its load.
        const GravelData* const now = kinds_[i].Next ? kinds_[i].Next : kinds_[i].Data;
        changed |= now != wanted[i];
        // Both places are set even if one kind changed, because BeginLoads and LoadEnded handle
        // the two as a pair.
        kinds_[i].Next = wanted[i];
    }
    if (changed) BeginLoads();
}

void Gravel::BeginLoads() {
    for (Kind& kind : kinds_)
        kind.NextLoad = kind.Next->gravelDataAddressable.Load(
            [this](GravelDataAddressable*) { LoadOrFail([this] { LoadEnded(); }); });
}

// Runs when either load ends and does nothing until neither is running. A failure during the first
// load fails the whole gravel; a later one just gives up the change.
void Gravel::LoadEnded() {
    if (Destroyed()) return; // destroyed earlier in this frame
    for (const Kind& kind : kinds_)
        if (kind.NextLoad.Running()) return;
    for (Kind& kind : kinds_)
        if (!kind.NextLoad.Get()) {
            // Copied, because the handle that holds the text is reset below.
            const std::string error = kind.NextLoad.Error();
            if (!isLoaded()) return FailLoading(error);
            for (Kind& one : kinds_) one.Next = nullptr, one.NextLoad = {}; // keeps the old kinds
            return;
        }
    // Data and Load change together, so that sizes and dirt colors match the textures on show.
    for (Kind& kind : kinds_) {
        kind.Data = std::exchange(kind.Next, nullptr);
        kind.Load = std::move(kind.NextLoad);
    }
    // The first time there are no objects yet, so Build makes them; after that, the existing
    // material and mesh are updated.
    if (!isLoaded()) return Build();
    RefreshComplexDisplay();
    UpdateMesh();
    MarkMirrors();
}

// The order matters: the mesh and materials must exist before RefreshComplexDisplay and UpdateMesh
// fill them, and loading is finished once both are ready.
void Gravel::Build() {
    CreateObjects(false);
    meshRenderer()->SetUsesProbes(false);
    const Ref<Mesh> mesh = New<Mesh>();
    ShowMesh(mesh, true);
    std::vector<Ref<Material>> looks{New<Material>(Shader::Find("Gravel"))};
    // Its place in the list matches submesh 1, the underside that UpdateMesh fills. Habitats go
    // without it.
    if (Floor().Kind != GravelFloor::Habitat) looks.push_back(New<Material>(Shader::Find("GravelUnderside")));
    // This pass shows the edit brush and stays off until SetEditPosition finds a hit.
    looks.front()->SetPass("Always", false);
    ShowMaterials(looks);
    RefreshComplexDisplay();
    UpdateMesh();
    FinishLoading();
    ApplyMossSettings();
}

// Rebuilds the mesh and everything derived from it out of the grid. Call it after a change to the
// points or to the size of a kind; it doesn't move plants or spheres, which TerrainChanged does.
void Gravel::UpdateMesh() {
    const GravelFloor floor = Floor();
    Vector2 scales(1 / kinds_[0].Data->sizeInCm, 1 / kinds_[1].Data->sizeInCm);
    // Gravel of size 4 gets the scale 0.25, or 0.125 in a habitat that isn't open water.
    if (const IHabitat* const habitat = Habitat(); habitat && !habitat->isOpenWaterHabitat()) scales *= 0.5f;
    GravelShape shape(grid_, floor, scales, pictureOffsets_);
    // Kept for later: the collider takes its height from it, RefreshUnderside its lower edge and
    // OnLateFrame the box of the maps.
    shapeBounds_ = shape.Bounds;
    Mesh& mesh = *this->mesh();
    // 16-bit indices reach just 65536 vertices.
    if (shape.Positions.size() > 65536) mesh.SetIndices(IndexFormat::Bits32);
    mesh.SetPositions(std::move(shape.Positions));
    mesh.SetNormals(std::move(shape.Normals));
    mesh.SetUvs(0, std::span<const Vector4>(shape.Uvs));
    mesh.SetUvs(1, std::span<const Vector2>(shape.Uvs2));
    mesh.SetUvs(2, std::span<const Vector2>(shape.Outward));
    mesh.SetColors(std::move(shape.Colors));
    mesh.SetSubMeshCount(shape.Underside.empty() ? 1 : 2);
    mesh.SetTriangles(shape.Triangles);
    if (!shape.Underside.empty()) mesh.SetTriangles(shape.Underside, 1);
    mesh.SetBounds(shape.Bounds);
    GroundChanged();
    UpdateTerrainCollider();
    // The material's version may be the same as before although the mesh is new. Without this
    // reset, OnLateFrame would take the old maps for current.
    mappedLook_ = 0;
    RefreshFadingData();
}

// Samples the grid into a square of heights, as the collider takes one side length for both
// directions. A grid of 81 by 41 points gives 81 * 81 samples, spread evenly over the floor.
void Gravel::UpdateTerrainCollider() {
    const GravelFloor floor = Floor();
    const int side = Max(grid_.pointWidth, grid_.pointHeight);
    // The lower limit keeps the division below from failing on flat ground. Heights are stored as
    // shares of `top`, and SetSize scales them back.
    const float top = Max(shapeBounds_.Size().y, 0.01f);
    std::vector<float> heights;
    heights.reserve(static_cast<size_t>(side * side));
    for (int row = 0; row < side; ++row)
        for (int column = 0; column < side; ++column) {
            const Vector2 place(static_cast<float>(column), static_cast<float>(row));
            heights.push_back(grid_.Mixed(&PointDefinition::height, place / static_cast<float>(side - 1)) / top);
        }
    // The host moves to the corner of the floor, where the collider starts. The mesh's points
    // aren't relative to that corner (see MakeGround), so the drawn object goes back to the origin
    // afterwards.
    Transform().SetPose(floor.Bounds.Min(), {});
    gfxSceneObject()->Transform().SetPose({}, {});
    const auto shape = [&](platform::TerrainCollider& collider) {
        collider.SetSize({floor.Bounds.Size().x, top, floor.Bounds.Size().z});
        collider.SetHeights(side, std::move(heights));
    };
    // The collider is made and registered once; later calls refill the same one, so pointers to it
    // stay good.
    if (terrain_) return shape(*terrain_);
    terrain_ = &Owner().Add<platform::TerrainCollider>(shape);
    AddCollider(*terrain_, ItemSurface("decoColliderMaterial"));
}

// Null until loading has finished, even though Build makes the collider a little earlier.
platform::Collider* Gravel::TerrainCollider() const { return isLoaded() ? terrain_.Get() : nullptr; }

// Reads the grid and not the collider, so it also works before loading ends. The value is mixed
// from the points around the place.
float Gravel::GetHeightAtPosition(float x, float z) const {
    const GravelFloor floor = Floor();
    return floor.Bottom() + grid_.Mixed(&PointDefinition::height, floor.Share(x, z));
}

// Takes the nearest point without mixing, so the result jumps halfway between two points.
float Gravel::GetHeightAtPositionFast(float x, float z) const {
    const GravelFloor floor = Floor();
    return floor.Bottom() + grid_.Nearest(floor.Share(x, z)).height;
}

void Gravel::MakeRandomKT7(int32_t seed) {
    // Must be made before the points change, as it takes in how things stand on the old ground;
    // GoWith then moves them to the new one.
    const StandingThings things(*this);
    MakePointsRandomKT7(grid_, seed, aquarium()->bounds().Extents, Floor().Kind == GravelFloor::Round, LowestGravel);
    things.GoWith(*this);
    TerrainChanged();
}

void Gravel::MakeRandom(const AutoAquaGravelData& recipe, int32_t seed) {
    // Kinds that are still loading count as the current ones, since they will be on show when the
    // loads end.
    const GravelData* const a = kinds_[0].Next ? kinds_[0].Next : kinds_[0].Data;
    const GravelData* const b = kinds_[1].Next ? kinds_[1].Next : kinds_[1].Data;
    if (!a || !b) return;
    Random chance(seed);
    // The offsets come from the same sequence as the points, so drawing them later would give
    // another terrain for the same seed.
    for (int i = 0; i < 4; ++i) pictureOffsets_[i] = chance.Value();
    const Vector3 extents = aquarium()->bounds().Extents;
    MakePointsRandom(grid_, chance, Max(LowestGravel, recipe.minHeight), Min(recipe.maxHeight, HighestGravel()),
                     recipe.heightMultBack, Max(2 * extents.x, 2 * extents.z), *a, *b);
    TerrainChanged();
}

// Extents are half sizes, so gravel may rise by half the tank's height above the lowest level: by
// 20 in a tank 40 high.
float Gravel::HighestGravel() const {
    return Floor().Kind == GravelFloor::Round ? 1 : LowestGravel + aquarium()->bounds().Extents.y;
}

// Before loading ends, the changed grid is enough, as Build makes the mesh from it. Afterwards
// UpdateMesh has to come first: the rays below need the new collider.
void Gravel::TerrainChanged() {
    if (!isLoaded()) return;
    UpdateMesh();
    aquarium()->RefreshPlantsAfterDecoOrGravelChangedPosition();
    MoveSpheres([&](Vector3 at) -> std::optional<Vector3> {
        // Looks straight down from y = 1000 to y = -1000 for the new ground under a sphere.
        const std::optional<RayHit> hit = terrain_->Raycast({{at.x, 1000, at.z}, -AxisY}, 2000);
        return hit ? std::optional(hit->Point) : std::nullopt;
    });
    MarkMirrors();
}

Material* Gravel::Look() const { return materials().empty() ? nullptr : materials().front().Get(); }

// Chooses the simple shader if there is no manager, complex gravel is switched off or the habitat
// forces it. OnLateFrame also uses the choice for its bounds.
void Gravel::RefreshComplexDisplay() {
    const IAquariumManager* const manager = Single<IAquariumManager>();
    simple_ = !manager || !manager->ComplexGravel() || (Habitat() && Habitat()->ForcesSimpleGravel());
    RefreshMaterial();
}

// Sets the shader and the inputs of both kinds. A look exists from Build on, when both loads have
// succeeded, so Load and Data can be read here.
void Gravel::RefreshMaterial() {
    Material* const look = Look();
    if (!look) return;
    look->SetShader(Shader::Find(simple_ ? "Gravel" : "GravelComplex"));
    const float grains = Habitat() ? 2.0f : 1.0f;
    for (size_t i = 0; i < 2; ++i) {
        // The two kinds share one material, with names that end in 0 and 1, such as _BumpMap0.
        const std::string number = std::to_string(i);
        const GravelDataAddressable& pictures = *kinds_[i].Load.Get();
        ShowColors(i);
        look->Set("_BumpMap" + number, Ref<Texture>(pictures.normalTexture.Get()));
        look->Set("_DisplacePower" + number, grains * kinds_[i].Data->displacePower);
    }
    ApplyMossSettings();
}

void Gravel::SetRecoloringHue(int kind, float offset) {
    const size_t number = kind == 0 ? 0 : 1;
    Recolor(kinds_[number].Hue, offset, number);
}

void Gravel::SetRecoloringSaturation(int kind, float offset) {
    const size_t number = kind == 0 ? 0 : 1;
    Recolor(kinds_[number].Saturation, offset, number);
}

// `offset` refers to a field of the kind, so the value is stored even before loading ends; Build
// then shows it through RefreshMaterial.
void Gravel::Recolor(float& offset, float value, size_t kind) {
    if (std::exchange(offset, value) == value) return;
    if (!isLoaded()) return;
    ShowColors(kind);
    RefreshFadingData();
    MarkMirrors();
}

// Shows the loaded texture itself while both offsets are 0, and otherwise a painted copy that this
// object owns.
void Gravel::ShowColors(size_t number) {
    Kind& kind = kinds_[number];
    Ref<Texture> shown(kind.Load.Get()->baseTexture.Get());
    // The material may still refer to the copy destroyed here, so each path must go on to the Set
    // at the end.
    DestroyEngineObject(std::exchange(kind.Recolored, nullptr));
    if (shown && (kind.Hue != 0 || kind.Saturation != 0)) {
        const Ref<Material> colors = New<Material>(Shader::Find("GravelColors"));
        colors->Set("_Hue", kind.Hue);
        colors->Set("_Saturation", kind.Saturation);
        kind.Recolored = PaintedCopy(*shown, *colors);
        Destroy(colors);
        shown = kind.Recolored;
    }
    Look()->Set("_MainTex" + std::to_string(number), shown);
}

// A connected twin decides alone: if it names no covering, the habitat's moss isn't used in its
// place. When no moss is found, the material keeps what it had.
void Gravel::ApplyMossSettings() {
    if (!Look()) return;
    const MossData* moss = nullptr;
    if (gfxGravel_) {
        const std::optional<std::string> id = gfxGravel_->CoveringId();
        if (id) moss = World::Now().Content().Find<MossData>(*id);
    } else if (const IHabitat* const habitat = Habitat()) {
        moss = habitat->mossData();
    }
    if (!moss) return;
    // Moss is scaled with the first kind: size 4 and a moss scale of 0.5 give 2.
    Look()->Set("_MossScale", kinds_[0].Data->sizeInCm * moss->scale);
    Look()->Set("_MossTex", Ref<Texture>(moss->texture.Get()));
    RefreshFadingData();
}

void Gravel::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    Material* const look = Look();
    if (!look || (!mossA && !mossB)) return;
    powerA = mossA ? powerA : 0, powerB = mossB ? powerB : 0; // a missing kind keeps its texture, at power 0
    // The seed comes from the height of the terrain's first point, so that a terrain always has the same pattern of
    // moss.
    Random chance(RoundToInt(grid_.At(0, 0).height * 10000));
    bool changed = false;
    // Both numbers are drawn for each point even if a power is 0, so the pattern of one moss
    // doesn't depend on the other. The order of the loops is part of the pattern too.
    for (int column = 0; column < grid_.pointWidth; ++column)
        for (int row = 0; row < grid_.pointHeight; ++row) {
            PointDefinition& point = grid_.At(column, row);
            // Strength starts at half the power: a draw of 0.5 with power 0.8 gives 0.75 * 0.8 =
            // 0.6.
            const float a = (0.5f + 0.5f * static_cast<float>(chance.Unit())) * powerA;
            const float b = (0.5f + 0.5f * static_cast<float>(chance.Unit())) * powerB;
            changed |= point.mossStrengthA != a || point.mossStrengthB != b;
            point.mossStrengthA = a, point.mossStrengthB = b;
        }
    if (changed && !mesh()->Positions().empty()) { // in a habitat, GroundParts takes the mesh later
        // Heights are unchanged, so new colors suffice and the collider needn't be rebuilt.
        mesh()->SetColors(GravelShape::ColorsOf(grid_, Floor(), mesh()->Positions()));
        mappedLook_ = 0;
        RefreshFadingData();
    }
    if (mossA) look->Set("_MossTex", Ref<Texture>(mossA->texture.Get()));
    if (mossB) look->Set("_MossTex2", Ref<Texture>(mossB->texture.Get()));
    const MossData* scale = Habitat() ? Habitat()->mossData() : nullptr; // a habitat's own moss gives the scale
    if (!scale) scale = mossA ? mossA : mossB;
    look->Set("_MossScale", kinds_[0].Data->sizeInCm * scale->scale);
}

// Draws the underside only while the camera is below the floor.
void Gravel::RefreshUnderside() {
    const IAquariumManager* const manager = Single<IAquariumManager>();
    const IAquariumCamera* const view = manager ? manager->aquariumCamera() : nullptr;
    if (!view || materials().size() < 2) return;
    // The number of materials the renderer gets: with one, submesh 1 has none and isn't drawn.
    // materials() keeps both, so the second can come back.
    const size_t shown = view->myTransform().Position().y < shapeBounds_.Min().y ? 2 : 1;
    if (meshRenderer()->Materials().size() != shown)
        meshRenderer()->SetMaterials({materials().begin(), materials().begin() + static_cast<std::ptrdiff_t>(shown)});
}

// Draws the maps once for a request. While smoothing is off or a habitat is unfurnished,
// mapsAsked_ stays set, so the request is met in a later frame.
void Gravel::OnLateFrame() {
    if (!isLoaded()) return;
    RefreshUnderside();
    if (!mapsAsked_) return;
    const IAquariumManager* const manager = Single<IAquariumManager>();
    if (!manager || !manager->TerrainSmoothingEnabled()) return;
    if (Habitat() && !Habitat()->IsFurnished()) return; // its ground has very many triangles, and nobody sees it yet
    const uint32_t look = Look()->Version();
    // The maps already show this look, so the request is dropped without drawing.
    if (mappedLook_ == look) return static_cast<void>(mapsAsked_ = false);
    const std::vector<MeshRenderer*> floor = Owner().GetAllInChildren<MeshRenderer>(); // several, see GroundParts
    Box bounds = shapeBounds_;
    // Displacement moves the surface beyond the mesh. With powers 3 and 1, the box grows by 1.5
    // both up and down.
    if (!simple_) bounds.Extents.y += Max(kinds_[0].Data->displacePower, kinds_[1].Data->displacePower) / 2;
    if (!areMapsKnown_ && Rehearsal::IsNeeded()) { // the device hasn't compiled all shaders yet
        const Rehearsal rehearsal;
        maps_.Draw(floor, *Look(), bounds);
        // mapsAsked_ stays set, so a later frame does the real drawing.
        areMapsKnown_ = rehearsal.IsComplete();
        return;
    }
    maps_.Draw(floor, *Look(), bounds);
    mapsAsked_ = false;
    mappedLook_ = look;
}

// The amount is mixed from both kinds, but the colors come from the one that prevails at this
// place.
void Gravel::EmitDirtParticle(Vector3 position, float power) {
    IAquariumManager* const manager = Single<IAquariumManager>();
    if (!isLoaded() || !manager) return;
    const float share = grid_.Mixed(&PointDefinition::texStrength, Floor().Share(position.x, position.z));
    Random& chance = World::Now().Chance();
    const float x = chance.Float(-1, 1);
    const float z = chance.Float(-1, 1);
    const GravelData &a = *kinds_[0].Data, &b = *kinds_[1].Data, &seen = share > 0.5f ? a : b;
    const float amount = Lerp(b.dirtAmount, a.dirtAmount, share);
    // An amount of 0.25 and power 5 give sizes from 0.75 to 1.5. Those up to 1 are dropped below,
    // so weak contacts often stir up nothing.
    const float size = Min(std::sqrt(amount) * power * chance.Float(0.3f, 0.6f), 5.0f);
    if (size <= 1 || seen.dirtAmount <= 0) return;
    manager->EmitDirtParticle(position + Vector3(x, 0, z), size,
                              Lerp(Color(seen.dirtColorA), Color(seen.dirtColorB), chance.Value()),
                              Clamp01(seen.dirtAmount));
}

void Gravel::Stir(const Contact& contact) {
    // One cloud per contact, at its first point; the faster the bodies meet, the larger it is.
    if (!contact.Points.empty()) EmitDirtParticle(contact.Points.front().Point, contact.RelativeVelocity.Length());
}

// Switching off hides the brush at once. Switching on doesn't show it yet: that takes a hit in
// SetEditPosition.
void Gravel::SetEditMode(bool on) {
    editMode_ = on;
    Material* const look = Look();
    if (look && !on) look->SetPass("Always", false);
    const ConnectorManagerBase* const game = Single<ConnectorManagerBase>();
    if (!look || !on || !game) return;
    look->Set("_EditRadius", game->BrushSizeEditGravel());
    look->Set("_EditPower", game->BrushIntensityEditGravel());
}

// The clamped values are kept for the strokes, even if there is no material yet to show them.
void Gravel::SetEditBrush(float radius, float power) {
    editRadius_ = Clamp(radius, 2.0f, 20.0f);
    editPower_ = Clamp(power, 0.1f, 1.0f);
    if (Material* const look = Look()) {
        look->Set("_EditRadius", editRadius_);
        look->Set("_EditPower", editPower_);
    }
}

void Gravel::SetEditPosition(const Ray& ray, bool show) {
    Material* const look = Look();
    if (!editMode_ || !look) return;
    const ConnectorManagerBase* const game = Single<ConnectorManagerBase>();
    // The brush shows while scattered things are edited or the game has a brush mode. If the ray
    // misses, the pass below is switched off.
    show &= aquarium()->Mode() == AquariumMode::EditScattered || (game && !game->HasNoBrushMode());
    const std::optional<BrushHit> hit = show ? CastBrush(ray) : std::nullopt;
    if (hit) look->Set("_EditPosition", Vector4(hit->Point));
    look->SetPass("Always", hit.has_value());
}

// Reads the mesh, so it must exist before a stroke starts. Callers test the stroke and leave the
// grid alone if it is empty.
GravelStroke Gravel::StrokeAt(const Ray& ray) { return {grid_, *mesh(), ray, editRadius_, editPower_}; }

void Gravel::ChangeHeightAtHit(const Ray& ray, float by) {
    GravelStroke stroke = StrokeAt(ray);
    if (!stroke) return;
    stroke.Raise(by, LowestGravel, HighestGravel());
    TerrainChanged();
}

// Kinds are compared by address: whatever isn't the first kind's own data paints the second.
// Heights stay the same, so UpdateMesh is enough.
void Gravel::ChangeGravelTypeAtHit(const Ray& ray, const GravelData& kind) {
    GravelStroke stroke = StrokeAt(ray);
    if (!stroke) return;
    stroke.PaintKind(&kind == kinds_[0].Data);
    UpdateMesh();
}

void Gravel::ChangeMossPowerAtHit(const Ray& ray, float amount) {
    GravelStroke stroke = StrokeAt(ray);
    if (!stroke) return;
    stroke.PaintMoss(amount);
    UpdateMesh();
}

void Gravel::SmoothAtHit(const Ray& ray) {
    GravelStroke stroke = StrokeAt(ray);
    if (!stroke) return;
    stroke.Smooth();
    TerrainChanged();
}

std::optional<CarpetHost::BrushHit> Gravel::CastBrush(const Ray& ray) const {
    if (!isLoaded() || !terrain_) return {};
    const std::optional<RayHit> hit = terrain_->Raycast(ray, Far);
    return hit ? std::optional(BrushHit{hit->Point, hit->Normal}) : std::nullopt;
}

std::unique_ptr<CarpetGround> Gravel::MakeGround() const {
    if (!isLoaded()) return nullptr;
    std::vector<Vector3> positions = mesh()->Positions(); // moved to the host's frame, which is never rotated
    for (Vector3& position : positions) position -= Transform().Position();
    return std::make_unique<CarpetGround>(positions, mesh()->Normals(), mesh()->Triangles());
}

// Size and density are shares between the limits of the kind: with sizes from 1 to 3, a share of
// 0.5 gives 2. They aren't clamped here, so 1.5 gives 4.
void Gravel::Paint(Vector3 from, const ScatteredData& kind, float size, float density) {
    AddScatteredSpheres({from, -AxisY}, PatchRadius, LerpUnclamped(kind.minDensity, kind.maxDensity, density), kind,
                        LerpUnclamped(kind.minSize, kind.maxSize, size));
}

void Gravel::AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random, Vector3 center, float radius) {
    if (!data.IsUsed()) return;
    const float share = Clamp01(data.scatteredDensity);
    // The number of patch areas that fit in the circle, scaled by density, which counts in full
    // from 0.5 on. Radius 30 and density 0.25 give 2.25 * 0.5 = 1.125, rounded up to 2.
    const int count = Min(50, CeilToInt(radius * radius * Pi / 1256.6371f * Clamp01(2 * data.scatteredDensity)));
    for (int i = 0; i < count; ++i) {
        const ScatteredData& kind =
            *data.scatteredData[static_cast<size_t>(random.Next(0, static_cast<int>(data.scatteredData.size())))];
        const double angle = static_cast<double>(static_cast<float>(random.Next()) * 2 * Pi);
        const float away = random.NextFloat();
        // `away` scales both the distance from the centre and the height from which the patch is
        // cast down.
        Paint({center.x + static_cast<float>(Sin(angle)) * radius * away, aquarium()->TopY() * away,
               center.z + static_cast<float>(Cos(angle)) * radius * away},
              kind, data.scatteredSize, share);
    }
}

// Scatters patches over an ellipse placed relative to the floor, in rectangular tanks. `mirrorX`
// turns a centre at 0.2 of the width into 0.8.
void Gravel::AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) {
    if (!IsRect(aquarium()->Kind()) || patch.scatteredData.empty()) return;
    const Box bounds = aquarium()->bounds();
    const Vector2 radius = patch.relativeRadius * Vector2(bounds.Size().x, bounds.Size().z);
    const float share = Clamp01(patch.scatteredDensity);
    // As above, with an ellipse: radii 40 and 25 hold 2.5 patch areas, so a density of 0.5 or more
    // gives 3 patches.
    const int count =
        Min(250, CeilToInt(Clamp01(2 * patch.scatteredDensity) * (radius.x * radius.y * Pi / 1256.6371f)));
    const float across = mirrorX ? 1 - patch.relativeCenter.x : patch.relativeCenter.x;
    const Vector3 middle = bounds.Min() + bounds.Size() * Vector3(across, 0, patch.relativeCenter.y);
    const auto both = [&] { return (random.NextFloat() - 0.5f) * 2; };
    for (int i = 0; i < count; ++i) {
        const ScatteredData& kind =
            *patch.scatteredData[static_cast<size_t>(random.Next(0, static_cast<int>(patch.scatteredData.size())))];
        // Drawn before the choice below although one branch ignores it; moving it would shift the
        // later draws and change the layout for a seed.
        const float angle = random.NextFloat();
        float x = 0, z = 0;
        // About one patch in ten lands anywhere in the rectangle around the ellipse, corners
        // included. Of the others, a tenth may reach 1.2 times the radius, which blurs the edge.
        if (random.NextFloat() < 0.1f) {
            x = radius.x * both();
            z = radius.y * both();
        } else {
            const float away = random.NextFloat();
            const float beyond = random.NextFloat() < 0.1f ? 1.2f : 1.0f;
            const double turn = static_cast<double>(2 * Pi * angle);
            x = static_cast<float>(Sin(turn)) * radius.x * away * beyond;
            z = static_cast<float>(Cos(turn)) * radius.y * away * beyond;
        }
        Paint({middle.x + x, aquarium()->TopY(), middle.z + z}, kind, patch.scatteredSize, share);
    }
}

} // namespace Shoalcore
