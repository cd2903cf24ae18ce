#pragma once

#include "contracts/services/IReviewManager.h"
#include "core/managers/ManagerBase.h"

#include <cstdint>

namespace kt7 {

class GameBase;

// Asks the player for a review in the store: from level 10 on, at most once in ten levels and once per version of the
// save's format.
class ReviewManager final : public ManagerBase<IReviewManager> {
public:
    static constexpr int32_t ShowFromLevel = 10, ShowAllLevels = 10;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;

    void ShowReviewTeaser(const IUIContext& uiContext) override;
    bool CanShowManualReview() override;
    void ShowManualReview() override;
    bool ReviewUIShouldBeShownAtAll();

    Bytes Persist() override;
    Result<> Unpersist(const Bytes& persistedValue) override;

private:
    GameBase* game_ = nullptr;
    int32_t levelAsked_ = 0;
    uint16_t versionAsked_ = 0; // version of the save's format
};

} // namespace kt7
