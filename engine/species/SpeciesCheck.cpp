#include "engine/species/SpeciesCheck.h"

#include "engine/fish/textures/PatternManager.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

#include <fmt/core.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using platform::Vector2;

class Check {
public:
    explicit Check(const FishData& species) : s_(species) {}

    std::vector<std::string> Run() {
        Require(s_.xBreedId.size() >= 2 && std::all_of(s_.xBreedId.begin(), s_.xBreedId.end(), IsLetter),
                "xBreedId: must be two or more letters");
        Require(static_cast<int>(s_.waterType) != 0, "waterType: must be given");
        CheckPaint();
        if (CheckOutlines()) {
            CheckFins();
            CheckGills();
            CheckHead();
            for (size_t i = 0; i < s_.extensionData.size(); ++i) CheckExtension(i);
            CheckMarkings();
        }
        return std::move(faults_);
    }

private:
    static bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
    bool Require(bool holds, std::string fault) {
        if (!holds) faults_.push_back(std::move(fault));
        return holds;
    }

    bool CheckOutlines() {
        const Bezier &side = s_.bezierSide, &top = s_.bezierTop;
        if (!Require(!side.IsEmpty(), "bezierSide: must be given") ||
            !Require(!top.IsEmpty(), "bezierTop: must be given") ||
            !Require(!s_.bezierDataFront.empty(), "bezierDataFront: needs a section"))
            return false;

        bool passesSnout = false;
        for (size_t i = 0; i < side.points().size(); i += 3) passesSnout |= side.points()[i] == Vector2();
        Require(passesSnout, "bezierSide: needs an anchor at 0, 0");
        Require(side.firstPoint().x == 100 && side.lastPoint().x == 100, "bezierSide: must begin and end at x = 100");
        Require(side.firstPoint().y > side.lastPoint().y, "bezierSide: must begin at the lower end of the tail");
        for (float x = 0.5f; x < 100; x += 1) {
            const size_t crossings = side.GetIntersectionsX(x).size();
            if (!Require(crossings == 2, fmt::format("bezierSide: is crossed {} times at x = {}", crossings, x))) break;
        }

        const Vector2 tail = top.firstPoint(), snout = top.lastPoint();
        Require(tail == Vector2(100, 0) && snout == Vector2(), "bezierTop: must run from 100, 0 to 0, 0");
        for (float x = 0.5f; x < 100; x += 1) {
            const std::vector<Vector2> crossings = top.GetIntersectionsX(x);
            if (!Require(crossings.size() == 1 && crossings.front().y > 0,
                         fmt::format("bezierTop: must have one width at x = {}", x)))
                break;
        }

        float before = -1;
        for (const FrontBezierData& section : s_.bezierDataFront) {
            const Vector2 first = section.bezier.firstPoint(), last = section.bezier.lastPoint();
            Require(section.position > before, "bezierDataFront: positions must ascend");
            Require(!section.bezier.IsEmpty() && first == Vector2() && last == Vector2(0, 100),
                    "bezierDataFront: sections must run from 0, 0 to 0, 100");
            before = section.position;
        }
        return true;
    }

    void CheckFins() {
        for (size_t i = 0; i < s_.finData.size(); ++i) {
            const FinData& fin = s_.finData[i];
            const std::string place = fmt::format("finData[{}]", i);
            Require(!fin.isPectoralFin() && fin.finType != FinType::None, place + ".finType: belongs elsewhere");
            if (!Require(!fin.bezier.IsEmpty(), place + ".bezier: must be given")) continue;
            for (const Vector2 root : {fin.bezier.firstPoint(), fin.bezier.lastPoint()}) {
                const Vector2 onBody = s_.bezierSide.GetBezierPointAtPosition(s_.bezierSide.GetClosestTOnBezier(root));
                Require(platform::Distance(onBody, root) < 1,
                        fmt::format("{}.bezier: the root at {:.1f}, {:.1f} lies off the body", place, root.x, root.y));
            }
            const bool ordered = fin.isTailFin() ? fin.bezier.firstPoint().y < fin.bezier.lastPoint().y
                                                 : fin.bezier.firstPoint().x < fin.bezier.lastPoint().x;
            Require(ordered, place + ".bezier: must run from the front root, or from the tail's upper one");
        }
        for (size_t i = 0; i < s_.pectoralFinData.size(); ++i) {
            const FinData& fin = s_.pectoralFinData[i];
            const std::string place = fmt::format("pectoralFinData[{}]", i);
            Require(fin.isPectoralFin(), place + ".finType: belongs elsewhere");
            Require(!fin.bezier.IsEmpty(), place + ".bezier: must be given");
        }
    }

