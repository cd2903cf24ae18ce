/*
 * Holds the current size, safe area, density and scale of the screen and tells listeners when they
 * change. InjectionManagerSetCalledOnceOnly must run before ScreenProperties is used, since it
 * creates the observable; from then on OnFrame reads the values again and reports differences.
 */
#include "ui/screen/ScreenManager.h"

#include "core/callbacks/Action.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "platform/input/Input.h"
#include "platform/ui/Canvas.h"

#include <cmath>

namespace kt7 {

bool ScreenProperties::Read(const RootCanvas* canvas) {
    const ScreenProperties former = *this;
    const platform::ScreenInfo& screen = platform::Input::Now().Screen();
    const auto* const root = canvas ? canvas->Owner().Get<platform::Canvas>() : nullptr;
    // Without a root canvas, or if its object has no platform canvas, the scale is 1.
    const float scale = root ? root->ScaleFactor() : 1;
    scale_ = {scale, scale};
    size_ = screen.Size;
    safeArea_ = screen.SafeArea;
    dotsPerInch_ = screen.Dpi;
    return size_ != former.size_ || safeArea_ != former.safeArea_ || dotsPerInch_ != former.dotsPerInch_ ||
           scale_ != former.scale_;
}

namespace ScreenPropertiesExtensions {

ScreenOrientations OrientationSafeArea(const IScreenProperties& screen) {
    const platform::Rect area = screen.SafeArea(); // may have fractions of pixels, which don't count
    // An area of 1000.6 x 500.4 counts as 1000 x 500, with a ratio of exactly 2.
    return ScreenOrientationsExtensions::FromAspectRatio(std::trunc(area.width) / std::trunc(area.height));
}

} // namespace ScreenPropertiesExtensions

ScreenManager::ScreenManager() = default;
ScreenManager::~ScreenManager() = default;

const RootCanvas* ScreenManager::Canvas() const {
    const auto* const settings = InjectionManager()->Get<IScreenManagerSettings>();
    return settings ? settings->RootCanvas() : nullptr;
}

void ScreenManager::InjectionManagerSetCalledOnceOnly() {
    // Read before the observable exists, so that its first value is filled and the first frame
    // reports only a real change.
    properties_.Read(Canvas());
    observable_ = std::make_unique<WritableObservableObject<const IScreenProperties*>>(
        &properties_, ObservableObjectBaseContext(*InjectionManager()));
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&ScreenManager::OnFrame>(this));
}

void ScreenManager::OnFrame() {
    // The observable's value is a pointer that stays the same, so a change behind it must be
    // announced explicitly.
    if (properties_.Read(Canvas())) observable_->InvokeChanged();
}

} // namespace kt7
