#pragma once

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Tilts the light on its object, so that it seems to shine through waves.
class WaveLightSimulator : public platform::Component {
public:
    void OnFrame() override;
    static void Describe(platform::Fields<WaveLightSimulator>&) {}

private:
    float phaseX_ = 0, phaseY_ = 0;
};

} // namespace Shoalcore
