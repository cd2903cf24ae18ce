#pragma once

#include "contracts/settings/ControlPlacings.h"
#include "contracts/widgets/VirtualStick.h"
#include "platform/maths/Vector.h"

namespace platform {
class RectTransform;
}

namespace kt7 {

class GameGlobalSettings;
class GameGlobalSettingsPositionableUIData;
class IScreenManager;
template <class T>
class IObservableObject;

// The position of an on-screen joystick is that of one of its lower corners, as a fraction of the screen's size: the
// left corner for a joystick at the left of the screen, else the right one.
namespace VirtualStickExtensions {

constexpr bool IsLeft(VirtualStickTypes type, GameGlobalSettingsControlPlacings placing) {
    return (type == VirtualStickTypes::HabitatMove &&
            placing == GameGlobalSettingsControlPlacings::LeftMoveRightRotate) ||
           (type == VirtualStickTypes::HabitatView &&
            placing == GameGlobalSettingsControlPlacings::LeftRotateRightMove);
}
GameGlobalSettingsPositionableUIData& GetPositionableUIData(VirtualStickTypes type, GameGlobalSettings& settings);
IObservableObject<float>& GetTransparencyBetween0And1(VirtualStickTypes type, GameGlobalSettings& settings);

void SetProportionalPosition(VirtualStickTypes type, GameGlobalSettings& settings, IScreenManager& screenManager,
                             platform::RectTransform& rect, platform::Vector2 position);
// Converts the centre of a joystick in pixels into the position that the options contain.
platform::Vector2 GetProportionalPosition(VirtualStickTypes type, GameGlobalSettings& settings,
                                          IScreenManager& screenManager, platform::Vector2 middle,
                                          const platform::RectTransform& rect);

} // namespace VirtualStickExtensions

} // namespace kt7
