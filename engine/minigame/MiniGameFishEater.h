#pragma once

#include "engine/contract/scene/IMiniGame.h"
#include "engine/minigame/FishEaterCreature.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string>
#include <vector>

namespace platform {
class Camera;
class ParticleSystem;
template <class T>
class Fields;
} // namespace platform

namespace QVMinGame {

class MgBackgroundLayer;
struct MgBackgroundData;

// The mini game "Eat or be eaten": the player steers a fish in the plane z = 0, eats smaller fish and flees from a
// hunter. An IConnectorMiniGame keeps the score and decides when a run ends.
class MiniGameFishEater : public platform::Component, public virtual IMiniGame {
public:
    // Names of species in the content. For the player and the hunter, only the first one is used.
    std::vector<std::string> playerFishData, foodFishData, hunterFishData;
    std::vector<const MgBackgroundData*> availableBackgrounds;

    MiniGameFishEater();
    ~MiniGameFishEater() override;

    void CreateGame(IConnectorMiniGame* gfxMiniGame) override;
    void PauseGame(bool pause) override;
    void DestroyGame() override;
    bool IsLoaded() const override;
    bool IsPaused() const override { return paused_; }
    float Difficulty() const override { return relativeDifficulty_; }
    uint32_t Stage() const override { return stage_; }
    bool ScaleDownMode() const override { return scaleDownMode_; }
    void SetScaleDownMode(bool on) override;

    platform::Camera* fishCamera() const { return camera_.Get(); }
    platform::Vector3 PlayerPosition() const { return player_ ? player_->centerPosition() : platform::Vector3(); }

    // Called by the creatures' sensors. EatCreature and EatPlayer may end the game and destroy all creatures: touch
    // none of them afterwards.
    void EatCreature(Shoalcore::IFish& fish, FishEaterCreature& attacker);
    void FleeingFromCreature(Shoalcore::IFish& fish, FishEaterCreature& attacker);
    void EatPlayer(Shoalcore::IFish& fish);

    // For tests.
    FishEaterCreature* player() const { return player_.get(); }
    FishEaterCreature* hunter() const { return hunter_.get(); }
    const std::vector<FishEaterCreature*>& activeNpcFish() const { return activeNpcFish_; }
    int MaxFoodNpcCount() const { return maxFoodNpcCount_; }
    int PooledCount() const;

    // Maps 0..1 to 0..1 by an S-curve, which is the steeper in the middle the larger `bias` is.
    static float PowerBias(float value, float bias);

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPhysicsStep() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<MiniGameFishEater>& f);

private:
    using Pool = std::vector<FishEaterCreature*>;
    struct Food {
        std::vector<std::unique_ptr<FishEaterCreature>> All;
        Pool Waiting;
    };

    void EnterSea();
    void MakeFood();
    void ChooseBackground();
    void ShowPicture();
    void FollowPlayer();
    void UpdatePlayer();
    void UpdateNpcFish(bool firstSpawn);
    void UpdateHunter(float seconds);
    void Despawn(size_t index);
    void Spawn(platform::Vector3 position);
    FishEaterCreature* FindFood(const Shoalcore::IFish& fish) const; // null if it isn't food in play
    void EmitBubbles();

    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::ParticleSystem> bubbles_;

    IConnectorMiniGame* connector_ = nullptr;
    bool gameCreated_ = false, paused_ = true, scaleDownMode_ = false;
    float relativeDifficulty_ = 1;
    uint32_t stage_ = 1;

    std::unique_ptr<FishEaterCreature> player_, hunter_;
    std::vector<Food> food_; // one entry per species
    Pool activeNpcFish_;
    int maxFoodNpcCount_ = 0;
    float spawnRadius_ = 0, despawnRadius_ = 0;   // around the player, cm
    float hunterInterval_ = 0, hunterTimer_ = 0;  // seconds
    platform::Vector3 playerDirection_{-1, 0, 0}; // the last direction that the player steered
    float bubbleOffset_ = 0, maxBubbleRate_ = 0;

    std::unique_ptr<MgBackgroundLayer> background_;
    const MgBackgroundData* currentBackgroundData_ = nullptr; // of the latest game: the next one gets another
};

} // namespace QVMinGame
