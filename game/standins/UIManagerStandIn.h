/*
 * Declares the UI manager for a game that runs without visible windows. PlayGame and
 * StopPlayingGame bracket a game, and private handlers take a changed points level and a caught
 * creature. Callers pass what a user's answer would start as callbacks, so the game's flow
 * continues through these calls instead of through a window. Several getters hand out references,
 * so the objects behind them have to exist before the first caller asks.
 */
#pragma once

#include "contracts/creatures/CatchCreature.h"
#include "contracts/windows/IUIManager.h"
#include "core/managers/ManagerBase.h"

#include <memory>

namespace kt7 {

class GameBase;
struct IGameIPointsLevelChangedEvent;

// A UI that opens no windows, but does what the game relies on, such as paying the rewards of reached levels. Messages
// are logged; yes-no questions are answered with yes.
class UIManagerStandIn : public ManagerBase<IUIManager> {
public:
    UIManagerStandIn();
    // Defined out of line, so the types behind the unique_ptr members must be complete only where
    // the body is, not in each file that includes this header.
    ~UIManagerStandIn() override;

    IHabitatControlSettings& HabitatControlDefaults() override;
    IMiniGameControlSettings& MiniGameControlDefaults() override;

    bool HasStore() override;
    bool HasBackend() override;
    void PlayGame(IGame& game, bool isBackup) override;
    void StopPlayingGame(IGame& game) override;

    IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() override;
    void HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) override;
    void ShowErrorMessage(const Text& details) override;
    // Overriding just one of the two overloads would hide the other from code that calls this
    // class directly, so both are declared.
    void ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                          const Action<>& clickAction) override;
    void ShowInfoMessage(const Text& details, const Action<>& onClose,
                         std::optional<ModalWindowTextOnlyTextOptions> options) override;
    void ShowConfirmationMessage(const Text& message, const SimpleMonetaryValueStructBased& price,
                                 const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) override;
    void ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message,
                                         const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                         const Action<>& onNo, const Picture& picture) override;

    void ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo,
                          const Action<>& onCloseOnly) override;
    void ShowMonetaryValueConfirmationWithDetails(const Text& details, const SimpleMonetaryValueStructBased& sum,
                                                  const std::vector<SimpleMonetaryValueAndComponentType>& components,
                                                  const Func<Result<SellResults>>& operation) override;
    void ShowConfirmBuyHabitatForDiscovery(HabitatPrototype& kind, const SimpleMonetaryValueStructBased& price,
                                           const Func<Result<BuyResults>>& buy) override;
    // Both levels have the same type, so swapped arguments compile: the current level comes first,
    // the one to buy second.
    void ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel, const SimpleMonetaryValueStructBased& price,
                                    const Func<Result<BuyResults>>& buy) override;
    // Four prices of one type follow each other: tank before decorations, and coins before
    // diamonds within each pair. The compiler can't notice a wrong order.
    void ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased& tankCoins,
                                  const SimpleMonetaryValueStructBased& tankDiamonds,
                                  const SimpleMonetaryValueStructBased& decorationCoins,
                                  const SimpleMonetaryValueStructBased& decorationDiamonds,
                                  const Func<bool>& onClone) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    void PayLevelRewards();
    void OnCreatureCaught(const CatchCreatureResult& result);

    // Not owned, and null until a game is assigned, so the game must outlive its use through this
    // pointer.
    GameBase* game_ = nullptr;
    // Owned here: a reference to this observable becomes invalid when the manager is destroyed or
    // the pointer is replaced.
    std::unique_ptr<IObservableObject<ModalWindowCommonHeaderInfoShowTypes>> noHeader_;
    std::unique_ptr<IHabitatControlSettings> habitatControlDefaults_;
    std::unique_ptr<IMiniGameControlSettings> miniGameControlDefaults_;
};

} // namespace kt7
