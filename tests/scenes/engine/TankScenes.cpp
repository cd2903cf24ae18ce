/*
 * Lists the pictures of whole tanks and habitats, each with what a viewer should find in it and a
 * small function that sets it up. Tanks are loaded by name through `ShownTank::Show`, which takes
 * an optional function that edits the tank's data, so that one record serves several scenes. Wild
 * places are described in full by a `ShownHabitat`. Only the menu preview and the dive add steps
 * of their own after the setup.
 */
#include "engine/contract/scene/Single.h"
#include "engine/scene/AquariumManager.h"
#include "engine/tank/preview/PreviewAquarium.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/engine/ShownHabitat.h"
#include "scenes/engine/ShownTank.h"

namespace scenes {

using Shoalcore::HabitatType;

std::span<const TestScene> TankScenes() {
    // `HomeTank` serves five scenes, which differ in one respect each: as it is, without fish, on
    // its stand, at night, or uncleaned. A change to that record therefore shows in all five.
    // Edits go through the function given to `Show`, while the view is changed afterwards by
    // `LookFrom` on what `Show` returns. Static, as the returned span points into it.
    static const TestScene all[] = {
        {"FirstTank", "The first tank of each new player: ten minnows and a stone over a slope of sand, in clear water",
         [] { ShownTank::Show("FirstTank"); }, 6, 800, 450, false},
        {"HomeTank", "A furnished tank from the front: it fills the picture, and one would like to have it",
         [] { ShownTank::Show("HomeTank"); }, 6, 960, 540, false},
        {"QuietTank", "The home tank without its fish: lit from above, clear water, a room behind it",
         [] { ShownTank::Show("HomeTank", [](ShownTankData& tank) { tank.creatures.clear(); }); }, 6, 480, 270},
        {"ReefTank", "Corals, sea fans and anemones between live rock over white sand, with damsels in open water",
         [] { ShownTank::Show("ReefTank"); }, 6, 960, 540, false},
        {"FullTank", "150 cm with all that a tank can hold: fifty fish over lawns, thickets behind, and room to swim",
         [] { ShownTank::Show("FullTank"); }, 6, 960, 540, false},
        {"TreasureTank",
         "What late players save for, at the bottom of a large tank: a galleon between eight smaller finds",
         [] { ShownTank::Show("TreasureTank"); }, 6, 1600, 540, false},
        {"TankFromTheSide", "The same, turned and tilted: thick glass, at a flat angle it shows the room",
         [] { ShownTank::Show("HomeTank", [](ShownTankData& tank) { tank.stand = true; }).LookFrom(40, 16, 0.72f); }, 6,
         960, 540, false},
        {"NightTank", "The home tank at night: deep blue, the lamp a dim strip, fish as dark shapes with lit backs",
         [] { ShownTank::Show("HomeTank", [](ShownTankData& tank) { tank.night = true; }); }, 6, 960, 540, false},
        {"GreenTank", "Long not cleaned: a green film, thickest in corners and at the water line, over cloudy water",
         [] { ShownTank::Show("HomeTank", [](ShownTankData& tank) { tank.cleanliness = 0.2f; }); }, 6, 960, 540, false},
        {"JellyTank", "A round tank like a lamp in a dark room: deep blue, paler above, with a bright rim",
         [] { ShownTank::Show("JellyTank"); }, 6, 960, 540, false},
        {"SmallJellyTank", "The same as the game first sells it: a low, wide lamp",
         [] { ShownTank::Show("JellyTank", [](ShownTankData& tank) {
                  tank.size = {40, 20, 40};
              }); }, 6, 960, 540,
         false},
        {"Tetrapods", "A shallow tank: newts rest on the ground or rise from it, a turtle rows and turns at the glass",
         [] { ShownTank::Show("TetrapodTank").LookFrom(0, 14); }, 6, 960, 540, false},
        {"MenuTank", "A long reef without its fish: the picture behind the main menu, content/pictures/menuTank.jpg",
         [] { ShownTank::Show("MenuTank", [](ShownTankData& tank) { tank.creatures.clear(); }).LookFrom(0, 0, 0.65f); },
         6, 990, 570, false},
        {"Preview", "The same with living fish in open water: it stands on the tiles of the main menu",
         [] {
             // Set before the search, which looks for the preview in the world as it then is.
             SetRealStage();
             // The result is used without a test, so the stage must contain a preview aquarium.
             platform::World::Now().FindFirst<Shoalcore::PreviewAquarium>(true)->Show();
             // Runs 240 frames of 1/60 s, which is four seconds, so that the fish have spread out
             // from where they began.
             for (int i = 0; i < 240; ++i) platform::World::Now().Frame(1.0 / 60);
         },
         6, 960, 540, false},
        {"River", "Tea-coloured water with slanting beams; a trunk on sand with leaves, thickets with dark gaps",
         [] {
             // Named fields must stand in the order in which the struct declares them, and a field
             // left out keeps its default. Here that holds for `version`, `polluted`, `feeds` and
             // `things`, which other scenes set.
             ShownHabitat{.type = HabitatType::Fresh_AmazonBasin,
                          .animals = {{"WhiteCloudMinnow", 16, 4}, {"BristlenoseCatfish", 3, 10}},
                          .place = platform::Vector3(0.42f, 0.3f, 0.30f),
                          .turned = 8,
                          .raised = 2}
                 .Show();
         },
         6, 960, 540, false},
        {"PollutedRiver", "The same, grey-green, half as clear, with barrels, tyres and bottles on the ground",
         [] {
             // Has the same place and turn as the river above, so that the two can be compared. It
             // differs in looking from `raised = -6` instead of 2, in its fixed version, and in
             // listing no animals.
             ShownHabitat{.type = HabitatType::Fresh_AmazonBasin,
                          .version = 0,
                          .polluted = true,
                          .place = platform::Vector3(0.42f, 0.3f, 0.30f),
                          .turned = 8,
                          .raised = -6}
                 .Show();
         },
         6, 960, 540, false},
        {"QuietDive", "Near stones lit by a net of light, silhouettes in green haze, beams, a plant with its shadow",
         [] {
             // The only habitat here with things placed by hand: seven stones, three stems of
             // bamboo and one low plant. Their z runs from -155 to 220, which gives the picture
             // its layers from near to far. Moving the plant also moves the shadow the scene is
             // meant to show.
             ShownHabitat{.type = HabitatType::Fresh_SoutheastAsia,
                          .place = platform::Vector3(0.5f, 0.4f, 0.3f),
                          .raised = -2,
                          .things = {{"StoneARound", {-75, -50, -155}, 110, 7},
                                     {"StoneARound", {65, -66, -40}, 66, 21},
                                     {"StoneARound", {95, -61, -10}, 76, 22},
                                     {"StoneARound", {-40, -66, -70}, 40, 8},
                                     {"StoneARound", {22, -66, -20}, 40, 9},
                                     {"StoneARound", {-60, -61, 150}, 110, 35},
                                     {"StoneARound", {150, -61, 220}, 120, 28},
                                     {"BambooGreen", {-10, 11, 0}, 200, 126},
                                     {"BambooGreen", {50, 11, 70}, 210, 133},
                                     {"BambooGreen", {30, 11, 170}, 210, 147},
                                     {"WaterTrumpet", {14, -77, -90}, 27}}}
                 .Show();
             // Applied after the habitat is shown, to the manager found in the scene. Index 1 is
             // the second entry, so the list of qualities needs at least two.
             Shoalcore::Single<Shoalcore::AquariumManager>()->Options().Change(
                 DisplayQualities()[1]); // as on most phones
         },
         6, 480, 270},
        {"Lake", "Clear green water over heaps of rock, with cichlids close above them",
         [] {
             // No turn is given, unlike in the river scenes, so the view keeps the default
             // direction.
             ShownHabitat{.type = HabitatType::Fresh_LakeMalawi,
                          .animals = {{"DemansonsCichlid", 16, 9}, {"BristlenoseCatfish", 1, 11}},
                          .place = platform::Vector3(0.42f, 0.32f, 0.32f),
                          .raised = -3}
                 .Show();
         },
         6, 960, 540, false},
        {"Reef", "Noon: lanes of white sand under a running net of light, coral heads in groups, the high ones behind",
         [] {
             // Three kinds of very different size share the picture, and `place` puts the view
             // over the sand between the coral heads.
             ShownHabitat{
                 .type = HabitatType::Reef_Oceania,
                 .animals = {{"NeonDamsel", 18, 8}, {"BluespineUnicornfish", 3, 30}, {"BluespottedStingray", 1, 30}},
                 .place = platform::Vector3(0.5f, 0.3f, 0.37f),
                 .raised = 2}
                 .Show();
         },
         6, 960, 540, false},
        {"OpenSea", "Only water: a shining ceiling, darkness below, beams between, and schools that flash as one",
         [] {
             // Gives no `place`, as open water has no ground to choose a spot on, and the largest
             // `raised` of all habitats here, so that the bright surface comes into view.
             ShownHabitat{.type = HabitatType::Deep_Ocean,
                          .animals = {{"ScallopedHammerhead", 1, 150}, {"BlacktipReefShark", 2, 160}, {"Orca", 1, 450}},
                          .raised = 14}
                 .Show();
         },
         6, 960, 540, false},
        {"SharkFeeding", "A cloud of blood before the diver; sharks come straight at it and bite",
         [] {
             // The same sea with only the sharks. `feeds` is set in this scene alone, and its
             // entry has 75 where all others in the table have 6.
             ShownHabitat{.type = HabitatType::Deep_Ocean,
                          .animals = {{"BlacktipReefShark", 2, 160}},
                          .place = platform::Vector3(0.5f, 0.72f, 0.3f),
                          .feeds = true}
                 .Show();
         },
         75, 960, 540, false},
    };
    // The array converts to a span over all its entries, so a new scene needs no count to be
    // adjusted.
    return all;
}

} // namespace scenes
