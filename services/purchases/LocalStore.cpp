/*
 * Simulates a store with a ledger in a JSON file. Start, Take and Confirm change it through
 * ChangeLedger, which reads the file anew each time and so sees what other devices wrote. Start
 * must come first, as it sets the listener that gets the results. An answer in Buy's dialog leads
 * to Take, which records a charge; Deliver then signs it as a receipt for the listener, whose call
 * of Confirm deletes the charge.
 */
#include "services/purchases/LocalStore.h"

#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/persistence/files/SharedListFile.h"
#include "core/results/Failures.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "core/values/Guid.h"
#include "game/shop/ProductTable.h"
#include "game/shop/Products.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>

namespace kt7 {
namespace {

using platform::Json;

// Private key for Deliver. The listener must check receipts with the matching public key, or
// Receipt::Read refuses them.
constexpr Receipt::Key Secret = {
#include "services/purchases/TestStoreSecret.inc"
};

// Gives "TEST 12.05" for 1205 cents, where :02 keeps the zero, and an empty text for an unknown
// product.
std::string PriceOf(const std::string& productId) {
    const auto rows = ProductTable::Rows();
    const auto row = std::ranges::find_if(rows, [&](const ProductRow& each) { return each.Id == productId; });
    return row == rows.end() ? "" : fmt::format("TEST {}.{:02}", row->Cents / 100, row->Cents % 100);
}

// A missing text or an unknown state throws, which ends ChangeLedger before it writes, so the file
// stays as it was. Only "device" may be missing; it is then empty, and IsOurs accepts the charge
// on whichever device reads it.
std::vector<LocalStore::Charge> ChargesIn(const Json::List& ledger) {
    std::vector<LocalStore::Charge> charges;
    for (const Json& charge : ledger) {
        const auto text = [&charge](const char* name) {
            const Json* const value = charge.Find(name);
            if (!value || !value->AsText()) throw InvalidPersistedDataException::Invalid();
            return *value->AsText();
        };
        const auto state = platform::EnumFromName<ReceiptStates>(text("state"));
        if (!state) throw InvalidPersistedDataException::Invalid();
        charges.push_back(
            {{text("product"), text("transaction"), *state}, charge.Find("device") ? text("device") : ""});
    }
    return charges;
}

// Must use the same member names as ChargesIn. States are stored by name, so their order in the
// enum doesn't matter to the file.
Json::List LedgerOf(const std::vector<LocalStore::Charge>& charges) {
    Json::List ledger;
    for (const auto& [purchase, device] : charges)
        ledger.emplace_back(Json::Object{{"transaction", purchase.TransactionId},
                                         {"product", purchase.ProductId},
                                         {"state", platform::EnumName(purchase.State)},
                                         {"device", device}});
    return ledger;
}

} // namespace

LocalStore::LocalStore(IFileLayer& files, const std::string& folder, std::string device, const IUIContext& ui)
    : files_(files), path_(folder + "/store.json"), device_(std::move(device)), ui_(ui) {}
LocalStore::~LocalStore() = default;

template <class F>
void LocalStore::ChangeLedger(F change) {
    SharedListFile ledger(files_, path_);
    std::vector<Charge> charges = ChargesIn(ledger.Read());
    // `change` must return true if it altered a charge, or else charges_ would differ from the
    // file.
    if (change(charges)) ledger.Write(LedgerOf(charges));
    charges_ = std::move(charges);
}

// Compares the texts first and asks the file system only if they differ. Errors go to `unknown`
// instead of being thrown. A folder that can't be examined, such as for lack of access, doesn't
// count as gone, so its charges stay with their device.
bool LocalStore::IsOurs(const Charge& charge) const {
    std::error_code unknown;
    return charge.Device == device_ || charge.Device.empty() ||
           std::filesystem::equivalent(charge.Device, device_, unknown) || // two paths to the same folder
           (!std::filesystem::exists(charge.Device, unknown) && !unknown);
}

// Delivers the open purchases of this device and of devices whose folder no longer exists. Deferred ones count as paid
// now. If the file can't be read or written, reports that the store is unavailable.
void LocalStore::Start(std::span<const StoreIds> products, IStoreListener& listener) {
    listener_ = &listener;
    std::vector<Receipt> open;
    const bool isOpen = Guarded("opening the local store", [&] {
        ChangeLedger([&](std::vector<Charge>& charges) {
            bool isChanged = false;
            for (Charge& charge : charges) {
                if (!IsOurs(charge)) continue;
                // Must run before the two assignments below, which remove the differences it looks
                // for. A paid charge that already names this device needs no write; a deferred one
                // does.
                isChanged = isChanged || charge.Device != device_ || charge.Purchase.State == ReceiptStates::Deferred;
                charge.Device = device_;
                if (charge.Purchase.State == ReceiptStates::Deferred) charge.Purchase.State = ReceiptStates::Paid;
                open.push_back(charge.Purchase);
            }
            return isChanged;
        });
    });
    if (!isOpen) return listener.OnUnavailable(IIAPManagerAvailabilities::Engine_UnavailableUnknown);
    std::vector<StorePrice> prices;
    for (const StoreIds& product : products)
        prices.push_back({product.ProductId, PriceOf(product.ProductId), {}, "USD"});
    listener.OnReady(prices);
    // Delivers after ChangeLedger has ended, since the listener may call Confirm at once, which
    // opens the ledger again.
    for (const Receipt& purchase : open) Deliver(purchase);
}

void LocalStore::Buy(const std::string& productId) {
    // Makes the callback for a button. It holds its own copy of the product's id, because the
    // answer may come after Buy has returned.
    const auto charge = [this, productId](ReceiptStates state) {
        return Fn(this, [this, productId, state] { Take(productId, state); });
    };
    ui_.UIManager()->ShowChooseMessage(
        AsDirectString(fmt::format("TEST STORE, no money is spent.\n{}: {}", productId, PriceOf(productId))),
        charge(ReceiptStates::Paid), charge(ReceiptStates::Deferred), AsDirectString("Buy"),
        AsDirectString("Pay later"),
        Fn(this,
           [this, productId] {
               // Nothing was written to the ledger on this path, so there is nothing to confirm
               // later.
               listener_->OnFailed(productId, {IIAPPurchaseResults::Error_Engine_UserCancelled, {}});
           }),
        nullptr);
}

void LocalStore::Take(const std::string& productId, ReceiptStates state) {
    // The new id makes each purchase a transaction of its own, even if the same product is bought
    // twice.
    const Receipt purchase{productId, Guid::New().ToString(), state};
    try {
        ChangeLedger([&](std::vector<Charge>& charges) {
            charges.push_back({purchase, device_});
            return true;
        });
    } catch (const std::exception& failure) {
        // Without a record in the file, the purchase isn't delivered: it couldn't be repeated
        // after a crash.
        return listener_->OnFailed(productId, {IIAPPurchaseResults::Error_Engine_Unknown, failure.what()});
    }
    Deliver(purchase);
    // The listener has already received the deferred receipt. The charge stays deferred in the
    // file until a later Start turns it into a paid one.
    if (state == ReceiptStates::Deferred) listener_->OnNotice(StoreNotices::CompleteItLater);
}

void LocalStore::Deliver(const Receipt& purchase) { listener_->OnDelivered(purchase.Sign(Secret)); }

// Removes the purchase from the file. If that fails, the purchase is delivered again at the next start.
void LocalStore::Confirm(const std::string& transactionId) {
    Guarded("confirming a purchase", [&] {
        ChangeLedger([&](std::vector<Charge>& charges) {
            // An id that isn't in the ledger erases nothing, so the result is false and the file
            // isn't written.
            return std::erase_if(charges, [&](const Charge& charge) {
                       return charge.Purchase.TransactionId == transactionId;
                   }) > 0;
        });
    });
}

} // namespace kt7
