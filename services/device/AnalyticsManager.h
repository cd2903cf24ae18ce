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

// Reports events and exceptions to a service that measures what players do, if the player allows it. If he refuses,
// also deletes what the service has stored.
class AnalyticsManager final : public ManagerBase<IAnalyticsManager> {
public:
    static constexpr size_t MemorizedExcetionsAndEventsLength = 50; // for each kind; further ones are dropped

    // Without a service, nothing is measured.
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
    // The events kept in memory are sent in this order.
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
    // Counts the player's answers: if he changes his mind while the service starts, its start is ignored.
    int round_ = 0;
    int32_t purchases_ = -1; // -1: unknown
    std::vector<std::string> failures_;
    std::array<std::vector<MeasuredEvent>, platform::ValueCount<Kinds>> events_;
};

} // namespace kt7
