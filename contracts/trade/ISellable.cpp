#include "contracts/trade/ISellable.h"

namespace kt7 {

ISellableBaseIContextBase::~ISellableBaseIContextBase() = default;
ISellableBase::~ISellableBase() = default;

const IBuyableBaseIContextBase& BuyableContextFor(ISellableBaseSellOptions sellOption) {
    return sellOption == ISellableBaseSellOptions::ForFree ? IBuyableBaseContextBaseImpl::ForFree()
                                                           : IBuyableBaseContextBaseImpl::Standard();
}

const ISellableBaseContextBaseImpl& ISellableBaseContextBaseImpl::Standard() {
    static const ISellableBaseContextBaseImpl context(ISellableBaseSellOptions::Standard);
    return context;
}

const ISellableBaseContextBaseImpl& ISellableBaseContextBaseImpl::ForFree() {
    static const ISellableBaseContextBaseImpl context(ISellableBaseSellOptions::ForFree);
    return context;
}

} // namespace kt7
