#pragma once

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Makes a light flicker as if it shone through waves.
class WaveLightSimulator : public platform::Component {
public:
    void OnFrame() override;
    static void Describe(platform::Fields<WaveLightSimulator>&) {}

private:
    float phaseX_ = 0, phaseY_ = 0;
};

} // namespace Shoalcore
