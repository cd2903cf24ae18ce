#pragma once

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

// On a screen that is higher than a phone's a dialog is larger.
class DialogGrowth final : public platform::Component {
public:
    float Beside = 0; // units that stay free at each side, for arrows

    void OnCreated() override { Grow(); }
    void OnFrame() override { Grow(); }
    static void Describe(platform::Fields<DialogGrowth>& fields);

private:
    void Grow();
};

} // namespace kt7
