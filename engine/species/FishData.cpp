/*
 * Turns the stored description of a species into one that is ready for use, and answers questions
 * about its shape. PrepareAfterLoad repairs the data, collects pointers to the parts, measures the
 * body, lays out the texture atlas and shapes the fins. Many later queries rely on what it leaves
 * behind, such as the collected fins and the overlay rectangle. Body coordinates are in percent of
 * the length, with x from 0 to 100; bezierSide holds the full height and bezierTop only half the
 * width.
 */
#include "engine/species/FishData.h"

#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/SeededRandom.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/AtlasLayout.h"

#include <array>
#include <cmath>

namespace Shoalcore {
namespace {

using platform::Vector2, platform::Vector3;

// The fills that all species share. Their indices begin at baseFillIdxWhite (10000).
const std::array<TexFill, 14>& BasePatterns() {
    // Built once, at the first call, and never changed after that, so GetFillPattern can hand out
    // pointers into it.
    static const std::array<TexFill, 14> patterns = [] {
        std::array<TexFill, 14> list;
        // The position in the list is the index that species refer to, counted from
        // baseFillIdxWhite: "_grey45" is 10012. New fills therefore belong at the end, and the
        // array size has to grow with them, since `next` isn't checked against it.
        size_t next = 0;
        const auto add = [&](const char* name, platform::Color background, platform::Color texture) {
            TexFill& fill = list[next++];
            fill.name = name;
            fill.backgroundColor = background;
            fill.textureColor = texture;
            fill.size = {1, 1};
            fill.texIdx = {-1};
        };
        const auto addGrey = [&](const char* name, float grey) { add(name, {grey, grey, grey}, {grey, grey, grey}); };
        addGrey("_white", 1);
        addGrey("_black", 0);
        add("_nullBump", {0.5f, 0.5f, 1}, platform::Black);
        addGrey("_grey10", 0.1f);
        addGrey("_grey20", 0.2f);
        addGrey("_grey30", 0.3f);
        addGrey("_grey40", 0.4f);
        addGrey("_grey50", 0.5f);
        addGrey("_grey60", 0.6f);
        addGrey("_grey70", 0.7f);
        addGrey("_grey80", 0.8f);
        addGrey("_grey90", 0.9f);
        addGrey("_grey45", 0.45f);
        addGrey("_grey55", 0.55f);
        return list;
    }();
    return patterns;
}

// A bounding box that is empty at first and grows with each Add.
struct Extremes {
    // The limits start the wrong way round, so that the first Add replaces both. Until then `low`
    // is greater than `high`, and the size is meaningless.
    Vector3 low{std::numeric_limits<float>::max(), std::numeric_limits<float>::max(),
                std::numeric_limits<float>::max()};
    Vector3 high = -low;

