/*
 * Draws a sheet of the chosen species inside a lit tank, one column per species and one row per
 * view. The tank's width is derived from the number of species before it is built, and then each
 * fish is put in several times, scaled to the size that its view asks for.
 */
#include "engine/base/CatalogueRecord.h"
#include "engine/base/EngineLayers.h"
#include "engine/species/FishData.h"
#include "platform/scene/Transform.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/engine/ShownTank.h"
#include "support/engine/StillFish.h"

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// A column for each species: from the side, obliquely from the front, from above, and as small as it looks from half a
// metre away.
void BuildKinds() {
    constexpr float Width = 24, Height = 56;
    struct View {
        float height, size; // cm
        Vector3 turned;
    };
    constexpr View views[] = {{19, 19, {}}, {5.5f, 16, {-12, 40, 0}}, {-7, 16, {-78, 0, 0}}, {-17.5f, 5, {0, 180, 0}}};
    const std::vector<FishData*> species = OnlyChosen(CatalogueOf<FishData>());
    const float all = Width * static_cast<float>(species.size());
    ShownTank::Show("EmptyTank", [all](ShownTankData& tank) {
        tank.size = {all + 4, Height, 40};
        tank.lightIntensity = 1.3f;
    }).LookFrom(0, 0, 1.04f);
    // Centres the columns around x = 0. Three species take 72 cm, so they stand at -24, 0 and 24.
    float x = (Width - all) / 2;
    for (FishData* kind : species) {
        const tests::StillFish fish(*kind, kind->realSizeInCm);
        for (const View& view : views) {
            Transform& shown = fish.Put({x, view.height, -10}, FromEuler(view.turned)).Transform();
            // Makes all species equally long within a row: a fish of 4 cm is scaled by 4 in the
            // view of size 16.
            shown.SetLocalScale(One * (view.size / kind->realSizeInCm));
            for (Transform* part : shown.Children()) part->Owner().SetLayer(EngineLayers::Now().fishGfxLayer);
        }
        x += Width;
    }
}

} // namespace

std::span<const TestScene> SheetScenes() {
    static const TestScene all[] = {
        {"SpeciesInATank", "Each species in the light of a tank, near and far: a fish that one would buy", BuildKinds,
         6, 1680, 600, false},
    };
    return all;
}

} // namespace scenes
