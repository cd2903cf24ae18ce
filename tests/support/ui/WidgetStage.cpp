#include "support/ui/WidgetStage.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/ScreenTypes.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/backkey/BackKeyManager.h"
#include "core/components/RootCanvas.h"
#include "core/engine/AppQuitting.h"
#include "core/managers/InjectionManager.h"
#include "core/screen/IScreenManager.h"
#include "game/core/StartUp.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/views/ViewReader.h"
#include "support/core/StandInEngine.h"
#include "support/game/ServiceStandIns.h"
#include "ui/widgets/messages/ToastManager.h"
#include "ui/widgets/messages/TooltipManager.h"
#include "ui/widgets/money/ParticleManager.h"

#include <stdexcept>

namespace tests {

using namespace kt7;
using platform::Canvas, platform::RectTransform, platform::SceneObject;

// `Header` needs the injection manager for its context, so it can't be made in a constructor.
// Until this has run it is null, and asking for the header's state would dereference it.
void StyledUI::InjectionManagerSetCalledOnceOnly() {
    UIManagerStandIn::InjectionManagerSetCalledOnceOnly();
    Header = std::make_unique<WritableObservableObject<HeaderTypes>>(HeaderTypes::NoShow,
                                                                     ObservableObjectBaseContext(*InjectionManager()));
}

namespace {

// Reports the real size of the device and the scale of the root canvas.
class StageScreen final : public ManagerBase<IScreenManager>, public IScreenProperties {
public:
    // Keeps a reference, so the canvas must outlive this manager. Size and scale are read at each
    // call and follow later changes.
    explicit StageScreen(const Canvas& canvas) : canvas_(canvas) {}

