/*
 * Makes the UI's component types known to a Content object, then adds the windows, the short forms
 * and the mappings that go with them. RegisterUiTypes is the single entry point; it passes the
 * same Content to the AddTypes lists and to most of the calls after them. The lists are grouped by
 * subject for the reader only, since each type is registered by a call of its own. A new component
 * needs its header included above and its name in one of the lists.
 */
#include "ui/UiTypes.h"

#include "platform/content/ComponentFields.h"
#include "platform/views/Mapping.h"
#include "ui/flows/CropWindow.h"
#include "ui/flows/PicturePicker.h"
#include "ui/huds/ChosenMark.h"
#include "ui/huds/CreatureMarkers.h"
#include "ui/huds/HudAquariumView.h"
#include "ui/huds/HudControl.h"
#include "ui/huds/HudEditCreatures.h"
#include "ui/huds/HudEditDecorations.h"
#include "ui/huds/HudEditLooks.h"
#include "ui/huds/HudFold.h"
#include "ui/huds/HudFrame.h"
#include "ui/huds/HudHabitat.h"
#include "ui/huds/VisitExit.h"
#include "ui/input/DragDropHelpers.h"
#include "ui/lists/SampleScroller.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/screen/SafeAreas.h"
#include "ui/startup/SetupComponent.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/tutorial/AfterFirstMinutes.h"
#include "ui/tutorial/TutorialForms.h"
#include "ui/tutorial/TutorialHighlightAware.h"
#include "ui/tutorial/TutorialUI.h"
#include "ui/tutorial/TutorialUIProvider.h"
#include "ui/widgets/WidgetForms.h"
#include "ui/widgets/base/Effects.h"
#include "ui/widgets/base/FadableUI.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/Breathing.h"
#include "ui/widgets/displays/ChangeEffectHelper.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/displays/MilestonesUI.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"
#include "ui/widgets/displays/Waiting.h"
#include "ui/widgets/messages/ToastManager.h"
#include "ui/widgets/messages/TooltipManager.h"
#include "ui/widgets/messages/Tooltips.h"
#include "ui/widgets/money/ParticleManager.h"
#include "ui/widgets/style/Appliers.h"
#include "ui/widgets/style/LayoutParts.h"
#include "ui/widgets/style/LetterOutline.h"
#include "ui/widgets/style/PhotoShape.h"
#include "ui/widgets/style/QVGradientV2.h"
#include "ui/widgets/style/ScreenSizes.h"
#include "ui/widgets/style/UIStyles.h"
#include "ui/widgets/values/DropdownExtensionV2.h"
#include "ui/widgets/values/SelectorV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"
#include "ui/windows/DialogGrowth.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

namespace {

// Calls content.AddType once per type, from left to right: AddTypes<A, B>(content) runs
// AddType<A>() and then AddType<B>(). The types can't be deduced from the argument, so each call
// has to name them.
template <class... T>
void AddTypes(platform::Content& content) {
    (content.AddType<T>(), ...);
}

} // namespace

