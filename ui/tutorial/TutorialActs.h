#pragma once

#include "ui/tutorial/TutorialSteps.h"

// Functions of single steps in the table of TutorialSteps.cpp: conditions, actions and texts with values in them.
namespace kt7::TutorialActs {

bool CanBuyTheFirstTank(const TutorialPlay& play);
bool HasTank(const TutorialPlay& play);
bool HasNoTank(const TutorialPlay& play);
// Returns whether the tank has all fish that the step asks for, or the player can't buy more. After he has bought one
// fish, buys the others for him.
bool HasAllFish(const TutorialPlay& play);
std::vector<std::shared_ptr<const IString>> FishToBuy(const TutorialStep& step, const TutorialPlay& play);
bool IsFeeding(const TutorialPlay& play);
bool IsFull(const TutorialPlay& play); // the first tank has fish, and none of them is hungry
// Returns whether no fish is hungry any more. Switches feeding on, and once a fish has eaten, feeds the others one
// after the other.
bool HasFedAll(const TutorialPlay& play);
std::vector<std::shared_ptr<const IString>> FishToFeed(const TutorialStep& step, const TutorialPlay& play);
// Returns whether all fish are grown, or the free time warps are used up and their window is closed.
bool NeedsNoWarp(const TutorialPlay& play);
bool LooksAfterFish(const TutorialPlay& play); // feeds the fish and makes them happy, so that they grow; returns false
bool HasWarped(const TutorialPlay& play);
// Returns whether the window for time warps is closed.
bool HasLeftTheWarps(const TutorialPlay& play);
bool HasSeenThemGrow(const TutorialPlay& play); // feeds the fish until they are grown; then closes all windows
bool HasSoldAll(const TutorialPlay& play);
bool HasSeenNewLevel(const TutorialPlay& play); // the windows about it have been closed
void ReachTheNextLevel(const TutorialPlay& play);

bool CanHangTheBackground(const TutorialPlay& play);
bool HasNoDeco(const TutorialPlay& play); // no decoration is selected
bool CannotMoveDeco(const TutorialPlay& play);
bool CannotRotateDeco(const TutorialPlay& play);
bool RotatesDeco(const TutorialPlay& play);
bool IsIn3D(const TutorialPlay& play);
bool HasFishToFollow(const TutorialPlay& play);
void SelectNothing(const TutorialPlay& play);
bool HoldsBrush(const TutorialPlay& play);
bool HoldsEraser(const TutorialPlay& play);
void TakeTheEraser(const TutorialPlay& play);

bool WasToldAtOnce(const TutorialPlay& play); // always true, so the step is skipped: the step before says everything
void FinishDecoTutorials(const TutorialPlay& play);
bool FailsToGiveTank(const TutorialPlay& play);     // gives a free tank; true if that isn't possible
bool AskForNotifications(const TutorialPlay& play); // asks for permission to send notifications; always returns true

} // namespace kt7::TutorialActs
