#include "game/connection/ConnectionFromGfxParts.h"

#include "contracts/managers/IDeveloperManager.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IInputManager.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/async/DelayedValueContext.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/engine/IEngineManager.h"
#include "core/logging/Logging.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/persistence/storages/SimpleFileSystemStorage.h"
#include "core/persistence/storages/TypedStorages.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"

#include <algorithm>

namespace kt7 {

std::shared_ptr<const IString> IConnectionFromGfxExtensions::GetText(IConnectionFromGfxIUIInformationTypes type,
                                                                     const IUIContext& uiContext) {
    using enum IConnectionFromGfxIUIInformationTypes;
    switch (type) {
    case ScatteredComplexityReached: return TextOf(&ILidManager::ScatteredComplexityReached, uiContext);
    case GroundIsFull: return uiContext.LidManager()->GetLocalizedString("decoration.groundisfull");
    }
    return TextOf(&ILidManager::Unknown, uiContext);
}

using UIImpl = ConnectionFromGfxManagerUIImpl;

platform::Rect UIImpl::LastKnownScreenRectCrosshairTakePicture() {
    return uiContext_.SessionManager()->UIData().HabitatPhotoMode().LastKnownScreenRectCrosshair();
}
platform::Rect UIImpl::LastKnownScreenRectCrosshairCatchFish() {
    return uiContext_.SessionManager()->UIData().HabitatCatchMode().LastKnownScreenRectCrosshair();
}
platform::Rect UIImpl::LastKnownScreenRectCrosshairCleanHabitat() {
    return uiContext_.SessionManager()->UIData().HabitatCleanMode().LastKnownScreenRectCrosshair();
}

void UIImpl::ShowPleaseWaitRememberingHowOftenItWasCalled() {
    if (game_ && !IsVisiting()) lastBuilt_ = game_->ContainerWorkingOn().Get();
    if (pleaseWaitOpenCount_++ > 0) return;
    if (IBackKeyManager* const keys = uiContext_.BackKeyManager()) keys->Register(*this);
    pleaseWait_.Show();
}

void UIImpl::HidePleaseWaitNeededToBeCalledAsOftenAsShowWasCalled() {
    if (pleaseWaitOpenCount_ == 0) {
        Logging::LogError(*this, "the overlay was hidden more often than shown");
        return;
    }
    if (--pleaseWaitOpenCount_ > 0) return;
    pleaseWait_.Hide();
    if (IBackKeyManager* const keys = uiContext_.BackKeyManager()) keys->Deregister(*this);
}

BackKeyHandlerResults UIImpl::OnBackKeyPressed() {
    EndVisit();
    return BackKeyHandlerResults::Handled;
}

bool UIImpl::IsVisiting() const { return game_ && dynamic_cast<IPublishedAquarium*>(game_->AquariumWorkingOn()); }

void UIImpl::EndVisit() {
    if (!IsVisiting()) return;
    if (const std::shared_ptr<ContainerBase> home = Home())
        home->WorkOnContainer();
    else
        game_->WorkOnContainer(nullptr);
}

// Returns the place in which the player was before the visit. If he doesn't own that, returns his first tank, or null
// if he has none.
std::shared_ptr<ContainerBase> UIImpl::Home() const {
    const std::shared_ptr<ContainerBase> last = lastBuilt_.lock();
    const auto has = [&last](const auto& places) {
        return std::ranges::any_of(places.AsVector(), [&last](const auto& place) { return place == last; });
    };
    const auto& tanks = game_->Aquariums().TheItems();
    if (has(tanks) || has(game_->Nurseries().TheItems()) || has(game_->Habitats().TheItems())) return last;
    return tanks.AsVector().empty() ? nullptr : tanks.AsVector().front();
}

void UIImpl::ShowInformation(IConnectionFromGfxIUIInformationTypes type) {
    if (type == IConnectionFromGfxIUIInformationTypes::GroundIsFull) { // no window, as a tank may be loading
        uiContext_.ToastManager()->ShowToast(IConnectionFromGfxExtensions::GetText(type, uiContext_));
        return;
    }
    if (informationPending_.Contains(type)) return;
    informationPending_.Enqueue(type);
    if (informationPending_.Count() == 1) ShowNextInformation();
}

void UIImpl::ShowNextInformation() {
    uiContext_.UIManager()->ShowInfoMessage(
        IConnectionFromGfxExtensions::GetText(*informationPending_.Values().begin(), uiContext_),
        Bind<&UIImpl::OnInformationClosed>(this));
}

void UIImpl::OnInformationClosed() {
    informationPending_.Dequeue();
    if (!informationPending_.IsEmpty()) ShowNextInformation();
}

IObservableObject<GameUIModes>& UIImpl::UIMode() { return uiContext_.SessionManager()->UIData().UIMode().Mode(); }
IObservableObject<GameUIModeDisplayStates>& UIImpl::UIModeDisplayState() {
    return uiContext_.SessionManager()->UIData().UIModeDisplayState().State();
}
IObservableObject<GameLightingModes>& UIImpl::LightingMode() {
    return uiContext_.SessionManager()->UIData().LightingMode().Mode();
}
IObservableObject<GameGfxDisplayModes>& UIImpl::GfxDisplayMode() {
    return uiContext_.SessionManager()->UIData().GfxDisplayMode().Mode();
}
IObservableObject<bool>& UIImpl::WindowsHideEntireScreen() {
    return uiContext_.ModalWindowManager()->WindowsHideEntireScreen();
}
IObservableObject<bool>& UIImpl::WindowsHideAnyPartOfScreen() {
    return uiContext_.ModalWindowManager()->WindowsHideAnyPartOfScreen();
}
bool UIImpl::IsInMenus() {
    IModalWindowManager& windows = *uiContext_.ModalWindowManager();
    return windows.IsOpen(ModalWindowTypes::MainMenu) || windows.IsOpen(ModalWindowTypes::DetailedHabitatList);
}
IObservableObject<bool>& UIImpl::IsTutorialOpen() { return uiContext_.TutorialManager()->IsTutorialShownObservable(); }
IObservableObject<bool>& UIImpl::UIWindowsRequireGfxBackgroundRendering() {
    return uiContext_.ModalWindowManager()->WindowsRequireGfxBackgroundRendering();
}

IObservableObject<std::weak_ptr<ILogicDecoration>>& UIImpl::SelectedDecoration() {
    if (!selectedDecoration_) {
        IObservableObject<std::weak_ptr<Decoration>>& selection =
            uiContext_.SessionManager()->UIData().EditDecorationMode().Selection();
        selectedDecoration_ = std::make_unique<WritableObservableObject<std::weak_ptr<ILogicDecoration>>>(
            selection.Get(), uiContext_.ObservableObjectContext());
        selection.Listen(Bind<&UIImpl::OnDecorationSelected>(this), false);
    }
    return *selectedDecoration_;
}
void UIImpl::OnDecorationSelected(const std::weak_ptr<Decoration>& decoration) { selectedDecoration_->Set(decoration); }

IObservableObject<std::weak_ptr<ILogicCreature>>& UIImpl::SelectedCreature() {
    if (!selectedCreature_) {
        IObservableObject<std::weak_ptr<Creature>>& selection =
            uiContext_.SessionManager()->UIData().EditCreatureMode().Selection();
        selectedCreature_ = std::make_unique<WritableObservableObject<std::weak_ptr<ILogicCreature>>>(
            selection.Get(), uiContext_.ObservableObjectContext());
        selection.Listen(Bind<&UIImpl::OnCreatureSelected>(this), false);
    }
    return *selectedCreature_;
}
void UIImpl::OnCreatureSelected(const std::weak_ptr<Creature>& creature) { selectedCreature_->Set(creature); }

IObservableObject<IGfxDecorationGfxSelectionEditMode>& UIImpl::DecorationSelectionEditMode() {
    return uiContext_.SessionManager()->UIData().EditDecorationMode().SelectionEditMode();
}
IObservableObject<IGfxScatteredGfxEditScatteredBrushModes>& UIImpl::ScatteredBrushMode() {
    return uiContext_.SessionManager()->UIData().EditScatteredMode().BrushMode();
}
IObservableObject<const IScreenProperties*>& UIImpl::ScreenProperties() {
    return uiContext_.ScreenManager()->ScreenProperties();
}

using InputImpl = ConnectionFromGfxManagerInputImpl;

OneDownPointerInfo InputImpl::CurrentOneDownInfo() { return uiContext_.InputManager()->CurrentOneDownInfo(); }
IInputManagerRequestOneDownHandlingStartResults InputImpl::RequestOneDownHandlingStart() {
    return uiContext_.InputManager()->RequestOneDownHandlingByGfxStart();
}
void InputImpl::ReportOneDownHandlingEndsCanBeCalledSeveralTimesWithoutEffect() {
    uiContext_.InputManager()->ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect();
}
void InputImpl::ReportIdleAdBlockingUIOperation() { uiContext_.AdManager()->ReportIdleAdBlockingUIOperation(); }

using InfrastructureImpl = ConnectionFromGfxManagerInfrastructureImpl;

InfrastructureImpl::ConnectionFromGfxManagerInfrastructureImpl() = default;
InfrastructureImpl::~ConnectionFromGfxManagerInfrastructureImpl() = default;

IThreadingManager& InfrastructureImpl::ThreadingManager() { return *injectionManager_->Get<IThreadingManager>(); }

std::unique_ptr<IConverterToBytes> InfrastructureImpl::GetNewConverterToBytes() {
    return std::make_unique<ConverterToBytesBasedOnBinaryWriter>();
}
std::unique_ptr<IConverterFromBytes> InfrastructureImpl::GetNewConverterFromBytes(std::span<const uint8_t> data,
                                                                                  int32_t offset) {
    return std::make_unique<ConverterFromBytesBasedOnBinaryWriter>(data, offset);
}

ITextureFileSystemStorage& InfrastructureImpl::GetSharedStorageGlobalTextures() {
    if (!globalTextures_)
        globalTextures_ = std::make_shared<TextureFileStorage>(ITypedBasedStorageContext(*injectionManager_),
                                                               Folder(SystemFolders::Persistent, "tex"),
                                                               PersistenceOptions::Plain, TextureStorageSettings());
    return *globalTextures_;
}

IStorage& InfrastructureImpl::GetFileSystemStorageRootFolder() {
    if (!rootFolder_)
        rootFolder_ = std::make_unique<SimpleFileSystemStorage>(IStorageContext(*injectionManager_), Folder::NONE,
                                                                PersistenceOptions::Plain);
    return *rootFolder_;
}

void InfrastructureImpl::FreeMemory(bool collectGarbage, bool unloadUsedAssets) {
    injectionManager_->Get<IEngineManager>()->FreeMemory(collectGarbage, unloadUsedAssets);
}
void InfrastructureImpl::RegisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) {
    injectionManager_->Get<IEngineManager>()->RegisterLowMemoryHandlers(actionPreUnload, actionPostUnload);
}
void InfrastructureImpl::UnregisterLowMemoryHandlers(const Action<>& actionPreUnload,
                                                     const Action<>& actionPostUnload) {
    injectionManager_->Get<IEngineManager>()->UnregisterLowMemoryHandlers(actionPreUnload, actionPostUnload);
}

DelayedValueContext InfrastructureImpl::DelayedValueContext() { return kt7::DelayedValueContext(*injectionManager_); }

using DeveloperImpl = ConnectionFromGfxManagerDeveloperImpl;

void DeveloperImpl::AddOutputLine(const std::string& line) { uiContext_.DeveloperManager()->AddOutputLine(line); }
bool DeveloperImpl::RegisterCommand(const std::string& command, IDeveloperManagerIHandler& handler) {
    return uiContext_.DeveloperManager()->RegisterCommand(command, handler);
}
bool DeveloperImpl::UnregisterCommand(const std::string& command) {
    return uiContext_.DeveloperManager()->UnregisterCommand(command);
}

double ConnectionFromGfxManagerSettingsImpl::MaxDifficultyMissionEat() {
    return injectionManager_->Get<IRemoteConfigurationManager>()->GetValue(
        IRemoteConfigurationManagerDoubleConfigs::MaxDifficultyMissionEat, 0.0);
}

} // namespace kt7
