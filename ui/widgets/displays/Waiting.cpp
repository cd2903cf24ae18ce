/*
 * Animates two displays from the time since startup alone, one by turning its object and the other
 * by rebuilding a mesh of bubbles. No state is kept between frames, so a skipped frame changes
 * nothing in the later ones.
 */
#include "ui/widgets/displays/Waiting.h"

#include "core/dates/DateTimeReplacement.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiFields.h"

#include <cmath>

namespace kt7 {

using platform::Vector2;

void Turning::Describe(platform::Fields<Turning>& fields) { fields("SecondsPerTurn", &Turning::SecondsPerTurn); }

void Turning::OnFrame() {
    const double turns = DateTimeReplacement::SecondsSinceStartup() / SecondsPerTurn;
    // Takes the fraction of a turn as a double, so that the float stays exact after a long run. At
    // 1.1 seconds per turn, 2.75 seconds are 2.5 turns and give -180 degrees.
    Owner().Transform().SetLocalEuler({0, 0, static_cast<float>(-360 * (turns - std::floor(turns)))});
}

void RisingBubbles::Describe(platform::Fields<RisingBubbles>& fields) {
    fields.Base<platform::Graphic>();
    fields("Count", &RisingBubbles::Count);
    fields("Sizes", &RisingBubbles::Sizes);
    fields("Seconds", &RisingBubbles::Seconds);
    fields("Picture", &RisingBubbles::Picture);
}

void RisingBubbles::FillMesh(platform::UiMesh& mesh) {
    mesh.Clear();
    if (!Picture) return;
    const Vector2 whole(static_cast<float>(Picture.Picture->Width()), static_cast<float>(Picture.Picture->Height()));
    const Vector2 uvLow = Picture.Area.Min() / whole, uvHigh = Picture.Area.Max() / whole;
    const platform::Rect place = Place().LocalRect();
    const double now = DateTimeReplacement::SecondsSinceStartup();
    for (int i = 0; i < Count; ++i) {
        const auto share = [i](double step) { // a fixed pseudo-random number for bubble i, from 0 to 1
            const double value = (i + 1) * step;
            return static_cast<float>(value - std::floor(value));
        };
        // Squaring the share makes small bubbles more frequent: 0.5 becomes 0.25, which is a size
        // of 11 between 6 and 26.
        const float large = share(0.61803399) * share(0.61803399);
        const float size = std::lerp(Sizes.x, Sizes.y, large), seconds = std::lerp(Seconds.y, Seconds.x, large);
        const double ways = now / seconds + share(0.7548777);
        const auto up = static_cast<float>(ways - std::floor(ways));
        // The remainder keeps the sine's argument small enough for a float.
        const float sway = size * 0.6f * std::sin(static_cast<float>(std::fmod(now, 6283.0)) * 1.3f + 20 * share(0.41));
        // The path starts and ends one size outside the rectangle, so a bubble never pops up
        // inside it.
        const Vector2 at(place.x + place.width * share(0.5698403) + sway,
                         place.y - size + (place.height + 2 * size) * up);
        // Fully visible from 0.2 to 0.8 of the way; at 0.1 the factor is 0.5 and the tint's alpha
        // 100.
        const float alpha = std::min(1.0f, 5 * std::min(up, 1 - up));
        const auto tint = platform::Color32(255, 255, 255, static_cast<uint8_t>(200 * alpha));
        const Vector2 reach(size / 2, size / 2);
        mesh.AddQuad(at - reach, at + reach, uvLow, uvHigh, tint);
    }
}

} // namespace kt7
