#pragma once

#include "contracts/services/IIAPManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/persistence/Bytes.h"

namespace kt7 {

// A product and its discounted version, which replaces it in the shop during a sale.
class DiscountableIAP final : public IDiscountableIAP {
public:
    static constexpr int32_t MaxLengthPersistedData = 1024;

    DiscountableIAP(IIAP& undiscounted, IIAP& discounted) : undiscounted_(undiscounted), discounted_(discounted) {}
    ~DiscountableIAP() override;

    IIAP& Undiscounted() { return undiscounted_; }
    IIAP& Discounted() override { return discounted_; }
    IIAP& GetDiscountedIfSoOrUndiscounted(DateTimeReplacement utcNow) override;
    bool IsCurrentlyDiscounted(DateTimeReplacement utcNow) override;
    double GetDiscountedSecondsLeft(DateTimeReplacement utcNow) override;
    void SetDiscountedNow(DateTimeReplacement utcNow, float secondsDiscounted);
    DateTimeReplacement LastDiscounted() const { return lastDiscounted_; }

    Bytes Persist() const;
    // Empty data, or data of a newer version, means that there was no sale yet.
    void Unpersist(const Bytes& persistedValue);

private:
    IIAP& undiscounted_;
    IIAP& discounted_;
    DateTimeReplacement lastDiscounted_;
    DateTimeReplacement nextUndiscounted_; // the end of the sale; "never" without a sale
};

} // namespace kt7
