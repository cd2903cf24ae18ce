#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/lab/LabRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedTextV2;

// The menu of the lab: crossbreeding, new colours and stickers.
class ModalWindowLabUI final : public ModalWindowUI<LabWindow> {
public:
    ~ModalWindowLabUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<ButtonReplacementV2> ButtonXBreed, ButtonRecolor, ButtonPersonalize;
    std::vector<platform::Ref<ExtendedTextV2>> OpenAt; // the level that each button needs, while it is locked
    static void Describe(platform::Fields<ModalWindowLabUI>& fields);

protected:
    void Configure() override;
    void OnTopmostAgain() override { Configure(); } // a skill may have been learnt meanwhile
};

} // namespace kt7
