#include "game/modes/GameSandbox.h"

#include "contracts/creatures/GivenNameTypes.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/trade/TradeResults.h"
#include "core/observables/ObservableObjectDummy.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/modes/GameSandboxSettings.h"
#include "game/modes/LogicGameView.h"

#include <limits>

namespace kt7 {
namespace {

class NoHiddenProfit final : public IGameIHiddenProfit {
public:
    bool IsUsed() const override { return false; }
    double MaxDiamonds() const override { return 0; }
    double DiamondsAccumulated() const override { return 0; }
    double CoinsBackgroundAccumulated() const override { return 0; }
    double GamePointsBackgroundAccumulated() const override { return 0; }
    double CoinsForegroundAccumulated() const override { return 0; }
    double GamePointsForegroundAccumulated() const override { return 0; }
    double DiamondsPerSecond() const override { return 0; }
    double CoinsBackgroundPerSecond() const override { return 0; }
    double GamePointsBackgroundPerSecond() const override { return 0; }
    double CoinsForegroundPerSecond() const override { return 0; }
    double GamePointsForegroundPerSecond() const override { return 0; }
    int32_t SubtractDiamondsRoundedDownAndReturnSubtracted() override { return 0; }
    int32_t SubtractCoinsForegroundRoundedDownAndReturnSubtracted() override { return 0; }
    int32_t SubtractCoinsBackgroundRoundedDownAndReturnSubtracted() override { return 0; }
    int32_t SubtractGamePointsForegroundRoundedDownAndReturnSubtracted() override { return 0; }
    int32_t SubtractGamePointsBackgroundRoundedDownAndReturnSubtracted() override { return 0; }
    bool AddDiamondsForSeconds(double, double) override { return false; }
    bool AddCoinsForegroundForSeconds(double, double) override { return false; }
    bool AddCoinsBackgroundForSeconds(double, double) override { return false; }
    bool AddGamePointsForegroundForSeconds(double, double) override { return false; }
    bool AddGamePointsBackgroundForSeconds(double, double) override { return false; }
};

} // namespace

class GameSandbox::NoFunds final : public IGameIFunds {
public:
    bool IsUsed() const override { return false; }
    IObservableObject<BigInt>& Coins() override { return none_; }
    IObservableObject<BigInt>& Diamonds() override { return none_; }
    IObservableObject<BigInt>& SkillPoints() override { return none_; }
    IObservableObject<BigInt>& Bubbles() override { return none_; }

private:
    ObservableObjectDummy<BigInt> none_{0};
};

class GameSandbox::NoPoints final : public IGameIPoints {
public:
    bool IsUsed() const override { return false; }
    IObservableObject<int32_t>& Level() override { return level_; }
    IObservableObject<BigInt>& Points() override { return points_; }
    BigInt GetTotalPointsRequiredForLevel(int32_t) override { return 1; }
    BigInt GetAdditionalGamePointsForNextLevel(int32_t) override { return 1; }
    void ListenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>&) override {}
    void UnlistenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>&) override {}

private:
    ObservableObjectDummy<int32_t> level_{0};
    ObservableObjectDummy<BigInt> points_{0};
};

class GameSandbox::LogicView final : public LogicGameView<ILogicGameSandbox, GameSandbox>,
                                     public virtual ILogicGameSandboxUpdateHandler {
public:
    using LogicGameView::LogicGameView;
};

class GameSandbox::PermissionsImpl final : public GameBasePermissionsBaseImpl {
public:
    using GameBasePermissionsBaseImpl::GameBasePermissionsBaseImpl;

    PermissionResults SupportsSaltwater() override { return PermissionResults::Permission; }
    PermissionResults SupportsJellywater() override { return PermissionResults::Permission; }
    PermissionResults CanXBreedFreshwater() override { return PermissionResults::Permission; }
    PermissionResults CanXBreedSaltwater() override { return PermissionResults::Permission; }
    PermissionResults CanXBreedDifferentWater() override { return PermissionResults::Permission; }
    PermissionResults CanSetLights() override { return PermissionResults::Permission; }
    PermissionResults CanRecolorLights() override { return PermissionResults::Permission; }
};

std::shared_ptr<GameSandbox> GameSandbox::CreateInternal(GameContextImpl& gameContext,
                                                         const CreationData& creationData) {
    const std::shared_ptr<GameSandbox> game(new GameSandbox(gameContext, creationData));
    game->Init(creationData);
    return game;
}

