#pragma once

#include "platform/ui/RectTransform.h"

// Where rectangles of the UI lie on the screen, in pixels from the lower left. `canvasScale` is
// IScreenProperties::ScreenScale, from canvas units to pixels.
namespace kt7::RectTransformExtensions {

using platform::Rect, platform::RectTransform, platform::Vector2, platform::Vector3;

Rect GetRectInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);
float GetWidthInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);
Vector2 GetLowerLeftInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);
Vector2 GetLowerRightInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);
// Nothing uses these two so far.
Vector2 GetCenterInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);
Vector2 GetUpperCenterInScreenCoordinates(const RectTransform& rt, Vector2 canvasScale);

// These move the rectangle to depth 0. Nothing uses the last one so far.
void SetLowerLeftInScreenCoordinates(RectTransform& rt, Vector2 position, Vector2 canvasScale);
void SetLowerRightInScreenCoordinates(RectTransform& rt, Vector2 position, Vector2 canvasScale);
void SetLowerCenterInScreenCoordinates(RectTransform& rt, Vector2 position, Vector2 canvasScale);

// The position nearest to `newPos` at which the rectangle lies inside the outer one; without an outer one, `newPos`.
Vector3 GetPositionIntoBounds(const RectTransform& myRectTransform, Vector3 newPos,
                              const RectTransform* outerBoundsRectTransform, Vector2 canvasScale,
                              bool applyHorizontalBounds, bool applyVerticalBounds);
void SetPositionIntoBounds(RectTransform& myRectTransform, Vector3 newPos,
                           const RectTransform* outerBoundsRectTransform, Vector2 canvasScale,
                           bool applyHorizontalBounds, bool applyVerticalBounds);

// As large as the parent. The anchored position stays as it was.
void SetToStretch(RectTransform& rt);
void SetToStretchAtBottom(RectTransform& rt); // with the pivot there

} // namespace kt7::RectTransformExtensions
