/*
 * Draws species as line drawings from the curves in their records, and shows crossbreeds as
 * finished fish between their parents. For the drawings, `BuildSpeciesSheet` gives each species
 * three `Sheet` origins, and the side, top and front functions draw around them without knowing
 * where they are. `Sheet` alone turns the records' downward y into the world's upward one, so the
 * drawing functions pass coordinates on as authored. The crossbreeds instead go from `Merge`
 * through `StillFish` into the world.
 */
#include "engine/base/CatalogueRecord.h"
#include "engine/maths/OutlineMesh.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "engine/species/crossbreeding/MixData.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/StillFish.h"

#include <string>
#include <utility>
#include <vector>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Draws curves around the point `at`. As in the species' records, their y is downwards.
class Sheet {
public:
    explicit Sheet(Vector2 at) : at_(at) {}

    // Makes a ribbon of even width along the curve, as both outsets are equal. Empty curves are
    // skipped, so callers need not check whether a species has them. The points stay relative to
    // the sheet, and only the object's position moves them to `at_`.
    void Line(const Bezier& curve, Color color, float width = 0.5f, bool closed = false) const {
        if (curve.IsEmpty()) return;
        const OutlineStyle style{.isBorder = true, .connectEnds = closed, .minOutset = width, .maxOutset = width};
        const TextureMesh line = MakeOutlineMesh(curve.Copy({}, {1, -1}), style);
        const Ref<Mesh> mesh = New<Mesh>();
        mesh->SetPositions(line.positions);
        // Each triangle is added again with its last two corners swapped, (0, 1, 2) as (0, 2, 1),
        // which faces the other way. The loop reads `line.triangles` and not `both`, which grows
        // meanwhile.
        std::vector<int> both = line.triangles; // seen from either side
        for (size_t i = 0; i < line.triangles.size(); i += 3)
            both.insert(both.end(), {line.triangles[i], line.triangles[i + 2], line.triangles[i + 1]});
        mesh->SetTriangles(both);
        Put("Line", mesh, Paint(color, "Unlit"), {at_.x, at_.y, 0});
    }
    void Line(Vector2 from, Vector2 to, Color color) const {
        // A straight line as one cubic piece: the two control points lie on the line at 0.3 and
        // 0.7 of its length.
        Line(Bezier({from, LerpUnclamped(from, to, 0.3f), LerpUnclamped(from, to, 0.7f), to}), color);
    }
    void Circle(Vector2 center, float radius, Color color) const {
        std::vector<Vector2> anchors;
        // Steps of 30 degrees. The thirteenth anchor falls on the first one again and closes the
        // circle.
        for (int i = 0; i <= 12; ++i) {
            const float angle = static_cast<float>(i) * Pi / 6;
            anchors.push_back(center + Vector2(std::cos(angle), std::sin(angle)) * radius);
        }
        Line(Bezier::Through(anchors), color);
    }

private:
    Vector2 at_;
};

constexpr Color body{0.1f, 0.12f, 0.16f}, fins{0.72f, 0.3f, 0.2f}, gills{0.1f, 0.55f, 0.3f}, mouths{0.8f, 0.1f, 0.1f},
    eyes{0.1f, 0.35f, 0.8f}, paths{0.55f, 0.15f, 0.6f};

// Flattens a path in space by dropping one coordinate. Doing this to the control points is enough,
// since the curve through the flattened points is the flattened curve.
Bezier Seen(const Bezier3D& path, bool fromAbove) {
    std::vector<Vector2> points;
    for (const Vector3 point : path.points()) points.push_back({point.x, fromAbove ? point.z : point.y});
    return Bezier(std::move(points));
}

void DrawSide(const FishData& species, const Sheet& sheet) {
    const Bezier& side = species.bezierSide;
    sheet.Line(side, body, 0.7f);
    // The outline is an open curve, so a straight line joins its end to its start.
    sheet.Line(side.lastPoint(), side.firstPoint(), body);
    for (const FinData& fin : species.finData) sheet.Line(fin.bezier, fins);
    for (const FinData& fin : species.pectoralFinData) { // given in percent of the body's height at this place
        const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(side, fin.pectoralXPosition);
        const float unit = (extent.max - extent.min) / 100;
        // One factor for both axes keeps the fin's shape. If the body reaches from -20 to 20 at
        // this place, the unit is 0.4 and a fin point with y = 50 lands at -20 + 20 = 0, halfway
        // down.
        sheet.Line(fin.bezier.Copy({fin.pectoralXPosition, extent.min}, {unit, unit}), fins);
    }
    sheet.Circle(species.eyeData.center, species.eyeData.radius, eyes);
    if (species.mouthData) {
        sheet.Line(species.mouthData->bezierSideMouth, mouths);
        for (const LineSegment& jaw : {species.mouthData->lineUpperMouth, species.mouthData->lineLowerMouth})
            sheet.Line(jaw.pointA, jaw.pointB, Lerp(mouths, White, 0.5f));
    }
    // Mouth and gills are optional in a record, so each is tested before it is drawn.
    if (species.gillData)
        for (const GillBezier& gill : species.gillData->gillBeziers) sheet.Line(gill.bezier, gills);
    for (const BodyExtensionData& extension : species.extensionData) {
        sheet.Line(Seen(extension.leftPathBorder.bezier, false), paths, 0.3f);
        sheet.Line(Seen(extension.rightPathBorder.bezier, false), paths, 0.3f);
    }
}

