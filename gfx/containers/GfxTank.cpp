/*
 * Connects a tank of the logic with the aquarium that the 3D scene shows for it. SetConnected
 * brings the aquarium and later takes it away; in between, the population is filled from the logic
 * and follows its list through the sink. Gestures, light, pictures and the search for a creature
 * at a screen position go to the one shared scene, so they work only while this tank is the
 * current one.
 */
#include "gfx/containers/GfxTank.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ILogicContainer.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/water/WaterTypes.h"
#include "engine/base/EngineObjects.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/connector/LightData.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/game/GfxParameters.h"
#include "platform/drawing/Texture.h"

namespace kt7 {

using Shoalcore::ConnectorManagerKT7;

namespace {

// Camera movement for a gesture across the whole screen.
constexpr float DegreesSideways = 500, DegreesUp = -250;
constexpr float ZoomDistance = -40;

} // namespace

GfxTank::GfxTank(GfxParameters& parameters, ILogicContainerWithCreatures& container, const CreatureEntry& entry)
    : GfxContainer(parameters), container_(container), population_(parameters, container, entry) {}

// The null check matters: without it, a tank that isn't shown would count as current whenever the
// scene has no current tank either.
bool GfxTank::IsCurrent() const { return tank_ && Parameters().Scene().Current() == tank_; }

void GfxTank::SetConnected(Shoalcore::IAquarium* aquarium) {
    tank_ = aquarium;
    // The shown creatures belong to the aquarium that is gone, so the population drops them before
    // the scene is marked as hidden.
    if (!tank_) population_.Forget();
    SetSceneShown(tank_ != nullptr);
}

std::string GfxTank::GivenName() const { return container_.GivenName(); }

// Returns a box around the origin, given by its half extents. A tank of 100 x 50 x 40 cm gives 50,
// 25 and 20. For a round tank the radius is already half the width, so radius 30 and height 40
// give 30, 20 and 30.
platform::Box GfxTank::GetBounds() const {
    IContainerSize& size = container_.ContainerSize();
    if (const IRectContainerSize* const rect = size.AsRect())
        return {{}, {rect->XInCentimetres() / 2, rect->YInCentimetres() / 2, rect->ZInCentimetres() / 2}};
    if (const IRoundContainerSize* const round = size.AsRound())
        return {{}, {round->RadiusInCentimetres(), round->HeightInCentimetres() / 2, round->RadiusInCentimetres()}};
    // A size of neither shape gives a cube with edges of 1.
    return {{}, {0.5f, 0.5f, 0.5f}};
}

int GfxTank::CreatureCountAtCreationTime() const { return container_.Creatures().Count(); }

platform::Routine GfxTank::CreateCreatures(std::vector<Shoalcore::LoadTicket> tickets) {
    // Dereferences the aquarium, so this must be called only between SetConnected with an aquarium
    // and SetConnected with null.
    return population_.Fill(*tank_, std::move(tickets));
}

void GfxTank::RefreshMode() { Parameters().ConnectionToGfx().ApplyUIMode(); }

bool GfxTank::IsFreshWater() const {
    return IndividualWaterTypesExtensions::IncludesFresh(container_.CurrentWaterType());
}
bool GfxTank::IsSaltWater() const {
    return IndividualWaterTypesExtensions::IncludesSalt(container_.CurrentWaterType());
}

bool GfxTank::Holds(const ILogicCreature& creature) const { return container_.Creatures().Contains(&creature); }

void GfxTank::ApplyLight(const Shoalcore::LightData& light) {
    // The light belongs to the whole scene, so a tank in the background must not change it.
    if (IsCurrent()) Parameters().Scene().SetLight({light.lightIntensity, light.lightColor});
}

void GfxTank::PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) {
    // Takes over the texture and destroys it without storing it, as these tanks use no dynamic
    // thumbnail. The caller must not use it afterwards.
    Shoalcore::DestroyEngineObject(thumbnail.Get());
}

platform::Ref<platform::Texture2D> GfxTank::TakePicture(ScreenshotUseCases, const std::optional<platform::Rect>&) {
    return IsCurrent() ? Parameters().Scene().TakePicture() : nullptr;
}

bool GfxTank::Rotate(const IRotateSpecification& specification) {
    const auto* const fingers = specification.AsTwoPointersDown();
    if (!fingers || !IsCurrent()) return false;
    const platform::Vector2 moved = fingers->RelativePositionCenterNowChangedSinceLastCall;
    // Moving both fingers by a tenth of the screen turns the camera by 50 degrees sideways, or by
    // -25 degrees for the vertical direction.
    const float sideways = moved.x * DegreesSideways, up = moved.y * DegreesUp;
    Parameters().Scene().Turn(sideways, up);
    // Tells the connector the same angles that the scene was turned by, if there is a connector.
    if (auto* const connector = Shoalcore::Single<ConnectorManagerKT7>()) connector->CamAngleChanged(sideways, up);
    return true;
}

bool GfxTank::Zoom(const IZoomSpecification& specification) {
    const auto* const fingers = specification.AsTwoPointersDown();
    if (!fingers || !IsCurrent()) return false;
    // Spreading the fingers by a quarter of the screen gives -10, and pinching them by as much
    // gives 10.
    const float distance = fingers->RelativePositionDistanceNowChangedSinceLastCall * ZoomDistance;
    Parameters().Scene().Zoom(distance);
    if (auto* const connector = Shoalcore::Single<ConnectorManagerKT7>()) connector->Zoomed(distance);
    return true;
}

bool GfxTank::Move(const IMoveSpecification& specification) {
    const auto* const finger = specification.AsOnePointerDown();
    if (!finger || !IsCurrent()) return false;
    Parameters().Scene().Pan(finger->ScreenPositionNowChangedSinceLastCall);
    return true;
}

ILogicCreature* GfxTank::CreatureAt(platform::Vector2 screenPosition) const {
    // Goes from the engine's creature to its twin and from there to the logic's creature. The
    // result is null if nothing is hit or if the twin is not one that shows a creature of the
    // logic.
    const Shoalcore::ICreature* const creature =
        IsCurrent() ? Parameters().Scene().CreatureAt(screenPosition) : nullptr;
    auto* const twin = creature ? dynamic_cast<IShownCreature*>(creature->gfxCreature()) : nullptr;
    return twin ? &twin->LogicCreature() : nullptr;
}

void GfxTank::CreatureSink::OnAdded(ILogicCreature& creature) {
    // While the tank is still loading, the newcomer takes a ticket from the tank's loads.
    // Afterwards it gets an empty one, since there is no loading left to take part in. Without an
    // aquarium nothing is done.
    if (Shoalcore::IAquarium* const tank = Owner.tank_)
        Owner.population_.Enter(*tank, creature,
                                tank->FinishedLoading() ? Shoalcore::LoadTicket() : tank->Loads().Begin());
}
void GfxTank::CreatureSink::OnRemoved(ILogicCreature& creature) {
    if (Owner.tank_) Owner.population_.Leave(creature, false);
}
void GfxTank::CreatureSink::OnCleared(const std::vector<ILogicCreature*>& creatures) {
    if (!Owner.tank_) return;
    // Passes true, unlike the removal of a single creature, so that the population can tell the
    // two cases apart.
    for (ILogicCreature* const creature : creatures) Owner.population_.Leave(*creature, true);
}

} // namespace kt7
