/*
 * Turns events of the game and requests of other code into windows, dialogs and a few observable
 * values. Requests arrive through the overridden Show and Handle methods, events through the
 * private On methods; both sides share the current game, the UI context and the window makers.
 * Work that ends later goes through WaitFor, which shows a waiting window and ties the answer to
 * the game played when the request began. InThisGame is the guard behind that, so it must wrap a
 * callback before the wait starts, not after it.
 */
#pragma once

#include "contracts/windows/IUIManager.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "platform/scene/Ref.h"
#include "ui/flows/Flow.h"
#include "ui/widgets/style/UIStyles.h"
#include "ui/windows/Windows.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace kt7 {

class GameBase;
class GameReal;
class IMission;
// An enum can be declared ahead like this because its underlying type is fixed. The type after the
// colon must equal the one at the definition, or the program won't compile.
enum class HelpLinksTypes : int32_t;
enum class ICloudStoreManagerGetAquariumResults : int32_t;
struct GetAquariumResult;
struct ICloudBackupableLookupResult;
struct BackgroundEarningsInfo;
struct CatchCreatureResult;
struct HabitatMissionCatchResult;
struct IGameIPointsLevelChangedEvent;
// Say and Ask take this type by value. A declaration is enough for their signatures, but code that
// calls or defines them needs the complete type.
struct MessageWindow;
struct MiniGameContainerMissionEatResult;
struct MiniGameContainerMissionEatenMyselfResult;
class ModalWindowCommonHeaderUI;

class IUIManagerSettings : public IManagerSettings {
public:
    // The result is a plain pointer, so each caller has to test it before use.
    virtual ModalWindowCommonHeaderUI* Header() const = 0; // may be null
    virtual float SecondsReplaceHints() const = 0;
    virtual bool OpensWindowsItself() const = 0; // the main menu at the start, and windows that greet the player
};

// Both values are fixed at construction and there are no setters, so a change of either means
// building a new settings object.
class UIManagerSettings final : public ManagerSettingsBase<IUIManagerSettings> {
public:
    // The reference is taken by value and moved into the member, so a caller who passes a
    // temporary pays for no extra copy.
    UIManagerSettings(platform::Ref<ModalWindowCommonHeaderUI> header, bool opensWindowsItself)
        : header_(std::move(header)), opensWindowsItself_(opensWindowsItself) {}
    ModalWindowCommonHeaderUI* Header() const override;
    // UIManager::SecondsReplaceHints falls back to the same 7 when it has no settings. Change both
    // together, or hints will be replaced at a different pace with and without settings.
    float SecondsReplaceHints() const override { return 7; }
    bool OpensWindowsItself() const override { return opensWindowsItself_; }

private:
    platform::Ref<ModalWindowCommonHeaderUI> header_;
    bool opensWindowsItself_;
};

// The central controller of the UI: reacts to events of the game's logic, and opens windows.
class UIManager final : public ManagerBase<IUIManager>, public UIStyles {
public:
    UIManager();
    // The unique_ptr members are destroyed here, so the body must be compiled where the types they
    // point to are complete.
    ~UIManager() override;

    // Dereferences windows_ without a test, so it may be called only once the window makers exist.
    // The reference is valid as long as windows_ holds the same object.
    Windows& WindowMakers() { return *windows_; }

    // The manager keeps ownership of these defaults. The caller gets a reference to the shared
    // object, not a copy, so a change made through it is seen by everyone who reads the defaults.
    IHabitatControlSettings& HabitatControlDefaults() override { return *habitatControlDefaults_; }
    IMiniGameControlSettings& MiniGameControlDefaults() override { return *miniGameControlDefaults_; }
    void PlayGame(IGame& game, bool isBackup) override;
    void StopPlayingGame(IGame& game) override;

    // Returned by reference, so headerIsShown_ must be set before the first call. Callers get the
    // observable interface, while the writable object stays private to this class.
    IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() override {
        return *headerIsShown_;
    }
    void OnModalWindowOpening(IModalWindow& window) override;
    void OnModalWindowClosing(IModalWindow& window, const std::vector<std::shared_ptr<IModalWindow>>& open) override;

