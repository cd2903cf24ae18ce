#include "services/purchases/IAPManagerEngineIAP.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/persistence/SaveResults.h"
#include "core/threading/IThreadingManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameCloudBackups.h"
#include "game/core/GameSaver.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

constexpr float SecondsBetweenPayouts = 30; // between attempts to pay out a purchase that no game accepts
constexpr float SecondsBetweenLooks = 1;    // between checks whether the game has been saved

using Results = IIAPPurchaseResults;

// Logs a purchase that can't be paid out. It isn't confirmed, so a later version may pay it out, or the store returns
// the money.
void ReportOpen(const Receipt& receipt, const char* why) {
    platform::Log(platform::LogLevel::Error, "a purchase stays open, " + std::string(why) + ": " + receipt.ProductId +
                                                 " " + receipt.TransactionId);
}

} // namespace

IStore::~IStore() = default;
IStoreListener::~IStoreListener() = default;

IAPManagerEngineIAP::IAPManagerEngineIAP(std::shared_ptr<IStore> storeOrNull, const Receipt::Key& key)
    : store_(std::move(storeOrNull)), key_(key) {}
IAPManagerEngineIAP::~IAPManagerEngineIAP() = default;

void IAPManagerEngineIAP::InjectionManagerSetCalledOnceOnly() {
    IAPManagerBase::InjectionManagerSetCalledOnceOnly();
    if (!store_) return;
    std::vector<StoreIds> products;
    for (const ProductRow& row : ProductTable::Rows())
        products.push_back(
            {row.Id, std::string("com.quorvel.kt7.") + row.GooglePlayId, std::string("kt7.") + row.AppleAppStoreId});
    store_->Start(products, *this);
}

void IAPManagerEngineIAP::OnReady(std::span<const StorePrice> prices) {
    SetPrices(prices);
    SetAvailability(IIAPManagerAvailabilities::Availailable);
}
void IAPManagerEngineIAP::OnUnavailable(IIAPManagerAvailabilities why) { SetAvailability(why); }
void IAPManagerEngineIAP::OnFailed(const std::string& productId, const IIAPPurchaseResult& why) {
    Answer(productId, why);
}

void IAPManagerEngineIAP::OnNotice(StoreNotices notice) {
    auto* const session = InjectionManager()->Get<IGameSessionManager>();
    if (!session) return;
    IGameSessionManagerIVariousLogic& logic = session->VariousLogic();
    switch (notice) {
    case StoreNotices::AccountNeeded: return logic.HandleIAPGooglePlayAccountNeeded();
    case StoreNotices::ConnectionIssue: return logic.HandleIAPPotentialConnectionIssueWithStore();
    case StoreNotices::CompleteItLater: return logic.HandleIAPDeferredPurchaseCompleteItLater();
    case StoreNotices::WaitingForApproval: return logic.HandleIAPPurchaseWaitingForApproval();
    }
}

void IAPManagerEngineIAP::OnDelivered(const SignedReceipt& signedReceipt) {
    const auto receipt = Receipt::Read(signedReceipt, key_);
    if (!receipt) { // not even the product's id can be trusted: reports the error to all callers
        platform::Log(platform::LogLevel::Error, "a purchase without the store's signature is ignored");
        std::vector<std::string> asked;
        for (const auto& [productId, caller] : callers_) asked.push_back(productId);
        for (const std::string& productId : asked) // the callback may start another purchase
            Answer(productId, {Results::Error_Engine_SignatureInvalid, {}});
        return;
    }
    const auto rows = ProductTable::Rows();
    const auto row = std::ranges::find_if(rows, [&](const ProductRow& each) { return each.Id == receipt->ProductId; });
    if (row == rows.end()) {
        ReportOpen(*receipt, "the product is unknown");
        return Answer(receipt->ProductId, {Results::Error_Engine_ProductUnavailable, {}});
    }
    Take(*receipt, Product(row->Product));
}

void IAPManagerEngineIAP::Take(const Receipt& receipt, IAPBase& product) {
    // Ends a purchase that was cancelled or refunded: it isn't waiting or unsaved any more, so no later game gets its
    // goods.
    const auto end = [&](Results result) {
        waiting_.erase(receipt.TransactionId);
        unsaved_.erase(receipt.TransactionId);
        if (!receipt.TransactionId.empty()) store_->Confirm(receipt.TransactionId);
        Answer(receipt.ProductId, {result, {}});
    };
    switch (receipt.State) {
    case ReceiptStates::Deferred: return Answer(receipt.ProductId, {Results::Error_Engine_ExistingPurchasePending, {}});
    case ReceiptStates::Cancelled: return end(Results::Error_Engine_UserCancelled);
    case ReceiptStates::Refunded: return end(Results::Error_Engine_IsRefund);
    case ReceiptStates::Paid: break;
    }
    if (receipt.TransactionId.empty()) {
        ReportOpen(receipt, "it has no id");
        return Answer(receipt.ProductId, {Results::Error_Engine_Unknown, {}});
    }
    if (paidOut_.contains(receipt.TransactionId)) {
        if (!unsaved_.contains(receipt.TransactionId)) store_->Confirm(receipt.TransactionId);
        return Answer(receipt.ProductId, {Results::Error_Engine_DuplicateTransaction, {}});
    }
    waiting_[receipt.TransactionId] = &product;
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadNextFrame(
        Bind<&IAPManagerEngineIAP::PayWaiting>(this));
}

