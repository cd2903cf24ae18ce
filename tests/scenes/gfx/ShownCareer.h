#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"
#include "support/game/CareerStage.h"

#include <functional>
#include <memory>

namespace kt7 {
class Aquarium;
class ConnectionToGfx;
class ContainerBase;
class GameContextImpl;
class GameReal;
class IUIContext;
struct AquariumCreationData;
} // namespace kt7

namespace platform {
class Camera;
}

namespace Shoalcore {
class AquariumManager;
class IAquarium;
} // namespace Shoalcore

// A career in a test scene, with the real engine, graphics layer and items. Its save is deleted with the scene.
namespace scenes {

class ShownCareer : public platform::Component {
public:
    ShownCareer();
    ~ShownCareer() override;

    // `configure` may change the settings of the stage, which starts after it.
    static ShownCareer& Begin(const std::function<void(ShownCareer&, tests::CareerStage::Settings&)>& configure = {});
    // Destroyed first, as they keep the game alive and listen to managers.
    platform::Ref<platform::SceneObject> Canvases;

    kt7::GameReal& Game();
    kt7::IUIContext& UIContext();
    kt7::GameContextImpl& Context(); // to create other games
    Shoalcore::AquariumManager& Manager() const;
    platform::Camera& Eye() const;

    // Gives the player a tank with this data and goes there. The tank has loaded when this returns.
    kt7::Aquarium& Visit(const kt7::AquariumCreationData& data);

    // Goes to any place of the game. The place has loaded when this returns.
    void GoTo(kt7::ContainerBase& place);

    // Lets the time pass without drawing.
    void Play(double seconds, double framesPerSecond = 30);

    void OnFrame() override;
    void OnAppQuit() override;
    void OnDestroyed() override;

private:
    std::unique_ptr<tests::CareerStage> stage_;
    kt7::ConnectionToGfx* connection_ = nullptr;
    bool isHidden_ = false;
};

} // namespace scenes
