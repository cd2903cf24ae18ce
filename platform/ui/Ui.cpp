#include "platform/ui/Ui.h"

#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Font.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/Text.h"
#include "platform/ui/Tween.h"
#include "platform/ui/UiFields.h"
#include "platform/ui/UiParticles.h"
#include "platform/ui/UiState.h"
#include "platform/ui/VirtualList.h"

namespace platform {

void Canvas::Describe(Fields<Canvas>& f) {
    f("order", &Canvas::order_);
    f("referenceSize", &Canvas::referenceSize_);
}

void GraphicRaycaster::Describe(Fields<GraphicRaycaster>&) {}

void CanvasGroup::Describe(Fields<CanvasGroup>& f) {
    f("alpha", &CanvasGroup::alpha_).AtLeast(0).AtMost(1);
    f("blocksRaycasts", &CanvasGroup::blocksRaycasts_);
    f("interactable", &CanvasGroup::interactable_);
}

void Graphic::Describe(Fields<Graphic>& f) {
    f("tint", &Graphic::tint_);
    f("material", &Graphic::ownMaterial_).Optional();
    f("raycastTarget", &Graphic::raycastTarget_);
    f("maskable", &Graphic::maskable_);
}

void Image::Describe(Fields<Image>& f) {
    f.Base<Graphic>();
    f("sprite", &Image::shown_);
    f("type", &Image::type_);
    f("fillCenter", &Image::fillCenter_);
    f("preserveAspect", &Image::preserveAspect_);
    f("pixelsPerUnitMultiplier", &Image::multiplier_);
    f("fillMethod", &Image::fillMethod_);
    f("fillAmount", &Image::fillAmount_).AtLeast(0).AtMost(1);
    f("fillStart", &Image::fillStart_);
    f("fillReversed", &Image::fillReversed_);
}

void RawImage::Describe(Fields<RawImage>& f) {
    f.Base<Graphic>();
    f("uvRect", &RawImage::uvRect_);
}

void Text::Describe(Fields<Text>& f) {
    f.Base<Graphic>();
    f("text", &Text::string_);
    f("font", &Text::face_).Optional();
    f("fontSize", &Text::fontSize_).AtLeast(1);
    f("lineSpacing", &Text::lineSpacing_);
    f("anchor", &Text::anchor_);
    f("horizontal", &Text::horizontalMode_);
    f("vertical", &Text::verticalMode_);
    f("alignByGeometry", &Text::alignByGeometry_);
    f("bestFit", &Text::bestFit_);
    f("bestFitMin", &Text::bestFitMin_);
    f("bestFitMax", &Text::bestFitMax_);
    f("row", &Text::row_).Copied();
}

void DropShadow::Describe(Fields<DropShadow>& f) {
    f("tint", &DropShadow::tint_);
    f("distance", &DropShadow::distance_);
    f("followAlpha", &DropShadow::followAlpha_);
}

void Outline::Describe(Fields<Outline>& f) {
    f("tint", &Outline::tint_);
    f("width", &Outline::width_);
}

void RectMask::Describe(Fields<RectMask>& f) { f("softness", &RectMask::softness_); }
void Mask::Describe(Fields<Mask>& f) { f("showGraphic", &Mask::showGraphic_); }

void LineGroup::Describe(Fields<LineGroup>& f) {
    f("padding", &LineGroup::padding_);
    f("spacing", &LineGroup::spacing_);
    f("childAnchor", &LineGroup::childAnchor_);
    f("controlWidth", &LineGroup::controlWidth_);
    f("controlHeight", &LineGroup::controlHeight_);
    f("expandWidth", &LineGroup::expandWidth_);
    f("expandHeight", &LineGroup::expandHeight_);
    f("scaleChildren", &LineGroup::scaleChildren_);
}
void HorizontalGroup::Describe(Fields<HorizontalGroup>& f) { f.Base<LineGroup>(); }
void VerticalGroup::Describe(Fields<VerticalGroup>& f) { f.Base<LineGroup>(); }

void GridGroup::Describe(Fields<GridGroup>& f) {
    f("padding", &GridGroup::padding_);
    f("cellSize", &GridGroup::cellSize_);
    f("spacing", &GridGroup::spacing_);
    f("columns", &GridGroup::columns_).AtLeast(0);
}

void LayoutItem::Describe(Fields<LayoutItem>& f) {
    f("minSize", &LayoutItem::minSize_);
    f("preferredSize", &LayoutItem::preferredSize_);
    f("flexible", &LayoutItem::flexible_);
    f("ignore", &LayoutItem::ignore_);
}

void SizeFitter::Describe(Fields<SizeFitter>& f) {
    f("fitWidth", &SizeFitter::fitWidth_);
    f("fitHeight", &SizeFitter::fitHeight_);
}

void AspectFitter::Describe(Fields<AspectFitter>& f) {
    f("ratio", &AspectFitter::ratio_);
    f("cover", &AspectFitter::cover_);
}

void Control::Describe(Fields<Control>& f) { f("interactable", &Control::interactable_); }
void Button::Describe(Fields<Button>& f) { f.Base<Control>(); }

void Toggle::Describe(Fields<Toggle>& f) {
    f.Base<Control>();
    f("isOn", &Toggle::isOn_);
    f("checkmark", &Toggle::checkmark_).Optional();
}

void Slider::Describe(Fields<Slider>& f) {
    f.Base<Control>();
    f("minValue", &Slider::minValue_);
    f("maxValue", &Slider::maxValue_);
    f("value", &Slider::value_);
    f("wholeNumbers", &Slider::wholeNumbers_);
    f("direction", &Slider::direction_);
    f("fill", &Slider::fill_).Optional();
    f("handle", &Slider::handle_).Optional();
}

void InputField::Describe(Fields<InputField>& f) {
    f.Base<Control>();
    f("text", &InputField::string_);
    f("characterLimit", &InputField::characterLimit_).AtLeast(0);
    f("selectionColor", &InputField::selectionColor_);
    f("display", &InputField::display_).Optional();
    f("placeholder", &InputField::placeholder_).Optional();
}

void Dropdown::Describe(Fields<Dropdown>& f) {
    f.Base<Control>();
    f("list", &Dropdown::list_).Optional();
    f("captionText", &Dropdown::captionText_).Optional();
    f("itemText", &Dropdown::itemText_).Optional();
    f("captionImage", &Dropdown::captionImage_).Optional();
    f("itemImage", &Dropdown::itemImage_).Optional();
}

void ScrollView::Describe(Fields<ScrollView>& f) {
    f("horizontal", &ScrollView::horizontal_);
    f("vertical", &ScrollView::vertical_);
    f("viewport", &ScrollView::viewport_).Optional();
    f("content", &ScrollView::content_).Optional();
}

void UiParticles::Describe(Fields<UiParticles>& f) {
    f("maxParticles", &UiParticles::maxParticles_).AtLeast(0);
    f("sprite", &UiParticles::shown_);
    f("size", &UiParticles::size_);
    f("spread", &UiParticles::spread_);
    f("flightSeconds", &UiParticles::flightSeconds_);
}

void UiAttractor::Describe(Fields<UiAttractor>& f) { f("particles", &UiAttractor::particles_).Optional(); }

namespace {

template <class... T>
void AddTypes(Content& files) {
    (files.AddType<T>(), ...);
}

} // namespace

void AddUi(World& world) {
    Content& files = world.Content();
    AddTypes<Canvas, GraphicRaycaster, CanvasGroup, Image, RawImage, Text, DropShadow, Outline, RectMask, Mask,
             HorizontalGroup, VerticalGroup, GridGroup, LayoutItem, SizeFitter, AspectFitter, Button, Toggle, Slider,
             InputField, Dropdown, ScrollView, UiParticles, UiAttractor>(files);
    Font::AddKind(files);

    Input& input = world.Service<Input>();
    UiState& ui = world.Service<UiState>();
    Pointers& pointers = world.Service<Pointers>();
    LayoutPass& layout = world.Service<LayoutPass>();
    input.PrepareWindow();
    if (Host::Exists()) {
        const auto former = Host::Now().OnEvent;
        Host::Now().OnEvent = [former](const SDL_Event& event) {
            if (former) former(event);
            if (World::Exists()) Input::Now().Feed(event);
        };
    }
    world.AddStep(FrameStep::Devices, [&] {
        input.ReadDevices();
        ui.FitCanvases();
    });
    world.AddStep(FrameStep::Pointers, [&] {
        pointers.Run();
        input.HandTyped();
        input.PerformActions();
    });
    Tween::AddStep(world);
    world.AddStep(FrameStep::Tweens, [&] { ui.RunMovements(); });
    world.AddStep(FrameStep::Layout, [&] {
        layout.Settle();
        pointers.DropGone();
        layout.Settle(); // for what listeners have changed in DropGone
    });
    world.AddStep(FrameStep::Release, [&] { pointers.ForgetFreed(); });
}

} // namespace platform
