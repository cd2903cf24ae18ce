#include "game/standins/UIStandIns.h"

#include "contracts/screen/ScreenTypes.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/texts/IString.h"
#include "platform/base/Log.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Vector.h"

namespace kt7 {
namespace {

template <class T>
auto Observable(const IManager& manager, T value) {
    return std::make_unique<WritableObservableObject<T>>(value,
                                                         ObservableObjectBaseContext(*manager.InjectionManager()));
}

} // namespace

TutorialManagerStandIn::~TutorialManagerStandIn() = default;
void TutorialManagerStandIn::InjectionManagerSetCalledOnceOnly() { isShown_ = Observable(*this, false); }
void TutorialManagerStandIn::SetShown(bool shown) { isShown_->Set(shown); }
IObservableObject<bool>& TutorialManagerStandIn::IsTutorialShownObservable() { return *isShown_; }
bool TutorialManagerStandIn::IsTutorialShown() { return isShown_->Get(); }

namespace {

struct PlainScreen final : IScreenProperties {
    platform::Vector2 ScreenScale() const override { return {1, 1}; }
    platform::Vector2Int FullSize() const override { return {}; }
    platform::Rect SafeArea() const override { return {}; }
    ScreenSizeTypesPotentiallyWrong ScreenSizeType() const override {
        return ScreenSizeTypesPotentiallyWrong::SmallerPhone;
    }
};

} // namespace

ScreenManagerStandIn::~ScreenManagerStandIn() = default;
void ScreenManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    // Static, because the observable keeps only this address: the screen must outlive the call. It
    // has no state, so several managers can share it.
    static const PlainScreen screen;
    // The type is given explicitly. Deduction would yield a pointer to PlainScreen, and an
    // observable of that type doesn't fit properties_.
    properties_ = Observable<const IScreenProperties*>(*this, &screen);
}
IObservableObject<const IScreenProperties*>& ScreenManagerStandIn::ScreenProperties() { return *properties_; }

IToastManagerShowResults ToastManagerStandIn::ShowToast(const std::shared_ptr<const IString>& text) {
    // A null text is left out of the log, yet the caller still gets Shown.
    if (text) platform::Log(platform::LogLevel::Info, "toast: " + text->Value());
    return IToastManagerShowResults::Shown;
}

ModalWindowManagerStandIn::~ModalWindowManagerStandIn() = default;
void ModalWindowManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    covers_ = Observable(*this, false);
    no_ = Observable(*this, false);
}
void ModalWindowManagerStandIn::Cover(bool covers) { covers_->Set(covers); }
int32_t ModalWindowManagerStandIn::CloseAllModalWindows() {
    // Counted before uncovering, since the count is derived from covers_ and would be 0
    // afterwards.
    const int32_t closed = OpeningOrOpenModalWindowCount();
    Cover(false);
    return closed;
}
IObservableObject<bool>& ModalWindowManagerStandIn::WindowsHideEntireScreen() { return *covers_; }
// Nothing sets no_ after its creation, so the answer stays false even after Cover(true).
IObservableObject<bool>& ModalWindowManagerStandIn::WindowsRequireGfxBackgroundRendering() { return *no_; }

} // namespace kt7
