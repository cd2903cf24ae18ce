#include "core/ui/Touchable.h"

#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/content/ComponentFields.h"

#include <algorithm>

namespace kt7 {

void Touchable::Describe(platform::Fields<Touchable>& f) { f.Base<Graphic>(); }
void TouchableWithCutout::Describe(platform::Fields<TouchableWithCutout>& f) { f.Base<Touchable>(); }

void TouchableWithCutout::SetHandlingRectTransform(platform::Ref<platform::RectTransform> rectTransform,
                                                   RectTransforms additionalHandlingRectTransforms,
                                                   const IUIContext* uiContext) {
    handlingRectTransform_ = rectTransform;
    additionalHandlingRectTransforms_ = std::move(additionalHandlingRectTransforms);
    uiContext_ = uiContext;
}

bool TouchableWithCutout::TakesHit(platform::Vector2 screenPoint) const {
    if (!uiContext_) return true;
    const platform::Vector2 scale = uiContext_->ScreenManager()->ScreenProperties().Get()->ScreenScale();
    const auto passes = [&](const platform::Ref<platform::RectTransform>& rect) {
        return rect && RectTransformExtensions::GetRectInScreenCoordinates(*rect, scale).Contains(screenPoint);
    };
    return !passes(handlingRectTransform_) && std::ranges::none_of(additionalHandlingRectTransforms_, passes);
}

} // namespace kt7
