#include "engine/scene/SceneSound.h"

#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float StillVolume = 0.33f, MovingVolume = 0.495f, StillPitch = 1, MovingPitch = 0.8f;
constexpr float GlideSeconds = 0.5f;

} // namespace

void SceneSound::Set(SoundValues values) {
    values.SfxVolume = Clamp(values.SfxVolume, SfxMinimumVolume, 1.0f);
    values.MusicVolume = Clamp01(values.MusicVolume);
    values.BubblesVolume = Clamp01(values.BubblesVolume);
    values_ = values;
    Refresh();
}

void SceneSound::Play(SfxType effect, float volume) {
    if (values_.MasterVolume <= 0 || values_.SfxVolume <= SfxMinimumVolume) return;
    platform::Sound::Play(EnumName(effect), volume);
}

void SceneSound::PlayManaged(SfxType effect) {
    if (!managed_ || *managed_ < effect) managed_ = effect;
}

void SceneSound::OnFrame() {
    if (const auto effect = std::exchange(managed_, {})) Play(*effect);
}

void SceneSound::RefreshMusic() {
    const bool fromTheSide = manager_.aquariumCamera() && manager_.aquariumCamera()->NostalgicMode();
    const bool wanted = platform::Sound::MusicLevel() > 0 &&
                        (values_.MusicOption == MusicPlayOption::MusicPlayOptionAlways ||
                         (values_.MusicOption == MusicPlayOption::MusicPlayOption2DOnly && fromTheSide));
    Playlist& songs = platform::Sound::Songs();
    const PlaylistState state = songs.State();
    if (wanted && state == PlaylistState::Paused) songs.Resume();
    if (wanted && state == PlaylistState::Stopped) songs.Start("MusicPlaylist");
    if (!wanted && (state == PlaylistState::Playing || state == PlaylistState::Crossfading)) songs.Pause();
}

void SceneSound::Refresh() {
    const float effects = values_.MasterVolume * values_.SfxVolume;
    platform::Sound::SetEffectLevel(effects);
    platform::Sound::SetMusicLevel(values_.MasterVolume * values_.MusicVolume);
    RefreshMusic();

    const IAquarium* tank = manager_.currentAquarium();
    const bool runs = tank && !tank->Paused();
    if (runs && values_.PlayBubbleSound && values_.BubblesVolume > 0 && tank->HasBubbles()) {
        if (!bubbles_.Playing()) bubbles_ = platform::Sound::Begin(EnumName(SfxType::BubbleLoop));
    } else {
        bubbles_ = {};
    }
    if (runs && effects > 0 && values_.PlayUnderwaterSound && values_.SfxVolume > SfxMinimumVolume &&
        tank->Kind() == AquariumKind::Habitat) {
        if (!underwater_.Playing()) {
            underwater_ = platform::Sound::Begin(EnumName(SfxType::UnderwaterLoop));
            underwaterWasMoving_ = false;
        }
        underwater_.FadeTo(StillVolume, 0);
    } else {
        underwater_ = {};
    }
}

void SceneSound::UpdateUnderwaterSound(bool moving) {
    if (!underwater_.Playing() || moving == underwaterWasMoving_) return;
    underwaterWasMoving_ = moving;
    underwater_.GlidePitch((moving ? MovingPitch : StillPitch) - underwater_.Pitch(), GlideSeconds);
    underwater_.FadeTo(moving ? MovingVolume : StillVolume, GlideSeconds);
}

} // namespace Shoalcore