void IAPManagerEngineIAP::StartPurchase(IAPBase& product, const Action<IIAPPurchaseResult>& onEnd) {
    const std::string id = product.Row().Id;
    Answer(id, {Results::Cancelled, {}}); // cancels a previous request for the same product
    callers_[id] = onEnd;
    store_->Buy(id);
}

// Removes the callback before it is called, as it may start another purchase.
void IAPManagerEngineIAP::Answer(const std::string& productId, const IIAPPurchaseResult& result) {
    const auto caller = callers_.extract(productId);
    if (caller) Guarded("the answer to a purchase", [&] { caller.mapped()(result); });
}

// Waits for the next frame before it pays out purchases: the windows get the new game later than this manager.
void IAPManagerEngineIAP::PlayGame(IGame& game) {
    IAPManagerBase::PlayGame(game);
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadNextFrame(
        Bind<&IAPManagerEngineIAP::PayWaiting>(this));
}

// Purchases whose goods were never saved wait for a payout again: these goods are lost with this game, so the next game
// gets them.
void IAPManagerEngineIAP::StopPlayingGame(IGame& game) {
    if (CurrentGame() && CurrentGame() == dynamic_cast<GameBase*>(&game)) {
        ConfirmSaved();
        for (const auto& [transactionId, purchase] : std::exchange(unsaved_, {})) {
            paidOut_.erase(transactionId);
            waiting_[transactionId] = purchase.Product;
        }
    }
    IAPManagerBase::StopPlayingGame(game);
}

void IAPManagerEngineIAP::PayWaiting() {
    for (const auto& [transactionId, product] : std::map(waiting_))
        if (waiting_.contains(transactionId)) Pay(transactionId, *product); // a payout may call this function again
    if (waiting_.empty() || std::exchange(paysLater_, true)) return;
    const Action<> payAgain = Fn(this, [this] {
        paysLater_ = false;
        PayWaiting();
    });
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(payAgain, SecondsBetweenPayouts);
}

// Pays out a purchase. Adds its id before the payout, which may save the game: goods and id must be in the same save.
void IAPManagerEngineIAP::Pay(const std::string& transactionId, IAPBase& product) {
    if (!CurrentGame()) return;
    const std::shared_ptr<GameBase> game = Hold(CurrentGame());
    if (!paidOut_.insert(transactionId).second) { // the game was loaded from a save that contains the goods
        waiting_.erase(transactionId);
        return store_->Confirm(transactionId);
    }
    bool isPaid = false;
    Guarded("the payout of a purchase", [&] { isPaid = TryActualPayout(product); });
    if (!isPaid) {
        paidOut_.erase(transactionId);
        return;
    }
    waiting_.erase(transactionId);
    unsaved_[transactionId] = {&product, game->Saver().LastStateTaken()};
    Guarded("the save after a purchase", [&] {
        game->SetSaveMightBeDirty();
        static_cast<void>(game->SaveLocally());
        game->CloudBackups().TriggerNetworkBackupSoon();
    });
    ConfirmSaved();
    const std::string productId = product.Row().Id;
    if (callers_.contains(productId)) return Answer(productId, {Results::Success, {}});
    if (auto* const ui = InjectionManager()->Get<IUIManager>())
        Guarded("telling of a purchase", [&] { ui->ShowPurchaseSucceeded(Hold(&product), false); });
}

void IAPManagerEngineIAP::ConfirmSaved() {
    const int written = CurrentGame() ? CurrentGame()->Saver().LastStateWritten() : 0;
    std::vector<std::string> saved;
    for (const auto& [transactionId, purchase] : unsaved_)
        if (purchase.StateBefore < written) saved.push_back(transactionId);
    for (const std::string& transactionId : saved) // the store may deliver the next purchase at once
        if (unsaved_.erase(transactionId) > 0) store_->Confirm(transactionId);
    if (unsaved_.empty() || std::exchange(confirmsLater_, true)) return;
    const Action<> lookAgain = Fn(this, [this] {
        confirmsLater_ = false;
        ConfirmSaved();
    });
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(lookAgain, SecondsBetweenLooks);
}

Bytes IAPManagerEngineIAP::PersistImplementationDetails() {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteStringsOrThrow(std::vector<std::string>(paidOut_.begin(), paidOut_.end()), AllowedLength::Any);
    return writer.GetBytesAndCleanup().Value();
}

// Adds the saved ids. Keeps those that are already known, since the store may deliver their purchases again.
void IAPManagerEngineIAP::UnpersistImplementationDetails(const Bytes& persistedValue) {
    if (persistedValue.empty()) return;
    Guarded("reading the ids of paid purchases", [&] {
        ConverterFromBytesBasedOnBinaryWriter reader(persistedValue);
        for (int32_t left = reader.ReadIntOrThrow(); left > 0; --left) paidOut_.insert(reader.ReadStringOrThrow());
    });
}

} // namespace kt7
