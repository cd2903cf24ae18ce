#pragma once

#include "contracts/screen/HudTypes.h"
#include "contracts/screen/TutorialTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/identifiers/Identifier.h"

#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace kt7 {

class GameReal;
class IConnectionToGfxIInteractions;
class IString;
class IUIContext;

// What the functions of a step get: the game, the UI, and data about the step.
struct TutorialPlay {
    GameReal& Game;
    const IUIContext& UI;
    // When the step was shown: the free time warps that were left, and the creatures in the current aquarium.
    int FreeTimeWarps = 0, Creatures = 0;
    double SecondsSinceStep = 0; // since the last step was shown; 0 during a step
    int FramesShown = 0;         // since the step was shown

    // Returns the kind of creature or background that the step asks the player to choose, or None.
    static Identifier WantedKind(TutorialTypes step, const IUIContext& ui);
};

// What the hand demonstrates: to tap the target, or to move it if it is the joystick for looking around or for
// swimming; to tap the water; to paint the ground; to pinch, or to drag with two fingers.
enum class TutorialHands { None, Tap, LookStick, SwimStick, Water, Ground, Pinch, Turn };

// A step of the tutorial: when it is shown, what it says and does. Each function may be null.
struct TutorialStep {
    using Hook = void (*)(const TutorialPlay&);
    using Test = bool (*)(const TutorialPlay&);
    using Texts = std::vector<std::shared_ptr<const IString>> (*)(const TutorialStep&, const TutorialPlay&);
    struct Phrases { // ids of the text in large letters, and of that below it
        const char* Large = nullptr;
        const char* Small = nullptr;
    };
    struct Gesture {
        void (IConnectionToGfxIInteractions::*Start)(const Action<>&) = nullptr;
        void (IConnectionToGfxIInteractions::*Stop)() = nullptr;
    };

    TutorialTypes Type;

    // Conditions for showing the step
    int Level = 1;                                   // the least level of the player
    ILogicSkillTypes Skill = ILogicSkillTypes::None; // replaces Level by the level at which this skill opens
    TutorialTypes After = TutorialTypes::None;       // the step that must be finished before
    // This window must be on top. Not given: no window may be open. ModalWindowTypes::None: any window or none.
    std::optional<ModalWindowTypes> Window = {};
    std::span<const HudTypes> Huds = {}; // one of them must be current; empty: any or none

    TutorialStyles Style = TutorialStyles::InfoMessage;
    TutorialHands Hand = TutorialHands::None;
    bool IsAtTop = false;
    bool IsBeside = false; // a narrow panel in the upper left corner, as the middle of the window is needed
    TutorialInputHandling Input = TutorialInputHandling::AllowTouch();
    Phrases Says = {}, SaysToMouse = {}; // SaysToMouse: if the player uses a mouse

    bool OnDemand = false; // only after a call has enabled it, such as EnableTutorial
    bool ResetsCamera = false;
    int Priority = 300; // of its input object, see IAllowedInputObject

    double SecondsToRead = 0; // finishes by itself after this time; 0: never
    // The step is finished once this window is on top or, for ModalWindowTypes::None, once all windows are closed.
    std::optional<ModalWindowTypes> DoneOnWindow = {};
    std::optional<HudTypes> DoneOnHud = {};
    std::span<const TutorialHighlightTypes> Highlights = {}; // marks that are shown from then on

    Test CanHelp = nullptr;  // the player can do now what the step asks for
    Test IsIdle = nullptr;   // asked before the step is shown; true: there is nothing to do, so it is finished
    Test IsMissed = nullptr; // asked while the step is due; true: it has become pointless, so it is finished
    Hook OnShow = nullptr;
    Test IsDone = nullptr; // asked in each frame while the step is shown
    Hook OnNext = nullptr; // called after its button was pressed, or after SecondsToRead
    Texts Words = nullptr; // returns texts with values in them, which replace Says
    Gesture Tracks = {};   // the gesture to make: done once the player has made it far enough and lifts his fingers

    // Whether the back key does the same as a tap on the target, which is the close button of a window.
    bool IsByBackKey = false;

    bool HasStick() const { return Hand == TutorialHands::LookStick || Hand == TutorialHands::SwimStick; }
    bool HasTarget() const { return Hand == TutorialHands::Tap || HasStick(); }
};

// All steps. If several can be shown, the last one is. Saves list the steps in this order.
std::span<const TutorialStep> TutorialSteps();
const TutorialStep* FindTutorialStep(TutorialTypes type); // null for steps that no longer exist

// Returns the window that finishes a mark (a glowing dot) when the player opens it, or none if other code finishes the
// mark.
std::optional<ModalWindowTypes> WindowOfHighlight(TutorialHighlightTypes type);

} // namespace kt7
