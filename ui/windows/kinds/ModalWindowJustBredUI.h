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

// A hybrid that nobody has seen before. One of a collection also brings its reward.
class ModalWindowJustBredUI final : public ModalWindowUI<CreatureKindWindow> {
public:
    ~ModalWindowJustBredUI() override;

    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<TextReplacementV2> TextName, TextDetails;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<ButtonReplacementV2> ButtonOkay, ButtonBuy, ButtonInfo; // the last one tells all figures

    static void Describe(platform::Fields<ModalWindowJustBredUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
    WindowMovements Movement() const override { return WindowMovements::Fades; }

private:
    std::shared_ptr<IParticleManagerIEmitOperation> flight_; // of the reward, which is paid already
};

} // namespace kt7
