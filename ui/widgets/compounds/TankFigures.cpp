/*
 * Turns figures about a tank into texts, icons and colours: the room used, filter levels to buy,
 * sizes and volumes. The Reconfigure variants of CreaturesOrDecoUsedV2 reduce their input to an
 * icon, a text and an optional flag for missing space, and pass these to Show.
 * EquipmentFilterLevelUIV2 listens to its encapsulation and redraws itself on a change, so it must
 * stop listening before that object is replaced or the widget goes. The size widgets pass ready
 * texts down, and ComplexSizeTextV2 picks the rectangular or the round one.
 */
#include "ui/widgets/compounds/TankFigures.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IEquipmentFilterLevelEncapsulation.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"

#include <algorithm>

namespace kt7 {

using SizeClasses = ILogicCreaturePrototypeSizeClasses;

void CreaturesOrDecoUsedV2::Describe(platform::Fields<CreaturesOrDecoUsedV2>& fields) {
    fields.Base<WithUI>();
    fields("TextAmount", &CreaturesOrDecoUsedV2::TextAmount);
    fields("Icon", &CreaturesOrDecoUsedV2::Icon).Optional();
    fields("ImageToBeStyled", &CreaturesOrDecoUsedV2::ImageToBeStyled).Optional();
}

// Without `noSpace` the colours stay as they are. True gives a yellow background with dark text,
// false a blue one with white text.
void CreaturesOrDecoUsedV2::Show(IconTypesV2 icon, std::shared_ptr<const IString> text, std::optional<bool> noSpace) {
    if (Icon) Icon->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), icon));
    if (TextAmount) TextAmount->Reconfigure(std::move(text));
    if (!noSpace || !ImageToBeStyled) return;
    const GradientStylesV2 gradient =
        *noSpace ? GradientStylesV2::YellowButton : GradientStylesV2::ScrollContentBlue_UpsideDown;
    // Both colours change together, so a matching gradient is taken to mean that the text colour
    // matches too.
    if (ImageToBeStyled->Overwrites.Gradient == gradient) return;
    ImageToBeStyled->Overwrites.Gradient = gradient;
    ImageToBeStyled->ReapplyOverwrites();
    if (!TextAmount) return;
    TextAmount->Overwrites.Color = *noSpace ? ColorsV2::DarkText : ColorsV2::WhiteText;
    TextAmount->ReapplyOverwrites();
}

namespace {
IconTypesV2 IconOf(CreaturesOrDecoUsedV2::SizeClass sizeClass) {
    return sizeClass ? LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(*sizeClass) : IconTypesV2::Fish;
}
} // namespace

void CreaturesOrDecoUsedV2::Reconfigure(const Amounts& used, const Amounts& maximum, SizeClass sizeClass,
                                        bool isHabitat, bool forceSigns) {
    // A size class has its own test for free space. Without one the totals are compared strictly:
    // 9 of 10 has space, 10 of 10 has none.
    const bool hasSpace =
        sizeClass ? used.ThisHasSpaceFor(*sizeClass, maximum, isHabitat) : used.AmountAny < maximum.AmountAny;
    // Disabled only if there is no space and nothing is used either, for example when all amounts
    // are 0.
    SetEnabled(hasSpace || used.GetAmount(sizeClass) > 0);
    Show(IconOf(sizeClass), UIContext()->LidManager()->GetIntAsIString(used.GetAmount(sizeClass), forceSigns),
         !hasSpace);
}
// Passes no verdict on space to Show, so colours from an earlier call remain.
void CreaturesOrDecoUsedV2::Reconfigure(const Amounts& usedOrMaximum, SizeClass sizeClass, bool forceSigns) {
    Show(IconOf(sizeClass), UIContext()->LidManager()->GetIntAsIString(usedOrMaximum.GetAmount(sizeClass), forceSigns));
}

// The fuller of the two limits decides: 30 of 40 base units is 0.75 and 9 of 10 in AmountAny is
// 0.9, so the result is 0.9.
float CreaturesOrDecoUsedV2::GetPercentUsed(const Amounts& used, const Amounts& maximum) {
    const auto share = [](int part, int whole) {
        // Avoids a division by zero: something used out of nothing counts as full, nothing out of
        // nothing as empty.
        if (whole == 0) return part > 0 ? 1.0f : 0.0f;
        return std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0f, 1.0f);
    };
    return std::max(share(used.BaseUnits, maximum.BaseUnits), share(used.AmountAny, maximum.AmountAny));
}
void CreaturesOrDecoUsedV2::ReconfigureUnitsPercentage(const Amounts& used, const Amounts& maximum, bool isNoSpace) {
    ReconfigurePercentage(GetPercentUsed(used, maximum), isNoSpace);
}
void CreaturesOrDecoUsedV2::ReconfigurePercentage(float from0To1, std::optional<bool> isNoSpace) {
    const std::string text = UIContext()->LidManager()->GetDoubleFrom0To1AsPercentString(
        from0To1, 0, ILidManagerPercentageOptions::Unspaced);
    // The caller's verdict wins. Without one, a share above 0.999 counts as full, so 1.0 is full
    // even with a small rounding error, and 0.99 is not.
    Show(IconTypesV2::Gauge, AsDirectString(text), isNoSpace.value_or(from0To1 > 0.999f));
}
void CreaturesOrDecoUsedV2::ReconfigureTextKindOfMisuse(IconTypesV2 icon, std::shared_ptr<const IString> text,
                                                        bool noSpace) {
    Show(icon, std::move(text), noSpace);
}
// A figure at its maximum is styled as full: 5 of 5 is, 4 of 5 is not, and 0 of 0 is as well.
void CreaturesOrDecoUsedV2::ReconfigureSlotsAOfB(int used, int maximum, std::optional<IconTypesV2> icon) {
    Show(icon.value_or(IconTypesV2::Gauge), UIContext()->LidManager()->GetAOfB(used, maximum), used >= maximum);
}

