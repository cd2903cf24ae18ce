/*
 * Converts between the stored position of an on-screen joystick, a fraction of the screen, and its
 * place in pixels. Both directions first determine which lower corner counts, so they have to use
 * the same rule for left and right. The settings come from the habitats or the mini-games,
 * depending on the type of joystick.
 */
#include "ui/sticks/StickPlacing.h"

#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/settings/GameGlobalSettings.h"

#include <algorithm>

namespace kt7::VirtualStickExtensions {

using platform::Vector2;

namespace {

// IsLeft is true only for HabitatMove and HabitatView, so for other types the placing given here
// just fills the parameter, and the joystick counts as a right one.
bool IsOnLeft(VirtualStickTypes type, GameGlobalSettings& settings) {
    return IsLeft(type, IsHabitat(type) ? settings.Habitats().ControlPlacing().Get()
                                        : GameGlobalSettingsControlPlacings::LeftMoveRightRotate);
}

} // namespace

// Types outside the habitats share a single stored position.
GameGlobalSettingsPositionableUIData& GetPositionableUIData(VirtualStickTypes type, GameGlobalSettings& settings) {
    return IsHabitat(type) ? settings.Habitats().GetPositionableUIData(type) : settings.MiniGames().VirtualStick();
}

IObservableObject<float>& GetTransparencyBetween0And1(VirtualStickTypes type, GameGlobalSettings& settings) {
    return IsHabitat(type) ? settings.Habitats().TransparencyBetween0And1()
                           : settings.MiniGames().TransparencyBetween0And1();
}

void SetProportionalPosition(VirtualStickTypes type, GameGlobalSettings& settings, IScreenManager& screenManager,
                             platform::RectTransform& rect, Vector2 position) {
    const IScreenProperties& screen = *screenManager.ScreenProperties().Get();
    const Vector2 full(screen.FullSize()), scale = screen.ScreenScale();
    // The scale turns the rectangle's own units into pixels, so the width can be compared with the
    // corner.
    const float width = rect.Size().x * scale.x;
    // On a screen 1000 pixels wide with a joystick of 200, a left one at 0.9 has its corner at 900
    // and is moved to 800. A right one at 0.1 has its corner at 100 and is moved to 200. The
    // height isn't limited.
    const Vector2 corner = position * full;
    // Keeps the right edge of a left joystick inside the screen, and the left edge of a right one. The other edge may
    // stick out, as a joystick is centred under the finger.
    if (IsOnLeft(type, settings))
        RectTransformExtensions::SetLowerLeftInScreenCoordinates(rect, {std::min(corner.x, full.x - width), corner.y},
                                                                 scale);
    else
        RectTransformExtensions::SetLowerRightInScreenCoordinates(rect, {std::max(corner.x, width), corner.y}, scale);
}

Vector2 GetProportionalPosition(VirtualStickTypes type, GameGlobalSettings& settings, IScreenManager& screenManager,
                                Vector2 middle, const platform::RectTransform& rect) {
    const IScreenProperties& screen = *screenManager.ScreenProperties().Get();
    const Vector2 full(screen.FullSize()), half = rect.Size() * screen.ScreenScale() * 0.5f;
    // With a centre at x = 150 and a width of 200 pixels, a left joystick gives 50 and a right one
    // 250, which on a screen 1000 wide become 0.05 and 0.25.
    const float x = IsOnLeft(type, settings) ? middle.x - half.x : middle.x + half.x;
    // The result can lie outside 0 to 1: a left joystick of that width centred at x = 50 gives
    // -0.05. SetProportionalPosition accepts this and lets the left edge stick out.
    return {x / full.x, (middle.y - half.y) / full.y};
}

} // namespace kt7::VirtualStickExtensions
