#pragma once

#include "core/enums/Currencies.h"
#include "core/money/MonetaryValueComparisionResults.h"
#include "core/observables/IObservableSupport.h"
#include "core/values/BigInt.h"

#include <string>

namespace kt7 {

class IUIContext;
class SimpleMonetaryValueStructBased;

// Funds as others see them: they change, and can be watched (GetObservable).
class IMonetaryValue : public IObservableSupport<IMonetaryValue> {
public:
    virtual Currencies Currency() const = 0;
    virtual BigInt Amount() const = 0;
    virtual bool IsCompatible(const IMonetaryValue& other) const = 0;
    virtual bool IsCompatible(const SimpleMonetaryValueStructBased& other) const = 0;
    virtual bool IsZero() const = 0;
    virtual bool IsPositive() const = 0;
    virtual bool IsNegative() const = 0;
    virtual MonetaryValueComparisionResults CompareToInDetail(const IMonetaryValue& other) const = 0;
    virtual MonetaryValueComparisionResults CompareToInDetail(const SimpleMonetaryValueStructBased& other) const = 0;
    virtual std::string GetText(const IUIContext& uiContext, bool includeCurrency) const = 0;
};

// Changes answer false, and do nothing, for a value in another currency.
class IMonetaryValueWritable : public IMonetaryValue {
public:
    virtual bool Add(const SimpleMonetaryValueStructBased& other) = 0;
    virtual bool Subtract(const SimpleMonetaryValueStructBased& other) = 0;
    // These also take diamonds into coins.
    virtual bool AddWithConversion(const SimpleMonetaryValueStructBased& other) = 0;
    virtual bool SubtractWithConversion(const SimpleMonetaryValueStructBased& other) = 0;
    // In the own currency.
    virtual bool Add(const BigInt& amount) = 0;
    virtual bool Subtract(const BigInt& amount) = 0;
    virtual void Set(BigInt amount) = 0;
};

} // namespace kt7
