/*
 * Keeps one bar for each creature in a list and moves it above the creature's back in each frame.
 * Show matches bars to creatures by index and makes, reuses or destroys bars as needed. OnFrame
 * places them and hides those that aren't wanted or whose creature has no area on the screen. Only
 * one creature per frame is asked again whether it wants its bar.
 */
#include "ui/huds/CreatureMarkers.h"

#include "contracts/screen/ScreenPosition.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "game/creatures/Creature.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

#include <algorithm>

namespace kt7 {

// Greatest width of the bar, and height of the creature's back above its centre, as shares of the creature's width and
// height on the screen. The gap between back and bar is in canvas units.
static constexpr float WidthOfBar = 0.7f, BackOfCreature = 0.2f, AirAboveBack = 6;

void CreatureMarkers::Describe(platform::Fields<CreatureMarkers>& fields) {
    fields("Marker", &CreatureMarkers::Marker);
}

void CreatureMarkers::Show(const Creatures& creatures, const Specification& specification, const Wants& wants) {
    wants_ = wants;
    while (shown_.size() > creatures.size()) {
        if (ProgressIndicatorV2* const view = shown_.back().View.Get()) platform::Destroy(&view->Owner());
        shown_.pop_back();
    }
    for (size_t i = 0; i < creatures.size(); ++i) {
        if (i == shown_.size()) {
            platform::SceneObject& made = platform::Instantiate(*Marker, &Transform());
            shown_.push_back({nullptr, made.Get<ProgressIndicatorV2>(), made.Get<platform::RectTransform>()});
        }
        Shown& shown = shown_[i];
        shown.Wants = wants(*creatures[i]);
        // A bar that keeps its creature isn't configured again, so a new `specification` doesn't
        // reach it. Call Clear first to rebuild all bars.
        if (shown.Of == creatures[i]) continue;
        shown.Of = creatures[i];
        shown.View->Reconfigure(specification(*creatures[i]));
    }
}

// This also empties wants_, which OnFrame doesn't call while there are no bars.
void CreatureMarkers::Clear() { Show({}, {}, {}); }

void CreatureMarkers::OnFrame() {
    if (shown_.empty()) return;
    // With three bars and next_ at 0, the order is 1, 2, 0, so a changed answer is noticed within
    // three frames.
    Shown& asked = shown_[++next_ % shown_.size()];
    asked.Wants = wants_(*asked.Of);
    const float unit = UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale().y;
    for (const Shown& marker : shown_) {
        const platform::Rect rect = marker.Wants ? marker.Of->GetScreenPosition().Position : platform::Rect();
        const bool isSeen = rect.width > 0 && rect.height > 0; // `rect` is empty while the creature has no body
        marker.Place->Owner().SetActive(isSeen);
        if (!isSeen) continue;
        // Shrinks the bar for small creatures but never enlarges it. For a bar 100 units wide at
        // scale 2, a creature of 200 pixels gives 140 / 200 = 0.7, and one of 400 pixels gives
        // 1.4, which is cut to 1.
        const float size = std::min(WidthOfBar * rect.width / (marker.Place->Size().x * unit), 1.0f);
        marker.Place->SetLocalScale({size, size, 1});
        const float above = BackOfCreature * rect.height + AirAboveBack * unit;
        marker.Place->SetPosition({rect.x + rect.width / 2, rect.y + rect.height / 2 + above, 0});
    }
}

} // namespace kt7
