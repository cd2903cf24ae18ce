/*
 * Publishes a tank so that others can visit it, withdraws it, and lets the player copy or share
 * the code of a published one. The tank can be sold while a question or a request is open, so the
 * callbacks hold it weakly and ask StillOwned before they use it. Publish goes from local checks
 * to collecting the data, sending it and noting the answer on the tank. What was sent is
 * remembered, so that it can be withdrawn even without the tank. WithdrawSold sends its request
 * without any UI.
 */
#include "ui/encapsulations/containers/AquariumPublishing.h"

#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IDeepLinkManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/Await.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/engine/IEngineManager.h"
#include "core/results/CodeOf.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/ListOfBackgrounds.h"

namespace kt7 {

namespace {

using PublishResults = ICloudStoreManagerPublishAquariumResults;
using UnpublishResults = ICloudStoreManagerUnpublishAquariumResults;

// Returns the tank if the player still owns it, or null if it was sold meanwhile.
std::shared_ptr<Aquarium> StillOwned(const std::weak_ptr<Aquarium>& waiting) {
    // Both tests are needed. The lock fails if the tank was destroyed, while Contains also catches
    // one that is no longer the player's but is kept alive by another pointer.
    const std::shared_ptr<Aquarium> aquarium = waiting.lock();
    return aquarium && aquarium->Game().Aquariums().Items().Contains(aquarium.get()) ? aquarium : nullptr;
}

// What was sent to the server. Call Withdraw if the tank was sold meanwhile.
struct Sent {
    // Weak, so that an open request doesn't keep the game alive.
    std::weak_ptr<GameBase> Game;
    // Stands in for the tank in Withdraw, since the tank may no longer exist by then.
    std::shared_ptr<PublishAquariumInformation> Information;

