#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace platform {
class Canvas;
template <class T>
class Fields;
} // namespace platform

namespace kt7 {

// Carries the UI context for everything below it. The start-up gives it one before it registers any manager.
class RootCanvas final : public ComponentExtensionBase {
public:
    ~RootCanvas() override;

    using ComponentExtensionBase::UIContext;
    // The one on the same object. Nothing asks for it so far.
    platform::Canvas* Canvas();

    static void Describe(platform::Fields<RootCanvas>&) {}

private:
    void ProvideUIContext() override {}

    platform::Ref<platform::Canvas> canvas_;
};

} // namespace kt7
