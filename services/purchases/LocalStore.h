#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/files/FileLayer.h"
#include "services/purchases/IStore.h"
#include "services/purchases/Receipt.h"

#include <string>
#include <vector>

namespace kt7 {

class IUIContext;

// A store in a folder, for trying out purchases. It asks in a dialog and takes no money. What it has charged lies in
// store.json before anybody hears of it, and stays there until it is confirmed. Several devices of one player may use
// the folder at once: each is delivered what it has bought, and what was bought on one that is gone.
class LocalStore final : public CallbackTarget, public IStore {
public:
    // A device is the folder with its saves.
    LocalStore(IFileLayer& files, const std::string& folder, std::string device, const IUIContext& ui);
    ~LocalStore() override;

    void Start(std::span<const StoreIds> products, IStoreListener& listener) override;
    void Buy(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;

    struct Charge {
        Receipt Purchase;
        std::string Device; // "": unknown
    };
    const std::vector<Charge>& Charges() const { return charges_; } // of all devices, when the ledger was last seen

private:
    // The change answers whether there is one. Throws, and nothing has changed.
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
