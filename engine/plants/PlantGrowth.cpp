/*
 * Computes a whole plant as plain data, without touching the scene. GrowPlant draws the number,
 * kind and placing of the stems, gets each stem's mesh and bones from GetStemInfo, and Join
 * appends them to the shared arrays with shifted indices. Vertices stay in the space of a straight
 * stem; only the bones carry the placing, and PositionsOf combines both as skinning does.
 */
#include "engine/plants/PlantGrowth.h"

#include "engine/maths/ExactTurns.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantRandom.h"
#include "engine/plants/StemDefinition.h"
#include "platform/base/Log.h"

#include <span>

namespace QVPlantEditor {

using namespace platform;

namespace {

template <class T>
void Append(std::vector<T>& to, const std::vector<T>& more) {
    to.insert(to.end(), more.begin(), more.end());
}

// Places a stem in the ring around the plant's middle. `angle` is in radians, `outwardAngle` in degrees.
void PlaceInRing(GrownStem& stem, float angle, float outwardRadius, float outwardAngle) {
    stem.rootPosition = Vector3(Shoalcore::ExactSin(angle), 0, Shoalcore::ExactCos(angle)) * outwardRadius;
    stem.rootRotation = Shoalcore::ExactEuler(0, 90 + angle * ToDegrees, outwardAngle - 90);
}

// Appends one stem. It moves data out of `grown`, and stem's rootPosition and rootRotation must be
// set before, as the bones are placed with them.
void Join(GrownPlant& plant, GrownStem& stem, StemMeshInformation& grown, float size, float age) {
    // Both starts must be read before anything is appended: they are the offsets for this stem's
    // triangles, weights and bones.
    const int firstVertex = static_cast<int>(plant.vertices.size());
    stem.firstBone = static_cast<int>(plant.bones.size());
    stem.boneCount = static_cast<int>(grown.bones.size());
    stem.maxBoneLevel = grown.maxBoneLevel;
    stem.growthExponent = grown.growthExponent;
    stem.stemBoneInfo = std::move(grown.stemBoneInfo);
    for (StemBone& bone : grown.bones) {
        plant.bindPoses.push_back(Translation({-bone.straight, 0, 0}));
        bone.position = stem.rootPosition + stem.rootRotation * bone.position;
        bone.rotation = stem.rootRotation * bone.rotation;
        // Makes the index valid for the whole plant: with firstBone 10, 2 becomes 12. Negative
        // values stay, as they mark the root.
        if (bone.hangsFrom >= 0) bone.hangsFrom += stem.firstBone;
        plant.bones.push_back(std::move(bone));
    }
    for (BoneWeight& weight : grown.boneWeights)
        for (int& bone : weight.Bones) bone += stem.firstBone;
    const bool blade = !grown.edges.empty();
    // Stems run along -x, so a vertex at x = -20 of a plant of size 40 gets 0.5. The last value
    // tells blades, which have edges, from other stems.
    for (size_t i = 0; i < grown.vertices.size(); ++i)
        plant.growth.emplace_back(Clamp01(-grown.vertices[i].x / size), age, blade ? grown.edges[i] : 0, blade ? 1 : 0);
    for (const int corner : grown.triangles) plant.triangles.push_back(firstVertex + corner);
    Append(plant.vertices, grown.vertices);
    Append(plant.uv, grown.uv);
    Append(plant.colors, grown.colors);
    Append(plant.boneWeights, grown.boneWeights);
}

// Returns the positions of the plant's vertices while its bones have these poses.
std::vector<Vector3> PositionsOf(const GrownPlant& plant, std::span<const StemBone> bones) {
    std::vector<Vector3> positions;
    positions.reserve(plant.vertices.size());
    for (size_t i = 0; i < plant.vertices.size(); ++i) {
        Vector3 sum;
        for (size_t k = 0; k < 2; ++k) {
            const StemBone& bone = bones[static_cast<size_t>(plant.boneWeights[i].Bones[k])];
            // The same shift as the bind pose made in Join; the two must match, or these positions
            // would differ from the drawn mesh.
            const Vector3 local = plant.vertices[i] - Vector3(bone.straight, 0, 0);
            sum += (bone.position + bone.rotation * local) * plant.boneWeights[i].Weights[k];
        }
        positions.push_back(sum);
    }
    return positions;
}

} // namespace

std::vector<Vector3> GrownPlant::RestPositions() const { return PositionsOf(*this, bones); }

std::vector<Vector3> GrownPlant::BentPositions() const {
    const Quaternion turns[] = {AngleAxis(10, AxisX), AngleAxis(-10, AxisX)};
    std::vector<StemBone> bent = bones;
    // Relies on each bone coming after the one it hangs from, whose bent position is read here.
    // Roots keep their pose.
    for (size_t i = 0; i < bones.size(); ++i) {
        if (bones[i].hangsFrom < 0) continue;
        const size_t below = static_cast<size_t>(bones[i].hangsFrom);
        // The offset turns with the bone below, which keeps the two joined. A root isn't bent, so
        // bones directly on it keep their offset.
        const Quaternion turn = bones[below].hangsFrom < 0 ? Quaternion() : turns[below % 2];
        bent[i].position = bent[below].position + turn * (bones[i].position - bones[below].position);
        bent[i].rotation = turns[i % 2] * bones[i].rotation;
    }
    return PositionsOf(*this, bent);
}

GrownPlant GrowPlant(const PlantDefinition& d, int seed, float size, float rootLength) {
    GrownPlant plant;
    const int kinds = static_cast<int>(d.stemDefinitions.size());
    // The order of the draws decides the plant: an added or moved draw changes what existing seeds
    // grow into.
    Shoalcore::MyRandom random = PlantRandom(seed);
    const auto draw = [&](float low, float high) { return Lerp(low, high, random.NextFloat()); };
    // With 3 to 6 stems and a draw of 0.4, this is 4.2, which gives 4 stems.
    const float wanted = draw(static_cast<float>(d.minStemCount), static_cast<float>(d.maxStemCount));
    const int count = RoundToInt(static_cast<double>(wanted));
    if (kinds == 0 || count < 1) {
        Log(LogLevel::Error, "Plant without Stems are not supported");
        return plant;
    }
    const float firstAngle = random.NextFloat() * Pi;
    const int commonKind = random.Next(0, kinds);
    const float step = 2 * Pi / static_cast<float>(count);
    int lowestLevel = std::numeric_limits<int>::max();
    for (int i = 0; i < count; ++i) {
        const int kind = d.stemsCanBeMixed ? random.Next(0, kinds) : commonKind;
        StemMeshInformation grown = GetStemInfo(*d.stemDefinitions[static_cast<size_t>(kind)], seed + i, size,
                                                d.relativeBoneDistance * size, rootLength);
        GrownStem& stem = plant.stems.emplace_back();
        const float outwardAngle = draw(d.minOutwardAngle, d.maxOutwardAngle);
        const float outwardRadius = draw(d.minOutwardRadius, d.maxOutwardRadius);
        // Shifts a stem by at most a quarter step either way. With 4 stems, the step is 90 degrees
        // and the shift up to 22.5, so neighbours stay at least 45 degrees apart.
        const float jitter = random.NextFloat() * step / 2 - step / 4;
        PlaceInRing(stem, firstAngle + static_cast<float>(i) * step + jitter, outwardRadius, outwardAngle);
        Join(plant, stem, grown, size, InverseLerp(d.minOutwardAngle, d.maxOutwardAngle, outwardAngle));
        lowestLevel = Min(lowestLevel, stem.maxBoneLevel);
    }
    // The first kind decides for the whole plant, even if stems are mixed. The cast needs both
    // enums to keep matching values.
    plant.scaleType = static_cast<PlantScaleType>(d.stemDefinitions[0]->stemType);
    if (plant.scaleType == PlantScaleType::StemDynamic && lowestLevel > 0)
        plant.minScale = Max(plant.minScale, 2 / static_cast<float>(lowestLevel));

    const std::vector<Vector3> positions = plant.RestPositions();
    // Starts the box at a vertex, so that it doesn't include the origin needlessly. The margin
    // below leaves room for stems that sway beyond their shape at rest.
    if (!positions.empty()) plant.bounds = {positions[0], {}};
    for (const Vector3& position : positions) plant.bounds.Grow(position);
    plant.bounds.Expand(size * 0.4f);
    return plant;
}

} // namespace QVPlantEditor
