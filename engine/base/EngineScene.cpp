#include "engine/base/EngineScene.h"

#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <set>
#include <string>

namespace Shoalcore {

using namespace platform;

SceneObject& EngineScene::Create() {
    Content& files = World::Now().Files();
    std::set<std::string> templates;
    for (const std::string& file : files.Source().FilesIn("templates/engine/"))
        if (file.ends_with(".json")) templates.insert(file.substr(0, file.size() - 5));

    SceneObject& scene = platform::Create("Engine");
    scene.SetActive(false);
    for (const std::string& path : templates)
        if (SceneObject* package = files.Load<SceneObject>(path)) Instantiate(*package, &scene.Transform());
    scene.SetActive(true);
    return scene;
}

} // namespace Shoalcore
