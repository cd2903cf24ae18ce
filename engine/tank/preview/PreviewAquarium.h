#pragma once

#include "engine/tank/kinds/RectAquarium.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Surroundings.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace platform {
class Mesh;
}

namespace Shoalcore {

class FishData;
class PreviewAquarium;

// The camera of PreviewAquarium. It draws the tank without the shadows, caustics and fog of the shown scene.
class PreviewAquariumCamera : public platform::Component, public platform::CameraListener {
public:
    platform::Camera& myCamera() const;
    void LookAtTank();

    void OnBeforeRender(platform::Camera& camera) override;
    void OnAfterRender(platform::Camera& camera) override;
    static void Describe(platform::Fields<PreviewAquariumCamera>& f);

private:
    platform::Color ambientLight_{1, 1, 1, 1};
    // Remembers settings of the shown scene, such as light and fog. The destructor restores them after a picture.
    class OfShownScene {
    public:
        OfShownScene();
        ~OfShownScene();

    private:
        const platform::KeepSurroundings around_;
        std::vector<std::pair<platform::PropertyId, platform::Value>> values_;
    };
    std::optional<OfShownScene> kept_;
};

// The tank behind the main menu: a picture of a reef tank, with living fish and rising bubbles in front of it. It is
// far away from the shown scene and has a drawing layer of its own.
class PreviewAquarium : public RectAquarium {
public:
    static constexpr int FishCount = 9;

    void Show(const std::function<void()>& shown = {}); // calls `shown` even if the tank was visible already
    void Hide();
    bool isShown() const { return isShown_; }
    void RemoveAllCreatures();

    AquariumKind Kind() const override { return AquariumKind::Preview; }
    float waterLevel() const override { return bounds_.Max().y; }
    void AddCreature(ICreature& creature) override;
    void ShowGfx(bool) override {}
    bool HasBackground() const override { return false; }
    void AddBackground(const BackgroundData&) override {}
    void AddBackground3D(IBackground3D*) override {}
    void RemoveBackground() override {}
    void MakeBorders() override;
    PoseInTank GetRandomPositionAndRotation(const platform::Box& object) const override;
    std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish&) const override { return {}; }
    std::optional<PoseInTank> GetAutoPositionUIAnchor(int) const override { return {}; }
    void CreateFlowSources() override { current_.Clear(); }
    platform::Vector3 GetFlow(platform::Vector3) const override { return {}; }

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnAppPause(bool paused) override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<PreviewAquarium>& f);

private:
    PreviewAquariumCamera& View() const;
    void MakeNextFish();
    void Rehearse();
    void ShowOnceComplete();
    void SetBubbles(bool on);
    void MakeBackdrop();
    void EndBackdrop();

    std::vector<std::string> fishDatas_; // species, by name
    std::vector<size_t> fishDataShuffled_;
    size_t fishDataIdx_ = 0;
    // The species of the fish that are still to be made: one in each frame, while the menu opens. Null once all are
    // there.
    std::shared_ptr<FishData> species_;
    std::shared_ptr<const void> skin_; // of the first fish, which is painted before it is made
    bool isShown_ = false;
    bool isRehearsed_ = false; // the graphics driver has compiled its shaders
    int rehearsals_ = 0;       // frames of Rehearse so far
    // The material of backdrop_. It takes much memory, so it is freed some time after Hide.
    platform::AssetLoad<platform::Material> look_;
    platform::Ref<platform::SceneObject> backdrop_; // null until look_ is loaded
    double switchedAt_ = 0;                         // time of the last Show or Hide, in seconds of the world's time
    bool isLate_ = false;                           // the menu has appeared without the tank
    platform::Ref<platform::Mesh> picture_;         // the mesh of backdrop_
};

} // namespace Shoalcore
