/*
 * Runs one round of the mini game on a fixed stock of fish. CreateGame builds the player, the
 * hunter and pools of food fish, fills the sea and leaves the game paused until PauseGame(false).
 * Then OnFrame steers the player and recycles food that is eaten or left behind, OnPhysicsStep
 * lets the mouths look for prey, and OnLateFrame moves the camera. The creatures report back
 * through EatCreature, FleeingFromCreature and EatPlayer, which tell the connector of catches and
 * of the player's end. The flags gameCreated_ and paused_ decide which of these calls have an
 * effect.
 */
#include "engine/minigame/MiniGameFishEater.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/minigame/FishEaterConfig.h"
#include "engine/minigame/MgBackgroundLayer.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/species/FishData.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Surroundings.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/physics/Physics.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace QVMinGame {

using namespace platform;
using Shoalcore::IFish, Shoalcore::Single;

namespace {

// This is the area of a circle with a radius of about 43.5 cm. MakeFood scales the number of fish
// by the spawn circle's area relative to it.
constexpr float ReferenceSpawnArea = 5945.146f; // cm²: the area for which BaseFishPoolSize holds
constexpr size_t MostFoodSpecies = 3;
constexpr float PlayerSpeed = 0.25f;

// Returns the species with these names. Skips names that the library doesn't know.
std::vector<std::shared_ptr<Shoalcore::FishData>> Species(const std::vector<std::string>& names) {
    std::vector<std::shared_ptr<Shoalcore::FishData>> species;
    auto* const library = Single<Shoalcore::IFishLibrary>();
    for (const std::string& name : names)
        if (auto found = library ? library->GetFishData(name) : nullptr) species.push_back(std::move(found));
    return species;
}

Random& Chance() { return World::Now().Chance(); }
Vector3 Turned(Vector3 way, float degrees) { return AngleAxis(degrees, AxisZ) * way; }
// Returns a distance from the player: from just outside the view (share 0) to where fish are removed (share 1).
float Outside(float spawnRadius, float despawnRadius, float share) {
    // With radii of 40 and 60, a share of 0.5 gives 50 and a share of 0.9 gives 58.
    return spawnRadius + (despawnRadius - spawnRadius) * share;
}

} // namespace

MiniGameFishEater::MiniGameFishEater() = default;
MiniGameFishEater::~MiniGameFishEater() = default;

void MiniGameFishEater::OnCreated() {
    camera_ = Owner().GetInChildren<Camera>();
    bubbles_ = Owner().GetInChildren<ParticleSystem>();
    if (camera_) camera_->Owner().SetActive(false);
}

void MiniGameFishEater::OnDestroyed() {
    // While the program quits, the options aren't applied again and the connector isn't told. The
    // creatures are still freed by their unique_ptrs.
    if (!World::Now().HasQuit()) DestroyGame();
}

