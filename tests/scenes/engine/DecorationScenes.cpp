/*
 * Shows stones, wood and corals in two ways. Rows builds meshes and textures directly with the
 * generators, through Place, and lines up five sizes of each kind without a tank. GrowCorals has
 * whole items made in a staged tank and waits until they are loaded, since only there do they
 * carry their tentacles and polyps. ReefCorals looks at the result as it stands, while
 * TurnedCorals lifts and tips the items afterwards.
 */
#include "engine/base/MeshRecipe.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/generators/DecoMeshGenerator.h"
#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/DecoData.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <algorithm>
#include <cstdlib>
#include <initializer_list>
#include <vector>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Builds an item as the game does, and puts its lowest point slightly into the ground.
void Place(const DecoProceduralData& record, float size, int seed, Vector3 at) {
    // The seed picks the material as well as the shape: of three materials, seed 5 takes the one
    // at index 2. The list must not be empty, as its size is the divisor.
    const auto& materials = record.materialDefinitionReferences;
    const auto* definition = World::Now().Content().Load<DecorationMaterialDefinition>(
        materials[static_cast<size_t>(std::abs(seed)) % materials.size()].Path());
    const std::unique_ptr<DecoMeshGenerator> generator = MakeDecoMeshGenerator(record, definition, size, seed);
    generator->RenderTextures();
    generator->Displace();
    const Ref<Mesh> mesh = generator->MakeShape().ToMesh();
    std::vector<Ref<Material>> materialsOfMesh;
    for (int i = 0; i < mesh->SubMeshCount(); ++i) {
        const Ref<Material> material = New<Material>(Shader::Find("Lit"));
        // The first part of the mesh gets the first pair of textures, and any further part the
        // second pair.
        material->Set("_MainTex", i == 0 ? generator->mainTextureFinal() : generator->mainTexture2Final());
        material->Set("_BumpMap", i == 0 ? generator->normalTextureFinal() : generator->normalTexture2Final());
        material->SetPass("Always", false);
        materialsOfMesh.push_back(material);
    }
    // With its lowest point at -4 and size 10, an item is raised by 4 - 0.3 = 3.7, which leaves 3
    // percent of its size in the ground.
    at.y -= mesh->Bounds().Min().y + size * 0.03f;
    Put(record.Name.c_str(), mesh, nullptr, at).Get<MeshRenderer>()->SetMaterials(materialsOfMesh);
}

// Shows one row for each kind, from small to large.
void Rows(std::initializer_list<const char*> kinds, float largest) {
    Sun({58, 25, 0}, 1.35f);
    // The left margin of 0.4 steps and the five advances in the loop, 4.93 together, make about
    // 5.33 steps, so 5.4 hold a whole row.
    const float step = largest * 1.2f, width = step * 5.4f;
    const auto rows = static_cast<float>(kinds.size());
    const Vector3 middle(width / 2, 0, -(rows - 1) * step / 2);
    // Height and distance grow with the number of rows, so the angle of view stays the same for
    // any list of kinds.
    Look(middle + Vector3(0, rows * step * 1.3f, -rows * step * 1.9f), middle, {0.50f, 0.62f, 0.61f, 1})
        .SetFieldOfView(17);
    Put("Ground", Floor(width * 3), Paint({0.60f, 0.54f, 0.43f, 1}), middle);
    float z = 0;
    // Runs on through all rows, so no two items share a seed. Putting a kind in front therefore
    // changes the shape of those after it.
    int seed = 1;
    for (const char* kind : kinds) {
        const auto* record = World::Now().Content().Find<DecoProceduralData>(kind);
        float x = step * 0.4f;
        for (const float share : {0.3f, 0.45f, 0.6f, 0.8f, 1.0f}) {
            // `x` is the left edge, so half the item's size is added. With 20 as the largest, a
            // step is 24: the first item, of size 6, stands at 9.6 + 3 = 12.6, and the next one
            // begins at 9.6 + 16.92 = 26.52.
            Place(*record, largest * share, seed++, {x + largest * share / 2, 0, z});
            x += step * (0.45f + share * 0.85f);
        }
        z -= step;
    }
}

void Stones() {
    Rows({"StoneFLifeRock", "StoneILifeRockSmall", "StoneECliff", "StoneGDragon", "StoneSlate", "StoneDOrange",
          "StoneCLava", "StoneJGreyBrown", "StoneBGrey", "StoneARound"},
         16);
}
void Wood() { Rows({"BambooGreen", "BambooYellow", "WoodA", "WoodB"}, 35); }
void Corals() {
    Rows({"GorgoniaB", "GorgoniaA", "CoralTube", "CoralD", "CoralBrain", "CoralFungia", "AnemoneSand"}, 20);
}

