#include "engine/base/EngineScene.h"

#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <stdexcept>
#include <string>

namespace Shoalcore {

using namespace platform;

namespace {

// Names of the files in content/templates/engine.
constexpr const char* packages[] = {"13-foundation", "14-species", "16-fish",    "17-tanks",   "18-scene",
                                    "19-items",      "20-plants",  "21-animals", "21-minigame"};

} // namespace

SceneObject& EngineScene::Create() {
    SceneObject& scene = platform::Create("Engine");
    scene.SetActive(false);
    for (const char* const name : packages) {
        const std::string path = std::string("templates/engine/") + name;
        const SceneObject* const package = World::Now().Content().Load<SceneObject>(path);
        if (!package) throw std::runtime_error(path + ".json is missing or can't be read");
        Instantiate(*package, &scene.Transform());
    }
    scene.SetActive(true);
    return scene;
}

} // namespace Shoalcore
