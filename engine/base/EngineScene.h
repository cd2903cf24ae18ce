#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

// Creates the managers and libraries of all engine packages, which are in content/templates/engine/NN-NAME.json. They
// are activated together, so that each finds all others in OnCreated.
struct EngineScene {
    // They live as long as the returned object.
    static platform::SceneObject& Create();
};

} // namespace Shoalcore
