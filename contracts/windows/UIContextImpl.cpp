#include "contracts/windows/UIContextImpl.h"

#include "contracts/screen/IHudManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/async/DelayedValueContext.h"
#include "core/engine/IEngineManager.h"
#include "core/observables/ObservableObjectBase.h"
#include "core/persistence/content/TextureCompressorContext.h"
#include "core/persistence/files/Folder.h"

namespace kt7 {

std::unique_ptr<IUIContext> UIContextImpl::Create(const IInjectionManager& injectionManager) {
    return std::make_unique<UIContextImpl>(injectionManager);
}

UIContextImpl::~UIContextImpl() = default;

IPhrases* UIContextImpl::Phrases() const { return LidManager(); }
IEngineUIManager* UIContextImpl::EngineUIManager() const { return Get<IEngineManager>(); }

ObservableObjectBaseContext UIContextImpl::ObservableObjectContext() const {
    return ObservableObjectBaseContext(injectionManager_);
}

// These contexts look up managers when they are constructed. They are constructed at each call, since the first UI
// context is created before the managers are registered.
DelayedValueContext UIContextImpl::DelayedValueContext() const { return kt7::DelayedValueContext(injectionManager_); }
FolderContext UIContextImpl::FolderContext() const { return kt7::FolderContext(injectionManager_); }
TextureCompressorContext UIContextImpl::TextureCompressorContext() const {
    return kt7::TextureCompressorContext(injectionManager_);
}

BackKeyHandlerResults UIContextImpl::OnBackKeyPressed() {
    ITutorialManager* const tutorial = TutorialManager();
    if (tutorial && tutorial->IsTutorialShown()) return BackKeyHandlerResults::NotHandledContinue;
    IModalWindowManager* const windows = ModalWindowManager();
    if (windows && windows->OpeningOrOpenOrClosingModalWindowCount() != 0)
        return BackKeyHandlerResults::NotHandledFinished;
    if (auto* const huds = dynamic_cast<IBackKeyCallbacks*>(HudManager())) {
        const BackKeyHandlerResults result = huds->OnBackKeyPressed();
        if (!BackKeyHandlerResultsExtensions::ContinueHandlerExecution(result)) return result;
    }
    IUIManager* const ui = UIManager();
    if (!ui) return BackKeyHandlerResults::NotHandledContinue;
    ui->ShowMainMenuByClosingOtherWindows();
    return BackKeyHandlerResults::Handled;
}

BackKeyHandlerResults UIContextImpl::OnBackKeyPressedInMainMenu() {
    const Action<> quit = Fn([&managers = injectionManager_] { managers.Get<IEngineManager>()->QuitApp(); });
    UIManager()->ShowYesNoMessage(LidManager()->QuitGameConfirmationMessage(), quit, {}, {});
    return BackKeyHandlerResults::Handled;
}

} // namespace kt7
