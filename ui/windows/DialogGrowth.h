#pragma once

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

// Enlarges a dialog on screens that have more room than a phone's.
class DialogGrowth final : public platform::Component {
public:
    float Beside = 0; // UI units that stay free on each side, for the arrows that page through items

    void OnCreated() override { Grow(); }
    void OnFrame() override { Grow(); }
    static void Describe(platform::Fields<DialogGrowth>& fields);

private:
    void Grow();
};

} // namespace kt7
