/*
 * Small components that size a rectangle or show the frame rate. The width limit is worked out
 * anew in each late frame, while the stretching is done once at the start. The frame rate is an
 * average over intervals of at least UpdateInterval.
 */
#include "ui/widgets/style/LayoutParts.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/observables/IObservableObject.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/World.h"
#include "platform/ui/Layout.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <fmt/core.h>

#include <algorithm>

namespace kt7 {

using platform::Axis;

void KeepMaxWidthOfParentInCombinationWithLayoutGroup::Describe(
    platform::Fields<KeepMaxWidthOfParentInCombinationWithLayoutGroup>& fields) {
    fields("Padding", &KeepMaxWidthOfParentInCombinationWithLayoutGroup::Padding);
    // May be left out; OnLateFrame then doesn't touch the width.
    fields("RectWithMaxWidth", &KeepMaxWidthOfParentInCombinationWithLayoutGroup::RectWithMaxWidth).Optional();
}

void KeepMaxWidthOfParentInCombinationWithLayoutGroup::OnLateFrame() {
    auto* const rect = Owner().Get<platform::RectTransform>();
    if (!rect || !RectWithMaxWidth) return;
    // With a limiting rectangle 250 wide and a Padding of 20, content that prefers 300 gets 230,
    // and content that prefers 180 keeps 180.
    const float width =
        std::min(platform::PreferredSize(*rect, Axis::Horizontal), RectWithMaxWidth->Size().x - Padding);
    if (width != rect->Size().x) rect->SetSizeWithCurrentAnchors(Axis::Horizontal, width);
}

void SetToStretchBelow::StartInternal() {
    if (auto* const rect = Owner().Get<platform::RectTransform>()) RectTransformExtensions::SetToStretchAtBottom(*rect);
    platform::Destroy(this);
}

namespace {
constexpr double UpdateInterval = 0.5; // seconds
}

void FrameRateCounter::Describe(platform::Fields<FrameRateCounter>& fields) {
    fields("UI", &FrameRateCounter::UI);
    fields("TextReplacement", &FrameRateCounter::TextReplacement).Optional();
}

// The clock is read first, or the first interval would reach back to the clock's zero. The 60 is
// only a placeholder until the first interval has been measured.
void FrameRateCounter::StartInternal() {
    ComponentExtensionBase::StartInternal();
    shownAt_ = platform::World::Now().Time().RealSeconds();
    Show(60);
    ApplyVisibility();
}

// Called in each frame, so a change of the setting shows without a listener. Without a context or
// settings the counter is hidden.
void FrameRateCounter::ApplyVisibility() {
    const IUIContext* const context = UIContext();
    IGlobalSettingsManager* const settings = context ? context->GlobalSettingsManager() : nullptr;
    if (UI) UI->SetActive(settings && settings->GlobalSettings().Switch(GameGlobalSettingsSwitches::ShowFPS).Get());
}

void FrameRateCounter::OnFrame() {
    ApplyVisibility();
    ++frames_;
    const double now = platform::World::Now().Time().RealSeconds(), seconds = now - shownAt_;
    if (seconds < UpdateInterval) return;
    // 31 frames in 0.52 seconds give "FPS: 59.6". The check above also keeps the divisor from
    // being zero.
    Show(std::exchange(frames_, 0) / seconds);
    shownAt_ = now;
}

void FrameRateCounter::Show(double framesPerSecond) {
    if (TextReplacement)
        TextReplacement->Reconfigure(TextReplacementV2Callbacks(fmt::format("FPS: {:.1f}", framesPerSecond)));
}

} // namespace kt7