    // `from` must be the lower corner and `to` the upper one on each axis; they aren't sorted
    // here.
    void Add(Vector3 from, Vector3 to) {
        low = platform::Min(low, from);
        high = platform::Max(high, to);
    }
};

} // namespace

FishData::FishData() = default;
FishData::~FishData() = default;

// The order matters: the repair creates the mouth and gill data and collects the fins, which the
// atlas layout and the loop over combinedFinData_ need. FishConstructor gets the species only once
// it is repaired and measured. Further calls return at once.
void FishData::PrepareAfterLoad() {
    if (isLoaded_) return;
    ValidateAndRepairData();
    for (std::vector<FinData>* fins : {&finData, &pectoralFinData})
        for (FinData& fin : *fins) fin.PrepareAfterLoad();
    CalcBodyCircumference();
    RefreshCalculatedProperties();
    // Kept for GetOverlayUv. It isn't updated if the body, its extensions or its fins change
    // later.
    overlay_ = SideViewExtent();
    CreateTextureUVRects(*this);
    const FishConstructor constructor(*this);
    for (FinData* fin : combinedFinData_) fin->Shape(constructor, *this);
    eyeData.InitForEyeBonePos(*this, constructor);
    isLoaded_ = true;
}

void FishData::ValidateAndRepairData() {
    textureData.SetType(TextureDataType::FishBody);
    innerMouthTextureData.SetType(TextureDataType::InnerMouth);
    innerGillTextureData.SetType(TextureDataType::InnerGill);

    // Species that don't swim like a ray get fixed values here, whatever was stored: no outline,
    // and a swimming movement that begins where the skull ends.
    if (!useRayStyleAnimation) {
        rayParameters.bezierNoWingAnim = {};
        rayParameters.swimStartX = skullEndX;
        rayParameters.wingStartX = 0;
    } else if (rayParameters.bezierNoWingAnim.IsEmpty()) {
        // A missing outline becomes a straight line along the body's axis. If the swimming
        // movement begins at 60, the points lie at x = 0, 19.8, 39.6 and 60.
        const float end = rayParameters.swimStartX;
        rayParameters.bezierNoWingAnim = Bezier({{0, 0}, {0.33f * end, 0}, {0.66f * end, 0}, {end, 0}});
    }

    for (BodyExtensionData& extension : extensionData) extension.ValidateAndRepairData(*this);
    for (std::vector<ToothData>* teeth : {&upperToothData, &lowerToothData}) {
        if (teeth->empty()) continue;
        // Only the first tooth of each row is limited.
        float& offset = teeth->front().toothRootOffsetInOut;
        offset = platform::Clamp(offset, 0.01f, 0.9f);
    }
    // Afterwards exactly one of the two kinds of mouth exists, the one that useMouthTopData
    // selects. mouth() and mouthUvRect() depend on this, as they access it without a check. The
    // same holds for the gills below.
    if (useMouthTopData) {
        mouthData.reset();
        if (!mouthTopData) mouthTopData.emplace();
    } else {
        mouthTopData.reset();
        if (!mouthData) mouthData.emplace();
    }
    if (useGillTopData) {
        gillData.reset();
        if (!gillTopData) gillTopData.emplace();
    } else {
        gillTopData.reset();
        if (!gillData) gillData.emplace();
    }
    mouth().ValidateAndRepairData(*this);
    gills().ValidateAndRepairData(*this);
    eyeData.ValidateAndRepairData(*this);
    // Has to follow the creation of the gill data, because useGillData decides whether the inner
    // gill texture is listed, and to precede the loop below, which runs over that list.
    CollectParts();
    for (TextureData* data : allTextureDatas_) data->ValidateAndRepairData();
}

// Gathers pointers into the vectors of fins and extensions. Adding or removing an element there
// can leave them dangling, so this must run again after such a change. It starts from scratch each
// time and can be repeated.
void FishData::CollectParts() {
    combinedFinData_.clear();
    for (std::vector<FinData>* fins : {&finData, &pectoralFinData})
        for (FinData& fin : *fins) combinedFinData_.push_back(&fin);

    hammerheadExtension_ = nullptr;
    // If there are several hammerhead extensions, the first one counts.
    for (BodyExtensionData& extension : extensionData)
        if (extension.type == BodyExtensionType::Hammerhead && !hammerheadExtension_) hammerheadExtension_ = &extension;

    allTextureDatas_ = {&textureData, &eyeData.textureData, &innerMouthTextureData};
    if (useGillData()) allTextureDatas_.push_back(&innerGillTextureData);
    // A fin's texture is listed only if the fin has exactly one; for extensions the limit is two,
    // and with more than that none of them is listed.
    for (FinData* fin : combinedFinData_)
        if (fin->textureData.size() == 1) allTextureDatas_.push_back(&fin->textureData.front());
    for (BodyExtensionData& extension : extensionData)
        if (extension.textureData.size() <= 2)
            for (TextureData& data : extension.textureData) allTextureDatas_.push_back(&data);
}

void FishData::RefreshCalculatedProperties() {
    if (mouthTopData) mouthTopData->RefreshAuxiliaryData(*this);
    if (mouthData) mouthData->RefreshAuxiliaryData(*this);
}

// Measures around the body: once around its cross-section, and once along its length. In the view
// from above the second measure is simply the length, 100.
void FishData::CalcBodyCircumference() {
    const float halfWidth = bezierTop.dimension().y;
    maxBodyCircumference_ = ShcHelper::ApproxCircumference(halfWidth, bezierSide.dimension().y);
    maxBodyLengthCircumference_ = useTopTextureProjection() ? 100 : ShcHelper::ApproxCircumference(halfWidth, 100);
    maxBodyLengthCircumferencePlusVertTail_ = maxBodyLengthCircumference_;
    for (BodyExtensionData& extension : extensionData) {
        if (extension.type != BodyExtensionType::TailFinVert) continue;
        // The border read below is calculated by this call, so it has to come first.
        extension.RefreshPathBorders();
        // Adds how far the tail fin extends the body, plus a fixed offset: a border that ends at
        // 120 and a path that starts at 95 add 25. Only the first vertical tail fin is counted.
        maxBodyLengthCircumferencePlusVertTail_ += extension.rightPathBorder.bezier.maxPosition().x -
                                                   extension.extrusionPath.bezier.minPosition().x +
                                                   BodyExtensionData::tailfinOffsetXInTextureView;
        break;
    }
}

// `finTypes` is a bit mask, and a fin matches if it shares at least one bit with it; a mask of 0
// finds nothing. The fins come from combinedFinData_, so the result is empty before CollectParts
// has run, and pectoral fins come last.
std::vector<FinData*> FishData::GetFinDataWithType(int finTypes) const {
    std::vector<FinData*> found;
    for (FinData* fin : combinedFinData_)
        if ((static_cast<int>(fin->finType) & finTypes) > 0) found.push_back(fin);
    return found;
}

std::vector<BodyExtensionData*> FishData::GetBodyExtensionDatasWithType(BodyExtensionType type) {
    std::vector<BodyExtensionData*> found;
    for (BodyExtensionData& extension : extensionData)
        if (extension.type == type) found.push_back(&extension);
    return found;
}

// The selected data must exist, which ValidateAndRepairData ensures. After a change of
// useMouthTopData it has to run again before this is called.
BodyEnhancementData& FishData::mouth() {
    if (useMouthTopData) return *mouthTopData;
    return *mouthData;
}

BodyGills& FishData::gills() {
    if (useGillTopData) return *gillTopData;
    return *gillData;
}

// Unlike gills(), this may be called before the repair: absent gill data gives false.
bool FishData::useGillData() const {
    return useGillTopData ? gillTopData && gillTopData->useGillData() : gillData && gillData->useGillData();
}

std::optional<TextureUVRect>& FishData::mouthUvRect() {
    return useMouthTopData ? mouthTopData->uvRect : mouthData->uvRect;
}

std::optional<TextureUVRect>& FishData::gillUvRect() { return useGillTopData ? gillTopData->uvRect : gillData->uvRect; }

// Swimming like a ray takes precedence, even if the species has a horizontal tail fin.
bool FishData::useWhaleStyleAnimation() const {
    if (useRayStyleAnimation) return false;
    for (const BodyExtensionData& extension : extensionData)
        if (extension.type == BodyExtensionType::TailFinHorz) return true;
    return false;
}

// Small indices mean the species' own fills, those from baseFillIdxWhite on the shared ones: 10003
// is place 3, "_grey10". Anything else gives null, so callers have to check. A pointer to an own
// fill is valid only until fillPatterns changes.
const TexFill* FishData::GetFillPattern(int idx) const {
    if (idx >= 0 && idx < fillPatternCount()) return &fillPatterns[static_cast<size_t>(idx)];
    const std::array<TexFill, 14>& shared = BasePatterns();
    // Subtracting in 64 bits keeps a very low index from overflowing.
    const int64_t place = int64_t{idx} - baseFillIdxWhite;
    return place >= 0 && place < static_cast<int64_t>(shared.size()) ? &shared[static_cast<size_t>(place)] : nullptr;
}

// Works on a copy, so the species keeps its stored fills. All fills draw from the same generator
// in turn, so their order affects the result for a given seed.
std::vector<TexFill> FishData::PrepareFillPatternsForRendering(SeededRandom& random) const {
    std::vector<TexFill> prepared = fillPatterns;
    for (TexFill& fill : prepared) fill.PrepareForRendering(random);
    return prepared;
}

// True for flat creatures whose height is less than half their width: a height of 20 with a half
// width of 35 is painted from above.
bool FishData::useTopTextureProjection() const { return bezierSide.dimension().y < bezierTop.dimension().y; }

// Takes a third of the box around the body. At 10 cm, a height of 40 and a half width of 10 give 4
// cm and 2 cm, so 4 * 10 * 2 * 0.33 = 26.4 cm³, or about as many grams at the density of water.
float FishData::GetApproxMass(float lengthInCm) const {
    const float height = bezierSide.dimension().y * 0.01f * lengthInCm;
    // 0.02 rather than 0.01, because bezierTop only holds half the width.
    const float width = bezierTop.dimension().y * 0.02f * lengthInCm;
    return height * lengthInCm * width * 0.33f;
}

float FishData::SpineYPosition() const {
    const ShcHelper::Extent neck = ShcHelper::GetMinMaxY(bezierSide, skullEndX),
                            tail = ShcHelper::GetMinMaxY(bezierSide, 99.9f);
    // The spine must fit through both neck and tail, so only the heights they share count. With
    // −20 to 20 and −8 to 4 these are −8 to 4; a quarter of the way up is −5, returned as 5
    // because the sign of y is flipped.
    const float low = platform::Max(neck.min, tail.min), high = platform::Min(neck.max, tail.max);
    return -(low + 0.25f * (high - low));
}

platform::Box FishData::GetRendererBounds(float scale, Vector3 offset) const {
    const Vector2 low = bezierSide.minPosition(), high = bezierSide.maxPosition();
    Extremes body;
    // Only one half of the body is entered, from −z to 0. The box below makes up for this by
    // doubling size.z and centring on z = 0.
    body.Add({0, low.y, -bezierTop.dimension().y}, {100, high.y, 0});
    for (const BodyExtensionData& extension : extensionData)
        body.Add(extension.extrusionPath.bezier.minPosition(), extension.extrusionPath.bezier.maxPosition());

    // The box is at least 1.5 times as high and wide as it is long, since the body bends.
    const Vector3 size = (body.high - body.low) * scale;
    const auto center = [&](const Extremes& found) {
        // The offset is in unscaled units, so it is added before scaling. The sign of y is flipped
        // here as in SpineYPosition.
        return Vector3((offset.x + (found.low.x + found.high.x) / 2) * scale, -(found.low.y + found.high.y) / 2 * scale,
                       0);
    };
    // The box is given by its centre and half its size. A body 10 long, 3 high and 1 wide on each
    // side gets half sizes of 5, 7.5 and 7.5.
    platform::Box box{
        center(body),
        {size.x / 2, platform::Max(size.y, 1.5f * size.x) / 2, platform::Max(2 * size.z, 1.5f * size.x) / 2}};
    if (!hasSoftFins()) return box;

    Extremes fins;
    for (const FinData& fin : finData) {
        // Each fin gets a margin of 15 percent on all sides, and sideways it may reach as far as
        // its longer side: a fin of 20 by 10 gets margins of 3 and 1.5 and a depth of 20.
        const Vector2 margin = fin.bezier.dimension() * 0.15f;
        const Vector2 from = fin.bezier.minPosition() - margin, to = fin.bezier.maxPosition() + margin;
        const float deepest = platform::Max(fin.bezier.dimension().x, fin.bezier.dimension().y);
        fins.Add({from.x, from.y, -deepest}, {to.x, to.y, 0});
    }
    // Pectoral fins are measured in percent of the body's height, not its length. At a height of
    // 40, a fin 50 long reaches 20 both forwards and backwards from where it is attached.
    const float height = bezierSide.dimension().y * 0.01f;
    for (const FinData& fin : pectoralFinData) {
        const float reach = height * fin.bezier.dimension().x;
        fins.Add({platform::Min(fin.pectoralXPosition - reach, 0.0f), height * fin.bezier.minPosition().y,
                  -height * fin.bezier.maxPosition().x},
                 {fin.pectoralXPosition + reach, height * fin.bezier.maxPosition().y, 0});
    }
    const Vector3 finSize = (fins.high - fins.low) * scale;
    // finSize.z covers one side only, so half the box is 1.1 times that depth: 20 gives 22, which
    // leaves a tenth to spare on both sides.
    box.Grow(platform::Box{center(fins), {finSize.x / 2, finSize.y / 2, 2.2f * finSize.z / 2}});
    return box;
}

// Starts with the body itself, 0 to 100 in x, and widens the rectangle by extensions and fins.
// Seen from above, z takes the place of y. Pectoral fins are left out.
platform::Rect FishData::SideViewExtent() const {
    const bool fromAbove = useTopTextureProjection();
    const float halfWidth = bezierTop.maxPosition().y;
    Vector2 low{0, fromAbove ? -halfWidth : bezierSide.minPosition().y},
        high{100, fromAbove ? halfWidth : bezierSide.maxPosition().y};
    const auto add = [&](Vector3 from, Vector3 to) {
        low = platform::Min(low, fromAbove ? Vector2(from.x, -std::fabs(from.z)) : from.XY());
        high = platform::Max(high, fromAbove ? Vector2(to.x, std::fabs(from.z)) : to.XY());
    };
    for (const BodyExtensionData& extension : extensionData)
        add(extension.extrusionPath.bezier.minPosition(), extension.extrusionPath.bezier.maxPosition());
    for (const FinData& fin : finData) add(Vector3(fin.bezier.minPosition()), Vector3(fin.bezier.maxPosition()));
    return {low, high - low};
}

platform::Rect FishData::GetRectForThumb() const {
    const platform::Rect extent = SideViewExtent();
    if (useTopTextureProjection()) return extent;
    // Flips the rectangle vertically and moves it so that the spine lies at 0. With y from −20 to
    // 30 and a spine at 5, the flipped range is −30 to 20, and the result starts at −35.
    return {extent.x, -(extent.y + extent.height) - SpineYPosition(), extent.width, extent.height};
}

// Needs the rectangle that PrepareAfterLoad stores. With x = 0 and a width of 120, a vertex at x =
// 30 gets u = 0.25. In the side view v is reversed, so the lowest y gives 1.
Vector2 FishData::GetOverlayUv(Vector3 vertex) const {
    const float u = (vertex.x - overlay_.x) / overlay_.width;
    if (useTopTextureProjection()) return {u, (vertex.z - overlay_.y) / overlay_.height};
    return {u, 1 - (vertex.y - overlay_.y) / overlay_.height};
}

Vector2 FishData::GetOverlayUv(Vector3 vertex, float scale, Vector3 offset) const {
    // Undoes the placement, in which the offset is added first and the scale applied afterwards: 6
    // at a scale of 0.1 and an offset of 10 becomes 50. The scale must not be 0.
    return GetOverlayUv(vertex / scale - offset);
}

std::shared_ptr<FishData> HoldSpecies(FishData& species) {
    // The result shares ownership with the existing owner but points to the species, so it keeps
    // the species alive.
    if (std::shared_ptr<kt7::Shared> owner = species.weak_from_this().lock()) return {owner, &species};
    // Nobody shares ownership of this species, so the pointer owns nothing and never deletes it;
    // the caller has to make sure that the species outlives it.
    return {std::shared_ptr<void>(), &species};
}

// Lists only what is stored. Calculated members such as combinedFinData_ and overlay_ are absent,
// since PrepareAfterLoad derives them again.
void FishData::Describe(platform::Fields<FishData>& f) {
    f.Base<CatalogueRecord>();
    f("xBreedId", &FishData::xBreedId);
    f("fishClass", &FishData::fishClass);
    f("waterType", &FishData::waterType);
    f("ecoData", &FishData::ecoData);
    f("location", &FishData::location);
    f("locationDetail", &FishData::locationDetail);
    f("realSizeInCm", &FishData::realSizeInCm).AtLeast(0.1);
    f("nameScience", &FishData::nameScience);
    f("nameEnglish", &FishData::nameEnglish);
    f("linkFishbaseId", &FishData::linkFishbaseId);
    f("linkWikipediaId", &FishData::linkWikipediaId);
    f("linkFishipediaId", &FishData::linkFishipediaId);

    f("bezierSide", &FishData::bezierSide);
    f("bezierTop", &FishData::bezierTop);
    f("bezierDataFront", &FishData::bezierDataFront);
    f("bellyData", &FishData::bellyData);
    f("rayParameters", &FishData::rayParameters);

    f("useRayStyleAnimation", &FishData::useRayStyleAnimation);
    f("isBackSwimmer", &FishData::isBackSwimmer);
    f("swimFrequency", &FishData::swimFrequency);
    f("maxSwimAmplitude", &FishData::maxSwimAmplitude);
    f("swimWaveLength", &FishData::swimWaveLength);
    f("neckRaiseAngle", &FishData::neckRaiseAngle);
    f("spineBoneCount", &FishData::spineBoneCount).AtLeast(1).AtMost(30);
    // The upper limit keeps the neck in front of the tail section at 99.9 that SpineYPosition
    // compares it with.
    f("skullEndX", &FishData::skullEndX).AtLeast(0).AtMost(99);
    f("bodyRotateCenterX", &FishData::bodyRotateCenterX).AtLeast(0).AtMost(100);
    f("ragdollData", &FishData::ragdollData);
    f("shoalBehaviour", &FishData::shoalBehaviour);
    f("attackBehaviour", &FishData::attackBehaviour);
    f("agileBehaviour", &FishData::agileBehaviour);
    f("nibbleBehaviour", &FishData::nibbleBehaviour);
    f("hideBehaviour", &FishData::hideBehaviour);
    f("roamingBehaviour", &FishData::roamingBehaviour);
    f("anemoningBehaviour", &FishData::anemoningBehaviour);
    f("bottomBehaviour", &FishData::bottomBehaviour);

    f("finData", &FishData::finData);
    f("pectoralFinData", &FishData::pectoralFinData);
    f("extensionData", &FishData::extensionData);
    f("eyeData", &FishData::eyeData);
    // Both kinds of mouth and gills can be stored, but the two switches decide which of them
    // outlast the repair.
    f("useMouthTopData", &FishData::useMouthTopData);
    f("useGillTopData", &FishData::useGillTopData);
    f("mouthData", &FishData::mouthData);
    f("mouthTopData", &FishData::mouthTopData);
    f("gillData", &FishData::gillData);
    f("gillTopData", &FishData::gillTopData);
    f("upperToothData", &FishData::upperToothData);
    f("lowerToothData", &FishData::lowerToothData);
    f("toothBaseColor", &FishData::toothBaseColor);
    f("toothTipColor", &FishData::toothTipColor);

    f("textureData", &FishData::textureData);
    f("innerMouthTextureData", &FishData::innerMouthTextureData);
    f("innerGillTextureData", &FishData::innerGillTextureData);
    f("noiseTextureData", &FishData::noiseTextureData);
    f("scaleTextureData", &FishData::scaleTextureData);
    f("autoEyeTextureData", &FishData::autoEyeTextureData);
    f("autoPectoralFinTextureData", &FishData::autoPectoralFinTextureData);
    f("autoUpperLipTextureData", &FishData::autoUpperLipTextureData);
    f("autoLowerLipTextureData", &FishData::autoLowerLipTextureData);
    f("scaleTexture1", &FishData::scaleTexture1);
    f("scaleTexture2", &FishData::scaleTexture2);
    f("fillPatterns", &FishData::fillPatterns);
    f("numBaseFillPatterns", &FishData::numBaseFillPatterns).AtLeast(0);
    f("seeThrough", &FishData::seeThrough);
}

} // namespace Shoalcore
