#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/kinds/KindRecords.h"

#include <memory>

// Windows with information about a kind of creature or decoration.
namespace kt7 {

class ButtonReplacementV2;
class CreaturePrototypeEncapsulation;
class ExtendedImageAndTextV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ExternalLinksV2UI;
class ImageReplacementV2;
class MultipleAttributesShowerV2;
class TextReplacementV2;
class ThumbnailInUIReplacingV2;
class ThumbnailInUIV2;

// Shows the money and points for buying, selling or breeding.
class KindTradeUI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> Name;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Money, Points;

    void Show(bool exists, std::shared_ptr<const IString> name, const SimpleMonetaryValueStructBased& money,
              int32_t points);
    static void Describe(platform::Fields<KindTradeUI>& fields);
};

// Shows a kind of creature, and a hybrid's parents.
class ModalWindowCreaturePrototypeInfoUI final : public ModalWindowUI<CreatureKindWindow> {
public:
    ~ModalWindowCreaturePrototypeInfoUI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture, Parent1, Parent2;
    platform::Ref<ButtonReplacementV2> ButtonParent1, ButtonParent2; // in front of the parents' pictures
    platform::Ref<platform::SceneObject> Parents, Below; // Below contains Parents and the buttons for hybrids
    platform::Ref<TextReplacementV2> TextScientific;
    platform::Ref<ExtendedImageAndTextV2> Size, Level, Hatch, Growth;
    platform::Ref<MultipleAttributesShowerV2> AttributesShower;
    platform::Ref<KindTradeUI> Buy, SellAdult, Breed;
    platform::Ref<ExternalLinksV2UI> Links;
    platform::Ref<ButtonReplacementV2> ButtonBuy, ButtonRemove;

    static void Describe(platform::Fields<ModalWindowCreaturePrototypeInfoUI>& fields);

protected:
    void Configure() override;
    void DestroyInternal() override { Listen(false); }

private:
    void Listen(bool listens);
    void OnAttributesChanged();
    void ShowTrade();
    // Show a hybrid's parents, and the buttons to buy and to remove it. Each returns false if it shows nothing.
    bool ShowParents();
    bool ShowHybridActions();

    std::shared_ptr<CreaturePrototypeEncapsulation> kind_;
};

// Shows a kind of decoration. If its shapes have pictures of their own, these are shown one after the other.
class ModalWindowDecorationPrototypeInfoV2UI final : public ModalWindowUI<DecorationKindWindow> {
public:
    ~ModalWindowDecorationPrototypeInfoV2UI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIReplacingV2> Shapes;
    platform::Ref<ImageReplacementV2> ImageType; // icon of its type, such as rock or plant
    platform::Ref<ExtendedImageAndTextV2> Size, Level, ShapeCount;
    platform::Ref<KindTradeUI> Buy, Sell;

    static void Describe(platform::Fields<ModalWindowDecorationPrototypeInfoV2UI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