    void CheckGills() {
        if (s_.useGillTopData || !s_.gillData) return;
        for (const GillBezier& gill : s_.gillData->gillBeziers) {
            Require(!gill.canOpen || gill.bezier.minPosition().x > s_.eyeData.center.x + s_.eyeData.radius + 0.1f,
                    "gillData: lines that open must lie behind the eye");
            Require(!gill.bezier.IsEmpty() && gill.bezier.firstPoint().y < gill.bezier.lastPoint().y,
                    "gillData: lines must run from the back to the belly");
        }
    }

    void CheckHead() {
        const Vector2 eye = s_.eyeData.center;
        const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(s_.bezierSide, eye.x);
        const bool onHammer = std::any_of(s_.extensionData.begin(), s_.extensionData.end(), [](const auto& extension) {
            return extension.type == BodyExtensionType::Hammerhead;
        });
        Require(onHammer || (eye.y > extent.min && eye.y < extent.max), "eyeData: lies beside the body");

        if (s_.useMouthTopData) {
            if (!Require(s_.mouthTopData && !s_.mouthTopData->bezierTopMouth.IsEmpty(), "mouthTopData: must be given"))
                return;
            Require(std::fabs(s_.mouthTopData->bezierTopMouth.firstPoint().y) < 0.01f,
                    "mouthTopData.bezierTopMouth: must begin in the middle");
        } else {
            if (!Require(s_.mouthData && !s_.mouthData->bezierSideMouth.IsEmpty(), "mouthData: must be given")) return;
            Require(s_.mouthData->bezierSideMouth.firstPoint().x < s_.mouthData->bezierSideMouth.lastPoint().x,
                    "mouthData.bezierSideMouth: must run from the opening to the hinge");
        }
    }

    void CheckExtension(size_t i) {
        const BodyExtensionData& extension = s_.extensionData[i];
        const std::string place = fmt::format("extensionData[{}]", i);
        const bool complete = !extension.extrusionPath.bezier.IsEmpty() && !extension.extrusionShape.IsEmpty() &&
                              !extension.shapeScaleXLeft.IsEmpty() && !extension.shapeScaleXRight.IsEmpty() &&
                              !extension.shapeScaleY.IsEmpty();
        if (!Require(complete, place + ": all five curves must be given")) return;
        Require(extension.extrusionPath.bezier.lastPoint().z <= 0.01f, place + ".extrusionPath: must lie at z <= 0");
        Require(std::fabs(extension.shapeScaleY.firstPoint().y) < 0.01f &&
                    std::fabs(extension.shapeScaleY.lastPoint().y + 100) < 0.01f,
                place + ".shapeScaleY: must run from y = 0 to -100");
    }

    void RequireFill(int fill, const std::string& place) {
        Require(fill < 0 || s_.GetFillPattern(fill), fmt::format("{}: there is no fill {}", place, fill));
    }
    void RequirePattern(PatternId pattern, const std::string& place) {
        const PatternManager* const patterns = PatternManager::Instance();
        Require(!patterns || patterns->GetData(pattern), place + ": there is no such pattern");
    }

