#pragma once

namespace kt7 {

class ExchangeOptionSpecification;
class IGameIFunds;

class IGameReal {
public:
    virtual ~IGameReal();

    virtual IGameIFunds& Funds() = 0;

    // The offers of the exchange window: 1 and 2 give diamonds for skill points, 3 and 4 give coins for diamonds.
    virtual ExchangeOptionSpecification ExchangeOptionSpecification1() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification2() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification3() = 0;
    virtual ExchangeOptionSpecification ExchangeOptionSpecification4() = 0;
};

} // namespace kt7
