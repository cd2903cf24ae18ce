#pragma once

#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"

#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

enum class IAdManagerRewardedAdTypes : int32_t;
struct HabitatMissionCatchResult;

// A text such as "2 of 5", with an icon.
struct MissionFigure {
    IconTypesV2 Icon = {};
    std::shared_ptr<const IString> Words;
};

// Facade of a main mission, which is played in a container of its own.
class MainMissionEncapsulation : public MissionEncapsulation, public virtual IThumbnailProviderInEncapsulation {
public:
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;

    ~MainMissionEncapsulation() override;

    static std::shared_ptr<MainMissionEncapsulation> Create(IMainMission* missionOrNone);

    virtual kt7::MainMissionBase& MainMissionBase() const = 0;
    IMainMissionTypes MainMissionType();
    Price GetReward1();
    Price GetAdditionalRewardBonus();
    bool QualifiesForBonus();
    IObservableObject<IMainMissionAbstractedStates>& GetAbstractedState();
    platform::Sprite GetSprite(const IUIContext& ui); // nothing calls it so far
    virtual Text GetDescription(const IUIContext& ui) = 0;
    virtual Text GetAdvice(const IUIContext&) { return nullptr; } // how to succeed; null where the description says it

    virtual std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext& ui) = 0;
    virtual std::optional<MissionFigure> GetProgress(const IUIContext&) { return std::nullopt; }
    virtual std::vector<Text> GetGainsOfContinue(const IUIContext&) { return {}; }
    virtual Text GetReasonOfLoss(const IUIContext& ui);

    // The texts are the time limit, the time within which the player gets the bonus, and the time that continuing adds.
    Text GetTimeGiven(const IUIContext& ui);
    Text GetTimeGivenBonus(const IUIContext& ui);
    Text GetAdditionalTimeGivenOnPurchase(const IUIContext& ui);
    double TimeLeftInSeconds();
    double TimePlayedInSeconds();

    void PlayWithUIIntegration(const IUIContext& ui);
    void StopPlayingWithUIIntegration(const IUIContext& ui);
    void LeaveWithUIIntegration(const IUIContext& ui); // asks first if the player would lose something
    virtual bool IsSuccess() = 0;
    virtual void OpenEndUIMission(const IUIContext& ui) = 0;
    bool OnOpenedEndUIMission(); // claims the reward; returns whether there was one
    Price ContinuePaidPrice();
    void ContinuePaidWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess);
    void ContinueAdWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess);
    bool IsAdAvailableContinue();

    MissionTypes MissionType() override { return MissionTypes::Main; }
    bool IsDone() override;
    bool CanOpenInfoUIMission() override { return true; }
    void OpenInfoUIMission(const IUIContext& ui) override;
    Text GetFixedName(const IUIContext& ui) override;
    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;

protected:
    const void* Thing() const override { return &MainMissionBase(); }
    virtual bool LosesByLeaving(); // true after 10 s: before that, the player has only looked around
};

// Facade of a mission after which the player has to wait, or pays one of two prices to play again at once.
class MainMissionEncapsulationDelayedPlayBased : public MainMissionEncapsulation {
public:
    ~MainMissionEncapsulationDelayedPlayBased() override;

    virtual IObservableObject<float>& CanPlayInSecondsConsideringSkills() = 0;
    virtual DateTimeReplacement LastPaidOut() const = 0; // in UTC; the earliest possible date if it never paid
    virtual Price PlayNowOption1Price() = 0;
    virtual Price PlayNowOption2Price() = 0;
    void HandlePaidOption1WithUIIntegration(const IUIContext& ui);
    void HandlePaidOption2WithUIIntegration(const IUIContext& ui);
    IAdManagerRewardedAdTypes RewardedAdType();
    bool IsAdAvailablePlayNow();

private:
    virtual Result<BuyResults> BuyPlayNow(int option) = 0;
    void HandlePaidOption(const IUIContext& ui, int option, const Price& price);
};

