#include "engine/species/crossbreeding/MixData.h"

#include "engine/species/FishData.h"

#include <cstdlib>

namespace Shoalcore {
namespace {

constexpr std::array<float, 2> twoMergeSteps{0.33333334f, 0.6666667f};
constexpr std::array<float, 3> threeMergeSteps{0.25f, 0.5f, 0.75f};
constexpr int steps = 1000;

} // namespace

MixData::MixData(int seed, bool useLimitedVariants, FishData& parentA, FishData& parentB)
    : seed_(useLimitedVariants ? std::abs(seed % VariantCount(parentA, parentB)) : seed),
      useLimitedVariants_(useLimitedVariants),
      random_(seed_) {
    if (useLimitedVariants_)
        SetLimited(parentA, parentB);
    else
        DrawFree();
}

std::span<const float> MixData::AvailableMergeFactors(FishData& parentA, FishData& parentB) {
    parentA.PrepareAfterLoad();
    parentB.PrepareAfterLoad();
    // With limited variants, hybrids have one of two shapes, or one of three if the parents' outlines differ a lot.
    const auto alike = [](float a, float b) { return a / b > 0.6666667f && a / b < 1.5f; };
    if (alike(parentA.bezierSide.dimension().y, parentB.bezierSide.dimension().y) &&
        alike(parentA.bezierSide.lengthApproximation(), parentB.bezierSide.lengthApproximation()))
        return twoMergeSteps;
    return threeMergeSteps;
}

int MixData::VariantCount(FishData& parentA, FishData& parentB) {
    return 4 * static_cast<int>(AvailableMergeFactors(parentA, parentB).size());
}

void MixData::SetLimited(FishData& parentA, FishData& parentB) {
    swapParentsForPattern = seed_ & 1;
    useUpperFinsOfA = useLowerFinsOfA = seed_ & 2;
    meshMergeFactor = AvailableMergeFactors(parentA, parentB)[static_cast<size_t>(seed_ / 4)];
    const bool nearA = meshMergeFactor < 0.5f;
    useTailOfA = useTexAForGill = nearA;
    for (const TextureTag tag :
         {TextureTag::TailC, TextureTag::Nose, TextureTag::Head, TextureTag::SdLn, TextureTag::Mouth}) {
        stafUseOfA[tag] = nearA;
        stafUseOfB[tag] = !nearA;
    }
    stafUseOfA[TextureTag::Back] = nearA != swapParentsForPattern;
    stafUseOfB[TextureTag::Back] = nearA == swapParentsForPattern;
    stafUseOfA[TextureTag::Patt] = stafUseOfB[TextureTag::Patt] = true;
    stafUseOfA[TextureTag::Refin] = swapParentsForPattern;
    stafUseOfB[TextureTag::Refin] = !swapParentsForPattern;
}

// The order of the random numbers must never change: a hybrid is created again from the seed in its name.
void MixData::DrawFree() {
    meshMergeFactor = RandomFloat();
    useUpperFinsOfA = Toss();
    useLowerFinsOfA = Toss();
    const auto choose = [this](TextureTag tag, bool ofA) {
        stafUseOfA[tag] = ofA;
        stafUseOfB[tag] = !ofA;
    };
    const bool ofA = Toss();
    choose(TextureTag::Back, ofA);
    choose(TextureTag::TailC, ofA);
    useTailOfA = useTexAForGill = ofA;
    const bool pattOfA = Toss(), pattOfOther = Toss();
    stafUseOfA[TextureTag::Patt] = pattOfA || pattOfOther;
    stafUseOfB[TextureTag::Patt] = !pattOfA || pattOfOther;
    choose(TextureTag::Mouth, meshMergeFactor < 0.5f);
    for (const TextureTag tag : {TextureTag::Refin, TextureTag::Nose, TextureTag::Head, TextureTag::SdLn})
        choose(tag, Toss());
}

float MixData::RandomFloat() { return static_cast<float>(random_.Next(steps)) / (steps - 1); }

} // namespace Shoalcore