void EquipmentFilterLevelUIV2::Describe(platform::Fields<EquipmentFilterLevelUIV2>& fields) {
    fields("ButtonBuy", &EquipmentFilterLevelUIV2::ButtonBuy);
    fields("ThumbnailInUI", &EquipmentFilterLevelUIV2::ThumbnailInUI);
    fields("TextName", &EquipmentFilterLevelUIV2::TextName);
    fields("TextRoom", &EquipmentFilterLevelUIV2::TextRoom);
    fields("TextAfter", &EquipmentFilterLevelUIV2::TextAfter);
    fields("EffectsBought", &EquipmentFilterLevelUIV2::EffectsBought);
}

void EquipmentFilterLevelUIV2::DestroyInternal() {
    // The encapsulation may outlive this widget and would otherwise call Show on a destroyed
    // object.
    if (encapsulation_) encapsulation_->UnlistenForChange(Bind<&EquipmentFilterLevelUIV2::Show>(this));
}

void EquipmentFilterLevelUIV2::Reconfigure(std::shared_ptr<IEquipmentFilterLevelEncapsulation> encapsulation,
                                           bool isNursery) {
    // Leaves the old encapsulation while it is still known. Otherwise its changes would go on
    // calling Show here, which fails once encapsulation_ is null.
    if (encapsulation_) encapsulation_->UnlistenForChange(Bind<&EquipmentFilterLevelUIV2::Show>(this));
    encapsulation_ = std::move(encapsulation);
    isNursery_ = isNursery;
    if (!encapsulation_) return;
    encapsulation_->ListenForChange(Bind<&EquipmentFilterLevelUIV2::Show>(this));
    Show();
}

// Needs an encapsulation_, which is given because listening starts only after the null check in
// Reconfigure.
void EquipmentFilterLevelUIV2::Show() {
    const IUIContext& context = *UIContext();
    ILidManager& texts = *context.LidManager();
    // The button's callback captures this copy of the pointer, so a click buys the level that was
    // drawn, and the object stays alive for it.
    const std::shared_ptr<IEquipmentFilterLevelEncapsulation> level = encapsulation_;
    const bool bought = level->IsEnabled(), buyable = BuyResultExtensions::TreatAsSuccessInUI(level->CanBuy());
    ThumbnailInUI->Show(level->GetThumbnailInfo(context));
    TextName->Reconfigure(level->GetName(context));
    const CreaturesOrDecoUsedV2::Amounts added = level->GetAdditionalAmountsThisLevelOnly(true);
    // A nursery states its gain as one number from AmountAny, other tanks by size. RoomInWords can
    // therefore be told false here.
    TextRoom->Reconfigure(
        isNursery_
            ? texts.GetLocalizedString("nursery.size.more", {texts.GetIntegerAsFormattingParameter(added.AmountAny)})
            : RoomInWords(added, false, "equipmentfilter.room.more", texts));
    EffectsBought->SetOrUnset(bought);
    // One of three states is visible: the effect if the level is bought, the button if it can be
    // bought, or else this text, which names the level below.
    TextAfter->SetEnabled(!bought && !buyable);
    TextAfter->Reconfigure(texts.GetLocalizedString(
        "equipmentfilter.after", {texts.GetIStringAsFormattingParameter(level->GetNameOfLevelBelow(context))}));
    ButtonBuy->SetEnabled(!bought && buyable);
    ButtonBuy->Reconfigure({Fn([level, &context] { level->BuyWithUIIntegration(context, {}); }), buyable},
                           level->GetPriceUpgradeTo(), ButtonWithMonetaryValueV2Real::OperationDirection::Spend,
                           ButtonWithMonetaryValueV2Real::OperationTypes::Basket);
}

