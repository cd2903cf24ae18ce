#include "ui/input/Taps.h"

#include "platform/base/Log.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/huds/HudControl.h"

#include <fmt/core.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace kt7 {

using platform::Control, platform::SceneObject, platform::Text, platform::Transform, platform::Vector2;

namespace {

constexpr int FramesOfStandstill = 3;
// A frame shortens the `patience` of AwaitedTap by this time at most, since frames take longer on a busy machine.
constexpr double MostSecondsOfFrame = 1.0 / 60;
constexpr double SecondsToLog = 10;

std::vector<SceneObject*> AllNodes() {
    std::vector<SceneObject*> all;
    for (SceneObject* const root : platform::World::Now().Main().Roots())
        if (root->Get<platform::RectTransform>())
            for (SceneObject* const node : root->Tree(false)) all.push_back(node);
    return all;
}

// Returns the HudControl around a control, which also contains the control's name. Without one, returns the control.
SceneObject& Whole(const Control& control) {
    const auto* const cell = control.Owner().GetInParents<HudControl>();
    return cell ? cell->Owner() : control.Owner();
}

std::string WordsOn(const SceneObject& node) {
    std::string words;
    for (const Text* const text : node.GetAllInChildren<Text>(false))
        if (!text->String().empty()) words += (words.empty() ? "" : " ") + text->String();
    std::ranges::replace(words, '\n', ' ');
    return words;
}

// The point to tap, or why that isn't possible.
struct Try {
    std::string Wrong;
    Vector2 At;
};

Try TryAt(const SceneObject& node, const std::string& name) {
    const auto* const rect = node.Get<platform::RectTransform>();
    if (!rect) return {fmt::format("\"{}\" has no place", name), {}};
    const Vector2 at = rect->PointToWorld(platform::Vector3(rect->LocalRect().Center())).XY();
    const SceneObject* const hit = platform::UiEvents::Now().ObjectAt(at);
    if (!hit) return {fmt::format("nothing takes a touch where \"{}\" is", name), at};
    if (!hit->Transform().IsBelow(node.Transform()))
        return {fmt::format("\"{}\" is covered by \"{}\"", name, hit->Name()), at};
    if (const auto* const control = node.Get<Control>(); control && !control->IsUsable())
        return {fmt::format("\"{}\" can't be used now", name), at};
    return {{}, at};
}

// Returns the control below `node` if there is exactly one, else `node`.
const SceneObject& ControlOf(const SceneObject& node) {
    const std::vector<Control*> controls = node.GetAllInChildren<Control>(false);
    return controls.size() == 1 ? controls[0]->Owner() : node;
}

bool IsCalled(const SceneObject& node, std::string_view path) {
    const size_t slash = path.rfind('/');
    if (node.Name() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    if (slash == path.npos) return true;
    for (const Transform* above = node.Transform().Parent(); above; above = above->Parent())
        if (IsCalled(above->Owner(), path.substr(0, slash))) return true;
    return false;
}

// Returns the objects with this name. If `words` are given, returns only those that are nearest to the first text that
// begins with these words.
std::vector<const SceneObject*> Named(const std::vector<SceneObject*>& all, std::string_view name,
                                      std::string_view words) {
    std::vector<const SceneObject*> found;
    if (words.empty()) {
        for (const SceneObject* const node : all)
            if (IsCalled(*node, name)) found.push_back(node);
        return found;
    }
    for (const SceneObject* const node : all) {
        const Text* const text = node->Get<Text>();
        if (!text || !text->String().starts_with(words)) continue;
        for (const Transform* above = &node->Transform(); above && found.empty(); above = above->Parent())
            for (const SceneObject* const below : above->Owner().Tree(false))
                if (IsCalled(*below, name)) found.push_back(below);
    }
    return found;
}

// Returns whether `text` is a window's title and the close button beside it is the only control in `node`. Whoever asks
// for a tap on the title doesn't want to close the window.
bool StandsBesideCloseButton(const Text& text, const SceneObject& node) {
    const std::vector<Control*> controls = node.GetAllInChildren<Control>(false);
    return controls.size() == 1 && IsCalled(controls[0]->Owner(), "ButtonClose") &&
           !text.Transform().IsBelow(controls[0]->Transform());
}

// For each text that begins with these words, returns the innermost object that contains both the text and a control.
// Exact matches come first. Skips window titles, see StandsBesideCloseButton.
std::vector<const SceneObject*> Written(const std::vector<SceneObject*>& all, std::string_view words) {
    std::vector<const SceneObject*> found;
    for (const bool exactly : {true, false})
        for (const SceneObject* const node : all) {
            const Text* const text = node->Get<Text>();
            if (!text || (exactly ? text->String() != words : !text->String().starts_with(words))) continue;
            const Transform* above = &node->Transform();
            while (above && !above->Owner().GetInChildren<Control>({}, false)) above = above->Parent();
            if (above && !StandsBesideCloseButton(*text, above->Owner())) found.push_back(&above->Owner());
        }
    return found;
}

Try Look(std::string_view wanted) {
    const std::vector<SceneObject*> all = AllNodes();
    std::vector<const SceneObject*> meant = Named(all, wanted, {});
    const size_t space = wanted.find(' ');
    if (meant.empty() && space != wanted.npos) meant = Named(all, wanted.substr(0, space), wanted.substr(space + 1));
    if (meant.empty()) meant = Written(all, wanted);
    Try last{fmt::format("there is no \"{}\"", wanted), {}};
    for (const SceneObject* const node : meant) {
        last = TryAt(ControlOf(*node), std::string(wanted));
        if (last.Wrong.empty()) break;
    }
    return last;
}

} // namespace

std::vector<TapPlace> TapPlaces() {
    std::vector<TapPlace> places;
    for (const SceneObject* const node : AllNodes()) {
        const auto* const control = node->Get<Control>();
        if (!control) continue;
        const Try reached = TryAt(*node, node->Name());
        const SceneObject& whole = Whole(*control);
        if (reached.Wrong.empty()) places.push_back({whole.Name(), WordsOn(whole), reached.At});
    }
    std::ranges::stable_sort(places, std::greater<>(), [](const TapPlace& place) { return place.At.y; });
    return places;
}

std::optional<Vector2> AwaitedTap::Find(double seconds) {
    const Try now = Look(wanted_);
    patience_ -= std::min(seconds, MostSecondsOfFrame);
    if (!now.Wrong.empty() && patience_ < 0) throw std::runtime_error(now.Wrong);
    const double time = platform::World::Now().Time().RealSeconds();
    if (!logsAt_) logsAt_ = time + SecondsToLog;
    if (!now.Wrong.empty() && time >= *logsAt_) {
        platform::Log(platform::LogLevel::Warning, "still waiting for a tap: " + now.Wrong);
        logsAt_ = std::numeric_limits<double>::infinity();
    }
    still_ = now.Wrong.empty() && last_ == now.At ? still_ + 1 : 0;
    last_ = now.Wrong.empty() ? std::optional(now.At) : std::nullopt;
    if (patience_ < 0 && still_ == 0) throw std::runtime_error(fmt::format("\"{}\" never stands still", wanted_));
    return still_ >= FramesOfStandstill ? last_ : std::nullopt;
}

} // namespace kt7