// Implements the functions that only forward to a mission of type TMission.
template <class TMission>
class MainMissionEncapsulationOf : public MainMissionEncapsulationDelayedPlayBased {
public:
    explicit MainMissionEncapsulationOf(TMission& mission) : mission_(mission) {}

    TMission& Mission() const { return mission_; }
    kt7::MainMissionBase& MainMissionBase() const override { return mission_; }
    IObservableObject<float>& CanPlayInSecondsConsideringSkills() override {
        return mission_.CanPlayInSecondsConsideringSkills();
    }
    DateTimeReplacement LastPaidOut() const override { return mission_.DateTimeLastPaidOutUTC(); }
    Price PlayNowOption1Price() override { return mission_.PlayNowOption1Price(); }
    Price PlayNowOption2Price() override { return mission_.PlayNowOption2Price(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext&) override {
        return mission_.ThumbnailInfoProvider().Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly);
    }

private:
    Result<BuyResults> BuyPlayNow(int option) override {
        return option == 1 ? mission_.BuyPlayNowOption1() : mission_.BuyPlayNowOption2();
    }

    TMission& mission_;
};

// Facade of a mission that the player gets at a certain level: to furnish a tank like another one.
class MainMissionItemEncapsulationLevelBasedAquascape final : public MainMissionEncapsulation {
public:
    explicit MainMissionItemEncapsulationLevelBasedAquascape(MainMissionLevelBasedAquascape& mission)
        : mission_(mission) {}
    ~MainMissionItemEncapsulationLevelBasedAquascape() override;

    kt7::MainMissionBase& MainMissionBase() const override { return mission_; }
    bool ConsiderAsNew() { return mission_.ConsiderAsNew(); }

