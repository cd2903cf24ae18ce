#include "support/ui/WindowedCareer.h"

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/UIContextImpl.h"
#include "core/backkey/BackKeyManager.h"
#include "core/components/RootCanvas.h"
#include "core/engine/AppQuitting.h"
#include "core/ui/CoreTypes.h"
#include "game/core/StartUp.h"
#include "platform/content/Content.h"
#include "platform/host/Packages.h"
#include "platform/input/Input.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Text.h"
#include "ui/UiTypes.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/PlainListUI.h"
#include "ui/windows/PlainWindowUI.h"

#include <stdexcept>

namespace tests {

using namespace kt7;
using platform::Canvas, platform::RectTransform;

namespace {

// Gives the canvas its context as soon as there are managers.
class CanvasSettings final : public ManagerBase<IModalWindowManagerSettings> {
public:
    platform::Canvas* WindowsCanvas() const override { return canvas_.Get(); }

protected:
    void InjectionManagerSetCalledOnceOnly() override {
        uiContext_ = UIContextImpl::Create(*InjectionManager());
        platform::SceneObject& root = platform::Create<RectTransform>("Windows");
        canvas_ = &root.Add<Canvas>();
        root.Add<RootCanvas>().SetUIContext(uiContext_.get());
    }

private:
    std::unique_ptr<IUIContext> uiContext_;
    platform::Ref<platform::Canvas> canvas_;
};

} // namespace

WindowedCareer::WindowedCareer(const std::string& contentFolder, const std::function<void(StartUp&)>& configure)
    : stage({.Configure =
                 [configure](StartUp& startUp) {
                     startUp.Use<IModalWindowManagerSettings>([] { return std::make_shared<CanvasSettings>(); });
                     startUp.Use<IModalWindowManager>([] { return std::make_shared<ModalWindowManager>(); });
                     startUp.Use<IUIManager>([] { return std::make_shared<UIManager>(); });
                     startUp.Use<IBackKeyManagerSettings>(
                         [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
                     if (configure) configure(startUp);
                 },
             .ContentFolder = contentFolder,
             .Prepare =
                 [](platform::World& world) {
                     AppQuitting::Set(false); // since the end of the world before
                     platform::AddPackages(world);
                     RegisterCoreTypes(world.Files());
                     RegisterUiTypes(world.Files());
                 }}) {}

// What the windows show listens to managers, which end with the stage.
WindowedCareer::~WindowedCareer() { platform::DestroyNow(&Canvas()); }

platform::SceneObject& WindowedCareer::Canvas() {
    return stage.Managers().Get<IModalWindowManagerSettings>()->WindowsCanvas()->Owner();
}

void WindowedCareer::Frame() {
    stage.Frame();
    stage.world.Frame(1.0 / 60);
}

UIManager& WindowedCareer::UI() { return dynamic_cast<UIManager&>(*stage.UIContext().UIManager()); }
IModalWindowManager& WindowedCareer::Windows() { return *stage.UIContext().ModalWindowManager(); }

PlainWindowUI* WindowedCareer::Top() {
    const auto all = Canvas().GetAllInChildren<PlainWindowUI>(false);
    return all.empty() ? nullptr : all.back();
}

std::string WindowedCareer::TopMessage() {
    const PlainWindowUI* const top = Top();
    const auto* const text = top ? top->MessageText->Owner().GetInChildren<platform::Text>() : nullptr;
    return text ? text->String() : "";
}

void WindowedCareer::Press(size_t button) {
    PlainWindowUI* const top = Top();
    if (!top) throw std::logic_error("no window is open");
    top->Buttons.at(button)->Owner().GetInChildren<platform::Button>()->Clicked();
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

void WindowedCareer::PressBack() {
    platform::Input::Now().Actions().FindMap("Own")->Find("Back")->Performed({});
    Frame();
}

} // namespace tests