// Nothing in here depends on a condition, so every call registers the same set of types.
void RegisterUiTypes(platform::Content& content) {
    // TemplateV2Placeholder matters to the templates of TemplateV2Types: the Styles test expects
    // two of them in each, except for None.
    AddTypes<ColorV2ApplierToGraphic, ColorV2ApplierInputFieldSelectionColor, ShadowApplierToRawImage,
             GradientV2ApplierToGraphic, MaterialV2ApplierToGraphic, KeepMaxWidthOfParentInCombinationWithLayoutGroup,
             SetToStretchBelow, FrameRateCounter, QVGradientV2, QVGradientV2UI, LetterOutline, PhotoShape,
             ScreenSizeDifferentiator, TemplateV2Placeholder, TemplateV2Inflater>(content);
    // Each effect is registered under its own name, EffectV2List included, so a new kind of effect
    // has to be added to this row.
    AddTypes<EffectV2SceneObjectFadeViaCanvasGroup, EffectV2SceneObjectSetActive, EffectV2SceneObjectSetEnabled,
             EffectV2ImageSwap, EffectV2ImageColor, EffectV2TextColor, EffectV2ImageGradient, EffectV2ImageMaterial,
             EffectV2AllNativeImageMaterialsForTemplatesV2, EffectV2RectTransformScale, EffectV2List,
             StateTransitionHandlerEffect, StateTransitionHandlerSetEnabled, DisabledLook, PressedFace, FadableUI>(
        content);
    // ScrollViewTestFixed, ScrollViewTestVarying and ScrollerTest are registered along with the
    // rest wherever this function runs, not just in tests.
    AddTypes<SafeAreaAware, SafeAreaAwareHorizontallyMin, SquareScreenMargins, ScreenOrientationParentSwitcher,
             DropTargetInvalidUIElement, VirtualStickUIControl, VirtualStickUISetup, VirtualStickFingerPlacementUI,
             VirtualStickActionUIControl, VirtualStickActionUISetup, ScrollViewTestFixed, ScrollViewTestVarying,
             ScrollerTest>(content);
    // ModalWindowCommonHeaderUI is not in this list but in the one that starts with it further
    // down; look there before adding it a second time.
    AddTypes<ModalWindowFullscreenCommonUIV2, ModalWindowPopupCommonUIV2, DialogGrowth, CardList, MoreCardUI,
             ItemCardUI, PairCardUI, TabRow, CardOfferUI>(content);
    AddTypes<CropWindowUI, PictureFileUI, PicturePickerList, PicturePickerUI>(content);
    // The two thumbnail types that are widgets, ThumbnailInUIV2 and ThumbnailInUIReplacingV2, are
    // in the list of compound widgets below.
    AddTypes<DynamicThumbnailSimpleTextureUI, DynamicThumbnailWithMoveUI, DynamicThumbnailWithZoomRotateMoveUI,
             DynamicThumbnailPlaceStickersV2UI, DynamicThumbnailHabitatMapUIV2, MapViewCone>(content);
    // HudMiniGameContainerMissionEat, HudHabitatMission and the other variants are types of their
    // own. Registering a HUD such as HudHabitat doesn't replace naming its variants here.
    AddTypes<ModalWindowCommonHeaderUI, HudFrame, HudControl, HudButton, HudToggle, HudPicture, HudFold, ChosenMark,
             CreatureMarkers, VisitExit, HudAquariumCommon, HudAquariumView, HudNurseryDefault, HudAquariumEditCreature,
             HudNurseryEditCreature, HudAquariumEditDecoration, HudAquascapeMissionEditDecoration,
             HudAquariumEditGravel, HudAquariumEditBackground, HudAquariumEditScattered, HudAquariumEditLight,
             HudHabitat, HudHabitatMission, HudMiniGameContainerMissionEat>(content);
    // These are the replacements that screens hold. For five of them, the next list has the UI
    // types that a style's template carries; for texts and images there are none, as their
    // templates carry a plain platform::Text or platform::Image.
    AddTypes<TextReplacementV2, ImageReplacementV2, ButtonReplacementV2, ToggleReplacementV2, SliderReplacementV2,
             InputFieldReplacementV2, ValueListReplacementV2>(content);
    // The button, toggle, slider and input field have one UI type each, but a value list has
    // three: dropdown, selector and selector with all values shown. Their base,
    // ValueListReplacementV2UIBase, isn't listed, so a fourth kind of value list has to be added
    // here by its own name.
    AddTypes<ButtonExtensionV2, ButtonReplacementV2UI, ToggleExtensionV2, ToggleReplacementV2UI, SliderExtensionV2,
             SliderReplacementV2UI, InputFieldExtensionV2, InputFieldReplacementV2UI, DropdownExtensionV2, SelectorV2,
             SelectorV2AllShown, ValueListReplacementV2UIDropdown, ValueListReplacementV2UISelector,
             ValueListReplacementV2UISelectorAllShown>(content);
    // TooltipProviderTextOnlyConfigurable is the one provider without a tooltip UI of the matching
    // name; the other four pair up with the four UI types before them.
    AddTypes<ToastUI, MakesRoomForToasts, TooltipTextOnlyUI, TooltipTextAndSpriteUI, Tooltip2DThumbnailUI,
             TooltipCreatureSizeClassesInfoUI, TooltipProviderTextOnly, TooltipProviderTextAndSprite,
             TooltipProviderTextOnlyConfigurable, TooltipProviderCreatureSizeClassesInfo, TooltipProvider2DThumbnail,
             UIParticleInfo, UIParticleManager>(content);
    // ButtonWithMonetaryValueV2Real is the component that the PriceButton tests get from the
    // template of the same name. ExtendedImageAndTextV2_MonetaryValue is a separate type from
    // ExtendedImageAndTextV2, so both have to be listed.
    AddTypes<ExtendedImageV2, ExtendedTextV2, ExtendedTwoTextsV2, ExtendedImageAndTextV2,
             ExtendedImageAndTextV2_MonetaryValue, ExtendedImageAndTwoTextsV2, ButtonWithColorV2, ButtonWithThumbnailV2,
             ButtonWithMonetaryValueV2Real, ThumbnailInUIV2, ThumbnailInUIReplacingV2, ColoredRawImage,
             ColoredProgressV2, SliderWithGradientV2, CreaturesOrDecoUsedV2, EquipmentFilterLevelUIV2,
             ComplexRectSizeTextV2, ComplexRoundSizeTextV2, ComplexSizeTextV2, ComplexVolumeTextV2, ShopSimpleIAPV2,
             TimeWarpOptionV2, ExchangeOptionV2, ItemCount, SkillLevelStarsV2UI, MultipleAttributesShowerV2,
             ExternalLinksV2UI>(content);
    // ProgressIndicatorV2InnerProgress and MilestoneV2UI are listed beside ProgressIndicatorV2 and
    // MilestonesUI because each is a component in its own right.
    AddTypes<ChangeEffectHelper, UIFunds, UIPoints, ProgressIndicatorV2, ProgressIndicatorV2InnerProgress,
             UIDisjunctiveFilterV2, MilestoneV2UI, MilestonesUI, Turning, RisingBubbles, Breathing>(content);
    AddTypes<AfterFirstMinutes, TutorialUI, TutorialUIProvider, TutorialHighlightAware, PleaseWaitOverlay,
             SetupComponent>(content);
    // The windows' types are added by a function of their own, with the same Content.
    RegisterWindowTypes(content);
    // The two calls for forms don't get the Content, so what they add is kept outside it. A second
    // call of RegisterUiTypes with another Content would run them again.
    AddWidgetForms();
    AddTutorialForms();
    // Both AddMappings calls are made on the class, so neither a UIStyles nor a
    // TooltipManagerSettings object has to exist yet.
    UIStyles::AddMappings(content);
    TooltipManagerSettings::AddMappings(content);
}

} // namespace kt7
