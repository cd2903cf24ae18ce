#pragma once

#include "core/persistence/IPersistingManager.h"

namespace kt7 {

class IGame;
class IUIContext;

// Asks the player for a review at suitable moments.
class IReviewManager : public IPersistingManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // Asks whether he has fun, and then for a review, if it is time for that.
    virtual void ShowReviewTeaser(const IUIContext& uiContext) {}
    // Opens the page of the store; false: there is none.
    virtual bool CanShowManualReview() { return false; }
    virtual void ShowManualReview() {}
};

} // namespace kt7
