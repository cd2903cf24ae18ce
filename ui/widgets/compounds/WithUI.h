#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

// A component whose UI can be hidden as a whole.
class WithUI : public ComponentExtensionBase {
public:
    ~WithUI() override;

    platform::Ref<platform::SceneObject> UI; // the component's own object, unless the template sets it

    void SetEnabled(bool enabled) const;
    static void Describe(platform::Fields<WithUI>& fields);
};

} // namespace kt7
