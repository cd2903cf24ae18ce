/*
 * Passes a tank's orders on to a loaded animal and keeps the state that has to exist without one.
 * Being an egg and being paused can be set before loading; InitAfterLoad then applies them to the
 * animal. In each frame the sickness may be taken over from the game's twin of the creature, and
 * jellyfish also set their glow. On destruction the links from the animal and the twin back to
 * this object are cut.
 */
#include "engine/fish/others/ShcAnimal.h"

#include "engine/base/CreatureThumbnails.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/fish/N_FishTextures.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

void ShcAnimal::InitAfterLoad(IAnimal& animal, float relativeSize) {
    // Has to come first, since the calls below do nothing while animal_ is null.
    animal_ = &animal;
    animal.sceneObject().Transform().SetParent(&Transform());
    if (const Ref<Material> skin = material()) skin->SetPass("Always", false);
    SetScale(relativeSize);
    ResetPosition();
    // SetIsEgg could only note the flag before loading, so its effect on the animal is made up for
    // here.
    if (isEgg_) animal.MakeUnresponsive(true);
    // Pause stores its argument, so an animal that loads while creatures are being edited stays
    // paused until Pause(false) is called.
    Pause(paused_ || (aquarium_ && aquarium_->Mode() == AquariumMode::EditCreatures));
}

Ref<Material> ShcAnimal::material() const { return animal_ ? animal_->renderer().FirstMaterial() : Ref<Material>(); }

Vector3 ShcAnimal::centerPosition() const { return animal_ ? animal_->centerPosition() : Transform().Position(); }

std::vector<Collider*> ShcAnimal::Colliders() const { return Owner().GetAllInChildren<Collider>(); }

void ShcAnimal::SetScale(float scale) {
    // Changes of up to 0.01 are skipped: going from 0.5 to 0.505 does nothing, to 0.52 resizes the
    // animal.
    if (!animal_ || std::fabs(scale - animal_->relativeSize()) <= 0.01f) return;
    // The second factor is the square root of the twin's relative size, such as 0.5 for 0.25, or 1
    // without a twin.
    animal_->SetRelativeSize(scale, gfxCreature_ ? std::sqrt(gfxCreature_->RelativeSize()) : 1);
}

void ShcAnimal::SetPose(Vector3 position, Quaternion rotation) {
    if (animal_) animal_->SetPose(position, rotation);
}

void ShcAnimal::ResetPosition() {
    if (!animal_) return;
    // Only rectangular tanks are searched for a resting place; elsewhere the animal gets the
    // default pose.
    const PoseInTank pose =
        aquarium_ && IsRect(aquarium_->Kind()) ? animal_->FindRestingPlace(*aquarium_) : PoseInTank();
    animal_->SetPose(pose.position, pose.rotation);
}

// `paused_` is kept apart from isEgg_, so that an animal that hatches in a paused tank stays paused.
void ShcAnimal::Pause(bool pause) {
    paused_ = pause;
    if (animal_) animal_->Pause(IsPaused());
    // The twin gets the plain pause state, not IsPaused(), which is also true for an egg in a
    // running tank.
    if (gfxCreature_) gfxCreature_->PauseEgg(pause);
}

void ShcAnimal::SetIsEgg(bool isEgg) {
    if (isEgg == isEgg_) return;
    isEgg_ = isEgg;
    if (!animal_) return;
    animal_->Pause(IsPaused());
    animal_->MakeUnresponsive(isEgg);
}

void ShcAnimal::SetSelected(bool selected) {
    const Ref<Material> skin = material();
    if (!skin) return;
    skin->Set("_SelectColor", Color(0, 1, 0, 1));
    // The pass draws the highlight, so switching it off is enough to deselect; the colour may stay
    // set.
    skin->SetPass("Always", selected);
}

void ShcAnimal::SetSickness(float sickness) {
    const Ref<Material> skin = material();
    // Without a material the value isn't even stored, so sickness() keeps its former result.
    if (!skin) return;
    sickness_ = Clamp01(sickness);
    skin->SetKeyword("SICK", sickness_ > 0.01f);
    skin->Set("_Sickness", sickness_);
    animal_->SetSickness(sickness_);
}

