#pragma once

#include "contracts/screen/TemplateV2Types.h"
#include "core/components/ComponentExtensionBase.h"

#include <span>
#include <vector>

namespace platform {
class RectTransform;
}

namespace kt7 {

// Marks a place in a picture's template to which TemplateV2Inflater::Reconfigure moves a text or image.
class TemplateV2Placeholder final : public ComponentExtensionBase {
public:
    using PlaceholderTypes = TemplateV2PlaceholderPlaceholderTypes;

    static std::span<const TemplateV2PlaceholderPlaceholderTypes> Text1And2Array();

    TemplateV2PlaceholderPlaceholderTypes PlaceholderType = TemplateV2PlaceholderPlaceholderTypes::Text1;

    static void Describe(platform::Fields<TemplateV2Placeholder>& fields);
};

struct TemplateV2InflaterConfiguration {
    TemplateV2InflaterConfiguration(TemplateV2Types templateType) : TemplateType(templateType) {}

    TemplateV2Types TemplateType;
};

// Is notified whenever a TemplateV2Inflater has created or replaced its picture.
class TemplateV2InflaterICallback {
public:
    virtual ~TemplateV2InflaterICallback() = default;
    virtual void OnInflated() = 0;
};

// Shows a picture that is a template of its own, such as a heap of coins.
class TemplateV2Inflater final : public ComponentExtensionBase {
public:
    using Configuration = TemplateV2InflaterConfiguration;
    using ICallback = TemplateV2InflaterICallback;

    float Scale = 1; // size of the picture's content; the picture itself always fills its place

    void SetEnabled(bool enabled); // nothing calls it so far
    // Shows the template of this type, and moves `objectsToPosition[i]` to its placeholder of type
    // `placeholderTypes[i]`. Creates the template's objects only if the type has changed.
    void Reconfigure(TemplateV2InflaterConfiguration configuration,
                     std::span<const TemplateV2PlaceholderPlaceholderTypes> placeholderTypes = {},
                     std::span<platform::Transform* const> objectsToPosition = {});

    void RegisterCallback(TemplateV2InflaterICallback& callback);
    void UnregisterCallback(TemplateV2InflaterICallback& callback);

    static void Describe(platform::Fields<TemplateV2Inflater>& fields);

private:
    void Inflate(TemplateV2Types type);

    bool enabled_ = true;
    platform::Ref<platform::SceneObject> lastObject_;
    TemplateV2Types lastType_ = TemplateV2Types::None;
    std::vector<TemplateV2InflaterICallback*> callbacks_;
};

} // namespace kt7
