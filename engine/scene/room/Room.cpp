/*
 * Builds a room from loaded assets and moves it around a tank that stays in place. The tank's
 * shadow and light are two extra materials on the room's pieces, limited to boxes around the tank.
 * A tank may be added before or after the assets arrive: AddAquariumToSlotIdx stores it,
 * PlaceProjectors does nothing until the room is loaded, and Build then catches up. Once rendered,
 * a cube map of the room is handed to the tank's glass, and OnDestroyed takes it back.
 */
#include "engine/scene/room/Room.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/scene/AquariumManager.h"
#include "engine/tank/TankMaterials.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float StandHeight = 80;
constexpr Vector4 dayTone{0.7f, 1, 0.9f, 0}, nightTone{0.1f, 0.2f, 1, 0};
constexpr Color shadowColor{0, 0, 0, 0.25f}, nightLight{0, 0, 1, 1};

// The area around a tank that its shadow or its light falls on.
struct Thrown {
    // `around`: cm beyond a rectangular tank on all sides. `above`: additional cm above the tank's bottom, for the
    // shadow. `round`, `flat`: width of the soft edge of round and of rectangular tanks, in multiples of `around`.
    float around, above, round, flat;
};
// For a rectangular tank, the shadow reaches 8 cm beyond the walls with a soft edge of 4 cm.
// PlaceProjectors takes 2 cm off for a round one, which gives 6 cm and a soft edge of 4.8 cm.
// Light reaches 10 cm, or 7 cm around a round tank, with soft edges of 10 and 12.25 cm.
constexpr Thrown thrownShadow{8, 3, 0.8f, 0.5f}, thrownLight{10, 0, 1.75f, 1};

// The index wraps around: with 3 positions, 4 means position 1. Callers must rule out an empty
// list, which would divide by zero, and negative indices.
const RoomAquariumPosition& PositionAt(const RoomDefinition& definition, int index) {
    const auto& all = definition.roomAquariumPositions;
    return all[static_cast<size_t>(index) % all.size()];
}

} // namespace

Room& Room::Create(AquariumManager& manager, const RoomDefinition& definition) {
    Room& room = platform::Create("Room", &manager.Transform()).Add<Room>();
    // Set before loading starts, because Build reads the manager. The definition is kept as a
    // pointer, so it has to outlive the room. If loading yields no assets, the room stays empty
    // and IsLoaded stays false.
    room.manager_ = &manager;
    room.definition_ = &definition;
    room.load_ = definition.assetsAddressable.Load([&room](RoomGfxAssets* assets) {
        if (assets) room.Build(*assets);
    });
    return room;
}

MeshRenderer& Room::AddPart(const char* name, Ref<Mesh> mesh, std::vector<Ref<Material>> materials) {
    SceneObject& object = platform::Create(name, &Transform());
    object.Transform().SetLocalPosition({});
    object.Transform().SetLocalRotation({});
    object.SetLayer(EngineLayers::Now().roomGfxLayer);
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials(std::move(materials));
    return renderer;
}

void Room::Build(const RoomGfxAssets& assets) {
    // Must precede the calls below, as SetNightMode and PlaceProjectors return early while this is
    // false.
    isLoaded_ = true;
    shadow_ = CopyMaterial("roomShadowMaterial");
    light_ = CopyMaterial("roomLightMaterial");
    for (const RoomMesh& piece : assets.roomMeshes) {
        const Ref<Material> material = CopyMaterial("roomMaterial");
        material->Set("_MainTex", Ref<Texture>(piece.color.Get()));
        material->Set("_BumpMap", Ref<Texture>(piece.normal.Get()));
        material->Set("_LightMap", Ref<Texture>(piece.lightMap.Get()));
        material->Set("_LightMapPlace", piece.lightMapPlace);
        materials_.push_back(material);
        // All pieces share `shadow_` and `light_`, so setting a value there changes the whole room
        // at once.
        AddPart("Part", piece.mesh.Get(), {material, shadow_, light_});
    }
    if (assets.borderMesh.Get()) AddPart("Border", assets.borderMesh.Get(), {FindMaterial("roomBorderMaterial")});
    if (assets.glassMesh.Get()) AddPart("Glass", assets.glassMesh.Get(), {FindMaterial("roomWindowMaterial")});
    SetNightMode(manager_->NightMode());
    if (tank_) PlaceProjectors(*tank_);
    RenderOuterReflection();
    // Comes last, since RenderOuterReflection has switched this off for its picture.
    SetAdvancedNearClip(true);
}

