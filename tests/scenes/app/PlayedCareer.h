#pragma once

#include "core/enums/SupportedLanguages.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"
#include "support/game/CareerStage.h"
#include "ui/startup/GameUi.h"

#include <functional>
#include <memory>

namespace kt7 {
class GameReal;
class IUIContext;
class ConnectionToGfx;
class MainMissionEncapsulation;
enum class IMainMissionTypes : int32_t;
class ContainerBase;
class SetupComponent;
} // namespace kt7

namespace scenes {

// Puts the whole UI on the canvases of a stage that is yet to start.
void UseCanvases(tests::CareerStage::Settings& settings, kt7::SetupComponent& canvases,
                 const std::function<kt7::IUIContext&()>& uiContext, const kt7::GameUiSettings& ui = {});

// A career on the canvases of the game with the whole UI, over the real engine or before a picture in its place. Its
// save ends with the scene.
class PlayedCareer : public platform::Component {
public:
    PlayedCareer();
    ~PlayedCareer() override;

    static PlayedCareer& Begin(const char* picture,
                               kt7::SupportedLanguages language = kt7::SupportedLanguages::English);
    // Whose tanks and seas live.
    static PlayedCareer& BeginAlive(kt7::SupportedLanguages language = kt7::SupportedLanguages::English);

    kt7::GameReal& Game();
    kt7::IUIContext& UIContext();
    kt7::SetupComponent& Canvases() const { return *canvases_; }
    void Play(double seconds);            // without a picture
    void GoTo(kt7::ContainerBase& place); // it is there when this returns
    std::shared_ptr<kt7::MainMissionEncapsulation> BeginMission(kt7::IMainMissionTypes type); // as is its place

    void OnFrame() override;
    void OnAppQuit() override;
    void OnDestroyed() override;

private:
    static PlayedCareer& Make(kt7::SupportedLanguages language, bool isAlive);

    kt7::ConnectionToGfx* connection_ = nullptr; // of the real engine
    platform::Ref<kt7::SetupComponent> canvases_;
    std::unique_ptr<tests::CareerStage> stage_;
    bool isHidden_ = false;
};

} // namespace scenes
