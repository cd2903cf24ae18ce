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

// What is done to the edge and the look of a marking.
struct EffectSettings {
    platform::Color color = platform::White; // of the outline
    float outlineSize = 0;                   // widths are shares of the pattern's
    float blurSize = 0;
    float noisePower = 0;
    float transparency = 0;

    friend bool operator==(const EffectSettings&, const EffectSettings&) = default;
    static void Describe(platform::Fields<EffectSettings>& f);
};

// How a marking is drawn into one kind of texture.
struct StencilTexAndFill {
    PatternId stencilTexIdx = DefaultPatternIndex; // its shape
    int sortIdx = -1;     // drawing order among all markings of that kind; -1 until the definition is prepared
    int fillDataIdx = -1; // into the definition's fills; none: the colour
    platform::Color fillColor;
    EffectSettings effectSettings;

    const SourceTextureData* stencilTextureData() const; // none when the pattern is unknown
    static void Describe(platform::Fields<StencilTexAndFill>& f);
};

// A marking on a creature's skin: a pattern within four corners, within a closed curve, or along the rays of a fin.
struct StencilTexAndFillAggregate {
    // It is drawn into those textures that it has a record for.
    std::optional<StencilTexAndFill> colorSTAF, alphaSTAF, bumpSTAF, reflectionSTAF;
    TextureTag tag = TextureTag::Patt;
    Orientation orientation = Orientation::Default;
    float hideProbabilty = 0; // that a creature goes without it

    Bezier fillBezier;                              // the closed curve
    float minBezierOutset = 0, maxBezierOutset = 0; // how far its edge lies off the curve, varying along it
    bool bezierIsBorder = false;                    // a band along the curve in place of its area
    bool connectBezierEndPoints = false;            // the band goes on to its beginning
    float borderRepeatCount = 1;                    // of the variation
    bool isFading = true;                           // the band narrows towards its ends

    std::optional<FinTextureAggregate> finTextureAggregate; // along rays
    // The corners, counter-clockwise; the pattern's (0, 0), (1, 0), (1, 1) and (0, 1) lie there.
    std::array<platform::Vector2, 4> points{};

    // Used for that kind of texture alone, and last in its order.
    static StencilTexAndFillAggregate GetStencilTexAndFillAggregate(TextureDataSimple& tData, FishTextureType texType,
                                                                    TextureTag defaultTexTag);

    bool useFinTexAgg() const { return finTextureAggregate.has_value(); } // goes before the curve
    bool useBezier() const { return !useFinTexAgg() && !fillBezier.IsEmpty(); }
    std::optional<StencilTexAndFill>& GetStencilAndFill(FishTextureType type);
    const std::optional<StencilTexAndFill>& GetStencilAndFill(FishTextureType type) const;

    // Some of the way towards a variant.
    void ApplyPhenotypeChanges(const StencilTexAndFillAggregate& other, float mergeFactor);
    // Onto another species' body. False when it folds over there.
    bool ApplyPointDeformation(const TexDeformGrid& grid);

    platform::Vector3 ApplyOrientation(platform::Vector3 uvw) const { return ApplyOrientation(uvw, orientation); }
    static platform::Vector3 ApplyOrientation(platform::Vector3 uvw, Orientation orientation);
    static void Describe(platform::Fields<StencilTexAndFillAggregate>& f);
};

} // namespace Shoalcore
