#pragma once

#include "gfx/bridge/IGfxScene.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

namespace tests {

// Does for the scene: builds tanks and games as their twins say, a frame after the request, and writes down the rest.
class StageScene final : public kt7::IGfxScene {
public:
    std::vector<Shoalcore::SfxType> Sounds;
    std::vector<std::string> Calls;
    bool Covered = false, Flat = false, Handle = false;
    Shoalcore::ICreature* UnderFinger = nullptr;
    platform::Transform* Followed = nullptr;
    bool FailsToBuild = false; // the next scene

    void Frame(); // builds what waits

    Shoalcore::IAquarium* Current() const override { return current_; }
    void Show(Shoalcore::IConnectorBase* twin) override;
    void Forget(const Shoalcore::IConnectorBase& twin) override;
    bool HasMiniGame() const override { return false; }
    const kt7::SceneOptions& Options() const override { return options_; }
    void SetOptions(const kt7::SceneOptions& options) override { options_ = options; }
    bool IsPaused() const override { return paused_; }
    void SetPaused(bool paused) override { paused_ = paused; }
    void SetNight(bool night) override { Calls.push_back(night ? "night" : "day"); }
    void SetFlat(bool flat) override { Flat = flat; }
    void RefreshCameras(bool covered) override { Covered = covered; }
    void ShowPreview(bool show) override { Calls.push_back(show ? "preview" : "no preview"); }
    void SetDiverSpeed(float) override {}
    void SetLight(const Shoalcore::GlobalLight&) override { Calls.push_back("light"); }
    void SetBackground(Shoalcore::IAquarium&, const Shoalcore::BackgroundData&) override { Calls.push_back("film"); }
    void HideLamps(bool) override {}
    void SelectCreature(Shoalcore::ICreature*) override { Calls.push_back("select"); }
    void ShowHandle(Shoalcore::HandleType type) override { Handle = type != Shoalcore::HandleType::None; }
    bool WasUnpaused() override { return false; }
    bool LooksFromTheSide() const override { return Flat; }
    void Turn(float, float) override { Calls.push_back("turn"); }
    void Zoom(float) override { Calls.push_back("zoom"); }
    void Pan(platform::Vector2) override { Calls.push_back("pan"); }
    void Follow(platform::Transform* target) override { Followed = target; }
    platform::Camera* ShownCamera() const override { return nullptr; }
    Shoalcore::ICreature* CreatureAt(platform::Vector2) override { return UnderFinger; }
    Shoalcore::IAquariumItem* ItemAt(platform::Vector2) override { return nullptr; }
    kt7::PlaceFoodResults Feed(platform::Vector2, Shoalcore::FoodType) override;
    void Knock() override { Calls.push_back("knock"); }
    float HandleRadius() const override { return 0; }
    bool HasHandle() const override { return Handle; }
    bool HandleDown() override { return Handle; }
    bool HandleDrag() override { return Handle; }
    void HandleUp() override { Calls.push_back("handle up"); }
    void Play(Shoalcore::SfxType effect, float) override { Sounds.push_back(effect); }
    void PlayQueued(Shoalcore::SfxType effect) override { Sounds.push_back(effect); }
    platform::Ref<platform::Texture2D> TakePicture() override { return nullptr; }
    platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int) override { return nullptr; }

private:
    static void Finish(Shoalcore::IConnectorBase* twin);
    void EndCurrent();

    kt7::SceneOptions options_;
    bool paused_ = false;
    Shoalcore::IAquarium* current_ = nullptr;
    Shoalcore::IConnectorBase *waiting_ = nullptr, *shown_ = nullptr;
};

} // namespace tests
