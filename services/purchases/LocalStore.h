#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/files/FileLayer.h"
#include "services/purchases/IStore.h"
#include "services/purchases/Receipt.h"

#include <string>
#include <vector>

namespace kt7 {

class IUIContext;

// Replaces the store for local tests: asks in a dialog, and takes no money. Purchases are written to store.json in a
// folder before they are delivered, and stay there until they are confirmed. Several devices of one player may use the
// folder at the same time.
class LocalStore final : public CallbackTarget, public IStore {
public:
    // `device` is the folder with the device's saves.
    LocalStore(IFileLayer& files, const std::string& folder, std::string device, const IUIContext& ui);
    ~LocalStore() override;

    void Start(std::span<const StoreIds> products, IStoreListener& listener) override;
    void Buy(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;

    struct Charge {
        Receipt Purchase;
        std::string Device; // empty if unknown
    };
    // The purchases of all devices, as of the last access to the file.
    const std::vector<Charge>& Charges() const { return charges_; }

private:
    // Reads the file, calls `change` with the purchases in it, and writes them if `change` returns true. Throws if the
    // file can't be read or written; nothing is changed then.
    template <class F>
    void ChangeLedger(F change);
    bool IsOurs(const Charge& charge) const;
    void Take(const std::string& productId, ReceiptStates state);
    void Deliver(const Receipt& purchase);

    IFileLayer& files_;
    const std::string path_, device_;
    const IUIContext& ui_;
    IStoreListener* listener_ = nullptr;
    std::vector<Charge> charges_;
};

} // namespace kt7
