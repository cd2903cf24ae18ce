#include "contracts/pictures/ThumbnailManager.h"

#include "core/managers/IInjectionManager.h"

namespace kt7 {

void ThumbnailManager::InjectionManagerSetCalledOnceOnly() {
    cache_.Resize(InjectionManager()->Get<IThumbnailManagerSettings>()->MaxSize());
}

} // namespace kt7
