#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

// Creates the engine's managers and libraries, which are in content/templates/engine/NN-NAME.json. They are activated
// together, so that they find each other in OnCreated.
struct EngineScene {
    // The managers and libraries are destroyed with the returned scene object.
    static platform::SceneObject& Create();
};

} // namespace Shoalcore
