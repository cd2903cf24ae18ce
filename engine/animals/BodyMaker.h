#pragma once

#include "engine/base/MeshRecipe.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// Builds the bodies of animals in code: bones, and a skin that consists of tubes and fins. +z points forwards, +y up.
// Each type of animal has its own unit of length, such as the width of a crab's shell.
namespace Shoalcore {

// A cross-section of a BodyTube.
struct BodyRing {
    platform::Vector3 Middle{};
    float Half = 0.1f, Above = 0.1f, Below = 0.1f; // half the width, and the heights over and under the middle
};

// A bone that moves the part of a tube or fin from `From` to the next bone's `From`. 0 is the beginning of the tube or
// fin, 1 its end.
struct BoneReach {
    int Bone = 0;
    float From = 0;
};

// A tube-shaped part, such as a limb.
struct BodyTube {
    int Part = 0;                  // number of the body part, for the program that paints the textures
    std::vector<BodyRing> Rings{}; // connected smoothly
    std::vector<BoneReach> Bones{};
    float Blend = 0.1f; // length of the transition between two bones, as a share of the tube
    float Square = 2;   // shape of the cross-sections: 2 is an ellipse, higher values are closer to a rectangle
    int Around = 12, Between = 3;             // points per ring; rows from ring to ring
    float RoundStart = 0.7f, RoundEnd = 0.7f; // how far the ends bulge, as a share of the radius; 0: flat
    bool Open = false;                        // without ends, for tubes whose ends nobody sees
    platform::Vector3 Up = platform::AxisY;
    std::optional<platform::Vector3> Across{}; // direction of the rings' width; none: at right angles to tube and Up
    // Moves a point of the skin. Both shares run from 0 to 1: `along` the tube, and `around` it from its right side
    // over the top, as seen in the tube's direction.
    std::function<void(platform::Vector3& point, float along, float around)> Shape{};
};

// A cross-section of a fin. It begins at `Lead` on the leading edge and is `Chord` long, in the direction of
// BodyFin::Back.
struct FinSection {
    platform::Vector3 Lead{};
    float Chord = 0.1f;
};

// A thin part, such as a fin or a flipper.
struct BodyFin {
    int Part = 0;
    std::vector<FinSection> Sections{}; // from the root to the tip
    platform::Vector3 Back{0, 0, -1};
    float Thick = 0.12f; // thickness as a share of the chord
    std::vector<BoneReach> Bones{};
    float Blend = 0.1f;
    int Around = 8, Between = 3;
};

class BodyMaker {
public:
    // Adds a bone with this rest pose in the frame of the whole body. Returns its index.
    int Bone(std::string name, int parent, platform::Vector3 position, platform::Quaternion rotation = {});
    void Add(const BodyTube& tube);
    void Add(const BodyFin& fin);
    // Adds a convex collider with these corners.
    void Hull(std::vector<platform::Vector3> corners) { mesh_.Hulls.push_back(std::move(corners)); }

    platform::Vector3 PlaceOf(int bone) const { return places_[static_cast<size_t>(bone)].position; }
    const std::vector<platform::Vector3>& Positions() const { return mesh_.Positions; }

    // Returns the mesh. Texture coordinates: x and y are the position in the textures, z is the number of the part, w
    // the position along the part (0 to 1).
    PlainMesh Finish();

private:
    struct Place {
        platform::Vector3 position;
        platform::Quaternion rotation;
    };
    struct Chart {
        size_t first = 0, end = 0; // range of vertices
        platform::Vector2 size{};  // size of the part on the body
    };

    PlainMesh mesh_;
    std::vector<Place> places_;
    std::vector<Chart> charts_;
};

} // namespace Shoalcore
