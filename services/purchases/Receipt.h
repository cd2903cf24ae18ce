#pragma once

#include "platform/base/NamedEnum.h"
#include "services/purchases/IStore.h"

#include <array>
#include <optional>

namespace kt7 {

PLATFORM_ENUM(ReceiptStates, int32_t, Paid, Deferred, Cancelled, Refunded)

struct Receipt {
    using Key = std::array<uint8_t, 32>; // Ed25519

    std::string ProductId, TransactionId;
    ReceiptStates State = ReceiptStates::Paid;

    // The store's public key, which is part of the program.
    static const Key& KeyOfBuild();

    // Verifies and reads a receipt. Returns none if the signature is wrong or the content damaged.
    static std::optional<Receipt> Read(const SignedReceipt& receipt, const Key& key);
    SignedReceipt Sign(const Key& secret) const;
};

} // namespace kt7
