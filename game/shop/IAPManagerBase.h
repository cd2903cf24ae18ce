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

// All about the shop's products that no store is needed for: prices, payout, sales and the record in the save.
class IAPManagerBase : public ManagerBase<IIAPManager> {
public:
    static constexpr uint8_t LatestVersion = 2;
    static constexpr int DiscountOnlyIfPlayedMoreThanDays = 4;

    IAPManagerBase();
    ~IAPManagerBase() override;

    GameBase* CurrentGame() const { return game_; } // none while none is played
    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;

    IObservableObject<IIAPManagerAvailabilities>& Availability() override;
    IAPBase& Product(IIAPManagerProducts product) override;
    IIAP& Offered(IIAPManagerProducts product, const DateTimeReplacement& utcNow) override;
    std::span<IDiscountableIAP* const> DiscountableConsumables() override;
    bool HasAnyDiscountedConsumablesOrNonConsumables(bool consumables, bool nonConsumables) override;
    bool DiscountAccordingToSaleConfigIfNeeded(float secondsToDiscount) override;
    std::string ISOCurrencyCodeEmptyForUninitialized() override { return currencyCode_; }

    // Of a product or its twin; 0 for one that has none.
    double GetDiscountedSecondsLeft(IIAPManagerProducts product, const DateTimeReplacement& utcNow);
    // Makes one of the products cheaper, whichever chance takes. False: one is already.
    bool DiscountNow(float secondsToDiscount);
    int32_t LastUsedSaleId() const { return lastUsedSaleId_; }

    // Pays what was bought to the game that is played. False: nothing was paid.
    bool TryActualPayout(IAPBase& product);

    // Begins to charge the player. The answer comes once.
    virtual void StartPurchase(IAPBase& product, const Action<IIAPPurchaseResult>& onEnd) = 0;

    Bytes Persist() override;
    // Takes what it can read. An empty record is that of a new game.
    Result<> Unpersist(const Bytes& persistedValue) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

    // The prices come first: whoever hears that the store is available reads them.
    void SetPrices(std::span<const StorePrice> prices);
    void SetAvailability(IIAPManagerAvailabilities availability);

    // What a store remembers in the save; empty in that of a new game.
    virtual Bytes PersistImplementationDetails() = 0;
    virtual void UnpersistImplementationDetails(const Bytes& persistedValue) = 0;

private:
    void MakeProducts();
    DiscountableIAP* PairOf(IIAPManagerProducts product); // none: it has no twin
    void ShowSale();

    GameBase* game_ = nullptr;
    std::unique_ptr<IWritableObservableObject<IIAPManagerAvailabilities>> availability_;
    std::vector<std::shared_ptr<IAPBase>> products_; // by IIAPManagerProducts, made at first use
    std::vector<std::unique_ptr<DiscountableIAP>> pairs_;
    std::vector<IDiscountableIAP*> discountables_; // the same
    std::string currencyCode_;
    int32_t lastUsedSaleId_ = 0;
};

} // namespace kt7
