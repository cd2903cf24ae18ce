#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

// How each kind of widget can look. The numbers in the names are width and height in units of the canvas; S is a font
// size, H a height, MinH a minimum height.
namespace kt7 {

PLATFORM_ENUM(ButtonStylesV2, int32_t, NoUI, TextOnly_60_19, HabitatActionButtonSetup, UNUSED_ImageAndText,
              Square_80_84, Rect_Text_Icon_130_57, NOTUSEDYETONITSOWN_Rect_200_84, Square_26_28, Round_53_55,
              MainMenu_155_180, MonetaryValue_170_84, MonetaryValue_Ad_170_84, MonetaryValue_Free_Spend_170_84,
              RealMonetaryValue_160_84, RectIcon_60_35, RealMonetaryValue_Discounted_160_84,
              MonetaryValue_Free_Receive_170_84, RectText_60_35, MonetaryValue_NotApplicable_170_84,
              ImageForThumbnailTransparent, ImageForColor, Rect_Text_Icon_85_35, Rect_Text_130_64,
              Rect_Text_Icon_130_64, Rect_Icon_130_57, Rect_Text_Icon_130_57_ColoredIcon, RectIcon_50_35,
              RealMonetaryValue_Special_180_65, ValueUnit_WithOperationName_180_65, Square_80_84_TextNoIcon,
              Square_80_84_Hud, RealMonetaryValue_Hud_80_100, ImageForThumbnailNonTransparent, Square_80_105_TextAbove,
              Square_80_105_Hud_TextBelow, Square_80_105_Hud_TextBelow_InverseTextVisibility, IconOnly)

PLATFORM_ENUM(TextStylesV2, int32_t, S40_MinH47, S22_MinH27, S20_MinH24, S16_MinH19, S10_MinH12, S40_MinH47_WithOutline,
              S30_MinH35, S70_MinH82)

PLATFORM_ENUM(ImageStylesV2, int32_t, Standard, StandardWithGradient, ItemGroup, Sdf, SdfBg, Photo, WholePhoto)

PLATFORM_ENUM(ToggleStylesV2, int32_t, TextOnly_H31, Standard_160_55, Tab_130_40, Filter_61_65, Icon_Big,
              ButtonSquare_80_84, Standard_H55_WidthAsNeeded, ButtonRound_53_55, Tab_130_40_WithPlus,
              WaterTypeSelector_80_84, ButtonSquare_80_84_Hud, ButtonSquare_80_84_Hud_HighhlightedInAllStates)

PLATFORM_ENUM(SliderStylesV2, int32_t, ProgressIndicatorReadOnly_BrightUnderlay_160_22, UNUSED_Small_160_12,
              Used_AsRootOnly_Large_160_35, LargeReadOnly_160_35, LargeWithIcon_200_35,
              UNUSED_LargeWithIconReadOnly_200_35, UNUSED_LargeWithIconAndValueReadOnly_200_35,
              UNUSED_SmallWithValue_160_12, UNUSED_SmallWithValueReadOnly_160_12, ProgressIndicatorReadOnly_160_22,
              LargeHandle_160_35, ProgressIndicatorReadOnly_LargeIcon_120_130,
              ProgressIndicatorWithBorderReadOnly_180_44, LargeHandle_160_35_WithGradient,
              ProgressIndicatorReadOnly_Hud_160_22)

PLATFORM_ENUM(InputFieldStylesV2, int32_t, InputOnly_Standard_H27, InputOnly_Standard_WithBorderH46,
              InputOnly_Standard_WithBorderH46_SmallerText)

PLATFORM_ENUM(ValueListStylesV2, int32_t, DropDown_160x60, UNUSED_Selector160x160, UNUSED_SelectorAllShown300x40,
              SelectorBreedLab, SelectorWaterType)

PLATFORM_ENUM(MaterialsV2, int32_t, None, Inactive, Sdf, Highlight, SdfBg, BlurBehindPartialScreen)

} // namespace kt7
