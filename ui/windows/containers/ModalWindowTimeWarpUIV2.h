#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

#include <optional>

namespace kt7 {

class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class TimeWarpOptionV2;

// Four ways to skip time in one tank, the free one first.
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

    std::optional<bool> beginsFree_; // whoever uses his last free one here sees that none is left
};

} // namespace kt7
