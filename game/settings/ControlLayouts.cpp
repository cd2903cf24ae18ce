/*
 * Holds the size, position, transparency and placing of the on-screen controls and hands out
 * widget models that edit them. Saved data comes in through TakeOver, which uses the same setters
 * as the widgets, and goes back out through WriteTo. The constructors leave sizes and positions at
 * their zero start values, so TakeOver has to follow before these are used. Slider and toggle
 * models are created on first request and kept in the owner, so repeated requests share one model.
 */
#include "game/settings/ControlLayouts.h"

#include "contracts/settings/ControlDefaults.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/ui/IUIContext.h"
#include "game/settings/GameGlobalSettingsCreationData.h"
#include "game/settings/OptionModels.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using Slider = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

namespace {

// `kept` stores the slider: the first call creates it there.
Slider SizeSlider(Slider& kept, CallbackTarget* owner, GameGlobalSettingsPositionableUIData& control,
                  const ObservableObjectBaseContext& context) {
    // Reader and writer hold `control` by reference, so it has to live as long as the callbacks;
    // the callers pass members of `owner`. Writing goes through the setter, so slider values are
    // clamped as well.
    if (!kept)
        kept = MakeOptionSlider(Fn(owner, [&control] { return control.SizeBetween0And1().Get(); }),
                                Fn(owner, [&control](float size) { control.SetSizeBetween0And1(size); }), context);
    return kept;
}

} // namespace

// A NaN is dropped first because std::clamp would pass it through: comparisons with NaN are false.
// For example, 1.3 is stored as 1, while NaN keeps the old size.
void GameGlobalSettingsPositionableUIData::SetSizeBetween0And1(float size) {
    if (!std::isnan(size)) size_.Set(std::clamp(size, 0.0f, 1.0f));
}

// One NaN coordinate rejects the whole position, so x and y never come from different calls. {2.5,
// 0.4} becomes {2, 0.4}, and {NaN, 0.4} changes nothing. The range leaves room for one screen
// width or height beyond either edge.
void GameGlobalSettingsPositionableUIData::SetPositionBetweenMinus1And2(platform::Vector2 position) {
    if (!std::isnan(position.x) && !std::isnan(position.y))
        position_.Set({std::clamp(position.x, -1.0f, 2.0f), std::clamp(position.y, -1.0f, 2.0f)});
}

GameGlobalSettingsHabitatSettings::GameGlobalSettingsHabitatSettings(const GameGlobalSettingsCreationData& creationData,
                                                                     const ObservableObjectBaseContext& context)
    : context_(context),
      controlPlacing_(creationData.HabitatControlPlacing, context),
      flipViewAxis_(creationData.HabitatFlipViewAxis, context),
      transparency_(creationData.HabitatControlsTransparencyBetween0And1, context),
      virtualStickView_(context),
      virtualStickMove_(context),
      action_(context) {}
GameGlobalSettingsHabitatSettings::~GameGlobalSettingsHabitatSettings() = default;

void GameGlobalSettingsHabitatSettings::TakeOver(const GameGlobalSettingsCreationData& data) {
    virtualStickView_.SetSizeBetween0And1(data.HabitatSizeBetween0And1VirtualStickView);
    virtualStickMove_.SetSizeBetween0And1(data.HabitatSizeBetween0And1VirtualStickMove);
    action_.SetSizeBetween0And1(data.HabitatSizeBetween0And1Action);
    virtualStickView_.SetPositionBetweenMinus1And2(data.HabitatPositionBetweenMinus1And2VirtualStickView);
    virtualStickMove_.SetPositionBetweenMinus1And2(data.HabitatPositionBetweenMinus1And2VirtualStickMove);
    action_.SetPositionBetweenMinus1And2(data.HabitatPositionBetweenMinus1And2Action);
    SetTransparencyBetween0And1(data.HabitatControlsTransparencyBetween0And1);
    SetFlipViewAxis(data.HabitatFlipViewAxis);
    SetControlPlacing(data.HabitatControlPlacing);
}

// Fills in just the habitat fields, so it can run on the same data as the mini-game WriteTo. A
// field added to TakeOver belongs here too, or it is lost on saving.
void GameGlobalSettingsHabitatSettings::WriteTo(GameGlobalSettingsCreationData& data) const {
    data.HabitatSizeBetween0And1VirtualStickView = virtualStickView_.Size();
    data.HabitatSizeBetween0And1VirtualStickMove = virtualStickMove_.Size();
    data.HabitatSizeBetween0And1Action = action_.Size();
    data.HabitatPositionBetweenMinus1And2VirtualStickView = virtualStickView_.Position();
    data.HabitatPositionBetweenMinus1And2VirtualStickMove = virtualStickMove_.Position();
    data.HabitatPositionBetweenMinus1And2Action = action_.Position();
    data.HabitatControlsTransparencyBetween0And1 = transparency_.Get();
    data.HabitatFlipViewAxis = flipViewAxis_.Get();
    data.HabitatControlPlacing = controlPlacing_.Get();
}

