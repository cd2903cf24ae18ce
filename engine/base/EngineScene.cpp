#include "engine/base/EngineScene.h"

#include "engine/base/ShcManager.h"
#include "engine/contract/ITankMaker.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <set>
#include <stdexcept>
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
    for (const std::string& path : templates) {
        SceneObject* const package = files.Load<SceneObject>(path);
        if (!package) throw std::runtime_error(path + " can't be read");
        Instantiate(*package, &scene.Transform());
    }
    scene.SetActive(true);
    if (!World::Now().Single<ShcManager>() || !World::Now().Single<ITankMaker>())
        throw std::runtime_error("a file of templates/engine is missing");
    return scene;
}

} // namespace Shoalcore