    // This getter and the three after it return the bare pointer of a unique_ptr. It is null until
    // the observable has been created, and the caller must not delete it.
    IObservableObject<std::string>* BubblesBankPercentageFilled() override { return bankFilled_.get(); }
    IObservableObject<std::string>* BubblesBankTimeLeftToPay() override { return bankTimeLeft_.get(); }
    IObservableObject<int>* NetworkAutoBackupFails() override { return backupFails_.get(); }
    IObservableObject<bool>* HasNetworkBackupFailure() override { return hasBackupFailure_.get(); }

    // Works without settings too: the answer is then 7 seconds, the same number as
    // UIManagerSettings gives.
    float SecondsReplaceHints() override { return settings_ ? settings_->SecondsReplaceHints() : 7; }
    IHintsHintsData GetNextHint(ModalWindowTypes window) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateFeeding(bool enabled) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateWaterChange(bool enabled) override;

    void ShowErrorMessage(const Text& details) override;
    void ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                          const Action<>& clickAction) override;
    void ShowInfoMessage(const Text& details, const Action<>& onClose,
                         std::optional<ModalWindowTextOnlyTextOptions> options) override;
    // No and closing have separate callbacks, so a caller who wants both treated alike must pass
    // the same action twice.
    void ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo,
                          const Action<>& onCloseOnly) override;
    // Default arguments of a virtual method are taken from the type the call is made through, not
    // from the object. Keep the defaults here equal to those of the interface, or the same call
    // would mean different things.
    void ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                           const Text& no, const Action<>& onCloseOnly, const Text& highlightedTitle,
                           const Text& other = {}, const Action<>& onOther = {}) override;
    // Has the same parameters as ShowConfirmationMessageIfNeeded except for the confirmation type,
    // which is what the optional first parameter of Confirm can leave out.
    void ShowConfirmationMessage(const Text& message, const SimpleMonetaryValueStructBased& price,
                                 const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) override;
    void ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message,
                                         const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                         const Action<>& onNo, const Picture& picture) override;
    void ShowMonetaryValueConfirmationWithDetails(const Text& details, const SimpleMonetaryValueStructBased& sum,
                                                  const std::vector<SimpleMonetaryValueAndComponentType>& components,
                                                  const Func<Result<SellResults>>& operation) override;
    // Needs no result type, only something to wait for. This is why WaitFor can pass a ServiceFlow
    // of any T here: the flow itself is the delayed value that is waited for.
    void ShowPleaseWait(const std::shared_ptr<IDelayedValue<void>>& value) override;

    // The Handle methods for paid actions differ in their result enum but share the idea of a
    // price that couldn't be paid or used. HandlePaidError is a template over that enum for this
    // reason.
    void HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleSellError(SellResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleXBreedError(BuyResults result, CreaturePrototype& kind,
                           const SimpleMonetaryValueStructBased& price) override;
    // The default for breedAgain is an empty action, so the code behind it must cope with a caller
    // who offers no second try.
    void HandleBreedError(BreedResults result, CreaturePrototype& kind, const SimpleMonetaryValueStructBased& price,
                          const Action<>& breedAgain = {}) override;
    void HandleInstantGrowError(InstantGrowResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleRecolorError(RecolorResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandlePostalDeliveryError(PostalDeliveryResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandlePlaceStickerError(PersonalizeResults result, const SimpleMonetaryValueStructBased& price) override;
    // Unlike the handlers for paid actions, this one gets no price but a ready error message, and
    // the storage may be null.
    void HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage* storageOrNull) override;
    void HandleOfflineError() override;

    void ShowMainMenuByClosingOtherWindows() override;
    void ShowMainMenuIfNoWindowOpen() override;
    void ShowWelcomeMessage() override;
    void ShowUpdatedMessage() override;
    void ShowPause(const Action<>& onExit) override;
    void ShowSettings(std::optional<ModalWindowSettingsUITabs> tab) override;
    void ShowSetupHabitatControls() override;
    void ShowSetupMiniGameControls() override;
    void ShowClearThumbs(const Action<>& onRealClear) override;
    void ShowDetailedSkillOverview(std::optional<ILogicSkillTypes> highlighted) override;
    // Help exists for windows and for parts of the HUD, with one overload each. The subtype is a
    // plain number, so its meaning depends on the first argument and the compiler can't check that
    // they belong together.
    bool CanShowHelp(ModalWindowTypes window, int32_t subtype) override;
    bool CanShowHelp(HudTypes hud, int32_t subtype) override;
    void ShowHelp(ModalWindowTypes window, int32_t subtype) override;
    void ShowHelp(HudTypes hud, int32_t subtype) override;
    void ShowOpenInBrowser(const Action<>& realAction) override;
    void ShowOpenSupportCase() override;
    void ShowPrivacyUI() override;

    void ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew() override;
    void ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew() override;
    void ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
        Habitat* initialSelection, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> abstractedType) override;
    void ShowDetailedAquariumInfo(Aquarium& aquarium) override;
    void ShowTimeWarp(ContainerBase* containerOrNull) override;
    void ShowCreaturesInAquarium(IContainerWithCreatures* containerOrNull) override;
    void ShowCreaturesInHabitat(IContainerWithCreatures* containerOrNull) override;
    void ShowCreaturesInNursery(IContainerWithCreatures* containerOrNull) override;
    // Null is a valid request here and stands for any storage, not for an error.
    void ShowItemsInStorage(Storage* storageOrNullForAny) override;
    void ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) override;
    void ShowAddNursery(const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought,
                        std::optional<IndividualWaterTypes> waterType) override;
    void ShowAddAquarium(const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought) override;
    void ShowAddDeepHabitat(const Action<std::shared_ptr<EditHabitatEncapsulation>>& onBought) override;
    // The four prices have the same type, so swapped arguments still compile. The order is tank
    // before decoration, and within each coins before diamonds.
    void ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased& tankCoins,
                                  const SimpleMonetaryValueStructBased& tankDiamonds,
                                  const SimpleMonetaryValueStructBased& decorationCoins,
                                  const SimpleMonetaryValueStructBased& decorationDiamonds,
                                  const Func<bool>& onClone) override;

    void ShowAddCreature() override;
    // Passing null is not the same call as the overload without arguments: it selects this one,
    // which must then handle a missing container.
    void ShowAddCreature(IContainerWithCreatures* containerOrNull) override;
    void ShowCreatureInfo(IContainerWithCreatures* containerOrNull,
                          const std::shared_ptr<EditCreatureEncapsulation>& current,
                          const std::vector<std::shared_ptr<EditCreatureEncapsulation>>& all,
                          ModalWindowCreatureInfoUseCases useCase) override;
    void ShowStorageItemInfoCreature(Storage* storageOrNull, const std::shared_ptr<StorageItemEncapsulation>& current,
                                     const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                     ModalWindowCreatureInfoUseCases useCase) override;
    // An empty optional means all aquariums. A present but empty vector is a different value, a
    // list with no aquarium in it, so don't use one for the other.
    void
    ShowSelectCreatureFromAquariums(Aquarium* initialAquarium, Creature* initialCreature,
                                    const std::optional<std::vector<std::shared_ptr<Aquarium>>>& aquariumsOrNoneForAll,
                                    const std::shared_ptr<const IFilter<EditCreatureEncapsulation>>& available,
                                    MultipleWaterTypes supported,
                                    const Func<bool, Aquarium&, Creature&>& onSelect) override;
    void ShowRecolorCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) override;
    void ShowPersonalizeCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) override;
    // The initial and the excluded sticker are neighbours of the same pointer type, so a mix-up of
    // the two isn't caught by the compiler.
    void ShowSelectStickerPrototype(StickerPrototype* initial, StickerPrototype* exclusion,
                                    const Func<bool, StickerPrototype&>& onSelect) override;
    void ShowStickerPackContents(StickerPack& pack) override;
    void ShowSelectColor(platform::Color32 initial, ModalWindowSelectColorOptions option,
                         const Func<bool, platform::Color32>& onSelect) override;
    // The list of available colors comes before the callback and the disabled ones after it. Both
    // lists have the same type, so the position alone tells them apart.
    void ShowSelectColor(platform::Color32 initial, const std::vector<platform::Color32>& available,
                         const Func<bool, platform::Color32>& onSelect,
                         const std::vector<platform::Color32>& disabled) override;
    void ShowLab() override;
    void ShowBreedLab() override;
    void ShowCreaturePrototypeInfoGeneral(CreaturePrototype& kind) override;
    void ShowCreaturePrototypeInfoBreedLibrary(CreaturePrototype& kind) override;
    void ShowBuyHybrid(CreaturePrototype& kind) override;
    void ShowCreaturePrototypeInfoCollectionJustBred(CreatureCollectionMission& mission) override;
    void ShowCreaturePrototypeInfoCollectionBredBefore(CreatureCollectionMission& mission) override;
    void ShowCreaturePrototypeInfoCollectionMission(CreatureCollectionMission& mission) override;
    void ShowSelectCreaturePrototype(const std::vector<std::shared_ptr<CreaturePrototype>>& kinds,
                                     CreaturePrototype* initial, CreaturePrototype* exclusion,
                                     const Func<bool, CreaturePrototype&>& onSelect) override;
    void ShowDecorationsInContainer(IContainerWithDecorations* containerOrNull) override;
    void ShowAddDecoration() override;
    void ShowAddDecoration(IContainerWithDecorations* containerOrNull) override;
    void ShowDecorationInfo(IContainerWithDecorations* containerOrNull,
                            const std::shared_ptr<EditDecorationEncapsulation>& current,
                            const std::vector<std::shared_ptr<EditDecorationEncapsulation>>& all,
                            ModalWindowDecorationInfoUseCases useCase) override;
    void ShowStorageItemInfoDecoration(Storage* storageOrNull, const std::shared_ptr<StorageItemEncapsulation>& current,
                                       const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                       ModalWindowDecorationInfoUseCases useCase) override;
    void ShowDecorationPrototypeInfo(DecorationPrototype& kind) override;
    void ShowDecorationPrototypeInfo(Decoration& decoration) override;
    void ShowSelectDecorationPrototypeVariant(
        DecorationPrototype& kind, const DecorationPrototypeVariantInformation* presentOrNull,
        const DecorationPrototypeVariantInformation* exclusionOrNull,
        const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) override;
    void ShowSetBackground(IContainerWithBackgrounds* containerOrNull) override;
    void ShowSetLight(IContainerWithLights* containerOrNull) override;
    // Gravel and scattered items are addressed by container and index, while background and light
    // need the container alone.
    void ShowSetGravel(IContainerWithGravels* containerOrNull, int32_t index) override;
    void ShowSetScattered(IContainerWithScattereds* containerOrNull, int32_t index) override;
    void ShowEquipmentFilters(IContainerWithEquipmentFilterAndCreatures* containerOrNull) override;

    void ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs> tab) override;
    void ShowAchievements() override;
    void ShowMilestones(GameReal& game, bool testingMode) override;
    void ShowLevelUpNowOrLater(LevelMission& mission, GameReal& game) override;
    void ShowMainMissionInfoOrStartScreenIfAlreadyStarted(IMainMission& mission) override;
    // The result may be null on the end screen, whereas the screen for a taken picture takes a
    // reference and so needs a result.
    void ShowMainMissionTakePictureEndScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                             const HabitatTakePictureResult* resultOrNull) override;
    void ShowMainMissionTakePictureTakenScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                               const HabitatTakePictureResult& result) override;
    void ShowMainMissionCatchCreatureEndScreen(const HabitatMissionCatchResult& result) override;
    void ShowMainMissionCleanGarbageEndScreen(const HabitatMissionCleanResult& result) override;
    void ShowMainMissionEatCreatureSucceededScreen(MainMissionStageBasedMiniGameContainerEat& mission) override;
    void ShowMainMissionEatCreatureFailedScreen(MainMissionStageBasedMiniGameContainerEat& mission) override;
    void ShowMainMissionEatCreatureGetReadyScreen(MainMissionStageBasedMiniGameContainerEat& mission) override;

    bool HasStore() override;
    void ShowShopByClosingAllAboveOrCreatingNew(const std::shared_ptr<IShopPurchaseEncapsulation>& toScrollTo) override;
    void ShowShopByClosingAllAboveOrCreatingNewSaleIfExists() override;
    void ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew() override;
    void ShowExchange() override;
    void ShowBubblesBankIfNotOpen() override;
    void ShowSimpleShop(const SimpleMonetaryValueStructBased& missingAmount) override;
    void ShowSimpleShop(const std::shared_ptr<IIAP>& purchase) override;
    bool ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession() override;
    void ShowPurchaseSucceeded(const std::shared_ptr<IIAP>& purchase, bool invokedViaManualPurchase) override;
    // The purchase itself is passed in as a callback that returns its result, so the window can
    // run it after the player agrees. AskToBuy takes a callback of the same type.
    void ShowConfirmBuyHabitatForDiscovery(HabitatPrototype& kind, const SimpleMonetaryValueStructBased& price,
                                           const Func<Result<BuyResults>>& buy) override;
    void ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel, const SimpleMonetaryValueStructBased& price,
                                    const Func<Result<BuyResults>>& buy) override;
    void ShowBuyTimeBasedMissionHints(IMainMissionTimeBased& mission) override;
    void ShowFallbackInterstitial(IAdManagerInterstitialAdTypes type, const Action<>& onClose) override;
    std::shared_ptr<IBlockedOperation> GetNewBlockedOperation(const Action<>& action) override;

    void ShowSocial() override;
    void ShowSocialByClosingAllAboveOrCreatingNew() override;
    void ShowPublishAquariums(Aquarium* initialSelection) override;
    void ShowPublishedAquariumDetails(const std::shared_ptr<EditAquariumEncapsulation>& aquarium) override;
    bool HasBackend() override;
    void ViewRandomAquarium() override;
    void ViewAquariumByCode(const std::string& code) override;
    void ViewAquariumByCodeFromDeepLink(const std::string& code) override;
    void ViewPublishedAquarium(const PublishedAquariumInformation& information) override;
    void ShowPublishedAquariumsUnusedNowDummy(const std::shared_ptr<FriendEncapsulation>& player) override;

    void ShowBrowseBackups() override;
    void ShowBrowseNetworkBackups() override;
    void ShowLoginToNetworkBackup(const Action<>& onSuccess) override;
    void ShowCloudBackups() override;
    void ShowStartNewGame(const Action<>& onRealStartNew) override;
    void ShowRestoreBackupGame(const Action<>& onRealRestore) override;
    void ShowRestoreBackupGameNoSyncInfo(const Action<>& onRealRestore) override;

    void ShowShareText(const std::string& text) override;
    void ShowTakeScreenshotAndShareOrSave(IScreenshotProvider& provider, ScreenshotUseCases useCase,
                                          const std::optional<platform::Rect>& screenRect) override;
    void ShowSaveAsGalleryImage(const std::shared_ptr<IScreenshot>& screenshot, ScreenshotUseCases useCase,
                                const Action<SaveGalleryImageResultResults>& onResult) override;
    void ShowSelectGalleryImageAndCropImage(BackgroundExternalTextureSpecifics& specifics,
                                            std::optional<float> allowedAspectRatio,
                                            std::optional<int32_t> maximumResultWidth) override;
    void RunIfThereArePictures(const Action<>& run) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    using Price = SimpleMonetaryValueStructBased;

    // Follows two pointers without a test, so uiContext_ and its lid manager must exist before any
    // text is asked for.
    ILidManager& Texts() const { return *uiContext_->LidManager(); }
    // A caller should stop when this returns false. The player has been told by then, so a second
    // message isn't needed.
    bool CheckGameLoaded(); // shows an error if no game is loaded
    // Returns a shared pointer, which keeps the game alive while the caller works with it, even if
    // the manager lets go of it meanwhile.
    std::shared_ptr<GameReal> Career() const;
    // Opens a dialog of the window type that DialogTypes::OfText returns for the message.
    std::shared_ptr<IModalWindow> Say(MessageWindow message);
    // Takes the message by value, so it can be changed or moved on without touching the caller's
    // copy. onOther may stay empty when the dialog has no further choice.
    void Ask(MessageWindow message, const Action<>& onYes, const Action<>& onNo, const Action<>& onCloseOnly,
             const Action<>& onOther = {});

    Price MissingOf(const Price& wanted) const; // what the player lacks to pay `wanted`
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> PacksFor(const Price& wanted) const;
    // Opens a window that sells packs of the price's currency, on the player's wish (`isAskedFor`) or because he can't
    // pay the price. Returns false if there is nothing to offer, or if such a window is on top already.
    bool OfferPacks(const Price& price, bool isAskedFor);

    // The result type and the text type are both deduced from the call, so each error enum gets
    // its own instance. The definition must be visible wherever a new result type is used.
    template <class TResult, class TText>
    void HandlePaidError(TResult result, bool canBeHelped, const Price& price, TText text);
    void ShowHelp(HelpLinksTypes page); // in the browser; in a window if there is no help site
    // There is one callback for both questions and none for a refusal, so a caller isn't told when
    // the player backs out.
    void ShowTwoQuestions(const Text& first, const Text& second, const Action<>& onReally);
    // The three public methods for a collection mission take the same argument, so the window type
    // is what tells their requests apart here.
    void ShowKind(CreatureCollectionMission& mission, ModalWindowTypes type);
    // Serves requests for aquariums, habitats and nurseries alike. The container may be null, so
    // the type can't be derived from it and has to be passed.
    void ShowCreaturesIn(IContainerWithCreatures* containerOrNull, ModalWindowTypes type);
    Aquarium* CheckAquariumSelected(); // if none is selected, shows an error and returns null
    // Returns the career if its missions may be played, else null.
    std::shared_ptr<GameReal> CareerWithMissions();

    // The default arguments are temporaries that live only until the call ends. Copy the reason
    // and the photo if the window needs them later, and don't store the references.
    void ShowMissionEnd(IMainMission* missionOrNull, ModalWindowTypes won, ModalWindowTypes lost,
                        const Text& reason = nullptr, const std::shared_ptr<IScreenshot>& photo = nullptr);
    // Returns a callback that calls `run` only if the current game is still being played then.
    template <class F>
    auto InThisGame(F run) {
        // The game is held weakly, so a waiting callback doesn't keep a finished game in memory. A
        // raw pointer wouldn't do, as a new game could get the same address; an expired weak
        // pointer gives null instead. The lambda takes any number of answers, so it fits callbacks
        // with and without a value. It isn't mutable, so `run` must be callable as const.
        return Fn(this, [this, game = std::weak_ptr<GameBase>(game_), run = std::move(run)](const auto&... answer) {
            // The first test matters when no game was played at the start: the locked pointer is
            // null, and if there is still no game, null would equal null and the callback would
            // run. Example: made in game A and called in game A, it runs; called in game B or
            // after A has stopped, it does nothing.
            if (game_ && game.lock() == game_) run(answer...);
        });
    }
    void Later(float seconds, const Action<>& show); // dropped if another game is played by then

    using TankRequest = std::function<std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>>()>;
    // Returned by value, so a flow can have its own context for as long as it lasts.
    FlowContext Flows() const;
    // Requests a value while a waiting window is shown, and passes it to `onAnswer`, unless the player cancels or
    // another game is played by then. If the request fails, the value is `failed`.
    template <class T>
    void WaitFor(std::function<std::shared_ptr<IDelayedValue<T>>()> request, T failed,
                 std::function<void(const T&)> onAnswer, bool cancellable = true) {
        // Wrapped now, because InThisGame notes the current game at this moment; wrapped on
        // arrival, the answer would match whatever game is played then. So if no game is played at
        // the start, the answer is dropped. `onAnswer` must not be empty, as calling an empty
        // std::function throws.
        const Action<T> goOn = InThisGame(std::move(onAnswer));
        // The flow outlives this call, so it takes over the request and the fallback value by
        // move. A failed request still reaches `onAnswer`, with `failed`; a dropped answer doesn't
        // reach it at all, so put no cleanup there that must happen in every case.
        ShowPleaseWait(
            std::make_shared<ServiceFlow<T>>(Flows(), std::move(request), std::move(failed), goOn, cancellable));
    }

    // Mirrors the three public ways to look for an aquarium: by code, by deep link and at random.
    // It travels on to ShowErrorOfVisit, so the message can suit the way the player came.
    enum class Search { Code, Link, Chance };
    // The request is a function, not a value already on its way, so nothing is started before it
    // is called. Its type fits the first parameter of WaitFor for an aquarium result.
    void ViewAquarium(Search search, const TankRequest& request);
    // Takes the link as a shared pointer rather than a string, because openedLink_ watches the
    // lifetime of that object. Pass the same pointer on to later steps, not a copy of the text.
    void OpenLink(const std::shared_ptr<const std::string>& link);
    void Visit(const PublishedAquariumInformation& information, bool isFromFriend);
    void ShowErrorOfVisit(ICloudStoreManagerGetAquariumResults result, Search search);
    void SignInToCloud(const Action<>& onSuccess, bool opensBackups);
    void ShowFoundCloudBackups();
    void LookForCloudBackups(const Action<ICloudBackupableLookupResult>& onLookedUp);
    void OpenSupportCase(const std::string& information);
    void OpenPrivacyPolicy();
    // The provider is held weakly since it may be gone by the time the picture is taken. Lock it
    // and test the result before use.
    void Photograph(const std::weak_ptr<IScreenshotProvider>& provider, ScreenshotUseCases useCase,
                    const std::optional<platform::Rect>& screenRect, bool share);
    // With an empty first argument the rest equals the parameters of ShowConfirmationMessage, with
    // a type those of ShowConfirmationMessageIfNeeded, so one body can serve both.
    void Confirm(std::optional<ConfirmationTypes> switchable, const Text& message, const Price& price,
                 const Func<bool>& onYes, const Action<>& onNo, const Picture& picture);
    void AskToBuy(const Text& question, const Price& price, const Func<Result<BuyResults>>& buy);

    void ReconfigureCommonWindowHeader();
    void Greet(bool isBackup);
    // One method for both directions keeps adding and removing of handlers side by side. A new
    // event belongs in both, or a game that is no longer played could still call this manager.
    void Listen(GameBase& game, bool listen);
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    bool PayLevelRewards(); // returns whether a new level was announced
    void OnMissionClaimed(IMission& mission);
    void OnBubblesBankFull();
    void OnCreatureCaught(const CatchCreatureResult& result);
    void OnCreatureCaughtInMission(const HabitatMissionCatchResult& result);
    void OnGarbageCleanedInMission(const HabitatMissionCleanResult& result);
    void OnCreatureEaten(const MiniGameContainerMissionEatResult& result);
    void OnEatenMyself(const MiniGameContainerMissionEatenMyselfResult& result);
    void OpenMissionEnd(IMainMission* mission);
    // Gets a number from 0 to 1, while the observable for the bank holds a text, so the conversion
    // belongs on this side and not in the widgets.
    void OnBankFilledChanged(float from0To1);
    void OnBankTimeLeftChanged(float seconds);
    void OnBackupFailsChanged(int32_t fails);
    void OnLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings);
    void OnDayChanged(int32_t daysPlayed);
    void OnFrame();

    // Not owned, so the settings must outlive their use here. Test for null before each access, as
    // SecondsReplaceHints does.
    IUIManagerSettings* settings_ = nullptr; // null in some tests
    // Members are destroyed in reverse order, so the context declared here outlives the window
    // makers and the observables below. Keep it above whatever uses it.
    std::unique_ptr<IUIContext> uiContext_;
    std::unique_ptr<Windows> windows_;
    // Null while no game is played. As a shared pointer it keeps the current game alive, and its
    // identity is what InThisGame compares.
    std::shared_ptr<GameBase> game_;
    std::unique_ptr<IHabitatControlSettings> habitatControlDefaults_;
    std::unique_ptr<IMiniGameControlSettings> miniGameControlDefaults_;
    // Callers hold references to this object, so change the value inside it. Replacing the object
    // would leave them with a dangling reference.
    std::unique_ptr<WritableObservableObject<ModalWindowCommonHeaderInfoShowTypes>> headerIsShown_;
    std::unique_ptr<WritableObservableObject<Text>> headerText_;
    std::unique_ptr<WritableObservableObject<std::string>> bankFilled_, bankTimeLeft_; // as texts
    // This count and the flag below describe the same matter and have separate getters. Update
    // them together, or two widgets could contradict each other.
    std::unique_ptr<WritableObservableObject<int>> backupFails_;
    std::unique_ptr<WritableObservableObject<bool>> hasBackupFailure_;
    // Expires by itself when the last holder of the link lets go, whether the visit succeeded,
    // failed or was dropped. So there is no flag that some path could forget to reset.
    std::weak_ptr<const std::string> openedLink_; // exists while a link is being opened
    // Empty means not updated yet, which differs from 0, a real moment at start-up.
    std::optional<double> lastPicturesAt_;        // when thumbnails in the UI were last updated, in s since start-up
    // Lives in memory only and starts as false, so a new run can show the discount again.
    bool hasShownDiscount_ = false;               // in this run of the program
    bool opensCloudBackups_ = false;              // the last sign-in was for the list of backups
};

} // namespace kt7
