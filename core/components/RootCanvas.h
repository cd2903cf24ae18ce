#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace platform {
class Canvas;
template <class T>
class Fields;
} // namespace platform

namespace kt7 {

// Holds the UI context for the components below it.
class RootCanvas final : public ComponentExtensionBase {
public:
    ~RootCanvas() override;

    using ComponentExtensionBase::UIContext;
    // The Canvas component of the same object. Only a test uses it so far.
    platform::Canvas* Canvas();

    static void Describe(platform::Fields<RootCanvas>&) {}

private:
    void ProvideUIContext() override {}

    platform::Ref<platform::Canvas> canvas_;
};

} // namespace kt7
