#include "ui/huds/CreatureMarkers.h"

#include "contracts/managers/ScreenPosition.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "game/creatures/Creature.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

namespace kt7 {

static constexpr float Above = 15; // units over the middle of the creature

void CreatureMarkers::Describe(platform::Fields<CreatureMarkers>& fields) {
    fields("Marker", &CreatureMarkers::Marker);
}

void CreatureMarkers::Show(const Creatures& creatures, const Specification& specification) {
    while (shown_.size() > creatures.size()) {
        if (ProgressIndicatorV2* const view = shown_.back().View.Get()) {
            view->Reconfigure({}); // as long as the creature lives
            platform::Destroy(&view->Owner());
        }
        shown_.pop_back();
    }
    for (size_t i = 0; i < creatures.size(); ++i) {
        if (i == shown_.size()) {
            platform::SceneObject& made = platform::Instantiate(*Marker, &Transform());
            shown_.push_back({nullptr, made.Get<ProgressIndicatorV2>(), made.Get<platform::RectTransform>()});
        }
        if (shown_[i].Of == creatures[i]) continue;
        shown_[i].Of = creatures[i];
        shown_[i].View->Reconfigure(specification(*creatures[i]));
    }
}

void CreatureMarkers::Clear() { Show({}, {}); }

void CreatureMarkers::OnFrame() {
    if (shown_.empty()) return;
    const float above = Above * UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale().y;
    for (const Shown& marker : shown_) {
        const platform::Rect rect = marker.Of->GetScreenPosition().Position;
        const bool hasBody = rect.width > 0 && rect.height > 0;
        marker.Place->Owner().SetActive(hasBody);
        if (hasBody) marker.Place->SetPosition({rect.x + rect.width / 2, rect.y + rect.height / 2 + above, 0});
    }
}

} // namespace kt7
