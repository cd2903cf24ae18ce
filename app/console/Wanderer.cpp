#include "app/console/Wanderer.h"

#include "platform/drawing/Device.h"
#include "platform/ui/InputField.h"
#include "ui/input/Taps.h"

#include <fmt/core.h>

#include <algorithm>
#include <iterator>
#include <set>
#include <vector>

namespace kt7 {
namespace {

const std::string Names[] = {"Bubbles",
                             std::string(1000, 'W'),
                             "\U0001F420\U0001F469\u200D\U0001F467\uFE0F",
                             "\u05D3\u05D2 \u0633\u0645\u0643 1",
                             "two\nlines\t{0} <b>%s",
                             "\u202E\u0301\u0301",
                             "AAAA",
                             "-1"};

// The keys to press. "W 2s" holds W for two seconds.
constexpr const char* Keys[] = {"W 2s", "Up 1s", "F", "D 2s", "Right 1s", "C", "K",         "A 1s",       "E",
                                "Left", "S 3s",  "V", "F11",  "Down 2s",  "N", "Shift+Tab", "Alt+Return", "Tab"};

// Identifies a control by its name and text. Ignores digits, so that a changed price doesn't make it a new control.
std::string KnownAs(const TapPlace& place) {
    std::string name = place.Name + " " + place.Words;
    std::erase_if(name, [](char letter) { return letter >= '0' && letter <= '9'; });
    return name;
}

// Identifies a screen by the names of its controls.
std::string ScreenOf(const std::vector<TapPlace>& places) {
    std::set<std::string> names;
    for (const TapPlace& place : places) names.insert(place.Name);
    std::string all;
    for (const std::string& name : names) all += name + " ";
    return all;
}

} // namespace

std::string Wanderer::Next() {
    if (platform::InputField::Editing()) return "type " + Names[Any(std::size(Names))];
    const int mood = Any(100);
    const auto share = [this] { return Any(101); };
    if (mood == 0) return "status";
    if (mood < 4) return "key escape";
    if (mood < 7) return fmt::format("play {}s", 1 + Any(5));
    if (mood < 14) return fmt::format("tap {} {}", share(), share());
    if (mood < 19) return fmt::format("drag {} {} {} {} {}s", share(), share(), share(), share(), Any(3));
    std::vector<TapPlace> places = TapPlaces();
    if (mood < 39 || places.empty()) return fmt::format("key {}", Keys[pressed_[ScreenOf(places)]++ % std::size(Keys)]);
    const auto timesTapped = [this](const TapPlace& place) -> int& { return tapped_[KnownAs(place)]; };
    std::rotate(places.begin(), places.begin() + Any(static_cast<int>(places.size())), places.end());
    const bool isCurious = Any(4) > 0;
    const TapPlace& place = isCurious ? *std::ranges::min_element(places, {}, timesTapped) : places.front();
    ++timesTapped(place);
    const platform::Vector2 at = 100 * place.At / platform::Vector2(platform::Device::Size());
    return fmt::format("tap {:.0f} {:.0f} # {} {}", std::clamp(at.x, 0.0f, 100.0f),
                       std::clamp(100 - at.y, 0.0f, 100.0f), place.Name,
                       place.Words); // clamped, as the middle of a control in a scroll view may be off the screen
}

} // namespace kt7
