#include "support/ui/WindowedCareer.h"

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

void WindowedCareer::PressBack() {
    platform::Input::Now().Actions().FindMap("Own")->Find("Back")->Performed({});
    Frame();
}

} // namespace tests
