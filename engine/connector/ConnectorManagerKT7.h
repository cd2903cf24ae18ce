/*
 * Joins the engine and the game's interface in one object with three jobs: it answers queries from
 * connection_, lends eggs from a cache, and passes player movements to gestures_. The interface
 * starts and stops the tracking of a gesture; the movement methods in between feed it until its
 * callback fires. The state for these jobs is separate, so an egg or a gesture works without a
 * connection.
 */
#pragma once

#include "contracts/gfx/IConnectionToGfx.h"
#include "engine/connector/GestureTrackers.h"
#include "engine/contract/game/ConnectorManagerBase.h"

#include <optional>
#include <vector>

namespace kt7 {
class IConnectionFromGfx;
}

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Connects the engine to the game's user interface. Before SetConnectionFromGfx is called, it behaves as if no window
// were open and no pointer down.
class ConnectorManagerKT7 : public ConnectorManagerBase, public virtual kt7::IConnectionToGfxIInteractions {
public:
    // The connection isn't owned. It must outlive its use here, or be replaced by a null pointer,
    // which brings back the fallback answers.
    void SetConnectionFromGfx(kt7::IConnectionFromGfx* connection) { connection_ = connection; }
    // Sets the kinds of decorations in the present game. Call it with an empty list when the game ends.
    void SetDecoPrototypes(std::vector<IConnectorSimpleDecorationPt*> prototypes) {
        // This replaces the list, so spans obtained earlier from GetAllDecoPrototypes become
        // invalid.
        prototypes_ = std::move(prototypes);
    }
    // Calls `action` when the present frame has been drawn, so that its picture can be read.
    void PerformScreenshotActionAtFrameEnd(const kt7::Action<>& action);

    int OpenModalWindowCount() const override;
    bool Is2DCameraActive() const override;
    bool IsNightModeActive() const override;
    // This answer and the next four are fixed and don't depend on the connection: no surroundings,
    // no hidden decorations and no brush for gravel.
    bool IsSurroundingVisible() const override { return false; }
    bool DecoHidden() const override { return false; }
    float BrushSizeEditGravel() const override { return 0; }
    float BrushIntensityEditGravel() const override { return 0; }
    bool HasNoBrushMode() const override { return true; }
    // In screen coordinates with z = 0; without a valid pointer, all three coordinates are -10000.
    platform::Vector3 PointerPosition() const override;
    HandleType GetHandleType() const override;
    // A view of prototypes_, valid until the next SetDecoPrototypes. It is empty before the first
    // call.
    std::span<IConnectorSimpleDecorationPt* const> GetAllDecoPrototypes() override { return prototypes_; }
    void StartLongOperation(const LongOperation& operation) override; // runs it at once
    std::vector<uint8_t> SerializeRectAquariumComparatorData(const RectAquariumComparatorData& data) const override;
    // Returns nothing, and logs an error, if the bytes end too early or the number of cells
    // differs from the product of the counts.
    std::optional<RectAquariumComparatorData>
    DeserializeRectAquariumComparatorData(std::span<const uint8_t> bytes) const override;

    // Can return null if the egg template is missing. The caller hands the egg back through
    // RemoveCreatureEgg.
    ICreatureEgg* GetCreatureEgg() override; // reuses the egg that was given back last
    // Null, or an egg that isn't lent at present, is ignored, so giving one back twice does no
    // harm.
    void RemoveCreatureEgg(ICreatureEgg* egg) override;
    std::optional<platform::Vector3> FirstEgg() const; // position of the first egg that holds a creature
    void PlaceAllActiveEggs() override;
    void AddCreatureEgg(ICreatureEgg& egg); // for tests: an egg that GetCreatureEgg can return

