/*
 * Shows eight habitats, each with its own selection of animals. Each habitat has a specialization
 * of Build that fills in a ShownHabitat and calls Show on it; the table at the end pairs these
 * functions with names and descriptions.
 */
#include "scenes/Scenes.h"
#include "scenes/engine/ShownHabitat.h"

// Habitats with some of their animals. The cards of habitats show pictures of these scenes.
namespace scenes {

using Shoalcore::HabitatType;

namespace {

// Declared without a general body on purpose of use: a habitat works only if it has a
// specialization below. Those have to stand before the table, since naming Build there is what
// first uses them.
template <HabitatType type>
void Build();

template <>
void Build<HabitatType::Fresh_SoutheastAsia>() {
    // The habitat is given twice: the template argument picks the function, and the type field
    // picks what is shown. Both have to agree, as a mismatch would compile and show another
    // habitat under this name.
    ShownHabitat{
        .type = HabitatType::Fresh_SoutheastAsia,
        .animals = {{"TigerBarb", 12, 7}, {"PearlGourami", 4, 12}, {"WhiteCloudMinnow", 10, 4}, {"ClownLoach", 2, 22}}}
        .Show();
}
template <>
void Build<HabitatType::Fresh_AmazonBasin>() {
    ShownHabitat{
        .type = HabitatType::Fresh_AmazonBasin,
        .animals = {{"NeonTetra", 18, 4}, {"FreshwaterAngelfish", 5, 15}, {"Discus", 3, 18}, {"PandaCorydoras", 4, 6}}}
        .Show();
}
template <>
void Build<HabitatType::Fresh_LakeMalawi>() {
    // The object is a temporary that is gone at the end of this statement, so nothing that goes on
    // after Show may refer to it.
    ShownHabitat{.type = HabitatType::Fresh_LakeMalawi,
                 .animals = {{"ElectricYellowCichlid", 9, 10},
                             {"DemansonsCichlid", 8, 8},
                             {"RedZebraCichlid", 3, 12},
                             {"PeacockCichlid", 3, 12}}}
        .Show();
}
template <>
void Build<HabitatType::Fresh_LakeTanganyika>() {
    ShownHabitat{.type = HabitatType::Fresh_LakeTanganyika,
                 .animals = {{"SardineCichlid", 14, 12},
                             {"Frontosa", 3, 30},
                             {"LyretailCichlid", 6, 10},
                             {"WhiteSpottedCichlid", 3, 12}}}
        .Show();
}
template <>
void Build<HabitatType::Reef_Oceania>() {
    ShownHabitat{.type = HabitatType::Reef_Oceania,
                 .animals = {{"OcellarisClownfish", 7, 8},
                             {"BlueTang", 4, 24},
                             {"BlueGreenChromis", 12, 8},
                             {"CopperbandButterflyfish", 2, 19}}}
        .Show();
}
template <>
void Build<HabitatType::Reef_CentralPacific>() {
    // The fields are named, and C++ wants them in the order of their declaration, so type stays
    // before animals.
    ShownHabitat{.type = HabitatType::Reef_CentralPacific,
                 .animals = {{"YellowTang", 10, 17},
                             {"MoorishIdol", 3, 21},
                             {"FlameAngelfish", 4, 10},
                             {"PicassoTriggerfish", 1, 22}}}
        .Show();
}
template <>
void Build<HabitatType::Reef_RedSea>() {
    ShownHabitat{.type = HabitatType::Reef_RedSea,
                 .animals = {{"LyretailAnthias", 18, 12},
                             {"BluecheekButterflyfish", 3, 22},
                             {"NeonDamsel", 5, 8},
                             {"EmperorAngelfish", 1, 32}}}
        .Show();
}
template <>
void Build<HabitatType::Reef_Caribbean>() {
    ShownHabitat{.type = HabitatType::Reef_Caribbean,
                 .animals = {{"RoyalGramma", 7, 8},
                             {"BlueheadWrasse", 9, 15},
                             {"QueenAngelfish", 2, 36},
                             {"BlackbarSoldierfish", 4, 19}}}
        .Show();
}

} // namespace

// The span doesn't own its entries. They are static, so callers may keep it.
std::span<const TestScene> PlaceScenes() {
    using enum HabitatType;
    // A new habitat needs two things: a specialization above and a line here. Without the line it
    // would compile but never be offered as a scene. The functions take no arguments, so they fit
    // the table directly, without lambdas around them.
    static constexpr TestScene all[] = {
        {"SoutheastAsia", "A tea-brown brook with barbs and loaches", Build<Fresh_SoutheastAsia>, 6, 800, 600, false},
        {"AmazonBasin", "Black water with slanting beams, angelfish and neons", Build<Fresh_AmazonBasin>, 6, 800, 600,
         false},
        {"LakeMalawi", "Round grey rocks under yellow and blue cichlids", Build<Fresh_LakeMalawi>, 6, 800, 600, false},
        {"LakeTanganyika", "Steps of slate, a school of slim fish above them", Build<Fresh_LakeTanganyika>, 6, 800, 600,
         false},
        {"Oceania", "Anemones and antlers of coral, clownfish and blue tangs", Build<Reef_Oceania>, 6, 800, 600, false},
        {"CentralPacific", "Lanes of white sand, great domes, yellow tangs", Build<Reef_CentralPacific>, 6, 800, 600,
         false},
        {"RedSea", "A steep wall with red fans in a cloud of anthias", Build<Reef_RedSea>, 6, 800, 600, false},
        {"Caribbean", "Violet sponges in yellow light, wrasses and grammas", Build<Reef_Caribbean>, 6, 800, 600, false},
    };
    return all;
}

} // namespace scenes
