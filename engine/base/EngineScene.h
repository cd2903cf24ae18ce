#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

// The managers and libraries of all packages. Each package has a tree of them, content/templates/engine/NN-NAME.json;
// they come into being together, in the order of their names, so that in OnCreated each finds all others.
struct EngineScene {
    // Ends with the answered object.
    static platform::SceneObject& Create();
};

} // namespace Shoalcore
