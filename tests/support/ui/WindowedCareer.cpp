/*
 * Runs a whole career behind a simulated screen, so that tests can work its UI as a player would.
 * The screen is made first, then the career stage, whose configuration builds the canvases and
 * registers the managers that need them. A component in the screen's world passes each frame on to
 * the career, so a caller advances just the screen and the managers follow. At a restart and at
 * the end the canvases go before the managers. The other methods act on what is shown, by tap,
 * button or back key, or read the text of the topmost window.
 */
#include "support/ui/WindowedCareer.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/backkey/BackKeyManager.h"
#include "core/engine/AppQuitting.h"
#include "core/ui/CoreTypes.h"
#include "core/ui/IUIContext.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/texts/LidManager.h"
#include "platform/content/Content.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/Text.h"
#include "ui/UiTypes.h"
#include "ui/input/Taps.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/GameUi.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"

#include <cmath>
#include <stdexcept>

namespace tests {

using namespace kt7;
namespace {

// Runs a frame of the career's managers in each frame of the screen.
class Clockwork final : public platform::Component {
public:
    static constexpr int HookOrder = -200;
    // Must be set before the first frame, since OnFrame uses it without a check. The constructor
    // of WindowedCareer does so while it adds the component.
    CareerStage* Stage = nullptr;

