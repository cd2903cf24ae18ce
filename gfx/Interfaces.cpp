/*
 * Defines the destructors that the interfaces of the graphics layer declare in their headers, so
 * that compilers which place a class's virtual table beside its first such function need to emit
 * it only here, not in each including file.
 */
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/items/IItemSide.h"
#include "gfx/items/ShownItems.h"
#include "gfx/pictures/IPictures.h"

namespace kt7 {

IGfxScene::~IGfxScene() = default;
IItemSide::~IItemSide() = default;
IMapSource::~IMapSource() = default;
IPictures::~IPictures() = default;
ISceneCamera::~ISceneCamera() = default;
ISceneDiver::~ISceneDiver() = default;
ISceneSound::~ISceneSound() = default;
ISceneTank::~ISceneTank() = default;
IShownBackground::~IShownBackground() = default;
IShownCreature::~IShownCreature() = default;
IShownDecoration::~IShownDecoration() = default;
IShownGravel::~IShownGravel() = default;
IShownLight::~IShownLight() = default;
ITankTwin::~ITankTwin() = default;

} // namespace kt7