void Room::OnDestroyed() {
    // Destroys the copies made in Build. The border and window materials come from FindMaterial
    // and aren't owned by the room.
    for (const Ref<Material>& material : materials_) DestroyEngineObject(material.Get());
    for (const Ref<Material>& material : {shadow_, light_}) DestroyEngineObject(material.Get());
    // The glass has to let go of the cube map before it is destroyed.
    if (tank_ && tank_->glass()) tank_->glass()->SetOuterReflectionMap(nullptr);
    DestroyEngineObject(outside_.Get());
}

void Room::RenderOuterReflection() {
    // Furniture that would be hidden in front of the camera must appear in the reflection.
    SetAdvancedNearClip(false);
    outside_ = New<RenderTexture>(TargetSettings{.Width = 256, .Height = 256, .DepthBits = 24, .Cube = true});
    SceneObject& object = platform::Create("OuterReflProbe");
    object
        .Add<ReflectionProbe>([](ReflectionProbe& probe) {
            probe.SetBoxSize({});
            // Draws the room's layer alone, so that the tank doesn't show up in its own
            // reflection.
            probe.SetCullingMask(MaskOf(EngineLayers::Now().roomGfxLayer));
            probe.SetNear(1);
            probe.SetFar(10'000);
        })
        .RenderInto(*outside_);
    DestroyNow(&object);
    if (tank_ && tank_->glass()) tank_->glass()->SetOuterReflectionMap(Ref<Texture>(outside_));
}

void Room::SetAdvancedNearClip(bool on) {
    Single<ShcManager>()->ADVANCEDNEARCLIP.SetOn(on);
    for (const Ref<Material>& material : materials_) material->SetPass("Always", on);
}

void Room::SetDissolved(bool dissolved) {
    for (const Ref<Material>& material : materials_)
        material->Set("_DissolveDist", dissolved ? Vector4(20, 100, 0, 0) : Vector4());
}

bool Room::DoesAquariumFitIntoPosition(const IAquarium& tank, int index) const {
    if (definition_->roomAquariumPositions.empty() || index < 0) return false;
    // A tank exactly as large as the place still fits. The height of a stand isn't counted.
    const Vector3 most = PositionAt(*definition_, index).size, size = tank.bounds().Size();
    return size.x <= most.x && size.y <= most.y && size.z <= most.z;
}

bool Room::AddAquariumToSlotIdx(IAquarium& tank, int index) {
    // A tank that is already in this slot needs no new placement.
    if (tank_.Get() == &tank && slot_ == index) return true;
    if (!DoesAquariumFitIntoPosition(tank, index)) return false;
    const RoomAquariumPosition& place = PositionAt(*definition_, index);
    const Vector3 extents = tank.bounds().Extents;
    // The height of the ground relative to the tank's middle. For a tank 40 cm high, it is -20, or
    // -100 with a stand.
    const float floor = -extents.y - (place.useStand ? StandHeight : 0);
    tank.RefreshExteriorGfx(place.useStand, floor);
    // The tank stays where it is: turns and moves the room until the place for a tank encloses it, front to front, with
    // the place's lower side under the tank or its stand.
    const Quaternion turn = AngleAxis(-place.facingDeg, AxisY);
    // `anchor` shares out the space that the tank leaves free: 0.5 centres it, 0 and 1 push it
    // against opposite sides. With a place 100 cm wide and a tank of 60 cm, 40 cm are free, so
    // anchors of 0 and 1 shift it by -20 and 20 cm.
    const Vector3 offset = (place.anchor - One * 0.5f) * (place.size - extents * 2);
    // The offset is turned by `facingDeg` into the room's axes, then the whole point is turned
    // back with the room. Moving the room by the negative x and z brings this point to the origin.
    // Its height isn't used; `lowest` decides that.
    const Vector3 point = turn * (place.center + AngleAxis(place.facingDeg, AxisY) * offset);
    const float lowest = place.center.y - place.size.y / 2;
    Transform().SetPose({-point.x, floor - lowest - tank.heightOffset(), -point.z}, turn);
    tank.UpdateStandLightDir(turn * place.lightDir.Normalized());
    tank_ = &tank;
    slot_ = index;
    PlaceProjectors(tank);
    // If the room is still loading, there is no cube map yet, and RenderOuterReflection hands it
    // over later.
    if (outside_ && tank.glass()) tank.glass()->SetOuterReflectionMap(Ref<Texture>(outside_));
    return true;
}

const RoomCameraDefinition* Room::GetCameraDefinition(int index) const {
    const auto& all = definition_->roomCameraDefinitions;
    return all.empty() || index < 0 ? nullptr : &all[static_cast<size_t>(index) % all.size()];
}

void Room::PlaceProjectors(const IAquarium& tank) {
    if (!isLoaded_) return;
    const bool round = tank.Kind() == AquariumKind::Round;
    const Vector3 extents = tank.bounds().Extents;
    const auto place = [&](const Ref<Material>& material, const Thrown& thrown, float top, float bottom) {
        // A value of `above` greater than 0 tells the shadow from the light here.
        const float around = thrown.around - (round ? (thrown.above > 0 ? 2.0f : 3.0f) : 0);
        material->Set("_BoxMin", Vector4(-extents.x - around, bottom, -extents.z - around, 0));
        material->Set("_BoxMax", Vector4(extents.x + around, top + around, extents.z + around, 0));
        material->Set("_SmoothRange", around * (round ? thrown.round : thrown.flat));
        material->SetKeyword("ROUND", round);
    };
    place(shadow_, thrownShadow, tank.BottomY() + thrownShadow.above, tank.floorYPosition() - 1);
    place(light_, thrownLight, tank.TopY(), tank.BottomY() - thrownLight.around);
    UpdateLightColorProjector(tank);
}

void Room::UpdateLightColorProjector(const IAquarium& tank) {
    // The material doesn't exist before Build. At night, a fixed blue replaces the tank's own
    // color.
    if (light_) light_->Set("_Color", night_ ? nightLight : tank.GetColorForRoomProjector());
}

void Room::SetNightMode(bool night) {
    night_ = night;
    if (!isLoaded_) return;
    for (const Ref<Material>& material : materials_) {
        material->Set("_ColorCorrect", night ? nightTone : dayTone);
        material->Set("_BacksideColor", night ? Color(0.1f, 0.1f, 0.1f, 1) : Color(0.5f, 0.5f, 0.5f, 1));
    }
    // These two aren't in `materials_`, as they are looked up by name instead of copied for each
    // piece.
    for (const auto& [name, byDay] :
         {std::pair("roomWindowMaterial", White), {"roomBorderMaterial", Color(0.496f, 0.496f, 0.496f, 1)}})
        if (const Ref<Material> material = FindMaterial(name))
            material->Set("_Color", night ? Color(0.1f, 0.1f, 0.1f, 1) : byDay);
    // A clear color switches the shadow off at night.
    shadow_->Set("_Color", night ? Clear : shadowColor);
    if (tank_) UpdateLightColorProjector(*tank_);
}

void Room::Show(bool show) { Owner().SetActive(show); }
bool Room::IsVisible() const { return Owner().Active(); }

} // namespace Shoalcore
