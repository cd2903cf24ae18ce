/*
 * Builds two picture scenes of creatures and offers them as a table of test scenes. The first
 * loads fish templates straight into a stage and draws three species, each with recoloured copies.
 * The second runs a whole career and asks every pure creature in its catalogue for its standard
 * thumbnail. Both hang flat pictures in a grid before an orthographic camera, so the camera's half
 * height and the spacing of the grid have to be changed together.
 */
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "game/modes/GameReal.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "gfx/items/creatures/Recoloring.h"
#include "platform/content/Content.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/gfx/ShownCareer.h"
#include "support/engine/EngineStage.h"

#include <vector>

namespace scenes {

using namespace platform;

namespace {

// Each row shows a species in its own colours, then in six that the game proposes.
void BuildLooks() {
    tests::SetStage({.FishMaker = false, .Tank = false}, [](SceneObject& root) {
        for (const char* const package : {"templates/engine/14-species", "templates/engine/16-fish"})
            Instantiate(*World::Now().Content().Load<SceneObject>(package), &root.Transform());
    });
    constexpr const char* names[] = {"NeonDamsel", "DemansonsCichlid", "WhiteCloudMinnow"};
    constexpr int columns = 7, rows = 3;
    Look({0, 0, -100}, {}, {0.376f, 0.467f, 0.478f, 1}).SetOrthographic(true);
    // Three rows of 10 units fill a height of 30, so half is 15. At the scene's 1050 by 450 pixels
    // the half width is 35, which just holds seven columns with centres from -30 to 30.
    Camera::Main()->SetHalfHeight(rows * 5);
    // One generator serves the whole grid, so one more row, column or draw changes the colours of
    // the cells after it.
    Random chance(4);
    for (int row = 0; row < rows; ++row) {
        kt7::FishSpecies species(Shoalcore::Single<Shoalcore::FishLibrary>()->GetFishData(names[row]));
        const kt7::SkinColors* const colors = species.Colors();
        for (int column = 0; column < columns; ++column) {
            Shoalcore::ThumbnailLook look;
            // Column 0 keeps the default look, and so does a whole row if its species has no
            // colours.
            if (column > 0 && colors)
                look.recolorData =
                    kt7::RecolorSpecifications2RecolorData(kt7::DrawRecolorSpecifications(*colors, chance));
            Hang(Ref<Texture>(species.Draw(look)),
                 {static_cast<float>(column) * 10 - 30, static_cast<float>(1 - row) * 10, 0}, 9.6f);
        }
    }
}

// All creatures of the catalogue as the shop shows them, large and in 96 pixels.
void BuildKinds() {
    constexpr int width = 1280, height = 640, columns = 5;
    constexpr float cellWidth = 256, cellHeight = 160, large = 150, small = 96;
    ShownCareer& career = ShownCareer::Begin();
    Camera& camera = Look({0, 0, -100}, {}, {0.376f, 0.467f, 0.478f, 1});
    camera.SetOrthographic(true);
    // With a half height of 320 in a picture 640 pixels high, one unit is one pixel, so the sizes
    // above count pixels.
    camera.SetHalfHeight(height / 2);
    int place = 0;
    for (kt7::IGfxPureCreaturePrototype* const kind :
         career.Game().GfxPrototype().GetAvailablePureCreaturePrototypes()) {
        const Sprite sprite = kind->Get2DThumbnailInfo(kt7::Get2DThumbnailInfoUseCases::Standard)
                                  ->GetSpriteUseWisely(career.UIContext(), kind);
        // The upper left corner of the cell: place 7 is column 2 of row 1, so x = 512 - 640 = -128
        // and y = 320 - 160 = 160.
        const Vector3 corner(static_cast<float>(place % columns) * cellWidth - width / 2,
                             height / 2 - static_cast<float>(place / columns) * cellHeight, 0);
        // Positions are centres, hence the halves: the large picture covers 0 to 150 of the cell
        // and the small one 150 to 246 of its 256.
        Hang(sprite.Picture, corner + Vector3(large / 2, -cellHeight / 2, 0), large);
        Hang(sprite.Picture, corner + Vector3(large + small / 2, -cellHeight / 2, 0), small);
        ++place;
    }
    // At one frame per second the seconds are the frames, so 20 kinds get 22.
    career.Play(place + 2, 1); // one picture is drawn per frame
}

} // namespace

// The table is static because the returned span only points to it.
std::span<const TestScene> KindScenes() {
    static constexpr TestScene scenes[] = {
        {"Kinds", "Each creature whole, fins included, head to the left, evenly lit, known without its name",
         BuildKinds, 2, 1280, 640, false},
        {"Looks", "Rows: a species in its own colours, then recoloured; patterns and eyes stay", BuildLooks, 2, 1050,
         450, false},
    };
    return scenes;
}

} // namespace scenes
