/*
 * Shows fish bodies built straight from species records, without a living fish or its skeleton.
 * Body has the mesh built with JawBones as the source of bone weights, then poses the points
 * itself: gills first, then jaws, and last it drops the triangles behind the cut. BuildMouths uses
 * this for heads of five species, closed and open; BuildExtensions for a plain fish with one
 * extension at a time. Both lay out their bodies in a grid before an orthographic camera.
 */
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/maths/ShcHelper.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/PlainFish.h"

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Three bones: 0 is the head, 1 the upper jaw, 2 the lower jaw.
class JawBones : public N_FishSkinnerBase, public N_FishRagdollBase {
public:
    // Keeps references only, so species and config must outlive this object. In Body all three are
    // used within the same call.
    JawBones(const FishData& species, const FishMeshBuilderConfig& config) : species_(species), config_(config) {}

    // A hint settles the jaw before the position is looked at: with power 0.7 the jaw gets 0.7 and
    // the head 0.3. Points without a hint go by their place in the mouth area, and those outside
    // it, or of a species without mouthData, stay wholly with the head.
    BoneWeight GetBoneWeight(Vector3 position, BoneHint hint, const BodyEnhancementData*, float power) const override {
        if (hint == BoneHint::UpperJaw) return Towards(1, power);
        if (hint == BoneHint::LowerJaw) return Towards(2, power);
        if (hint != BoneHint::None || !species_.mouthData) return Towards(0, 1);
        const BodyMouthData& mouth = *species_.mouthData;
        const Vector2 hinge = mouth.jawOriginPoint(), middle = mouth.mouthAnimCheckAreaPointCenter;
        // Falls from 1 at the angle `from` to 0 at `to`, seen from the hinge. From 180 to 140
        // degrees, a point at 170 gets 1 - 10/40 = 0.75. Clamping keeps points beyond `to` at 0
        // instead of pulling them the other way.
        const auto share = [&](float from, float to) {
            return Clamp01(
                1 - std::fabs(DeltaAngle(from * ToDegrees, ShcHelper::GetAngle(hinge, position.XY()) * ToDegrees) /
                              DeltaAngle(from * ToDegrees, to * ToDegrees)));
        };
        // The line from hinge to middle splits the mouth area into an upper and a lower triangle.
        // The upper is asked first, so a point counted in both goes with the upper jaw.
        if (ShcHelper::IsPointInTriangle(position.XY(), hinge, middle, mouth.mouthAnimCheckAreaPointUpper))
            return Towards(1, share(mouth.realUpperJawAngle, mouth.realUpperJawAnimationAngle));
        if (ShcHelper::IsPointInTriangle(position.XY(), hinge, mouth.mouthAnimCheckAreaPointLower, middle))
            return Towards(2, share(mouth.realLowerJawAngle, mouth.realLowerJawAnimationAngle));
        return Towards(0, 1);
    }
    float modelScale() const override { return config_.modelScale; }
    Vector3 modelOffset() const override { return config_.modelOffset; }
    // Nothing to add, since Body moves the points itself and the posed mesh carries no bones.
    void AddBindPoses(Mesh&, float, Vector3) const override {}
    bool BoneIdxHasToBeMirrored(int) const override { return false; }

private:
    // What the bone doesn't take goes to the head, bone 0, so the weights add up to one. Only the
    // first two places are ever filled, which is why Body looks at no more than two.
    static BoneWeight Towards(int bone, float power) { return {{bone, 0, 0, 0}, {power, 1 - power, 0, 0}}; }

    const FishData& species_;
    const FishMeshBuilderConfig& config_;
};

