#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "gfx/bridge/IGfxScene.h"
#include "platform/scene/Component.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tests {

// Stand-in for the graphics layer's scene: one frame after a request, it creates the tank, habitat or mini game for a
// twin. It records other calls.
class StageScene final : public kt7::IGfxScene {
public:
    StageScene();
    ~StageScene() override;

    std::vector<Shoalcore::SfxType> Sounds;
    std::vector<std::string> Calls;
    bool Covered = false, Ready = true, Flat = false, Handle = false;
    Shoalcore::ICreature* UnderFinger = nullptr;
    platform::Transform* Followed = nullptr;
    platform::Camera* Eye = nullptr; // returned as the shown camera
    const Shoalcore::BackgroundData* Film = nullptr;
    std::optional<Shoalcore::GlobalLight> Light;
    bool FailsToBuild = false; // the next scene can't be built
    bool DiverRests = false;
    // Called with the name of most functions before they do anything. It may throw.
    std::function<void(const std::string&)> OnCall;

    void Frame(); // builds the scene that was requested last

    Shoalcore::IAquarium* Current() const override { return current_; }
    void Show(Shoalcore::IConnectorBase* twin) override;
    void Forget(const Shoalcore::IConnectorBase& twin) override;
    bool HasMiniGame() const { return game_ != nullptr; }
    const kt7::SceneOptions& Options() const override {
        Told(__func__);
        return options_;
    }
    void SetOptions(const kt7::SceneOptions& options) override {
        Told(__func__);
        options_ = options;
    }
    bool IsPaused() const override {
        Told(__func__);
        return paused_;
    }
    void SetPaused(bool paused) override {
        Told(__func__);
        paused_ = paused;
    }
    void SetNight(bool night) override {
        Told(__func__);
        Calls.push_back(night ? "night" : "day");
    }
    void SetFlat(bool flat) override {
        Told(__func__);
        Flat = flat;
    }
    void RefreshCameras(bool covered) override {
        Told(__func__);
        Covered = covered;
    }
    bool IsReadyToBeSeen() const override { return Ready; }
    void ShowPreview(bool show) override {
        Told(__func__);
        Calls.push_back(show ? "preview" : "no preview");
    }
    bool DiverIsIdle() const override { return DiverRests; }
    void SetDiverSpeed(float) override { Told(__func__); }
    void SetLight(const Shoalcore::GlobalLight& light) override {
        Told(__func__);
        Light = light;
        Calls.push_back("light");
    }
    void SetBackground(Shoalcore::IAquarium&, const Shoalcore::BackgroundData& film) override {
        Told(__func__);
        Film = &film;
        Calls.push_back("film");
    }
    void HideLamps(bool) override { Told(__func__); }
    void SelectCreature(Shoalcore::ICreature*) override {
        Told(__func__);
        Calls.push_back("select");
    }
    void ShowHandle(Shoalcore::HandleType type) override {
        Told(__func__);
        Handle = type != Shoalcore::HandleType::None;
    }
    bool WasUnpaused() override {
        Told(__func__);
        return false;
    }
    bool LooksFromTheSide() const override {
        Told(__func__);
        return Flat;
    }
    void Turn(float, float) override {
        Told(__func__);
        Calls.push_back("turn");
    }
    void Zoom(float) override {
        Told(__func__);
        Calls.push_back("zoom");
    }
    void Pan(platform::Vector2) override {
        Told(__func__);
        Calls.push_back("pan");
    }
    void Follow(platform::Transform* target) override {
        Told(__func__);
        Followed = target;
    }
    platform::Camera* ShownCamera() const override {
        Told(__func__);
        return Eye;
    }
    Shoalcore::ICreature* CreatureAt(platform::Vector2) override {
        Told(__func__);
        return UnderFinger;
    }
    Shoalcore::IAquariumItem* ItemAt(platform::Vector2) override {
        Told(__func__);
        return nullptr;
    }
    kt7::PlaceFoodResults Feed(platform::Vector2, Shoalcore::FoodType) override;
    void Knock() override {
        Told(__func__);
        Calls.push_back("knock");
    }
    float HandleRadius() const override {
        Told(__func__);
        return 0;
    }
    bool HasHandle() const override {
        Told(__func__);
        return Handle;
    }
    bool HandleDown() override {
        Told(__func__);
        return Handle;
    }
    bool HandleDrag() override {
        Told(__func__);
        return Handle;
    }
    void HandleUp() override {
        Told(__func__);
        Calls.push_back("handle up");
    }
    void Play(Shoalcore::SfxType effect, float) override {
        Told(__func__);
        Sounds.push_back(effect);
    }
    void PlayQueued(Shoalcore::SfxType effect) override {
        Told(__func__);
        Sounds.push_back(effect);
    }
    platform::Ref<platform::Texture2D> TakePicture() override;
    platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int) override {
        Told(__func__);
        return nullptr;
    }

private:
    class Game;
    void Told(const char* call) const {
        if (OnCall) OnCall(call);
    }
    static void Finish(Shoalcore::IConnectorBase* twin);
    void EndCurrent();
    void Build(Shoalcore::IConnectorAquarium& twin);
    void Build(Shoalcore::IConnectorHabitat& twin);

    kt7::SceneOptions options_;
    bool paused_ = false;
    Shoalcore::IAquarium* current_ = nullptr;
    Shoalcore::IConnectorBase *waiting_ = nullptr, *shown_ = nullptr;
    std::unique_ptr<Game> game_;
};

} // namespace tests
