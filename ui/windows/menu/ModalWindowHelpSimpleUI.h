#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/menu/MenuRecords.h"

#include <vector>

namespace kt7 {

class ImageReplacementV2;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;

// Explains a window in a few lines with large icons.
class ModalWindowHelpSimpleUI final : public ModalWindowUI<HelpWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    // The widgets of the lines: those of one line have the same index.
    std::vector<platform::Ref<platform::SceneObject>> Rows;
    std::vector<platform::Ref<TextReplacementV2>> Numbers, Sentences;
    std::vector<platform::Ref<ImageReplacementV2>> Icons;
    static void Describe(platform::Fields<ModalWindowHelpSimpleUI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
