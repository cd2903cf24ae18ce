/*
 * Fits rectangles to parts of the screen and moves objects between parents by the screen's shape.
 * The rectangle classes share one path: SafeAreaAwareBase listens to the screen's properties, asks
 * the derived class's GetArea for an area in pixels, and sets it as anchors in fractions of the
 * full size. GetSafeArea does the common arithmetic for two of them.
 * ScreenOrientationParentSwitcher listens in the same way but changes its parent instead.
 */
#include "ui/screen/SafeAreas.h"

#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/content/ComponentFields.h"
#include "ui/screen/ScreenManager.h"

#include <algorithm>

namespace kt7 {

using platform::Rect, platform::RectTransform, platform::Vector2;

namespace {

RectTransform* RectOf(platform::Component& component) {
    return dynamic_cast<RectTransform*>(&component.Owner().Transform());
}

// Makes both margins as wide as the larger one.
void Balance(float& from, float& length, float whole) {
    // With from = 40, length = 900 and whole = 1000 the far margin is 60, so from becomes 60 and
    // the length 880. The length needs the new value of from, so the order matters.
    from = std::max(from, whole - length - from);
    length = whole - 2 * from;
}

} // namespace

void SafeAreaAwareBase::AwakeInternal() {
    if (!RTOverwrite) RTOverwrite = RectOf(*this);
    // Without a rectangle there is nothing to fit, so the object is destroyed and doesn't start to
    // listen.
    if (!RTOverwrite) return UIContext()->EngineUIManager()->DestroySceneObject(&Owner());
    UIContext()->ScreenManager()->ScreenProperties().Listen(
        Action<const IScreenProperties*>(Bind<&SafeAreaAwareBase::OnScreenPropertiesChanged>(this)), true);
}

void SafeAreaAwareBase::DestroyInternal() {
    // The context or the manager may be gone by now. The action is built anew from the same method
    // and object as in AwakeInternal, so both places must change together.
    if (IScreenManager* const screen = UIContext() ? UIContext()->ScreenManager() : nullptr)
        screen->ScreenProperties().Unlisten(
            Action<const IScreenProperties*>(Bind<&SafeAreaAwareBase::OnScreenPropertiesChanged>(this)));
}

void SafeAreaAwareBase::OnScreenPropertiesChanged(const IScreenProperties* screen) {
    const Vector2 full(screen->FullSize());
    // A size below one pixel would make the divisions below meaningless; the former anchors stay
    // until a usable size arrives.
    if (!RTOverwrite || full.x < 1 || full.y < 1) return;
    const Rect area = GetArea(*screen);
    // On a width of 2000, an area from 100 with a width of 1800 gives the anchors 0.05 and 0.95.
    const Vector2 low{area.x / full.x, area.y / full.y};
    const Vector2 high{(area.x + area.width) / full.x, (area.y + area.height) / full.y};
    // An area with a negative edge is ignored and leaves the former anchors.
    if (low.x >= 0 && low.y >= 0 && high.x >= 0 && high.y >= 0) RTOverwrite->SetAnchors(low, high);
}

Rect SafeAreaAwareBase::GetSafeArea(const IScreenProperties& screen, const Applied& applied) {
    const Vector2 full(screen.FullSize());
    Rect area = screen.SafeArea();
    if (!applied.Horizontally) area.x = 0, area.width = full.x;
    if (!applied.Vertically) area.y = 0, area.height = full.y;
    // This holds even if the horizontal direction isn't applied. At 2000 x 1000 the margin is 50:
    // an area from 100 to 2000 becomes 100 to 1950, and balancing then makes it 100 to 1900.
    if (full.x / full.y > ConsiderAsWide) {
        const float margin = MinPercentageEachSize * full.x;
        const float left = std::max(area.x, margin), right = std::min(area.x + area.width, full.x - margin);
        area.x = left;
        area.width = right - left;
    }
    // Comes after the minimum margins, so that these are balanced too. A direction that isn't
    // applied already has equal margins.
    if (applied.SymmetricallyHorizontally && applied.Horizontally) Balance(area.x, area.width, full.x);
    if (applied.SymmetricallyVertically && applied.Vertically) Balance(area.y, area.height, full.y);
    return area;
}

void SafeAreaAware::Describe(platform::Fields<SafeAreaAware>& fields) {
    fields("RTOverwrite", &SafeAreaAware::RTOverwrite).Optional();
    fields("ApplyHorizontally", &SafeAreaAware::ApplyHorizontally);
    fields("ApplyVertically", &SafeAreaAware::ApplyVertically);
    fields("SymmetricallyVertically", &SafeAreaAware::SymmetricallyVertically);
    fields("SymmetricallyHorizontally", &SafeAreaAware::SymmetricallyHorizontally);
}

Rect SafeAreaAware::GetArea(const IScreenProperties& screen) const {
    // The order is that of the fields in Applied, which differs from the order in this class;
    // since all are bool, a swap would compile unnoticed.
    return GetSafeArea(screen,
                       {ApplyHorizontally, ApplyVertically, SymmetricallyHorizontally, SymmetricallyVertically});
}

void SafeAreaAwareHorizontallyMin::Describe(platform::Fields<SafeAreaAwareHorizontallyMin>& fields) {
    fields("RTOverwrite", &SafeAreaAwareHorizontallyMin::RTOverwrite).Optional();
    fields("ApplyVertically", &SafeAreaAwareHorizontallyMin::ApplyVertically);
    fields("SymmetricallyVertically", &SafeAreaAwareHorizontallyMin::SymmetricallyVertically);
    fields("SymmetricallyHorizontally", &SafeAreaAwareHorizontallyMin::SymmetricallyHorizontally);
}

Rect SafeAreaAwareHorizontallyMin::GetArea(const IScreenProperties& screen) const {
    // The horizontal direction is applied in any case, because the left margin is the width of the
    // band.
    const Rect safe = GetSafeArea(screen, {true, ApplyVertically, SymmetricallyHorizontally, SymmetricallyVertically});
    // A left margin of 100 gives a band from 0 to 100. With symmetric margins it may stem from a
    // larger margin on the right.
    return {0, safe.y, safe.x, safe.height};
}

void SquareScreenMargins::Describe(platform::Fields<SquareScreenMargins>& fields) {
    fields("RTOverwrite", &SquareScreenMargins::RTOverwrite).Optional();
}

Rect SquareScreenMargins::GetArea(const IScreenProperties& screen) const {
    const Vector2 full(screen.FullSize());
    // At 1200 x 900 the ratio is 1.33, so the margin is 30 and the width 1140. The comparison
    // matches the one in GetSafeArea, so a screen gets its minimum margin from one of the two,
    // also at exactly 1.5.
    const float margin = full.x / full.y > ConsiderAsWide ? 0 : MinPercentageEachSize * full.x;
    return {margin, 0, full.x - 2 * margin, full.y};
}

void ScreenOrientationParentSwitcher::Describe(platform::Fields<ScreenOrientationParentSwitcher>& fields) {
    fields("LandscapeParent", &ScreenOrientationParentSwitcher::LandscapeParent);
    fields("SquareParent", &ScreenOrientationParentSwitcher::SquareParent);
}

void ScreenOrientationParentSwitcher::AwakeInternal() {
    UIContext()->ScreenManager()->ScreenProperties().Listen(
        Action<const IScreenProperties*>(Bind<&ScreenOrientationParentSwitcher::OnScreenPropertiesChanged>(this)),
        true);
    if (RectTransform* const rect = RectOf(*this)) RectTransformExtensions::SetToStretch(*rect);
}

void ScreenOrientationParentSwitcher::DestroyInternal() {
    if (IScreenManager* const screen = UIContext() ? UIContext()->ScreenManager() : nullptr)
        screen->ScreenProperties().Unlisten(
            Action<const IScreenProperties*>(Bind<&ScreenOrientationParentSwitcher::OnScreenPropertiesChanged>(this)));
}

void ScreenOrientationParentSwitcher::OnScreenPropertiesChanged(const IScreenProperties* screen) {
    const bool square =
        ScreenOrientationsExtensions::AssumeSquare(ScreenPropertiesExtensions::OrientationSafeArea(*screen));
    // An empty wasSquare_ differs from both values, so the first call goes on to choose a parent.
    if (wasSquare_ == square) return;
    wasSquare_ = square;
    // A parent that isn't set leaves the object where it is, though the new shape is already
    // noted.
    if (RectTransform* const parent = (square ? SquareParent : LandscapeParent).Get())
        Owner().Transform().SetParent(parent, platform::Keep::Local);
}

} // namespace kt7
