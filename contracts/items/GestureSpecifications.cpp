#include "contracts/items/GestureSpecifications.h"

#include "platform/maths/Maths.h"

#include <cmath>

namespace kt7 {

using platform::Rect;
using platform::Vector2;

namespace {

float ShareOf(float part, float whole) { return whole > 0 ? part / whole : 0; }
Vector2 RelativeChange(Vector2 change, const Rect& rect) {
    return {ShareOf(change.x, rect.width), ShareOf(change.y, rect.height)};
}
Vector2 Relative(Vector2 position, const Rect& rect) { return RelativeChange(position - rect.Min(), rect); }
float RelativeDistance(float distance, const Rect& rect) {
    return ShareOf(distance, std::sqrt(rect.width * rect.width + rect.height * rect.height));
}

} // namespace

IMoveSpecification::~IMoveSpecification() = default;
IRotateSpecification::~IRotateSpecification() = default;
IZoomSpecification::~IZoomSpecification() = default;

Vector2 SpecificationOnePointerDownBase::GetRelativePosition(Vector2 screenPosition, const Rect& screenRect) {
    return Relative(screenPosition, screenRect);
}

SpecificationOnePointerDownBase::SpecificationOnePointerDownBase(const Rect& screenRect,
                                                                 const OneDownMovementInfoWithDelta& info)
    : ScreenRect(screenRect),
      ScreenPositionStart(info.ScreenPositionStart),
      ScreenPositionNow(info.ScreenPositionNow),
      ScreenPositionNowChangedSinceLastCall(info.ScreenPositionNowChangedSinceLastCall),
      RelativePositionStart(Relative(ScreenPositionStart, screenRect)),
      RelativePositionNow(Relative(ScreenPositionNow, screenRect)),
      RelativePositionNowChangedSinceLastCall(RelativeChange(ScreenPositionNowChangedSinceLastCall, screenRect)),
      OnePointerDownSources(info.OnePointerDownSources) {}

SpecificationTwoPointersDownBase::SpecificationTwoPointersDownBase(const Rect& screenRect,
                                                                   const TwoDownMovementInfoWithDelta& info)
    : ScreenRect(screenRect),
      ScreenPosition1Start(info.ScreenPosition1Start),
      ScreenPosition1Now(info.ScreenPosition1Now),
      ScreenPosition2Start(info.ScreenPosition2Start),
      ScreenPosition2Now(info.ScreenPosition2Now),
      RelativePosition1Start(Relative(ScreenPosition1Start, screenRect)),
      RelativePosition1Now(Relative(ScreenPosition1Now, screenRect)),
      RelativePosition2Start(Relative(ScreenPosition2Start, screenRect)),
      RelativePosition2Now(Relative(ScreenPosition2Now, screenRect)),
      ScreenPositionCenterStart(info.ScreenPositionCenterStart),
      ScreenPositionCenterNow(info.ScreenPositionCenterNow),
      ScreenPositionCenterNowChangedSinceLastCall(info.ScreenPositionCenterNowChangedSinceLastCall),
      RelativePositionCenterStart(Relative(ScreenPositionCenterStart, screenRect)),
      RelativePositionCenterNow(Relative(ScreenPositionCenterNow, screenRect)),
      RelativePositionCenterNowChangedSinceLastCall(
          RelativeChange(ScreenPositionCenterNowChangedSinceLastCall, screenRect)),
      ScreenPositionDistanceStart(info.ScreenPositionDistanceStart),
      ScreenPositionDistanceNow(info.ScreenPositionDistanceNow),
      ScreenPositionDistanceNowChangedSinceLastCall(info.ScreenPositionDistanceNowChangedSinceLastCall),
      RelativePositionDistanceStart(RelativeDistance(ScreenPositionDistanceStart, screenRect)),
      RelativePositionDistanceNow(RelativeDistance(ScreenPositionDistanceNow, screenRect)),
      RelativePositionDistanceNowChangedSinceLastCall(
          RelativeDistance(ScreenPositionDistanceNowChangedSinceLastCall, screenRect)),
      TwoPointersDownSources(info.TwoPointersDownSources) {}

ZoomSpecificationFrom0To1::ZoomSpecificationFrom0To1(float value) : ValueFrom0To1(platform::Clamp01(value)) {}

} // namespace kt7