void DrawTop(const FishData& species, const Sheet& sheet) {
    // The record holds only one half of the outline from above. The factor -1 mirrors it to the
    // other side.
    for (const float half : {1.0f, -1.0f}) sheet.Line(species.bezierTop.Copy({}, {1, half}), body, 0.7f);
    if (species.mouthTopData) {
        sheet.Line(species.mouthTopData->bezierTopMouth, mouths);
        sheet.Line(species.mouthTopData->bezierUpperMouth, Lerp(mouths, White, 0.5f));
        sheet.Line(species.mouthTopData->bezierLowerMouth, Lerp(mouths, White, 0.5f));
    }
    if (species.gillTopData)
        for (const Bezier& gill : species.gillTopData->topBeziers) sheet.Line(gill, gills);
    for (const BodyExtensionData& extension : species.extensionData) {
        sheet.Line(Seen(extension.leftPathBorder.bezier, true), paths, 0.3f);
        sheet.Line(Seen(extension.rightPathBorder.bezier, true), paths, 0.3f);
    }
}

// Draws the cross-section where the body is highest.
void DrawFront(const FishData& species, const Sheet& sheet) {
    // With y downwards, the smallest y is the highest point of the back.
    const float x = species.bezierSide.minYPosition().x;
    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(species.bezierSide, x);
    // Scales the section to the body. If the outline from above reaches 10, the factor is 0.2 and
    // a section point at x = 50 lies 10 from the middle. In height, 0 to 100 spans the body from
    // back to belly at this place.
    const float halfWidth = species.bezierTop.maxYPosition().y / 50, unit = (extent.max - extent.min) / 100;
    // Only the first section is drawn, and the list must not be empty.
    const Bezier& section = species.bezierDataFront.front().bezier;
    for (const float half : {halfWidth, -halfWidth})
        sheet.Line(section.Copy({0, extent.min}, {half, unit}), body, 0.7f);
}

void BuildSpeciesSheet() {
    Look({118, 0, -100}, {118, 0, 0}, {0.95f, 0.95f, 0.92f, 1}).SetOrthographic(true);
    const std::vector<FishData*> all = OnlyChosen(CatalogueOf<FishData>());
    // Two species to a row, rounded up: five species need three rows.
    const int rows = (static_cast<int>(all.size()) + 1) / 2;
    // Each row takes 120, hence 60 per row for half the height. At 1300 by 1000 pixels, the
    // minimum of 170 shows x from about -103 to 339, which holds both columns with their sections.
    Camera::Main()->SetHalfHeight(Max(170.0f, static_cast<float>(rows) * 60));
    for (size_t i = 0; i < all.size(); ++i) {
        FishData& species = *all[i];
        species.PrepareAfterLoad();
        // With six species, the fourth (i = 3) is at x = 140 and y = 180 - 45 - 120 = 15. Its view
        // from above hangs 50 below that point, its section stands 150 to the right.
        const Vector2 at(i % 2 == 0 ? -70 : 140, static_cast<float>(rows) * 60 - 45 - static_cast<float>(i / 2) * 120);
        DrawSide(species, Sheet(at));
        DrawTop(species, Sheet(at + Vector2(0, -50)));
        DrawFront(species, Sheet(at + Vector2(150, 0)));
    }
}

// Each row has two parents at its ends, and all variants of their crossbreed in between. `ChosenKinds` are taken in
// pairs.
void BuildCrossbreeds() {
    Content& files = World::Now().Content();
    std::vector<std::pair<std::string, std::string>> pairs{{"BristlenoseCatfish", "WhiteCloudMinnow"},
                                                           {"BluespineUnicornfish", "ScallopedHammerhead"},
                                                           {"BluespottedStingray", "BluespineUnicornfish"}};
    // A single chosen kind makes no pair and leaves the three pairs above in place. Of an odd
    // number the last is dropped: five names give two pairs.
    if (const std::vector<std::string>& chosen = ChosenKinds().Names; chosen.size() > 1) {
        pairs.clear();
        for (size_t i = 0; i + 1 < chosen.size(); i += 2) pairs.emplace_back(chosen[i], chosen[i + 1]);
    }
    constexpr int InARow = 7;
    Look({0, 0, -100}, {}, {0.16f, 0.32f, 0.38f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(32);
    Sun({50, 30, 0}, 1.6f);
    float y = 26;
    for (const auto& [nameA, nameB] : pairs) {
        // Both names are dereferenced at once, so each must be a species in the content.
        FishData &a = *files.Find<FishData>(nameA), &b = *files.Find<FishData>(nameB);
        int place = 0;
        const auto show = [&](FishData& fish) {
            const Vector3 at(static_cast<float>(place % InARow) * 15 - 47, y - static_cast<float>(place / InARow) * 10,
                             0);
            tests::StillFish(fish, fish.realSizeInCm)
                .Put(at, FromEuler(-20, -15, 0))
                .Transform()
                .SetLocalScale(One * (11 / fish.realSizeInCm));
            ++place;
        };
        show(a);
        // Each seed below the count stands for one variant. It also ends the name, so that the
        // variants of a pair are told apart.
        for (int seed = 0; seed < MixData::VariantCount(a, b); ++seed) {
            MixData mix(seed, true, a, b);
            show(*Merge(a, b, mix, a.Name + b.Name + std::to_string(seed)));
        }
        show(b);
        // Room for two lines, that is 14 fish or 12 variants with their parents. A third line
        // would be at y - 20, on top of the next pair.
        y -= 20.5f;
    }
}

} // namespace

std::span<const TestScene> SpeciesScenes() {
    // Static, so that the span stays valid after the call.
    static const TestScene all[] = {
        {"SpeciesSheet",
         "Each species as it is authored, from the side, from above and from the front: known by its outline",
         BuildSpeciesSheet, 1, 1300, 1000, false},
        {"Crossbreeds",
         "Each row: two species at its ends and all their crossbreeds between, each a fish that might exist",
         BuildCrossbreeds, 1, 1700, 1030, false},
    };
    return all;
}

} // namespace scenes