    // Has no effect, because rotations reach the tracker through RotatedDecoAxis.
    void ReportDecorationRotated(IConnectorDecoration&) override {}
    // This and the following movement methods count only while their gesture is being tracked; at
    // other times the movement is dropped.
    void MovedDeco(platform::Vector3 delta) override { gestures_.MovedDeco(delta); }
    void RotatedDecoAxis(platform::Vector3 axis) override { gestures_.RotatedDecoAxis(axis); }
    void CamAngleChanged(float degX, float degY) { gestures_.CamAngleChanged(degX, degY); }
    void Zoomed(float distance) { gestures_.Zoomed(distance); }
    void MovedInHabitat(platform::Vector3 amount) override { gestures_.MovedInHabitat(amount); }
    void HabitatRotated(platform::Vector2 degrees) override { gestures_.HabitatRotated(degrees); }
    void ScatteredPlaced() override { gestures_.ScatteredPlaced(); }
    void ScatteredRemoved() override { gestures_.ScatteredRemoved(); }

    using Done = kt7::Action<>;
    // clang-format off
    void StartTrackingMoveDecoration3D(const Done& done) override { gestures_.Start(Gestures::MoveDecoration, done); }
    // Stopping discards both the progress and the callback, without calling it. This holds for
    // each Stop method below, and stopping a gesture that isn't tracked changes nothing.
    void StopTrackingMoveDecoration3D() override { gestures_.Stop(Gestures::MoveDecoration); }
    // Starting again resets the progress and replaces the callback. After the callback has fired
    // once, tracking is over until the next start.
    void StartTrackingRotateDecoration(const Done& done) override { gestures_.Start(Gestures::RotateDecoration, done); }
    void StopTrackingRotateDecoration() override { gestures_.Stop(Gestures::RotateDecoration); }
    // Fed by CamAngleChanged.
    void StartTrackingRotateAquariumOrNurseryInAllDirections(const Done& done) override { gestures_.Start(Gestures::RotateTank, done); }
    void StopTrackingRotateAquariumOrNurseryInAllDirections() override { gestures_.Stop(Gestures::RotateTank); }
    // Fed by Zoomed.
    void StartTrackingZoomAquariumInAllDirections(const Done& done) override { gestures_.Start(Gestures::ZoomTank, done); }
    void StopTrackingZoomAquariumInAllDirections() override { gestures_.Stop(Gestures::ZoomTank); }
    // Fed by HabitatRotated, not by MovedInHabitat, which serves the gesture after this one.
    void StartTrackingRotateInHabitat(const Done& done) override { gestures_.Start(Gestures::RotateInHabitat, done); }
    void StopTrackingRotateInHabitat() override { gestures_.Stop(Gestures::RotateInHabitat); }
    void StartTrackingMoveInHabitat(const Done& done) override { gestures_.Start(Gestures::MoveInHabitat, done); }
    void StopTrackingMoveInHabitat() override { gestures_.Stop(Gestures::MoveInHabitat); }
    void StartTrackingPaintScatteredItems(const Done& done) override { gestures_.Start(Gestures::PaintScattered, done); }
    void StopTrackingPaintScatteredItems() override { gestures_.Stop(Gestures::PaintScattered); }
    // While this is tracked, a removal also sets the count of PaintScattered back to 0.
    void StartTrackingEraseAllScatteredItems(const Done& done) override { gestures_.Start(Gestures::EraseScattered, done); }
    void StopTrackingEraseAllScatteredItems() override { gestures_.Stop(Gestures::EraseScattered); }
    // clang-format on

    void ResetAquariumCamera() override;
    kt7::Identifier CreaturePrototypeBuyFishIdentifier() override;
    int32_t CreaturePrototypeBuyFishCount() override { return 10; }
    kt7::Identifier BackgroundPrototypeUnlockBackgroundIdentifier() override;
    kt7::Identifier DecorationPrototypeBuyDecorationIdentifier() override;

    // Empty, since none of the members is to be filled from content.
    static void Describe(platform::Fields<ConnectorManagerKT7>&) {}

private:
    kt7::IConnectionFromGfx* connection_ = nullptr;
    // The pointers aren't owned; whoever sets the list keeps the prototypes alive.
    std::vector<IConnectorSimpleDecorationPt*> prototypes_;
    std::vector<platform::Ref<ICreatureEgg>> eggCache_; // given back; their scene objects are inactive
    // Lent eggs, oldest first. An egg destroyed meanwhile stays here as an empty Ref, so loops
    // must test each entry.
    std::vector<platform::Ref<ICreatureEgg>> activeEggs_;
    GestureTrackers gestures_;
};

} // namespace Shoalcore