// Treats the defaults as the layout of LeftMoveRightRotate and crosses them over for the other
// one. Starting from LeftMoveRightRotate, `swapped` is false: the placing becomes
// LeftRotateRightMove, the move stick gets the view default and the view stick the move default. A
// second call puts each stick back on its own default. Positions the player had chosen are
// replaced; sizes stay.
void GameGlobalSettingsHabitatSettings::SwapControlPlacing(const IUIContext& uiContext) {
    const HabitatControlDefaultSettings defaults(*uiContext.ScreenManager());
    const platform::Vector2 move = defaults.PositionBetweenMinus1And2VirtualStickMove();
    const platform::Vector2 view = defaults.PositionBetweenMinus1And2VirtualStickView();
    const bool swapped = controlPlacing_.Get() == ControlPlacings::LeftRotateRightMove;
    SetControlPlacing(swapped ? ControlPlacings::LeftMoveRightRotate : ControlPlacings::LeftRotateRightMove);
    virtualStickMove_.SetPositionBetweenMinus1And2(swapped ? move : view);
    virtualStickView_.SetPositionBetweenMinus1And2(swapped ? view : move);
}

// Any type other than HabitatView gives the move stick.
GameGlobalSettingsPositionableUIData& GameGlobalSettingsHabitatSettings::GetPositionableUIData(VirtualStickTypes type) {
    return type == VirtualStickTypes::HabitatView ? virtualStickView_ : virtualStickMove_;
}

std::shared_ptr<IToggleEncapsulationV2Callbacks>
GameGlobalSettingsHabitatSettings::FlipViewAxisToggleEncapsulationV2() {
    if (!flipToggle_)
        flipToggle_ = std::make_shared<OptionToggle>(Fn(this, [this] { return flipViewAxis_.Get(); }),
                                                     Bind<&GameGlobalSettingsHabitatSettings::SetFlipViewAxis>(this),
                                                     true, context_);
    return flipToggle_;
}

Slider GameGlobalSettingsHabitatSettings::TransparencyBetween0And1SliderEncapsulationV2() {
    if (!transparencySlider_)
        transparencySlider_ =
            MakeOptionSlider(Fn(this, [this] { return transparency_.Get(); }),
                             Bind<&GameGlobalSettingsHabitatSettings::SetTransparencyBetween0And1>(this), context_);
    return transparencySlider_;
}

Slider GameGlobalSettingsHabitatSettings::GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes type) {
    // This test has to match the one in GetPositionableUIData. Otherwise the slider kept for one
    // stick would edit the size of the other.
    return SizeSlider(type == VirtualStickTypes::HabitatView ? viewSlider_ : moveSlider_, this,
                      GetPositionableUIData(type), context_);
}

Slider GameGlobalSettingsHabitatSettings::ActionSizeSliderEncapsulationV2() {
    return SizeSlider(actionSlider_, this, action_, context_);
}

GameGlobalSettingsMiniGameSettings::GameGlobalSettingsMiniGameSettings(
    const GameGlobalSettingsCreationData& creationData, const ObservableObjectBaseContext& context)
    : context_(context),
      transparency_(creationData.MiniGameControlsTransparencyBetween0And1, context),
      virtualStick_(context),
      action_(context) {}
GameGlobalSettingsMiniGameSettings::~GameGlobalSettingsMiniGameSettings() = default;

void GameGlobalSettingsMiniGameSettings::TakeOver(const GameGlobalSettingsCreationData& data) {
    virtualStick_.SetSizeBetween0And1(data.MiniGameSizeBetween0And1VirtualStick);
    action_.SetSizeBetween0And1(data.MiniGameSizeBetween0And1Action);
    virtualStick_.SetPositionBetweenMinus1And2(data.MiniGamePositionBetweenMinus1And2VirtualStick);
    action_.SetPositionBetweenMinus1And2(data.MiniGamePositionBetweenMinus1And2Action);
    SetTransparencyBetween0And1(data.MiniGameControlsTransparencyBetween0And1);
}

void GameGlobalSettingsMiniGameSettings::WriteTo(GameGlobalSettingsCreationData& data) const {
    data.MiniGameSizeBetween0And1VirtualStick = virtualStick_.Size();
    data.MiniGameSizeBetween0And1Action = action_.Size();
    data.MiniGamePositionBetweenMinus1And2VirtualStick = virtualStick_.Position();
    data.MiniGamePositionBetweenMinus1And2Action = action_.Position();
    data.MiniGameControlsTransparencyBetween0And1 = transparency_.Get();
}

Slider GameGlobalSettingsMiniGameSettings::TransparencyBetween0And1SliderEncapsulationV2() {
    if (!transparencySlider_)
        transparencySlider_ =
            MakeOptionSlider(Fn(this, [this] { return transparency_.Get(); }),
                             Bind<&GameGlobalSettingsMiniGameSettings::SetTransparencyBetween0And1>(this), context_);
    return transparencySlider_;
}

// The type is ignored because there is one stick here, so all types share stickSlider_.
Slider GameGlobalSettingsMiniGameSettings::GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes) {
    return SizeSlider(stickSlider_, this, virtualStick_, context_);
}

} // namespace kt7
