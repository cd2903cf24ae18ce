#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/kinds/KindRecords.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class IParticleManagerIEmitOperation;
class TextReplacementV2;
class ThumbnailInUIV2;

// Shows a hybrid that the player hasn't viewed since he bred it.
class ModalWindowJustBredUI final : public ModalWindowUI<CreatureKindWindow> {
public:
    ~ModalWindowJustBredUI() override;

    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<TextReplacementV2> TextName, TextDetails;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<ButtonReplacementV2> ButtonOkay, ButtonBuy, ButtonInfo; // ButtonInfo opens all details of the kind

    static void Describe(platform::Fields<ModalWindowJustBredUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
    WindowMovements Movement() const override { return WindowMovements::Fades; }

private:
    std::shared_ptr<IParticleManagerIEmitOperation> flight_; // animation of the reward, which has been paid already
};

} // namespace kt7
