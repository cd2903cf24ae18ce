#include "core/caches/CachedValueComponent.h"

#include "core/caches/CachedValue.h"

namespace kt7 {

CachedValueComponent::~CachedValueComponent() = default;

void CachedValueComponent::OnFrame() { CachedValueBase::InvalidateListed(); }

void CachedValueComponent::OnAppPause(bool paused) {
    if (paused) CachedValueBase::InvalidateListed();
}

} // namespace kt7
