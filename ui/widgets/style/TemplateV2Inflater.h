#pragma once

#include "contracts/screen/TemplateV2Types.h"
#include "core/components/ComponentExtensionBase.h"

#include <span>
#include <vector>

namespace platform {
class RectTransform;
}

namespace kt7 {

// Marks where a view's own text or image goes inside a picture template.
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

// Told after each inflation.
class TemplateV2InflaterICallback {
public:
    virtual ~TemplateV2InflaterICallback() = default;
    virtual void OnInflated() = 0;
};

// Shows a picture that is a whole template: heaps of coins, packs, level-ups.
class TemplateV2Inflater final : public ComponentExtensionBase {
public:
    using Configuration = TemplateV2InflaterConfiguration;
    using ICallback = TemplateV2InflaterICallback;

    float Scale = 1; // of what lies in the picture; it fills its place in any case

    void SetEnabled(bool enabled); // nothing calls it so far
    // Puts the objects where the picture has a placeholder of the type at the same place of the list. A picture of the
    // type that is shown stays.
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
