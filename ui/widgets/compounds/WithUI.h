#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

// A part of a view that can be hidden as a whole.
class WithUI : public ComponentExtensionBase {
public:
    ~WithUI() override;

    platform::Ref<platform::SceneObject> UI; // unless authored, its own object

    void SetEnabled(bool enabled) const;
    static void Describe(platform::Fields<WithUI>& fields);
};

} // namespace kt7
