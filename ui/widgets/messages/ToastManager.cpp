/*
 * Shows short messages in a single toast and lets further ones wait in a queue. ShowToast creates
 * the toast or queues the message; a timer then calls HideOrNext, which puts the next message into
 * the same view or fades it out. The close button and a window that hides the entire screen drop
 * everything through HideAll. Independently of this, ToastUI moves the toast to a place that suits
 * the topmost window, and MakesRoomForToasts makes objects transparent that would be in its way;
 * both ask PlaceOfToasts.
 */
#include "ui/widgets/messages/ToastManager.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindow.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/callbacks/Guard.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/IString.h"
#include "core/threading/IThreadingManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"

namespace kt7 {

namespace {

// A place at an edge of the screen. Lengths are in canvas units.
struct ToastPlace {
    platform::Vector2 Corner; // anchor and pivot, from 0 to 1
    // Offset from the corner; a negative y moves the toast down from the upper edge.
    platform::Vector2 By;
    float Taken; // part of the screen's width that the toast leaves free
};
constexpr ToastPlace BelowMoney{{0.5f, 1}, {0, -112}, 60}, BesideMoney{{0, 1}, {0, -12}, 410},
    AtLowerRight{{1, 0}, {0, 12}, 520};

// Returns one of the three constants above by reference, so callers can tell places apart by their
// addresses. A shown tutorial wins over the window: the toast then stands at the top even if a
// window is open.
const ToastPlace& PlaceOfToasts(const IUIContext& ui) {
    IModalWindow* const window = ui.ModalWindowManager() ? ui.ModalWindowManager()->Topmost() : nullptr;
    ITutorialManager* const tutorial = ui.TutorialManager();
    const bool isBottomTaken = tutorial && tutorial->IsTutorialShown(); // by the tutorial's message
    if (!window || window->Type() == ModalWindowTypes::MainMenu || isBottomTaken) return BelowMoney;
    return window->FullyHidesScreenItself() ? AtLowerRight : BesideMoney;
}

} // namespace

void ToastUI::Describe(platform::Fields<ToastUI>& fields) {
    fields("TextReplacement", &ToastUI::TextReplacement);
    fields("CloseButton", &ToastUI::CloseButton);
}

void ToastUI::Reconfigure(std::shared_ptr<const IString> text,
                          const std::shared_ptr<OperationWithMethodAndPermission<>>& closeOperation) {
    if (TextReplacement) TextReplacement->Reconfigure(std::move(text));
    if (CloseButton)
        CloseButton->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
            IconTypesV2::Close, *UIContext(), closeOperation->AsButtonEncapsulationV2Callbacks(*UIContext())));
}

void ToastUI::OnLateFrame() {
    const ToastPlace& place = PlaceOfToasts(*UIContext());
    // Writes the layout only when the place has changed. At first place_ is null, which equals no
    // place, so the first frame always applies one.
    if (std::exchange(place_, &place) == &place) return;
    const auto stand = [&place](platform::RectTransform& rect) {
        rect.SetAnchors(place.Corner, place.Corner);
        rect.SetPivot(place.Corner);
    };
    auto& all = *Owner().Get<platform::RectTransform>();
    stand(all);
    // Replaces the anchors that were just set: the toast stretches over the parent's width, and
    // the size delta is then relative to it. In a parent 1280 wide, BesideMoney leaves 870. The
    // pivot stays at the corner, so the free part is on the right there, on the left for
    // AtLowerRight and on both sides for BelowMoney.
    all.SetAnchors({0, place.Corner.y}, {1, place.Corner.y});
    all.SetSizeDelta({-place.Taken, all.SizeDelta().y});
    all.SetAnchoredPosition(place.By);
    for (platform::Transform* const child : Transform().Children())
        stand(*child->Owner().Get<platform::RectTransform>());
}

void MakesRoomForToasts::Describe(platform::Fields<MakesRoomForToasts>& fields) {
    fields("IsBesidePurse", &MakesRoomForToasts::IsBesidePurse).Optional();
}

void MakesRoomForToasts::OnFrame() {
    IToastManager* const toasts = UIContext() ? UIContext()->ToastManager() : nullptr;
    // Without a toast manager the object stays visible. With IsBesidePurse it also stays visible
    // while toasts are at one of the two other places.
    const bool isThere =
        !toasts || !toasts->IsShown() || (IsBesidePurse && &PlaceOfToasts(*UIContext()) != &BesideMoney);
    auto* const group = Owner().Get<platform::CanvasGroup>();
    // Adds the group when the object must be hidden for the first time; from then on the alpha is
    // written in every frame.
    if (group || !isThere) (group ? *group : Owner().Add<platform::CanvasGroup>()).SetAlpha(isThere ? 1.0f : 0.0f);
}

// The view of a toast. It may show several messages one after the other.
class ToastManager::Toast {
public:
    explicit Toast(const IToastManagerSettings& settings) : settings_(settings) {}

