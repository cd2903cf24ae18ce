/*
 * Draws a stem's twist and colours from the limits and lists in its definition. The numbers come
 * from the caller's generator, and a colour list that is too short takes none, so filling or
 * emptying a list also shifts what the caller draws next.
 */
#include "engine/plants/StemDefinition.h"

#include "engine/maths/ExactTurns.h"
#include "engine/maths/MyRandom.h"

namespace QVPlantEditor {

using namespace platform;
using Shoalcore::MyRandom;

namespace {

// `colors` must not be empty. Both picks may hit the same entry, which then comes out unmixed.
Color Mixed(MyRandom& random, const std::vector<Color>& colors) {
    const int count = static_cast<int>(colors.size());
    const Color first = colors[static_cast<size_t>(random.Next(0, count))];
    const Color second = colors[static_cast<size_t>(random.Next(0, count))];
    return Lerp(first, second, random.NextFloat());
}

} // namespace

float StemDefinition::GetRandomTwistAngle(MyRandom& random) const {
    // An exponent above 1 favours small angles: with a maximum of 40, an exponent of 2 and a draw
    // of 0.5, the angle is 10. A second draw picks the direction.
    const float angle = maxTwistAngle * Shoalcore::ExactPow(random.NextFloat(), twistAngleExponent);
    return random.NextFloat() >= 0.5f ? -angle : angle;
}

Color StemDefinition::GetRandomStemColor(MyRandom& random) const {
    return (stemColorVariations.empty() ? White : Mixed(random, stemColorVariations)).WithAlpha(0);
}

Color StemDefinition::GetRandomLeafColor(MyRandom& random) const {
    return leafColorVariations.empty() ? White : Mixed(random, leafColorVariations);
}

Color StemDefinition::GetLeafColorFromTopToBottom(MyRandom& random, float relHeight) const {
    const size_t count = leafColorVariations.size();
    if (count < 2) return White;
    // Shifts the height by up to 0.05 either way. The limit of 0.99 keeps i + 1 below within the
    // list.
    const float height = Clamp(relHeight + (random.NextFloat() - 0.5f) * 0.1f, 0.0f, 0.99f);
    // With 4 colours, height 0.5 gives 1.5: half of colour 1 and half of colour 2.
    const float at = height * static_cast<float>(count - 1), below = std::floor(at);
    const auto i = static_cast<size_t>(below);
    return Lerp(leafColorVariations[i], leafColorVariations[i + 1], at - below);
}

} // namespace QVPlantEditor
