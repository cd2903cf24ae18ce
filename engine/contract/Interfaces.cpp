#include "engine/contract/ConnectorManagerBase.h"
#include "engine/contract/IAnimal.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IAquariumCamera.h"
#include "engine/contract/IAquariumGlass.h"
#include "engine/contract/IAquariumItem.h"
#include "engine/contract/IAquariumManager.h"
#include "engine/contract/IAutoTarget.h"
#include "engine/contract/IBackground3D.h"
#include "engine/contract/IBigFish.h"
#include "engine/contract/IConnectorAquarium.h"
#include "engine/contract/IConnectorBackground3D.h"
#include "engine/contract/IConnectorBase.h"
#include "engine/contract/IConnectorCreature.h"
#include "engine/contract/IConnectorDecoration.h"
#include "engine/contract/IConnectorGravel.h"
#include "engine/contract/IConnectorHabitat.h"
#include "engine/contract/IConnectorSimpleDecorationPt.h"
#include "engine/contract/ICreature.h"
#include "engine/contract/ICreatureEgg.h"
#include "engine/contract/IDecoration.h"
#include "engine/contract/IDiver.h"
#include "engine/contract/IFish.h"
#include "engine/contract/IFishLibrary.h"
#include "engine/contract/IFishMaker.h"
#include "engine/contract/IFoodParticle.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/IHabitat.h"
#include "engine/contract/IItemMaker.h"
#include "engine/contract/IJellySolver.h"
#include "engine/contract/IJellyTank.h"
#include "engine/contract/ILamp.h"
#include "engine/contract/IMiniGame.h"
#include "engine/contract/IMiniGameManager.h"
#include "engine/contract/IScatteredHost.h"
#include "engine/contract/IScatteredSurface.h"
#include "engine/contract/ITankMaker.h"
#include "engine/contract/IWaterSurface.h"
#include "engine/contract/N_FishRagdollBase.h"
#include "engine/contract/N_FishSkinnerBase.h"

namespace Shoalcore {

ConnectorManagerBase::~ConnectorManagerBase() = default;
IAnimal::~IAnimal() = default;
IAquarium::~IAquarium() = default;
IAquariumCamera::~IAquariumCamera() = default;
IAquariumGlass::~IAquariumGlass() = default;
IAquariumItem::~IAquariumItem() = default;
IAquariumManager::~IAquariumManager() = default;
IAutoTarget::~IAutoTarget() = default;
IJellyTank::~IJellyTank() = default;
IBackground3D::~IBackground3D() = default;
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
ICreatureEgg::~ICreatureEgg() = default;
IDecoration::~IDecoration() = default;
IDiver::~IDiver() = default;
IFish::~IFish() = default;
IFishLibrary::~IFishLibrary() = default;
IFishMaker::~IFishMaker() = default;
IFoodParticle::~IFoodParticle() = default;
IGravel::~IGravel() = default;
IHabitat::~IHabitat() = default;
IItemMaker::~IItemMaker() = default;
IJellySolver::~IJellySolver() = default;
ILamp::~ILamp() = default;
ISpot::~ISpot() = default;
IScatteredHost::~IScatteredHost() = default;
IScatteredSurface::~IScatteredSurface() = default;
ITankMaker::~ITankMaker() = default;
IWaterSurface::~IWaterSurface() = default;
N_FishRagdollBase::~N_FishRagdollBase() = default;
N_FishSkinnerBase::~N_FishSkinnerBase() = default;

} // namespace Shoalcore

namespace QVMinGame {

IMiniGame::~IMiniGame() = default;
IConnectorMiniGame::~IConnectorMiniGame() = default;
IMiniGameManager::~IMiniGameManager() = default;

} // namespace QVMinGame
