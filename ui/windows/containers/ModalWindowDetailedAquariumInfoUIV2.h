#pragma once

#include "core/observables/ObservableObjectDelayer.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ButtonWithMonetaryValueV2Real;
class EditAquariumEncapsulation;
class EquipmentFilterLevelUIV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ExtendedTextV2;
class ImageReplacementV2;
class InputFieldReplacementV2;
class ModalWindowFullscreenCommonUIV2;
class ModalWindowPopupCommonUIV2;
class ProgressIndicatorV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Shows an aquarium and what can be done with it. Arrows lead to the player's other aquariums.
class ModalWindowDetailedAquariumInfoUIV2 final : public ModalWindowUI<AquariumInfoWindow> {
public:
    using Earned = platform::Ref<ExtendedImageAndTextV2_MonetaryValue>;
    using Button = platform::Ref<ButtonReplacementV2>;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<ImageReplacementV2> ImageWaterType;
    platform::Ref<TextReplacementV2> TextSize, TextVolume, TextWaterType, TextEarnings;
    std::vector<platform::Ref<TextReplacementV2>> Labels; // of the two bars and of the two kinds of earnings
    platform::Ref<ProgressIndicatorV2> ProgressIndicatorCreatures, ProgressIndicatorBeautyValue;
    Earned Active_Money, Active_XP, Inactive_Money, Inactive_XP; // earnings per hour, while playing and while away
    Button ButtonView, ButtonFishList, ButtonFilters, ButtonTimeWarp, ButtonWaterChange, ButtonClone, ButtonPrev,
        ButtonNext;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonDelete;
    platform::Ref<ExtendedTextV2> FilterBadge, FeedBadge;

    static void Describe(platform::Fields<ModalWindowDetailedAquariumInfoUIV2>& fields);

protected:
    void Configure() override;
    void OnTopmostAgain() override { ShowAquarium(); }

private:
    void ShowAquarium();
    void ShowWater();
    void Turn(int by);
    void Sell();

    std::shared_ptr<EditAquariumEncapsulation> shown_;
    std::shared_ptr<IObservableObject<int>> hungry_;
    std::unique_ptr<ObservableObjectDelayer<float>> water_; // must be destroyed before `shown_`, which it observes
};

// Sells the levels of a tank's filter. Each level makes room for more creatures.
class ModalWindowEquipmentFiltersUIV2 final : public ModalWindowUI<EquipmentFiltersWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    std::vector<platform::Ref<EquipmentFilterLevelUIV2>> Levels;
    platform::Ref<TextReplacementV2> TextRoom; // how many creatures the current filter allows
    static void Describe(platform::Fields<ModalWindowEquipmentFiltersUIV2>& fields);

protected:
    void Configure() override;

private:
    void ShowRoom();
};

} // namespace kt7
