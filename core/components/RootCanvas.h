#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

// Carries the UI context for everything below it. The start-up gives it one before it registers any manager.
class RootCanvas final : public ComponentExtensionBase {
public:
    ~RootCanvas() override;

    using ComponentExtensionBase::UIContext;

private:
    void ProvideUIContext() override {}
};

} // namespace kt7
