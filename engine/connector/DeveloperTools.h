#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace platform {
class Camera;
class Mesh;
template <class T>
class Fields;
} // namespace platform

// For developers: put one on an object to look at it. Players never meet them.
namespace Shoalcore {

// Draws lines and marks beside an object, in its frame.
class MarkedObject : public platform::Component {
public:
    void OnStart() override { Refresh(); }
    void OnDestroyed() override;
    // After its mesh or a setting has changed.
    void Refresh();

protected:
    struct Mark {
        platform::Vector3 From, To; // equal ones: a dot
        float Width = 0.01f;
        platform::Color Ink = platform::White;
    };
    virtual std::vector<Mark> Marks() const = 0;
    // The meshes on the object, or on it and below.
    std::vector<platform::Mesh*> Meshes() const;

private:
    void Clear();
    platform::Ref<platform::SceneObject> drawn_;
};

// Every normal of a mesh.
class NormalViewer : public MarkedObject {
public:
    float length = 0.2f;
    platform::Color color{1, 0.92156863f, 0.015686275f, 1};
    static void Describe(platform::Fields<NormalViewer>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// Every vertex.
class MeshVertexHighlite : public MarkedObject {
public:
    float radius = 0.025f;
    static void Describe(platform::Fields<MeshVertexHighlite>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// The boxes around all meshes.
class MFBoundsPainter : public MarkedObject {
public:
    static void Describe(platform::Fields<MFBoundsPainter>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// The layout that a mission asks for, over the present tank.
class AquascapeHighliter : public MarkedObject {
public:
    std::string compareData; // of the mission, as its record names it
    static void Describe(platform::Fields<AquascapeHighliter>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// Pictures for the shops, in the sizes that they want, all of one moment.
class ScreenshotTaker : public platform::Component {
public:
    platform::Ref<platform::Camera> camera;
    bool isTransparent = false;
    std::filesystem::path folder; // none: that of the player's pictures

    void TakeScreenshots(); // nothing calls it so far
    static void Describe(platform::Fields<ScreenshotTaker>& f);
};

} // namespace Shoalcore
