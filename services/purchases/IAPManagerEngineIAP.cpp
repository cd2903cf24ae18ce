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

constexpr float SecondsBetweenPayouts = 30; // while no game takes a purchase
constexpr float SecondsBetweenLooks = 1;    // whether the game was saved

using Results = IIAPPurchaseResults;

// A purchase that can't be paid stays open: a later version pays it, or the store gives the money back.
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

// The store's words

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
    if (!receipt) { // nothing in it can be believed, not even which product it is about
        platform::Log(platform::LogLevel::Error, "a purchase without the store's signature is ignored");
        std::vector<std::string> asked;
        for (const auto& [productId, caller] : callers_) asked.push_back(productId);
        for (const std::string& productId : asked) // whoever is answered may ask again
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
    // Also for a game that it was paid to but that hasn't saved it: if that ends, the next one isn't paid.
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

// Purchases

void IAPManagerEngineIAP::StartPurchase(IAPBase& product, const Action<IIAPPurchaseResult>& onEnd) {
    const std::string id = product.Row().Id;
    Answer(id, {Results::Cancelled, {}}); // who asked before
    callers_[id] = onEnd;
    store_->Buy(id);
}

// He may buy again at once.
void IAPManagerEngineIAP::Answer(const std::string& productId, const IIAPPurchaseResult& result) {
    const auto caller = callers_.extract(productId);
    if (caller) Guarded("the answer to a purchase", [&] { caller.mapped()(result); });
}

// A new game is paid a frame after its start: windows hear of it later than this manager.
void IAPManagerEngineIAP::PlayGame(IGame& game) {
    IAPManagerBase::PlayGame(game);
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadNextFrame(
        Bind<&IAPManagerEngineIAP::PayWaiting>(this));
}

// Goods that were never saved go with their game; the next one is paid.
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
        if (waiting_.contains(transactionId)) Pay(transactionId, *product); // what is paid may call back here
    if (waiting_.empty() || std::exchange(paysLater_, true)) return;
    const Action<> payAgain = Fn(this, [this] {
        paysLater_ = false;
        PayWaiting();
    });
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(payAgain, SecondsBetweenPayouts);
}

// The id enters the set first: the payout may save the game, which must hold both.
void IAPManagerEngineIAP::Pay(const std::string& transactionId, IAPBase& product) {
    if (!CurrentGame()) return;
    const std::shared_ptr<GameBase> game = Hold(CurrentGame());
    if (!paidOut_.insert(transactionId).second) { // its save, read since the delivery, holds the goods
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
    unsaved_[transactionId] = {&product, game->Saver().SavesWritten()};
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
    const int saves = CurrentGame() ? CurrentGame()->Saver().SavesWritten() : 0;
    std::vector<std::string> saved;
    for (const auto& [transactionId, purchase] : unsaved_)
        if (purchase.SavesWritten < saves) saved.push_back(transactionId);
    for (const std::string& transactionId : saved) // the store may deliver the next one at once
        if (unsaved_.erase(transactionId) > 0) store_->Confirm(transactionId);
    if (unsaved_.empty() || std::exchange(confirmsLater_, true)) return;
    const Action<> lookAgain = Fn(this, [this] {
        confirmsLater_ = false;
        ConfirmSaved();
    });
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(lookAgain, SecondsBetweenLooks);
}

// The record

Bytes IAPManagerEngineIAP::PersistImplementationDetails() {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteStringsOrThrow(std::vector<std::string>(paidOut_.begin(), paidOut_.end()), AllowedLength::Any);
    return writer.GetBytesAndCleanup().Value();
}

// What was paid to the game before stays known: the store may deliver it once more.
void IAPManagerEngineIAP::UnpersistImplementationDetails(const Bytes& persistedValue) {
    if (persistedValue.empty()) return;
    Guarded("reading the ids of paid purchases", [&] {
        ConverterFromBytesBasedOnBinaryWriter reader(persistedValue);
        for (int32_t left = reader.ReadIntOrThrow(); left > 0; --left) paidOut_.insert(reader.ReadStringOrThrow());
    });
}

} // namespace kt7
