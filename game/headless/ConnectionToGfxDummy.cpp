/*
 * Forwards calls between a game and a graphics layer that draws nothing. InjectConnectionFromGfx
 * has to come first: until then ScreenSize answers with a default, and PretendToBuild and
 * UpdateDummy return at once. Delayed actions run through ConnectionToGfxDummy::CallLater to the
 * threading manager. The referencer creates the connection and passes the frame tick on to it,
 * which drives the pointer handling.
 */
#include "game/headless/ConnectionToGfxDummy.h"

#include "contracts/screen/IInputManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/screen/IScreenManager.h"
#include "core/threading/IThreadingManager.h"
#include "game/headless/GfxGamePrototypeDummy.h"

namespace kt7 {

std::shared_ptr<IGfxGameRealPrototype> ConnectionToGfxDummyInfrastructureImpl::GetGameRealPrototype() {
    return std::make_shared<GfxGameRealPrototypeDummy>(connection_);
}

std::shared_ptr<IGfxGameSandboxPrototype> ConnectionToGfxDummyInfrastructureImpl::GetGameSandboxPrototype() {
    return std::make_shared<GfxGameSandboxPrototypeDummy>(connection_);
}

void ConnectionToGfxDummyInteractionsImpl::CallLater(const Action<>& action, float seconds) {
    connection_.CallLater(action, seconds);
}

void ConnectionToGfxDummy::InjectConnectionFromGfx(IConnectionFromGfx& connectionFromGfx) {
    connectionFromGfx_ = &connectionFromGfx;
    // Removes an earlier handler of this name first, so that the command ends up with this object
    // after a repeated injection too.
    connectionFromGfx.Developer().UnregisterCommand("gfx");
    connectionFromGfx.Developer().RegisterCommand("gfx", *this);
}

void ConnectionToGfxDummy::CallLater(const Action<>& action, float seconds) const {
    IThreadingManager* threading = InjectionManager() ? InjectionManager()->Get<IThreadingManager>() : nullptr;
    // Without an injection manager or a threading manager the action is dropped silently, so
    // callers can't count on it to run.
    if (threading) threading->ExecuteOnMainThreadLater(action, seconds);
}

DelayedValueContext ConnectionToGfxDummy::DelayedContext() const {
    return InjectionManager() ? kt7::DelayedValueContext(*InjectionManager()) : kt7::DelayedValueContext();
}

platform::Vector2 ConnectionToGfxDummy::ScreenSize() const {
    const IScreenProperties* const screen =
        connectionFromGfx_ ? connectionFromGfx_->UI().ScreenProperties().Get() : nullptr;
    const platform::Vector2Int size = screen ? screen->FullSize() : platform::Vector2Int();
    // Both sides must be positive: a size of 0 x 600 also gives 800 x 600, so callers can divide
    // by either side.
    return size.x > 0 && size.y > 0 ? platform::Vector2(float(size.x), float(size.y)) : platform::Vector2(800, 600);
}

void ConnectionToGfxDummy::PretendToBuild() {
    if (!connectionFromGfx_) return;
    CallLater(Fn([ticket = PleaseWaitTicket(connectionFromGfx_->UI())]() mutable { ticket.Hide(); }), 1);
}

bool ConnectionToGfxDummy::ExecuteCommand(const std::string& command, std::span<const std::string> parameters) {
    if (command != "gfx") return false;
    std::string line = "Processed " + command + " with parameters";
    for (const std::string& parameter : parameters) line += " " + parameter;
    connectionFromGfx_->Developer().AddOutputLine(line);
    return true;
}

void ConnectionToGfxDummy::UpdateDummy() {
    if (!connectionFromGfx_) return;
    IConnectionFromGfxIInput& input = connectionFromGfx_->Input();
    const OneDownPointerInfo pointer = input.CurrentOneDownInfo();
    if (pointer.IsValid()) {
        constexpr float BeyondEveryScreen = 6000; // so that the UI gets all real taps
        // A refused request leaves handles_ false, so it is repeated in the next frame while the
        // pointer stays down.
        if (!handles_ && pointer.ScreenPosition.x > BeyondEveryScreen)
            handles_ = input.RequestOneDownHandlingStart() == IInputManagerRequestOneDownHandlingStartResults::Success;
    } else if (handles_) {
        input.ReportOneDownHandlingEndsCanBeCalledSeveralTimesWithoutEffect();
        handles_ = false;
    }
}

void ConnectionToGfxReferencerDummy::OnFrame() {
    if (dummy_) dummy_->UpdateDummy();
}

std::unique_ptr<IConnectionToGfx> ConnectionToGfxReferencerDummy::CreateNewConnection() {
    auto dummy = std::make_unique<ConnectionToGfxDummy>();
    // The caller becomes the owner, so OnFrame keeps just a raw pointer to the newest connection.
    dummy_ = dummy.get();
    return dummy;
}

} // namespace kt7
