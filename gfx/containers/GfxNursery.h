/*
 * Declares the twin of a nursery, which answers the scene's questions partly with constants, such
 * as the light, and partly from the logic. Showing creatures and handling gestures is left to the
 * base class.
 */
#pragma once

#include "gfx/containers/GfxTank.h"

namespace kt7 {

class ILogicNursery;

// Shows a nursery, a tank in which eggs hatch, in the 3D scene.
class GfxNursery final : public GfxTank, public virtual IGfxNursery {
public:
    GfxNursery(GfxParameters& parameters, ILogicNursery& logicNursery);
    ~GfxNursery() override;

    bool IsNursery() const override { return true; }
    float MaxPlantHeight() const override { return 0; }

    // Hands out the base class's sink, through which changes in the logic's list reach the shown
    // tank.
    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return &Creatures(); }
    ILogicCreature* GetCreature(platform::Vector2 screenPosition) override { return CreatureAt(screenPosition); }
    SimpleMonetaryValueStructBased
    GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                    int32_t additionalSlots) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

    bool IsRound() const override;
    Shoalcore::IGravel* InitGravel(Shoalcore::PendingLoads& loads) override;
    Shoalcore::GlobalLight GetGlobalLightData() const override { return {0.8f, {1, 1, 1, 1}}; }
    void LoadingDidFinish() override;

private:
    // Not owned, so the logic's nursery must outlive this object.
    ILogicNursery& logicNursery_;
    // Both stay null until first requested, and are then kept for later requests.
    std::shared_ptr<I2DThumbnailInfo> thumbnail_, emptyThumbnail_;
};

} // namespace kt7
