/*
 * Fills the small marks that tell about an item: a count on a button, a row of stars for skill
 * levels, slots for attributes and buttons for external links. Each Reconfigure reads its source
 * once and pushes the result into the child widgets, so it has to be called again when the source
 * changes. The stars alone keep their source, which allows a refresh without arguments. Effects
 * are told whether they are set on each pass, so a reused widget doesn't keep the mark of an
 * earlier item.
 */
#include "ui/widgets/compounds/ItemMarks.h"

#include "contracts/creatures/ExternalLinkTypes.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/ISkillEncapsulation.h"
#include "core/engine/IEngineManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"

#include <algorithm>

namespace kt7 {

void ItemCount::Describe(platform::Fields<ItemCount>& fields) { fields("Button", &ItemCount::Button).Mark("OrSelf"); }

// Shows the count as "current of max", and offers a click to raise the maximum once it is reached.
void ItemCount::Reconfigure(int current, int max, const std::shared_ptr<OperationWithMethodAndPermission<>>& onClick) {
    if (!Button) return;
    const IUIContext& context = *UIContext();
    // With a maximum of 5 and a permitted operation, 4 gives the flat style and 5 the one with the
    // plus. The permission is read here, so a later change needs another call.
    const bool raises = onClick && current >= max && onClick->CanOperation();
    // The gradient is only visible in the style with a plus icon: RectText_60_35 is flat.
    Button->SetGradient(GradientStylesV2::PurpleButton);
    // The plus icon is passed in both cases; the style decides whether it is seen. `onClick` may
    // be null, but it is dereferenced only if `raises` is true.
    Button->ReplaceButtonStyle(
        raises ? ButtonStylesV2::Rect_Text_Icon_85_35 : ButtonStylesV2::RectText_60_35,
        IconTypesV2Extensions::AsButtonReplacementCallbacks(
            IconTypesV2::Plus, context, context.LidManager()->GetAOfB(current, max),
            raises ? onClick->AsButtonEncapsulationV2Callbacks(context) : ButtonEncapsulationV2Callbacks::None()));
}

void SkillLevelStarsV2UI::Describe(platform::Fields<SkillLevelStarsV2UI>& fields) {
    fields.Base<WithUI>();
    fields("AllStars", &SkillLevelStarsV2UI::AllStars);
    // The lower limit matters: Reconfigure divides by the number of columns.
    fields("AllStarsColumns", &SkillLevelStarsV2UI::AllStarsColumns).AtLeast(1).AtMost(255);
    fields("AllStarsRows", &SkillLevelStarsV2UI::AllStarsRows).AtLeast(1);
}

// Keeps the skill, so that the overload without arguments can refresh the stars after a level
// changes.
void SkillLevelStarsV2UI::Reconfigure(std::shared_ptr<ISkillEncapsulation> skill) {
    skill_ = std::move(skill);
    Reconfigure();
}

void SkillLevelStarsV2UI::Reconfigure() {
    // Without a skill the stars stay as they were.
    if (!skill_) return;
    // AllStars is a grid stored row by row, with one row for each possible number of levels. The
    // count is capped at the columns, and so at the longest row.
    const int count = std::min<int>(AllStarsColumns, skill_->TotalLevels());
    // Capped too, so that no more stars are lit than there are levels on show.
    const int lit = std::min<int>(count, skill_->CurrentLevelOneBased());
    for (size_t i = 0; i < AllStars.size(); ++i) {
        // Null entries are allowed, so rows can have fewer stars than columns while the index
        // arithmetic still holds.
        if (!AllStars[i]) continue;
        const int row = static_cast<int>(i) / AllStarsColumns, column = static_cast<int>(i) % AllStarsColumns;
        // With 5 columns, 3 levels and current level 2, row 2 is enabled, which is indices 10 to
        // 14. Columns 0 and 1 are lit, the others in that row are not. With 0 levels no row
        // matches and all stars are disabled.
        AllStars[i]->SetEnabled(row == count - 1);
        if (row == count - 1)
            AllStars[i]->Reconfigure(
                ImageReplacementV2Callbacks(*UIContext(), column < lit ? IconTypesV2::StarOn : IconTypesV2::StarOff));
    }
}

void MultipleAttributesShowerV2::Describe(platform::Fields<MultipleAttributesShowerV2>& fields) {
    fields.Base<WithUI>();
    fields("Slot1", &MultipleAttributesShowerV2::Slot1).Optional();
    fields("Slot2", &MultipleAttributesShowerV2::Slot2).Optional();
    fields("Slot3", &MultipleAttributesShowerV2::Slot3).Optional();
    fields("Slot4", &MultipleAttributesShowerV2::Slot4).Optional();
    fields("EffectSlot1", &MultipleAttributesShowerV2::EffectSlot1).Optional();
    fields("EffectSlot2", &MultipleAttributesShowerV2::EffectSlot2).Optional();
    fields("EffectSlot3", &MultipleAttributesShowerV2::EffectSlot3).Optional();
    fields("EffectSlot4", &MultipleAttributesShowerV2::EffectSlot4).Optional();
}

// Takes a set of flags, several of which may apply at once. Each slot gets its icon even if its
// attribute is absent; the effect tells the two states apart.
void MultipleAttributesShowerV2::Reconfigure(ILogicAttributedMultipleAttributes attributes) {
    using namespace ILogicAttributedExtensions;
    using One = ILogicAttributedIndividualAttributes;
    const auto show = [](const platform::Ref<ExtendedImageV2>& slot, const platform::Ref<EffectV2Base>& effect,
                         IconTypesV2 icon, bool set) {
        // A missing slot also leaves its effect untouched.
        if (!slot) return;
        slot->Reconfigure(icon);
        if (effect) effect->SetOrUnset(set);
    };
    // Three origins share the first slot, so the order is a priority: an item both discovered and
    // premium gets the discovery icon. XBreed is also the fallback if none applies, in which case
    // the effect is unset below.
    const One origin = IsDiscovered(attributes) ? One::DiscoveryItem
                       : IsPremium(attributes)  ? One::PremiumItem
                                                : One::XBreed;
    show(Slot1, EffectSlot1, GetIconV2(origin),
         IsDiscovered(attributes) || IsPremium(attributes) || IsXBred(attributes));
    show(Slot2, EffectSlot2, GetIconV2(One::Recolored), IsRecolored(attributes));
    show(Slot3, EffectSlot3, GetIconV2(One::Stickered), IsStickered(attributes));
    show(Slot4, EffectSlot4, IconTypesV2::Fishing, IsCaught(attributes));
}

void ExternalLinksV2UI::Describe(platform::Fields<ExternalLinksV2UI>& fields) {
    fields("Button1", &ExternalLinksV2UI::Button1);
    fields("Button2", &ExternalLinksV2UI::Button2);
    fields("Button3", &ExternalLinksV2UI::Button3);
    fields("EffectNoLink", &ExternalLinksV2UI::EffectNoLink).Optional();
}

// With a null `linked` the loop ends at once: the buttons keep their state and EffectNoLink is
// set.
void ExternalLinksV2UI::Reconfigure(IExternallyLinked* linked) {
    const IUIContext& context = *UIContext();
    bool any = false;
    // Ties each button to one site; the order of the pairs has no other effect.
    const std::pair<ExternalLinkTypes, ButtonReplacementV2*> links[] = {{ExternalLinkTypes::Fishbase, Button1},
                                                                        {ExternalLinkTypes::Wikipedia, Button2},
                                                                        {ExternalLinkTypes::Fishipedia, Button3}};
    for (const auto& [type, button] : links) {
        if (!linked) break;
        const std::string address =
            ExternalLinkTypeExtensions::GetFullUrl(type, linked->GetPartialLink(context, type).get());
        // Counted before the check for the button, so a link without a button still keeps
        // EffectNoLink unset.
        any |= !address.empty();
        if (!button) continue;
        button->SetEnabled(!address.empty());
        // The address is copied into the operation, which outlives this pass of the loop. The
        // context is captured by reference and must live as long as the button can be clicked.
        const auto open = std::make_shared<OperationWithMethodAndPermission<>>(
            Fn([&context, address] { context.EngineUIManager()->OpenUrl(address); }),
            Fn([can = !address.empty()] { return can; }));
        // A button without an address is disabled above and also gets an operation that isn't
        // permitted.
        button->Reconfigure(ButtonReplacementV2Callbacks(ExternalLinkTypeExtensions::GetName(type, context),
                                                         open->AsButtonEncapsulationV2Callbacks(context)));
    }
    if (EffectNoLink) EffectNoLink->SetOrUnset(!any);
}

} // namespace kt7
