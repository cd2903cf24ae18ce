#pragma once

#include "core/analytics/IAnalyticsManager.h"
#include "core/managers/ManagerBase.h"
#include "platform/base/EnumTable.h"
#include "services/device/IMeasuring.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

// Measures what the player does, if he allows it. Before the start events wait in memory; from then on his answer
// decides, and whoever says no is forgotten. Failures stand in the log in any case.
class AnalyticsManager final : public ManagerBase<IAnalyticsManager> {
public:
    static constexpr size_t MemorizedExcetionsAndEventsLength = 50; // of each kind

    // None: nothing is measured.
    explicit AnalyticsManager(std::shared_ptr<IMeasuring> serviceOrNull) : service_(std::move(serviceOrNull)) {}
    ~AnalyticsManager() override;

    void InitializeToBeCalledNotBeforeStart() override;
    void ReportException(std::exception_ptr exception) override;
    void LogPlayGame(GameBase& game) override;
    void LogLevelUp(int32_t newLevel) override;
    void LogAchievement(const std::string& id) override;
    void LogSpendCurrency(const SimpleMonetaryValueStructBased& price, const std::string& itemId) override;
    void LogMissionEnd(const std::string& missionId, bool success) override;
    void LogTutorialBegin() override;
    void LogTutorialComplete() override;
    void LogLevelStart(const std::string& levelName) override;
    void LogLevelEnd(const std::string& levelName) override;
    void DetermineUserIdAndProperties(GameBase& game) override;
    void LogRewardedAdRewarded(const std::string& type) override;
    void LogShare(const std::string& contentId, const std::string& method) override;
    void LogInterstitialAd(const std::string& occasion, const std::string& shownAd) override;

private:
    // In the order in which what waited is sent.
    enum class Kinds {
        PlayGame,
        LevelUp,
        Level,
        Achievement,
        Rewarded,
        Interstitial,
        Begin,
        Complete,
        Spend,
        Mission,
        Share
    };
    enum class States { Waiting, Off, On };

    void Log(Kinds kind, MeasuredEvent event);
    void Send(const MeasuredEvent& event);
    void OnMayMeasureChanged(bool may);
    void OnReady();
    void ForgetMemory();

    const std::shared_ptr<IMeasuring> service_;
    States state_ = States::Waiting;
    int round_ = 0;          // of answers: a service that was started for an earlier one is ready in vain
    int32_t purchases_ = -1; // unknown
    std::vector<std::string> failures_;
    std::array<std::vector<MeasuredEvent>, platform::ValueCount<Kinds>> events_;
};

} // namespace kt7
