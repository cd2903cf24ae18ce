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

// Shows a creature that was caught outside a mission, with a button that sends it to the storage.
class ModalWindowCatchCreatureUIV2 final : public ModalWindowUI<CaughtWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextKind, TextLevel, TextDeliveryTime;
    platform::Ref<ImageReplacementV2> ImageSizeClass;
    platform::Ref<platform::SceneObject> Reward; // only for a newly discovered kind
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndText_MonetaryValueReward;
    platform::Ref<ButtonReplacementV2> ButtonMoveToStorage, ButtonInfo;

    static void Describe(platform::Fields<ModalWindowCatchCreatureUIV2>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;

private:
    bool MoveToStorage();

    std::shared_ptr<EditCreatureEncapsulation> creature_;
    std::shared_ptr<IParticleManagerIEmitOperation> reward_; // created before the reward is paid; see IParticleManager
};

} // namespace kt7
