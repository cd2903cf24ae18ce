/*
 * Paints and erases carpets with the finger in the tank on screen. Each Move() looks up the tank,
 * the pointer and the brush's kind, sets the brush, notes why nothing would grow there, and then
 * places or erases if the finger has gone far enough since the last stroke and enough time has
 * passed. The UI's brush mode decides between placing and erasing. Without a tank, pointer or kind
 * the state of the stroke is reset.
 */
#include "gfx/items/tank/GfxScattered.h"

#include "contracts/furnishings/ILogicScattered.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/items/GestureSpecifications.h"
#include "core/observables/IObservableObject.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/tank/Aquarium.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/items/Conversions.h"
#include "platform/scene/World.h"

namespace kt7 {

namespace {

// Between two strokes, the finger must move this far (in shares of the screen) and this time must pass.
constexpr float LeastStep = 0.025f;
constexpr double LeastSeconds = 0.15;

} // namespace

MultipleWaterTypes GfxScatteredPrototype::SupportedWaterTypes() { return WaterTypes2Gfx(Data().waterType); }

GfxScatteredPrototype* GfxScattered::Kind() const {
    ILogicScatteredPrototype* const kind = logicScattered_.GetPrototype().Get();
    return kind ? dynamic_cast<GfxScatteredPrototype*>(kind->GfxOnlyUseIfReallyNeeded()) : nullptr;
}

// The shown tank may be another one than the brush's, so its twin has to hold logicScattered_
// before a stroke may touch it.
Shoalcore::Aquarium* GfxScattered::Tank() const {
    Shoalcore::IAquarium* const shown = parameters_.Scene().Current();
    const auto* const twin = shown ? dynamic_cast<ITankTwin*>(shown->gfxAquarium()) : nullptr;
    return twin && twin->Holds(logicScattered_) ? dynamic_cast<Shoalcore::Aquarium*>(shown) : nullptr;
}

std::shared_ptr<I2DThumbnailInfo> GfxScattered::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    GfxScatteredPrototype* const kind = Kind();
    return kind ? kind->Get2DThumbnailInfo(useCase) : nullptr;
}

bool GfxScattered::RemoveAll() {
    if (Shoalcore::Aquarium* const tank = Tank()) tank->Carpets().RemoveAll();
    return true;
}

BrushRefusals GfxScattered::RefusalAt(platform::Vector2 finger, Shoalcore::Aquarium& tank,
                                      const Shoalcore::ScatteredData& kind) {
    using enum BrushRefusals;
    platform::Ray ray;
    platform::Vector3 hit;
    // Only the answer of HostAt() counts here; ray and hit aren't read.
    if (tank.Carpets().HostAt(finger, ray, hit)) return None;
    // With justGravel each miss gets this answer, whatever is selected.
    if (kind.justGravel) return GrowsOnGroundOnly;
    return tank.selectedDecoration() ? NothingGrowsThere : None; // None: the finger points past everything
}

bool GfxScattered::Move(const IMoveSpecification& specification) {
    Shoalcore::Aquarium* const tank = Tank();
    const auto* const pointer = specification.AsOnePointerDown();
    const GfxScatteredPrototype* const kind = Kind();
    if (!tank || !pointer || !kind) {
        // Forgets the stroke, so that the next touch isn't measured against this one.
        lastStroke_ = {};
        lastStrokeTime_ = 0;
        refusal_ = BrushRefusals::None;
        if (tank && !pointer) { // the player has lifted the finger
            tank->SetSelectedDecoration(nullptr);
            tank->Carpets().Unselect();
        }
        return false;
    }
    tank->Carpets().Brush() = {&kind->Data(), 5, 1, 1};
    // Only informs callers of Refusal(); the stroke goes on.
    refusal_ = RefusalAt(pointer->ScreenPositionNow, *tank, kind->Data());
    const double now = platform::World::Now().Time().Seconds();
    // Either limit alone holds a stroke back: a step of 0.03 after 0.1 s is too soon, after 0.2 s
    // it counts. Small steps add up, as the distance is taken from the last stroke.
    if ((pointer->RelativePositionNow - lastStroke_).Length() < LeastStep || now - lastStrokeTime_ <= LeastSeconds)
        return true;
    lastStroke_ = pointer->RelativePositionNow;
    lastStrokeTime_ = now;

    using enum IGfxScatteredGfxEditScatteredBrushModes;
    IConnectionFromGfxIUI& ui = parameters_.ConnectionFromGfx()->UI();
    switch (ui.ScatteredBrushMode().Get()) {
    case Set:
        // The limit stops only placing, so the player can still erase.
        if (tank->Carpets().NotTooComplex())
            tank->Carpets().Place(pointer->ScreenPositionNow);
        else
            ui.ShowInformation(IConnectionFromGfxIUIInformationTypes::ScatteredComplexityReached);
        break;
    case Unset: tank->Carpets().Erase(pointer->ScreenPositionNow); break;
    case None: break;
    }
    return true;
}

} // namespace kt7
