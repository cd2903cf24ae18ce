/*
 * Connects a decoration of the game's logic with its body in a tank, and keeps pose, size, variant
 * and carpets while there is no body. Enter starts a load through Build, and OnLoaded finishes it
 * later: it settles a newly drawn place and returns the ticket that was held meanwhile. The body
 * arrives through SetConnected rather than as a result of Build. Loads are numbered by load_, and
 * EndBody raises the number, so a late result can't touch a newer body. What the player changed
 * lives in the body until WriteBack copies it, so WriteBack has to run before EndBody.
 */
#include "gfx/items/decorations/GfxDecoration.h"

#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/items/GestureSpecifications.h"
#include "core/observables/IObservableObject.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/FreeSight.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/ScatteredSection.h"
#include "gfx/items/Sight.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using Shoalcore::IAquarium;
using Shoalcore::IAquariumItem;
using Shoalcore::IDecoration;
using Shoalcore::LoadTicket;
using Shoalcore::Single;

namespace {

constexpr uint16_t DecorationVersion = 1;
constexpr float PlantInset = 5;         // cm between a new plant and the glass
constexpr int PlacesToTry = 40;         // random places to try until the player sees one of them
constexpr float DegreesPerSecond = 100; // while the player holds a rotation button
// Distance of the buttons around a selected decoration from its middle, in radii of its handle.
constexpr float ButtonsAround = 1.35f;

bool IsFinite(platform::Vector3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

// Null if the tank's counterpart is of another type, so SizeIn has to check the result.
const ITankTwin* TwinOfTank(const IAquarium& tank) { return dynamic_cast<ITankTwin*>(tank.gfxAquarium()); }

// Whether the place is nearer to the viewer than the middle of the tank.
bool IsInFront(const platform::Camera& camera, const IAquarium& tank, platform::Vector3 place) {
    // Height is left out, so a camera that looks down doesn't shift the border. With a view along
    // +z and the middle at z = 0, a place at z = -10 gives a negative product and is in front, one
    // at z = 10 isn't.
    const platform::Vector3 view = camera.Transform().Forward(), away = place - tank.GetShadowAreaBounds().Center;
    return away.x * view.x + away.z * view.z <= 0;
}

// Chooses a random place on the ground, if possible one in the front half of the tank that the player sees and that no
// button covers.
platform::Vector3 DrawPlace(const IAquarium& tank, const platform::Camera* camera, float inset) {
    // There are three grades: a place whose middle and both sides are seen wins at once, then the
    // first one whose middle is seen, then simply the last one drawn.
    platform::Vector3 place;
    std::optional<platform::Vector3> secondBest;
    for (int i = 0; i < PlacesToTry; ++i) {
        place = tank.GetRandomPosition(inset);
        // Lifts the middle by the inset, so that a body with this radius rests on the ground
        // instead of reaching into it.
        place.y = tank.BottomY() + inset;
        // Without a camera no place is better than another, so the first one is taken.
        if (!camera) return place;
        const auto isSeen = [&](platform::Vector3 aside) { return Shoalcore::IsFreelySeen(*camera, place + aside); };
        if (!IsInFront(*camera, tank, place) || !isSeen({})) continue;
        // The sides are tested along the camera's right axis, since a button could cover one of
        // them while the middle is free.
        const platform::Vector3 half = camera->Transform().Right() * inset;
        if (isSeen(half) && isSeen(-half)) return place;
        if (!secondBest) secondBest = place;
    }
    return secondBest.value_or(place);
}

} // namespace

// variant_ reads kind_, so kind_ has to stay declared before it in the class. Without saved data
// place_ remains None, and the first Enter draws a place.
GfxDecoration::GfxDecoration(GfxParameters& parameters, ILogicDecoration& logicDecoration,
                             std::span<const uint8_t> data, std::span<const uint8_t> variantData)
    : parameters_(parameters),
      logicDecoration_(logicDecoration),
      kind_(dynamic_cast<GfxDecorationPrototype*>(logicDecoration.Prototype()->GfxOnlyUseIfReallyNeeded())),
      variant_(kind_ ? kind_->Variants() : VariantRange(), variantData, Bind<&GfxDecoration::ShowVariant>(this)) {
    if (data.empty()) return;
    ReadTwinBytes(data, [this](ValueReader& reader) {
        // The order of the reads has to match that of the writes in GetGfxData: version, position,
        // angles, carpets.
        reader.ReadUShortOrThrow(); // there has been only one version
        const platform::Vector3 position = reader.ReadVector3OrThrow();
        const platform::Vector3 angles = reader.ReadVector3OrThrow();
        // GetGfxData writes a default pose for a decoration without a place, so a default position
        // means that there is none. Unusable numbers are treated alike, and the next Enter draws a
        // new place.
        if (IsFinite(position) && IsFinite(angles) && position != platform::Vector3()) {
            pose_ = {position, angles};
            place_ = Places::Taken;
        }
        const IGfxGameCreationUseCases useCase = logicDecoration_.UseCase();
        // The carpets come last in the data, so they can be left unread without disturbing
        // anything else.
        if (!IGfxGameExtensions::IsAquascapeMission(useCase) && !IGfxGameExtensions::IsAquascapeMissionTarget(useCase))
            scattered_ = ReadScattered(reader);
    });
}

// Leave also ends the observation of the size and cuts the body's link to this object, neither of
// which may outlive it.
GfxDecoration::~GfxDecoration() { Leave(); }

Bytes GfxDecoration::GetGfxData() {
    WriteBack();
    return WriteTwinBytes([this](ValueWriter& writer) {
        // A place that is still Wanted isn't saved. If the game ends during the first load, the
        // next Enter after the restart draws another one.
        const Pose saved = HasPlace() ? pose_ : Pose();
        writer.WriteUShortOrThrow(DecorationVersion);
        writer.WriteVector3OrThrow(saved.Position);
        writer.WriteVector3OrThrow(saved.Angles);
        WriteScattered(writer, scattered_);
    });
}

// Does nothing until the place is Taken and the body has loaded, so pose_ and scattered_ keep
// their last good values while a load runs.
void GfxDecoration::WriteBack() {
    if (!HasPlace() || !body_ || !body_->isLoaded()) return;
    pose_ = {body_->Position(), body_->Rotation().Euler()};
    scattered_ = CollectScattered(*body_, scattered_);
}

bool GfxDecoration::IsIn(const IAquarium& tank) const { return body_ && tank_.Get() == &tank; }

// Maps the share from 0 to 1 onto the kind's range: with 4 to 20 cm, a share of 0.25 gives 4 + 16
// * 0.25 = 8 cm. An unknown kind gives 0.
float GfxDecoration::SizeInCentimetres() const {
    if (!kind_) return 0;
    const FloatRange& range = kind_->SizeRange();
    return range.Min() + range.Difference() * std::clamp(logicDecoration_.VirtualSizeBetween0And1().Get(), 0.0f, 1.0f);
}

// Only plants are cut to the tank's limit: a plant of 60 cm becomes 45 cm where 45 is the maximum.
// A limit of 0 or less counts as none. The size in the logic stays as it is, so a higher tank
// shows the plant in full again.
float GfxDecoration::SizeIn(const IAquarium& tank) const {
    const ITankTwin* const twin = kind_ && kind_->IsPlant() ? TwinOfTank(tank) : nullptr;
    return twin && twin->MaxPlantHeight() > 0 ? std::min(SizeInCentimetres(), twin->MaxPlantHeight())
                                              : SizeInCentimetres();
}

// Chooses a random rotation and place, if possible one that the player sees. Plants begin at the top of the tank:
// TakePlace puts them onto the ground when they have loaded.
GfxDecoration::Pose GfxDecoration::DrawPose(const IAquarium& tank) const {
    // Needs a known kind; Enter checks kind_ before it calls this.
    platform::Random& chance = platform::World::Now().Chance();
    const platform::Camera* const camera = parameters_.Scene().ShownCamera();
    // Other kinds keep half their size as distance, so a rock of 20 cm gets 10 cm.
    const float inset = kind_->IsPlant() ? PlantInset : SizeIn(tank) / 2;
    Pose pose;
    const Shoalcore::DecorationMetaData& data = kind_->MetaData();
    // A negative opensAt means that the kind has no entrance to show. With 180, the angle lies
    // between 165 and 195 degrees.
    if (data.opensAt >= 0)
        pose.Angles.y = data.opensAt + chance.Float(-15, 15); // turns the entrance of a cave to the viewer
    else
        pose.Angles = data.placeUpright ? platform::Vector3(0, chance.Float(0, 360), 0) : chance.Rotation().Euler();
    pose.Position = DrawPlace(tank, camera, inset);
    if (kind_->IsPlant()) pose.Position.y = tank.TopY();
    return pose;
}

// Leaving first makes it possible to enter again or to change tanks: the old body's pose is
// written back before the new body is built from it.
EnterResults GfxDecoration::Enter(IAquarium& tank, LoadTicket ticket) {
    Leave();
    if (!kind_) return EnterResults::Refused;
    // Only None draws a place. One that is still Wanted from an unfinished load keeps its drawn
    // pose and is settled after the next load.
    if (place_ == Places::None) {
        pose_ = DrawPose(tank);
        place_ = Places::Wanted;
    }
    // The ticket is stored before Build, because OnLoaded is what returns it, and a load that
    // ended inside CreateDecoration would get there at once.
    ticket_ = std::move(ticket);
    if (!Build(tank, Loads::Body, true)) {
        ticket_.Done();
        return EnterResults::Refused;
    }
    Follow();
    return EnterResults::Entered;
}

bool GfxDecoration::Build(IAquarium& tank, Loads what, bool withCarpets) {
    auto* const maker = Single<Shoalcore::IItemMaker>();
    if (!maker) return false;
    Shoalcore::NewDecoration wanted;
    wanted.identifier = kind_->Identifier().Id();
    wanted.seed = variant_.Seed();
    // Remembers the size of this load, with which OnLoaded compares the size wanted by then.
    wanted.size = builtSize_ = SizeIn(tank);
    wanted.position = pose_.Position;
    wanted.rotation = platform::FromEuler(pose_.Angles);
    wanted.aquarium = &tank;
    wanted.scattered = withCarpets && !scattered_.empty() ? &scattered_ : nullptr;
    wanted.gfxDecoration = this;
    // All state is set before CreateDecoration, so that OnLoaded finds it even if it is called
    // from within.
    tank_ = &tank;
    loads_ = what;
    const int load = ++load_;
    const bool isMade = maker->CreateDecoration(
        wanted, LoadTicket(Fn(this, [this, load](IAquariumItem* item) { OnLoaded(load, item); })));
    // If load_ has moved on meanwhile, loads_ belongs to another load and has to stay.
    if (!isMade && load == load_) loads_ = Loads::Nothing;
    return isMade;
}

void GfxDecoration::OnLoaded(int load, IAquariumItem* item) {
    if (load != load_) return; // the result of a load that was cancelled
    // Cleared first, because ShowVariant refuses to work while loads_ is set and the Build below
    // sets it anew.
    const Loads loaded = std::exchange(loads_, Loads::Nothing);
    // An item alone isn't enough: the body must also be connected, and its own load must have
    // succeeded.
    const bool isSound = item && body_ && body_->isLoaded() && !body_->LoadFailed();
    if (isSound && tank_) {
        body_->ApplyMossSettings();
        if (SizeIn(*tank_) != builtSize_) OnSizeChanged(); // the player has resized it while it loaded
        // place_ becomes Taken before TakePlace runs, since the WriteBack at its end skips a
        // decoration without a place. A saved place isn't settled again, so the decoration stays
        // where the player put it.
        if (std::exchange(place_, Places::Taken) == Places::Wanted) TakePlace(*tank_);
        if (std::exchange(selectWhenLoaded_, false) && IsStillSelected()) tank_->SetSelectedDecoration(body_);
    } else if (loaded == Loads::OtherVariant && tank_) {
        // Goes back to the former variant. It is loaded as Body and not as OtherVariant, so a
        // second failure doesn't start yet another attempt.
        variant_.SetSeed(formerSeed_);
        EndBody();
        Build(*tank_, Loads::Body, false);
        return;
    }
    if (!tank_) EndBody(); // the player has left the tank while it loaded
    ticket_.Done(item);
}

// Whether the decoration is still selected in the UI. The player may have selected another one while it loaded.
bool GfxDecoration::IsStillSelected() const {
    // If the selected decoration no longer exists, lock gives null, which never equals the address
    // of this one.
    IConnectionFromGfx* const game = parameters_.ConnectionFromGfx();
    return game && game->UI().SelectedDecoration().Get().lock().get() == &logicDecoration_;
}

void GfxDecoration::TakePlace(const IAquarium& tank) {
    // Without a camera every place counts as seen.
    const auto isSeen = [camera = parameters_.Scene().ShownCamera()](platform::Vector3 place) {
        return !camera || Shoalcore::IsFreelySeen(*camera, place);
    };
    // Plants have to come down from the top of the tank before they can root. Bubbles get neither
    // treatment and stay at the place drawn.
    if (kind_->IsPlant()) {
        body_->WaitAboveGround(isSeen);
        body_->PlaceRoots();
    } else if (!kind_->IsBubble()) {
        const bool isHeld = tank.Mode() == Shoalcore::AquariumMode::EditDecoration;
        // While the player edits decorations, the body waits above the ground for him; otherwise
        // it sinks.
        const bool isFree = isHeld ? body_->WaitAboveGround(isSeen) : body_->LetSink();
        IConnectionFromGfx* const game = parameters_.ConnectionFromGfx();
        if (!isFree && game && IGfxGameExtensions::IsStandard(logicDecoration_.UseCase()))
            game->UI().ShowInformation(IConnectionFromGfxIUIInformationTypes::GroundIsFull);
    }
    // Replaces the drawn pose, which for a plant was at the top of the tank, by the one the body
    // has now.
    WriteBack();
}

// Builds a second body that this object doesn't keep: body_ and tank_ stay unchanged, so Leave,
// WriteBack and resizing don't reach it. It needs a pose, so it returns null while place_ is None.
// A plant isn't cut to the tank's height here.
IDecoration* GfxDecoration::EnterAsMarker(IAquarium& tank, LoadTicket ticket) {
    auto* const maker = kind_ && place_ != Places::None ? Single<Shoalcore::IItemMaker>() : nullptr;
    if (!maker) return nullptr;
    Shoalcore::NewDecoration wanted;
    wanted.identifier = kind_->Identifier().Id();
    wanted.seed = variant_.Seed();
    wanted.size = SizeInCentimetres();
    wanted.position = pose_.Position;
    wanted.rotation = platform::FromEuler(pose_.Angles);
    wanted.aquarium = &tank;
    return maker->CreateDecoration(wanted, std::move(ticket));
}

// The order matters: WriteBack needs the body, and EndBody needs tank_ to take the body out of the
// tank's list. Calling it again is harmless, as without a body the first steps find nothing to do.
void GfxDecoration::Leave() {
    StopFollowing();
    WriteBack();
    EndBody();
    tank_ = nullptr;
    ticket_.Done();
}

void GfxDecoration::EndBody() {
    // Cancels a running load: if number 3 is under way, load_ becomes 4 and OnLoaded(3) returns at
    // once.
    ++load_;
    loads_ = Loads::Nothing;
    // body_ is emptied before the removal, so that nothing called during it finds a body that is
    // about to go.
    const platform::Ref<IDecoration> body = std::exchange(body_, nullptr);
    if (!body) return;
    body->SetGfxDecoration(nullptr);
    const auto inTank = tank_ ? tank_->decorations() : std::span<IDecoration* const>();
    if (std::ranges::find(inTank, body.Get()) != inTank.end())
        tank_->RemoveDecoration(*body);
    else // not yet in the tank's list
        Shoalcore::DestroyEngineObject(&body->sceneObject());
}

// Replaces the body by that of the new variant, without carpets. Returns false if the decoration is still loading or
// the new body can't be created.
bool GfxDecoration::ShowVariant(int32_t formerSeed) {
    if (loads_ != Loads::Nothing) return false;
    if (!body_ || !tank_) return true; // nothing is shown now; the next Enter uses the new variant
    selectWhenLoaded_ = tank_->selectedDecoration() == body_.Get();
    // The new body starts from the pose written here. The carpets are cleared only afterwards,
    // since WriteBack would collect them from the old body again.
    WriteBack();
    EndBody();
    scattered_.clear();
    formerSeed_ = formerSeed;
    ticket_ = tank_->Loads().Begin(); // meanwhile, the tank holds what lies on the decoration
    if (Build(*tank_, Loads::OtherVariant, false)) return true;
    ticket_.Done();
    return false;
}

// Removes the decoration's carpets. If it is the player's own, also forgets its place, which needn't suit the new tank.
void GfxDecoration::PrepareForAddTo(IGfxContainer&) {
    RemoveCarpets();
    if (IGfxGameExtensions::IsStandard(logicDecoration_.UseCase())) place_ = Places::None;
}
// Removes the carpets and forgets the place, since the player has to find the right one himself.
void GfxDecoration::PrepareForAddToAquascapeMission(IGfxAquarium&) {
    RemoveCarpets();
    place_ = Places::None;
}

// Clears both copies. If the body kept its carpets, the next WriteBack would bring them back into
// scattered_.
void GfxDecoration::RemoveCarpets() {
    scattered_.clear();
    if (!body_) return;
    body_->DestroyScatteredSurfaces();
    body_->RemoveAllScatteredSpheres();
}

void GfxDecoration::Follow() {
    StopFollowing(); // so that nothing is observed twice
    logicDecoration_.VirtualSizeBetween0And1().Listen(Bind<&GfxDecoration::OnSizeChanged>(this), false);
}

// Also called when nothing is observed, for example by the Leave at the start of the first Enter.
void GfxDecoration::StopFollowing() {
    logicDecoration_.VirtualSizeBetween0And1().Unlisten(Bind<&GfxDecoration::OnSizeChanged>(this));
}

// Without a body nothing is lost, as the next Build asks for the size again.
void GfxDecoration::OnSizeChanged() {
    if (body_ && tank_) body_->Resize(SizeIn(*tank_));
}

std::shared_ptr<I2DThumbnailInfo> GfxDecoration::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    return logicDecoration_.Prototype()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(
        Get2DThumbnailInfoUseCases::Standard, &variant_);
}

