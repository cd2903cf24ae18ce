#include "services/purchases/LocalStore.h"

#include "contracts/managers/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/results/Failures.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "core/values/Guid.h"
#include "game/shop/ProductTable.h"
#include "game/shop/Products.h"
#include "platform/content/Json.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7 {
namespace {

using platform::Json;

constexpr Receipt::Key Secret = {
#include "services/purchases/TestStoreSecret.inc"
};

std::string PriceOf(const std::string& productId) {
    const auto rows = ProductTable::Rows();
    const auto row = std::ranges::find_if(rows, [&](const ProductRow& each) { return each.Id == productId; });
    return row == rows.end() ? "" : fmt::format("TEST {}.{:02}", row->Cents / 100, row->Cents % 100);
}

} // namespace

LocalStore::LocalStore(IFileLayer& files, const std::string& folder, const IUIContext& ui)
    : files_(files), path_(folder + "/store.json"), ui_(ui) {}
LocalStore::~LocalStore() = default;

// A ledger that can't be read closes the store: it may hold what was paid.
void LocalStore::Load() {
    charges_.clear();
    if (!files_.Exists(path_)) return;
    const Bytes bytes = files_.Read(path_);
    const Json ledger = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    const Json::List* const charges = ledger.AsList();
    if (!charges) throw InvalidPersistedDataException::Invalid();
    for (const Json& charge : *charges) {
        const auto text = [&charge](const char* name) {
            const Json* const value = charge.Find(name);
            if (!value || !value->AsText()) throw InvalidPersistedDataException::Invalid();
            return *value->AsText();
        };
        const auto state = platform::EnumFromName<ReceiptStates>(text("state"));
        if (!state) throw InvalidPersistedDataException::Invalid();
        charges_.push_back({text("product"), text("transaction"), *state});
    }
}

void LocalStore::Save(std::vector<Receipt> charges) {
    Json::List ledger;
    for (const Receipt& charge : charges)
        ledger.emplace_back(Json::Object{{"transaction", charge.TransactionId},
                                         {"product", charge.ProductId},
                                         {"state", platform::EnumName(charge.State)}});
    const std::string text = Json(std::move(ledger)).Text();
    files_.CreateFolders(FolderOf(path_));
    ReplaceFile(files_, path_, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    charges_ = std::move(charges);
}

// What was to be paid later is paid now.
void LocalStore::Start(std::span<const StoreIds> products, IStoreListener& listener) {
    listener_ = &listener;
    const bool isOpen = Guarded("opening the local store", [this] {
        Load();
        std::vector<Receipt> charges = charges_;
        for (Receipt& charge : charges)
            if (charge.State == ReceiptStates::Deferred) charge.State = ReceiptStates::Paid;
        if (std::ranges::any_of(charges_, [](const Receipt& c) { return c.State == ReceiptStates::Deferred; }))
            Save(std::move(charges));
    });
    if (!isOpen) return listener.OnUnavailable(IIAPManagerAvailabilities::Engine_UnavailableUnknown);
    std::vector<StorePrice> prices;
    for (const StoreIds& product : products)
        prices.push_back({product.ProductId, PriceOf(product.ProductId), {}, "USD"});
    listener.OnReady(prices);
    for (const Receipt& charge : std::vector(charges_)) Deliver(charge);
}

void LocalStore::Buy(const std::string& productId) {
    const auto charge = [this, productId](ReceiptStates state) {
        return Fn(this, [this, productId, state] { Charge(productId, state); });
    };
    ui_.UIManager()->ShowChooseMessage(
        AsDirectString(fmt::format("TEST STORE, no money is spent.\n{}: {}", productId, PriceOf(productId))),
        charge(ReceiptStates::Paid), charge(ReceiptStates::Deferred), AsDirectString("Buy"),
        AsDirectString("Pay later"),
        Fn(this,
           [this, productId] {
               listener_->OnFailed(productId, {IIAPPurchaseResults::Error_Engine_UserCancelled, {}});
           }),
        nullptr);
}

void LocalStore::Charge(const std::string& productId, ReceiptStates state) {
    const Receipt charge{productId, Guid::New().ToString(), state};
    std::vector<Receipt> charges = charges_;
    charges.push_back(charge);
    try {
        Save(std::move(charges));
    } catch (const Failure& failure) {
        return listener_->OnFailed(productId, {IIAPPurchaseResults::Error_Engine_Unknown, failure.Message()});
    }
    Deliver(charge);
    if (state == ReceiptStates::Deferred) listener_->OnNotice(StoreNotices::CompleteItLater);
}

void LocalStore::Deliver(const Receipt& charge) { listener_->OnDelivered(charge.Sign(Secret)); }

// If that can't be written, the purchase is delivered and confirmed once more.
void LocalStore::Confirm(const std::string& transactionId) {
    std::vector<Receipt> charges = charges_;
    std::erase_if(charges, [&](const Receipt& charge) { return charge.TransactionId == transactionId; });
    Guarded("confirming a purchase", [&] { Save(std::move(charges)); });
}

} // namespace kt7
