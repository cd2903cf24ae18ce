/*
 * Looks up an icon's sprite through the context's UIManager(), which must not be null.
 */
#include "ui/widgets/controls/IconTypesV2Extensions.h"

#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"

namespace kt7::IconTypesV2Extensions {

platform::Sprite AsSprite(IconTypesV2 iconType, const IUIContext& uiContext) {
    return uiContext.UIManager()->GetIconTypeV2Sprite(iconType);
}

} // namespace kt7::IconTypesV2Extensions