void ShcAnimal::Recolor(const RecolorData& data) {
    // Resetting first makes empty data a plain reset.
    ResetColor();
    const Ref<Material> skin = material();
    if (data.IsEmpty() || !skin) return;
    recolorData_ = data;
    if (const Ref<Texture> own = skin->Get<Ref<Texture>>("_MainTex"))
        animal_->SetCustomizedColorTexture(RecoloredCopy(*own, data));
}

void ShcAnimal::ResetColor() {
    recolorData_.reset();
    if (animal_) animal_->ResetColorCustomization();
}

void ShcAnimal::SetThumbnailPose(int thumbLayer) {
    if (animal_) animal_->renderer().Owner().SetLayer(thumbLayer);
}

Shoalcore::ThumbnailParts ShcAnimal::ThumbnailParts() const {
    if (!animal_) return {.vertices = {}, .placed = &Transform()};
    return {.vertices = VerticesOf(animal_->renderer(), Transform()), .placed = &Transform()};
}

void ShcAnimal::OnFrame() {
    // Updates the sickness once in 60 frames. Id() spreads the animals over these frames.
    const uint64_t turn = static_cast<uint64_t>(World::Now().Time().FrameNumber()) + Id();
    if (!IsPaused() && turn % 60 == 0 && gfxCreature_ && aquarium_ && aquarium_->isSimulated())
        SetSickness(gfxCreature_->SicknessBetween0And1());
}

void ShcAnimal::OnDestroyed() {
    // A handler set by ShcCrab holds `this`, so it must not outlive this object.
    if (animal_) animal_->dirtHandler = {};
    // The pointer is cleared before the call, so the twin is already gone here if SetConnected
    // leads back to this object.
    if (IConnectorCreature* twin = std::exchange(gfxCreature_, nullptr)) twin->SetConnected(nullptr);
}

void ShcCrab::InitAfterLoad(IAnimal& animal, float relativeSize) {
    // Set before the base class positions the animal, so dirt stirred up from then on is handled.
    animal.dirtHandler = [this](Vector3 position, float power) { StirUpDirt(position, power); };
    ShcAnimal::InitAfterLoad(animal, relativeSize);
}

void ShcCrab::StirUpDirt(Vector3 position, float power) {
    IGravel* gravel = aquarium() ? aquarium()->gravel() : nullptr;
    if (!gravel) return;
    // Rounds up, so any positive power gives at least one particle: 0.3 gives 2, 1 gives 4, and 0
    // none.
    for (int i = CeilToInt(4 * power); i > 0; --i) gravel->EmitDirtParticle(position, SizeInCm() * 5);
}

void ShcCrab::ResetPosition() {
    ShcAnimal::ResetPosition();
    // Runs after the move, so the brain starts afresh at the new place. InitAfterLoad gets here
    // too, through the virtual call.
    ClearBrain();
}

void ShcCrab::ClearBrain() {
    if (animal()) animal()->ResetBrain();
}

void ShcTetrapod::Knock() {
    if (animal()) animal()->Knock();
}

void ShcJelly::InitAfterLoad(IAnimal& animal, float relativeSize) {
    glowVal_ = World::Now().Chance().Float(0, 1000);
    ShcAnimal::InitAfterLoad(animal, relativeSize);
}

void ShcJelly::ResetPosition() {
    // Replaces the resting place of the base class by a random place in the water and any
    // rotation. It calls SetPose, because MovePosition does nothing for jellyfish.
    if (animal() && aquarium())
        SetPose(aquarium()->GetRandomPositionAndRotation(approxBounds()).position, World::Now().Chance().Rotation());
}

void ShcJelly::OnFrame() {
    ShcAnimal::OnFrame();
    const IAquariumManager* manager = Single<IAquariumManager>();
    const Ref<Material> skin = material();
    // A paused jellyfish keeps its last glow at night. By day the glow is still set to 0, even
    // while paused.
    if (!skin || !manager || (manager->NightMode() && IsPaused())) return;
    // glowVal_ picks a separate line through the noise, and the game time moves along it. A noise
    // value of 0.2 gives a glow of 0.7.
    const float glow = manager->NightMode() ? Perlin(glowVal_, manager->gameTime() * 0.5f) + 0.5f : 0;
    skin->Set("_GlowColor", Color(glow, glow, glow, 1));
}

} // namespace Shoalcore
