#include "app/console/PracticedDiver.h"

#include "contracts/gfx/GfxInteractions.h"
#include "contracts/items/CatchCreature.h"
#include "contracts/items/ILogicCreature.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/missions/MissionResults.h"
#include "core/ui/IUIContext.h"
#include "engine/contract/IHabitat.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/game/GfxParameters.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "ui/sticks/VirtualStickActionUI.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace kt7 {

using platform::Vector2, platform::Vector3;

namespace {

constexpr float PhotoDistance = 45; // cm: the fish fills the frame

} // namespace

void PracticedDiver::Dive(GameReal& game, const IUIContext& ui, const std::function<void(const std::string&)>& say) {
    platform::Create("PracticedDiver").Add<PracticedDiver>([&](PracticedDiver& diver) {
        diver.game_ = &game;
        diver.ui_ = &ui;
        diver.say_ = say;
    });
}

std::optional<Vector3> PracticedDiver::Nearest(const GfxHabitat& sea) const {
    const platform::Camera* const eye = sea.Parameters().Scene().ShownCamera();
    if (!sea.Habitat() || !eye) return std::nullopt;
    // The map has x, z and y, each from 0 to 1.
    const Vector3 low = sea.Habitat()->WorldToRelativeMapPosition({}),
                  share = sea.Habitat()->WorldToRelativeMapPosition({1, 1, 1}) - low;
    std::array<Vector3, 32> hints;
    std::optional<Vector3> nearest;
    for (int i = sea.PopulateCurrentHints(hints) - 1; i >= 0; --i) {
        const Vector3 from = (hints[static_cast<size_t>(i)] - low) / share;
        const Vector3 seen = eye->Transform().PointToLocal({from.x, from.z, from.y});
        if (!nearest || seen.Length() < nearest->Length()) nearest = seen;
    }
    return nearest;
}

void PracticedDiver::OnFrame() {
    auto* const mission = dynamic_cast<MainMissionTimeBasedHabitat*>(game_->CurrentMissionOrNull());
    const auto sea = game_->HabitatWorkingOn();
    if (!mission || !sea || ui_->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0) {
        say_(fmt::format("dived for {:.0f} s", seconds_));
        return platform::Destroy(&Owner());
    }
    seconds_ = mission->TimePlayedInSeconds();
    const auto* const twin = dynamic_cast<const GfxHabitat*>(sea->GfxOnlyUseIfReallyNeeded());
    const std::optional<Vector3> sought = twin ? Nearest(*twin) : std::nullopt;
    if (!sought) return;
    const bool photographs = dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(mission);
    const Vector2 turn(std::atan2(sought->x, sought->z), std::atan2(sought->y, std::hypot(sought->x, sought->z)));
    const auto deflection = [](float way) { return std::clamp(2 * way, -1.0f, 1.0f); };
    const float ahead = sought->Length() - (photographs ? PhotoDistance : 0);
    // Who gets no nearer to it for a second has a rock before him: around it, to the other side each time.
    if (seconds_ > checkedAt_ + 1) {
        if (ahead > 30 && ahead > distance_ - 8 && seconds_ > evadesUntil_ + 1) {
            evadesUntil_ = seconds_ + 1.5;
            side_ = -side_;
        }
        checkedAt_ = seconds_;
        distance_ = ahead;
    }
    const float aside = seconds_ < evadesUntil_ ? side_ : 0;
    sea->VirtualStickViewDirection().MoveTo({deflection(turn.x), deflection(turn.y)});
    sea->VirtualStickMove().MoveTo({aside, turn.Length() < 0.8f ? std::clamp(ahead / 20, -1.0f, 1.0f) : 0});
    Act(*mission, *sea, *twin);
}

void PracticedDiver::Act(MainMissionTimeBasedHabitat& mission, Habitat& sea, const GfxHabitat& twin) {
    IGameSessionManagerIUIData& session = ui_->SessionManager()->UIData();
    if (auto* const hunt = dynamic_cast<MainMissionTimeBasedHabitatCatch*>(&mission)) {
        const GfxCatchCreatureState crosshair = session.HabitatCatchMode().State().Get();
        const auto fish = crosshair.CreatureInFocus.lock();
        if (crosshair.CanInvokeCatch && fish && fish->Prototype()->Id() == hunt->RequiredCreaturePrototype()->Id())
            sea.ReportCreatureCaught(GfxCatchCreatureResult{fish.get(), &sea});
    } else if (dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(&mission) && twin.MissionData()) {
        const platform::Rect frame = session.HabitatPhotoMode().LastKnownScreenRectCrosshair();
        if (twin.AnalyzeMissionPhoto(*twin.MissionData(), frame) == HabitatTakePictureRatings::Success)
            for (platform::SceneObject* const root : Owner().Scene().Roots())
                if (const auto* const action = root->GetInChildren<VirtualStickActionUIControl>({}, false))
                    return action->Owner().GetInChildren<platform::Button>({}, false)->Clicked();
    }
}

} // namespace kt7
