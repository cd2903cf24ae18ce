/*
 * Implements the parts of the stage's scene manager and item makers that need more than a stored
 * value. The makers create simple boxes, balls and flat shapes and, where the caller passes a
 * connector, mostly link it with the new object in both directions. Item makers then pass on the
 * load ticket, so that the caller can learn of the finished load. The manager keeps the clock and
 * the pause, both of which depend on the current tank.
 */
#include "support/engine/StageManager.h"

#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/scene/Single.h"
#include "platform/scene/World.h"
#include "support/engine/BallFish.h"
#include "support/engine/BlockItems.h"
#include "support/engine/WaterBox.h"

namespace tests {

using namespace Shoalcore;

platform::Box StageCamera::WaterInSight() const {
    return Shoalcore::Single<IAquariumManager>()->currentAquarium()->bounds();
}

// Creates the dummy on the first call and keeps it in Dummy, so later calls return the same tank.
// A tank maker in the world is preferred; without one, a plain WaterBox is used.
IAquarium& StageManager::dummyAquarium() {
    if (!Dummy) {
        ITankMaker* maker = platform::World::Now().Single<ITankMaker>();
        Dummy = maker ? &maker->CreateAsDummy() : &WaterBox::Create();
    }
    return *Dummy;
}

// Only the tank that is current at this moment is told. One assigned to Current later does not
// learn of an earlier pause from here.
void StageManager::SetPauseSimulation(bool pause) {
    paused_ = pause;
    if (Current) Current->Pause(pause);
}

// Eaten food stays in the map but is reported as null, just like a creature without an entry.
IFoodParticle* StageManager::GetFoodParticle(const ICreature& creature) const {
    const auto found = Food.find(&creature);
    return found == Food.end() || found->second->Eaten ? nullptr : found->second;
}

IWaterSurface* StageManager::CreateWaterSurface(IAquarium& aquarium) { return &CalmSurface::Create(aquarium); }

void StageManager::OnFrame() {
    // The clock stands still while paused or without a current tank.
    if (Current && !paused_) GameTime += platform::World::Now().Time().FrameSeconds();
}

IFish* StageFishMaker::CreateFish(FishData& species, const FishGeneratorConfig&, float sizeInCm,
                                  int32_t phenotypeSeed) {
    BallFish& ball = BallFish::Create(sizeInCm, nullptr, phenotypeSeed);
    ball.Species = &species;
    return &ball;
}

IAquarium& StageTankMaker::CreateTank(IConnectorAquarium& connector) {
    const platform::Box bounds = connector.GetBounds();
    WaterBox& tank = WaterBox::Create(bounds.Size(), bounds.Center);
    tank.SetGfxAquarium(&connector);
    connector.SetConnected(&tank);
    return tank;
}

IAquarium& StageTankMaker::CreateHabitat(IConnectorHabitat&) {
    WaterBox& tank = WaterBox::Create({400, 100, 400});
    tank.TankKind = AquariumKind::Habitat;
    return tank;
}

IAquarium& StageTankMaker::CreateAsDummy() { return WaterBox::Create(); }

IDecoration* StageItemMaker::CreateDecoration(const NewDecoration& wanted, LoadTicket ticket) {
    BlockDecoration& block = BlockDecoration::Create(wanted.size);
    block.Id = wanted.identifier;
    block.FindsPlace = FindsPlaces;
    if (wanted.gfxDecoration) {
        block.SetGfxDecoration(wanted.gfxDecoration);
        wanted.gfxDecoration->SetConnected(&block);
    }
    // Late is read at creation, so changing it later leaves existing items as they are.
    if (Late) block.LoadForEver();
    block.AddLoadFinishedData(std::move(ticket), wanted.position, wanted.rotation, wanted.aquarium);
    return &block;
}

IGravel* StageItemMaker::CreateGravel(IAquarium& aquarium, const NewGravel&, LoadTicket ticket) {
    FlatGravel& gravel = FlatGravel::Create(aquarium);
    if (Late) gravel.LoadForEver();
    gravel.AddLoadFinishedData(std::move(ticket), {}, {}, &aquarium);
    return &gravel;
}

IBackground3D* StageItemMaker::CreateBackground3D(IAquarium& aquarium, const NewBackground3D& wanted,
                                                  LoadTicket ticket) {
    FlatWall& wall = FlatWall::Create(aquarium);
    if (wanted.connector) {
        wall.SetGfxBackground(wanted.connector);
        wanted.connector->SetConnected(&wall);
    }
    if (Late) wall.LoadForEver();
    wall.AddLoadFinishedData(std::move(ticket), {}, {}, &aquarium);
    return &wall;
}

} // namespace tests
