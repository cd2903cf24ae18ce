/*
 * Joins the scene lists of all layers into one vector on the first call and then returns views of
 * that same vector.
 */
#include "scenes/Scenes.h"

#include <vector>

namespace scenes {

std::span<const TestScene> All() {
    static const std::vector<TestScene> all = [] {
        std::vector<TestScene> scenes;
        for (const std::span<const TestScene> package :
             {DrawingScenes(), MathsScenes(), PhysicsScenes(), ParticleScenes(), UiScenes()})
            scenes.insert(scenes.end(), package.begin(), package.end());
        return scenes;
    }();
    return all;
}

} // namespace scenes
