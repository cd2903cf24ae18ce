#pragma once

#include "engine/base/MeshRecipe.h"
#include "platform/maths/Quaternion.h"
#include "platform/maths/Vector.h"

#include <array>
#include <vector>

namespace platform {
template <class T>
class Fields;
}

// A jellyfish is a soft body: points that are connected by springs. Each point moves a bone of the skin.
namespace JellyEngine {

// Values for the three key poses of a pulse: closed, half open and open.
using PulseKeys = std::array<float, 3>;

// A point of the body at rest. Positions are relative to the bell's centre, in radii of the bell; +z points to the
// bell's top.
struct BodyPoint {
    std::array<platform::Vector3, 3> rest; // for each key pose of the pulse
    bool rooted = true;                    // drawn back to its rest position, the stronger the further away
    float friction = 0.92f;                // share of its velocity that remains after a step
    float weight = 100;                    // how much forces move it, in percent
    float girth = 0.08f;                   // how far the skin stands out around it
    int hangsFrom = -1;                    // the point where its arm or thread begins; -1 for other points
    int lookAt = -1, up = -1;              // points that define its rotation: +z points to `lookAt`, +y towards `up`
    int opposite = -1; // point on the other side of the bell, which moves along when this one slides along a wall
};

// A spring between two points. Its length changes with the pulse.
struct BodyLink {
    int a = 0, b = 0;
    PulseKeys length{};
    float weightA = 0.5f, weightB = 0.5f; // share of the correction that moves each end
    bool seam = false;                    // only pulls when it is stretched to more than 1.5 times its length
    bool ageControlled = false;           // grows with age
};

// The body that all jellyfish of a species share.
struct JellyBody {
    std::vector<BodyPoint> points;
    std::vector<BodyLink> links;
    int centre = 0, top = 1, turn = 1;     // `turn` gets the steering force
    std::vector<int> mainBody, extensions; // points that the thrust moves forwards, and points that it pushes back
    PulseKeys bellRadius{};
    Shoalcore::PlainMesh skin; // a bone for each point

    platform::Quaternion Turned(int point, const std::vector<platform::Vector3>& places) const;
};

// The shape of a jellyfish. The defaults are those of a moon jelly.
struct JellyForm {
    float height = 1;  // of the bell
    float opacity = 0; // of the bell; 0: like glass
    float rim = 0;     // half the thickness of the bell's rim, which is then turned in; 0: a thin edge
    bool rings = true;
    bool rays = false;  // dark stripes from the top of the bell to its rim
    float arms = 1;     // length
    bool clubs = false; // eight thick arms instead of the frilled ones
    float threads = 1;  // length; long threads are fewer and thicker; 0: none

    static void Describe(platform::Fields<JellyForm>& f);
};

JellyBody MakeJelly(const JellyForm& form);

} // namespace JellyEngine
