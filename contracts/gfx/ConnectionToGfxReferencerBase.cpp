#include "contracts/gfx/ConnectionToGfxReferencerBase.h"

#include "contracts/gfx/IConnectionToGfx.h"

namespace kt7 {

ConnectionToGfxReferencerBase::~ConnectionToGfxReferencerBase() = default;

IConnectionToGfx& ConnectionToGfxReferencerBase::Connection() {
    if (!connection_) connection_ = CreateNewConnection();
    return *connection_;
}

} // namespace kt7
