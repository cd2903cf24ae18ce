/*
 * Answers the engine's questions about the user interface from connection_, with fixed fallbacks
 * while that pointer is null, and lends out creature eggs. GetCreatureEgg moves an egg from
 * eggCache_ to activeEggs_, or instantiates a template if the cache has none; RemoveCreatureEgg
 * clears it and moves it back. FirstEgg and PlaceAllActiveEggs look at the lent eggs alone, so an
 * egg has to be lent before they see it.
 */
#include "engine/connector/ConnectorManagerKT7.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/screen/GameUIModes.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

// Yields 1 or 0, not a true count: the interface tells only whether its windows hide the entire
// screen.
int ConnectorManagerKT7::OpenModalWindowCount() const {
    return connection_ && connection_->UI().WindowsHideEntireScreen().Get() ? 1 : 0;
}

bool ConnectorManagerKT7::Is2DCameraActive() const {
    return connection_ && connection_->UI().GfxDisplayMode().Get() == kt7::GameGfxDisplayModes::TwoD;
}

bool ConnectorManagerKT7::IsNightModeActive() const {
    return connection_ && connection_->UI().LightingMode().Get() == kt7::GameLightingModes::NightMode;
}

Vector3 ConnectorManagerKT7::PointerPosition() const {
    const kt7::OneDownPointerInfo pointer =
        connection_ ? connection_->Input().CurrentOneDownInfo() : kt7::OneDownPointerInfo::Invalid();
    // Callers get a position in any case; this one, far into the negative range, stands for no
    // pointer.
    if (!pointer.IsValid()) return {-10000, -10000, -10000};
    return {pointer.ScreenPosition.x, pointer.ScreenPosition.y, 0};
}

HandleType ConnectorManagerKT7::GetHandleType() const {
    using Modes = kt7::IGfxDecorationGfxSelectionEditMode;
    // Edit modes other than Move and Rotate end up as HandleType::None.
    const Modes mode = connection_ ? connection_->UI().DecorationSelectionEditMode().Get() : Modes::None;
    return mode == Modes::Move ? HandleType::Move : mode == Modes::Rotate ? HandleType::Rotate : HandleType::None;
}

void ConnectorManagerKT7::StartLongOperation(const LongOperation& operation) {
    // Copied before pre() runs, so that finish can still be called if pre() changes or destroys
    // the operation.
    const kt7::Action<> finish = operation.finish;
    operation.pre();
    finish();
}

void ConnectorManagerKT7::PerformScreenshotActionAtFrameEnd(const kt7::Action<>& action) {
    // The action is handed over as a parameter, not captured: the lambda object is gone when this
    // statement ends, while a coroutine keeps its parameters until it finishes.
    StartRoutine([](kt7::Action<> then) -> Routine {
        co_await EndOfFrame();
        then();
    }(action));
}

ICreatureEgg* ConnectorManagerKT7::GetCreatureEgg() {
    Ref<ICreatureEgg> egg;
    while (!egg && !eggCache_.empty()) { // destroyed ones are skipped
        egg = eggCache_.back();
        eggCache_.pop_back();
    }
    if (egg) {
        egg->sceneObject().SetActive(true);
    } else {
        // If the template can't be loaded, the result is null and activeEggs_ stays as it was.
        const SceneObject* pattern = World::Now().Content().Load<SceneObject>("templates/CreatureEgg");
        egg = pattern ? Instantiate(*pattern).Get<ICreatureEgg>() : nullptr;
    }
    if (egg) activeEggs_.push_back(egg);
    return egg;
}

void ConnectorManagerKT7::RemoveCreatureEgg(ICreatureEgg* egg) {
    // The test of egg keeps a null argument from matching an entry whose egg has been destroyed.
    const auto found = std::ranges::find_if(activeEggs_, [&](const auto& active) { return egg && active == egg; });
    if (found == activeEggs_.end()) return; // given back already
    // Must come before erase, which invalidates the iterator.
    eggCache_.push_back(*found);
    activeEggs_.erase(found);
    egg->Clear();
    egg->sceneObject().SetActive(false);
}

void ConnectorManagerKT7::PlaceAllActiveEggs() {
    // Loops over a copy, so that an egg may be lent or given back during PlaceInCurrentTank
    // without breaking the iteration.
    const std::vector<Ref<ICreatureEgg>> eggs = activeEggs_;
    for (const Ref<ICreatureEgg>& egg : eggs)
        if (egg) egg->PlaceInCurrentTank();
}

// Searches in the order in which the eggs were lent, skipping destroyed and empty ones.
std::optional<Vector3> ConnectorManagerKT7::FirstEgg() const {
    for (const Ref<ICreatureEgg>& egg : activeEggs_)
        if (egg && egg->Content()) return egg->sceneObject().Transform().Position();
    return std::nullopt;
}

void ConnectorManagerKT7::AddCreatureEgg(ICreatureEgg& egg) { eggCache_.push_back(&egg); }

void ConnectorManagerKT7::ResetAquariumCamera() {
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (manager && manager->aquariumCamera())
        manager->aquariumCamera()->SetToAutoPosition(CameraPositions::Front, false);
}

kt7::Identifier ConnectorManagerKT7::CreaturePrototypeBuyFishIdentifier() {
    return kt7::Identifier("WhiteCloudMinnow");
}

kt7::Identifier ConnectorManagerKT7::BackgroundPrototypeUnlockBackgroundIdentifier() {
    return kt7::Identifier("colorDarkBlue");
}

kt7::Identifier ConnectorManagerKT7::DecorationPrototypeBuyDecorationIdentifier() {
    return kt7::Identifier("Stones2PackA");
}

} // namespace Shoalcore
