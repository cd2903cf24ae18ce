#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "core/enums/IconTypesV2.h"
#include "ui/widgets/compounds/WithUI.h"

#include <memory>
#include <optional>
#include <string_view>

namespace kt7 {

class ButtonWithMonetaryValueV2Real;
class EffectV2Base;
class ExtendedTwoTextsV2;
class IEquipmentFilterLevelEncapsulation;
class ILidManager;
class IString;
class ImageReplacementV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Shows an icon and a number, such as how many creatures are in a tank or how much of its room is used.
class CreaturesOrDecoUsedV2 final : public WithUI {
public:
    using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;
    using SizeClass = std::optional<ILogicCreaturePrototypeSizeClasses>; // none: creatures of any size

    platform::Ref<TextReplacementV2> TextAmount;
    platform::Ref<ImageReplacementV2> Icon, ImageToBeStyled;

    // Shows how many creatures of this size there are. Hides itself if there are none and the tank has no room for any.
    void Reconfigure(const Amounts& used, const Amounts& maximum, SizeClass sizeClass, bool isHabitat, bool forceSigns);
    // Shows a number of creatures: how many there are, or how many have room.
    void Reconfigure(const Amounts& usedOrMaximum, SizeClass sizeClass, bool forceSigns);
    void ReconfigureUnitsPercentage(const Amounts& used, const Amounts& maximum, bool isNoSpace);
    void ReconfigurePercentage(float from0To1, std::optional<bool> isNoSpace = {});
    // Shows `text` instead of a number.
    void ReconfigureTextKindOfMisuse(IconTypesV2 icon, std::shared_ptr<const IString> text, bool noSpace);
    void ReconfigureSlotsAOfB(int used, int maximum, std::optional<IconTypesV2> icon = {});

    static float GetPercentUsed(const Amounts& used, const Amounts& maximum); // from 0 to 1
    static void Describe(platform::Fields<CreaturesOrDecoUsedV2>& fields);

private:
    void Show(IconTypesV2 icon, std::shared_ptr<const IString> text, std::optional<bool> noSpace = {});
};

// Shows a level of the filter in an aquarium or nursery, with its price and how many more creatures it permits.
class EquipmentFilterLevelUIV2 final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextName, TextRoom, TextAfter;
    platform::Ref<EffectV2Base> EffectsBought;

    // Returns the phrase with the id `phrase`, filled with how many small, medium or large creatures have room; null if
    // there is no room. For a nursery, ignores `phrase` and returns the number of its places.
    static std::shared_ptr<const IString> RoomInWords(const CreaturesOrDecoUsedV2::Amounts& room, bool isNursery,
                                                      std::string_view phrase, ILidManager& texts);

    void Reconfigure(std::shared_ptr<IEquipmentFilterLevelEncapsulation> encapsulation, bool isNursery);
    static void Describe(platform::Fields<EquipmentFilterLevelUIV2>& fields);

protected:
    void DestroyInternal() override;

private:
    void Show();

    std::shared_ptr<IEquipmentFilterLevelEncapsulation> encapsulation_;
    bool isNursery_ = false;
};

// Show the dimensions or the volume of a tank with the unit. No window uses the four classes that begin with "Complex"
// so far.
class ComplexRectSizeTextV2 final : public WithUI {
public:
    using Text = std::shared_ptr<const IString>;

    platform::Ref<ExtendedTwoTextsV2> Side1, Side2, Side3;
    platform::Ref<TextReplacementV2> TextSeparator1, TextSeparator2;

    void Reconfigure(const Text& side1, const Text& side2, const Text& side3, const Text& separator, const Text& unit);
    static void Describe(platform::Fields<ComplexRectSizeTextV2>& fields);
};

class ComplexRoundSizeTextV2 final : public WithUI {
public:
    using Text = std::shared_ptr<const IString>;

    platform::Ref<ExtendedTwoTextsV2> Side1, Side2;
    platform::Ref<TextReplacementV2> TextSeparator1;

    void Reconfigure(const Text& side1, const Text& side2, const Text& separator, const Text& unit);
    static void Describe(platform::Fields<ComplexRoundSizeTextV2>& fields);
};

class ComplexSizeTextV2 final : public ComponentExtensionBase {
public:
    using Text = std::shared_ptr<const IString>;

    platform::Ref<ComplexRectSizeTextV2> ComplexRectSizeText;
    platform::Ref<ComplexRoundSizeTextV2> ComplexRoundSizeText;

    // Shows the dimensions of a tank: a rectangular one, or a round one if `side3` is null or empty.
    void Reconfigure(const Text& side1, const Text& side2, const Text& side3, const Text& separator, const Text& unit);
    static void Describe(platform::Fields<ComplexSizeTextV2>& fields);
};

class ComplexVolumeTextV2 final : public WithUI {
public:
    using Text = std::shared_ptr<const IString>;

    platform::Ref<ExtendedTwoTextsV2> TextVolume, TextUnits;

    void Reconfigure(const Text& volume, const Text& volumeUnit, const Text& units, const Text& unitsUnit);
    static void Describe(platform::Fields<ComplexVolumeTextV2>& fields);
};

} // namespace kt7