void MiniGameFishEater::CreateGame(IConnectorMiniGame* gfxMiniGame) {
    DestroyGame();
    const auto player = Species(playerFishData), hunter = Species(hunterFishData);
    // Giving up here leaves player_ null, so there is no game and DestroyGame has nothing to undo.
    if (!camera_ || player.empty() || hunter.empty()) return;
    paused_ = true;
    connector_ = gfxMiniGame;
    relativeDifficulty_ = connector_ ? connector_->Difficulty() : 1;
    stage_ = connector_ ? connector_->Stage() : 1;
    playerDirection_ = {-1, 0, 0};
    // The connector learns of the game before it is built: IsLoaded is still false at this point.
    if (connector_) connector_->SetConnected(this);

    player_ = std::make_unique<FishEaterCreature>(*player.front(), FecType::Player, *this);
    hunter_ = std::make_unique<FishEaterCreature>(*hunter.front(), FecType::Hunter, *this);
    // The timer starts with a full interval, so no hunter appears at the very start.
    hunterInterval_ = hunterTimer_ = FishEaterConfig::HunterInterval(relativeDifficulty_);

    camera_->Owner().SetActive(true);
    FollowPlayer();
    // The fish swim in the plane z = 0, so the camera's |z| is its distance from them, and the two
    // corners span the visible part of that plane.
    const float away = std::fabs(camera_->Transform().Position().z);
    const Vector3 low = camera_->ViewportToWorld({0, 0, away}), high = camera_->ViewportToWorld({1, 1, away});
    // Half the diagonal of the view plus 5 cm lies outside the view in every direction. A view of
    // 80 by 60 cm has a diagonal of 100, which gives a spawn radius of 55 and a despawn radius of
    // 82.5.
    spawnRadius_ = 5 + Distance(low, high) / 2;
    despawnRadius_ = 1.5f * spawnRadius_;
    maxBubbleRate_ = camera_->Aspect() * 30;
    bubbleOffset_ = Chance().Float(0, 10);
    if (bubbles_) {
        EmitterShape around = bubbles_->Emitter();
        // The emitter is half as large again as the view, so bubbles also rise beyond its edges
        // and are there when the player swims on.
        around.Scale = {std::fabs(high.x - low.x) * 1.5f, std::fabs(high.y - low.y) * 1.5f, 10};
        bubbles_->SetEmitter(around);
        bubbles_->Clear();
    }
    // This needs spawnRadius_, which sets the number of fish.
    MakeFood();
    ChooseBackground();
    EnterSea();
    // PauseGame does nothing until this is set, so it has to come before the call below.
    gameCreated_ = true;
    UpdateNpcFish(true);
    PauseGame(true);
    const auto* const manager = Single<Shoalcore::IAquariumManager>();
    SetScaleDownMode(manager && manager->ScaleDownMode());
}

// Switches off the tank's borders, shadows, caustics and reflections, whatever the player's options say. DestroyGame
// applies the options again.
void MiniGameFishEater::EnterSea() {
    if (auto* const manager = Single<Shoalcore::IAquariumManager>()) manager->SetBorderInShader(nullptr);
    Globals::Set("_ShadowPower", 0.0f);
    if (auto* const shaders = Single<Shoalcore::ShcManager>()) {
        for (const GlobalKeyword* off : {&shaders->SHADOW, &shaders->SHADOW_VOLUME, &shaders->USE_TERRAIN_SMOOTHING,
                                         &shaders->CAUSTICS, &shaders->CAUSTIC_OCEAN_OVERRIDE})
            off->SetOn(false);
        shaders->NOREFLECTION.SetOn(true);
        shaders->USE_UNDERWATER_LIGHTING.SetOn(true);
    }
    const int fish = Shoalcore::EngineLayers::Now().fishPhyLayer;
    // Fish bodies pass through each other instead of being pushed apart.
    Physics::SetLayersCollide(fish, fish, false);
    ShowPicture();
}

void MiniGameFishEater::DestroyGame() {
    // player_ marks whether there is a game. This makes a second call harmless and lets CreateGame
    // call this without asking.
    if (!player_) return;
    // From here on, reports from the creatures are ignored.
    gameCreated_ = false;
    // This list only points to fish that food_ owns, so it is emptied before they are freed.
    activeNpcFish_.clear();
    food_.clear();
    hunter_.reset();
    player_.reset();
    background_.reset();
    if (camera_) camera_->Owner().SetActive(false);
    if (auto* const shaders = Single<Shoalcore::ShcManager>()) {
        shaders->NOREFLECTION.SetOn(false);
        shaders->USE_UNDERWATER_LIGHTING.SetOn(false);
    }
    if (auto* const manager = Single<Shoalcore::IAquariumManager>()) manager->ApplyOptions();
    // connector_ is already null when the connector hears of the end, so nothing it calls in
    // return can reach it through this object.
    if (IConnectorMiniGame* const connector = std::exchange(connector_, nullptr)) connector->SetConnected(nullptr);
}

