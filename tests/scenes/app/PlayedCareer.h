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

// Changes the settings of a stage so that it starts with the whole UI on these canvases.
void UseCanvases(tests::CareerStage::Settings& settings, kt7::SetupComponent& canvases,
                 const std::function<kt7::IUIContext&()>& uiContext, const kt7::GameUiSettings& ui = {});
// Sets the language and turns off the waves of tanks, which take up to 40 % of a scene's time without a graphics card.
void SetOptions(kt7::IUIContext& uiContext, kt7::SupportedLanguages language);

// A career with the whole UI of the game, over the real engine or over a picture in its place. Its save is deleted with
// the scene.
class PlayedCareer : public platform::Component {
public:
    PlayedCareer();
    ~PlayedCareer() override;

    // Starts a career over a picture, which is the name of a texture in the game's content.
    static PlayedCareer& Begin(const char* picture,
                               kt7::SupportedLanguages language = kt7::SupportedLanguages::English);
    // Starts a career over the real engine, so that tanks and habitats are alive.
    static PlayedCareer& BeginAlive(kt7::SupportedLanguages language = kt7::SupportedLanguages::English);

    kt7::GameReal& Game();
    kt7::IUIContext& UIContext();
    kt7::SetupComponent& Canvases() const { return *canvases_; }
    void Play(double seconds);            // doesn't draw
    void GoTo(kt7::ContainerBase& place); // the place has loaded when this returns
    std::shared_ptr<kt7::MainMissionEncapsulation> BeginMission(kt7::IMainMissionTypes type); // its place has loaded

    void OnFrame() override;
    void OnAppQuit() override;
    void OnDestroyed() override;

private:
    static PlayedCareer& Make(kt7::SupportedLanguages language, bool isAlive);

    kt7::ConnectionToGfx* connection_ = nullptr; // null if a picture replaces the engine
    platform::Ref<kt7::SetupComponent> canvases_;
    std::unique_ptr<tests::CareerStage> stage_;
    bool isHidden_ = false;
};

} // namespace scenes