    void OnFrame() override { Stage->Frame(platform::World::Now().Time().FrameSeconds()); }
};

} // namespace

// Members are initialized in the order of their declaration, so language_ and canvases_ come after
// stage, although the configuration of stage uses both. That is why stage is made with Start =
// false and is started in the body, when all members exist.
WindowedCareer::WindowedCareer(const Settings& settings)
    : screen({.Size = settings.Screen,
              .SafeArea = settings.SafeArea,
              .RealFont = settings.Language.has_value(),
              .Draws = settings.Draws,
              .RegisterTypes =
                  [](platform::Content& files) {
                      AppQuitting::Set(false); // the previous world has set it at its end
                      RegisterCoreTypes(files);
                      RegisterUiTypes(files);
                  }}),
      stage({.Configure =
                 [this, configure = settings.Configure, tutorial = settings.Tutorial](StartUp& startUp) {
                     // Each start builds new canvases, because Restart destroys the old ones
                     // together with their managers.
                     canvases_ = &MakeGameCanvases(&screen.Root());
                     canvases_->UI.RootCanvas->SetUIContext(&stage.UIContext());
                     startUp.Use<IBackKeyManagerSettings>(
                         [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
                     // The same condition gives the screen its real font and makes Start set the
                     // language, so the three belong together.
                     if (language_) startUp.Use<ILidManager>([] { return std::make_shared<LidManager>(); });
                     UseGameUi(startUp, *canvases_, {.OpensWindowsItself = true, .Tutorial = tutorial});
                     startUp.Use<IModalWindowManagerSettings>([this] {
                         return std::make_shared<ModalWindowManagerSettings>(canvases_->Window.Canvas,
                                                                             WindowTimes::None());
                     });
                     startUp.Use<IConnectionFromGfxManager>([this] { // must be created last
                         // As this manager is created last, whatever wakes up in the layers finds
                         // the other managers already there.
                         canvases_->UI.Layers->SetActive(true);
                         return std::make_shared<ConnectionFromGfxManager>(stage.UIContext(),
                                                                           *canvases_->UI.PleaseWaitComputation);
                     });
                     // Runs after the registrations above, so that a test can replace any of them.
                     if (configure) configure(startUp);
                 },
             .Graphics = settings.Graphics,
             .World = &screen.World(),
             .Start = false}),
      language_(settings.Language) {
    // Added once, outside the canvases, so it goes on working after Restart. It points to stage
    // itself, which stays the same object while its managers are replaced.
    platform::Create("Clockwork").Add<Clockwork>([this](Clockwork& clockwork) { clockwork.Stage = &stage; });
    Start();
}

// The members are destroyed after this body, stage before screen. Without this call the canvases
// would still be in the screen's world when the managers end.
WindowedCareer::~WindowedCareer() { CloseCanvases(); }

void WindowedCareer::Start() {
    stage.Start();
    // The setting belongs to a manager, so it can be made only after the start. It is made again
    // at each restart, whatever language has been saved.
    if (language_) stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(*language_);
}

// Must run before the managers are destroyed, since windows and controls listen to them.
void WindowedCareer::CloseCanvases() {
    if (canvases_) platform::DestroyNow(&canvases_->Owner());
}

void WindowedCareer::Restart(bool byForce) {
    // Comes first, while canvases and managers still exist, because it saves. By force it is left
    // out, and the next start finds just what had been saved before.
    if (!byForce) stage.Host().Quit();
    CloseCanvases();
    stage.Kill();
    Start();
}

// Rounds to whole frames: 1.5 seconds at 20 frames per second are 30 frames of 0.05 seconds.
// Rounding instead of cutting off keeps a product slightly below a whole number from losing a
// frame. Less than half a frame runs nothing.
void WindowedCareer::Play(double seconds, double framesPerSecond) {
    for (int64_t frames = std::llround(seconds * framesPerSecond); frames > 0; --frames) Frame(1 / framesPerSecond);
}

void WindowedCareer::Tap(std::string_view wanted) {
    constexpr double seconds = 1.0 / 60;
    AwaitedTap tap(wanted);
    // The loop has no limit of its own and relies on Find to throw. Find is given the length of a
    // frame because it is asked once per frame.
    std::optional<platform::Vector2> at;
    while (!(at = tap.Find(seconds))) Frame(seconds);
    screen.Tap(*at);
    Frame();
}

platform::SceneObject& WindowedCareer::Canvas() { return canvases_->Window.Canvas->Owner(); }

// The cast to a reference throws std::bad_cast if a test has replaced the manager by one of
// another type.
UIManager& WindowedCareer::UI() { return dynamic_cast<UIManager&>(*stage.UIContext().UIManager()); }
IModalWindowManager& WindowedCareer::Windows() { return *stage.UIContext().ModalWindowManager(); }

std::string WindowedCareer::TopMessage() {
    // The last window in the tree counts as the topmost. If there is none, or it is of another
    // type, the casts below give null, and null is passed on until the result is an empty text.
    const auto all = Canvas().GetAllInChildren<ModalWindowUIBase>(false);
    ModalWindowUIBase* const view = all.empty() ? nullptr : all.back();
    const auto* const said = dynamic_cast<ModalWindowTextOnlyV2UI*>(view);
    const bool isInTitle = said && !said->Text->Owner().Active(); // a question without details is shown in the title
    const TextReplacementV2* const message = isInTitle ? said->Commons->TitleText.Get()
                                             : said    ? said->Text.Get()
                                                       : nullptr;
    const auto* const text = message ? message->Owner().GetInChildren<platform::Text>() : nullptr;
    return text ? text->String() : "";
}

// Calls the button's Clicked directly, so unlike Tap it neither waits nor cares whether something
// covers the button. An index beyond the last button makes at() throw std::out_of_range.
void WindowedCareer::Press(size_t button) {
    const auto all = Canvas().GetAllInChildren<ModalWindowUIBase>(false);
    if (all.empty()) throw std::logic_error("no window is open");
    std::vector<ButtonReplacementV2*> buttons = all.back()->Owner().GetAllInChildren<ButtonReplacementV2>(false);
    std::erase_if(buttons, [](const ButtonReplacementV2* each) {
        return each->Owner().Name() == "ButtonClose" || each->Owner().Name() == "ButtonHelp";
    });
    buttons.at(button)->Owner().GetInChildren<platform::Button>()->Clicked();
    Frame();
}

void WindowedCareer::PressBack() { screen.Back(); }

} // namespace tests