void MiniGameFishEater::MakeFood() {
    std::vector<std::shared_ptr<Shoalcore::FishData>> species = Species(foodFishData);
    // Shuffles the species by swapping each place with a random one from there to the end. Cutting
    // the list afterwards leaves a random choice.
    for (size_t i = 0; i < species.size(); ++i)
        std::swap(species[i],
                  species[static_cast<size_t>(Chance().Int(static_cast<int>(i), static_cast<int>(species.size())))]);
    species.resize(std::min(species.size(), MostFoodSpecies));
    const float area = Pi * spawnRadius_ * spawnRadius_ / ReferenceSpawnArea;
    // If the area is twice the reference and the base size is 30, each species gets 2 * 30 / 3 =
    // 20 fish. The divisor stays 3 with fewer species, so a single species means 20 fish in play,
    // not 60.
    const int each =
        std::max(static_cast<int>(std::lrint(area * FishEaterConfig::BaseFishPoolSize(relativeDifficulty_) / 3)), 0);
    maxFoodNpcCount_ = each * static_cast<int>(species.size());
    for (const std::shared_ptr<Shoalcore::FishData>& kind : species) {
        Food& food = food_.emplace_back();
        // The two spare fish per species let Spawn take another fish than the one that has just
        // left. If `each` is 0, there are no spares either.
        for (int i = 0; each > 0 && i < each + 2; ++i) {
            food.All.push_back(std::make_unique<FishEaterCreature>(*kind, FecType::Food, *this));
            food.Waiting.push_back(food.All.back().get());
        }
    }
}

void MiniGameFishEater::ChooseBackground() {
    std::vector<const MgBackgroundData*> others = availableBackgrounds;
    // Leaves out the background of the latest game, unless it is the only one.
    if (others.size() > 1) std::erase(others, currentBackgroundData_);
    // Without a background, background_ stays null, which IsLoaded accepts as loaded.
    if (others.empty()) return;
    currentBackgroundData_ = others[static_cast<size_t>(Chance().Below(static_cast<int>(others.size())))];
    const Color top = currentBackgroundData_->topColor, bottom = currentBackgroundData_->bottomColor;
    camera_->SetBackground(Lerp(bottom, top, 0.5f));
    background_ = std::make_unique<MgBackgroundLayer>(*camera_, *currentBackgroundData_);
}

bool MiniGameFishEater::IsLoaded() const { return gameCreated_ && (!background_ || background_->IsLoaded()); }

// Resuming calls EnterSea again, as the player may have changed the options meanwhile.
void MiniGameFishEater::PauseGame(bool pause) {
    if (!gameCreated_) return;
    paused_ = pause;
    for (FishEaterCreature* const fish : activeNpcFish_) fish->Pause(pause);
    player_->Pause(pause);
    hunter_->Pause(pause);
    if (bubbles_) pause ? bubbles_->Pause() : bubbles_->Play();
    if (!pause) EnterSea();
}

void MiniGameFishEater::SetScaleDownMode(bool on) {
    scaleDownMode_ = on;
    ShowPicture();
}

// Takes the options anew on each call, so changes made during a pause show once EnterSea runs
// again.
void MiniGameFishEater::ShowPicture() {
    Shoalcore::CameraPicture* const picture = camera_ ? camera_->Owner().Get<Shoalcore::CameraPicture>() : nullptr;
    if (!picture) return;
    Shoalcore::CameraPictureSettings settings{.ScaleDown = scaleDownMode_};
    if (const auto* const manager = World::Now().Single<Shoalcore::AquariumManager>()) {
        const Shoalcore::DisplayValues& options = manager->Options().Values();
        settings.AntiAliasing = options.AAEnabled;
        settings.Bloom = options.BloomEnabled;
        settings.DepthOfField = options.DepthOfFieldEnabled;
    }
    if (player_ && player_->fish()) picture->SetFocus(&player_->fish()->myTransform());
    picture->SetSettings(settings);
}

void MiniGameFishEater::OnFrame() {
    if (!IsLoaded() || paused_) return; // until it has loaded, the player can't see what hunts him
    UpdatePlayer();
    UpdateNpcFish(false);
    if (!bubbles_) return;
    const Vector3 player = PlayerPosition();
    // The rate depends on the place, not on time, so some regions are rich in bubbles and others
    // nearly empty. The strong bias sharpens this: noise of 0.4 gives about 0.08 of the full rate,
    // noise of 0.6 about 0.92.
    bubbles_->SetRate(PowerBias(Perlin(bubbleOffset_ + player.x * 0.005f, player.y * 0.005f), 8) * maxBubbleRate_);
}