bool GfxDecoration::IsLocked() const { return logicDecoration_.LockState().Get() == LockStates::Locked; }

ScreenPosition GfxDecoration::GetScreenPosition() {
    const auto* const manager = tank_ && place_ != Places::None ? Single<Shoalcore::IAquariumManager>() : nullptr;
    const Shoalcore::IAquariumCamera* const view = manager ? manager->aquariumCamera() : nullptr;
    const platform::Camera* const camera = view ? view->myCamera() : nullptr;
    if (!camera) return ScreenPosition::OutsideScreen();
    // While the body loads, the stored pose stands in for it.
    const platform::Vector3 center = body_ && body_->isLoaded() ? body_->Position() : pose_.Position;
    const float handle = parameters_.Scene().HandleRadius();
    // Goes up and right from the middle, as seen by the camera. A handle radius of 10 gives 13.5
    // each way, so a square with sides of 27. Without a handle, half the decoration's size serves
    // as radius.
    const platform::Vector3 half = (view->myTransform().Up() + view->myTransform().Right()) *
                                   ((handle > 0 ? handle : SizeIn(*tank_) / 2) * ButtonsAround);
    const platform::Vector3 low = camera->WorldToScreen(center - half), high = camera->WorldToScreen(center + half);
    return ScreenPosition({low.x, low.y, high.x - low.x, high.y - low.y});
}

