#pragma once

#include "game/core/GameBase.h"

namespace kt7 {

class GameSandboxPersisted;
class GameSandboxSettings;
class IGfxGameSandbox;
class IGfxGameSandboxPrototype;
struct GameSandboxCreationData;

// A game for building freely, without an economy: Pay always succeeds and changes nothing. Nothing offers such a game
// to the player so far.
class GameSandbox final : public GameBase {
public:
    using CreationData = GameSandboxCreationData;

    static std::shared_ptr<GameSandbox> CreateInternal(GameContextImpl& gameContext, const CreationData& creationData);
    ~GameSandbox() override;

    GameSandbox* AsSandbox() override { return this; }
    ILogicGame& AsLogic() override;
    std::shared_ptr<GameSandboxPersisted> PersistReally();
    GameSandboxSettings& Settings() { return *settings_; }

    int32_t Level() override;
    bool HasReachedLevel(int32_t) override { return true; }
    bool CanAfford(const SimpleMonetaryValueStructBased&) override { return true; }
    bool Pay(const SimpleMonetaryValueStructBased&, const std::string&, bool) override { return true; }
    bool SellFor(const SimpleMonetaryValueStructBased&, bool, bool) override { return true; }
    bool AddGamePoints(const BigInt&, bool) override { return true; }
    bool AddBubbles(const BigInt&) override { return true; }
    bool Payout(const SimpleMonetaryValueStructBased& money, bool setGameDirty, bool moreSilentFeedback) override;
    bool PayoutIAP(const SimpleMonetaryValueStructBased&) override { return false; }
    IFunds& Funds() override;
    IPoints& GamePoints() override;
    std::unique_ptr<IHiddenProfit> CreateHiddenProfit(const HiddenProfitCreationData& start,
                                                      double maxDiamonds) override;
    std::unique_ptr<IHiddenProfit> CreateHiddenProfit(const HiddenProfitCreationData& start,
                                                      Func<double> maxDiamonds) override;
    Result<BuyResults> BuyNextSkillLevel(ILogicSkillTypes type) override;
    Result<BuyResults> CanBuyNextSkillLevel(ILogicSkillTypes type) override;
    SimpleMonetaryValueStructBased GetPriceBuyNextSkillLevel(ILogicSkillTypes type) override;
    ShopOffers GetIAPs(bool) override { return {}; }
    ShopOffers GetIAPsForCurrencySortedAsNewList(Currencies, bool) override { return {}; }
    std::shared_ptr<IShopPurchaseEncapsulation> GetAnyDiscountedConsumable() override { return nullptr; }

    PermissionsBaseImpl& Permissions() override;
    GameSettingsBase& SettingsBase() override;
    double EarningSecondsBackgroundDefault() const override { return 0; }
    float EarningMultiplierBackgroundDefault() const override { return 0; }
    IGivenNameManagerGivenNameTypes GivenNameType() const override;
    std::vector<std::shared_ptr<CreaturePrototype>>
    GetAvailableCreaturePrototypesCollection(std::optional<IndividualWaterTypes>, bool) override;

    IGfxGamePrototype& GfxPrototype() override;
    IGfxGame& Gfx() override;
    IGfxGame* GfxIfExists() override;

private:
    class LogicView;
    class NoFunds;
    class NoPoints;
    class PermissionsImpl;

    GameSandbox(GameContextImpl& gameContext, const CreationData& creationData);
    void Init(const CreationData& creationData);

    void PlayGameLastCodeBeforeGfx() override {}
    void StopPlayingGameLastCodeBeforeGfx() override {}
    void DestroyGameLastCodeBeforeGfx() override {}
    void TimeProgressedGameLastCodeBeforeGfx(const ITimeProgressedGameInfo&) override {}
    void InfrequentGameLoopLastCodeBeforeGfx() override {}
    void InfrequentGameLoopIAPs() override {}

    std::shared_ptr<IGfxGameSandboxPrototype> gfxSandboxPrototype_;
    std::unique_ptr<LogicView> logicView_;
    std::unique_ptr<IGfxGameSandbox> gfxSandbox_;
    std::unique_ptr<PermissionsImpl> permissions_;
    std::unique_ptr<GameSandboxSettings> settings_;
    std::unique_ptr<NoFunds> funds_;
    std::unique_ptr<NoPoints> gamePoints_;
};

} // namespace kt7
