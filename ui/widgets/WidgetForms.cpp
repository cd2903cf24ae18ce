/*
 * Translates the short keys of templates into components and child nodes. AddWidgetForms registers
 * a handler for each key; a handler either adds a component to the node or builds longer JSON and
 * passes it back to the same reader, so that one form can use others. Tables hold the names of
 * types, fields and styles, and the functions look up their row there. Mistakes in a template are
 * reported through the reader's Fail.
 */
#include "ui/widgets/WidgetForms.h"

#include "platform/views/Views.h"

#include <algorithm>

namespace kt7 {

using platform::Json, platform::SceneObject, platform::ViewReader;

namespace {

struct Widget {
    const char* Key;
    const char* Type;
    const char* Field;
    const char* Usual; // style in windows without a template
};
constexpr Widget Widgets[] = {
    {"text", "TextReplacementV2", "TextStyle", "S20_MinH24"},
    {"image", "ImageReplacementV2", "ImageStyle", "Standard"},
    {"button", "ButtonReplacementV2", "ButtonStyle", "Rect_Text_Icon_85_35"},
    {"toggle", "ToggleReplacementV2", "ToggleStyle", "Tab_130_40"},
    {"slider", "SliderReplacementV2", "SliderStyle", "ProgressIndicatorReadOnly_160_22"},
    {"input", "InputFieldReplacementV2", "InputFieldStyle", "InputOnly_Standard_H27"},
    {"values", "ValueListReplacementV2", "ValueListStyle", "DropDown_160x60"},
};

// Widgets whose template has the name of their class
constexpr const char* Compounds[] = {"ExtendedImageV2",
                                     "ExtendedTextV2",
                                     "ExtendedTwoTextsV2",
                                     "ExtendedImageAndTextV2",
                                     "ExtendedImageAndTwoTextsV2",
                                     "ExtendedImageAndTextV2_MonetaryValue",
                                     "ButtonWithMonetaryValueV2Real",
                                     "ButtonWithColorV2",
                                     "ButtonWithThumbnailV2",
                                     "ThumbnailInUIV2",
                                     "ThumbnailInUIReplacingV2",
                                     "ColoredProgressV2",
                                     "SliderWithGradientV2",
                                     "CreaturesOrDecoUsedV2",
                                     "EquipmentFilterLevelUIV2",
                                     "ComplexSizeTextV2",
                                     "ComplexVolumeTextV2",
                                     "ShopSimpleIAPV2",
                                     "TimeWarpOptionV2",
                                     "ExchangeOptionV2",
                                     "ItemCount",
                                     "SkillLevelStarsV2UI",
                                     "MultipleAttributesShowerV2",
                                     "ExternalLinksV2UI",
                                     "UIFunds",
                                     "UIPoints",
                                     "ProgressIndicatorV2",
                                     "ProgressIndicatorV2InnerProgress",
                                     "UIDisjunctiveFilterV2",
                                     "MilestonesUI"};

// Kind is also the start of the picture names: "Panel" uses PanelShadow, PanelFace and PanelShine.
// A new row therefore needs pictures with such names. An Around of 0 means that there is no
// shadow.
struct Surface {
    std::string_view Kind;
    // `Radius` is that of the corners in the picture, `Around` how far the shadow reaches out.
    double Radius, Around;
    const char* Gradient;
};
constexpr Surface Surfaces[] = {{"Button", 14, 12, "BlueButton"},
                                {"Round", 27.5, 12, "BlueButton"},
                                {"Panel", 18, 24, "ScrollContentBlue"},
                                {"Bar", 11, 0, "BlueSlider"},
                                {"Well", 11, 0, "ScrollContentBlue_UpsideDown"}};

std::string Picture(std::string_view name) { return "pictures/ui#" + std::string(name); }

enum class Middle { Drawn, LeftOut };

// Describes an image that is a part of a surface. `around` is how far the image reaches beyond the node at all sides,
// `below` how much further at the bottom. The middle is left out if nobody sees it: drawing it takes phones some time.
Json::Object Part(std::string name, const std::string& picture, double scale, Middle middle, double around = 0,
                  double below = 0, const char* tint = "#ffffff") {
    Json::Object image{{"sprite", Picture(picture)}, {"tint", tint}, {"raycastTarget", false}};
    // A scale of 0 stands for a picture that isn't sliced, as for "Round"; then `middle` has no
    // effect either.
    if (scale > 0) {
        image.push_back({"type", "Sliced"});
        image.push_back({"pixelsPerUnitMultiplier", scale});
        image.push_back({"fillCenter", middle == Middle::Drawn});
    }
    // AddSurface relies on the order of these members: it replaces the one at index 1 for a round
    // shadow and extends the components in the last one. Negative numbers in "fill" move the edges
    // outwards, so an `around` of 24 yields -24 at all four sides.
    return {{"id", std::move(name)},
            {"fill", Json::List{-around, -around - below, -around, -around}},
            {"has", Json::Object{{"Image", std::move(image)}}}};
}

// Collects the parts from back to front, shadow or edge first, then face and shine, and lets the
// reader create them as children of the node in that order.
void AddSurface(ViewReader& reader, SceneObject& node, const Json& value) {
    // A surface given as plain text has no options: each lookup returns null, and the defaults of
    // its row apply.
    const auto option = [&value](const char* key) { return value.AsObject() ? value.Find(key) : nullptr; };
    const auto text = [](const Json* json, std::string usual) {
        return json && json->AsText() ? *json->AsText() : usual;
    };
    const std::string kind = text(value.AsText() ? &value : option("kind"), "");
    const auto surface = std::ranges::find(Surfaces, std::string_view(kind), &Surface::Kind);
    if (surface == std::end(Surfaces)) return reader.Fail("there is no surface \"" + kind + "\"");
    const Json* const radius = option("radius");
    // A larger multiplier makes the corners of a sliced picture smaller, hence the radius in the
    // picture divided by the one asked for. A "Panel" with radius 9 gets 18 / 9 = 2, and its
    // shadow, which shrinks along with the corners, reaches out 24 / 2 = 12 instead of 24.
    const double shadowScale = radius && radius->IsNumber() ? surface->Radius / radius->Number() : 1;
    const double around = surface->Around / shadowScale,
                 scale = kind == "Round" ? 0 : shadowScale; // its picture isn't sliced
    const std::string gradient = text(option("gradient"), surface->Gradient), face = text(option("face"), "");
    // Button, Round and Panel count as raised; Bar and Well have an Around of 0 and don't get a
    // shadow even if the template asks for one.
    const bool well = kind == "Well", raised = surface->Around > 0;
    Json::List parts;
    // Only an explicit false turns the shadow off. A value that isn't a flag counts as missing.
    const bool* const shadow = option("shadow") ? option("shadow")->AsFlag() : nullptr;
    if (raised && (!shadow || *shadow)) {
        // A face that can be styled may get transparent colours, through which one sees the shadow.
        const Middle middle = face.empty() ? Middle::LeftOut : Middle::Drawn;
        Json::Object below = Part("Shadow", kind + "Shadow", scale, middle, around);
        if (kind == "Round") { // the shadow grows with the disc
            // The reach is a share of the disc's diameter, not a fixed distance: 12 / (2 * 27.5)
            // is about 0.22, so a disc 110 wide has a shadow that extends 24 beyond it. This
            // replaces the "fill" from Part, so a radius doesn't matter for "Round".
            const double reach = surface->Around / (2 * surface->Radius);
            below[1] = {"rect",
                        Json::Object{{"min", Json::List{-reach, -reach}}, {"max", Json::List{1 + reach, 1 + reach}}}};
        }
        parts.push_back(std::move(below));
    }
    // Reaches 1 unit further down than the face, which is added later and covers the rest, so that
    // a thin line remains visible below the field.
    if (well) parts.push_back(Part("Edge", "WellEdge", scale, Middle::LeftOut, 0, 1, "#ffffff38"));
    const std::string picture = well ? "Well" : kind + "Face";
    // A face without a name is a bare image with a gradient component; no code is expected to
    // restyle it.
    if (face.empty()) {
        Json::Object plain = Part("Face", picture, scale, Middle::Drawn);
        // Refers into `plain`, so the gradient must be added before `plain` is moved into the
        // list.
        Json::Object& components = *plain.back().Value.AsObject();
        const Json* own = option("colors");
        const Json white = Json::Object{{"Color1", "White"}, {"Color2", "White"}};
        // "None" still creates the gradient component, but with white at both ends, and it takes
        // precedence over "colors". Otherwise "colors" wins over the name of a gradient.
        if (gradient == "None") own = &white;
        components.push_back(
            {"QVGradientV2UI", own ? Json::Object{{"Definition", *own}} : Json::Object{{"CurrentStyle", gradient}}});
        parts.push_back(std::move(plain));
    } else {
        // A named face is an image widget instead, whose style and overwrites can be changed
        // later. The names here are fields of its overwrites, unlike the keys of a bare image in
        // Part.
        Json::Object over{{"Sprite", Picture(picture)}, {"Gradient", gradient}, {"PreserveAspect", false}};
        if (scale > 0) {
            over.push_back({"ImageType", "Sliced"});
            over.push_back({"PixelsPerUnitMultiplier", scale});
        }
        // "over" has to come after "image", since it sets a field of the widget which that key
        // creates.
        parts.push_back(Json::Object{{"id", face}, {"image", "StandardWithGradient"}, {"over", std::move(over)}});
    }
    // A well is inset, so it gets an edge at the back instead of a shine on top.
    if (!well) parts.push_back(Part("Shine", kind + "Shine", scale, Middle::LeftOut));
    reader.Read(node, Json::Object{{"children", std::move(parts)}});
}

// An effect that templates can ask for, as in `"effect": {"show": "active", "set": ["Empty"]}`. `Show` is the value of
// "show", `Type` the component that is created. `Of`, `Set` and `Unset` are the component's fields for the keys "of",
// "set" and "unset"; if one is empty, the effect doesn't have that key.
struct Effect {
    std::string_view Show;
    const char* Type;
    const char* Of;
    const char* Set;
    const char* Unset;
};
constexpr Effect Effects[] = {
    {"active", "EffectV2SceneObjectSetActive", "", "EffectSceneObjects1", "EffectSceneObjectsDefault"},
    {"faded in", "EffectV2SceneObjectFadeViaCanvasGroup", "", "EffectSceneObjects1", "EffectSceneObjectsDefault"},
    {"images", "EffectV2ImageSwap", "", "EffectImages1", "EffectImagesDefault"},
    {"enabled", "EffectV2SceneObjectSetEnabled", "Behaviours", "", "EnabledOnDisabled"},
    {"image color", "EffectV2ImageColor", "EffectImage", "ColorOverwriteEffectType1", ""},
    {"text color", "EffectV2TextColor", "EffectText", "ColorOverwriteEffectType1", ""},
    {"gradient", "EffectV2ImageGradient", "EffectImage", "GradientOverwriteEffectType1", ""},
    {"material", "EffectV2ImageMaterial", "EffectImages1", "MaterialEffectType1", ""},
    {"template material", "EffectV2AllNativeImageMaterialsForTemplatesV2", "TemplateInflater", "MaterialEffectType1",
     ""},
    {"scale", "EffectV2RectTransformScale", "EffectRT", "ScaleOverwriteEffectType1", ""},
    {"all", "EffectV2List", "Effects", "", ""},
};

void AddEffect(ViewReader& reader, SceneObject& node, const Json& value) {
    const Json* const show = value.AsObject() ? value.Find("show") : nullptr;
    const auto effect =
        std::ranges::find(Effects, std::string_view(show && show->AsText() ? *show->AsText() : ""), &Effect::Show);
    // Only an object can have a "show" that matches a row, so the loop below may dereference
    // AsObject() without a check.
    if (effect == std::end(Effects)) return reader.Fail("there is no such effect");
    // Lets the effect apply its normal looks on awake. With "active", for example, the objects
    // under "set" start out hidden rather than as the template left them.
    Json::Object fields{{"AutoDefaultOnAwake", true}};
    for (const Json::Member& member : *value.AsObject()) {
        const std::string_view name = member.Name;
        if (name == "show") continue;
        // The same key means another field for each effect: for "scale", "of" becomes EffectRT and
        // "set" becomes ScaleOverwriteEffectType1, while "unset" has no field and is reported.
        const std::string field = name == "of"      ? effect->Of
                                  : name == "set"   ? effect->Set
                                  : name == "unset" ? effect->Unset
                                  : name == "type"  ? "EffectType1"
                                                    : "";
        if (field.empty()) {
            reader.Fail("\"" + member.Name + "\" is nothing that it has");
            // One unknown key doesn't stop the others; the effect is still created with the fields
            // that were understood.
            continue;
        }
        fields.push_back({field, member.Value});
    }
    reader.Add(node, effect->Type, fields);
}

} // namespace

void AddWidgetForms() {
    for (const Widget& widget : Widgets) {
        // The value of the key is passed on unchanged as the style: "image": "Standard" adds an
        // ImageReplacementV2 whose ImageStyle is "Standard".
        platform::AddViewForm(widget.Key, [widget](ViewReader& reader, SceneObject& node, const Json& style) {
            reader.Add(node, widget.Type, Json::Object{{widget.Field, style}});
        });
        platform::AddStandIn(widget.Type, Json::Object{{widget.Key, widget.Usual}});
    }
    for (const char* const compound : Compounds) platform::AddStandIn(compound, Json::Object{{"use", compound}});
    // Turns into a "set" of the field Overwrites, which needs a widget that already exists.
    platform::AddViewForm("over", [](ViewReader& reader, SceneObject& node, const Json& overwrites) {
        reader.Read(node, Json::Object{{"set", Json::Object{{"Overwrites", overwrites}}}});
    });
    platform::AddViewForm("surface", AddSurface);
    platform::AddViewForm("effect", AddEffect);
}

} // namespace kt7