// Outside a nursery the result is null if no size has room, so callers must be ready for a missing
// text.
std::shared_ptr<const IString> EquipmentFilterLevelUIV2::RoomInWords(const CreaturesOrDecoUsedV2::Amounts& room,
                                                                     bool isNursery, std::string_view phrase,
                                                                     ILidManager& texts) {
    if (isNursery) return texts.GetNurserySlots(room.AmountAny);
    std::shared_ptr<const IString> all;
    // Joins the sizes step by step. With 4 small, 0 medium and 1 large, the small text comes
    // first, medium is skipped, and the "or" phrase then combines small and large. With three
    // sizes, the joined pair becomes the first part of the next join.
    for (const auto& [size, amount] : {std::pair("equipmentfilter.room.small", room.AmountSmall),
                                       std::pair("equipmentfilter.room.medium", room.AmountMedium),
                                       std::pair("equipmentfilter.room.large", room.AmountLarge)}) {
        if (amount <= 0) continue;
        const auto some = texts.GetLocalizedString(size, {texts.GetIntegerAsFormattingParameter(amount)});
        all = all ? texts.GetLocalizedString("equipmentfilter.room.or", {texts.GetIStringAsFormattingParameter(all),
                                                                         texts.GetIStringAsFormattingParameter(some)})
                  : some;
    }
    return all ? texts.GetLocalizedString(phrase, {texts.GetIStringAsFormattingParameter(all)}) : nullptr;
}

namespace {
using TextPtr = std::shared_ptr<const IString>;

// The size and volume widgets have optional parts, so a part that is not there is passed over.
void ShowSide(const platform::Ref<ExtendedTwoTextsV2>& side, const TextPtr& text, const TextPtr& unit) {
    if (side) side->Reconfigure(text, unit);
}
void ShowText(const platform::Ref<TextReplacementV2>& widget, const TextPtr& text) {
    if (widget) widget->Reconfigure(text);
}
} // namespace

void ComplexRectSizeTextV2::Describe(platform::Fields<ComplexRectSizeTextV2>& fields) {
    fields.Base<WithUI>();
    fields("Side1", &ComplexRectSizeTextV2::Side1).Optional();
    fields("Side2", &ComplexRectSizeTextV2::Side2).Optional();
    fields("Side3", &ComplexRectSizeTextV2::Side3).Optional();
    fields("TextSeparator1", &ComplexRectSizeTextV2::TextSeparator1).Optional();
    fields("TextSeparator2", &ComplexRectSizeTextV2::TextSeparator2).Optional();
}
// The unit is repeated at each side, and the same separator goes into both gaps.
void ComplexRectSizeTextV2::Reconfigure(const Text& side1, const Text& side2, const Text& side3, const Text& separator,
                                        const Text& unit) {
    ShowSide(Side1, side1, unit);
    ShowSide(Side2, side2, unit);
    ShowSide(Side3, side3, unit);
    ShowText(TextSeparator1, separator);
    ShowText(TextSeparator2, separator);
}

void ComplexRoundSizeTextV2::Describe(platform::Fields<ComplexRoundSizeTextV2>& fields) {
    fields.Base<WithUI>();
    fields("Side1", &ComplexRoundSizeTextV2::Side1).Optional();
    fields("Side2", &ComplexRoundSizeTextV2::Side2).Optional();
    fields("TextSeparator1", &ComplexRoundSizeTextV2::TextSeparator1).Optional();
}
void ComplexRoundSizeTextV2::Reconfigure(const Text& side1, const Text& side2, const Text& separator,
                                         const Text& unit) {
    ShowSide(Side1, side1, unit);
    ShowSide(Side2, side2, unit);
    ShowText(TextSeparator1, separator);
}

void ComplexSizeTextV2::Describe(platform::Fields<ComplexSizeTextV2>& fields) {
    fields("ComplexRectSizeText", &ComplexSizeTextV2::ComplexRectSizeText).Optional();
    fields("ComplexRoundSizeText", &ComplexSizeTextV2::ComplexRoundSizeText).Optional();
}
void ComplexSizeTextV2::Reconfigure(const Text& side1, const Text& side2, const Text& side3, const Text& separator,
                                    const Text& unit) {
    // A third side that is null or empty marks a round tank. Texts such as "60", "40" and "" go to
    // the round widget, while "60", "40" and "50" go to the rectangular one.
    const bool round = !side3 || side3->Value().empty();
    if (ComplexRectSizeText) {
        // Only the chosen widget is filled, and this happens before it is activated. The other one
        // keeps its old texts while inactive.
        if (!round) ComplexRectSizeText->Reconfigure(side1, side2, side3, separator, unit);
        ComplexRectSizeText->Owner().SetActive(!round);
    }
    if (ComplexRoundSizeText) {
        if (round) ComplexRoundSizeText->Reconfigure(side1, side2, separator, unit);
        ComplexRoundSizeText->Owner().SetActive(round);
    }
}

void ComplexVolumeTextV2::Describe(platform::Fields<ComplexVolumeTextV2>& fields) {
    fields.Base<WithUI>();
    fields("TextVolume", &ComplexVolumeTextV2::TextVolume).Optional();
    fields("TextUnits", &ComplexVolumeTextV2::TextUnits).Optional();
}
void ComplexVolumeTextV2::Reconfigure(const Text& volume, const Text& volumeUnit, const Text& units,
                                      const Text& unitsUnit) {
    // Each figure brings its own unit here, unlike the sides of a size, which share one.
    ShowSide(TextVolume, volume, volumeUnit);
    ShowSide(TextUnits, units, unitsUnit);
}

} // namespace kt7
