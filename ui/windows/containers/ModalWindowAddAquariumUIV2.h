/*
 * Declares the state behind the form for a new tank: one plan for each of two tank shapes, the
 * chosen water that selects between them, and the models behind the controls. Current() derives
 * the active plan from water_ at every call, so no separate flag for the shape has to be kept in
 * step. A session record holds the proportions setting, a size for each shape and the water apart
 * from the window object.
 */
#pragma once

#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/windows/WindowsData.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace kt7 {

class Aquarium;
class ButtonWithMonetaryValueV2Real;
class ISliderEncapsulationV2Callbacks;
class IToggleEncapsulationV2Callbacks;
class InputFieldReplacementV2;
class ModalWindowPopupCommonUIV2;
class SliderReplacementV2;
class TankShape;
class TextReplacementV2;
class ToggleReplacementV2;
class ValueListEncapsulationV2CallbacksBounded;
class ValueListEntryV2;
class ValueListReplacementV2;
// The fixed underlying type lets Plan hold a value of this enum without the header that lists the
// enumerators. It must match the type in the full definition.
enum class ILogicAquariumPrototypeAquariumTypes : int32_t;

struct ModalWindowAddAquariumSessionData final : IWindowSessionData {
    bool RectKeepAspectRatio = false;
    // The two shapes have separate sizes, so one doesn't overwrite the other. An empty optional
    // means that there is no value, which differs from a size of zero.
    std::optional<SimpleContainerSizeStructBased> RectSize, RoundSize;
    std::optional<IndividualWaterTypes> WaterType;
};

// Lets the player choose the water, size and name of a new tank and buy it. The window keeps two tanks, a rectangular
// one and a round one for jellyfish, and shows the one for the chosen water. A tank that he doesn't buy is destroyed
// with the window.
class ModalWindowAddAquariumUIV2 final : public ModalWindowUI<AddAquariumWindow> {
public:
    ModalWindowAddAquariumUIV2();
    ~ModalWindowAddAquariumUIV2() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TankShape> Shape;
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ValueListReplacementV2> ValueListWaterType;
    platform::Ref<SliderReplacementV2> RectSliderLength, RectSliderHeight, RectSliderDepth, RoundSliderRadius,
        RoundSliderHeight;
    platform::Ref<TextReplacementV2> TextSliderRectLength, TextSliderRectHeight, TextSliderRectDepth,
        TextSliderRoundRadius, TextSliderRoundHeight;
    platform::Ref<platform::RectTransform> Choices;
    platform::Ref<platform::SceneObject> RectOnly, RoundOnly;
    platform::Ref<TextReplacementV2> TextKeepAspectRatio;
    platform::Ref<ToggleReplacementV2> RectToggleKeepAspectRatio;
    platform::Ref<TextReplacementV2> TextSize, TextVolume, TextRoom;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;

    static void Describe(platform::Fields<ModalWindowAddAquariumUIV2>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void DestroyInternal() override;

private:
    struct Plan {
        ILogicAquariumPrototypeAquariumTypes Type;
        std::shared_ptr<EditAquariumEncapsulation> Tank;
        ContainerSizeRangeStructBased Sizes; // what the player's skills allow, and oversizes, which cost diamonds
    };

    void Begin();
    void ShowOnlyTheTank();
    Plan PlanOf(ILogicAquariumPrototypeAquariumTypes type,
                const std::optional<SimpleContainerSizeStructBased>& remembered);
    // Returns the member itself, so changes made through it stay with that shape when the water
    // changes. A reference kept across a change of water_ still points to the former plan.
    Plan& Current() { return IndividualWaterTypesExtensions::IsJellyOnly(water_) ? round_ : rect_; }
    void OnWaterChanged(const ValueListEntryV2& entry);
    void OnKeepsProportions(bool keeps);
    void MakeSliders();
    void ShowSlider(SliderReplacementV2& place, const std::shared_ptr<ISliderEncapsulationV2Callbacks>& logic);
    bool IsOversize(const SimpleContainerSizeStructBased& size);
    void ShowFigures();
    void Buy();
    void OnBought(const std::shared_ptr<EditAquariumEncapsulation>& tank);

    // Tank is null in both plans until a plan is assigned.
    Plan rect_{}, round_{};
    IndividualWaterTypes water_ = IndividualWaterTypes::Fresh;
    bool keepsProportions_ = false;
    std::string name_;
    std::shared_ptr<ValueListEncapsulationV2CallbacksBounded> waterChoice_;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> keepsChoice_;
    // Three models for the rectangular tank and two for the round one, like the slider places
    // above. They are null until made.
    std::shared_ptr<ISliderEncapsulationV2Callbacks> length_, height_, depth_, radius_, roundHeight_;
};

} // namespace kt7
