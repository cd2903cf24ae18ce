#include "contracts/trade/IBuyable.h"

namespace kt7 {

IBuyableBaseIContextBase::~IBuyableBaseIContextBase() = default;
IBuyableBase::~IBuyableBase() = default;

const IBuyableBaseContextBaseImpl& IBuyableBaseContextBaseImpl::Standard() {
    static const IBuyableBaseContextBaseImpl context(IBuyableBaseBuyOptions::Standard);
    return context;
}

const IBuyableBaseContextBaseImpl& IBuyableBaseContextBaseImpl::ForFree() {
    static const IBuyableBaseContextBaseImpl context(IBuyableBaseBuyOptions::ForFree);
    return context;
}

} // namespace kt7
