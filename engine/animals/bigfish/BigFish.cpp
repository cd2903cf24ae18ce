#include "engine/animals/bigfish/BigFish.h"

#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/Single.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <cmath>
#include <functional>

namespace BigFishEngine {

using namespace platform;

namespace {

// Reports the collisions of one part of the body.
class Feeler : public Component, public ContactListener {
public:
    std::function<void(const Contact&)> Bumped;
    void OnContactBegin(const Contact& contact) override { Bumped(contact); }
};

} // namespace

void BigFish::Init(const BigFishData& species, Shoalcore::AnimalAddrData& assets,
                   AssetLoad<Shoalcore::AnimalAddrData> load, const Material& look, const Waters& waters,
                   bool isSimulated) {
    species_ = &species;
    load_ = std::move(load);
    isSimulated_ = isSimulated;
    skin_.Build(Owner(), assets, look);
    ragdoll_.emplace(skin_, species, waters.sizeUnitsPerMetre);
    for (int i = 0; i < ragdoll_->count(); ++i)
        ragdoll_->body(i).Owner().Add<Feeler>().Bumped = [this](const Contact& contact) { OnBump(contact); };
    const auto bone = [this](std::string_view name) { return Owner().GetInChildren<platform::Transform>(name); };
    jaw_ = bone("Jaw");
    for (const ExtensionMoverConfig& config : species.extensions)
        if (platform::Transform* fin = bone(config.bone))
            extensions_.emplace_back(Shoalcore::ChildOfTwoBones(*fin, *ragdoll_), config);
    brain_.emplace(species, *ragdoll_, jaw_ ? *jaw_ : ragdoll_->head(), waters.swimBounds);
    // Makes the bounds wide enough for a bent body: they turn with the head, and the tail can be far beside or above
    // the head's axis.
    const Box box = skin_.renderer().Mesh()->Bounds();
    const float least = 1.25f * box.Extents.z;
    skin_.renderer().SetLocalBounds(Box{box.Center, Max(box.Extents, Vector3(least, least, 0))});
    SetRelativeSize(0);
    Pause(false);
}

void BigFish::OnDestroyed() { skin_.End(); }

Renderer& BigFish::renderer() const { return skin_.renderer(); }

void BigFish::SetRelativeSize(float size) {
    if (std::fabs(size - relativeSize_) <= 0.01f) return;
    relativeSize_ = Clamp01(size);
    sizeInMetres_ = species_->minSize + (species_->maxSize - species_->minSize) * relativeSize_;
    ragdoll_->RecalcAfterSizeChange(sizeInMetres_);
}

void BigFish::SetPosition(Vector3 position) {
    ragdoll_->SetPosition(position);
    Follow(0);
}

void BigFish::SetRotation(Quaternion rotation) {
    ragdoll_->MoveRotation(rotation);
    SetPosition(ragdoll_->head().Position());
}

void BigFish::OnPhysicsStep() {
    if (!ragdoll_->Moves()) return;
    brain_->RefreshTarget(Clock::StepSeconds());
    ragdoll_->Swim(*brain_);
}

void BigFish::OnFrame() {
    if (ragdoll_->Moves()) Follow(World::Now().Time().FrameSeconds());
}

void BigFish::Follow(float seconds) {
    if (seconds > 0) brain_->Update(seconds);
    if (jaw_) jaw_->SetLocalRotation(AngleAxis(brain_->openMouth() * species_->maxOpenMouthAngle, AxisX));
    for (ExtensionMover& fin : extensions_) fin.Update(seconds, ragdoll_->sizeInUnits(), brain_->swimPowerRelative());
}

// If the fish bumps into the diver, it stops following a cloud of blood. A strong collision also makes a sound.
void BigFish::OnBump(const Contact& contact) {
    if (!contact.OtherBody || !contact.OtherBody->Owner().Get<Shoalcore::IDiver>()) return;
    brain_->SetTarget(nullptr);
    const float volume = (contact.Impulse.Length() - 500) / 2000;
    auto* manager = Shoalcore::Single<Shoalcore::IAquariumManager>();
    if (volume > 0.1f && manager) manager->PlaySound(Shoalcore::SfxType::UnderwaterHit, Min(volume, 1.0f));
}

} // namespace BigFishEngine
