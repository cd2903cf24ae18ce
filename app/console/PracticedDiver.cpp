#include "app/console/PracticedDiver.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/creatures/ILogicCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IHabitat.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/game/GfxParameters.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "ui/sticks/VirtualStickActionUI.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace kt7 {

using platform::Vector2, platform::Vector3;

namespace {

constexpr float CatchDistance = 55; // cm; near enough to catch a fish without frightening it
constexpr float SightShare = 0.6f;  // share of the visible range within which a player notices things

float SightOf(const Shoalcore::IHabitat& sea) {
    return sea.lightingParameters().fogStart + sea.lightingParameters().fogDistance;
}

bool Sees(const Shoalcore::IHabitat& sea, const platform::Camera& eye, Vector3 place, float range) {
    const Vector3 there = eye.WorldToViewport(place), self = eye.Transform().Position();
    const float away = Distance(self, place);
    if (there.z <= 0 || away > range || std::abs(there.x - 0.5f) > 0.5f || std::abs(there.y - 0.5f) > 0.5f)
        return false;
    constexpr float Size = 35; // cm; ignores obstacles this near to the thing, which may be the thing itself
    return away < Size ||
           !platform::PhysicsOf(sea.sceneObject())
                .Raycast({self, (place - self) / away}, away - Size,
                         Shoalcore::EngineLayers::Now().fishDecoCollisionLayers, platform::Triggers::Ignore);
}

} // namespace

void PracticedDiver::Dive(GameReal& game, const IUIContext& ui, bool hasHints,
                          const std::function<void(const std::string&)>& say) {
    platform::Create("PracticedDiver").Add<PracticedDiver>([&](PracticedDiver& diver) {
        diver.game_ = &game;
        diver.ui_ = &ui;
        diver.hasHints_ = hasHints;
        diver.say_ = say;
    });
}

std::optional<Vector3> PracticedDiver::Nearest(const GfxHabitat& sea) {
    const platform::Camera* const eye = sea.Parameters().Scene().ShownCamera();
    if (!sea.Habitat() || !eye) return std::nullopt;
    // On the map, positions have the order x, z, y, and each coordinate runs from 0 to 1.
    const Vector3 low = sea.Habitat()->WorldToRelativeMapPosition({}),
                  share = sea.Habitat()->WorldToRelativeMapPosition({1, 1, 1}) - low;
    std::array<Vector3, 32> hints;
    std::vector<Vector3> places;
    for (int i = sea.PopulateCurrentHints(hints) - 1; i >= 0; --i) {
        const Vector3 from = (hints[static_cast<size_t>(i)] - low) / share;
        places.push_back({from.x, from.z, from.y});
    }
    if (!hasHints_) {
        // Keeps only the things that the diver sees now or has seen before. A fish may have swum on, so a thing within
        // 30 cm of a seen place counts as seen.
        const auto knows = [&](Vector3 place) {
            return std::ranges::any_of(seen_, [&](Vector3 then) { return Distance(then, place) < 30; });
        };
        std::erase_if(places, [&](Vector3 place) {
            return !knows(place) && !Sees(*sea.Habitat(), *eye, place, SightShare * SightOf(*sea.Habitat()));
        });
        seen_ = places;
        if (places.empty()) places = {NextToSearch(sea)};
    }
    std::optional<Vector3> nearest;
    for (const Vector3 place : places) {
        const Vector3 seen = eye->Transform().PointToLocal(place);
        if (!nearest || seen.Length() < nearest->Length()) nearest = seen;
    }
    return nearest;
}

// Returns the nearest place of a search grid that the diver hasn't visited yet. After the last one, he begins again.
Vector3 PracticedDiver::NextToSearch(const GfxHabitat& sea) {
    const platform::Box water = sea.Habitat()->bounds();
    const Vector3 self = sea.Parameters().Scene().ShownCamera()->Transform().Position();
    const float height = sea.IsPolluted() ? 0.18f : 0.35f; // share of the water's height; garbage lies on the ground
    const auto away = [&](Vector3 place) { return std::hypot(place.x - self.x, place.z - self.z); };
    std::erase_if(toSearch_, [&](Vector3 place) { return away(place) < 120; });
    if (toSearch_.empty())
        for (const float x : {0.2f, 0.4f, 0.6f, 0.8f})
            for (const float z : {0.2f, 0.4f, 0.6f, 0.8f})
                toSearch_.push_back(water.Min() + Vector3(x, height, z) * water.Size());
    return *std::ranges::min_element(toSearch_, {}, away);
}

void PracticedDiver::TellFinds(MainMissionTimeBasedHabitat& mission) {
    int found = 0;
    if (auto* const hunt = dynamic_cast<MainMissionTimeBasedHabitatCatch*>(&mission))
        found = hunt->CreaturesCaughtCount();
    if (auto* const cleaning = dynamic_cast<MainMissionTimeBasedHabitatClean*>(&mission))
        found = cleaning->GarbageCountCleaned();
    if (found <= std::exchange(found_, found)) return;
    lost_ = 0;
    say_(fmt::format("found {} after {:.0f} s", found, seconds_));
}

