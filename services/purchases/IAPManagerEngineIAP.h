#pragma once

#include "game/shop/IAPManagerBase.h"
#include "services/purchases/IStore.h"
#include "services/purchases/Receipt.h"

#include <map>
#include <memory>
#include <set>
#include <string>

namespace kt7 {

// Sells through the platform's store, and pays each purchase exactly once, whenever the program ends: the ids of paid
// purchases lie in the save that holds the goods. The store hears of it when that save is written, and delivers the
// purchase again until then.
class IAPManagerEngineIAP final : public IAPManagerBase, private IStoreListener {
public:
    // None: this device has no store.
    explicit IAPManagerEngineIAP(std::shared_ptr<IStore> storeOrNull, const Receipt::Key& key = Receipt::KeyOfBuild());
    ~IAPManagerEngineIAP() override;

    bool HasStore() override { return store_ != nullptr; }
    int32_t PurchasesPaidOut() override { return static_cast<int32_t>(paidOut_.size()); }
    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    void StartPurchase(IAPBase& product, const Action<IIAPPurchaseResult>& onEnd) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;
    Bytes PersistImplementationDetails() override;
    void UnpersistImplementationDetails(const Bytes& persistedValue) override;

private:
    // Paid to the game that is played, but not yet in its save.
    struct Unsaved {
        IAPBase* Product;
        int SavesWritten; // at the payout
    };

    void OnReady(std::span<const StorePrice> prices) override;
    void OnUnavailable(IIAPManagerAvailabilities why) override;
    void OnDelivered(const SignedReceipt& receipt) override;
    void OnFailed(const std::string& productId, const IIAPPurchaseResult& why) override;
    void OnNotice(StoreNotices notice) override;

    void Take(const Receipt& receipt, IAPBase& product);
    void PayWaiting();
    void Pay(const std::string& transactionId, IAPBase& product);
    void ConfirmSaved();
    void Answer(const std::string& productId, const IIAPPurchaseResult& result); // answers whoever waits

    const std::shared_ptr<IStore> store_;
    const Receipt::Key key_;
    std::map<std::string, Action<IIAPPurchaseResult>> callers_; // by product
    // By transaction:
    std::map<std::string, IAPBase*> waiting_; // for a game that takes them
    std::map<std::string, Unsaved> unsaved_;
    std::set<std::string> paidOut_;
    bool paysLater_ = false, confirmsLater_ = false;
};

} // namespace kt7
