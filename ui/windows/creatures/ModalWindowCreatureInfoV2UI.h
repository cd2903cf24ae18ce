#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/creatures/CreatureRecords.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ButtonWithMonetaryValueV2Real;
class IContainerWithCreatures;
class IInputFieldEncapsulationV2Callbacks;
class ImageReplacementV2;
class InputFieldReplacementV2;
class MultipleAttributesShowerV2;
class OwnedCreature;
class ProgressIndicatorV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Shows a creature and its state. Unless the use case is FromShop or BasicOnly, also offers what can be done with it,
// and arrows to the other creatures of the record.
class ModalWindowCreatureInfoV2UI final : public ModalWindowUI<CreatureInfoWindow> {
public:
    platform::Ref<ButtonReplacementV2> ButtonClose;
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextKind, TextLevel, TextSize;
    platform::Ref<platform::SceneObject> Level; // the star around TextLevel
    platform::Ref<ImageReplacementV2> ImageSize;
    platform::Ref<MultipleAttributesShowerV2> IconTypesShowerAttributes;
    platform::Ref<ButtonReplacementV2> ButtonLock, ButtonRandomName, ButtonPrototypeInfo, ButtonHelp;

    platform::Ref<platform::SceneObject> States, Delivery; // Delivery replaces States while the creature is on its way
    platform::Ref<TextReplacementV2> TextFed, TextHappy, TextGrowth, TextBreeding;
    platform::Ref<ProgressIndicatorV2> ProgressFed, ProgressHappy, ProgressGrowth, ProgressBreeding;
    platform::Ref<TextReplacementV2> TextRemainingDeliveryTime;

    platform::Ref<platform::SceneObject> Operations;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBreed, ButtonInstantGrow, ButtonDeliverNow, ButtonSell;
    // Replaces ButtonBreed while the creature rests after breeding, if there are creatures in nurseries.
    platform::Ref<ButtonReplacementV2> ButtonNursery;
    platform::Ref<ButtonReplacementV2> ButtonRecolor, ButtonPersonalize, ButtonMove;
    platform::Ref<ButtonReplacementV2> ButtonPrevious, ButtonNext;

    static void Describe(platform::Fields<ModalWindowCreatureInfoV2UI>& fields);

protected:
    void Configure() override;
    void OnTopmostAgain() override { ShowOperations(); }
    void DestroyInternal() override;

private:
    IContainerWithCreatures& Place() const;
    void Listen(bool listen);
    void ShowName();
    void ShowStates();
    void ShowLock();
    void ShowOperations(); // called when the creature's state, size or lock changes
    void ShowDelivery();
    void Turn(size_t by);
    void Sell();

    std::shared_ptr<EditCreatureEncapsulation> shown_; // null before the first Configure
    std::shared_ptr<OwnedCreature> owned_;             // for the same creature
};

} // namespace kt7
