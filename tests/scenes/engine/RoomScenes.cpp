/*
 * Divides the picture among four cameras at one place, each of which sees only its own ball with
 * one variant of the room's reflection.
 */
#include "engine/base/RoomReflections.h"
#include "platform/drawing/Surroundings.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

namespace scenes {

using namespace platform;

namespace {

// Four pictures of the room behind the viewer, which the glass of tanks reflects.
void BuildRoomReflections() {
    const Ref<Material> sky = Paint(White, "Sky");
    for (int i = 0; i < 4; ++i) {
        // Each ball needs its own copy of the material, or all four would show the texture set
        // last.
        const Ref<Material> room = New<Material>(*sky);
        room->Set("_Tex", Ref<Texture>(Shoalcore::MakeRoomReflection(i % 2 == 1, i >= 2)));
        Put("Room", Ball(-5, 12), room, {}).SetLayer(i + 1);
        Camera& camera = Look({}, {0, 0, -1});
        camera.SetFieldOfView(100);
        // The mask fits the ball's layer: for i = 2, layer 3 and mask 8, shown in the lower left
        // quarter.
        camera.SetCullingMask(1u << (i + 1));
        camera.SetViewport({i % 2 * 0.5f, i < 2 ? 0.5f : 0, 0.5f, 0.5f});
    }
}

} // namespace

std::span<const TestScene> RoomScenes() {
    static constexpr TestScene scenes[] = {
        {"RoomReflections", "What flat glass (above) and round glass mirror: a window over a table, by day and night",
         BuildRoomReflections, 2, 640, 480},
    };
    return scenes;
}

} // namespace scenes