    void Withdraw() const {
        const std::shared_ptr<GameBase> game = Game.lock();
        ICloudStoreManager* const cloud = game ? game->GameContext().CloudStoreManager() : nullptr;
        // Does nothing if the game has ended, there is no cloud manager or no request comes back.
        // Otherwise the request is just started; nobody waits for its answer.
        if (const auto request = cloud ? cloud->UnpublishAquarium(*Information, *game) : nullptr)
            request->StartGettingIfNeeded();
    }
};

void ShowPublishError(const IUIContext& ui, PublishResults code) {
    // A lost connection gets the general offline handling instead of a message about publishing.
    if (code == PublishResults::E_NotConnected) return ui.UIManager()->HandleOfflineError();
    ui.UIManager()->ShowErrorMessage(ui.LidManager()->GetErrorPublishAquarium(code));
}
void ShowUnpublishError(const IUIContext& ui, UnpublishResults code) {
    if (code == UnpublishResults::ErrotNotConnected) return ui.UIManager()->HandleOfflineError();
    ui.UIManager()->ShowErrorMessage(ui.LidManager()->GetErrorUnpublishAquarium(code));
}

// Lets the player choose another background, since a tank with his own photo can't be published.
void GoToBackground(const IUIContext& ui, const std::weak_ptr<Aquarium>& waiting) {
    // The player may have sold the tank while the question was open.
    const std::shared_ptr<Aquarium> aquarium = StillOwned(waiting);
    if (!aquarium) return;
    // The edit mode requested below names no tank, so this one must first become the one that is
    // worked on.
    if (aquarium->Game().AquariumWorkingOn() != aquarium.get()) aquarium->WorkOnContainer();
    ui.ModalWindowManager()->CloseAllModalWindows();
    ui.SessionManager()->UIData().UIMode().Request(GameUIModes::AquariumEditBackground);
}

} // namespace

AquariumPublishing::AquariumPublishing(std::shared_ptr<Aquarium> aquarium) : aquarium_(std::move(aquarium)) {}
AquariumPublishing::~AquariumPublishing() = default;

bool AquariumPublishing::IsPublished() const {
    return aquarium_->PublicationState() == AquariumPublicationStates::Published;
}
std::string AquariumPublishing::Code() const { return aquarium_->ServerAssignedPublicationIdUserFacing(); }

bool AquariumPublishing::CanCopyCode() const { return IsPublished() && !Code().empty(); }
void AquariumPublishing::CopyCode(const IUIContext& ui) const {
    // Repeats the check, so a call for a tank without a code changes nothing and shows no toast.
    if (!CanCopyCode()) return;
    ui.EngineUIManager()->CopyToClipboard(Code());
    ui.ToastManager()->ShowToast(ui.LidManager()->AquariumCopyCodeDone());
}
bool AquariumPublishing::CanShareLink() const {
    IDeepLinkManager* const links = aquarium_->Game().GameContext().DeepLinkManager();
    // The order matters: the manager may be null, so it is tested before it is asked for a link.
    // An empty link counts as none.
    return CanCopyCode() && links && !links->GetDeepLink(Code()).empty();
}
void AquariumPublishing::ShareLink(const IUIContext& ui) const {
    // CanShareLink has made sure that the manager exists, which is why it is used here without
    // another test.
    if (CanShareLink())
        ui.UIManager()->ShowShareText(aquarium_->Game().GameContext().DeepLinkManager()->GetDeepLink(Code()));
}

void AquariumPublishing::Publish(const IUIContext& ui, const Action<PublishResults>& onDone) const {
    // This check and the next two end the method without calling `onDone`. Only the handler of the
    // answer calls it, so a caller must not wait for it in these cases.
    if (!ui.UIManager()->HasBackend()) return ui.UIManager()->ShowErrorMessage(ui.LidManager()->ErrorNoBackend());
    const ILogicAquariumBeautifyStates state = aquarium_->GetBeautifyState();
    if (ILogicAquariumBeautifyStateExtensions::BeautifyNeeded(state))
        return ui.UIManager()->ShowInfoMessage(ILogicAquariumBeautifyStateExtensions::GetMessage(state, ui), {});
    const std::weak_ptr<Aquarium> waiting = aquarium_;
    Background* const background =
        aquarium_->Backgrounds().GetAtPosition(ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    // Only the background at the back is looked at. Agreeing leads to the choice of another one,
    // after which the player has to publish again.
    if (background && background->BackgroundPrototype().Type() == ILogicBackgroundPrototypeTypes::ExternalTexture)
        return ui.UIManager()->ShowYesNoMessage(ui.LidManager()->AquariumBackgroundTextureNotAllowed(),
                                                Fn([&ui, waiting] { GoToBackground(ui, waiting); }), {}, {});

    PublishAquariumResult offline;
    offline.Result = PublishResults::E_NotConnected;
    // Shared by the two callbacks below, to tell a failed collection from a lost connection, as
    // both lead to a null request. It starts as Success, so if the tank or the cloud manager is
    // missing, the offline answer counts.
    const auto collected = std::make_shared<PublishResults>(PublishResults::Success);
    const auto sent = std::make_shared<Sent>();
    Await<PublishAquariumResult>(
        ui, true,
        [waiting, collected, sent]() -> std::shared_ptr<IDelayedValue<Result<PublishAquariumResult>>> {
            // Looks the tank up when the request is made, because it may be gone since the checks
            // above.
            const auto aquarium = StillOwned(waiting);
            ICloudStoreManager* const cloud = aquarium ? aquarium->Game().GameContext().CloudStoreManager() : nullptr;
            if (!cloud) return nullptr;
            const auto information = aquarium->CollectPublishInformation();
            *collected = CodeOf(information);
            if (*collected != PublishResults::Success) return nullptr;
            *sent = {Hold(&aquarium->Game()), information.Value2()};
            // What is sent has been noted in `sent` before this call, so Withdraw has its data
            // whenever the answer arrives.
            return cloud->PublishAquarium(information.Value2(), aquarium->Game());
        },
        offline,
        [&ui, waiting, collected, sent, onDone](const Result<PublishAquariumResult>& answer, bool cancelled) {
            // An error from collecting goes first, since nothing was sent then and the answer says
            // nothing about the tank.
            const PublishResults code = *collected != PublishResults::Success ? *collected : answer.Value().Result;
            if (code == PublishResults::Success) {
                // Notes the publication even if the player has cancelled, since others can visit the tank now.
                if (const auto aquarium = StillOwned(waiting))
                    aquarium->OnPublished(answer.Value());
                else
                    sent->Withdraw();
                // Cancelling hides only the toast and the error message. The publication is noted
                // or withdrawn all the same.
                if (!cancelled) ui.ToastManager()->ShowToast(ui.LidManager()->AquariumPublishedMessage());
            } else if (!cancelled) {
                ShowPublishError(ui, code);
            }
            // Runs for success, failure and cancelling alike, after the tank's state was updated.
            onDone(code);
        });
}

void AquariumPublishing::Withdraw(const IUIContext& ui, const Action<UnpublishResults>& onDone) const {
    const std::weak_ptr<Aquarium> waiting = aquarium_;
    Await<UnpublishAquariumResult>(
        ui, false,
        [waiting]() -> std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>> {
            const auto aquarium = StillOwned(waiting);
            ICloudStoreManager* const cloud = aquarium ? aquarium->Game().GameContext().CloudStoreManager() : nullptr;
            // Takes the tank itself, unlike Sent, so there is no request once it is sold.
            return cloud ? cloud->UnpublishAquarium(*aquarium) : nullptr;
        },
        UnpublishAquariumResult{UnpublishResults::ErrotNotConnected},
        [&ui, waiting, onDone](const Result<UnpublishAquariumResult>& answer, bool) {
            const UnpublishResults code = answer.Value().Result;
            if (code == UnpublishResults::Success) {
                // A tank that was sold meanwhile has no state left to update. The toast and
                // `onDone` follow anyway, because the server has confirmed.
                if (const auto aquarium = StillOwned(waiting)) aquarium->OnUnpublished(answer.Value());
                ui.ToastManager()->ShowToast(ui.LidManager()->AquariumUnpublishedMessage());
            } else {
                ShowUnpublishError(ui, code);
            }
            onDone(code);
        });
}

void AquariumPublishing::WithdrawSold() const {
    // Asks MightBeOnline first, to spare a request for a tank that can't be online. StillOwned
    // isn't used here, as it would give null for a sold tank and nothing would be withdrawn.
    ICloudStoreManager* const cloud =
        aquarium_->MightBeOnline() ? aquarium_->Game().GameContext().CloudStoreManager() : nullptr;
    if (const auto request = cloud ? cloud->UnpublishAquarium(*aquarium_) : nullptr) request->StartGettingIfNeeded();
}

} // namespace kt7
