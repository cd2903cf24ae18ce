#pragma once

#include "game/shop/IAPManagerBase.h"
#include "services/purchases/IStore.h"
#include "services/purchases/Receipt.h"

#include <map>
#include <memory>
#include <set>
#include <string>

namespace kt7 {

// Sells products by the platform's store. Each purchase is paid out exactly once, even if the program crashes: the save
// that contains the purchased goods also contains the purchase's id. The purchase is confirmed to the store only after
// this save is written; until then, the store delivers it again at each start.
class IAPManagerEngineIAP final : public IAPManagerBase, private IStoreListener {
public:
    // `storeOrNull` is null if this device has no store.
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
    // A purchase that was paid out to the current game, but isn't in its save yet.
    struct Unsaved {
        IAPBase* Product;
        int StateBefore; // number of the last saved state that was taken before the purchase was paid out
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
    // Calls the callback that was passed to StartPurchase, and forgets it.
    void Answer(const std::string& productId, const IIAPPurchaseResult& result);

    const std::shared_ptr<IStore> store_;
    const Receipt::Key key_;
    std::map<std::string, Action<IIAPPurchaseResult>> callers_; // callbacks of StartPurchase, by product id
    // By transaction id:
    std::map<std::string, IAPBase*> waiting_; // not paid out yet
    std::map<std::string, Unsaved> unsaved_;
    std::set<std::string> paidOut_;
    bool paysLater_ = false, confirmsLater_ = false;
};

} // namespace kt7
