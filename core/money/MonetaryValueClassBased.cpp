#include "core/money/MonetaryValueClassBased.h"

#include "core/observables/ObservableObjectHelper.h"

namespace kt7 {

MonetaryValueClassBased::MonetaryValueClassBased(const IMonetaryValue& value)
    : MonetaryValueClassBased(value.Currency(), value.Amount()) {}

MonetaryValueClassBased::MonetaryValueClassBased(const SimpleMonetaryValueStructBased& value)
    : MonetaryValueClassBased(value.Currency, value.Amount) {}

MonetaryValueClassBased::MonetaryValueClassBased(Currencies currency, BigInt amount, std::optional<BigInt> min,
                                                 std::optional<BigInt> max)
    : currency_(currency), min_(std::move(min)), max_(std::move(max)), amount_(std::move(amount)) {}

MonetaryValueClassBased::~MonetaryValueClassBased() = default;

Result<std::shared_ptr<MonetaryValueClassBased>>
MonetaryValueClassBased::AddOrCreate(std::shared_ptr<MonetaryValueClassBased> previous,
                                     const SimpleMonetaryValueStructBased& value) {
    using Answer = Result<std::shared_ptr<MonetaryValueClassBased>>;
    if (!previous) return Answer::Of(std::make_shared<MonetaryValueClassBased>(value));
    const bool added = previous->Add(value);
    return Answer::Of(std::move(previous), added ? ResultException::NONE : ResultException("Cannot Add"));
}

void MonetaryValueClassBased::Set(BigInt amount) {
    amount_ = std::move(amount);
    if (max_ && amount_ > *max_) amount_ = *max_;
    if (min_ && amount_ < *min_) amount_ = *min_;
    if (observable_) observable_->InvokeChanged();
}

bool MonetaryValueClassBased::Add(const BigInt& amount) {
    Set(amount_ + amount);
    return true;
}

bool MonetaryValueClassBased::Subtract(const BigInt& amount) { return Add(-amount); }

bool MonetaryValueClassBased::Add(const SimpleMonetaryValueStructBased& other) {
    return IsCompatible(other) && Add(other.Amount);
}

bool MonetaryValueClassBased::Subtract(const SimpleMonetaryValueStructBased& other) {
    return IsCompatible(other) && Subtract(other.Amount);
}

bool MonetaryValueClassBased::AddWithConversion(const SimpleMonetaryValueStructBased& other) {
    return Add(currency_ == Currencies::Coin ? other.ForceToCoinsIfPossible() : other);
}

bool MonetaryValueClassBased::SubtractWithConversion(const SimpleMonetaryValueStructBased& other) {
    return Subtract(currency_ == Currencies::Coin ? other.ForceToCoinsIfPossible() : other);
}

MonetaryValueComparisionResults MonetaryValueClassBased::CompareToInDetail(const IMonetaryValue& other) const {
    return CompareToInDetail(SimpleMonetaryValueStructBased(other));
}

MonetaryValueComparisionResults
MonetaryValueClassBased::CompareToInDetail(const SimpleMonetaryValueStructBased& other) const {
    using Results = MonetaryValueComparisionResults;
    if (!IsCompatible(other)) return Results::Incompatible;
    if (amount_ == other.Amount) return Results::CompatibleEqual;
    return amount_ > other.Amount ? Results::CompatibleFirstGreater : Results::CompatibleFirstLess;
}

std::string MonetaryValueClassBased::GetText(const IUIContext& uiContext, bool includeCurrency) const {
    return SimpleMonetaryValueStructBased(*this).GetText(uiContext, includeCurrency);
}

ObservableObjectHelper<IMonetaryValue*>&
MonetaryValueClassBased::GetObservable(const ObservableObjectBaseContext& context) {
    return ObserveSelf<IMonetaryValue>(observable_, *this, context);
}

} // namespace kt7
