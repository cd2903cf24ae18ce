#pragma once

#include "contracts/settings/ControlPlacings.h"
#include "platform/maths/Vector.h"

// Settings of the on-screen controls. Positions are fractions of the screen's width and height.
namespace kt7 {

class IScreenManager;

class IHabitatControlSettings {
public:
    virtual ~IHabitatControlSettings();
    virtual bool FlipHabitatViewAxis() const = 0;
    virtual float TransparencyBetween0And1() const = 0;
    virtual GameGlobalSettingsControlPlacings ControlPlacing() const = 0;
    virtual float SizeBetween0And1VirtualStickView() const = 0;
    virtual float SizeBetween0And1VirtualStickMove() const = 0;
    virtual float SizeBetween0And1Action() const = 0;
    virtual platform::Vector2 PositionBetweenMinus1And2VirtualStickView() const = 0;
    virtual platform::Vector2 PositionBetweenMinus1And2VirtualStickMove() const = 0;
    virtual platform::Vector2 PositionBetween0And1Action() const = 0;
};

class IMiniGameControlSettings {
public:
    virtual ~IMiniGameControlSettings();
    virtual float TransparencyBetween0And1() const = 0;
    virtual float SizeBetween0And1VirtualStick() const = 0;
    virtual float SizeBetween0And1Action() const = 0;
    virtual platform::Vector2 PositionBetweenMinus1And2VirtualStick() const = 0;
    virtual platform::Vector2 PositionBetween0And1Action() const = 0;
};

class HabitatControlDefaultSettings final : public IHabitatControlSettings {
public:
    explicit HabitatControlDefaultSettings(IScreenManager& screenManager) : screenManager_(screenManager) {}

    bool FlipHabitatViewAxis() const override { return false; }
    float TransparencyBetween0And1() const override { return 1; }
    GameGlobalSettingsControlPlacings ControlPlacing() const override {
        return GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    }
    float SizeBetween0And1VirtualStickView() const override { return 0.5f; }
    float SizeBetween0And1VirtualStickMove() const override { return 0.5f; }
    float SizeBetween0And1Action() const override { return 0.5f; }
    platform::Vector2 PositionBetweenMinus1And2VirtualStickView() const override;
    platform::Vector2 PositionBetweenMinus1And2VirtualStickMove() const override;
    platform::Vector2 PositionBetween0And1Action() const override;

private:
    IScreenManager& screenManager_;
};

class MiniGameControlDefaultSettings final : public IMiniGameControlSettings {
public:
    explicit MiniGameControlDefaultSettings(IScreenManager& screenManager) : screenManager_(screenManager) {}

    float TransparencyBetween0And1() const override { return 1; }
    float SizeBetween0And1VirtualStick() const override { return 0.5f; }
    float SizeBetween0And1Action() const override { return 0.5f; }
    platform::Vector2 PositionBetweenMinus1And2VirtualStick() const override;
    platform::Vector2 PositionBetween0And1Action() const override;

private:
    IScreenManager& screenManager_;
};

} // namespace kt7
