#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <functional>
#include <optional>
#include <string>

namespace kt7 {

class GameReal;
class GfxHabitat;
class Habitat;
class IUIContext;
class MainMissionTimeBasedHabitat;

// Dives by both sticks towards the nearest thing that the mission seeks and the map shows, until a window opens. So
// long a player needs who knows the way.
class PracticedDiver final : public platform::Component, public CallbackTarget {
public:
    // Tells at the end how long it took.
    static void Dive(GameReal& game, const IUIContext& ui, const std::function<void(const std::string&)>& say);

    void OnFrame() override;

private:
    std::optional<platform::Vector3> Nearest(const GfxHabitat& sea) const; // as the diver sees it; cm
    void Act(MainMissionTimeBasedHabitat& mission, Habitat& sea, const GfxHabitat& twin);

    GameReal* game_ = nullptr;
    const IUIContext* ui_ = nullptr;
    std::function<void(const std::string&)> say_;
    // By the clock of the run
    double seconds_ = 0, checkedAt_ = 0, evadesUntil_ = 0;
    float distance_ = 0; // cm, when it was checked
    float side_ = 1;     // to which he evades
};

} // namespace kt7
