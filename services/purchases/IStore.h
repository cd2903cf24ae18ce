#pragma once

#include "contracts/services/IIAPManager.h"
#include "core/persistence/Bytes.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <span>
#include <string>

namespace kt7 {

struct StorePrice;

// The names under which the game and the app stores know a product.
struct StoreIds {
    std::string ProductId; // the name that the game uses, also in IStore's functions
    std::string GooglePlayId, AppleAppStoreId;
};

// A purchase as delivered by the store, with the store's signature. It must be verified by Receipt::Read.
struct SignedReceipt {
    std::string Text;
    Bytes Signature;
};

PLATFORM_ENUM(StoreNotices, int32_t, AccountNeeded, ConnectionIssue, CompleteItLater, WaitingForApproval)

// Receives the store's events, on the main thread.
class IStoreListener {
public:
    virtual ~IStoreListener();

    virtual void OnReady(std::span<const StorePrice> prices) = 0;
    virtual void OnUnavailable(IIAPManagerAvailabilities why) = 0;
    virtual void OnDelivered(const SignedReceipt& receipt) = 0; // paid, deferred, cancelled or refunded
    virtual void OnFailed(const std::string& productId, const IIAPPurchaseResult& why) = 0;
    virtual void OnNotice(StoreNotices notice) = 0;
};

// The platform's store. It delivers each purchase at every start until it is confirmed.
class IStore {
public:
    virtual ~IStore();

    virtual void Start(std::span<const StoreIds> products, IStoreListener& listener) = 0;
    virtual void Buy(const std::string& productId) = 0;
    virtual void Confirm(const std::string& transactionId) = 0;
};

} // namespace kt7
