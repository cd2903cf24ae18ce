#pragma once

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/collections/Queue.h"
#include "core/observables/ObservableObject.h"

#include <memory>
#include <optional>

// Parts of ConnectionFromGfxManager

namespace kt7 {

class ContainerBase;
class Creature;
class Decoration;
class GameBase;
class IInjectionManager;

class ConnectionFromGfxManagerUIImpl final : public IConnectionFromGfxIUI, public IBackKeyCallbacks {
public:
    ConnectionFromGfxManagerUIImpl(const IUIContext& uiContext, IPleaseWait& pleaseWait)
        : uiContext_(uiContext), pleaseWait_(pleaseWait) {}

    void SetGame(GameBase* game) { game_ = game; } // null while no game is played
    // A visit: the player is in another player's tank. EndVisit brings him back to a place of his own.
    bool IsVisiting() const;
    void EndVisit();
    // While the loading circle is shown, the back key does nothing but end a visit.
    BackKeyHandlerResults OnBackKeyPressed() override;

    platform::Rect LastKnownScreenRectCrosshairTakePicture() override;
    platform::Rect LastKnownScreenRectCrosshairCatchFish() override;
    platform::Rect LastKnownScreenRectCrosshairCleanHabitat() override;

    bool IsPleaseWaitOpen() override { return pleaseWaitOpenCount_ != 0; }
    void ShowPleaseWaitRememberingHowOftenItWasCalled() override;
    void HidePleaseWaitNeededToBeCalledAsOftenAsShowWasCalled() override;
    void ShowInformation(IConnectionFromGfxIUIInformationTypes type) override;

    IObservableObject<GameUIModes>& UIMode() override;
    IObservableObject<GameUIModeDisplayStates>& UIModeDisplayState() override;
    IObservableObject<GameLightingModes>& LightingMode() override;
    IObservableObject<GameGfxDisplayModes>& GfxDisplayMode() override;
    IObservableObject<bool>& WindowsHideEntireScreen() override;
    bool IsInMenus() override;
    IObservableObject<bool>& WindowsHideAnyPartOfScreen() override;
    IObservableObject<bool>& IsTutorialOpen() override;
    IObservableObject<bool>& UIWindowsRequireGfxBackgroundRendering() override;
    IObservableObject<std::weak_ptr<ILogicDecoration>>& SelectedDecoration() override;
    IObservableObject<std::weak_ptr<ILogicCreature>>& SelectedCreature() override;
    IObservableObject<IGfxDecorationGfxSelectionEditMode>& DecorationSelectionEditMode() override;
    IObservableObject<IGfxScatteredGfxEditScatteredBrushModes>& ScatteredBrushMode() override;
    IObservableObject<const IScreenProperties*>& ScreenProperties() override;

private:
    std::shared_ptr<ContainerBase> Home() const;
    void ShowNextInformation();
    void OnInformationClosed();

    void OnDecorationSelected(const std::weak_ptr<Decoration>& decoration);
    void OnCreatureSelected(const std::weak_ptr<Creature>& creature);

    const IUIContext& uiContext_;
    IPleaseWait& pleaseWait_;
    int32_t pleaseWaitOpenCount_ = 0;
    GameBase* game_ = nullptr;
    std::weak_ptr<ContainerBase> lastBuilt_; // the last place that was loaded, other players' tanks left out
    Queue<IConnectionFromGfxIUIInformationTypes> informationPending_{5}; // the first one is on the screen
    std::unique_ptr<WritableObservableObject<std::weak_ptr<ILogicDecoration>>> selectedDecoration_;
    std::unique_ptr<WritableObservableObject<std::weak_ptr<ILogicCreature>>> selectedCreature_;
};

class ConnectionFromGfxManagerInputImpl final : public IConnectionFromGfxIInput {
public:
    explicit ConnectionFromGfxManagerInputImpl(const IUIContext& uiContext) : uiContext_(uiContext) {}

    OneDownPointerInfo CurrentOneDownInfo() override;
    IInputManagerRequestOneDownHandlingStartResults RequestOneDownHandlingStart() override;
    void ReportOneDownHandlingEndsCanBeCalledSeveralTimesWithoutEffect() override;
    void ReportIdleAdBlockingUIOperation() override;

private:
    const IUIContext& uiContext_;
};

class ConnectionFromGfxManagerInfrastructureImpl final : public IConnectionFromGfxIInfrastructure {
public:
    ConnectionFromGfxManagerInfrastructureImpl();
    ~ConnectionFromGfxManagerInfrastructureImpl() override;
    void SetInjectionManager(IInjectionManager& injectionManager) { injectionManager_ = &injectionManager; }

    IThreadingManager& ThreadingManager() override;
    std::unique_ptr<IConverterToBytes> GetNewConverterToBytes() override;
    std::unique_ptr<IConverterFromBytes> GetNewConverterFromBytes(std::span<const uint8_t> data,
                                                                  int32_t offset) override;
    ITextureFileSystemStorage& GetSharedStorageGlobalTextures() override;
    IStorage& GetFileSystemStorageRootFolder() override;
    void FreeMemory(bool collectGarbage, bool unloadUsedAssets) override;
    void RegisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) override;
    void UnregisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) override;
    kt7::DelayedValueContext DelayedValueContext() override;

private:
    IInjectionManager* injectionManager_ = nullptr;
    std::shared_ptr<ITextureFileSystemStorage> globalTextures_;
    std::unique_ptr<IStorage> rootFolder_;
};

class ConnectionFromGfxManagerDeveloperImpl final : public IConnectionFromGfxIDeveloper {
public:
    explicit ConnectionFromGfxManagerDeveloperImpl(const IUIContext& uiContext) : uiContext_(uiContext) {}

    void AddOutputLine(const std::string& line) override;
    bool RegisterCommand(const std::string& command, IDeveloperManagerIHandler& handler) override;
    bool UnregisterCommand(const std::string& command) override;

private:
    const IUIContext& uiContext_;
};

class ConnectionFromGfxManagerSettingsImpl final : public IConnectionFromGfxISettings {
public:
    void SetInjectionManager(IInjectionManager& injectionManager) { injectionManager_ = &injectionManager; }

    double MaxDifficultyMissionEat() override;

private:
    IInjectionManager* injectionManager_ = nullptr;
};

} // namespace kt7
