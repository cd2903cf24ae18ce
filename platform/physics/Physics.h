#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace platform {

class Collider;
class World;

// Rules of all physics worlds. They start anew with each World.
struct Physics {
    // In the beginning all do. Tests ask.
    static bool LayersCollide(int a, int b);
    static void SetLayersCollide(int a, int b, bool collide);
    // Until one of them is destroyed; for triggers too, not for queries.
    static void IgnorePair(Collider& a, Collider& b, bool ignore = true);
    // Takes in what code has moved. Queries, bodies and steps do so by themselves.
    static void PushTransforms();
    // The shortest way out of b for a, if the object of a's body (or its own) had this pose. None when they are apart.
    static std::optional<Vector3> PushOut(Collider& a, Vector3 position, Quaternion rotation, Collider& b);
};

// While one lives, the frame doesn't step the main physics world: a script does. Hooks and routines go on.
class ScriptedStepping {
public:
    ScriptedStepping();
    ~ScriptedStepping();
    ScriptedStepping(const ScriptedStepping&) = delete;
    ScriptedStepping& operator=(const ScriptedStepping&) = delete;
};

// Adds bodies, colliders and joints to a world: its part of the frame and its types of content.
void AddPhysics(World& world);

} // namespace platform
