#pragma once

#include "contracts/services/IReviewManager.h"
#include "core/managers/ManagerBase.h"

#include <cstdint>

namespace kt7 {

class GameBase;

// Asks a player who has come far for a review, once in ten levels and in each version of the saves. Where the game has
// no page in a store nobody is asked.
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
    uint16_t versionAsked_ = 0; // of the game's record
};

} // namespace kt7
