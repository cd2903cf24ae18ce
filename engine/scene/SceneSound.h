#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/sound/Sound.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;

// 2DOnly: while the tank is looked at from the side.
PLATFORM_ENUM(MusicPlayOption, int32_t, MusicPlayOptionAlways, MusicPlayOptionNone, MusicPlayOption2DOnly)

// What the player chose. Volumes from 0 to 1.
struct SoundValues {
    float MasterVolume = 0, SfxVolume = 0, MusicVolume = 0, BubblesVolume = 1;
    MusicPlayOption MusicOption = MusicPlayOption::MusicPlayOptionAlways;
    bool PlayUnderwaterSound = false, PlayBubbleSound = false;
};

// All sound of the scene: effects, music, and the loops of bubbles and of the sea.
class SceneSound {
public:
    static constexpr float SfxMinimumVolume = 0.01f; // effects are heard above it

    explicit SceneSound(AquariumManager& manager) : manager_(manager) {}

    const SoundValues& Values() const { return values_; }
    void Set(SoundValues values);

    void Play(SfxType effect, float volume = 1);
    void PlayManaged(SfxType effect); // of several in a frame the last one of the list is heard
    void Refresh();                   // music and loops follow the scene, its pause and the values
    void UpdateUnderwaterSound(bool moving);

    void OnFrame();

private:
    void RefreshMusic();

    AquariumManager& manager_;
    SoundValues values_;
    std::optional<SfxType> managed_;
    platform::SoundHandle bubbles_, underwater_;
    bool underwaterWasMoving_ = false;
};

} // namespace Shoalcore
