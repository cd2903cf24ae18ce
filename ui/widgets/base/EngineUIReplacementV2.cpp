/*
 * Creates a control from a style's template below its placeholder, and keeps it configured when
 * the control comes late or is replaced. Configuration that arrives too early is just noted in a
 * flag; ProvideInstanceIfNeeded makes up for it after styling.
 */
#include "ui/widgets/base/EngineUIReplacementV2.h"

#include "core/engine/AppQuitting.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"

#include <utility>

namespace kt7 {

EngineUIReplacementV2Base::~EngineUIReplacementV2Base() = default;

void EngineUIReplacementV2Base::Describe(platform::Fields<EngineUIReplacementV2Base>& fields) {
    fields("ChildPivot", &EngineUIReplacementV2Base::childPivot_);
    fields("Instance", &EngineUIReplacementV2Base::instance_).Copied();
}

void EngineUIReplacementV2Base::SetEnabled(bool enabled) {
    enabledManually_ = enabled;
    SetContainingSceneObjectActive();
}

void EngineUIReplacementV2Base::SetContainingSceneObjectActiveNonManually(bool nonManualActive) {
    enabledNonManually_ = nonManualActive;
    SetContainingSceneObjectActive();
}

void EngineUIReplacementV2Base::SetContainingSceneObjectActive() {
    Owner().SetActive(enabledManually_ && enabledNonManually_);
}

void EngineUIReplacementV2Base::ProvideInstanceIfNeeded() {
    if (instance_ || Destroyed()) return;
    const platform::SceneObject* const tree = TemplateObject();
    // A missing template isn't remembered, so a later call tries again.
    if (!tree) return;
    platform::SceneObject& made = platform::Instantiate(*tree, &Transform());
    made.SetName(Owner().Name());
    made.Transform().SetSiblingIndex(0);
    if (auto* const rect = made.Get<platform::RectTransform>()) {
        rect->Stretch();
        rect->SetPivot(childPivot_);
    }
    // Must be set before the calls below, which reach the control through it. OnInflated precedes
    // Style so that it still sees the template's own values.
    instance_ = &made;
    made.SetActive(true);
    OnInflated();
    Style();
    // Qualified, because this class's SetEnabled would hide the whole object.
    Component::SetEnabled(false);
    if (std::exchange(configurationWaits_, false)) Configure();
}

void EngineUIReplacementV2Base::ConfigureSafely() {
    if (AppQuitting::Get()) return;
    if (instance_)
        Configure();
    else
        configurationWaits_ = true;
}

void EngineUIReplacementV2Base::ReplaceInstance() {
    if (!instance_) return;
    platform::Destroy(instance_.Get());
    instance_ = nullptr;
    // Makes the new control receive the last callbacks, too.
    configurationWaits_ = true;
    ProvideInstanceIfNeeded();
}

} // namespace kt7
