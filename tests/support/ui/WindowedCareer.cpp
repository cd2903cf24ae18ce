#include "support/ui/WindowedCareer.h"

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/settings/IGlobalSettingsManager.h"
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
#include "ui/windows/PlainListUI.h"
#include "ui/windows/PlainWindowUI.h"
#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"

#include <cmath>
#include <stdexcept>

namespace tests {

using namespace kt7;
namespace {

// The managers hear of each frame of the screen.
class Clockwork final : public platform::Component {
public:
    static constexpr int HookOrder = -200;
    CareerStage* Stage = nullptr;

    void OnFrame() override { Stage->Frame(platform::World::Now().Time().FrameSeconds()); }
};

} // namespace

WindowedCareer::WindowedCareer(const Settings& settings)
    : screen({.Size = settings.Screen,
              .RealFont = settings.Language.has_value(),
              .Draws = settings.Draws,
              .RegisterTypes =
                  [](platform::Content& files) {
                      AppQuitting::Set(false); // since the end of the world before
                      RegisterCoreTypes(files);
                      RegisterUiTypes(files);
                  }}),
      stage({.Configure =
                 [this, configure = settings.Configure, tutorial = settings.Tutorial](StartUp& startUp) {
                     canvases_ = &MakeGameCanvases(&screen.Root());
                     canvases_->UI.RootCanvas->SetUIContext(&stage.UIContext());
                     startUp.Use<IBackKeyManagerSettings>(
                         [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
                     if (language_) startUp.Use<ILidManager>([] { return std::make_shared<LidManager>(); });
                     UseGameUi(startUp, *canvases_, {.OpensWindowsItself = true, .Tutorial = tutorial});
                     startUp.Use<IModalWindowManagerSettings>([this] {
                         return std::make_shared<ModalWindowManagerSettings>(canvases_->Window.Canvas,
                                                                             WindowTimes::None());
                     });
                     startUp.Use<IConnectionFromGfxManager>([this] { // the last one
                         canvases_->UI.Layers->SetActive(true);
                         return std::make_shared<ConnectionFromGfxManager>(stage.UIContext(),
                                                                           *canvases_->UI.PleaseWaitComputation);
                     });
                     if (configure) configure(startUp);
                 },
             .World = &screen.World(),
             .Start = false}),
      language_(settings.Language) {
    platform::Create("Clockwork").Add<Clockwork>([this](Clockwork& clockwork) { clockwork.Stage = &stage; });
    Start();
}

WindowedCareer::~WindowedCareer() { CloseCanvases(); }

void WindowedCareer::Start() {
    stage.Start();
    if (language_) stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(*language_);
}

// What they show listens to managers, which end with the stage.
void WindowedCareer::CloseCanvases() {
    if (canvases_) platform::DestroyNow(&canvases_->Owner());
}

void WindowedCareer::Restart(bool byForce) {
    if (!byForce) stage.Host().Quit();
    CloseCanvases();
    stage.Kill();
    Start();
}

void WindowedCareer::Play(double seconds, double framesPerSecond) {
    for (int64_t frames = std::llround(seconds * framesPerSecond); frames > 0; --frames) Frame(1 / framesPerSecond);
}

void WindowedCareer::Tap(std::string_view wanted) {
    constexpr double seconds = 1.0 / 60;
    AwaitedTap tap(wanted);
    std::optional<platform::Vector2> at;
    while (!(at = tap.Find(seconds))) Frame(seconds);
    screen.Tap(*at);
    Frame();
}

platform::SceneObject& WindowedCareer::Canvas() { return canvases_->Window.Canvas->Owner(); }

UIManager& WindowedCareer::UI() { return dynamic_cast<UIManager&>(*stage.UIContext().UIManager()); }
IModalWindowManager& WindowedCareer::Windows() { return *stage.UIContext().ModalWindowManager(); }

PlainWindowUI* WindowedCareer::Top() {
    const auto all = Canvas().GetAllInChildren<PlainWindowUI>(false);
    return all.empty() ? nullptr : all.back();
}

std::string WindowedCareer::TopMessage() {
    const auto all = Canvas().GetAllInChildren<ModalWindowUIBase>(false);
    ModalWindowUIBase* const view = all.empty() ? nullptr : all.back();
    const auto* const plain = dynamic_cast<PlainWindowUI*>(view);
    const auto* const said = dynamic_cast<ModalWindowTextOnlyV2UI*>(view);
    const TextReplacementV2* const message = plain ? plain->MessageText.Get() : said ? said->Text.Get() : nullptr;
    const auto* const text = message ? message->Owner().GetInChildren<platform::Text>() : nullptr;
    return text ? text->String() : "";
}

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

namespace {

struct Choice {
    std::string Name;
    std::function<void()> Take;
};

std::string TextOn(platform::SceneObject& object) {
    for (const platform::Text* const text : object.GetAllInChildren<platform::Text>())
        if (!text->String().empty()) return text->String();
    return "";
}

std::vector<Choice> ChoicesOf(PlainViewUI& view) {
    std::vector<Choice> choices;
    const auto addButtons = [&choices](const auto& buttons) {
        for (const auto& button : buttons)
            if (button->Owner().ActiveInHierarchy())
                choices.push_back({TextOn(button->Owner()), [&button] {
                                       button->Owner().template GetInChildren<platform::Button>()->Clicked();
                                   }});
    };
    if (auto* const dialog = dynamic_cast<PlainWindowUI*>(&view)) addButtons(dialog->Buttons);
    auto* const list = dynamic_cast<PlainListUI*>(&view);
    if (!list) return choices;
    addButtons(list->Tiles);
    if (!list->List->Owner().ActiveInHierarchy()) return choices;
    for (const ScrollModelBase::Ptr& model : list->List->Data)
        if (const auto card = std::dynamic_pointer_cast<PlainCardModel>(model))
            choices.push_back({card->Entry.Name->Value(), [card] {
                                   const PlainContent::Entry& entry = card->Entry;
                                   if (entry.Operation && entry.Operation->IsEnabled)
                                       card->OnClick(entry.Operation->OnClick);
                               }});
        else if (const auto offer = std::dynamic_pointer_cast<PlainOfferModel>(model))
            choices.push_back(
                {offer->Offer.Product->Title()->Value(), [offer] { offer->OnClick(offer->Offer.OnBuy); }});
    return choices;
}

} // namespace

std::vector<std::string> WindowedCareer::Choices() {
    std::vector<std::string> names;
    const auto views = Canvas().GetAllInChildren<PlainViewUI>(false);
    if (!views.empty())
        for (Choice& choice : ChoicesOf(*views.back())) names.push_back(std::move(choice.Name));
    return names;
}

void WindowedCareer::Choose(std::string_view beginning) {
    const auto views = Canvas().GetAllInChildren<PlainViewUI>(false);
    for (const Choice& choice : views.empty() ? std::vector<Choice>() : ChoicesOf(*views.back()))
        if (choice.Name.starts_with(beginning)) {
            choice.Take();
            return Frame();
        }
    throw std::logic_error("there is no choice " + std::string(beginning));
}

void WindowedCareer::PressBack() { screen.Back(); }

} // namespace tests
