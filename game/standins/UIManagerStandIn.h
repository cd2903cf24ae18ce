#pragma once

#include "contracts/items/CatchCreature.h"
#include "contracts/managers/IUIManager.h"
#include "core/managers/ManagerBase.h"

#include <memory>

namespace kt7 {

class GameBase;
struct IGameIPointsLevelChangedEvent;

// Opens nothing, but does what the player's game relies on: it claims the rewards of reached levels, saves after each
// change of level, and counts catches. Messages go to the log; questions are answered with yes.
class UIManagerStandIn : public ManagerBase<IUIManager> {
public:
    UIManagerStandIn();
    ~UIManagerStandIn() override;

    IHabitatControlSettings& HabitatControlDefaults() override;
    IMiniGameControlSettings& MiniGameControlDefaults() override;

    void PlayGame(IGame& game, bool isBackup) override;
    void StopPlayingGame(IGame& game) override;

    IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() override;
    void HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) override;
    void ShowErrorMessage(const Text& details) override;
    void ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                          const Action<>& clickAction) override;
    void ShowInfoMessage(const Text& details, const Action<>& onClose) override;
    void ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message,
                                         const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                         const Action<>& onNo) override;

    void ShowExchange() override {}
    void ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew() override {}
    void ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew() override {}
    void ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
        Habitat*, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes>) override {}
    void ShowDetailedSkillOverview(std::optional<ILogicSkillTypes>) override {}
    void ShowSettings(std::optional<ModalWindowSettingsUITabs>) override {}
    void ShowItemsInStorage(Storage*) override {}
    void ShowSocial() override {}
    void ShowRecolorCreature(Creature*, ContainerBase*) override {}
    void ShowPersonalizeCreature(Creature*, ContainerBase*) override {}
    void ShowShopByClosingAllAboveOrCreatingNewSaleIfExists() override {}
    void ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew() override {}
    void ShowSimpleShop(const SimpleMonetaryValueStructBased&) override {}
    void ShowBreedLab() override {}
    void ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs>) override {}
    void ShowAchievements() override {}
    void ShowBubblesBankIfNotOpen() override {}
    void ViewRandomAquarium() override {}

    std::shared_ptr<IBlockedOperation> GetNewBlockedOperation(const Action<>&) override;
    void ShowSelectGalleryImageAndCropImage(BackgroundExternalTextureSpecifics&, std::optional<float>,
                                            std::optional<int32_t>) override {}

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    void PayLevelRewards();
    void OnCreatureCaught(const CatchCreatureResult& result);

    GameBase* game_ = nullptr;
    std::unique_ptr<IObservableObject<ModalWindowCommonHeaderInfoShowTypes>> noHeader_;
    std::unique_ptr<IHabitatControlSettings> habitatControlDefaults_;
    std::unique_ptr<IMiniGameControlSettings> miniGameControlDefaults_;
};

} // namespace kt7
