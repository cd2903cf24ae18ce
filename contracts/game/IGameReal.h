#pragma once

namespace kt7 {

class ExchangeOptionSpecification;
class IGameIFunds;

// The career as lower layers see it: its funds and the offers of the exchange.
class IGameReal {
public:
    virtual ~IGameReal();

    virtual IGameIFunds& Funds() = 0;

    // The four offers of the exchange, at the present rates.
    virtual ExchangeOptionSpecification ExchangeOptionSpecification1() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification2() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification3() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification4() = 0;
};

} // namespace kt7