    // The first call creates the view and starts to fade it in. Later calls replace the text and
    // the close operation in the same view, without another fade.
    void Show(std::shared_ptr<const IString> text, Action<> close) {
        if (!sceneObject_) {
            sceneObject_ = &platform::Instantiate(*settings_.ToastTemplate(), &settings_.ToastCanvas()->Transform());
            sceneObject_->SetActive(true);
            canvasGroup_ = &sceneObject_->Add<platform::CanvasGroup>();
            canvasGroup_->SetAlpha(0);
            fade_ = platform::AnimateAlpha(*canvasGroup_, 1, settings_.FadeInInSeconds());
        }
        if (auto* const view = sceneObject_->GetInChildren<ToastUI>())
            view->Reconfigure(std::move(text), std::make_shared<OperationWithMethodAndPermission<>>(std::move(close)));
    }

    // Does nothing if the toast was never shown or already fades out, since canvasGroup_ is null
    // in both cases.
    void Hide() {
        if (!canvasGroup_) return;
        // Otherwise the two animations would write the same alpha.
        if (fade_) fade_->Kill();
        const auto fade = platform::AnimateAlpha(*canvasGroup_, 0, settings_.FadeOutInSeconds());
        // Captures the scene object itself, because the manager drops its toast before the fade
        // ends.
        fade->OnComplete([shown = sceneObject_] { platform::Destroy(shown.Get()); });
        canvasGroup_ = nullptr;
    }

private:
    const IToastManagerSettings& settings_;
    platform::Ref<platform::SceneObject> sceneObject_;
    platform::Ref<platform::CanvasGroup> canvasGroup_; // null once it fades out
    platform::Ref<platform::Tween> fade_;
};

ToastManager::ToastManager() = default;
ToastManager::~ToastManager() = default;

void ToastManager::InjectionManagerSetCalledOnceOnly() {
    settings_ = InjectionManager()->Get<IToastManagerSettings>();
    uiContext_ = UIContextImpl::Create(*InjectionManager());
}

IToastManagerShowResults ToastManager::ShowToast(const std::shared_ptr<const IString>& message) {
    if (!message) return IToastManagerShowResults::NotShown;
    // Starts to listen with the first message for which a window manager exists. The flag is set
    // only then, so a missing manager is asked for again next time, and the listener is added
    // once.
    if (IModalWindowManager* const windows = uiContext_->ModalWindowManager();
        windows && !std::exchange(follows_, true))
        windows->WindowsHideEntireScreen().Listen(Bind<&ToastManager::OnTankHidden>(this), false);
    // The message on display is not compared, so repeating it while none waits puts it into the
    // queue once.
    const std::string last = pendingToasts_.empty() ? std::string() : pendingToasts_.back()->Value();
    // Ignores a message that equals the last waiting one, and an empty message if none waits.
    if (message->Value() == last) return IToastManagerShowResults::NotShown;
    if (shownToast_) {
        // With a limit of 3 and A, B and C waiting, D pushes out A and leaves B, C and D.
        if (static_cast<int>(pendingToasts_.size()) >= settings_->MaxPendingsToasts()) pendingToasts_.pop_front();
        pendingToasts_.push_back(message);
        return IToastManagerShowResults::ShownDelayed;
    }
    // Must be set before ShowAndHideLater, which shows the message in shownToast_.
    shownToast_ = std::make_shared<Toast>(*settings_);
    ShowAndHideLater(message);
    return IToastManagerShowResults::Shown;
}

void ToastManager::ShowAndHideLater(const std::shared_ptr<const IString>& message) {
    shownToast_->Show(message, Bind<&ToastManager::HideAll>(this));
    // The timer remembers the toast for which it was started. With 1 second and a fade of 0.3 it
    // ends after 1.3 seconds, also for a following message, which has no fade.
    uiContext_->ThreadingManager()->ExecuteOnMainThreadLater(
        Fn(this, [this, toast = shownToast_] { HideOrNext(toast); }),
        settings_->ShowInSeconds() + settings_->FadeInInSeconds());
}

// Shows the next waiting message in the toast, or hides it if none waits.
void ToastManager::HideOrNext(const std::shared_ptr<Toast>& toast) {
    // A timer isn't stopped by HideAll. If another toast was shown since, the old timer ends here
    // instead of cutting the new one short.
    if (toast != shownToast_) return;
    if (pendingToasts_.empty()) {
        toast->Hide();
        shownToast_ = nullptr;
        return;
    }
    const std::shared_ptr<const IString> next = pendingToasts_.front();
    pendingToasts_.pop_front();
    ShowAndHideLater(next);
}

// Messages may be about the tank, so they are removed when a window hides it.
void ToastManager::OnTankHidden(bool isHidden) {
    if (isHidden) HideAll();
}

void ToastManager::HideAll() {
    // Empties the queue as well, so closing a toast also discards the messages behind it. IsShown
    // is false from here on, although the view still fades out.
    pendingToasts_.clear();
    if (const auto toast = std::exchange(shownToast_, nullptr)) toast->Hide();
}

} // namespace kt7