// The body of a species without textures, 10 units long, with its snout at the origin. `open` (0 to 1) opens mouth and
// gills. What is behind x = `end` (0 to 100) is cut off.
Ref<Mesh> Body(FishData& species, float open, float end) {
    constexpr float Size = 10;
    species.PrepareAfterLoad();
    const FishConstructor constructor(species);
    const FishGeneratorConfig& config = *World::Now().Content().Find<FishGeneratorConfig>("Default");
    FishMeshBuilderConfig build(species, constructor, config, Size);
    // Without an offset, the record's percentages turn into mesh units by Size / 100 alone. Hinge,
    // jaw distance and cut below all count on that.
    build.modelOffset = {};
    JawBones bones(species, build);
    const Ref<Mesh> mesh = FishMeshBuilder(species, constructor, bones, build).GetMesh(bones);

    std::vector<Vector3> positions = mesh->Positions();
    // A negative index means there is no such shape, and the points stay as they are. The frame
    // holds offsets, not places, so it is scaled by `open` and added.
    if (const int gill = mesh->FindBlendShape("Gill"); gill >= 0)
        for (size_t i = 0; i < positions.size(); ++i)
            positions[i] += mesh->BlendShapes()[static_cast<size_t>(gill)].Frames[0].Positions[i] * open;
    for (size_t i = 0; i < positions.size(); ++i) {
        const BoneWeight& weight = mesh->BoneWeights()[i];
        // Already includes the opened gills, but not yet the jaws. Both rounds of the loop start
        // from it, so their shares add up without building on each other.
        const Vector3 rest = positions[i];
        for (size_t k = 0; k < 2; ++k) {
            const int bone = weight.Bones[k];
            if (bone == 0 || weight.Weights[k] == 0) continue;
            if (species.mouthData) {
                const BodyMouthData& mouth = *species.mouthData;
                // Records count in percent with y downwards, the mesh in units with y upwards: a
                // hinge at (5, 12) lies at (0.5, -1.2).
                const Vector3 hinge(mouth.jawOriginPoint().x * Size / 100, -mouth.jawOriginPoint().y * Size / 100, 0);
                const float angle = bone == 1 ? -mouth.maxUpperJawOpenAngle : mouth.maxLowerJawOpenAngle;
                // Turns the resting point about the hinge, then goes only the weighted part of the
                // way there. A weight of 0.75 ends three quarters along the straight line between
                // both places.
                positions[i] += (hinge + AngleAxis(angle * open, AxisZ) * (rest - hinge) - rest) * weight.Weights[k];
            } else {
                // These mouths slide along x instead of turning. A species with jaw weights but
                // without mouthData must have mouthTopData, since it is read unchecked. A distance
                // of 4 at full opening and weight moves a point by 4 * 10 / 100 = 0.4 units.
                const BodyMouthTopData& mouth = *species.mouthTopData;
                const float way = bone == 1 ? -mouth.maxUpperJawOpenDistance : mouth.maxLowerJawOpenDistance;
                positions[i].x += way * open * Size / 100 * weight.Weights[k];
            }
        }
    }
    const std::vector<Vector3> normals = mesh->Normals();
    std::vector<int> triangles;
    for (size_t i = 0; i < mesh->Triangles().size(); i += 3) {
        const std::span<const int> corners = mesh->Triangles().subspan(i, 3);
        // Judges a triangle by its first corner in the unposed mesh, so the same triangles remain
        // whether the mouth is open or closed. With `end` 30 the limit is x = 3. Points and
        // normals are all kept, so the corner indices stay valid.
        if (mesh->Positions()[static_cast<size_t>(corners[0])].x < end * Size / 100)
            triangles.insert(triangles.end(), corners.begin(), corners.end());
    }
    const Ref<Mesh> posed = New<Mesh>();
    posed->SetPositions(positions);
    posed->SetNormals(normals);
    posed->SetTriangles(triangles);
    return posed;
}

void BuildMouths() {
    const Ref<Material> clay = Paint({0.5f, 0.47f, 0.43f});
    Look({0, 0, -50}, {}, {0.2f, 0.26f, 0.32f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(9.3f);
    Sun({50, 45, 0}, 1.6f);
    Content& files = World::Now().Content();
    float y = 7.2f;
    // Each name must exist in the content, since Body is given a reference to the record. The rows
    // run from y = 7.2 down to -7.2 in steps of 3.6, within the half height of 9.3.
    for (FishData* species : {files.Find<FishData>("WhiteCloudMinnow"), files.Find<FishData>("BluespineUnicornfish"),
                              files.Find<FishData>("BristlenoseCatfish"), files.Find<FishData>("BluespottedStingray"),
                              files.Find<FishData>("ScallopedHammerhead")}) {
        float x = -12.5f;
        for (const Quaternion turn : {Quaternion(), FromEuler(0, -55, 0), FromEuler(65, 0, 0)})
            for (const float open : {0.0f, 1.0f}) {
                // Cuts 8 percent of the length behind the end of the skull, to leave room for six
                // heads in a row.
                SceneObject& fish = Put("Head", Body(*species, open, species->skullEndX + 8), clay, {x, y, 0});
                fish.Transform().SetRotation(turn);
                x += 4.3f;
            }
        y -= 3.6f;
    }
}

void BuildExtensions() {
    const Ref<Material> clay = Paint({0.5f, 0.47f, 0.43f});
    Look({0, 0, -50}, {}, {0.2f, 0.26f, 0.32f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(16);
    Sun({50, 45, 0}, 1.6f);
    int place = 0;
    for (const BodyExtensionType type : EnumValues<BodyExtensionType>()) {
        // Skipped types don't raise `place`, so they leave no hole in the grid.
        if (EnumName(type).find("_Internal") != std::string::npos || type == BodyExtensionType::None) continue;
        const std::shared_ptr<FishData> species = PlainFish();
        AddExtension(*species, type);
        // A cut at 200 lies at x = 20, far behind the 10 units of the body, so nothing is lost.
        const Ref<Mesh> body = Body(*species, 0, 200);
        // Four to a row: place 5 is column 1 of row 1, at x = 14 - 27 = -13 and y = 13 - 11 = 2.
        // The oblique view hangs 4.5 below, which still fits into the 11 units between rows.
        const Vector3 at(static_cast<float>(place % 4) * 14 - 27, 13 - static_cast<float>(place / 4) * 11, 0);
        Put("Side", body, clay, at);
        Put("Oblique", body, clay, at - Vector3(0, 4.5f, 0)).Transform().SetRotation(FromEuler(-35, -30, 0));
        ++place;
    }
}

} // namespace

std::span<const TestScene> AddOnScenes() {
    static const TestScene all[] = {
        {"Mouths",
         "Heads from the side, obliquely and from below, each with mouth and gills closed and open: no gap, lips that "
         "meet",
         BuildMouths, 1, 1500, 1100, false},
        {"Extensions", "What can grow out of a body, from the side and obliquely: grown, not stuck on", BuildExtensions,
         1, 1500, 900},
    };
    return all;
}

} // namespace scenes
