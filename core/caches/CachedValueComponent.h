#pragma once

#include "core/components/Singleton.h"

namespace kt7 {

// Discards cached values with the option OnUpdate: in each frame before the managers are updated, and when the
// application is paused.
class CachedValueComponent final : public Singleton<CachedValueComponent> {
public:
    static constexpr int HookOrder = -300;

    ~CachedValueComponent() override;

    void OnFrame() override;
    void OnAppPause(bool paused) override;
};

} // namespace kt7
