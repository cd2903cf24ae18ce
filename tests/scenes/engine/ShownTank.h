#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"
#include "support/engine/RecordedConnectors.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace platform {
class Camera;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {
class AquariumManager;
struct DisplayValues;
} // namespace Shoalcore

// Living tanks in test scenes. If you make something visible, add it to the tank where it belongs, in
// content/test/tanks/NAME.json, and look at that scene for a minute.
namespace scenes {

// Lengths in cm; x to the right, y upwards from the floor of the tank, z from the front pane.
struct ShownItem {
    std::string kind;
    float size = 10;
    int seed = 1;
    platform::Vector2 at; // x from the middle, z from the front
    float height = -1;    // below 0: it stands on the ground
    platform::Vector3 turned = {};

    static void Describe(platform::Fields<ShownItem>& f);
};

struct ShownCreatures {
    std::string kind;
    int count = 1;
    float size = 4;

    static void Describe(platform::Fields<ShownCreatures>& f);
};

// A dab of the brush from above, which paints a carpet.
struct ShownCarpet {
    std::string kind;
    platform::Vector2 at;
    float radius = 5, size = 3, density = 2; // density: roots per cm²

    static void Describe(platform::Fields<ShownCarpet>& f);
};

struct ShownTankData {
    platform::Vector3 size{60, 40, 40};
    bool round = false, jelly = false, stand = false, night = false;
    std::string gravelA = "SandWarm", gravelB = "GravelBrown", background = "colorDarkBlue";
    std::string wall; // kind of the rock wall at the back; empty: none
    float gravelHeight = 3, gravelHeightBack = 6;
    float cleanliness = 1;
    float lightIntensity = 1;
    platform::Color lightColor{1, 1, 1, 1};
    std::vector<ShownItem> items;
    std::vector<ShownCarpet> carpets;
    std::vector<ShownCreatures> creatures;

    static void Describe(platform::Fields<ShownTankData>& f);
};

// Creates the real managers of the engine, with display options for a fast device.
tests::RecordedScreen& SetRealStage();

// Returns the display options for minimal, medium and maximal quality.
std::array<Shoalcore::DisplayValues, 3> DisplayQualities();

// Plays the game's part for a tank in the real scene.
class ShownTank : public tests::RecordedAquarium {
public:
    // Shows the tank from the record with this name. `change` may change its data before. The tank lives as long as the
    // world.
    static ShownTank& Show(std::string_view name, const std::function<void(ShownTankData&)>& change = {});

    const ShownTankData& Data() const { return data_; }
    Shoalcore::AquariumManager& Manager() const;
    platform::Camera& Eye() const;
    // Moves the camera around the middle of the tank: `turned` degrees from the front, `raised` degrees upwards. The
    // whole tank is in view if `nearer` is 1; at 2, the camera is about half as far away.
    void LookFrom(float turned, float raised, float nearer = 1);

    void InitBackground2D() override;
    void RefreshMode() override;
    void LoadingDidFinish() override {
        RefreshMode(); // the engine has just moved the camera to the front
        Furnish();
    }

private:
    explicit ShownTank(ShownTankData data) : data_(std::move(data)) {}
    void Build();
    void Furnish();

    ShownTankData data_;
    tests::RecordedScreen* screen_ = nullptr;
    float turned_ = 0, raised_ = 0, nearer_ = 1;
    std::vector<std::unique_ptr<tests::RecordedDecoration>> decorations_;
    std::vector<std::unique_ptr<tests::RecordedCreature>> creatures_;
    std::vector<platform::Ref<Shoalcore::IDecoration>> standing_;
    std::unique_ptr<tests::RecordedGravel> gravel_;
};

} // namespace scenes
