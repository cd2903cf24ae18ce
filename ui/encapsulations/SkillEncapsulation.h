#pragma once

#include "contracts/windows/ISkillEncapsulation.h"

namespace kt7 {

// One skill of the career. The game outlives whoever shows it.
class SkillEncapsulation final : public virtual ISkillEncapsulation {
public:
    explicit SkillEncapsulation(SkillBase& skill) : skill_(skill) {}
    explicit SkillEncapsulation(SkillBase* skill) : skill_(*skill) {}
    ~SkillEncapsulation() override;

    // Whether the player could buy more of what the skill gives room for. A sandbox game has no skills.
    static bool CanIncreaseCount(GameBase& game, ILogicSkillTypes type);
    static void IncreaseCountWithUIIntegration(GameBase& game, ILogicSkillTypes type, const IUIContext& uiContext,
                                               const Action<>& onIncreased, bool longVersion);
    // What the next level makes room for: as a question, and as a card says it. None for skills that make no room.
    static std::shared_ptr<const IString> CapacityQuestion(GameBase& game, ILogicSkillTypes type,
                                                           const IUIContext& uiContext, bool longVersion = false);
    static std::shared_ptr<const IString> CapacityOffer(GameBase& game, ILogicSkillTypes type,
                                                        const IUIContext& uiContext);

    ILogicSkillTypes SkillType() override;
    ILogicSkillGroupGroups Group() override;
    uint8_t CurrentLevelOneBased() override;
    uint8_t TotalLevels() override;
    bool IsActivatableDueToDependency() override;
    bool IsActivatedAtAll() override;
    bool GetIsActivatedFully() override;
    SimpleMonetaryValueStructBased GetPriceBuyNextLevel(GameBase& game) override;
    BuyResults CanBuyNextLevel(GameBase& game) override;
    void BuyNextLevelWithUIIntegration(GameReal& game, const IUIContext& uiContext,
                                       const Action<ISkillEncapsulation&>& onSuccess, bool longVersion) override;

    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override;
    std::shared_ptr<const IString> GetDescriptionBasedOnCurrentLevel(const IUIContext& uiContext) override;
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& uiContext) override;
    int GameLevelRequired() override;
    bool IsLevelLocked() override;
    int DefaultSortingRank() override;
    std::shared_ptr<const IString> GetGameLevelRequired(const IUIContext& uiContext, bool withLevelText) override;
    SkillBase& ToSkill() override { return skill_; }

protected:
    const void* Thing() const override { return &skill_; }

private:
    SkillBase& skill_;
};

} // namespace kt7
