#pragma once

#include "platform/maths/Geometry.h"
#include "platform/physics/BulletMath.h"

#include <BulletCollision/CollisionShapes/btConvexShape.h>

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace platform {

// Volume, centre of mass and inertia of a form, as if a unit of volume weighed 1.
struct Solid {
    float Volume = 0;
    Vector3 Center;
    btMatrix3x3 Inertia = btMatrix3x3(0, 0, 0, 0, 0, 0, 0, 0, 0); // about the centre
};

struct ShapeHit {
    float Distance = 0;
    Vector3 Normal;
};

// The part of a terrain below a box.
struct GroundBelow {
    bool Exists = false; // else the box lies beside it
    bool Flat = true;    // all in one plane
    float Lowest = 0, Highest = 0;
};

// Form of a collider at its final size, in its own frame: for the solver as the library wants it, for queries exact.
class Shape {
public:
    virtual ~Shape();

    virtual btCollisionShape& ForSolver() = 0;
    virtual platform::Solid Solid() const { return {}; }
    virtual Box Bounds(const Pose& pose) const = 0;
    // The ray's direction has length 1. Nothing from inside.
    virtual std::optional<ShapeHit> Raycast(const Ray& ray, float length) const = 0;
    virtual Vector3 Closest(Vector3 point) const { return point; }

    // Its convex pieces near a box, in its own frame: itself, or triangles. `rounding` is the radius around a piece.
    using Piece = std::function<bool(const btConvexShape& piece, float rounding)>; // false: enough
    virtual void Pieces(const Box& near, const Piece& visit) const = 0;
    // Terrain: only its upper side exists, and it tells the ground's plane above or below a point.
    virtual bool OneSided() const { return false; }
    virtual Plane Ground(Vector3) const { return {}; }
    virtual bool IsAbove(Vector3) const { return false; } // the ground, or below it, not beside it
    virtual GroundBelow LookBelow(const Box&) const { return {}; }
};

std::unique_ptr<Shape> MakeBoxShape(Vector3 size);
std::unique_ptr<Shape> MakeSphereShape(float radius);
std::unique_ptr<Shape> MakeCapsuleShape(float radius, float height, int axis);
// None, and a line in the log, when the corners span no surface.
std::unique_ptr<Shape> MakeHullShape(std::vector<Vector3> corners, std::string_view name);
std::unique_ptr<Shape> MakeTerrainShape(Vector3 size, int side, std::span<const float> heights);

// A convex piece somewhere.
struct Placed {
    const btConvexShape* Piece = nullptr;
    float Rounding = 0;
    platform::Pose Pose;
};

// How far apart they are; none when they overlap. The normal points from b to a.
struct Gap {
    float Distance = 0;
    Vector3 Normal, OnB;
};
std::optional<Gap> FindGap(const Placed& a, const Placed& b);

// Moves a along a direction of length 1 until it touches b. Nothing when they overlap at the start.
struct CastHit {
    float Distance = 0;
    Vector3 Point, Normal;
};
std::optional<CastHit> Cast(const Placed& a, Vector3 direction, float length, const Placed& b);

} // namespace platform
