/*
 * Runs the fish eating game with a stand-alone player, at two difficulties. Play sets the real
 * stage, switches off the orbit camera and creates a FishEaterPlayer, which registers itself with
 * the MiniGameManager on its first frame. The game then asks it for difficulty, stage and
 * direction, and reports back when the player's fish is caught.
 */
#include "engine/contract/animals/IFish.h"
#include "engine/contract/scene/Single.h"
#include "engine/minigame/MiniGameFishEater.h"
#include "engine/minigame/MiniGameManager.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Scenes.h"
#include "scenes/engine/ShownTank.h"

#include <SDL.h>

namespace scenes {

using namespace platform;

namespace {

// Steers the player's fish by the keys W, A, S and D. While none is pressed, the fish hunts by itself. When it is
// caught, the game starts again.
class FishEaterPlayer : public Component, public virtual QVMinGame::IConnectorMiniGame {
public:
    // Has to be set in the creation callback, before the first frame starts a game that may read
    // it through Difficulty.
    float Hardness = 0;

    void SetConnected(QVMinGame::IMiniGame* miniGame) override { game_ = miniGame; }
    void GenerationDidFinish() override {}
    void FishEaten() override {}
    void PlayerDestroyedByHunter() override { caught_ = true; }
    float Difficulty() const override { return Hardness; }
    uint32_t Stage() const override { return 1; }
    // Opposite keys cancel out and count as no key, so the fish hunts by itself then too. W and D
    // together give (1, 1), normalized to about (0.71, 0.71), so slanting moves aren't faster.
    // Without SDL video no keys are read at all.
    Vector2 GetMoveDir() const override {
        const uint8_t* const keys = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetKeyboardState(nullptr) : nullptr;
        const auto held = [keys](SDL_Scancode key) { return keys && keys[key] ? 1.0f : 0.0f; };
        const Vector2 steered(held(SDL_SCANCODE_D) - held(SDL_SCANCODE_A), held(SDL_SCANCODE_W) - held(SDL_SCANCODE_S));
        return steered == Vector2() ? ToNextFish() : steered.Normalized();
    }

    void OnFrame() override {
        auto& games = *Shoalcore::Single<QVMinGame::MiniGameManager>();
        // Covers both the first start and the restart. PlayerDestroyedByHunter only sets a flag,
        // so the game isn't replaced in the middle of its own callback.
        if (!game_ || caught_) games.SetCurrentGame(this);
        caught_ = false;
        // A paused game is resumed here, but not before it has loaded.
        if (game_ && game_->IsLoaded() && game_->IsPaused()) game_->PauseGame(false);
    }

private:
    Vector2 ToNextFish() const {
        // Needs a connected game, and the cast to a reference throws if that game is of another
        // kind.
        const auto& eater = dynamic_cast<const QVMinGame::MiniGameFishEater&>(*game_);
        const Vector3 own = eater.PlayerPosition();
        // Zero means that no fish has been found yet. Distance is measured in all three axes, but
        // only x and y steer: of the offsets (3, 4, 12) and (0, 5, 0), with lengths 13 and 5, the
        // second wins and gives (0, 1).
        Vector3 best;
        for (const QVMinGame::FishEaterCreature* fish : eater.activeNpcFish()) {
            const Vector3 way = fish->centerPosition() - own;
            if (best == Vector3() || way.Length() < best.Length()) best = way;
        }
        return Vector2(best.x, best.y).Normalized();
    }

    QVMinGame::IMiniGame* game_ = nullptr;
    bool caught_ = false;
};

void Play(float difficulty) {
    SetRealStage();
    Shoalcore::Single<Shoalcore::AquariumManager>()->OrbitCamera().Owner().SetActive(false);
    Create("Player").Add<FishEaterPlayer>([=](FishEaterPlayer& player) { player.Hardness = difficulty; });
}

} // namespace

std::span<const TestScene> MiniGameScenes() {
    static const TestScene all[] = {
        {"FishEater",
         "Eat or be eaten, steered by W, A, S and D: one's own fish in the middle, small fish before a wall of rocks "
         "or roots that loses itself in haze",
         [] { Play(0); }, 240, 960, 540, false},
        {"FishEaterHunted", "A later stage: the hunter is there within a second", [] { Play(1.1f); }, 300, 960, 540,
         false},
    };
    return all;
}

} // namespace scenes
