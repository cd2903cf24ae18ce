/*
 * Builds the scene tree of one window, animates it in and out and destroys it again. The manager
 * drives this through the methods named ToBeCalledByManagerOnly: showing instantiates a template,
 * fills the view with the record and starts the opening movement, whose end is reported through
 * the manager. Closing starts another movement that ends in OnHidden, which signs off at the
 * manager and destroys the tree. The record outlives the tree, so the same window can be shown
 * again.
 */
#include "ui/windows/ModalWindow.h"

#include "contracts/services/IAdManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/widgets/StylesV2.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/ILocalisationManager.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/Touchable.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointers.h"
#include "platform/views/Views.h"
#include "ui/screen/SafeAreas.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"

#include <fmt/core.h>

namespace kt7 {

using platform::RectTransform, platform::SceneObject;

namespace {

constexpr float BeyondSafeArea = 400;           // UI units; enough to reach the edges of any screen
constexpr platform::Vector2 FingerSize(80, 80); // UI units; the presses of a double click may lie 40 apart
constexpr platform::Color Black(0, 0, 0, 0.75f);
constexpr char TemplatesOfTypes[] = "ui/windows/";

// Creates a child that reaches `beyond` units past each edge of `outer`: with 400, an outer of
// 1000 by 600 gets a layer of 1800 by 1400. A new child lies in front of its siblings, so the
// order of the calls decides what covers what.
SceneObject& AddLayer(SceneObject& outer, const char* name, float beyond) {
    SceneObject& layer = platform::Create<RectTransform>(name, &outer.Transform());
    layer.Get<RectTransform>()->Stretch({-beyond, -beyond, -beyond, -beyond});
    return layer;
}

} // namespace

ModalWindow::ModalWindow(IUIContext& uiContext, ModalWindowTypes type, std::string view, std::any record)
    : uiContext_(uiContext), type_(type), viewName_(std::move(view)), record_(std::move(record)) {
    if (ILocalisationManager* const texts = uiContext.LocalisationManager())
        texts->RegisterLanguageChangedListener(Fn(this, [this](SupportedLanguages) { Configure(); }));
}
ModalWindow::~ModalWindow() {
    if (outer_) platform::Destroy(outer_.Get());
}

WindowStates ModalWindow::WindowState() { return movement_ ? movement_->State() : WindowStates::NotShown; }
bool ModalWindow::RequiresGfxBackgroundRendering() { return coversScreen_ && view_ && view_->SeesScene(); }

ModalWindowCommonHeaderInfo ModalWindow::GetHeaderInfo(const IUIContext& uiContext) {
    ModalWindowCommonHeaderInfo info = ModalWindowTypeExtensions::GetHeaderInfo(type_, uiContext);
    if (coversScreen_ && view_) info.Header = view_->Header();
    return info;
}

// The path found for the name of the type decides: if it lies under ui/windows/, that file is
// loaded, otherwise the view is looked up by its class name. Without a template, showing fails.
SceneObject* ModalWindow::Template() const {
    const std::string path = platform::PathOfView(platform::EnumName(type_));
    return path.starts_with(TemplatesOfTypes) ? platform::World::Now().Content().Load<SceneObject>(path)
                                              : platform::ViewOf(viewName_);
}

bool ModalWindow::ShowToBeCalledByManagerOnly() {
    if (WindowStateExtensions::IsShownOrBeingShown(WindowState())) return false;
    if (outer_) { // still closing from last time: finish that first
        // Dropping the movement puts WindowState back to NotShown. OnHidden then takes the window
        // out of the manager's closing list and destroys the old tree before a new one is built.
        movement_ = nullptr;
        OnHidden();
    }
    const auto* const settings =
        uiContext_.ModalWindowManager()->InjectionManager()->Get<IModalWindowManagerSettings>();
    platform::Canvas* const canvas = settings ? settings->WindowsCanvas() : nullptr;
    const SceneObject* const tree = canvas ? Template() : nullptr;
    if (!tree) return false;

    platform::World::Now().ClaimFrame(); // a window takes long itself
    SceneObject& outer =
        platform::Create<RectTransform>(std::string(platform::EnumName(type_)), &canvas->Owner().Transform());
    outer.Get<RectTransform>()->Stretch();
    outer.Add<platform::Canvas>();
    outer.Add<platform::GraphicRaycaster>();
    SceneObject& room = AddLayer(outer, "Room", 0);
    room.Add<SquareScreenMargins>();
    SceneObject& view = platform::Instantiate(*tree, &room.Transform());
    view.SetActive(true);
    outer_ = &outer;
    view_ = view.GetInChildren<ModalWindowUIBase>();
    // The view knows its window before it takes the record, and has the record before it is
    // configured. If it throws or refuses the record, `isFilled` is false: the tree is destroyed,
    // and the manager doesn't list the window.
    const bool isFilled = view_ && Guarded("a window that opens", [this] {
                              view_->window_ = this;
                              if (!view_->Take(record_)) throw std::logic_error("its view takes another record");
                              // Called on the view itself, because the window's own Configure does
                              // nothing until the movement has begun.
                              view_->Configure();
                          });
    if (!isFilled) {
        platform::Log(platform::LogLevel::Error, fmt::format("The window {} can't be shown", outer.Name()));
        platform::Destroy(&outer);
        return false;
    }
    coversScreen_ = view.GetInChildren<ModalWindowFullscreenCommonUIV2>();
    wasTopmost_ = true;
    AddBackground();
    BlockTouches();
    BlockHastyTouches(settings->Times().DoubleClick);
    movement_ = std::make_unique<WindowMovement>(view_->Movement(), settings->Times());
    movement_->Open(*view.Get<RectTransform>(),
                    Fn(this, [this] { uiContext_.ModalWindowManager()->OnFullyShown(*this); }));
    return true;
}

// Behind the view, adds a layer that takes all touches. Behind a dialog, the layer also darkens or blurs the screen.
void ModalWindow::AddBackground() {
    SceneObject& behind = AddLayer(*outer_, "Blocker", BeyondSafeArea);
    behind.Transform().SetSiblingIndex(0);
    behind.Add<Touchable>();
    if (coversScreen_) return;
    SceneObject& dimming = AddLayer(behind, "Dimming", 0);
    dimming_ = &dimming;
    auto& image = dimming.Add<platform::Image>();
    IGlobalSettingsManager* const settings = uiContext_.GlobalSettingsManager();
    const auto blur = settings && settings->GlobalSettings().EffectsBlurPopupBackground()
                          ? uiContext_.UIManager()->GetMaterialV2(MaterialsV2::BlurBehindPartialScreen)
                          : platform::Ref<platform::Material>();
    if (blur)
        image.SetOwnMaterial(blur);
    else
        image.SetTint(Black);
}

// In front of the view, adds a layer that takes all touches while the view is animated. Ends the touches that began
// before: a slider that is still held must not change what the player has just paid for.
void ModalWindow::BlockTouches() {
    platform::Pointers::Now().LetGo();
    // If the window is closed while it still opens, the layer from the opening is there already
    // and stays until the tree is destroyed.
    if (blocker_) return;
    SceneObject& blocker = AddLayer(*outer_, "BlockerSelf", BeyondSafeArea);
    blocker.Add<Touchable>();
    blocker_ = &blocker;
}

// Takes touches for the time of a double click, since the player may press a button that he hasn't seen yet, and buy or
// sell something. If his click has opened the window, this only concerns the place of that click, unless he also has
// another finger on the screen: in a dive, that finger goes on steering.
void ModalWindow::BlockHastyTouches(float seconds) {
    if (seconds <= 0) return;
    SceneObject& blocker = AddLayer(*outer_, "BlockerHasty", BeyondSafeArea);
    blocker.Add<Touchable>();
    const std::optional<platform::Vector2> click = platform::UiEvents::Now().PresentClick();
    if (click && platform::Input::Now().Fingers().size() < 2) {
        // Shrinks the layer to a square around the click: one at (100, 50) blocks (60, 10) to
        // (140, 90), and the rest of the window reacts sooner.
        auto& rect = *blocker.Get<RectTransform>();
        rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        rect.SetSizeDelta(FingerSize);
        rect.SetPosition(platform::Vector3(*click));
    }
    // Captures the layer and not the window: the tree may be gone before the time is over, and
    // then `ended` is null.
    const Action<> unblock = Fn([ended = platform::Ref(&blocker)] {
        if (ended) platform::Destroy(ended.Get());
    });
    uiContext_.ThreadingManager()->ExecuteOnMainThreadLater(unblock, seconds);
}

void ModalWindow::OnFullyShownToBeCalledByManagerOnly() {
    const auto held = Hold(this);
    if (blocker_) platform::Destroy(blocker_.Get());
    if (view_) view_->OnFullyShown();
    IAdManager* const adverts = uiContext_.AdManager();
    if (adverts && coversScreen_ && view_ && view_->AsksForAdvert())
        static_cast<void>(adverts->PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes::OpenFullscreenWindow));
}