// Gives the outline of the body itself, and falls back to the square around its middle if the
// body, the camera or the outline is missing.
ScreenPosition GfxDecoration::GetScreenBounds() {
    const auto* const manager = body_ && body_->isLoaded() ? Single<Shoalcore::IAquariumManager>() : nullptr;
    const Shoalcore::IAquariumCamera* const view = manager ? manager->aquariumCamera() : nullptr;
    const platform::Camera* const camera = view ? view->myCamera() : nullptr;
    const auto bounds = camera ? BoundsOnScreen({&body_->sceneObject()}, *camera) : std::nullopt;
    return bounds ? ScreenPosition(*bounds) : GetScreenPosition();
}

bool GfxDecoration::Rotate(const IRotateSpecification& specification) {
    const auto* const held = specification.AsContinuouslyCalled();
    if (!body_ || !held) return false;
    using Axes = RotateSpecificationContinuouslyCalledAxes;
    // Scaled by the time since the last call, so the speed doesn't depend on the frame rate: 0.02
    // s give 2 degrees.
    const float angle = held->SecondsSinceLastCall * DegreesPerSecond;
    platform::Vector3 turn;
    switch (held->Axis) {
    case Axes::X: turn.x = angle; break;
    case Axes::Y: turn.y = angle; break;
    case Axes::Z: turn.z = angle; break;
    case Axes::Any: return false;
    }
    // The turn stands on the left, so it goes around fixed axes and not around those of the
    // already tilted body. pose_ learns of it at the next WriteBack.
    body_->SetRotation(platform::FromEuler(turn) * body_->Rotation());
    return true;
}

} // namespace kt7