    void CheckPaint() {
        for (size_t i = 0; i < s_.fillPatterns.size(); ++i)
            if (s_.fillPatterns[i].useFillTexture)
                RequirePattern(s_.fillPatterns[i].texIdx, fmt::format("fillPatterns[{}].texIdx", i));
        CheckPaintOf(s_.textureData, "textureData");
        CheckPaintOf(s_.eyeData.textureData, "eyeData.textureData");
        CheckPaintOf(s_.innerMouthTextureData, "innerMouthTextureData");
        CheckPaintOf(s_.innerGillTextureData, "innerGillTextureData");
        const auto checkAll = [this](const auto& parts, const char* name) {
            for (size_t i = 0; i < parts.size(); ++i)
                for (const TextureData& data : parts[i].textureData)
                    CheckPaintOf(data, fmt::format("{}[{}].textureData", name, i));
        };
        checkAll(s_.finData, "finData");
        checkAll(s_.pectoralFinData, "pectoralFinData");
        checkAll(s_.extensionData, "extensionData");
        for (const auto& [layer, name] :
             {std::pair(&s_.noiseTextureData, "noiseTextureData"), std::pair(&s_.scaleTextureData, "scaleTextureData"),
              std::pair(&s_.autoEyeTextureData, "autoEyeTextureData"),
              std::pair(&s_.autoPectoralFinTextureData, "autoPectoralFinTextureData"),
              std::pair(&s_.autoUpperLipTextureData, "autoUpperLipTextureData"),
              std::pair(&s_.autoLowerLipTextureData, "autoLowerLipTextureData")})
            for (const FishTextureType type : platform::EnumValues<FishTextureType>())
                for (const TextureLayerProperties& one : layer->GetTextureLayerProperties(type))
                    RequirePattern(one.patternIdx, name);
    }

    void CheckPaintOf(const TextureData& data, const std::string& place) {
        CheckPaintOf(static_cast<const TextureDataSimple&>(data), place);
        for (const TextureDataSimple& variant : data.auxilliaryData) CheckPaintOf(variant, place + ".auxilliaryData");
    }

    void CheckPaintOf(const TextureDataSimple& data, const std::string& place) {
        for (const FishTextureType type : platform::EnumValues<FishTextureType>()) {
            RequireFill(data.GetBaseFillIdx(type), place);
            for (size_t i = 0; i < data.spriteAggregate.size(); ++i)
                if (const auto& drawn = data.spriteAggregate[i].GetStencilAndFill(type)) {
                    const std::string marking = fmt::format("{}.spriteAggregate[{}]", place, i);
                    RequireFill(drawn->fillDataIdx, marking);
                    RequirePattern(drawn->stencilTexIdx, marking);
                }
        }
    }

    // The skin of flat fish is painted from above: the back at the texture's upper edge, the belly at its lower edge.
    // No marking may reach into the invisible area between them: on a hybrid, that part could appear anywhere.
    void CheckMarkings() {
        if (!s_.useTopTextureProjection()) return;
        const float whole = ShcHelper::ApproxCircumference(s_.bezierTop.maxYPosition().y, s_.bezierSide.dimension().y);
        const auto isOff = [&](Vector2 point) {
            if (point.x < 1 || point.x > 99) return false;
            const ShcHelper::Extent body = ShcHelper::GetMinMaxY(s_.bezierSide, point.x);
            const float halfWidth = s_.bezierTop.GetIntersectionsX(point.x).front().y;
            const float half = ShcHelper::ApproxCircumference(halfWidth, body.max - body.min) / 2;
            return point.y > half + MostOffSkin && point.y < whole - half - MostOffSkin;
        };
        const auto& markings = s_.textureData.spriteAggregate;
        for (size_t i = 0; i < markings.size(); ++i) {
            if (!markings[i].useBezier()) continue;
            for (float t = 0; t <= 1; t += 0.01f)
                if (const Vector2 at = markings[i].fillBezier.GetBezierPointAtPosition(t); !Require(
                        !isOff(at),
                        fmt::format("textureData.spriteAggregate[{}].fillBezier: leaves the skin at {:.1f}, {:.1f}", i,
                                    at.x, at.y)))
                    break;
        }
    }

    static constexpr float MostOffSkin = 1.5f;

    const FishData& s_;
    std::vector<std::string> faults_;
};

} // namespace

std::vector<std::string> FindFaults(const FishData& species) { return Check(species).Run(); }

} // namespace Shoalcore
