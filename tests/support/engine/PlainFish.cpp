/*
 * Builds test species from a few numbers. The body comes first, since many fins, gills and
 * extensions are placed by measuring its outlines; if these change later, the parts stay where
 * they were. x runs from the snout at 0 to the root of the tail at 100, y grows from the back to
 * the belly with 0 on the midline, and z goes sideways. The species stays unprepared until its
 * user, or GrowVeils at its end, prepares it.
 */
#include "support/engine/PlainFish.h"

#include "engine/maths/ShcHelper.h"

namespace Shoalcore {
namespace {

using platform::Vector2, platform::Vector3;

// Returns the point of the body's outline at `x`: on the back or on the belly.
Vector2 OnOutline(const FishData& species, float x, bool back) {
    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(species.bezierSide, x);
    return {x, back ? extent.min : extent.max};
}

// Control points at the thirds make the cubic curve a straight line on which the position grows
// evenly with t.
Bezier Straight(Vector2 from, Vector2 to) {
    return Bezier({from, platform::LerpUnclamped(from, to, 1 / 3.0f), platform::LerpUnclamped(from, to, 2 / 3.0f), to});
}

// Bends towards `middle` without reaching it. Half-way, the curve has about a quarter of each end
// and half of `middle`: x values of 0, 3 and 9 give 3.75.
Bezier3D Curved(Vector3 from, Vector3 middle, Vector3 to) {
    return Bezier3D(
        {from, platform::LerpUnclamped(from, middle, 0.67f), platform::LerpUnclamped(to, middle, 0.67f), to});
}

// The top outline covers one side of the body only, so the y of its first crossing is the distance
// from the midline to the flank. An x beyond the outline has no crossing and gives 0.
float HalfWidth(const FishData& species, float x) {
    const std::vector<Vector2> crossings = species.bezierTop.GetIntersectionsX(x);
    return crossings.empty() ? 0 : crossings.front().y;
}

Bezier Lip() { return Bezier({{0, 0}, {-0.2f, 0.2f}, {-0.4f, 0.6f}, {-0.3f, 1}}); }

} // namespace

std::shared_ptr<FishData> PlainFish(const PlainFishShape& shape) {
    auto species = std::make_shared<FishData>();
    species->Name = shape.name;
    species->xBreedId = shape.xBreedId;
    species->waterType = WaterType::Fresh;

    // Shares of the height, from tail to snout. The largest is 0.5 at x 45, so a height of 24 puts
    // the belly at 12 and, mirrored, the back at -12.
    const std::vector<Vector2> belly{{100, 0.14f}, {88, 0.2f}, {70, 0.36f}, {45, 0.5f},
                                     {22, 0.42f},  {8, 0.25f}, {1.5f, 0.1f}};
    std::vector<Vector2> side;
    for (const Vector2 point : belly) side.push_back({point.x, point.y * shape.height});
    side.push_back({0, 0});
    for (auto point = belly.rbegin(); point != belly.rend(); ++point)
        side.push_back({point->x, -point->y * shape.height});
    species->bezierSide = Bezier::Through(side);

    std::vector<Vector2> top{{100, 0},    {97, 0.12f}, {88, 0.24f},   {65, 0.72f}, {38, 1},
                             {18, 0.84f}, {7, 0.52f},  {1.5f, 0.22f}, {0, 0}};
    for (Vector2& point : top) point.y *= shape.width / 2;
    species->bezierTop = Bezier::Through(top);
    species->bezierDataFront.push_back(
        {Bezier({{0, 0}, {26, 0}, {50, 22}, {50, 50}, {50, 76}, {22, 100}, {0, 100}}), 0});
    species->bellyData.lineBellySource = {{30, shape.height * 0.15f}, {70, shape.height * 0.1f}};
    species->bellyData.growSizeXY_Z = {shape.height * 0.42f, shape.width * 0.55f};
    species->skullEndX = 28;

    species->eyeData.center = {13, -shape.height * 0.1f};
    // The cap keeps eyes small on tall bodies: a height of 24 gives 2.64, while 55 would give 6.05
    // and gets 3.
    species->eyeData.radius = platform::Min(shape.height * 0.11f, 3.0f);
    species->eyeData.eyeBallRadius = species->eyeData.radius * 1.2f;

    BodyMouthData& mouth = species->mouthData.emplace();
    mouth.bezierSideMouth = Straight({0.1f, shape.height * 0.03f}, {7, shape.height * 0.07f});
    mouth.bezierUpperLip = mouth.bezierLowerLip = Lip();
    mouth.maxUpperJawOpenAngle = 8;
    mouth.maxLowerJawOpenAngle = 25;

    TexFill skin;
    skin.name = "skin";
    skin.backgroundColor = {0.6f, 0.65f, 0.7f};
    species->fillPatterns.push_back(skin);
    species->textureData.baseFillIdx = 0;
    return species;
}

std::shared_ptr<FishData> SlimFish() { return PlainFish({14, 9, "SlimFish", "SLF"}); }
std::shared_ptr<FishData> TallFish() { return PlainFish({55, 13, "TallFish", "TLF"}); }

std::shared_ptr<FishData> FlatFish() {
    std::shared_ptr<FishData> species = PlainFish({7, 50, "FlatFish", "FLF"});
    species->useRayStyleAnimation = true;
    species->rayParameters.swimStartX = 20;
    species->rayParameters.wingStartX = 5;
    UseTopMouth(*species);
    AddTopGills(*species);
    return species;
}

// Left pectoral fins have a list of their own. Use the returned reference before adding another
// fin, since a growing list can move its elements.
FinData& AddSoftFin(FishData& species, FinType type) {
    FinData& fin = (type == FinType::PectoralFinL ? species.pectoralFinData : species.finData).emplace_back();
    fin.finType = type;
    fin.bendBezier = Straight({0, -1}, {1, -0.8f});
    fin.maxBackAngle = 40;
    fin.maxFrontAngle = 20;
    fin.textureData.emplace_back().SetType(TextureDataType::DefaultFin);
    // `height` counts away from the body, which is negative in y on the back. For the back fin,
    // with 10, the front corner lies 5 behind and 10 above the front root, the rear corner 6
    // behind and 5 above the rear root.
    const auto around = [&](float from, float to, bool back, float height) {
        const Vector2 front = OnOutline(species, from, back), rear = OnOutline(species, to, back);
        const float up = back ? -height : height;
        return Bezier::Through(std::vector<Vector2>{front, front + Vector2(height * 0.5f, up),
                                                    rear + Vector2(height * 0.6f, up * 0.5f), rear});
    };
    switch (type) {
    case FinType::BackFin: fin.bezier = around(42, 66, true, 10); break;
    case FinType::AnalFin: fin.bezier = around(62, 80, false, 8); break;
    case FinType::PelvicFinL:
        fin.bezier = around(46, 50, false, 8);
        fin.pelvicAngle = 25;
        break;
    case FinType::TailFin: {
        const Vector2 upper = OnOutline(species, 99, true), lower = OnOutline(species, 99, false);
        fin.bezier = Bezier::Through(std::vector<Vector2>{upper, {120, -12}, {113, 0}, {120, 12}, lower});
        break;
    }
    case FinType::PectoralFinL:
        fin.pectoralXPosition = 30;
        fin.bezier = Bezier::Through(std::vector<Vector2>{{0, 58}, {40, 48}, {46, 72}, {0, 72}});
        break;
    default: break;
    }
    // The first and the last fin ray end at the corners of the fin's outline.
    const std::vector<Vector2>& points = fin.bezier.points();
    // Each cubic piece adds three points, so index 3 is the end of the first piece and size - 4
    // the start of the last. For a fin through four points these are the second and the third.
    fin.tOfFirstSpine = fin.bezier.GetClosestTOnBezier(points[3]);
    fin.tOfLastSpine = fin.bezier.GetClosestTOnBezier(points[points.size() - 4]);
    return fin;
}

void AddSoftFins(FishData& species) {
    for (const FinType type :
         {FinType::BackFin, FinType::TailFin, FinType::AnalFin, FinType::PelvicFinL, FinType::PectoralFinL})
        AddSoftFin(species, type);
}

// Replaces earlier side slits and switches off the top ones, so the last call of AddGills or
// AddTopGills decides. Slits start at x 22 and follow every 2.5: the third is at 27.
void AddGills(FishData& species, int lines) {
    species.useGillTopData = false;
    BodyGillData& gills = species.gillData.emplace();
    gills.openGillAngle = 15;
    const float height = species.bezierSide.dimension().y;
    for (int i = 0; i < lines; ++i) {
        GillBezier& gill = gills.gillBeziers.emplace_back();
        const float x = 22 + 2.5f * static_cast<float>(i);
        gill.bezier =
            Bezier({{x, -height * 0.15f}, {x + 3, -height * 0.08f}, {x + 3, height * 0.14f}, {x - 1, height * 0.22f}});
        gill.canOpen = true;
    }
}

void AddTopGills(FishData& species, int lines) {
    species.useGillTopData = true;
    BodyGillTopData& gills = species.gillTopData.emplace();
    // Half of the body's width, as the outline has one side only: about 25 for a FlatFish, whose
    // slits then run from 6.25 to 10 off the midline.
    const float width = species.bezierTop.dimension().y;
    for (int i = 0; i < lines; ++i) {
        const float x = 24 + 3 * static_cast<float>(i);
        gills.topBeziers.push_back(Bezier(
            {{x, width * 0.25f}, {x + 1.5f, width * 0.3f}, {x + 1.5f, width * 0.36f}, {x + 0.6f, width * 0.4f}}));
    }
}

// Call it after the fins are added, as it changes only those in `finData`; pectoral fins stay
// short. A second call would lengthen the fins again.
void GrowVeils(FishData& species) {
    for (FinData& fin : species.finData) {
        std::vector<Vector2> points = fin.bezier.points();
        const Vector2 front = points.front(), rear = points.back();
        for (size_t i = 1; i + 1 < points.size(); ++i) {
            const Vector2 root =
                platform::Lerp(front, rear, static_cast<float>(i) / static_cast<float>(points.size() - 1));
            // Moves the point away from its own place on the line between the fin's ends. The ends
            // stay, so the fin remains attached. A point 10 above that line gets to 28, or to 15
            // on a tail.
            points[i] = root + (points[i] - root) * (fin.isTailFin() ? 1.5f : 2.8f);
        }
        fin.bezier = Bezier(std::move(points));
        fin.stiffnessOfFirstSpine = fin.stiffnessOfLastSpine = 0.3f;
        for (TextureData& picture : fin.textureData) // drop markings that are drawn for the old, shorter fin only
            std::erase_if(picture.spriteAggregate, [](const auto& marking) { return !marking.useFinTexAgg(); });
    }
    species.PrepareAfterLoad();
}

void UseTopMouth(FishData& species) {
    species.useMouthTopData = true;
    BodyMouthTopData& mouth = species.mouthTopData.emplace();
    const float corner = HalfWidth(species, 11) * 0.25f;
    mouth.bezierTopMouth = Bezier({{11, 0}, {11, corner * 0.4f}, {11.4f, corner * 0.8f}, {12, corner}});
    mouth.bezierUpperLip = mouth.bezierLowerLip = Lip();
    mouth.maxLowerJawOpenDistance = mouth.maxUpperJawOpenDistance = 1;
}

void AddTeeth(FishData& species) {
    ToothData tooth;
    tooth.toothNormalStart = tooth.toothNormalEnd = {0, 1, 0};
    species.upperToothData = {tooth};
    tooth.toothNormalStart = tooth.toothNormalEnd = {0, -1, 0};
    species.lowerToothData = {tooth};
}

BodyExtensionData& AddExtension(FishData& species, BodyExtensionType type) {
    BodyExtensionData& extension = species.extensionData.emplace_back();
    extension.type = type;
    const float height = species.bezierSide.dimension().y;
    // By default a thin leaf, as wide as the path is long.
    float width = 10, thickness = 1.5f;
    // The factor 0.9 puts the point a little inside the flank, so that a root there starts within
    // the body: a half-width of 6.5 gives a z of -5.85.
    const auto side = [&](float x, float share) { return Vector3(x, share * height, -HalfWidth(species, x) * 0.9f); };
    switch (type) {
    case BodyExtensionType::BackFin: {
        extension.constraint = BodyExtensionConstraint::Vertical;
        const Vector3 root(OnOutline(species, 45, true));
        extension.extrusionPath = ExtrusionPath(Curved(root, root + Vector3(3, -6, 0), root + Vector3(9, -12, 0)));
        break;
    }
    case BodyExtensionType::AnalFin: {
        extension.constraint = BodyExtensionConstraint::Vertical;
        const Vector3 root(OnOutline(species, 72, false));
        extension.extrusionPath = ExtrusionPath(Curved(root, root + Vector3(2, 4, 0), root + Vector3(6, 8, 0)));
        break;
    }
    case BodyExtensionType::TailFinVert:
        extension.constraint = BodyExtensionConstraint::Vertical;
        width = 12;
        extension.extrusionPath = ExtrusionPath(
            Bezier3D({{116, 15, 0}, {106, 8, 0}, {100, 4, 0}, {100, 0, 0}, {100, -4, 0}, {106, -8, 0}, {116, -15, 0}}));
        break;
    case BodyExtensionType::TailFinHorz:
        width = 16;
        extension.extrusionPath = ExtrusionPath(Curved({98, 0, 0}, {103, 0, -8}, {112, 0, -18}));
        break;
    case BodyExtensionType::Hammerhead:
        extension.extrusionPath =
            ExtrusionPath(Curved(side(7, -0.02f), {7, -0.02f * height, -9}, {7, -0.02f * height, -15}));
        thickness = 3;
        width = 8;
        break;
    case BodyExtensionType::Horn:
        extension.extrusionPath = ExtrusionPath(
            Curved({9, -0.24f * height, -0.6f}, {5, -0.4f * height, -0.6f}, {-2, -0.45f * height, -0.6f}));
        thickness = width = 3;
        break;
    case BodyExtensionType::Antenna:
        extension.extrusionPath = ExtrusionPath(Curved(side(5, 0.12f), side(1, 0.3f), {-8, 0.4f * height, -10}));
        thickness = width = 1;
        break;
    default: // side fins
        extension.extrusionPath =
            ExtrusionPath(Curved(side(32, 0.1f), {36, 0.14f * height, -12}, {44, 0.2f * height, -20}));
        break;
    }
    const float half = width / 2, thick = thickness / 2;
    // A closed outline of two curves. Each reaches three quarters of its inner points' height, so
    // a thickness of 1.5 gives 0.56 on each side of the middle.
    extension.extrusionShape =
        Bezier({{-half, 0}, {-half, -thick}, {half, -thick}, {half, 0}, {half, thick}, {-half, thick}, {-half, 0}});
    // The extension's width along its path. Most taper to the end, tails to both ends; hammerheads keep their width.
    const auto along = [type](float sign) {
        // x is the scale and y the place on the path, from 0 to 100 or, with a `sign` of -1, to
        // -100. The last curve below falls from 100 to 8 and still has about 77 half-way.
        if (type == BodyExtensionType::TailFinVert)
            return Bezier({{8, 0}, {110, sign * 33}, {110, sign * 66}, {8, sign * 100}});
        if (type == BodyExtensionType::Hammerhead)
            return Bezier({{100, 0}, {100, sign * 33}, {100, sign * 66}, {80, sign * 100}});
        return Bezier({{100, 0}, {100, sign * 33}, {70, sign * 66}, {8, sign * 100}});
    };
    extension.shapeScaleXLeft = extension.shapeScaleXRight = along(1);
    extension.shapeScaleY = along(-1);
    return extension;
}

} // namespace Shoalcore
