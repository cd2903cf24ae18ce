#pragma once

#include "platform/base/NamedEnum.h"
#include "services/purchases/IStore.h"

#include <array>
#include <optional>

namespace kt7 {

PLATFORM_ENUM(ReceiptStates, int32_t, Paid, Deferred, Cancelled, Refunded)

// A purchase as the store has signed it.
struct Receipt {
    using Key = std::array<uint8_t, 32>; // Ed25519

    std::string ProductId, TransactionId;
    ReceiptStates State = ReceiptStates::Paid;

    // The public key that this program was built with.
    static const Key& KeyOfBuild();

    // None: another signature, or no receipt at all.
    static std::optional<Receipt> Read(const SignedReceipt& receipt, const Key& key);
    SignedReceipt Sign(const Key& secret) const;
};

} // namespace kt7
