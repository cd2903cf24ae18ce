#include "contracts/items/BackgroundTypes.h"
#include "contracts/managers/Await.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/IDeepLinkManager.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IToastManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/engine/IEngineManager.h"
#include "core/results/CodeOf.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/ListOfBackgrounds.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"

namespace kt7 {

namespace {

using Publish = ICloudStoreManagerPublishAquariumResults;
using Unpublish = ICloudStoreManagerUnpublishAquariumResults;

// A tank that the player still owns in the game of its time; none when it was sold meanwhile.
std::shared_ptr<Aquarium> StillOwned(const std::weak_ptr<Aquarium>& waiting) {
    const std::shared_ptr<Aquarium> aquarium = waiting.lock();
    return aquarium && aquarium->Game().Aquariums().Items().Contains(aquarium.get()) ? aquarium : nullptr;
}

void ShowPublishError(const IUIContext& ui, Publish code) {
    if (code == Publish::E_NotConnected) return ui.UIManager()->HandleOfflineError();
    ui.UIManager()->ShowErrorMessage(ui.LidManager()->GetErrorPublishAquarium(code));
}
void ShowUnpublishError(const IUIContext& ui, Unpublish code) {
    if (code == Unpublish::ErrotNotConnected) return ui.UIManager()->HandleOfflineError();
    ui.UIManager()->ShowErrorMessage(ui.LidManager()->GetErrorUnpublishAquarium(code));
}

// Only the game's own backgrounds may be published: leads to where the player chooses another one.
void GoToBackground(const IUIContext& ui, const std::weak_ptr<Aquarium>& waiting) {
    const std::shared_ptr<Aquarium> aquarium = StillOwned(waiting);
    if (!aquarium) return;
    if (aquarium->Game().AquariumWorkingOn() != aquarium.get()) aquarium->WorkOnContainer();
    ui.ModalWindowManager()->CloseAllModalWindows();
    ui.SessionManager()->UIData().UIMode().Request(GameUIModes::AquariumEditBackground);
}

} // namespace

bool EditAquariumEncapsulation::IsPublished() {
    return aquarium_->PublicationState() == AquariumPublicationStates::Published;
}
bool EditAquariumEncapsulation::CanUnpublish() { return aquarium_->MightBeOnline(); }
std::string EditAquariumEncapsulation::ServerAssignedPublicationIdUserFacing() {
    return aquarium_->ServerAssignedPublicationIdUserFacing();
}
EditAquariumEncapsulation::Text EditAquariumEncapsulation::GetUnpublishedInText(const IUIContext& ui) {
    return ui.LidManager()->GetUnpublishedIn(aquarium_->UnpublishedAtUTC());
}
void EditAquariumEncapsulation::ShowPublicationDetails(const IUIContext& ui) {
    ui.UIManager()->ShowPublishedAquariumDetails(std::make_shared<EditAquariumEncapsulation>(aquarium_));
}
bool EditAquariumEncapsulation::CanCopyCode() {
    return IsPublished() && !ServerAssignedPublicationIdUserFacing().empty();
}
void EditAquariumEncapsulation::CopyCodeWithUIIntegration(const IUIContext& ui) {
    if (!CanCopyCode()) return;
    ui.EngineUIManager()->CopyToClipboard(ServerAssignedPublicationIdUserFacing());
    ui.ToastManager()->ShowToast(ui.LidManager()->AquariumCopyCodeDone());
}
bool EditAquariumEncapsulation::CanShareCodeLink() {
    IDeepLinkManager* const links = aquarium_->Game().GameContext().DeepLinkManager();
    return CanCopyCode() && links && !links->GetDeepLink(ServerAssignedPublicationIdUserFacing()).empty();
}
void EditAquariumEncapsulation::ShareCodeLinkWithUIIntegration(const IUIContext& ui) {
    if (!CanShareCodeLink()) return;
    IDeepLinkManager& links = *aquarium_->Game().GameContext().DeepLinkManager();
    ui.UIManager()->ShowShareText(links.GetDeepLink(ServerAssignedPublicationIdUserFacing()));
}

void EditAquariumEncapsulation::PublishWithUIIntegration(const IUIContext& ui, const Action<Publish>& onDone) {
    if (!ui.UIManager()->HasBackend()) return ui.UIManager()->ShowErrorMessage(ui.LidManager()->ErrorNoBackend());
    const ILogicAquariumBeautifyStates state = aquarium_->GetBeautifyState();
    if (ILogicAquariumBeautifyStateExtensions::BeautifyNeeded(state))
        return ui.UIManager()->ShowInfoMessage(ILogicAquariumBeautifyStateExtensions::GetMessage(state, ui), {});
    const std::weak_ptr<Aquarium> waiting = aquarium_;
    Background* const background =
        aquarium_->Backgrounds().GetAtPosition(ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    if (background && background->BackgroundPrototype().Type() == ILogicBackgroundPrototypeTypes::ExternalTexture)
        return ui.UIManager()->ShowYesNoMessage(ui.LidManager()->AquariumBackgroundTextureNotAllowed(),
                                                Fn([&ui, waiting] { GoToBackground(ui, waiting); }), {}, {});

    PublishAquariumResult offline;
    offline.Result = Publish::E_NotConnected;
    const auto collected = std::make_shared<Publish>(Publish::Success); // else why nothing was sent
    Await<PublishAquariumResult>(
        ui, true,
        [waiting, collected]() -> std::shared_ptr<IDelayedValue<Result<PublishAquariumResult>>> {
            const auto aquarium = StillOwned(waiting);
            ICloudStoreManager* const cloud = aquarium ? aquarium->Game().GameContext().CloudStoreManager() : nullptr;
            if (!cloud) return nullptr;
            const auto information = aquarium->CollectPublishInformation();
            *collected = CodeOf(information);
            if (*collected != Publish::Success) return nullptr;
            return cloud->PublishAquarium(information.Value2(), aquarium->Game());
        },
        offline,
        [&ui, waiting, collected, onDone](const Result<PublishAquariumResult>& answer, bool cancelled) {
            const Publish code = *collected != Publish::Success ? *collected : answer.Value().Result;
            if (code == Publish::Success) {
                // Also after a cancel: others can visit it.
                if (const auto aquarium = StillOwned(waiting)) aquarium->OnPublished(answer.Value());
                if (!cancelled) ui.ToastManager()->ShowToast(ui.LidManager()->AquariumPublishedMessage());
            } else if (!cancelled) {
                ShowPublishError(ui, code);
            }
            onDone(code);
        });
}

void EditAquariumEncapsulation::UnpublishWithUIIntegration(const IUIContext& ui, const Action<Unpublish>& onDone) {
    const std::weak_ptr<Aquarium> waiting = aquarium_;
    Await<UnpublishAquariumResult>(
        ui, false,
        [waiting]() -> std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>> {
            const auto aquarium = StillOwned(waiting);
            ICloudStoreManager* const cloud = aquarium ? aquarium->Game().GameContext().CloudStoreManager() : nullptr;
            return cloud ? cloud->UnpublishAquarium(*aquarium) : nullptr;
        },
        UnpublishAquariumResult{Unpublish::ErrotNotConnected},
        [&ui, waiting, onDone](const Result<UnpublishAquariumResult>& answer, bool) {
            const Unpublish code = answer.Value().Result;
            if (code == Unpublish::Success) {
                if (const auto aquarium = StillOwned(waiting)) aquarium->OnUnpublished(answer.Value());
                ui.ToastManager()->ShowToast(ui.LidManager()->AquariumUnpublishedMessage());
            } else {
                ShowUnpublishError(ui, code);
            }
            onDone(code);
        });
}

} // namespace kt7
