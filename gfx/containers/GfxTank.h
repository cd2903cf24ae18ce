/*
 * Declares the base of the tanks that show creatures, as a twin that the engine's aquarium asks
 * for its contents and properties. Many answers are neutral defaults, such as null, zero, false or
 * an empty value, so a derived class overrides only what its kind of tank has. The logic's
 * container stays the source for name, size, water and creatures, while the aquarium pointer
 * exists only as long as the scene shows the tank.
 */
#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "gfx/containers/GfxContainer.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/containers/ListSink.h"
#include "gfx/containers/Population.h"

namespace kt7 {

class ILogicContainerWithEquipmentFilter;

// The common part of GfxAquarium and GfxNursery.
class GfxTank : public GfxContainer, public virtual Shoalcore::IConnectorAquarium, public ITankTwin {
public:
    // The entry describes how creatures enter the tank and is passed on to the population. The
    // container is kept as a reference and must outlive this object.
    GfxTank(GfxParameters& parameters, ILogicContainerWithCreatures& container, const CreatureEntry& entry = {});

    Shoalcore::IAquarium* Tank() const { return tank_; } // null while it isn't shown
    // The receiver for changes in the logic's list of creatures. It is a member, so it is valid
    // only as long as this tank.
    IListOfLogicCreaturesCallbacks& Creatures() { return creatures_; }

    // The three gestures return false if the number of fingers doesn't fit or the tank isn't
    // current, and true once they have moved the camera.
    bool Rotate(const IRotateSpecification& specification) override;
    bool Zoom(const IZoomSpecification& specification) override;
    bool Move(const IMoveSpecification& specification) override;
    ILogicCreature* CreatureAt(platform::Vector2 screenPosition) const;

    using ITankTwin::Holds;
    bool Holds(const ILogicCreature& creature) const override;
    void ApplyLight(const Shoalcore::LightData& light) override;

    // Called with the aquarium when the scene has one for this tank, and with null when it is
    // gone.
    void SetConnected(Shoalcore::IAquarium* aquarium) override;
    std::string GivenName() const override;
    platform::Box GetBounds() const override;
    Shoalcore::HoodAndSilicone GetHoodAndSiliconeData() const override { return {}; }
    // Follows the shape that the derived class reports, so overriding IsRound changes this answer
    // too.
    bool IsJellyTank() const override { return IsRound(); }
    const Shoalcore::ScatteredData* DefaultScatteredData() const override { return nullptr; }
    // Empty here, so a tank without decorations begins no loads for them.
    void InitDecorations(Shoalcore::PendingLoads&) override {}
    Shoalcore::IBackground3D* InitBackground3D(Shoalcore::PendingLoads&) override { return nullptr; }
    void InitBackground2D() override {}
    // Reads the logic's list at the time of the call, so the number can differ from that of the
    // creatures already shown.
    int CreatureCountAtCreationTime() const override;
    platform::Routine CreateCreatures(std::vector<Shoalcore::LoadTicket> tickets) override;
    // Reports the scene as finished. An override must call this version too, as the nursery does,
    // or the report is lost.
    void LoadingDidFinish() override { SceneFinished(); }
    void RefreshMode() override;
    bool UsesSpotLights() const override { return false; }
    Shoalcore::SpotLights BuildSpotLightData(int) const override { return {}; }
    std::optional<platform::Color> GetSurroundingItemColor() const override { return {}; }
    std::optional<Shoalcore::RoomPlace> GetRoomData() const override { return {}; }
    bool IsSimulation() const override { return false; }
    bool IsFreshWater() const override;
    bool IsSaltWater() const override;
    float GetWaterMovementRawValue() const override { return 0; }
    Shoalcore::WaterEmitters GetWaterEmitterCount() const override { return {}; }
    Shoalcore::WaterProperties GetWaterPropertiesRawValue() const override { return {}; }
    float WeightedCoralStressBetween0And1() const override { return 0; }
    float WeightedPlantStressBetween0And1() const override { return 0; }
    // False says that nothing has grown. The same holds for the creatures below.
    bool GrowPlantsDiscrete(std::span<Shoalcore::IConnectorDecoration* const>, Shoalcore::PendingLoads&) override {
        return false;
    }
    bool GrowCreaturesDiscrete(std::span<Shoalcore::IConnectorCreature* const>) override { return false; }
    bool SupportsRemoveCreature(const Shoalcore::IConnectorCreature&) const override { return true; }
    // Does nothing, since the logic's list decides which creatures are in the tank.
    void RemoveCreature(Shoalcore::IConnectorCreature&) override {}

    void InvalidateScatteredRootData() override {}
    void SaveBeforeDestructionOfAllGraphics() override {}
    bool UsesDynamicThumbnail() const override { return false; }
    void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) override;

protected:
    platform::Ref<platform::Texture2D> TakePicture(ScreenshotUseCases useCase,
                                                   const std::optional<platform::Rect>& screenRect) override;
    std::string ScreenshotName() const override { return GivenName(); }
    ILogicContainerWithCreatures& Container() const { return container_; }
    bool IsCurrent() const; // the player sees this tank

private:
    // Receives the changes of the logic's list and passes them to the population, but only while
    // an aquarium is connected.
    struct CreatureSink final : ListSink<ILogicCreature> {
        explicit CreatureSink(GfxTank& tank) : Owner(tank) {}
        void OnAdded(ILogicCreature& creature) override;
        void OnRemoved(ILogicCreature& creature) override;
        void OnCleared(const std::vector<ILogicCreature*>& creatures) override;
        GfxTank& Owner;
    };

    ILogicContainerWithCreatures& container_;
    // Not owned. It is set and cleared by SetConnected alone, and other methods check it before
    // they touch the scene.
    Shoalcore::IAquarium* tank_ = nullptr;
    Population population_;
    // Holds a reference to this object, so a copied tank would have a sink that still reports to
    // the old one.
    CreatureSink creatures_{*this};
};

} // namespace kt7
