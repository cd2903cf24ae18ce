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
// store.json before anybody hears of it, and stays there until it is confirmed.
class LocalStore final : public CallbackTarget, public IStore {
public:
    LocalStore(IFileLayer& files, const std::string& folder, const IUIContext& ui);
    ~LocalStore() override;

    void Start(std::span<const StoreIds> products, IStoreListener& listener) override;
    void Buy(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;

    const std::vector<Receipt>& Charges() const { return charges_; }

private:
    void Load();
    void Save(std::vector<Receipt> charges); // throws, and nothing has changed
    void Charge(const std::string& productId, ReceiptStates state);
    void Deliver(const Receipt& charge);

    IFileLayer& files_;
    const std::string path_;
    const IUIContext& ui_;
    IStoreListener* listener_ = nullptr;
    std::vector<Receipt> charges_;
};

} // namespace kt7