// Goes on during a pause too, so the camera and the background stay in place behind a paused game.
void MiniGameFishEater::OnLateFrame() {
    if (!gameCreated_) return;
    FollowPlayer();
    if (background_) background_->DrawBackground();
}

void MiniGameFishEater::OnPhysicsStep() {
    if (!gameCreated_ || paused_) return;
    player_->UpdateMouth();
    if (hunter_->IsUsed()) hunter_->UpdateMouth();
}

void MiniGameFishEater::FollowPlayer() {
    const Vector3 player = PlayerPosition();
    camera_->Transform().SetPosition({player.x, player.y, camera_->Transform().Position().z});
}

void MiniGameFishEater::UpdatePlayer() {
    const Vector2 stick = connector_ ? connector_->GetMoveDir() : Vector2();
    // Ignores a stick pushed by less than a tenth, since 0.1 squared is 0.01. The player then
    // keeps his last direction, as he never stops. Normalizing makes the speed independent of how
    // far the stick is pushed.
    if (Dot(stick, stick) > 0.01f) playerDirection_ = Vector3(stick.x, stick.y, 0).Normalized();
    player_->UpdateDirectionAndSpeed(playerDirection_, PlayerSpeed);
}

void MiniGameFishEater::UpdateNpcFish(bool firstSpawn) {
    const float seconds = World::Now().Time().FrameSeconds();
    const Vector3 mouth = player_->mouthPosition(), center = player_->centerPosition();
    // Goes backwards because Despawn erases the entry: the ones that move down have already been
    // visited.
    for (size_t i = activeNpcFish_.size(); i-- > 0;) {
        const bool near = Distance(activeNpcFish_[i]->centerPosition(), mouth) <= despawnRadius_;
        // A fish that is too far away is removed without an update.
        if (!near || !activeNpcFish_[i]->Update(seconds)) Despawn(i);
    }
    const float middle = Outside(spawnRadius_, despawnRadius_, 0.5f);
    for (int missing = maxFoodNpcCount_ - static_cast<int>(activeNpcFish_.size()); missing > 0; --missing) {
        // The first fish are spread all around, from 15 cm away, and may be in view. Later ones
        // appear ahead of the player, up to 45 degrees to either side and out of sight: at a spawn
        // radius of 55 they start at 68.75.
        if (firstSpawn) {
            const float turn = Chance().Float(0, 360), away = Chance().Float(15, middle);
            Spawn(center + Turned(AxisX, turn) * away);
        } else {
            Spawn(center + Turned(playerDirection_, Chance().Float(-45, 45)) * middle);
        }
    }
    if (!firstSpawn) UpdateHunter(seconds);
}

// Moves the hunter, or removes it if it is too far from the player. If there is none, lets one appear after a while.
void MiniGameFishEater::UpdateHunter(float seconds) {
    if (hunter_->IsUsed()) {
        if (Distance(hunter_->centerPosition(), player_->mouthPosition()) > despawnRadius_)
            hunter_->SetUnused();
        else
            hunter_->Update(seconds);
        return;
    }
    // The timer runs only while no hunter is in play, so the interval counts from the moment the
    // last one left.
    hunterTimer_ -= seconds;
    if (hunterTimer_ > 0) return;
    hunterTimer_ = hunterInterval_;
    // The hunter comes from ahead, 30 to 60 degrees off the player's course on either side. A
    // share of 0.9 is far out but still within the distance at which it would be removed.
    const float turn = Chance().Float(30, 60), side = Chance().Value() < 0.5f ? 1.0f : -1.0f;
    hunter_->SetUsed(player_->centerPosition() +
                         Turned(playerDirection_, turn * side) * Outside(spawnRadius_, despawnRadius_, 0.9f),
                     1);
}

// Places a food fish, of the species with the most fish in its pool. Does nothing if all pools are empty.
void MiniGameFishEater::Spawn(Vector3 position) {
    const auto most = std::ranges::max_element(food_, {}, [](const Food& food) { return food.Waiting.size(); });
    if (most == food_.end() || most->Waiting.empty()) return;
    FishEaterCreature* const fish = most->Waiting.front();
    // Taking the front while Despawn adds at the back reuses the fish that has waited longest.
    most->Waiting.erase(most->Waiting.begin());
    fish->SetUsed(position, 0.5f);
    activeNpcFish_.push_back(fish);
}

