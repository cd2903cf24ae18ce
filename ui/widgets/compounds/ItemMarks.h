#pragma once

#include "contracts/items/ItemAttributes.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "ui/widgets/compounds/WithUI.h"

#include <array>
#include <memory>
#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class ExtendedImageV2;
class IExternallyLinked;
class ISkillEncapsulation;
class ImageReplacementV2;

// Shows "A of B", for example how many tanks the player has and may have. If the maximum is reached and `onClick` is
// permitted, it is a button that runs `onClick` to raise the maximum.
class ItemCount final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> Button;

    void Reconfigure(int current, int max, const std::shared_ptr<OperationWithMethodAndPermission<>>& onClick);
    static void Describe(platform::Fields<ItemCount>& fields);
};

class SkillLevelStarsV2UI final : public WithUI {
public:
    std::vector<platform::Ref<ImageReplacementV2>> AllStars; // row by row
    int AllStarsColumns = 5, AllStarsRows = 5;

    void Reconfigure(std::shared_ptr<ISkillEncapsulation> skill);
    void Reconfigure();
    static void Describe(platform::Fields<SkillLevelStarsV2UI>& fields);

private:
    std::shared_ptr<ISkillEncapsulation> skill_;
};

// Shows by icons where an item comes from and what was done to it. Icons that don't apply are hidden.
class MultipleAttributesShowerV2 final : public WithUI {
public:
    platform::Ref<ExtendedImageV2> Slot1, Slot2, Slot3, Slot4;
    platform::Ref<EffectV2Base> EffectSlot1, EffectSlot2, EffectSlot3, EffectSlot4;

    void Reconfigure(ILogicAttributedMultipleAttributes attributes);
    static void Describe(platform::Fields<MultipleAttributesShowerV2>& fields);
};

// Buttons for up to three web pages about a species.
class ExternalLinksV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> Button1, Button2, Button3;
    platform::Ref<EffectV2Base> EffectNoLink;

    void Reconfigure(IExternallyLinked* linked);
    static void Describe(platform::Fields<ExternalLinksV2UI>& fields);
};

} // namespace kt7