// Returns the direction to the goal or around an obstacle, as yaw and pitch in radians relative to the diver's view.
Vector2 PracticedDiver::WayAround(const GfxHabitat& sea, Vector3 sought, float ahead) {
    constexpr float Body = 16, Foresight = 120, SizeOfAThing = 35, SecondsOfADetour = 0.7f, Patience = 3;
    const platform::Transform& self = sea.Parameters().Scene().ShownCamera()->Transform();
    const auto wayTo = [&](Vector3 place) {
        const Vector3 seen = self.PointToLocal(place);
        return Vector2(std::atan2(seen.x, seen.z), std::atan2(seen.y, std::hypot(seen.x, seen.z)));
    };
    const Vector3 goal = self.PointToWorld(sought), way = goal - self.Position();
    const float reach = std::min(std::min(ahead, way.Length() - SizeOfAThing), Foresight);
    if (reach < 15) return wayTo(goal);
    if (seconds_ < detourUntil_) return wayTo(detour_);
    // A diver who hasn't come nearer for some seconds is stuck and needs a larger detour.
    if (ahead < distance_ - 20 || ahead > distance_ + 100) distance_ = ahead, nearerAt_ = seconds_;
    const bool isLost = seconds_ > nearerAt_ + Patience;
    const float yaw = std::atan2(way.x, way.z), pitch = std::atan2(way.y, std::hypot(way.x, way.z));
    float best = -1e9f;
    Vector3 towards = way;
    for (const float up : {0.0f, 0.35f, 0.7f, 1.05f, -0.35f})
        for (const float aside : {0.0f, 0.4f, -0.4f, 0.8f, -0.8f, 1.3f, -1.3f, 1.9f, -1.9f}) {
            const float height = std::clamp(pitch + up, -1.3f, 1.3f);
            const Vector3 tried(std::sin(yaw + aside) * std::cos(height), std::sin(height),
                                std::cos(yaw + aside) * std::cos(height));
            const auto hit =
                platform::PhysicsOf(sea.Habitat()->sceneObject())
                    .SphereCast({self.Position(), tried}, Body, reach,
                                Shoalcore::EngineLayers::Now().fishDecoCollisionLayers, platform::Triggers::Ignore);
            const float turn = std::abs(aside) + std::abs(up), free = hit ? hit->Distance / reach : 1;
            const float worth = 3 * free - turn + (isLost && aside * side_ > 0 ? 1.5f : 0);
            if (worth > best) best = worth, towards = tried;
        }
    detour_ = self.Position() + towards * 1000;
    detourUntil_ = seconds_ + SecondsOfADetour;
    if (isLost) { // first backwards, then over the obstacle; for longer each time
        ++lost_;
        side_ = -side_;
        distance_ = ahead;
        backsUntil_ = seconds_ + 1.5 * lost_;
        detour_.y = self.Position().y + 700;
        nearerAt_ = detourUntil_ = backsUntil_ + 1.5 * lost_;
    }
    return wayTo(detour_);
}

void PracticedDiver::OnFrame() {
    auto* const mission = dynamic_cast<MainMissionTimeBasedHabitat*>(game_->CurrentMissionOrNull());
    const auto sea = game_->HabitatWorkingOn();
    if (!mission || !sea || ui_->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0) {
        say_(fmt::format("dived for {:.0f} s", seconds_));
        return platform::Destroy(&Owner());
    }
    seconds_ = mission->TimePlayedInSeconds();
    TellFinds(*mission);
    const auto* const twin = dynamic_cast<const GfxHabitat*>(sea->GfxOnlyUseIfReallyNeeded());
    const std::optional<Vector3> sought = twin ? Nearest(*twin) : std::nullopt;
    if (!sought) return;
    const auto deflection = [](float way) { return std::clamp(2 * way, -1.0f, 1.0f); };
    const bool photographs = dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(mission),
               catches = dynamic_cast<MainMissionTimeBasedHabitatCatch*>(mission);
    const float ahead = sought->Length() - (photographs ? photoDistance_ : catches ? CatchDistance : 0);
    const Vector2 turn = WayAround(*twin, *sought, ahead);
    sea->VirtualStickViewDirection().MoveTo({deflection(turn.x), deflection(turn.y)});
    if (seconds_ < backsUntil_)
        sea->VirtualStickMove().MoveTo({0.5f * side_, -1});
    else // also sideways, to get around a fish that shows its tail
        sea->VirtualStickMove().MoveTo(
            {showsItsTail_ && ahead < 20 ? side_ : 0, turn.Length() < 0.8f ? std::clamp(ahead / 20, -1.0f, 1.0f) : 0});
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
        const HabitatTakePictureRatings rating = twin.AnalyzeMissionPhoto(*twin.MissionData(), frame);
        const float step = 25 * platform::World::Now().Time().FrameSeconds();
        if (rating == HabitatTakePictureRatings::FishTooSmall) photoDistance_ = std::max(photoDistance_ - step, 10.0f);
        if (rating == HabitatTakePictureRatings::FishPartiallyOutsideScreen) photoDistance_ += step;
        showsItsTail_ = rating == HabitatTakePictureRatings::FishWrongOrientation;
        if (rating == HabitatTakePictureRatings::Success)
            for (platform::SceneObject* const root : Owner().Scene().Roots())
                if (const auto* const action = root->GetInChildren<VirtualStickActionUIControl>({}, false))
                    return action->Owner().GetInChildren<platform::Button>({}, false)->Clicked();
    }
}

} // namespace kt7
