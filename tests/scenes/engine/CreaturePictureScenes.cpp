/*
 * Shows the thumbnail of each chosen species twice: large, and beside it as small as in a list.
 * The pictures are computed one after the other and hung in a grid of four columns, and the
 * camera's height follows from the number of rows.
 */
#include "engine/base/CatalogueRecord.h"
#include "engine/base/CreatureThumbnails.h"
#include "engine/base/EngineObjects.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <algorithm>
#include <vector>

namespace scenes {

using namespace platform;

namespace {

// The picture of each species: once large, and beside that as small as in lists.
void BuildCreaturePictures() {
    tests::SetStage({.FishMaker = false, .Tank = false}, [](SceneObject& root) {
        Instantiate(*World::Now().Content().Load<SceneObject>("templates/engine/16-fish"), &root.Transform());
    });
    const std::vector<Shoalcore::FishData*> species = OnlyChosen(Shoalcore::CatalogueOf<Shoalcore::FishData>());
    constexpr int columns = 4;
    // Rounds up, so 9 species take 3 rows. With a minimum of two rows, a few chosen species aren't
    // blown up beyond their usual size.
    const int rows = std::max((static_cast<int>(species.size()) + columns - 1) / columns, 2);
    Look({0, 0, -100}, {}, {0.376f, 0.467f, 0.478f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(static_cast<float>(rows) * 5);
    for (int i = 0; i < static_cast<int>(species.size()); ++i) {
        const Ref<Texture2D> picture = ComputeCreatureThumbnail(*species[static_cast<size_t>(i)], nullptr);
        // Rows are 10 apart and centred on the origin: with 3 rows, picture 5 hangs at x = 13 -
        // 19.5 = -6.5 and y = 10 - 10 = 0.
        const Vector3 place(static_cast<float>(i % columns) * 13 - 19.5f,
                            static_cast<float>(rows - 1) * 5 - static_cast<float>(i / columns) * 10, 0);
        Hang(Ref<Texture>(picture), place - Vector3(1.6f, 0, 0), 9.6f);
        // The same texture at a quarter of the size, so only the scaling differs. It hangs one
        // unit nearer to the camera, so that the large one can't cover it.
        Hang(Ref<Texture>(picture), place + Vector3(4.6f, -2.5f, -1), 2.4f);
    }
}

} // namespace

std::span<const TestScene> CreaturePictureScenes() {
    static constexpr TestScene scenes[] = {
        {"CreaturePictures", "Whole fish, fins included, evenly lit; each to be known when it is small",
         BuildCreaturePictures, 2, 1040, 400, false},
    };
    return scenes;
}

} // namespace scenes