void ModalWindow::Configure() {
    if (view_ && WindowStateExtensions::IsShownOrBeingShown(WindowState())) view_->Configure();
}

// Keeps the record even while the window is closed, for the next opening. An open view is
// configured again only if it accepts the record.
void ModalWindow::Give(std::any record) {
    record_ = std::move(record);
    if (view_ && view_->Take(record_)) Configure();
}

void ModalWindow::SetFullyHiddenByOthers(bool fullyHiddenNow, bool, bool receiverIsTopMost,
                                         bool topMostFullyOpenOrNotHidingEntireScreen) {
    if (!outer_) return;
    outer_->Get<platform::Canvas>()->SetEnabled(!fullyHiddenNow);
    // Example: a dialog lies below a full-screen window that is still opening. Both conditions are
    // false, so the dialog keeps its dimming until the animation ends, and the screen doesn't
    // brighten meanwhile. Below a second dialog it loses its dimming at once, so the two don't add
    // up.
    if (dimming_ && (receiverIsTopMost || topMostFullyOpenOrNotHidingEntireScreen))
        dimming_->SetActive(receiverIsTopMost); // only the topmost dialog dims what is behind it
    // Opening sets wasTopmost_ to true, so the first call as the topmost window doesn't count as a
    // return.
    const bool isAgain = receiverIsTopMost && !wasTopmost_;
    wasTopmost_ = receiverIsTopMost;
    if (isAgain && view_) view_->OnTopmostAgain();
}

