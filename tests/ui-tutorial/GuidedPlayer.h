#pragma once

#include "support/ui/WindowedCareer.h"

#include "contracts/screen/TutorialTypes.h"

namespace kt7 {

class ITutorialManager;

// Plays as a new player who does only what the tutorial shows him.
class GuidedPlayer {
public:
    explicit GuidedPlayer(tests::WindowedCareer& career, bool usesMouse = false)
        : career_(career), usesMouse_(usesMouse) {}

    ITutorialManager& Tutorial() const;
    TutorialTypes Shown() const;
    platform::Vector2 Middle() const; // of the screen
    platform::Vector2 Target() const; // of the step that is shown; throws if there is none

    void Follow();                     // does what is shown now
    void FollowTo(TutorialTypes step); // throws if it never comes

private:
    void Press(platform::Vector2 place);

    tests::WindowedCareer& career_;
    const bool usesMouse_;
};

} // namespace kt7
