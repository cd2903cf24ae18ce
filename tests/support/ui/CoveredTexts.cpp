/*
 * Finds texts hidden by usable controls, by walking the components of a window once and keeping
 * the texts met so far. A control is compared with the texts that came before it in the walk, so
 * the result depends on components arriving in drawing order. Texts and controls in lists are
 * skipped.
 */
#include "support/ui/CoveredTexts.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/ScrollArea.h"
#include "platform/ui/Text.h"
#include "ui/windows/Cards.h"

#include <algorithm>
#include <vector>

namespace tests {

using platform::Control, platform::RectTransform, platform::Text, platform::Vector2, platform::Vector3;

namespace {

// The test point is the middle of a line's starting edge: a start of (10, 5) and a width of 40
// give (30, 5). It goes through world space into the control's own space, so different parents and
// scales don't matter. Both objects need a RectTransform, or the cast throws.
bool Covers(const Control& control, const Text& text) {
    const auto& place = dynamic_cast<const RectTransform&>(text.Owner().Transform());
    const auto& button = dynamic_cast<const RectTransform&>(control.Owner().Transform());
    return std::ranges::any_of(text.Lines().Lines, [&](const platform::TextLine& line) {
        const Vector3 foot = place.PointToWorld(Vector3(line.Start + Vector2(line.Width / 2, 0), 0));
        return button.LocalRect().Contains(button.PointToLocal(foot).XY());
    });
}

} // namespace

bool IsInList(const platform::SceneObject& node) {
    return node.GetInParents<platform::ScrollView>() || node.GetInParents<kt7::CardList>();
}

std::set<std::string> TextsBelowControls(const platform::SceneObject& window) {
    std::set<std::string> found;
    std::vector<const Text*> drawn; // before the next control
    for (const platform::Component* const part : window.GetAllInChildren<platform::Component>(false)) {
        if (IsInList(part->Owner())) continue;
        if (const auto* const text = dynamic_cast<const Text*>(part)) drawn.push_back(text);
        const auto* const control = dynamic_cast<const Control*>(part);
        if (!control || !control->IsUsable()) continue;
        // Earlier texts stay in the list, so a text can be reported under several controls. Equal
        // sentences merge in the set.
        for (const Text* const text : drawn)
            if (Covers(*control, *text))
                found.insert('"' + text->String() + "\" lies below " + control->Owner().Name());
    }
    return found;
}

} // namespace tests
