/*
 * Decides by the current screen size which of two objects stays. The decision is made once, in
 * AwakeInternal, so a later change of the screen has no effect on it.
 */
#include "ui/widgets/style/ScreenSizes.h"

#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"

namespace kt7 {

ScreenSizeTypesPotentiallyWrong ScreenSizeGetHelper::Get(const IUIContext& uiContext) {
    // Needs a context whose screen manager already has its properties.
    return uiContext.ScreenManager()->ScreenProperties().Get()->ScreenSizeType();
}

void ScreenSizeDifferentiator::Describe(platform::Fields<ScreenSizeDifferentiator>& fields) {
    fields("Phone", &ScreenSizeDifferentiator::Phone).Optional();
    fields("Tablet", &ScreenSizeDifferentiator::Tablet).Optional();
    fields("DestroyUnused", &ScreenSizeDifferentiator::DestroyUnused);
    fields("ReplaceThis", &ScreenSizeDifferentiator::ReplaceThis);
    fields("DestroyThis", &ScreenSizeDifferentiator::DestroyThis);
}

void ScreenSizeDifferentiator::AwakeInternal() {
    const bool phone = ScreenSizeTypesPotentiallyWrongExtensions::IsPhone(ScreenSizeGetHelper::Get(*UIContext()));
    platform::Ref<platform::SceneObject>&used = phone ? Phone : Tablet, &unused = phone ? Tablet : Phone;
    if (DestroyUnused) {
        platform::Destroy(unused.Get());
        unused = nullptr;
    }
    // The kept object must move out before this component's object is destroyed, or it would be
    // destroyed along with it when it is a child.
    if (ReplaceThis && used) used->Transform().SetParent(Transform().Parent());
    if (DestroyThis) platform::Destroy(&Owner());
}

} // namespace kt7
