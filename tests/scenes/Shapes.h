#pragma once

#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

// Simple objects for scenes.
namespace scenes {

using platform::Color;
using platform::Ref;
using platform::Vector3;

Ref<platform::Mesh> Block(Vector3 size, Vector3 center = {});
Ref<platform::Mesh> Ball(float radius, int rings = 24); // a negative radius turns its faces inwards
Ref<platform::Mesh> Floor(float size, int cells = 1);   // level, around the origin

// An opaque, lit material. Its pass that marks selected things is off.
Ref<platform::Material> Paint(Color color, const char* shader = "Lit");

platform::SceneObject& Put(const char* name, Ref<platform::Mesh> mesh, Ref<platform::Material> material,
                           Vector3 position, platform::Transform* parent = nullptr);
// Shows a picture as an unlit square that faces -z.
void Hang(const Ref<platform::Texture>& picture, Vector3 center, float size);
platform::Camera& Look(Vector3 from, Vector3 at, Color background = {0.15f, 0.2f, 0.3f, 1});
void Sun(Vector3 euler = {50, 30, 0}, float intensity = 2);

} // namespace scenes
