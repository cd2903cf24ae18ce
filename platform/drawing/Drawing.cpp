#include "platform/drawing/Drawing.h"

#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "platform/drawing/AssetKinds.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/DrawingState.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"

namespace platform {

void Renderer::Describe(Fields<Renderer>& f) {
    f("materials", &Renderer::materials_);
    f("localBounds", &Renderer::localBounds_);
    f("usesProbes", &Renderer::usesProbes_);
    f("probeAnchor", &Renderer::probeAnchor_).Optional();
}

void MeshRenderer::Describe(Fields<MeshRenderer>& f) {
    f.Base<Renderer>();
    f("mesh", &MeshRenderer::mesh_).Optional();
}

void SkinnedRenderer::Describe(Fields<SkinnedRenderer>& f) {
    f.Base<Renderer>();
    f("mesh", &SkinnedRenderer::mesh_).Optional();
    f("bones", &SkinnedRenderer::bones_);
    f("rootBone", &SkinnedRenderer::rootBone_).Optional();
}

void Light::Describe(Fields<Light>& f) {
    f("color", &Light::color_);
    f("intensity", &Light::intensity_).AtLeast(0);
    f("cullingMask", &Light::cullingMask_);
}

void ReflectionProbe::Describe(Fields<ReflectionProbe>& f) {
    f("boxSize", &ReflectionProbe::boxSize_);
    f("resolution", &ReflectionProbe::resolution_).AtLeast(1).AtMost(4096);
    f("importance", &ReflectionProbe::importance_);
    f("intensity", &ReflectionProbe::intensity_).AtLeast(0);
    f("near", &ReflectionProbe::near_);
    f("far", &ReflectionProbe::far_);
    f("cullingMask", &ReflectionProbe::cullingMask_);
    f("background", &ReflectionProbe::background_);
}

void Camera::Describe(Fields<Camera>& f) {
    f("main", &Camera::main_);
    f("fieldOfView", &Camera::fieldOfView_).AtLeast(1).AtMost(179);
    f("near", &Camera::near_);
    f("far", &Camera::far_);
    f("orthographic", &Camera::orthographic_);
    f("halfHeight", &Camera::halfHeight_);
    f("clear", &Camera::clear_);
    f("background", &Camera::background_);
    f("cullingMask", &Camera::cullingMask_);
    f("depth", &Camera::depth_);
    f("viewport", &Camera::viewport_);
    f("passName", &Camera::passName_);
    f("keepsDepth", &Camera::keepsDepth_);
    f("most", &Camera::most_);
}

void AddDrawing(World& world) {
    Content& files = world.Content();
    files.AddType<MeshRenderer>();
    files.AddType<SkinnedRenderer>();
    files.AddType<Light>();
    files.AddType<ReflectionProbe>();
    files.AddType<Camera>();
    AddPictureKinds(files);
    DrawingState& state = world.Service<DrawingState>();
    files.AddCache([&state] { state.Trim(); });
    world.AddStep(FrameStep::Draw, [&state] { state.DrawFrame(); });
}

} // namespace platform
