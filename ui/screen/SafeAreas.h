#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

#include <optional>

namespace kt7 {

class IScreenProperties;

// Fits a rectangle to a part of the screen, and again whenever the screen changes.
class SafeAreaAwareBase : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> RTOverwrite; // to fit in place of the own one

    // How much of each side of a wide screen stays free anyway.
    static constexpr float ConsiderAsWide = 1.5f, MinPercentageEachSize = 0.025f;

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

    struct Applied {
        bool Horizontally = true, Vertically = true, SymmetricallyHorizontally = true, SymmetricallyVertically = true;
    };
    // The safe part of the screen in pixels.
    static platform::Rect GetSafeArea(const IScreenProperties& screen, const Applied& applied);
    virtual platform::Rect GetArea(const IScreenProperties& screen) const = 0;

private:
    void OnScreenPropertiesChanged(const IScreenProperties* screen);
};

// The safe area.
class SafeAreaAware final : public SafeAreaAwareBase {
public:
    bool ApplyHorizontally = true, ApplyVertically = true;
    bool SymmetricallyVertically = true, SymmetricallyHorizontally = true;

    static void Describe(platform::Fields<SafeAreaAware>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// No template uses it so far.
// The band between the left edge of the screen and the safe area.
class SafeAreaAwareHorizontallyMin final : public SafeAreaAwareBase {
public:
    bool ApplyVertically = true, SymmetricallyVertically = true, SymmetricallyHorizontally = true;

    static void Describe(platform::Fields<SafeAreaAwareHorizontallyMin>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// What lies inside the safe area: on screens that aren't wide, which have no margin of their own, it leaves one.
class SquareScreenMargins final : public SafeAreaAwareBase {
public:
    static void Describe(platform::Fields<SquareScreenMargins>& fields);

private:
    platform::Rect GetArea(const IScreenProperties& screen) const override;
};

// No template uses it so far.
// Moves its rectangle between two parents: one for screens that are nearly square, one for all others.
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
