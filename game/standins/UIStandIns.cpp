#include "game/standins/UIStandIns.h"

#include "contracts/items/GestureSpecifications.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/ScreenTypes.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/texts/IString.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"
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
    static const PlainScreen screen;
    properties_ = Observable<const IScreenProperties*>(*this, &screen);
}
IObservableObject<const IScreenProperties*>& ScreenManagerStandIn::ScreenProperties() { return *properties_; }

IToastManagerShowResults ToastManagerStandIn::ShowToast(const std::shared_ptr<const IString>& text) {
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
    const int32_t closed = OpeningOrOpenModalWindowCount();
    Cover(false);
    return closed;
}
IObservableObject<bool>& ModalWindowManagerStandIn::WindowsHideEntireScreen() { return *covers_; }
IObservableObject<bool>& ModalWindowManagerStandIn::WindowsRequireGfxBackgroundRendering() { return *no_; }

HudManagerStandIn::HudManagerStandIn() = default;
HudManagerStandIn::~HudManagerStandIn() = default;

void HudManagerStandIn::PlayGame(IGame& game) {
    if (game_) StopPlayingGame(*game_);
    game_ = &dynamic_cast<GameBase&>(game);
    game_->ContainerWorkingOn().Listen(
        Action<std::shared_ptr<ContainerBase>>(Bind<&HudManagerStandIn::OnContainerChanged>(this)), false);
}

void HudManagerStandIn::StopPlayingGame(IGame& game) {
    if (!game_ || static_cast<IGame*>(game_) != &game) return;
    game_->ContainerWorkingOn().Unlisten(
        Action<std::shared_ptr<ContainerBase>>(Bind<&HudManagerStandIn::OnContainerChanged>(this)));
    game_ = nullptr;
}

void HudManagerStandIn::OnContainerChanged(const std::shared_ptr<ContainerBase>& container) {
    InjectionManager()->Get<IGameSessionManager>()->UIData().UIMode().Request(
        GameUIModeExtensions::GetDefault(container.get()));
}

std::shared_ptr<ContainerBase> HudManagerStandIn::Moved() {
    auto* const windows = InjectionManager()->Get<IModalWindowManager>();
    const bool covered = windows && windows->OpeningOrOpenOrClosingModalWindowCount() > 0;
    return game_ && !covered ? game_->ContainerWorkingOn().Get() : nullptr;
}

platform::Rect HudManagerStandIn::Screen() const {
    const IScreenProperties& screen = *InjectionManager()->Get<IScreenManager>()->ScreenProperties().Get();
    return {{0, 0}, platform::Vector2(screen.FullSize())};
}

IInputHandlerHandleOneDownMovementResults
HudManagerStandIn::HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) {
    using enum IInputHandlerHandleOneDownMovementResults;
    const std::shared_ptr<ContainerBase> container = Moved();
    const IScreenProperties& screen = *InjectionManager()->Get<IScreenManager>()->ScreenProperties().Get();
    const float distance = Distance(movement.ScreenPositionStart, movement.ScreenPositionNow);
    if (!container ||
        (distance < IInputManager::GetMinMovementNeeded(screen) && lastStart_ != movement.ScreenPositionStart))
        return NotHandled;
    lastStart_ = movement.ScreenPositionStart;
    if (!container->Move(MoveSpecificationOnePointerDown(Screen(), movement))) return NotHandled;
    InjectionManager()->Get<IGameSessionManager>()->UIData().ContainerMoved();
    return HandledByGfx;
}

IInputHandlerHandleTwoDownMovementResults
HudManagerStandIn::HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) {
    using Gestures = IInputManagerTwoPointersDownGestureTypes;
    const std::shared_ptr<ContainerBase> container = Moved();
    bool done = false;
    if (container && movement.TwoPointersDownGestureType == Gestures::Pinch)
        done = container->Zoom(ZoomSpecificationTwoPointersDown(Screen(), movement));
    else if (container && movement.TwoPointersDownGestureType == Gestures::Move)
        done = container->Rotate(RotateSpecificationTwoPointersDown(Screen(), movement));
    return done ? IInputHandlerHandleTwoDownMovementResults::HandledByGfx
                : IInputHandlerHandleTwoDownMovementResults::NotHandled;
}

void DeveloperManagerStandIn::AddOutputLine(const std::string& line) {
    platform::Log(platform::LogLevel::Info, "console: " + line);
}

} // namespace kt7
