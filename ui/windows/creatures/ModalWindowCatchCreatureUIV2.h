#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/creatures/CreatureRecords.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class IParticleManagerIEmitOperation;
class ImageReplacementV2;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// A catch outside missions, and the way to the storage.
class ModalWindowCatchCreatureUIV2 final : public ModalWindowUI<CaughtWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextKind, TextLevel, TextDeliveryTime;
    platform::Ref<ImageReplacementV2> ImageSizeClass;
    platform::Ref<platform::SceneObject> Reward; // of a discovery
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndText_MonetaryValueReward;
    platform::Ref<ButtonReplacementV2> ButtonMoveToStorage, ButtonInfo;

    static void Describe(platform::Fields<ModalWindowCatchCreatureUIV2>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;

private:
    bool MoveToStorage();

    std::shared_ptr<EditCreatureEncapsulation> creature_;
    std::shared_ptr<IParticleManagerIEmitOperation> reward_; // prepared before the missions pay it
};

} // namespace kt7
