#include "game/lists/MultiStageSortingTypes.h"

#include <initializer_list>

namespace kt7 {

std::span<const SortingSpecification> MultiStageSortingTypeExtensions::GetStages(MultiStageSortingTypes order) {
    using enum SortingTypes;
    constexpr auto A = SortingDirections::Ascending, D = SortingDirections::Descending;
    constexpr size_t MaxStages = 5;
    // One row for each value of MultiStageSortingTypes, in the same sequence. Each row ends with the key Default.
    // clang-format off
    static constexpr SortingSpecification orders[][MaxStages] = {
        {{GivenName, A}, {FixedName, A}, {Default, A}},
        {{GivenName, D}, {FixedName, A}, {Default, A}},
        {{CreatureSizeClass, D}, {GameLevel, A}, {CreatureType, A}, {Default, A}},
        {{CreatureSizeClass, A}, {GameLevel, A}, {CreatureType, A}, {Default, A}},
        {{GameLevel, A}, {CreatureSizeClass, A}, {CreatureType, A}, {Default, A}},
        {{GameLevel, D}, {CreatureSizeClass, A}, {CreatureType, A}, {Default, A}},
        {{DecorationType, A}, {ActualSize, D}, {FixedName, A}, {Default, A}},
        {{DecorationType, D}, {ActualSize, D}, {FixedName, A}, {Default, A}},
        {{WaterType, A}, {GameLevel, A}, {Default, A}},
        {{WaterType, D}, {GameLevel, A}, {Default, A}},
        {{WaterType, A}, {ContainerSize, A}, {Default, A}},
        {{WaterType, D}, {ContainerSize, A}, {Default, A}},
        {{LeaveAsIs, A}, {Default, A}},
        {{LeaveAsIs, D}, {Default, A}},
        {{GameLevel, D}, {Default, A}},
        {{GameLevel, A}, {Default, A}},
        {{GameLevel, A}, {BackgroundType, A}, {Default, A}},
        {{GameLevel, D}, {BackgroundType, A}, {Default, A}},
        {{GameLevel, A}, {DecorationType, A}, {DecoMaxSize, D}, {FixedName, A}, {Default, A}},
        {{GameLevel, D}, {DecorationType, A}, {DecoMaxSize, D}, {FixedName, A}, {Default, A}},
        {{Default, A}},
        {{Default, D}},
        {{FixedName, A}, {GivenName, A}, {Default, A}},
        {{FixedName, D}, {GivenName, A}, {Default, A}},
        {{FixedName, A}, {Default, A}},
        {{FixedName, D}, {Default, A}},
        {{PostalDeliveryTime, A}, {Default, A}},
        {{PostalDeliveryTime, D}, {Default, A}},
        {{Price, A}, {Default, A}},
        {{Price, D}, {Default, A}},
    };
    // clang-format on
    const auto value = static_cast<size_t>(order);
    if (value >= std::size(orders)) return {};
    const SortingSpecification* stages = orders[value];
    size_t count = 1;
    while (stages[count - 1].SortingType != Default) ++count;
    return {stages, count};
}

} // namespace kt7
