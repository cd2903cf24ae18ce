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

// Plays a habitat mission, to find out how long players need: steers the diver to the nearest thing to find, until a
// window opens or the mission ends.
class PracticedDiver final : public platform::Component, public CallbackTarget {
public:
    // Begins to play the current mission. Without hints, the diver has to search for the fish or garbage. `say` gets
    // the messages about his progress.
    static void Dive(GameReal& game, const IUIContext& ui, bool hasHints,
                     const std::function<void(const std::string&)>& say);

    void OnFrame() override;

private:
    // Returns where the nearest thing to find is, in cm in the camera's frame. Without hints, only things that the
    // diver has seen count; if there are none, returns the next place to search.
    std::optional<platform::Vector3> Nearest(const GfxHabitat& sea);
    platform::Vector2 WayAround(const GfxHabitat& sea, platform::Vector3 sought, float ahead);
    platform::Vector3 NextToSearch(const GfxHabitat& sea);
    void TellFinds(MainMissionTimeBasedHabitat& mission);
    void Act(MainMissionTimeBasedHabitat& mission, Habitat& sea, const GfxHabitat& twin);

    GameReal* game_ = nullptr;
    const IUIContext* ui_ = nullptr;
    std::function<void(const std::string&)> say_;
    bool hasHints_ = true;
    std::vector<platform::Vector3> seen_; // things to find that the diver has seen, in world coordinates
    std::vector<platform::Vector3> toSearch_;
    int found_ = 0;
    // Times in seconds since the mission began: the current time, when the diver last came nearer to his goal, and
    // until when he makes a detour or swims backwards
    double seconds_ = 0, nearerAt_ = 0, detourUntil_ = 0, backsUntil_ = 0;
    float distance_ = 0; // cm that were left to swim when he last came nearer
    int lost_ = 0;       // how often he has got stuck since the last find
    float side_ = 1;     // the side to which he gives way: -1 or 1
    platform::Vector3 detour_;
    float photoDistance_ = 45; // cm; adjusted until the fish fills the frame
    bool showsItsTail_ = false;
};

} // namespace kt7
