#pragma once

#include <array>
#include <optional>

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/fish/textures/PatternId.h"
#include "engine/fish/textures/TextureEnums.h"
#include "engine/maths/Bezier.h"
#include "engine/species/fins/FinTextureAggregate.h"

namespace Shoalcore {

class TexDeformGrid;
struct SourceTextureData;
struct TextureDataSimple;

struct EffectSettings {
    platform::Color color = platform::White; // colour of the outline
    float outlineSize = 0;                   // this and blurSize are relative to the width of the pattern
    float blurSize = 0;
    float noisePower = 0;
    float transparency = 0;

    friend bool operator==(const EffectSettings&, const EffectSettings&) = default;
    static void Describe(platform::Fields<EffectSettings>& f);
};

// How a marking is drawn into one type of texture.
struct StencilTexAndFill {
    PatternId stencilTexIdx = DefaultPatternIndex; // the pattern that gives its shape
    int sortIdx = -1;     // drawing order among all markings of this type of texture; -1: not known yet
    int fillDataIdx = -1; // index of a fill; -1: uses fillColor
    platform::Color fillColor;
    EffectSettings effectSettings;

    const SourceTextureData* stencilTextureData() const; // null if the pattern is unknown
    static void Describe(platform::Fields<StencilTexAndFill>& f);
};

// A marking on a creature's skin: a pattern within four corners, within or along a curve, or along the rays of a fin.
struct StencilTexAndFillAggregate {
    // The marking is drawn into each type of texture for which it has a value here.
    std::optional<StencilTexAndFill> colorSTAF, alphaSTAF, bumpSTAF, reflectionSTAF;
    TextureTag tag = TextureTag::Patt;
    Orientation orientation = Orientation::Default;
    float hideProbabilty = 0; // probability that a creature doesn't have it

    Bezier fillBezier;                              // empty: the marking has no curve
    float minBezierOutset = 0, maxBezierOutset = 0; // smallest and largest width of the band along the curve
    bool bezierIsBorder = false;                    // draws only the band, not the area
    bool connectBezierEndPoints = false;            // with bezierIsBorder: closes the band
    float borderRepeatCount = 1;                    // how often pattern and width repeat along the curve
    bool isFading = true;                           // with bezierIsBorder: the band fades out towards its ends

    std::optional<FinTextureAggregate> finTextureAggregate; // drawn along the rays of a fin
    // Four corners, for the points (0, 0), (1, 0), (1, 1) and (0, 1) of the pattern.
    std::array<platform::Vector2, 4> points{};

    // Creates a default marking that is only drawn into `texType`, on top of the markings of `tData`.
    static StencilTexAndFillAggregate GetStencilTexAndFillAggregate(TextureDataSimple& tData, FishTextureType texType,
                                                                    TextureTag defaultTexTag);

    bool useFinTexAgg() const { return finTextureAggregate.has_value(); } // then the curve isn't used
    bool useBezier() const { return !useFinTexAgg() && !fillBezier.IsEmpty(); }
    std::optional<StencilTexAndFill>& GetStencilAndFill(FishTextureType type);
    const std::optional<StencilTexAndFill>& GetStencilAndFill(FishTextureType type) const;

    // Blends the corners with those of a variant, whose weight is `mergeFactor`. Above 0.5, also takes the variant's
    // patterns and colours.
    void ApplyPhenotypeChanges(const StencilTexAndFillAggregate& other, float mergeFactor);
    // Moves the marking onto another species' body. Returns false if its corners then don't form a convex shape.
    bool ApplyPointDeformation(const TexDeformGrid& grid);

    platform::Vector3 ApplyOrientation(platform::Vector3 uvw) const { return ApplyOrientation(uvw, orientation); }
    static platform::Vector3 ApplyOrientation(platform::Vector3 uvw, Orientation orientation);
    static void Describe(platform::Fields<StencilTexAndFillAggregate>& f);
};

} // namespace Shoalcore
