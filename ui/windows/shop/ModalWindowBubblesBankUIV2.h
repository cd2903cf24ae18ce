#pragma once

#include "contracts/game/IBubblesBank.h"
#include "platform/ui/Image.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/shop/ShopRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;

// Shows how many diamonds the bubbles bank can hold on one of its levels.
class BubblesBankLevelV2 final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextLevel, TextDiamonds;
    platform::Ref<platform::SceneObject> Now;

    void Reconfigure(IBubblesBankLevels level, IBubblesBankLevels currentLevel);
    static void Describe(platform::Fields<BubblesBankLevelV2>& fields);
};

// Shows how full the bubbles bank is. A full one can be bought for a limited time.
class ModalWindowBubblesBankUIV2 final : public ModalWindowUI<BubblesBankWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<platform::Image> Bubbles; // filled from below
    platform::Ref<TextReplacementV2> TextAOfB, TextInfo, TextRemainingFull;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> TextCoinsPerDiamond;
    platform::Ref<ButtonReplacementV2> ButtonFullBuy;
    std::vector<platform::Ref<BubblesBankLevelV2>> Levels;

    static void Describe(platform::Fields<ModalWindowBubblesBankUIV2>& fields);

protected:
    void Configure() override;
    void DestroyInternal() override { Listen(false); }

private:
    IBubblesBank& Bank() const;
    void Listen(bool listen);
    void ShowNow();
    void Buy();

    bool listens_ = false;
};

} // namespace kt7
