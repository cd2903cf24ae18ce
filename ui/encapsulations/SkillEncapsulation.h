#pragma once

#include "contracts/windows/ISkillEncapsulation.h"

namespace kt7 {

// Facade of a skill of the career. It must not outlive the game.
class SkillEncapsulation final : public virtual ISkillEncapsulation {
public:
    explicit SkillEncapsulation(SkillBase& skill) : skill_(skill) {}
    explicit SkillEncapsulation(SkillBase* skill) : skill_(*skill) {}
    ~SkillEncapsulation() override;

    // Returns whether the skill has another level and the skills that it needs are fully learnt. Doesn't check whether
    // the player can pay for it.
    static bool CanIncreaseCount(GameBase& game, ILogicSkillTypes type);

    static void IncreaseCountWithUIIntegration(GameBase& game, ILogicSkillTypes type, const IUIContext& uiContext,
                                               const Action<>& onIncreased, bool longVersion);
    // Return a text that tells how many more tanks, nurseries, hybrids or parts of the deep ocean the skill's next
    // level permits: a question with the price, or an offer for a card. Null for other skills and outside the career.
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
