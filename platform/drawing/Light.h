#pragma once

#include "platform/maths/Color.h"
#include "platform/scene/Component.h"

namespace platform {

template <class T>
class Fields;

// Directional light along its object's +z. Each thing is lit by the strongest light whose mask includes its layer.
class Light : public Component {
public:
    platform::Color Color() const { return color_; }
    void SetColor(platform::Color color) { color_ = color; }
    float Intensity() const { return intensity_; }
    void SetIntensity(float intensity) { intensity_ = intensity; }
    uint32_t CullingMask() const { return cullingMask_; }
    void SetCullingMask(uint32_t mask) { cullingMask_ = mask; }

    static void Describe(Fields<Light>& fields);

protected:
    void Switched(bool on) override;

private:
    platform::Color color_{1, 1, 1, 1};
    float intensity_ = 1;
    uint32_t cullingMask_ = ~0u;
};

} // namespace platform
