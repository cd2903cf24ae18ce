#pragma once

#include "core/managers/IInjectable.h"

#include <cstdint>
#include <exception>
#include <string>

namespace kt7 {

class GameBase;
class SimpleMonetaryValueStructBased;

// The way to analytics and crash reporting. None of its operations throws.
class IAnalyticsManager : public IManager {
public:
    virtual void InitializeToBeCalledNotBeforeStart() = 0; // once, when the scene starts
    virtual void ReportException(std::exception_ptr exception) = 0;

    virtual void LogPlayGame(GameBase& game) = 0; // the start of play, of each game

    // What the logic of the career reports.
    virtual void LogLevelUp(int32_t newLevel) = 0;
    virtual void LogAchievement(const std::string& id) = 0; // "SellCreatures/0"
    virtual void LogSpendCurrency(const SimpleMonetaryValueStructBased& price, const std::string& itemId) = 0;
    virtual void LogMissionEnd(const std::string& missionId, bool success) = 0;

    // What the tutorial reports: its first and its last step, and each one as a level
    virtual void LogTutorialBegin() {}
    virtual void LogTutorialComplete() {}
    virtual void LogLevelStart(const std::string& levelName) {}
    virtual void LogLevelEnd(const std::string& levelName) {}

    // What the UI reports
    virtual void DetermineUserIdAndProperties(GameBase& game) {}                      // when the main menu opens
    virtual void LogRewardedAdRewarded(const std::string& type) {}                    // "TimeWarp"
    virtual void LogShare(const std::string& contentId, const std::string& method) {} // "HabitatPhoto", "save"
    virtual void LogInterstitialAd(const std::string& occasion, const std::string& shownAd) {}
};

} // namespace kt7
