/*
 * Holds the operations on one marking of the skin. A marking has an optional drawing for each type
 * of texture, and GetStencilAndFill is the way from a type to its drawing, for reading as well as
 * for creating one. Variants and crossbreeding change the shape: ApplyPhenotypeChanges blends the
 * corners, while ApplyPointDeformation moves either the curve or the corners, depending on which
 * of them the marking uses. The Describe functions list the fields with their limits.
 */
#include "engine/fish/textures/StencilTexAndFill.h"

#include "engine/fish/textures/PatternManager.h"
#include "engine/fish/textures/TextureData.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/crossbreeding/TexDeformGrid.h"

#include <algorithm>

namespace Shoalcore {

using platform::Vector2;

// Looks the pattern up anew on each call. The result is also null while there is no
// PatternManager.
const SourceTextureData* StencilTexAndFill::stencilTextureData() const {
    const PatternManager* patterns = PatternManager::Instance();
    return patterns ? patterns->GetData(stencilTexIdx) : nullptr;
}

StencilTexAndFillAggregate StencilTexAndFillAggregate::GetStencilTexAndFillAggregate(TextureDataSimple& tData,
                                                                                     FishTextureType texType,
                                                                                     TextureTag defaultTexTag) {
    StencilTexAndFillAggregate marking;
    marking.points = {Vector2(-5, -5), Vector2(5, -5), Vector2(5, 5), Vector2(-5, 5)};
    marking.connectBezierEndPoints = true;
    marking.minBezierOutset = 1;
    marking.maxBezierOutset = 2;
    marking.tag = defaultTexTag;
    StencilTexAndFill& drawn = marking.GetStencilAndFill(texType).emplace();
    // Takes the current count as the index and raises the count: with 3 markings the new one gets
    // 3 and the count becomes 4. The marking itself isn't added to `tData`, so the caller must do
    // that to keep the count right.
    drawn.sortIdx = tData.SpriteCount(texType)++;
    drawn.fillDataIdx = baseFillIdxWhite;
    return marking;
}

// Returns the optional itself, so that callers can test, fill or clear it. Types without a case of
// their own share the colour drawing.
std::optional<StencilTexAndFill>& StencilTexAndFillAggregate::GetStencilAndFill(FishTextureType type) {
    switch (type) {
    case FishTextureType::Bump: return bumpSTAF;
    case FishTextureType::Reflection: return reflectionSTAF;
    case FishTextureType::ColorAlpha: return alphaSTAF;
    default: return colorSTAF;
    }
}

const std::optional<StencilTexAndFill>& StencilTexAndFillAggregate::GetStencilAndFill(FishTextureType type) const {
    // The cast is harmless because the other overload just selects a member, and the result is
    // const again.
    return const_cast<StencilTexAndFillAggregate*>(this)->GetStencilAndFill(type);
}

void StencilTexAndFillAggregate::ApplyPhenotypeChanges(const StencilTexAndFillAggregate& other, float mergeFactor) {
    // At exactly 0.5 the marking keeps its own drawings. They can't be blended, so they switch as
    // a whole, including those that the variant lacks.
    if (mergeFactor > 0.5f) {
        colorSTAF = other.colorSTAF;
        alphaSTAF = other.alphaSTAF;
        bumpSTAF = other.bumpSTAF;
        reflectionSTAF = other.reflectionSTAF;
    }
    // Runs for each weight: at 0.3 the corners move 30% of the way although the drawings stay.
    // Curve, tag and orientation are never taken over.
    for (size_t i = 0; i < points.size(); ++i) points[i] = platform::Lerp(points[i], other.points[i], mergeFactor);
}

bool StencilTexAndFillAggregate::ApplyPointDeformation(const TexDeformGrid& grid) {
    // The order of the cases matters: a fin texture takes precedence over a curve, and a curve
    // over the corners. Only the corners can fail.
    if (useFinTexAgg()) return true;
    const auto deform = [&grid](Vector2 point) { return grid.DeformPoint(point); };
    if (useBezier()) {
        std::vector<Vector2> curve = fillBezier.points();
        std::transform(curve.begin(), curve.end(), curve.begin(), deform);
        fillBezier.SetPoints(std::move(curve));
        return true;
    }
    std::transform(points.begin(), points.end(), points.begin(), deform);
    // The diagonals of a four-cornered shape cross only if it is convex. The corners have been
    // overwritten by now, so a caller that wants the old ones after a false result needs a copy.
    return ShcHelper::HasLineIntersection(points[0], points[2], points[1], points[3]);
}

// Turns and mirrors within the unit square and passes w through. Rotate90 takes (0, 0) to (1, 0)
// and (1, 0) to (1, 1); Rotate270 reverses that.
platform::Vector3 StencilTexAndFillAggregate::ApplyOrientation(platform::Vector3 uvw, Orientation orientation) {
    const auto [u, v, w] = uvw;
    switch (orientation) {
    case Orientation::FlipX: return {1 - u, v, w};
    case Orientation::FlipY: return {u, 1 - v, w};
    case Orientation::Rotate90: return {1 - v, u, w};
    case Orientation::Rotate180: return {1 - u, 1 - v, w};
    case Orientation::Rotate270: return {v, 1 - u, w};
    default: return uvw;
    }
}

void EffectSettings::Describe(platform::Fields<EffectSettings>& f) {
    f("color", &EffectSettings::color);
    f("outlineSize", &EffectSettings::outlineSize).AtLeast(0);
    f("blurSize", &EffectSettings::blurSize).AtLeast(0);
    f("noisePower", &EffectSettings::noisePower).AtLeast(0);
    f("transparency", &EffectSettings::transparency).AtLeast(0).AtMost(1);
}

void StencilTexAndFill::Describe(platform::Fields<StencilTexAndFill>& f) {
    f("stencilTexIdx", &StencilTexAndFill::stencilTexIdx);
    // -1 must stay allowed here and for the fill, as it has a meaning of its own in both.
    f("sortIdx", &StencilTexAndFill::sortIdx).AtLeast(-1);
    f("fillDataIdx", &StencilTexAndFill::fillDataIdx).AtLeast(-1);
    f("fillColor", &StencilTexAndFill::fillColor);
    f("effectSettings", &StencilTexAndFill::effectSettings);
}

void StencilTexAndFillAggregate::Describe(platform::Fields<StencilTexAndFillAggregate>& f) {
    using T = StencilTexAndFillAggregate;
    f("colorSTAF", &T::colorSTAF);
    f("alphaSTAF", &T::alphaSTAF);
    f("bumpSTAF", &T::bumpSTAF);
    f("reflectionSTAF", &T::reflectionSTAF);
    f("tag", &T::tag);
    f("orientation", &T::orientation);
    f("hideProbabilty", &T::hideProbabilty).AtLeast(0).AtMost(1);
    f("fillBezier", &T::fillBezier);
    f("minBezierOutset", &T::minBezierOutset);
    f("maxBezierOutset", &T::maxBezierOutset);
    f("bezierIsBorder", &T::bezierIsBorder);
    f("connectBezierEndPoints", &T::connectBezierEndPoints);
    f("borderRepeatCount", &T::borderRepeatCount);
    f("isFading", &T::isFading);
    f("finTextureAggregate", &T::finTextureAggregate);
    f("points", &T::points);
}

} // namespace Shoalcore
