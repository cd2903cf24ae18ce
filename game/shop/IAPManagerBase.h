#pragma once

#include "contracts/services/IIAPManager.h"
#include "core/managers/ManagerBase.h"
#include "game/shop/DiscountableIAP.h"
#include "game/shop/Products.h"

#include <memory>
#include <vector>

namespace kt7 {

template <class T>
class IWritableObservableObject;

// The part of in-app purchases that all platforms share: products, prices, payouts and sales. Saves the sales, and the
// data of the derived class.
class IAPManagerBase : public ManagerBase<IIAPManager> {
public:
    static constexpr uint8_t LatestVersion = 2;
    static constexpr int DiscountOnlyIfPlayedMoreThanDays = 4;

    IAPManagerBase();
    ~IAPManagerBase() override;

    GameBase* CurrentGame() const { return game_; } // null while no game is played
    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;

    IObservableObject<IIAPManagerAvailabilities>& Availability() override;
    IAPBase& Product(IIAPManagerProducts product) override;
    IIAP& Offered(IIAPManagerProducts product, const DateTimeReplacement& utcNow) override;
    std::span<IDiscountableIAP* const> DiscountableConsumables() override;
    bool HasAnyDiscountedConsumablesOrNonConsumables(bool consumables, bool nonConsumables) override;
    bool DiscountAccordingToSaleConfigIfNeeded(float secondsToDiscount) override;
    std::string ISOCurrencyCodeEmptyForUninitialized() override { return currencyCode_; }

    double GetDiscountedSecondsLeft(IIAPManagerProducts product, const DateTimeReplacement& utcNow);
    // Starts a sale of a random product that can be discounted. Returns false during another sale, and without a game
    // or a store.
    bool DiscountNow(float secondsToDiscount);
    int32_t LastUsedSaleId() const { return lastUsedSaleId_; }

    // Gives a bought product to the current game. Returns false if the game received nothing.
    bool TryActualPayout(IAPBase& product);

    // Asks the platform's store to charge the player. Calls `onEnd` with the result.
    virtual void StartPurchase(IAPBase& product, const Action<IIAPPurchaseResult>& onEnd) = 0;

    Bytes Persist() override;
    // Always succeeds, even with damaged data. Empty data means a new game.
    Result<> Unpersist(const Bytes& persistedValue) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

    // Call SetPrices before SetAvailability, whose listeners read the prices.
    void SetPrices(std::span<const StorePrice> prices);
    void SetAvailability(IIAPManagerAvailabilities availability);

    // Save and load the derived class's part of the save. UnpersistImplementationDetails gets empty data for a new
    // game.
    virtual Bytes PersistImplementationDetails() = 0;
    virtual void UnpersistImplementationDetails(const Bytes& persistedValue) = 0;

private:
    void MakeProducts();
    DiscountableIAP* PairOf(IIAPManagerProducts product); // null if the product is never part of a sale
    void ShowSale();

    GameBase* game_ = nullptr;
    std::unique_ptr<IWritableObservableObject<IIAPManagerAvailabilities>> availability_;
    std::vector<std::shared_ptr<IAPBase>> products_; // index: IIAPManagerProducts; created at first use
    std::vector<std::unique_ptr<DiscountableIAP>> pairs_;
    std::vector<IDiscountableIAP*> discountables_; // pointers to pairs_
    std::string currencyCode_;
    int32_t lastUsedSaleId_ = 0;
};

} // namespace kt7