// `At` is a place on the ground, so its y becomes z in the tank.
struct Coral {
    const char* Kind;
    float Size;
    Vector2 At;
};

// Puts corals on the ground of a tank, with their tentacles and polyps.
std::vector<IDecoration*> GrowCorals(std::initializer_list<Coral> corals) {
    // The stage leaves out its own item maker, and the DecorationLibrary added here takes that
    // place.
    const tests::StageParts stage = tests::SetStage({.ItemMaker = false, .TankSize = {80, 50, 50}},
                                                    [](SceneObject& root) { root.Add<DecorationLibrary>(); });
    Sun({62, 25, 0}, 1.5f);
    std::vector<IDecoration*> all;
    for (const Coral& coral : corals)
        all.push_back(Single<IItemMaker>()->CreateDecoration({.identifier = coral.Kind,
                                                              .seed = 3,
                                                              .size = coral.Size,
                                                              .position = Vector3(coral.At.x, 0, coral.At.y),
                                                              .rotation = {},
                                                              .aquarium = stage.Tank}));
    // A missing item counts as arrived, or the wait below would always run to its limit.
    const auto arrived = [](IDecoration* item) { return !item || item->isLoaded(); };
    // Runs frames only as long as something is still loading, and gives up after 5000 of them,
    // which is 100 seconds of the world's time.
    for (int i = 0; i < 5000 && !std::ranges::all_of(all, arrived); ++i) World::Now().Frame(0.02);
    // Drops what is missing or didn't load in time, so the loop below and the callers may use
    // every pointer left. The list can therefore be shorter than `corals`.
    std::erase_if(all, [](IDecoration* item) { return !item || !item->isLoaded(); });
    for (IDecoration* item : all) {
        // An item is released, finds its place, and only then has its covered surfaces renewed, so
        // that they belong to where it finally stands.
        item->UnfixPosition();
        item->FindPlaceAndFixPosition();
        item->RefreshScatteredSurfaces();
    }
    Put("Ground", Floor(200), Paint({0.60f, 0.55f, 0.46f, 1}), {0, stage.Tank->BottomY(), 0});
    return all;
}

void ReefCorals() {
    GrowCorals({{"GorgoniaA", 26, {-20, 16}},
                {"GorgoniaB", 24, {27, 16}},
                {"CoralTube", 18, {8, 15}},
                {"CoralBrain", 15, {6, 1}},
                {"CoralD", 14, {-13, -1}},
                {"CoralFungia", 9, {2, -9}},
                {"AnemoneSand", 10, {-25, -6}},
                {"AnemoneBubbleTip", 10, {18, -10}},
                {"AnemoneFoot", 9, {31, -3}}});
    Look({2, 6, -95}, {2, -11, 0}, {0.16f, 0.38f, 0.50f, 1}).SetFieldOfView(32);
}

// Corals while the player moves and turns them: their carpets don't grow anew until he is done.
void TurnedCorals() {
    for (IDecoration* item : GrowCorals({{"AnemoneSand", 10, {-24, 0}},
                                         {"AnemoneFoot", 9, {-8, 0}},
                                         {"CoralFungia", 9, {8, 0}},
                                         {"StoneHMarimo", 10, {24, 0}}}))
        item->SetValidPositionAndRotation(item->Position() + AxisY * 10, FromEuler(0, 0, 100) * item->Rotation());
    Look({0, -4, -95}, {0, -12, 0}, {0.16f, 0.38f, 0.50f, 1}).SetFieldOfView(24);
}

} // namespace

std::span<const TestScene> DecorationScenes() {
    static constexpr TestScene scenes[] = {
        {"Stones", "Grains of true size, no stretched pattern, lighter on top.", Stones, 2, 960, 720},
        {"Wood", "Fibres run along each branch; wet brown.", Wood, 2, 960, 640},
        {"Corals", "Ridges never cross, tubes are open and dark, fans lie in one plane.", Corals, 2, 960, 720},
        {"ReefCorals", "Tentacles on anemones and plates, polyps like frost on the fans.", ReefCorals, 4, 960, 600},
        {"TurnedCorals", "Lifted and tipped over: tentacles, polyps and moss stand on them as before.", TurnedCorals, 4,
         960, 480},
    };
    return scenes;
}

} // namespace scenes
