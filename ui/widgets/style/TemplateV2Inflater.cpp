/*
 * Creates a picture from a template below this object and lines up other objects with the
 * placeholders in it. Reconfigure calls Inflate when the type changes, and afterwards copies the
 * placeholders' positions. Inflate replaces the old picture and then tells the registered
 * callbacks, so these run before Reconfigure has moved anything.
 */
#include "ui/widgets/style/TemplateV2Inflater.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

namespace kt7 {

using PlaceholderTypes = TemplateV2PlaceholderPlaceholderTypes;

namespace {
constexpr PlaceholderTypes Texts[] = {PlaceholderTypes::Text1, PlaceholderTypes::Text2};
} // namespace

std::span<const PlaceholderTypes> TemplateV2Placeholder::Text1And2Array() { return Texts; }

void TemplateV2Placeholder::Describe(platform::Fields<TemplateV2Placeholder>& fields) {
    fields("PlaceholderType", &TemplateV2Placeholder::PlaceholderType);
}
void TemplateV2Inflater::Describe(platform::Fields<TemplateV2Inflater>& fields) {
    fields("Scale", &TemplateV2Inflater::Scale).AtLeast(0.1f);
}

void TemplateV2Inflater::SetEnabled(bool enabled) {
    enabled_ = enabled;
    if (lastObject_) lastObject_->SetActive(enabled);
}

void TemplateV2Inflater::RegisterCallback(TemplateV2InflaterICallback& callback) {
    // Callbacks are kept as plain pointers and not owned, so they must unregister before they are
    // destroyed. As each is stored once, one call of UnregisterCallback is enough.
    if (std::ranges::find(callbacks_, &callback) == callbacks_.end()) callbacks_.push_back(&callback);
}
void TemplateV2Inflater::UnregisterCallback(TemplateV2InflaterICallback& callback) {
    std::erase(callbacks_, &callback);
}

void TemplateV2Inflater::Reconfigure(TemplateV2InflaterConfiguration configuration,
                                     std::span<const PlaceholderTypes> placeholderTypes,
                                     std::span<platform::Transform* const> objectsToPosition) {
    // If no template was found last time, lastObject_ is empty and the next call tries again, even
    // for the same type.
    if (!lastObject_ || lastType_ != configuration.TemplateType) Inflate(configuration.TemplateType);
    if (!lastObject_) return;
    for (const auto* const placeholder : lastObject_->GetAllInChildren<TemplateV2Placeholder>()) {
        const auto type = std::ranges::find(placeholderTypes, placeholder->PlaceholderType);
        const size_t index = static_cast<size_t>(type - placeholderTypes.begin());
        // A type that is not in the list gets the index `placeholderTypes.size()` and fails this
        // test. With two types but one object, index 1 is skipped too.
        if (index < std::min(placeholderTypes.size(), objectsToPosition.size()) && objectsToPosition[index])
            objectsToPosition[index]->SetPosition(placeholder->Transform().Position());
    }
}

void TemplateV2Inflater::Inflate(TemplateV2Types type) {
    platform::Destroy(lastObject_.Get());
    lastObject_ = nullptr;
    lastType_ = type;
    const IUIContext* const context = UIContext();
    platform::SceneObject* tree = nullptr;
    // A template from the graphics connection takes precedence; the UI manager is asked only if
    // there is none.
    if (context && context->ConnectionToGfx()) tree = context->ConnectionToGfx()->UI().GetTemplate(type);
    if (!tree && context && context->UIManager()) tree = context->UIManager()->GetTemplateV2Template(type);
    if (tree) {
        lastObject_ = &platform::Instantiate(*tree, &Transform());
        lastObject_->SetActive(enabled_);
        if (auto* const rect = lastObject_->Get<platform::RectTransform>(); rect && Scale != 1) {
            // The anchors grow as the scale shrinks, so that the picture still fills its place. A
            // Scale of 0.5 gives anchors from -0.5 to 1.5, twice the parent's size, which the
            // local scale halves again.
            const platform::Vector2 middle(0.5f, 0.5f), half = middle / Scale;
            rect->SetAnchors(middle - half, middle + half);
            rect->SetLocalScale({Scale, Scale, 1});
        }
    }
    // The loop runs over a copy, as a callback may register or unregister during it. It also runs
    // when no template was found.
    for (TemplateV2InflaterICallback* const callback : std::vector(callbacks_)) callback->OnInflated();
}

} // namespace kt7
