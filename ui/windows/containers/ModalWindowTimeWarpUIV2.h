#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

#include <optional>

namespace kt7 {

class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class TimeWarpOptionV2;

// Four ways to skip time in a container. The first one is free or costs watching an advert.
class ModalWindowTimeWarpUIV2 final : public ModalWindowUI<TimeWarpWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TimeWarpOptionV2> TimeWarpOption1, TimeWarpOption2, TimeWarpOption3, TimeWarpOption4;
    platform::Ref<TextReplacementV2> TextWarning;

    static void Describe(platform::Fields<ModalWindowTimeWarpUIV2>& fields);

protected:
    void Configure() override;

private:
    void ShowOptions();

    // Whether the first option is a free time warp, not one for an advert. Decided when the window opens, so that the
    // option doesn't change when the free ones are used up.
    std::optional<bool> beginsFree_;
};

} // namespace kt7
