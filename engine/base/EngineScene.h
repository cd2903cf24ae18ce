#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

// Creates the managers and libraries of all engine packages, which are in content/templates/engine/NN-NAME.json. They
// are activated together, so that each finds all others in OnCreated.
struct EngineScene {
    // Returns the scene object that contains all managers and libraries; they are destroyed with this object. Throws
    // std::runtime_error if a package's file is missing.
    static platform::SceneObject& Create();
};

} // namespace Shoalcore