    platform::Vector2 ScreenScale() const override { return {canvas_.ScaleFactor(), canvas_.ScaleFactor()}; }
    platform::Vector2Int FullSize() const override { return platform::Device::Size(); }
    platform::Rect SafeArea() const override { return {{0, 0}, platform::Vector2(FullSize())}; }
    // Fixed, whatever the size of the device, so layouts that depend on this type look the same at
    // each size.
    ScreenSizeTypesPotentiallyWrong ScreenSizeType() const override {
        return ScreenSizeTypesPotentiallyWrong::SmallerPhone;
    }
    IObservableObject<const IScreenProperties*>& ScreenProperties() override { return *properties_; }

protected:
    // The observable holds a pointer to this object itself, as it supplies the properties. It
    // waits for the injection manager, which its context needs.
    void InjectionManagerSetCalledOnceOnly() override {
        properties_ = std::make_unique<WritableObservableObject<const IScreenProperties*>>(
            this, ObservableObjectBaseContext(*InjectionManager()));
    }

private:
    const Canvas& canvas_;
    std::unique_ptr<IObservableObject<const IScreenProperties*>> properties_;
};

// Order 0 means a plain stretched rectangle drawn with its parent's canvas. Another order gives
// the layer its own canvas, and a raycaster so that controls on it can be hit.
RectTransform& Layer(const char* name, SceneObject& canvas, int order) {
    RectTransform& rect = *platform::Create<RectTransform>(name, &canvas.Transform()).Get<RectTransform>();
    rect.Stretch();
    if (order == 0) return rect;
    rect.Owner().Add<Canvas>().SetOrder(order);
    rect.Owner().Add<platform::GraphicRaycaster>();
    return rect;
}

} // namespace

WidgetStage& WidgetStage::Make(SupportedLanguages language, const std::function<void(StartUp&)>& configure,
                               SceneObject* canvas) {
    // A canvas passed in must already have a `Canvas` component, because the screen manager reads
    // its scale from there. Nothing is added to it here apart from the stage.
    if (!canvas) {
        canvas = &platform::Create<RectTransform>("Widgets");
        canvas->Add<Canvas>();
        canvas->Add<platform::GraphicRaycaster>();
    }
    WidgetStage& stage = canvas->Add<WidgetStage>();
    stage.Start(language, configure);
    return stage;
}

WidgetStage::~WidgetStage() = default;

void WidgetStage::OnFrame() { engine_->RaiseFrame(); }

void WidgetStage::Start(SupportedLanguages language, const std::function<void(StartUp&)>& configure) {
    AppQuitting::Set(false); // the previous world has set it at its end
    // The managers come first because the context is built on them. They are also declared before
    // it in the class, so the context is destroyed first.
    managers_ = std::make_unique<InjectionManager>();
    uiContext_ = UIContextImpl::Create(*managers_);
    Owner().Add<RootCanvas>().SetUIContext(uiContext_.get());
    views_ = &Layer("Views", Owner(), 0);
    // The orders decide what covers what: tooltips at 30 lie over money at 20, toasts at 10 and
    // the widgets. The gaps leave room for layers between.
    RectTransform& toasts = Layer("Toasts", Owner(), 10);
    RectTransform& money = Layer("Money", Owner(), 20);
    RectTransform& tooltips = Layer("Tooltips", Owner(), 30);

    platform::Content& files = platform::World::Now().Content();
    language_ = std::make_shared<LocalisationManagerSettings>(PhraseFilePrefixes, language);
    ui_ = std::make_shared<StyledUI>();
    StartUp startUp(*uiContext_);
    UseServiceStandIns(startUp);
    startUp.Use<IConnectionToGfx>([] { return std::make_shared<ConnectionToGfxDummy>(); });
    // The stage keeps its own pointer to the engine, as it does for language and UI, so that it
    // can reach the concrete type after start-up.
    engine_ = std::make_shared<StandInEngine>();
    startUp.Use<IEngineManager>(std::shared_ptr<IEngineManager>(engine_));
    startUp.Use<ILocalisationManagerSettings>(std::shared_ptr<ILocalisationManagerSettings>(language_));
    startUp.Use<IScreenManager>([this] { return std::make_shared<StageScreen>(*Owner().Get<Canvas>()); });
    startUp.Use<IBackKeyManagerSettings>(
        [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
    startUp.Use<IUIManager>(std::shared_ptr<IUIManager>(ui_));
    startUp.Use<IToastManagerSettings>([&] {
        return std::make_shared<ToastManagerSettings>(toasts.Owner().Get<Canvas>(),
                                                      files.Load<SceneObject>("ui/ToastUI"));
    });
    startUp.Use<IToastManager>([] { return std::make_shared<ToastManager>(); });
    startUp.Use<ITooltipManagerSettings>(
        [&] { return std::make_shared<TooltipManagerSettings>(tooltips.Owner().Get<Canvas>()); });
    startUp.Use<ITooltipManager>([] { return std::make_shared<TooltipManager>(); });
    const SceneObject* const particles = files.Load<SceneObject>("ui/UIParticleInfo");
    // Without this view the particle managers aren't registered here, and the rest of the stage
    // works without them.
    if (particles) {
        SceneObject& set = platform::Instantiate(*particles, &money);
        set.SetActive(true);
        ParticleTargets targets{&Layer("Coins", money.Owner(), 0), &Layer("Diamonds", money.Owner(), 0),
                                &Layer("Coins outside", money.Owner(), 0),
                                &Layer("Diamonds outside", money.Owner(), 0)};
        // `targets` is captured by copy because it ends with this block, before `RegisterAll` is
        // reached.
        startUp.Use<IParticleManagerSettings>(
            [&set, targets] { return std::make_shared<ParticleManagerSettings>(set.Get<UIParticleInfo>(), targets); });
        startUp.Use<IParticleManager>([] { return std::make_shared<ParticleManager>(); });
    }
    // Runs after the defaults are named and before anything is registered, which is what lets a
    // caller replace them.
    if (configure) configure(startUp);
    startUp.RegisterAll(*managers_);
}

void WidgetStage::Speak(SupportedLanguages language) { language_->ChangeCurrentLanguage(language); }

// The tree is first built below the world's templates, then copied to `parent`, much as an
// authored view is. If reading yields no tree, the first error of the reader is thrown, or a
// general message if it has none.
SceneObject& LayView(std::string_view json, platform::Transform& parent) {
    platform::World& world = platform::World::Now();
    platform::ViewReader reader(world.Content(), "ui/laid");
    reader.Begin(platform::Json::Parse(json), world.Templates().Transform(), "Laid");
    const SceneObject* const tree = reader.Complete();
    if (!tree) throw std::runtime_error(reader.Errors().empty() ? "nothing was laid" : reader.Errors().front());
    SceneObject& view = platform::Instantiate(*tree, &parent);
    // Switches the copy on explicitly, so it shows even if the template is inactive.
    view.SetActive(true);
    return view;
}

SceneObject& WidgetStage::Lay(std::string_view json) const { return LayView(json, *views_); }

// Each call makes a new copy, so changes to one don't affect the next. An unknown path throws with
// the path in the message.
SceneObject& WidgetStage::Open(std::string_view path) const {
    const SceneObject* const tree = platform::World::Now().Content().Load<SceneObject>(path);
    if (!tree) throw std::runtime_error("there is no view " + std::string(path));
    SceneObject& view = platform::Instantiate(*tree, views_.Get());
    view.SetActive(true);
    return view;
}

} // namespace tests
