#include "contracts/pictures/IconSprite.h"

#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "platform/drawing/Sprite.h"

namespace kt7 {

platform::Sprite IconSprite(IconTypesV2 icon, const IUIContext& uiContext) {
    IUIManager* ui = uiContext.UIManager();
    return ui ? ui->GetIconTypeV2Sprite(icon) : platform::Sprite();
}

} // namespace kt7
