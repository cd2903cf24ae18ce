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

// What the functions of a step work with.
struct TutorialPlay {
    GameReal& Game;
    const IUIContext& UI;
    int FreeTimeWarps = 0, Creatures = 0; // when the step was shown; in his tank
    double SecondsSinceStep = 0;          // 0 while one is shown
    int FramesShown = 0;                  // of the step

    // What the step asks the player to choose.
    static Identifier WantedKind(TutorialTypes step, const IUIContext& ui);
};

// Show what to do: tap the target, or push it as a stick; tap the water; paint the ground; pinch, or push with two
// fingers.
enum class TutorialHands { None, Tap, Stick, Water, Ground, Pinch, Turn };

// One step: when it comes, what it says and does. Each function may be missing.
struct TutorialStep {
    using Hook = void (*)(const TutorialPlay&);
    using Test = bool (*)(const TutorialPlay&);
    using Texts = std::vector<std::shared_ptr<const IString>> (*)(const TutorialStep&, const TutorialPlay&);
    struct Phrases { // the line in large letters, and that below it
        const char* Large = nullptr;
        const char* Small = nullptr;
    };
    struct Gesture {
        void (IConnectionToGfxIInteractions::*Start)(const Action<>&) = nullptr;
        void (IConnectionToGfxIInteractions::*Stop)() = nullptr;
    };

    TutorialTypes Type;

    // When
    int Level = 1;                                   // of the player
    ILogicSkillTypes Skill = ILogicSkillTypes::None; // or that at which this opens
    TutorialTypes After = TutorialTypes::None;       // is finished
    std::optional<ModalWindowTypes> Window = {};     // is on top. Not given: no window is open. None: any may be
    std::span<const HudTypes> Huds = {};             // one of them is there; empty: any, or none

    // What is shown
    TutorialStyles Style = TutorialStyles::InfoMessage;
    TutorialHands Hand = TutorialHands::None;
    bool IsAtTop = false;
    bool IsBeside = false; // narrow, in the upper left corner: the middle of the window has much to show
    TutorialInputHandling Input = TutorialInputHandling::AllowTouch();
    Phrases Says = {}, SaysToMouse = {}; // the latter if the player uses one

    bool OnDemand = false; // others enable it
    bool ResetsCamera = false;
    int Priority = 300; // of its gestures

    // Its end
    double SecondsToRead = 0;                          // of a message: then it goes on by itself. 0: with its button
    std::optional<ModalWindowTypes> DoneOnWindow = {}; // it has led there. None: out of all windows
    std::optional<HudTypes> DoneOnHud = {};
    std::span<const TutorialHighlightTypes> Highlights = {}; // marks that it lights

    Test CanHelp = nullptr;  // the player can do now what it asks for
    Test IsIdle = nullptr;   // asked when it would be shown: there is nothing to do, so it is finished
    Test IsMissed = nullptr; // asked whenever it is due: it has become pointless, so it is finished
    Hook OnShow = nullptr;
    Test IsDone = nullptr; // asked in each frame
    Hook OnNext = nullptr; // after its button
    Texts Words = nullptr; // phrases with values in them
    Gesture Tracks = {};   // done once the player has made it far enough and lifts his fingers

    // Its target is the cross of a window: the back key is another way to do it.
    bool IsByBackKey = false;

    bool HasTarget() const { return Hand == TutorialHands::Tap || Hand == TutorialHands::Stick; }
};

// All steps. Of several that could be shown, the last one is. Their order is saved: see TutorialState.
std::span<const TutorialStep> TutorialSteps();
const TutorialStep* FindTutorialStep(TutorialTypes type); // none for those that are retired

// The window that shows what a mark has pointed at, or none.
std::optional<ModalWindowTypes> WindowOfHighlight(TutorialHighlightTypes type);

} // namespace kt7
