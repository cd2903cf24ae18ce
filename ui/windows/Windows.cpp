#include "ui/windows/Windows.h"

namespace kt7 {

PlainContent::Text Windows::TitleOf(ModalWindowTypes type) const {
    const PlainContent::Text title = ModalWindowTypeExtensions::GetHeader(type, uiContext_);
    return title && !title->Value().empty() ? title : AsDirectString(platform::EnumName(type));
}

} // namespace kt7