void MiniGameFishEater::Despawn(size_t index) {
    FishEaterCreature* const fish = activeNpcFish_[index];
    activeNpcFish_.erase(activeNpcFish_.begin() + static_cast<std::ptrdiff_t>(index));
    fish->SetUnused();
    const auto owns = [fish](const auto& one) { return one.get() == fish; };
    // Only the species that owns the fish gets it back, which keeps the pools apart.
    for (Food& food : food_)
        if (std::ranges::any_of(food.All, owns)) food.Waiting.push_back(fish);
}

int MiniGameFishEater::PooledCount() const {
    size_t count = 0;
    for (const Food& food : food_) count += food.Waiting.size();
    return static_cast<int>(count);
}

FishEaterCreature* MiniGameFishEater::FindFood(const IFish& fish) const {
    const auto found = std::ranges::find_if(activeNpcFish_, [&](const auto* one) { return one->IsFish(fish); });
    return found == activeNpcFish_.end() ? nullptr : *found;
}

void MiniGameFishEater::EatCreature(IFish& fish, FishEaterCreature& attacker) {
    FishEaterCreature* const eaten = gameCreated_ && !paused_ ? FindFood(fish) : nullptr;
    // A fish that is fading out was eaten already and must not count twice. It stays in
    // activeNpcFish_ until UpdateNpcFish removes it.
    if (!eaten || eaten->IsFadingOut()) return;
    EmitBubbles();
    eaten->SetEscapingFrom(&attacker);
    eaten->FadeOut(0.125f);
    // The hunter may eat food as well, but only the player's catches are reported. The call comes
    // last because the connector may end the game in it, which frees both creatures.
    if (connector_ && &attacker == player_.get()) connector_->FishEaten();
}

void MiniGameFishEater::FleeingFromCreature(IFish& fish, FishEaterCreature& attacker) {
    FishEaterCreature* const food = gameCreated_ ? FindFood(fish) : nullptr;
    // Flight from the player takes precedence: food that flees from him doesn't turn to flee from
    // the hunter.
    if (food && !food->IsFadingOut() && food->EscapingFrom() != player_.get()) food->SetEscapingFrom(&attacker);
}

void MiniGameFishEater::EatPlayer(IFish& fish) {
    if (!gameCreated_ || paused_ || !(player_->IsFish(fish) || hunter_->IsFish(fish))) return;
    // Pausing first makes further reports return early, so the connector hears of the player's end
    // once.
    PauseGame(true);
    if (connector_) connector_->PlayerDestroyedByHunter();
}

void MiniGameFishEater::EmitBubbles() {
    if (!bubbles_) return;
    Random& chance = Chance();
    for (int i = 0; i < 10; ++i) {
        const Vector3 at = player_->mouthPosition() + chance.OnSphere();
        // The numbers are drawn one by one because C++ doesn't fix the order in which a call's
        // arguments are evaluated.
        const float aside = chance.Float(1, 3), up = chance.Float(1, 6);
        const float seconds = chance.Float(1, 2), size = chance.Float(1, 2);
        bubbles_->Emit({.Position = at, .Velocity = Vector3(aside, up, 0), .Size = size, .Lifetime = seconds});
    }
}

float MiniGameFishEater::PowerBias(float value, float bias) {
    // The two halves mirror each other and meet at 0.5. A bias of 1 changes nothing; a bias of 2
    // turns 0.25 into 0.125 and 0.75 into 0.875. Values below 0 would give pow a negative base,
    // which yields NaN for a fractional bias.
    return value < 0.5f ? std::pow(2 * value, bias) / 2 : 1 - std::pow(2 * (1 - value), bias) / 2;
}

void MiniGameFishEater::Describe(Fields<MiniGameFishEater>& f) {
    using T = MiniGameFishEater;
    f("playerFishData", &T::playerFishData);
    f("foodFishData", &T::foodFishData);
    f("hunterFishData", &T::hunterFishData);
    f("availableBackgrounds", &T::availableBackgrounds);
}

} // namespace QVMinGame
