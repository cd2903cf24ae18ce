/*
 * Turns the water values of the connected game tank into amounts of two kinds of moss and passes
 * them to the tank's OverrideMossData. Refresh reads and scales the values and ends in Apply,
 * which can also run alone to show the stored amounts again. Normally new values show at once, but
 * a large drop of green on the glass starts a fade that lasts over several calls of Refresh.
 */
#include "engine/tank/AutoAlgae.h"

#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/records/MossData.h"
#include "engine/tank/Aquarium.h"
#include "platform/content/Content.h"
#include "platform/maths/Maths.h"

namespace Shoalcore {

using namespace platform;

const MossData* AutoAlgae::GreenMoss() { return World::Now().Content().Find<MossData>("MossA"); }
const MossData* AutoAlgae::CalcMoss() { return World::Now().Content().Find<MossData>("CalcAlgae"); }

void AutoAlgae::Refresh() {
    const IConnectorAquarium* twin = tank_.gfxAquarium();
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (!twin || (!tank_.isSimulated() && !(manager && manager->realTimeSimulation()))) return;
    const WaterProperties water = twin->GetWaterPropertiesRawValue();
    const Amounts wanted{.greenGlass = Clamp01(water.greenGlass) * 0.8f,
                         .greenPlants = Clamp01(water.greenPlants) * 0.8f,
                         .greenWater = Clamp01(water.greenWater) * 0.8f,
                         .greenHard = Clamp01(water.greenHard) * 0.9f,
                         .calcGlass = Clamp01(water.calcGlass) * 0.9f,
                         .calcHard = Clamp01(water.calcHard) * 0.6f};
    tannin_ = water.tannin;
    // From 0.8 to 0.05 fades, from 0.8 to 0.2 jumps.
    if (!fading_ && shown_.greenGlass - wanted.greenGlass > 0.7f) fading_ = true;
    if (fading_) {
        const float former = shown_.greenGlass;
        // Each call closes a tenth of the gap, for all six amounts: 0.8 towards 0 gives 0.72, then
        // 0.648.
        for (float Amounts::*part : {&Amounts::greenGlass, &Amounts::greenPlants, &Amounts::greenWater,
                                     &Amounts::greenHard, &Amounts::calcGlass, &Amounts::calcHard})
            shown_.*part += (wanted.*part - shown_.*part) * 0.1f;
        // Steps shrink with the gap, so this ends the fade once less than about 0.05 is left; the
        // next Refresh takes over the rest.
        if (std::abs(shown_.greenGlass - former) < 0.005f) fading_ = false;
    } else {
        shown_ = wanted;
    }
    Apply();
}

void AutoAlgae::Apply() {
    // The order here is glass, water, hardscape, plants, which differs from that in Amounts.
    const AutoMossDataDefinition moss[] = {
        {GreenMoss(), shown_.greenGlass, shown_.greenWater, shown_.greenHard, shown_.greenPlants},
        {CalcMoss(), shown_.calcGlass, 0, shown_.calcHard, 0}};
    tank_.OverrideMossData(moss, tannin_);
}

} // namespace Shoalcore
