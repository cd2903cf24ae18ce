#include "engine/tank/TankModes.h"

#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/tank/Aquarium.h"
#include "platform/base/EnumTable.h"

#include <algorithm>
#include <array>
#include <optional>

namespace Shoalcore {

namespace {

enum class Step {
    Nothing,
    ResetRoomCamera,
    GravelEditOn,
    GravelEditOff,
    HideDecorationsAsAsked,
    HideDecorations,
    ShowDecorations,
    HideCarpets,
    ShowCarpets,
    ComputeCarpets,
    DestroyCarpets,
    UnselectHosts,
    UnselectDecoration,
    UnselectCreature,
    SetDecorationsDown,
    ClearBrains,
    CreateFlow,
    RefreshProbes,
    ShowCreatures,
    HideCreatures,
    HideAllButJellies,
    StopFollowing,
    TakeFoodAway,
};

using Steps = std::array<Step, 5>; // the last ones may be Nothing

struct Leaving {
    Steps steps;
    bool resetsCreatures = false; // creatures may be inside an item that was moved
};

struct Entering {
    Steps steps;
    std::optional<bool> pauses; // whether the simulation pauses; none: no change
    bool plantsMove = false;
};

using enum Step;
using Mode = AquariumMode;

constexpr platform::EnumTable<Mode, Leaving> leaving({
    {Mode::Playing, {}},
    {Mode::Photo, {{ResetRoomCamera}}},
    {Mode::EditGravel, {{GravelEditOff, ShowDecorations, ClearBrains}, true}},
    {Mode::EditBackground, {{}, true}},
    {Mode::EditDecoration, {{UnselectDecoration, SetDecorationsDown, ClearBrains, CreateFlow}, true}},
    {Mode::EditScattered, {{GravelEditOff, UnselectDecoration, UnselectHosts, ClearBrains}}},
    {Mode::EditCreatures, {{UnselectCreature, ShowDecorations, ShowCarpets, ClearBrains}}},
    {Mode::EditSpotlights, {}},
    {Mode::Thumbnail, {}},
    {Mode::ThumbnailRound, {}},
    {Mode::EditScatteredKT7, {{GravelEditOff, UnselectDecoration, UnselectHosts, ClearBrains}}},
});

constexpr platform::EnumTable<Mode, Entering> entering({
    {Mode::Playing, {{DestroyCarpets, ComputeCarpets, RefreshProbes, ShowCreatures}, false, true}},
    {Mode::Photo, {{DestroyCarpets, ComputeCarpets, RefreshProbes, ShowCreatures}, false, true}},
    {Mode::EditGravel, {{DestroyCarpets, GravelEditOn, HideDecorationsAsAsked, HideCreatures, TakeFoodAway}, {}}},
    {Mode::EditBackground, {{HideCreatures}, {}}},
    {Mode::EditDecoration, {{DestroyCarpets, HideCreatures, TakeFoodAway}, {}}},
    {Mode::EditScattered, {{ComputeCarpets, GravelEditOn, HideCreatures, TakeFoodAway}, {}}},
    {Mode::EditCreatures, {{HideDecorations, HideCarpets, ShowCreatures, StopFollowing, TakeFoodAway}, true}},
    {Mode::EditSpotlights, {{ComputeCarpets, RefreshProbes, ShowCreatures}, false, true}},
    {Mode::Thumbnail, {{ComputeCarpets, RefreshProbes, HideCreatures, TakeFoodAway}, {}}},
    {Mode::ThumbnailRound, {{HideAllButJellies, TakeFoodAway}, {}}},
    {Mode::EditScatteredKT7, {{ComputeCarpets, GravelEditOff, HideCreatures, TakeFoodAway}, {}}},
});

void Do(Step step, Aquarium& tank, bool resetCreatures) {
    IAquariumManager* manager = Single<IAquariumManager>();
    IGravel* gravel = tank.gravel();
    switch (step) {
    case Nothing: break;
    case ResetRoomCamera: manager->ResetRoomCamera(); break;
    case GravelEditOn:
    case GravelEditOff:
        if (gravel) gravel->SetEditMode(step == GravelEditOn);
        break;
    case HideDecorationsAsAsked:
        if (manager->connectorManager() && manager->connectorManager()->DecoHidden()) tank.HideDecorations(true);
        break;
    case Step::HideDecorations:
    case ShowDecorations: tank.HideDecorations(step == Step::HideDecorations); break;
    case HideCarpets:
    case ShowCarpets: tank.HideScatteredObjects(step == HideCarpets); break;
    case ComputeCarpets: tank.Carpets().ComputeMost(); break;
    case DestroyCarpets: tank.Carpets().Destroy(); break;
    case UnselectHosts: tank.Carpets().Unselect(); break;
    case UnselectDecoration: tank.SetSelectedDecoration(nullptr); break;
    case UnselectCreature: tank.SetSelectedCreature(nullptr); break;
    case SetDecorationsDown: tank.Contents().SetDecorationsDown(); break;
    case ClearBrains: tank.Contents().ClearCreatureBrains(); break;
    case CreateFlow: tank.CreateFlowSources(); break;
    case Step::RefreshProbes: tank.RefreshReflectionProbes(); break;
    case ShowCreatures: tank.HideCreatures(false, resetCreatures); break;
    case HideAllButJellies: tank.HideCreatures(tank.gfxAquarium() && !tank.gfxAquarium()->IsJellyTank(), false); break;
    // Also stops the camera from following a creature, since that is hidden now.
    case Step::HideCreatures: tank.HideCreatures(true, false); [[fallthrough]];
    case StopFollowing:
        if (IAquariumCamera* camera = manager->aquariumCamera()) camera->SetLookAtTransform(nullptr);
        break;
    case TakeFoodAway: manager->DeactivateAllFood(); break;
    }
}

bool IsThumbnail(AquariumMode mode) { return mode == AquariumMode::Thumbnail || mode == AquariumMode::ThumbnailRound; }

} // namespace

bool TankModes::PlantsMove(AquariumMode mode) { return entering[mode].plantsMove; }

void TankModes::Change(Aquarium& tank, AquariumMode to) {
    const AquariumMode from = tank.mode_;
    IAquariumManager* manager = Single<IAquariumManager>();
    if (to == from || !platform::IsDefined(to) || !manager) return;
    const Leaving& left = leaving[from];
    const Entering& entered = entering[to];
    for (const Step step : left.steps) Do(step, tank, false);
    tank.mode_ = to;
    tank.creaturesNeedPlaces_ |= left.resetsCreatures;
    const bool fromThumbnail = IsThumbnail(from);
    // After a thumbnail, carpets and reflections are still up to date: skips their steps, unless the new mode removes
    // the carpets.
    const bool allStands = fromThumbnail && std::ranges::count(entered.steps, ComputeCarpets) > 0;
    for (const Step step : entered.steps)
        if (!allStands || (step != DestroyCarpets && step != ComputeCarpets && step != Step::RefreshProbes))
            Do(step, tank, tank.creaturesNeedPlaces_);
    if (std::ranges::count(entered.steps, ShowCreatures) > 0) tank.creaturesNeedPlaces_ = false;
    if (entered.pauses && (*entered.pauses || !fromThumbnail)) manager->SetPauseSimulation(*entered.pauses);
    tank.Contents().FreezePlants(!entered.plantsMove);
    if (entered.plantsMove && !PlantsMove(from) && !fromThumbnail) tank.MovePlantsOutOfPenetration();
    if (to == AquariumMode::EditDecoration) tank.RefreshPlantsAfterDecoOrGravelChangedPosition();
    manager->RefreshCameraAfterModeChange();
    manager->SetMirrorDirty();
}

} // namespace Shoalcore