GameSandbox::GameSandbox(GameContextImpl& gameContext, const CreationData& creationData)
    : GameBase(gameContext, creationData),
      gfxSandboxPrototype_(gameContext.ConnectionToGfx()->Infrastructure().GetGameSandboxPrototype()),
      logicView_(std::make_unique<LogicView>(*this)),
      permissions_(std::make_unique<PermissionsImpl>(*this)),
      funds_(std::make_unique<NoFunds>()),
      gamePoints_(std::make_unique<NoPoints>()) {}

void GameSandbox::Init(const CreationData& creationData) {
    InitBase(creationData);
    aquariums_ = std::make_unique<AquariumsSandbox>(*this);
    habitats_ = std::make_unique<HabitatsSandbox>(*this);
    storages_ = std::make_unique<StoragesSandbox>(*this);
    nurseries_ = std::make_unique<NurseriesSandbox>(*this);
    galleryAquariums_ = std::make_unique<GalleryAquariumsSandbox>(*this);
    miniGameContainers_ = std::make_unique<MiniGameContainersSandbox>(*this);
    InitMiddle(creationData);
    settings_ = GameSandboxSettings::Create(*this, creationData.Settings);
    InitEnd();
    Gfx();
    gfxSandbox_->ApplyPotentialUpdate(*logicView_, creationData.VersionLoaded, CreationData::LatestVersion);
}

GameSandbox::~GameSandbox() { FreeItems(); }

std::shared_ptr<GameSandboxPersisted> GameSandbox::PersistReally() {
    return std::make_shared<GameSandboxPersisted>(*this);
}

ILogicGame& GameSandbox::AsLogic() { return *logicView_; }

IGame::IFunds& GameSandbox::Funds() { return *funds_; }

IGame::IPoints& GameSandbox::GamePoints() { return *gamePoints_; }

GameBase::PermissionsBaseImpl& GameSandbox::Permissions() { return *permissions_; }

GameSettingsBase& GameSandbox::SettingsBase() { return *settings_; }

IGivenNameManagerGivenNameTypes GameSandbox::GivenNameType() const {
    return IGivenNameManagerGivenNameTypes::GameSandbox;
}

IGfxGamePrototype& GameSandbox::GfxPrototype() { return *gfxSandboxPrototype_; }

IGfxGame& GameSandbox::Gfx() {
    if (!gfxSandbox_) gfxSandbox_ = gfxSandboxPrototype_->CreateGame(*logicView_, gfxDataOneTimeForCreation_);
    return *gfxSandbox_;
}

IGfxGame* GameSandbox::GfxIfExists() { return gfxSandbox_.get(); }

int32_t GameSandbox::Level() { return std::numeric_limits<int32_t>::max(); }

bool GameSandbox::Payout(const SimpleMonetaryValueStructBased& money, bool setGameDirty, bool moreSilentFeedback) {
    if (setGameDirty) SetSaveMightBeDirty();
    return SellFor(money, setGameDirty, moreSilentFeedback);
}

std::unique_ptr<IGame::IHiddenProfit> GameSandbox::CreateHiddenProfit(const HiddenProfitCreationData&, double) {
    return std::make_unique<NoHiddenProfit>();
}

std::unique_ptr<IGame::IHiddenProfit> GameSandbox::CreateHiddenProfit(const HiddenProfitCreationData&, Func<double>) {
    return std::make_unique<NoHiddenProfit>();
}

Result<BuyResults> GameSandbox::BuyNextSkillLevel(ILogicSkillTypes) {
    return Result<BuyResults>::Of(BuyResults::ErrorCurrentlyNotAllowed);
}

Result<BuyResults> GameSandbox::CanBuyNextSkillLevel(ILogicSkillTypes) {
    return Result<BuyResults>::Of(BuyResults::ErrorCurrentlyNotAllowed);
}

SimpleMonetaryValueStructBased GameSandbox::GetPriceBuyNextSkillLevel(ILogicSkillTypes) {
    return SimpleMonetaryValueStructBased::NotApplicable();
}

std::vector<std::shared_ptr<CreaturePrototype>>
GameSandbox::GetAvailableCreaturePrototypesCollection(std::optional<IndividualWaterTypes>, bool) {
    return {};
}

} // namespace kt7
