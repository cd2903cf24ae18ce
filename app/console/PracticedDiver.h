#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace kt7 {

class GameReal;
class GfxHabitat;
class Habitat;
class IUIContext;
class MainMissionTimeBasedHabitat;

// Dives by both sticks towards the nearest thing that the mission seeks, until a window opens. So long a player needs
// who has its hints on the map; or who has none, looks around and remembers what he saw.
class PracticedDiver final : public platform::Component, public CallbackTarget {
public:
    // Tells when something was found, and at the end how long it took.
    static void Dive(GameReal& game, const IUIContext& ui, bool hasHints,
                     const std::function<void(const std::string&)>& say);

    void OnFrame() override;

private:
    // As the diver sees it; cm.
    std::optional<platform::Vector3> Nearest(const GfxHabitat& sea);
    platform::Vector2 WayAround(const GfxHabitat& sea, platform::Vector3 sought, float ahead);
    platform::Vector3 NextToSearch(const GfxHabitat& sea);
    void TellFinds(MainMissionTimeBasedHabitat& mission);
    void Act(MainMissionTimeBasedHabitat& mission, Habitat& sea, const GfxHabitat& twin);

    GameReal* game_ = nullptr;
    const IUIContext* ui_ = nullptr;
    std::function<void(const std::string&)> say_;
    bool hasHints_ = true;
    std::vector<platform::Vector3> seen_; // where, in the world
    std::vector<platform::Vector3> toSearch_;
    int found_ = 0;
    // By the clock of the run
    double seconds_ = 0, nearerAt_ = 0, detourUntil_ = 0, backsUntil_ = 0;
    float distance_ = 0; // cm, when he last came nearer
    int lost_ = 0;       // times, since something was found
    float side_ = 1;     // to which he evades
    platform::Vector3 detour_;
    float photoDistance_ = 45; // cm, from which the fish fills the frame
    bool showsItsTail_ = false;
};

} // namespace kt7
