/*
 * Sets up a component that frames an object and has the thumbnail studio draw it into a texture.
 * AddThumbnailConfig stores the settings, then measures the content, then draws, in that order
 * because drawing needs the measured camera size. Later pictures come from Refresh and RotateView
 * or, for content with a scattered surface, from OnFrame in each frame.
 */
#include "engine/base/Thumbnail3DConfig.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ThumbnailStudio.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/plants/Plant.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

Thumbnail3DConfig& Thumbnail3DConfig::AddThumbnailConfig(SceneObject& content, Quaternion rotation, ICreature* creature,
                                                         Ref<RenderTexture> target, bool assumeCenterPosition) {
    Thumbnail3DConfig& config = content.Add<Thumbnail3DConfig>();
    config.creature_ = creature;
    config.rotation_ = rotation;
    if (!target) {
        config.own_.emplace(TargetSettings{.Width = 1024, .Height = 1024, .DepthBits = 16});
        // The reference points at the texture inside own_, so own_ has to stay filled for as long
        // as target_ is in use.
        target = &**config.own_;
    }
    config.target_ = target;
    if (creature) creature->Pause(true);
    config.Measure(assumeCenterPosition);
    config.Draw();
    return config;
}

void Thumbnail3DConfig::Measure(bool assumeCenterPosition) {
    const int layer = EngineLayers::Now().thumbLayer;
    // The creature enters its thumbnail state before the loop below reads its meshes and
    // transforms.
    if (creature_) {
        creature_->SetAs3DThumbnail();
        creature_->SetThumbnailPose(layer);
    }
    // The box starts around the origin, so it reaches there even if the content lies to one side:
    // vertices from x = 2 to 5 give 0.001 to 5.
    Vector3 low(0.001f, 0.001f, 0.001f), high = -low;
    const auto widen = [&](Vector3 point) { low = Min(low, point), high = Max(high, point); };
    bool hasPlant = false;
    const std::vector<Renderer*> renderers = Owner().GetAllInChildren<Renderer>();
    for (const Renderer* renderer : renderers) {
        renderer->Owner().SetLayer(layer);
        const Mesh* mesh = renderer->Drawn();
        if (!mesh) continue;
        if (renderer->Owner().GetInParents<IScatteredSurface>()) {
            widen(mesh->Bounds().Min()), widen(mesh->Bounds().Max());
            alwaysNew_ = true;
        } else if (const auto* plant = renderer->Owner().GetInParents<QVPlantEditor::Plant>()) {
            // Bones stand in for the plant's mesh. The factor leaves room beyond them: a bone at
            // height 10 counts as 14.
            for (const Ref<platform::Transform>& bone : plant->bones()) widen(bone->Position() * 1.4f);
            hasPlant = true;
        } else {
            const Matrix4 toWorld = renderer->Transform().ToWorld();
            for (const Vector3& vertex : mesh->Positions()) widen(toWorld.Point(vertex));
        }
    }
    center_ = (low + high) / 2;
    const Vector3 size = high - low;
    const float largest = std::max({size.x, size.y, size.z});
    if (hasPlant) {
        for (const Renderer* renderer : renderers)
            renderer->Transform().SetPosition(renderer->Transform().Position() - center_);
        // Half the longest face diagonal leaves room for turning: a box of 6 × 8 × 0 gives 10 / 2
        // = 5.
        cameraSize_ =
            std::max({std::hypot(size.x, size.y), std::hypot(size.y, size.z), std::hypot(size.x, size.z)}) / 2;
    } else if (creature_ || assumeCenterPosition) {
        if (creature_) creature_->myTransform().SetPosition(creature_->myTransform().Position() - center_);
        // Half the largest side plus a tenth: content 20 long gives 11, so 22 units are seen.
        cameraSize_ = 0.55f * largest;
    } else { // the content turns about the origin, so measure from there
        const Vector3 reach = Max(high, -low);
        cameraSize_ =
            std::max({std::hypot(reach.x, reach.y), std::hypot(reach.y, reach.z), std::hypot(reach.x, reach.z)});
    }
}

void Thumbnail3DConfig::Draw() {
    if (!target_) return;
    // Content that isn't redrawn in each frame is active only while its picture is taken.
    if (!alwaysNew_) Owner().SetActive(true);
    // With a camera size of 5, the camera stands 6 from the origin and sees to a depth of 11,
    // which is 5 behind the origin.
    ThumbnailStudio::Get().Render({.Target = *target_,
                                   .Layer = EngineLayers::Now().thumbLayer,
                                   .Size = cameraSize_ * 2,
                                   .Distance = 1 + cameraSize_,
                                   .Near = 0.1f,
                                   .Far = 2 * cameraSize_ + 1,
                                   .Background = {0.121f, 0.24f, 0.349f, 0},
                                   .Ambient = {0.35f, 0.35f, 0.35f, 1},
                                   .Around = rotation_});
    if (!alwaysNew_) Owner().SetActive(false);
}

void Thumbnail3DConfig::Refresh() {
    if (!alwaysNew_) Draw();
}

void Thumbnail3DConfig::RotateView(Vector3 degrees) {
    // The rotation turns the camera, not the content, so the inverse makes the content appear to
    // turn by `degrees`.
    rotation_ = rotation_ * FromEuler(degrees).Inverse();
    Refresh();
}

void Thumbnail3DConfig::OnFrame() {
    if (alwaysNew_) Draw();
}

void Thumbnail3DConfig::End() {
    // Cleared before own_, whose texture it may refer to.
    target_ = nullptr;
    own_.reset();
    DestroyEngineObject(&Owner());
}

} // namespace Shoalcore
