#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/sound/Sound.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;

// MusicPlayOption2DOnly: music plays only while the tank is seen straight from the side.
PLATFORM_ENUM(MusicPlayOption, int32_t, MusicPlayOptionAlways, MusicPlayOptionNone, MusicPlayOption2DOnly)

// The player's sound options. Volumes are from 0 to 1.
struct SoundValues {
    float MasterVolume = 0, SfxVolume = 0, MusicVolume = 0, BubblesVolume = 1;
    MusicPlayOption MusicOption = MusicPlayOption::MusicPlayOptionAlways;
    bool PlayUnderwaterSound = false, PlayBubbleSound = false;
};

// The sound of the scene: effects, music, and the loops of bubbles and of the sea.
class SceneSound {
public:
    static constexpr float SfxMinimumVolume = 0.01f; // effects are played only above this volume

    explicit SceneSound(AquariumManager& manager) : manager_(manager) {}

    const SoundValues& Values() const { return values_; }
    void Set(SoundValues values);

    void Play(SfxType effect, float volume = 1);
    // Plays the effect in the next OnFrame. Of several effects, only the one that SfxType lists last is heard.
    void PlayManaged(SfxType effect);
    // Starts and stops music and loops as the scene and the options require.
    void Refresh();
    void UpdateUnderwaterSound(bool moving); // the sea's loop is louder and deeper while the diver moves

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
