#include "engine/fish/N_FinVisual.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/species/FishData.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

N_FinVisual::N_FinVisual(N_Fish& parent, N_FishConstructionParameters& parameters)
    : parent_(parent), material_(parent.MakeMaterial(parent.Maker().fishMaterialFin)) {
    SceneObject& fins = Create("Fins_" + parent.fishData()->Name);
    fins.SetLayer(EngineLayers::Now().fishGfxLayer);
    finAnimator_ = &fins.Add<FishFinAnimator>();
    try {
        finAnimator_->Init(parent, parameters, material_);
    } catch (...) {
        Destroy();
        throw;
    }
}

void N_FinVisual::Destroy() {
    DestroyEngineObject(material_);
    if (finAnimator_) DestroyEngineObject(&finAnimator_->Owner());
}

void N_FinVisual::SetPositions(const FinPositions& positions) { positions_ = positions; }

void N_FinVisual::RefreshAfterSizeChange(bool stiff) {
    finAnimator_->SetScale(parent_.Scale());
    finAnimator_->Transform().SetLocalScale(stiff ? One * parent_.Scale() : One);
    if (parent_.Paused() && !stiff) finAnimator_->SetFinsToBasePosition();
}

void N_FinVisual::SetAnimated(bool animated) {
    if (animated == isAnimated_) return;
    isAnimated_ = animated;
    if (animated)
        finAnimator_->StartAnimating();
    else
        finAnimator_->StopAnimatingAndMoveToNullPos();
}

FishFinAnimator* N_FinVisual::finAnimator() const { return finAnimator_; }

void N_FinVisual::Hide(bool hide) {
    if (finAnimator_) finAnimator_->Owner().SetActive(!hide);
}

// The faster the fish wants to swim, the stiffer its fins.
void N_FinVisual::PhysicsStep() {
    const float speed = parent_.brain().wish().relativeSpeedMove;
    if (isAnimated_) finAnimator_->SetRelativeFishSpeed(0.15f * speed * speed);
}

void N_FinVisual::LateUpdate(float seconds) {
    if (isAnimated_) {
        finAnimator_->LateUpdateWithBounds(parent_.bodyVisual().RendererBounds());
        MoveFins(seconds);
    } else {
        finAnimator_->Transform().SetPose(parent_.Transform().Position(), parent_.Transform().Rotation());
    }
}

void N_FinVisual::MoveFins(float seconds) {
    const std::pair<FinType, float> folded[] = {
        {FinType::BackFin, positions_.BackFin},           {FinType::AnalFin, positions_.AnalFin},
        {FinType::PelvicFinL, positions_.LeftPelvic},     {FinType::PelvicFinR, positions_.RightPelvic},
        {FinType::PectoralFinL, positions_.LeftPectoral}, {FinType::PectoralFinR, positions_.RightPectoral}};
    for (const auto& [type, amount] : folded) finAnimator_->MoveFin(type, Clamp01(amount), seconds);
}

} // namespace Shoalcore
