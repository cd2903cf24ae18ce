/*
 * Shows the animals that aren't built as fish: crabs, tetrapods, big fish and jellyfish. The sheet
 * gathers a maker for each species from the four libraries, keeps the chosen ones, and builds each
 * kind five times, scaled to a common size by PutAnimal. The crab scenes use a furnished tank
 * instead, with a camera that follows a crab. Walker, added on top of that, steers one crab so
 * that its gait can be seen from the side.
 */
#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/crabs/CrabFollowCamera.h"
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/base/CreatureThumbnails.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/engine/ShownTank.h"
#include "support/engine/EngineStage.h"

#include <cmath>
#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Scales an animal to `size`, and puts its middle at `place`.
void PutAnimal(SceneObject& animal, Vector3 place, Quaternion turned, float size) {
    // Measures the first renderer found, which must have at least one point.
    const std::vector<Vector3> points = VerticesOf(*animal.GetInChildren<Renderer>(), animal.Transform());
    // Starts as an empty box at a real point. A box begun at the origin would wrongly include the
    // origin.
    Box box{points.front(), {}};
    for (const Vector3 point : points) box.Grow(point);
    // `size` is the diagonal of the box: an animal of 3 by 4 by 12 has a diagonal of 13, so size
    // 33 scales it by about 2.54.
    const float scale = size / box.Size().Length();
    animal.Transform().SetLocalScale(One * scale);
    // The middle of the box is scaled and turned along with the animal, so it has to be scaled and
    // turned here before it is taken off. Otherwise animals whose origin isn't at their middle
    // would sit beside their place.
    animal.Transform().SetPose(place - turned * box.Center * scale, turned);
}

void BuildAnimalSheet() {
    tests::SetStage({.Tank = false}, [](SceneObject& root) {
        Instantiate(*World::Now().Content().Load<SceneObject>("templates/engine/21-animals"), &root.Transform());
    });
    Look({0, 0, -100}, {}, {0.42f, 0.55f, 0.62f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(81);
    Sun({50, 30, 0}, 2);
    struct Kind {
        std::string Name;
        std::function<SceneObject&()> Make;
        Quaternion Upright; // turns it upright: jellyfish are built with their top ahead
    };
    std::vector<Kind> all;
    // `species` refers to the record itself and not to the loop's pointer, so the maker can still
    // be called after the loop has ended.
    const auto add = [&all](auto* library, const auto& species, Quaternion upright = {}) {
        all.push_back({species.Name,
                       [library, &species]() -> SceneObject& { return library->CreateCreatureSync(species)->Owner(); },
                       upright});
    };
    World& world = World::Now();
    for (const auto* species : CatalogueOf<CrabEngine::CrabData>())
        add(world.Single<CrabEngine::CrabLibrary>(), *species);
    for (const auto* species : CatalogueOf<TetrapodEngine::TetrapodData>())
        add(world.Single<TetrapodEngine::TetrapodLibrary>(), *species);
    for (const auto* species : CatalogueOf<BigFishEngine::BigFishData>())
        add(world.Single<BigFishEngine::BigFishLibrary>(), *species);
    for (const auto* species : CatalogueOf<JellyEngine::JellyData>())
        add(world.Single<JellyEngine::JellyLibrary>(), *species, AngleAxis(-90, AxisX));
    // In the first view the rightmost turn comes first: about y by 215 degrees, then the tilt. The
    // last one points the animal's top towards the camera, which shows it from above.
    const Quaternion sides[] = {FromEuler(-28, 0, 0) * FromEuler(0, 215, 0), FromEuler(0, 270, 0), FromEuler(0, 180, 0),
                                LookRotation(-AxisX, -AxisZ)};
    float y = 70;
    std::vector<const Kind*> kinds;
    // Pointers are taken only after the last `add`, because a growing vector would move its
    // elements.
    for (const Kind& kind : all) kinds.push_back(&kind);
    for (const Kind* const kind : OnlyChosen(kinds)) {
        float x = -70;
        for (const Quaternion& turned : sides) {
            // `Upright` is applied first and the view's turn after it, so one list of views serves
            // all kinds.
            PutAnimal(kind->Make(), {x, y, 0}, turned * kind->Upright, 33);
            x += 40;
        }
        // After four steps x is 90, so the small one stands at 84, turned like the first.
        PutAnimal(kind->Make(), {x - 6, y, 0}, sides[0] * kind->Upright, 8);
        y -= 20;
    }
}

// One crab fills the picture, while the others walk about.
void BuildCrabs() {
    ShownTank& tank = ShownTank::Show("CrabTank");
    AquariumCamera& orbit = tank.Manager().OrbitCamera();
    // Switched off before the follow camera is added, so that the two don't both steer the view.
    orbit.SetEnabled(false);
    tank.Eye().Owner().Add<CrabEngine::CrabFollowCamera>().locationOffset = {2, 6, -15};
}

// Lets a crab walk across the picture, there and back.
class Walker : public Component {
public:
    void OnFrame() override {
        auto* const crab = World::Now().FindFirst<CrabEngine::Crab>();
        // While there is no crab, the count stands still, because the second test isn't reached.
        // After that the crab gets its orders at counts 0, 60, 120 and so on.
        if (!crab || frame_++ % 60 != 0) return;
        // The count has already been raised, so 1 means the first order: the crab is put at the
        // left edge once.
        if (frame_ == 1) crab->SetPose({-12, crab->centerPosition().y, -8}, AngleAxis(180, AxisY));
        // Between -15 and 15 the old direction holds: a crab sent back at 16 keeps walking left at
        // 3, until it is found beyond -15. As this is looked at only every 60 frames, it may get
        // somewhat further than 15.
        if (std::fabs(crab->centerPosition().x) > 15) way_ = crab->centerPosition().x > 0 ? -1.0f : 1.0f;
        crab->ResetBrain();
        crab->AddAnimationInfo(CrabEngine::CrabAction::Walk);
        crab->ResetWalkTarget(AxisX * way_);
    }

private:
    int frame_ = 0;
    float way_ = 1;
};

void BuildCrabWalk() {
    BuildCrabs();
    Create("Walker").Add<Walker>();
}

} // namespace

std::span<const TestScene> AnimalScenes() {
    static const TestScene all[] = {
        {"AnimalSheet", "Each animal from four sides, and small: known at first sight", BuildAnimalSheet, 2, 1280, 860,
         false},
        {"Crabs", "Three crabs of different size: sideways, knees high, each foot still while the shell passes over it",
         BuildCrabs, 12, 640, 360, false},
        {"CrabWalk",
         "Sideways: four legs carry while the others swing; each foot stands while the shell passes over it",
         BuildCrabWalk, 50, 640, 360, false},
    };
    return all;
}

} // namespace scenes
