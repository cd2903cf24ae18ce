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

// Tools for developers; the game itself doesn't use them.
namespace Shoalcore {

// Base class of tools that draw lines and dots on an object, in its local frame.
class MarkedObject : public platform::Component {
public:
    void OnStart() override { Refresh(); }
    void OnDestroyed() override;
    // Draws the marks again. Call it after the object's mesh or a setting has changed.
    void Refresh();

protected:
    struct Mark {
        platform::Vector3 From, To; // a dot if both are equal
        float Width = 0.01f;
        platform::Color Ink = platform::White;
    };
    virtual std::vector<Mark> Marks() const = 0;
    std::vector<platform::Mesh*> Meshes() const;

private:
    void Clear();
    platform::Ref<platform::SceneObject> drawn_;
};

class NormalViewer : public MarkedObject {
public:
    float length = 0.2f;
    platform::Color color{1, 0.92156863f, 0.015686275f, 1};
    static void Describe(platform::Fields<NormalViewer>& f);

protected:
    std::vector<Mark> Marks() const override;
};

class MeshVertexHighlite : public MarkedObject {
public:
    float radius = 0.025f;
    static void Describe(platform::Fields<MeshVertexHighlite>& f);

protected:
    std::vector<Mark> Marks() const override;
};

class MFBoundsPainter : public MarkedObject {
public:
    static void Describe(platform::Fields<MFBoundsPainter>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// Marks each cell that a mission wants filled, in the colour of what belongs there.
class AquascapeHighliter : public MarkedObject {
public:
    std::string compareData; // the mission's AquascapeMissionData::binaryCompareData
    static void Describe(platform::Fields<AquascapeHighliter>& f);

protected:
    std::vector<Mark> Marks() const override;
};

// Takes screenshots for app stores: the same moment in several sizes.
class ScreenshotTaker : public platform::Component {
public:
    platform::Ref<platform::Camera> camera;
    bool isTransparent = false;
    std::filesystem::path folder; // empty: the player's folder for pictures

    void TakeScreenshots(); // nothing calls it so far
    static void Describe(platform::Fields<ScreenshotTaker>& f);
};

} // namespace Shoalcore
