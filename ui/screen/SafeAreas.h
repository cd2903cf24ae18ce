#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

#include <optional>

namespace kt7 {

class IScreenProperties;

// Fits a rectangle to a part of the screen, again whenever the screen changes.
class SafeAreaAwareBase : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> RTOverwrite; // the rectangle to fit; null: the component's own

    // On screens whose width is more than ConsiderAsWide times their height, GetSafeArea leaves at least the fraction
    // MinPercentageEachSize of the width free on the left and on the right.
    static constexpr float ConsiderAsWide = 1.5f, MinPercentageEachSize = 0.025f;

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

    struct Applied {
        bool Horizontally = true, Vertically = true, SymmetricallyHorizontally = true, SymmetricallyVertically = true;
    };
    // Returns the screen's safe area in pixels. `applied` tells in which directions to apply it, and whether opposite
    // margins must be equal.
    static platform::Rect GetSafeArea(const IScreenProperties& screen, const Applied& applied);

    virtual platform::Rect GetArea(const IScreenProperties& screen) const = 0;

private:
    void OnScreenPropertiesChanged(const IScreenProperties* screen);
};

// Fits a rectangle to the screen's safe area.
class SafeAreaAware final : public SafeAreaAwareBase {
public:
    bool ApplyHorizontally = true, ApplyVertically = true;
    bool SymmetricallyVertically = true, SymmetricallyHorizontally = true;

    static void Describe(platform::Fields<SafeAreaAware>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// Fits a rectangle to the band between the left edge of the screen and the safe area. No template uses it so far.
class SafeAreaAwareHorizontallyMin final : public SafeAreaAwareBase {
public:
    bool ApplyVertically = true, SymmetricallyVertically = true, SymmetricallyHorizontally = true;

    static void Describe(platform::Fields<SafeAreaAwareHorizontallyMin>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// For objects inside the safe area: leaves a margin at the left and right on screens that aren't wide, for which
// SafeAreaAware adds none.
class SquareScreenMargins final : public SafeAreaAwareBase {
public:
    static void Describe(platform::Fields<SquareScreenMargins>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// Moves its rectangle between two parents: one for screens that are nearly square, one for all others. No template uses
// it so far.
class ScreenOrientationParentSwitcher final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> LandscapeParent, SquareParent;

    static void Describe(platform::Fields<ScreenOrientationParentSwitcher>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

private:
    void OnScreenPropertiesChanged(const IScreenProperties* screen);

    std::optional<bool> wasSquare_;
};

} // namespace kt7
