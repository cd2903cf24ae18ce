/*
 * Answers lookups of templates, gradients, materials, colours and icons by their enum values. The
 * getters all go through Read, which creates the tables on the first call and starts to load the
 * materials. From then on the same tables serve every lookup until this object is destroyed.
 * Creating them needs a current World, because the icons are read from its content.
 */
#include "ui/widgets/style/UIStyles.h"

#include "contracts/screen/TemplateV2Types.h"
#include "contracts/widgets/StylesV2.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/views/Mapping.h"

#include <fmt/core.h>

#include <map>
#include <vector>

namespace kt7 {

using platform::Mapping, platform::SceneObject;

namespace {

// Path of the atlas without an extension. The table that divides it into parts has the same path
// with .json added, and the names of the sprites begin with it.
constexpr char Icons[] = "pictures/ui";

// Returns the parts of the atlas that are named like icons.
std::map<IconTypesV2, platform::Sprite> ReadIcons() {
    std::map<IconTypesV2, platform::Sprite> icons;
    platform::Content& files = platform::World::Now().Content();
    const std::string table = fmt::format("{}.json", Icons);
    // The table is looked for first, so that a picture without one is not even loaded. In both
    // cases the result is an empty map and an error in the log, and the UI goes on without icons.
    platform::Texture2D* const picture = files.Source().Find(table) ? files.Load<platform::Texture2D>(Icons) : nullptr;
    if (!picture) {
        Log(platform::LogLevel::Error, fmt::format("There is no picture {} with a table", Icons));
        return icons;
    }
    const std::vector<uint8_t> text = files.Source().Read(table);
    const platform::Json parts = platform::Json::Parse({reinterpret_cast<const char*>(text.data()), text.size()});
    // Expects an object at the top of the table, in which each member named like an icon has an
    // `area` list of at least four numbers. Other members are skipped before their area is read.
    for (const platform::Json::Member& part : *parts.AsObject()) {
        const std::optional<IconTypesV2> icon = platform::EnumFromName<IconTypesV2>(part.Name);
        if (!icon) continue; // not an icon but a surface
        const platform::Json::List& area = *part.Value.Find("area")->AsList();
        const auto number = [&area](size_t i) { return static_cast<float>(area.at(i).Number()); };
        // All icons share the one picture and differ in their area and name.
        platform::Sprite& sprite = icons[*icon];
        sprite.Picture = picture;
        sprite.Area = {number(0), number(1), number(2), number(3)};
        sprite.Name = fmt::format("{}#{}", Icons, part.Name);
    }
    return icons;
}

using Template = platform::Asset<SceneObject>;

} // namespace

// Everything that is read at first use. It is created as a whole, so the first lookup of a mere
// colour also reads the atlas. The mapping names must be the same as in AddMappings, or the
// content check would look at other mappings than the ones used here.
struct UIStyles::Tables {
    Mapping<TemplateV2Types, Template> Templates{"templates"};
    Mapping<ImageStylesV2, Template> Images{"images"};
    Mapping<TextStylesV2, Template> Texts{"texts"};
    Mapping<ButtonStylesV2, Template> Buttons{"buttons"};
    Mapping<InputFieldStylesV2, Template> InputFields{"input-fields"};
    Mapping<ToggleStylesV2, Template> Toggles{"toggles"};
    Mapping<SliderStylesV2, Template> Sliders{"sliders"};
    Mapping<ValueListStylesV2, Template> ValueLists{"value-lists"};
    Mapping<GradientStylesV2, QVGradientV2UIGradientDefinition> Gradients{"gradients"};
    Mapping<MaterialsV2, platform::Asset<platform::Material>> Materials{"materials"};
    Mapping<ColorsV2, platform::Color> Colors{"colors"};
    std::map<IconTypesV2, platform::Sprite> Icons = ReadIcons();
    std::vector<platform::AssetLoad<platform::Material>> Prepared; // see PrepareMaterials
};

// Static and independent of tables_, so the check needs no UIStyles object. The icon atlas is not
// a mapping and is not registered here.
void UIStyles::AddMappings(platform::Content& content) {
    platform::AddMapping<TemplateV2Types, Template>(content, "templates");
    platform::AddMapping<ImageStylesV2, Template>(content, "images");
    platform::AddMapping<TextStylesV2, Template>(content, "texts");
    platform::AddMapping<ButtonStylesV2, Template>(content, "buttons");
    platform::AddMapping<InputFieldStylesV2, Template>(content, "input-fields");
    platform::AddMapping<ToggleStylesV2, Template>(content, "toggles");
    platform::AddMapping<SliderStylesV2, Template>(content, "sliders");
    platform::AddMapping<ValueListStylesV2, Template>(content, "value-lists");
    platform::AddMapping<GradientStylesV2, QVGradientV2UIGradientDefinition>(content, "gradients");
    platform::AddMapping<MaterialsV2, platform::Asset<platform::Material>>(content, "materials");
    platform::AddMapping<ColorsV2, platform::Color>(content, "colors");
}

// Constructor and destructor are defined here because the unique_ptr can destroy Tables only where
// that type is complete; in the header it is merely declared.
UIStyles::UIStyles() = default;
UIStyles::~UIStyles() = default;

UIStyles::Tables& UIStyles::Read() {
    if (!tables_) {
        // tables_ must be set before PrepareMaterials, which accesses it directly.
        tables_ = std::make_unique<Tables>();
        PrepareMaterials();
    }
    return *tables_;
}

// Begins to load all materials: reading their shaders would hold up the frame in which a widget first needs them.
void UIStyles::PrepareMaterials() {
    // With no load threads nothing is loaded ahead, and the materials are left to GetMaterialV2.
    if (platform::World::Now().Settings().LoadThreads == 0) return;
    for (const MaterialsV2 material : platform::EnumValues<MaterialsV2>())
        if (const std::string& path = tables_->Materials[material].Path(); !path.empty())
            tables_->Prepared.push_back(platform::AssetRef<platform::Material>(path).Load());
}

// These getters hand out the template itself, not a copy. Callers instantiate it, as
// TemplateV2Inflater::Inflate does.
SceneObject* UIStyles::GetTemplateV2Template(TemplateV2Types type) { return Read().Templates[type]; }
SceneObject* UIStyles::GetImageStyleV2Template(ImageStylesV2 style) { return Read().Images[style]; }
SceneObject* UIStyles::GetTextStyleV2Template(TextStylesV2 style) { return Read().Texts[style]; }
SceneObject* UIStyles::GetButtonStyleV2Template(ButtonStylesV2 style) { return Read().Buttons[style]; }
SceneObject* UIStyles::GetInputFieldV2StyleTemplate(InputFieldStylesV2 style) { return Read().InputFields[style]; }
SceneObject* UIStyles::GetToggleStyleV2Template(ToggleStylesV2 style) { return Read().Toggles[style]; }
SceneObject* UIStyles::GetSliderStyleV2Template(SliderStylesV2 style) { return Read().Sliders[style]; }
SceneObject* UIStyles::GetValueListStyleV2Template(ValueListStylesV2 style) { return Read().ValueLists[style]; }

QVGradientV2UIGradientDefinition UIStyles::GetGradientV2Definition(GradientStylesV2 style) {
    // The definition names its colours by ColorsV2 values; QVGradientV2::Reconfigure turns them
    // into colours with GetColorV2.
    return Read().Gradients[style];
}
platform::Ref<platform::Material> UIStyles::GetMaterialV2(MaterialsV2 material) {
    return Read().Materials[material].Get();
}
platform::Color UIStyles::GetColorV2(ColorsV2 color) { return Read().Colors[color]; }

platform::Sprite UIStyles::GetIconTypeV2Sprite(IconTypesV2 iconType) {
    const auto& icons = Read().Icons;
    // Uses find because the index operator would add an empty entry for each unknown icon. Such an
    // icon yields a default Sprite.
    const auto found = icons.find(iconType);
    return found == icons.end() ? platform::Sprite() : found->second;
}

} // namespace kt7
