#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

class ConnectionFromGfxManagerUIImpl;
class HudButton;

// Part of the loading overlay: shows a button that leaves another player's tank while it is loading.
class VisitExit final : public ComponentExtensionBase {
public:
    platform::Ref<HudButton> ButtonBack;

    void OnFrame() override;

    static void Describe(platform::Fields<VisitExit>& fields);

protected:
    void StartInternal() override;

private:
    ConnectionFromGfxManagerUIImpl* visits_ = nullptr; // null if there is no ConnectionFromGfxManager
};

} // namespace kt7
