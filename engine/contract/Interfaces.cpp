/*
 * Defines the virtual destructors that the engine's interfaces declare without a body. Through
 * them, an object can be deleted by a pointer to its interface and the implementing class is still
 * torn down first. Each definition may exist just once in the program, so it stands here and not
 * in a header that many sources include. A new interface that declares its destructor the same way
 * needs its header and a line here, or linking fails.
 */
#include "engine/contract/animals/IAnimal.h"
#include "engine/contract/animals/IBigFish.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/animals/IFishMaker.h"
#include "engine/contract/animals/IFoodParticle.h"
#include "engine/contract/animals/IJellySolver.h"
#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorBase.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/items/ILamp.h"
#include "engine/contract/items/IScatteredHost.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IAutoTarget.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/IMiniGame.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/contract/tank/IJellyTank.h"
#include "engine/contract/tank/ITankMaker.h"
#include "engine/contract/tank/IWaterSurface.h"

namespace Shoalcore {

ConnectorManagerBase::~ConnectorManagerBase() = default;
// Also destroys dirtHandler and whatever the handler has captured. The implementing class is
// already gone by then, so those captures must not reach back into it while they are destroyed.
IAnimal::~IAnimal() = default;
IAquarium::~IAquarium() = default;
IAquariumCamera::~IAquariumCamera() = default;
IAquariumGlass::~IAquariumGlass() = default;
IAquariumItem::~IAquariumItem() = default;
IAquariumManager::~IAquariumManager() = default;
IAutoTarget::~IAutoTarget() = default;
IJellyTank::~IJellyTank() = default;
IBackground3D::~IBackground3D() = default;
// IBigFish doesn't derive from ICreature, so it needs a virtual destructor of its own for deletion
// through an IBigFish pointer.
IBigFish::~IBigFish() = default;
IConnectorAquarium::~IConnectorAquarium() = default;
IConnectorBackground3D::~IConnectorBackground3D() = default;
IConnectorBase::~IConnectorBase() = default;
IConnectorCreature::~IConnectorCreature() = default;
IConnectorDecoration::~IConnectorDecoration() = default;
IConnectorGravel::~IConnectorGravel() = default;
IConnectorHabitat::~IConnectorHabitat() = default;
IConnectorSimpleDecorationPt::~IConnectorSimpleDecorationPt() = default;
ICreature::~ICreature() = default;
// Leaves the creature that Content returns alone, since the interface holds no data; its fate is
// up to the implementing class.
ICreatureEgg::~ICreatureEgg() = default;
IDecoration::~IDecoration() = default;
IDiver::~IDiver() = default;
// ICreature is a virtual base, so the destructor of the most derived class runs ~ICreature, once
// and after this one, even if several bases share it.
IFish::~IFish() = default;
IFishLibrary::~IFishLibrary() = default;
IFishMaker::~IFishMaker() = default;
IFoodParticle::~IFoodParticle() = default;
IGravel::~IGravel() = default;
IHabitat::~IHabitat() = default;
IItemMaker::~IItemMaker() = default;
IJellySolver::~IJellySolver() = default;
ILamp::~ILamp() = default;
// No header above is named after ISpot; its declaration arrives with one of the others, so check
// for it before removing an include.
ISpot::~ISpot() = default;
IScatteredHost::~IScatteredHost() = default;
IScatteredSurface::~IScatteredSurface() = default;
ITankMaker::~ITankMaker() = default;
IWaterSurface::~IWaterSurface() = default;
N_FishRagdollBase::~N_FishRagdollBase() = default;
N_FishSkinnerBase::~N_FishSkinnerBase() = default;

} // namespace Shoalcore

namespace QVMinGame {

// These interfaces live in a namespace of their own, and their destructors must be defined inside
// it or qualified with its name.
IMiniGame::~IMiniGame() = default;
IConnectorMiniGame::~IConnectorMiniGame() = default;
IMiniGameManager::~IMiniGameManager() = default;

} // namespace QVMinGame
