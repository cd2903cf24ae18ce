/*
 * Decides between a product and its discounted version by two times, the start and the end of the
 * last sale. SetDiscountedNow sets both, GetDiscountedSecondsLeft derives the remaining time from
 * them, and Persist and Unpersist carry them over to the next run. If either time is "never",
 * there is no sale.
 */
#include "game/shop/DiscountableIAP.h"

#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"

#include <algorithm>

namespace kt7 {

static constexpr uint8_t LatestVersion = 0;

DiscountableIAP::~DiscountableIAP() = default;

IIAP& DiscountableIAP::GetDiscountedIfSoOrUndiscounted(DateTimeReplacement utcNow) {
    return IsCurrentlyDiscounted(utcNow) ? discounted_ : undiscounted_;
}

bool DiscountableIAP::IsCurrentlyDiscounted(DateTimeReplacement utcNow) {
    if (GetDiscountedSecondsLeft(utcNow) > 0) return true;
    // Forgetting the end keeps a finished sale from coming back if a later call passes an earlier
    // time.
    nextUndiscounted_ = {};
    return false;
}

double DiscountableIAP::GetDiscountedSecondsLeft(DateTimeReplacement utcNow) {
    if (nextUndiscounted_.DateTime().IsNever() || lastDiscounted_.DateTime().IsNever()) return 0;
    return std::max((nextUndiscounted_ - utcNow).TotalSeconds(), 0.0);
}

void DiscountableIAP::SetDiscountedNow(DateTimeReplacement utcNow, float secondsDiscounted) {
    lastDiscounted_ = utcNow;
    nextUndiscounted_ = DateTimeReplacement(utcNow.DateTime().AddSeconds(secondsDiscounted));
}

Bytes DiscountableIAP::Persist() const {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(LatestVersion);
    writer.WriteLongOrThrow(lastDiscounted_.ToBinary());
    writer.WriteLongOrThrow(nextUndiscounted_.ToBinary());
    return writer.GetBytesAndCleanup().Value();
}

void DiscountableIAP::Unpersist(const Bytes& persistedValue) {
    lastDiscounted_ = nextUndiscounted_ = {};
    if (persistedValue.empty() || persistedValue[0] != LatestVersion) return;
    ConverterFromBytesBasedOnBinaryWriter reader(persistedValue, 1);
    // Kept in a local variable until the second read has succeeded, so that a record cut short
    // leaves both times empty.
    const auto last = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    nextUndiscounted_ = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    lastDiscounted_ = last;
}

} // namespace kt7
