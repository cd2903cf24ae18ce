#pragma once

#include "ui/tutorial/TutorialSteps.h"

// What single steps test and do in the game: see the table in TutorialSteps.cpp.
namespace kt7::TutorialActs {

// The first minutes
bool CanBuyTheFirstTank(const TutorialPlay& play);
bool HasTank(const TutorialPlay& play);
bool HasNoTank(const TutorialPlay& play);
bool HasAllFish(const TutorialPlay& play); // or no more fit in or can be paid; buys more like the first one
std::vector<std::shared_ptr<const IString>> FishToBuy(const TutorialStep& step, const TutorialPlay& play);
bool IsFeeding(const TutorialPlay& play);
bool IsFull(const TutorialPlay& play);    // everybody in his first tank
bool HasFedAll(const TutorialPlay& play); // switches feeding on; where one has found food, the others follow it
std::vector<std::shared_ptr<const IString>> FishToFeed(const TutorialStep& step, const TutorialPlay& play);
bool NeedsNoWarp(const TutorialPlay& play);    // all have grown, or none is free
bool LooksAfterFish(const TutorialPlay& play); // fed and happy, they grow in any case; never done
bool HasWarped(const TutorialPlay& play);
bool HasLeftTheWarps(const TutorialPlay& play);
bool HasSeenThemGrow(const TutorialPlay& play); // closes the window
bool HasSoldAll(const TutorialPlay& play);
bool HasSeenNewLevel(const TutorialPlay& play); // its window is gone
void ReachTheNextLevel(const TutorialPlay& play);

// Tanks
bool CanHangTheBackground(const TutorialPlay& play);
bool HasNoDeco(const TutorialPlay& play); // selected
bool CannotMoveDeco(const TutorialPlay& play);
bool CannotRotateDeco(const TutorialPlay& play);
bool RotatesDeco(const TutorialPlay& play);
bool IsIn3D(const TutorialPlay& play);
bool HasFishToFollow(const TutorialPlay& play);
void SelectNothing(const TutorialPlay& play);
bool HoldsBrush(const TutorialPlay& play);
bool HoldsEraser(const TutorialPlay& play);
void TakeTheEraser(const TutorialPlay& play);

// Others
bool WasToldAtOnce(const TutorialPlay& play); // always: the card before says it all
void FinishDecoTutorials(const TutorialPlay& play);
bool GetsNoTank(const TutorialPlay& play);          // else it is there now
bool AskForNotifications(const TutorialPlay& play); // always done

} // namespace kt7::TutorialActs