    bool HasScapedAtAll(); // whether the player has placed any decorations
    bool HasScapedAll();   // whether he has placed at least as many decorations as the target tank has

    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfoTargetAquarium(const IUIContext& ui);
    // Apart from tests, nothing calls the next three so far.
    bool PlacedAll() { return mission_.PlacedAll(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfoCurrentAquarium(const IUIContext& ui);
    void IncreaseTimesFailedWithoutContinuePlacedAll() { mission_.IncreaseTimesFailedWithoutContinuePlacedAll(); }

    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext& ui) override {
        return GetThumbnailInfoTargetAquarium(ui);
    }
    Text GetDescription(const IUIContext& ui) override;
    int DefaultSortingRank() override;
    int GameLevelRequired() override { return mission_.GameLevelRequired(); }
    bool IsLevelLocked() override { return mission_.IsLevelLocked(); }
    bool IsDone() override;
    bool IsSuccess() override;
    // Ends the mission by comparing the player's tank with the target tank. If he has placed any decorations, asks for
    // confirmation first.
    void OpenEndUIMission(const IUIContext& ui) override;

private:
    bool LosesByLeaving() override { return false; } // OpenEndUIMission asks for confirmation itself

    MainMissionLevelBasedAquascape& mission_;
};

// Facade of the mini game in which the player's fish eats others.
class MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature final
    : public MainMissionEncapsulationOf<MainMissionStageBasedMiniGameContainerEat> {
public:
    using MainMissionEncapsulationOf::MainMissionEncapsulationOf;

    uint32_t CurrentStage1Based() { return Mission().CurrentStage1Based().Get(); }
    bool IsEnergyOut() { return Mission().CurrentEnergy() <= 0; }
    bool IsEatenMyself() { return Mission().EatenMyself(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext&) override {
        return Mission().CreaturesInfoThumbnailInfo();
    }
    Text GetReasonOfLoss(const IUIContext& ui) override;

    Text GetDescription(const IUIContext& ui) override;
    int DefaultSortingRank() override;
    bool IsSuccess() override { return Mission().CurrentEnergy() >= 1 && !IsEatenMyself(); }
    // Opens the final window of a won or lost mission. If the mission is neither, returns to the list of missions.
    void OpenEndUIMission(const IUIContext& ui) override;

private:
    bool LosesByLeaving() override { return true; } // the stages begin anew
};

// Facade of a mission that is played in a habitat within a time limit: catching, cleaning or taking a photo.
template <class TMission>
class MainMissionItemEncapsulationTimeBasedHabitat : public MainMissionEncapsulationOf<TMission> {
public:
    using MainMissionEncapsulationOf<TMission>::MainMissionEncapsulationOf;

    // Nothing calls the next three so far.
    SimpleMonetaryValueStructBased PriceShowHint() { return this->Mission().PriceShowHint(); }
    bool CanSkip() { return this->Mission().CanSkip(); }
    void Skip() { this->Mission().Skip(); }
    std::vector<std::shared_ptr<const IString>> GetGainsOfContinue(const IUIContext& ui) override;
    std::shared_ptr<const IString> GetReasonOfLoss(const IUIContext& ui) override;
    int DefaultSortingRank() override {
        return MainMissionTimeBasedExtensions::GetSortOrder(this->Mission().TypeTimeBased());
    }

protected:
    bool LosesByLeaving() override {
        return this->Mission().HasBoughtHints() || MainMissionEncapsulation::LosesByLeaving();
    }
};
class MainMissionItemEncapsulationTimeBasedHabitatCatchCreature final
    : public MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatCatch> {
public:
    using MainMissionItemEncapsulationTimeBasedHabitat::MainMissionItemEncapsulationTimeBasedHabitat;

    // After a successful catch, removes the creature from the mission's habitat.
    static void RemoveCreatureCaught(const HabitatMissionCatchResult& result);

    Text GetInfoCatchesOfCatches(const IUIContext& ui);
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext& ui) override;
    std::optional<MissionFigure> GetProgress(const IUIContext& ui) override;
    Text GetDescription(const IUIContext& ui) override;
    bool IsSuccess() override { return Mission().CatchCountLeft() <= 0; }
    void OpenEndUIMission(const IUIContext& ui) override;

private:
    bool LosesByLeaving() override {
        return Mission().CreaturesCaughtCount() > 0 || MainMissionItemEncapsulationTimeBasedHabitat::LosesByLeaving();
    }
};
class MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage final
    : public MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatClean> {
public:
    using MainMissionItemEncapsulationTimeBasedHabitat::MainMissionItemEncapsulationTimeBasedHabitat;

    Text GetInfoCleaningsOfCleanings(const IUIContext& ui);
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext& ui) override;
    std::optional<MissionFigure> GetProgress(const IUIContext& ui) override;
    Text GetDescription(const IUIContext& ui) override;
    bool IsSuccess() override { return Mission().GarbageCountLeft() < 1; }
    void OpenEndUIMission(const IUIContext& ui) override;

private:
    bool LosesByLeaving() override {
        return Mission().GarbageCountCleaned() > 0 || MainMissionItemEncapsulationTimeBasedHabitat::LosesByLeaving();
    }
};
class MainMissionItemEncapsulationTimeBasedHabitatTakePicture final
    : public MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatTakePicture> {
public:
    using MainMissionItemEncapsulationTimeBasedHabitat::MainMissionItemEncapsulationTimeBasedHabitat;

    Text GetInfoShotsLeft(const IUIContext& ui); // not "1/3", which would look like a number of fish
    Text GetAdditionalShotCountOnPurchase(const IUIContext& ui);
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailSought(const IUIContext& ui) override;
    std::optional<MissionFigure> GetProgress(const IUIContext& ui) override;
    std::vector<std::shared_ptr<const IString>> GetGainsOfContinue(const IUIContext& ui) override;
    Text GetReasonOfLoss(const IUIContext& ui) override;
    Text GetDescription(const IUIContext& ui) override;
    Text GetAdvice(const IUIContext& ui) override;
    bool IsSuccess() override;
    void OpenEndUIMission(const IUIContext& ui) override;
};

} // namespace kt7
