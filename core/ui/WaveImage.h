#pragma once

#include "platform/ui/Graphic.h"

#include <vector>

namespace kt7 {

// One band of water. Heights are fractions of the rectangle's height.
struct WaveData {
    platform::Color upperColor, lowerColor; // of its edges
    float center = 0;                       // mean height of the upper edge
    float amplitude = 0;                    // of the upper edge
    float speed = 0;                        // radians per second
    float heightMax = 0, heightMin = 0;     // between which its thickness swings
    float numberOfWaves = 0;                // half-periods across the rectangle, on a screen of 3 : 2
    bool hide = false;

    static void Describe(platform::Fields<WaveData>& fields);
};

// Moving water: bands of waves, later ones before earlier ones.
class WaveImage final : public platform::Graphic, public platform::RectListener {
public:
    static std::vector<WaveData> DefaultWaveData();

    void OnCreated() override;
    void OnFrame() override { MarkVerticesDirty(); }
    void OnRectChanged() override;
    // While the number of vertices stays, they are only moved.
    void FillMesh(platform::UiMesh& mesh) override;
    static void Describe(platform::Fields<WaveImage>& fields);

private:
    bool needsToRecreateMesh_ = true;
    int verticesPerRow_ = 40; // pairs of an upper and a lower one
    std::vector<WaveData> waveData_ = DefaultWaveData();
    float szMult_ = 1; // aspect ratio of the screen against 3 : 2
};

} // namespace kt7
