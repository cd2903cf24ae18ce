#pragma once

#include "core/components/Singleton.h"

namespace kt7 {

// Discards the cached values of the last frame before anybody reads them in the next one, and when the application
// is paused. The engine adapter makes sure that there is one.
class CachedValueComponent final : public Singleton<CachedValueComponent> {
public:
    static constexpr int HookOrder = -300;

    ~CachedValueComponent() override;

    void OnFrame() override;
    void OnAppPause(bool paused) override;
};

} // namespace kt7