// Ignores the request during the opening and closing animations. The manager's own Close has no
// such condition and also ends a window that is still opening.
void ModalWindow::Close() {
    if (WindowStateExtensions::IsFullyShown(WindowState())) uiContext_.ModalWindowManager()->Close(*this);
}

BackKeyHandlerResults ModalWindow::OnBackKeyPressed() {
    const bool isOpen = view_ && WindowStateExtensions::IsShownOrBeingShown(WindowState());
    return isOpen ? view_->OnBackKeyPressed() : BackKeyHandlerResults::NotHandledContinue;
}

void ModalWindow::CloseToBeCalledByManagerOnly() {
    const auto held = Hold(this);
    if (WindowStateExtensions::IsShownOrBeingShown(WindowState())) {
        if (view_) Guarded("a window that closes", [this] { view_->OnClosing(); });
        if (dimming_) platform::Destroy(dimming_.Get());
        BlockTouches();
        movement_->Close(Bind<&ModalWindow::OnHidden>(this));
    }
    // Runs when the closing begins, not when the window is gone. The loop goes over a copy, since
    // an action may append another one, which could move the storage of the list.
    for (const Action<>& action : std::vector<Action<>>(closingActions_)) action();
}

void ModalWindow::OnHidden() {
    // The manager's closing list may hold the last reference to this window. Without `held`,
    // outer_ could be read after the window was deleted.
    const auto held = Hold(this);
    uiContext_.ModalWindowManager()->OnFullyHidden(*this);
    if (outer_) platform::Destroy(outer_.Get());
}

} // namespace kt7
