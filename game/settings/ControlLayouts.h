#pragma once

#include "contracts/settings/ControlPlacings.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/ObservableObject.h"
#include "platform/maths/Vector.h"

#include <memory>

// The player's settings for the on-screen controls.
namespace kt7 {

class ISliderEncapsulationV2Callbacks;
class IToggleEncapsulationV2Callbacks;
class IUIContext;
class OptionToggle;
enum class VirtualStickTypes : int32_t;
struct GameGlobalSettingsCreationData;

// The size and position of one control.
class GameGlobalSettingsPositionableUIData {
public:
    explicit GameGlobalSettingsPositionableUIData(const ObservableObjectBaseContext& context)
        : size_(0, context), position_({}, context) {}

    float Size() const { return size_.Get(); }
    platform::Vector2 Position() const { return position_.Get(); }

    IObservableObject<float>& SizeBetween0And1() { return size_; }
    // The position of the lower right corner, or of the lower left one for a stick on the left side. Relative to the
    // screen's width and height.
    IObservableObject<platform::Vector2>& PositionBetweenMinus1And2() { return position_; }
    // Clamp values to the range in the name; NaN changes nothing.
    void SetSizeBetween0And1(float size);
    void SetPositionBetweenMinus1And2(platform::Vector2 position);

private:
    WritableObservableObject<float> size_;
    WritableObservableObject<platform::Vector2> position_;
};

// The player's settings for the on-screen controls in dives
class GameGlobalSettingsHabitatSettings : public CallbackTarget {
public:
    using ControlPlacings = GameGlobalSettingsControlPlacings;
    using PositionableUIData = GameGlobalSettingsPositionableUIData;
    using Slider = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

    GameGlobalSettingsHabitatSettings(const GameGlobalSettingsCreationData& creationData,
                                      const ObservableObjectBaseContext& context);
    ~GameGlobalSettingsHabitatSettings();
    void TakeOver(const GameGlobalSettingsCreationData& creationData);
    void WriteTo(GameGlobalSettingsCreationData& creationData) const;

    IObservableObject<ControlPlacings>& ControlPlacing() { return controlPlacing_; }
    void SetControlPlacing(ControlPlacings controlPlacing) { controlPlacing_.Set(controlPlacing); }
    // Exchanges the sides of the two sticks and moves both to their default positions there.
    void SwapControlPlacing(const IUIContext& uiContext);
    IObservableObject<bool>& FlipViewAxis() { return flipViewAxis_; }
    void SetFlipViewAxis(bool flip) { flipViewAxis_.Set(flip); }
    IObservableObject<float>& TransparencyBetween0And1() { return transparency_; }
    void SetTransparencyBetween0And1(float transparency) { transparency_.Set(transparency); }

    PositionableUIData& VirtualStickView() { return virtualStickView_; }
    PositionableUIData& VirtualStickMove() { return virtualStickMove_; }
    PositionableUIData& Action() { return action_; }
    PositionableUIData& GetPositionableUIData(VirtualStickTypes type);

    // Models for the widgets of the settings window
    std::shared_ptr<IToggleEncapsulationV2Callbacks> FlipViewAxisToggleEncapsulationV2();
    Slider TransparencyBetween0And1SliderEncapsulationV2();
    Slider GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes type);
    Slider ActionSizeSliderEncapsulationV2();

private:
    const ObservableObjectBaseContext context_;
    WritableObservableObject<ControlPlacings> controlPlacing_;
    WritableObservableObject<bool> flipViewAxis_;
    WritableObservableObject<float> transparency_;
    PositionableUIData virtualStickView_, virtualStickMove_, action_;
    std::shared_ptr<OptionToggle> flipToggle_;
    Slider transparencySlider_, viewSlider_, moveSlider_, actionSlider_;
};

// The player's settings for the on-screen controls of "Eat or be eaten"
class GameGlobalSettingsMiniGameSettings : public CallbackTarget {
public:
    using PositionableUIData = GameGlobalSettingsPositionableUIData;
    using Slider = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

    GameGlobalSettingsMiniGameSettings(const GameGlobalSettingsCreationData& creationData,
                                       const ObservableObjectBaseContext& context);
    ~GameGlobalSettingsMiniGameSettings();
    void TakeOver(const GameGlobalSettingsCreationData& creationData);
    void WriteTo(GameGlobalSettingsCreationData& creationData) const;

    IObservableObject<float>& TransparencyBetween0And1() { return transparency_; }
    void SetTransparencyBetween0And1(float transparency) { transparency_.Set(transparency); }

    PositionableUIData& VirtualStick() { return virtualStick_; }
    PositionableUIData& Action() { return action_; }
    PositionableUIData& GetPositionableUIData(VirtualStickTypes) { return virtualStick_; }

    Slider TransparencyBetween0And1SliderEncapsulationV2();
    Slider GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes type);

private:
    const ObservableObjectBaseContext context_;
    WritableObservableObject<float> transparency_;
    PositionableUIData virtualStick_, action_;
    Slider transparencySlider_, stickSlider_;
};

} // namespace kt7
