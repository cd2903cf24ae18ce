#include "game/standins/GameSessionManagerStandIn.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/services/CloudBackups.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "game/containers/base/ContainerBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"

namespace kt7 {

template <class T>
void VariousLogicStandIn::Raise(const char* event, const T& value) const {
    owner_.InjectionManager()->Get<IEventManager>()->Invoke(event, value, ExecutionModes::MainThreadLater);
}

void VariousLogicStandIn::HandleBubblesBankFull() {
    owner_.InjectionManager()->Get<IEventManager>()->Invoke(EVENT_BUBBLES_BANK_FULL, ExecutionModes::MainThreadLater);
}

void VariousLogicStandIn::HandleCreatureCaughtInHabitatMission(const HabitatMissionCatchResult& result) {
    Raise(EVENT_CREATURE_CAUGHT_MISSION, result);
    GameReal* const real = game_ ? game_->AsReal() : nullptr;
    if (real && real->Missions() && result.Creature)
        real->Missions()->OnCreatureCaughtInMission(*result.Creature, result.Rating.IsSuccess);
}

void VariousLogicStandIn::HandleCreatureCaughtInHabitat(const CatchCreatureResult& result) {
    Raise(EVENT_CREATURE_CAUGHT, result);
}
void VariousLogicStandIn::HandleGarbageCleanedInHabitat(const HabitatMissionCleanResult& result) {
    Raise(EVENT_GARBAGE_CLEANED_MISSION, result);
}
void VariousLogicStandIn::HandleGarbageCleanedInHabitat(const CleanGarbageResult& result) {
    Raise(EVENT_GARBAGE_CLEANED, result);
}
void VariousLogicStandIn::HandleEatenMyselfInMiniGame(const MiniGameContainerMissionEatenMyselfResult& result) {
    Raise(EVENT_CREATURE_EATEN_MYSELF_MISSION, result);
}

void VariousLogicStandIn::HandleCreatureEatenInMiniGame(const MiniGameContainerMissionEatResult& result) {
    owner_.InjectionManager()->Get<IEventManager>()->Invoke(EVENT_CREATURE_EATEN_MISSION, result,
                                                            ExecutionModes::MainThreadNow);
}

void VariousLogicStandIn::HandleAutoLookupNetworkBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) {
    Raise(EVENT_AUTOLOOKUPNETWORKBACKUPS, onLookedUp);
}
void VariousLogicStandIn::HandleLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) {
    Raise(EVENT_LARGEBACKGROUNDEARNINGS, earnings);
}
void VariousLogicStandIn::HandleDayChanged(int32_t daysPlayedZeroBased) {
    Raise(EVENT_DAYCHANGED, daysPlayedZeroBased);
}
void VariousLogicStandIn::CollectNotifications(std::vector<std::shared_ptr<INotificationAbstraction>>& notifications) {
    if (game_) game_->CollectNotifications(notifications);
}

namespace {

template <class T>
using Value = WritableObservableObject<T>;
using Context = ObservableObjectBaseContext;

template <class TInterface, class T>
class ModeStandIn final : public TInterface {
public:
    ModeStandIn(T initial, const Context& context) : mode_(initial, context) {}
    IObservableObject<T>& Mode() override { return mode_; }
    void Set(T mode) { mode_.Set(mode); }

private:
    Value<T> mode_;
};

class DisplayStateStandIn final : public IUIModeDisplayState {
public:
    explicit DisplayStateStandIn(const Context& context) : state_(GameUIModeDisplayStateExtensions::Default, context) {}
    IObservableObject<GameUIModeDisplayStates>& State() override { return state_; }

private:
    Value<GameUIModeDisplayStates> state_;
};

class EditCreatureStandIn final : public IEditCreatureMode {
public:
    explicit EditCreatureStandIn(const Context& context) : selection_({}, context) {}
    IObservableObject<std::weak_ptr<Creature>>& Selection() override { return selection_; }

private:
    Value<std::weak_ptr<Creature>> selection_;
};

class EditDecorationStandIn final : public IEditDecorationMode {
public:
    explicit EditDecorationStandIn(const Context& context)
        : selection_({}, context), editMode_(IGfxDecorationGfxSelectionEditMode::None, context) {}
    IObservableObject<std::weak_ptr<Decoration>>& Selection() override { return selection_; }
    IObservableObject<IGfxDecorationGfxSelectionEditMode>& SelectionEditMode() override { return editMode_; }

private:
    Value<std::weak_ptr<Decoration>> selection_;
    Value<IGfxDecorationGfxSelectionEditMode> editMode_;
};

class EditScatteredStandIn final : public IEditScatteredMode {
public:
    explicit EditScatteredStandIn(const Context& context)
        : brushMode_(GfxEditScatteredBrushModeExtensions::Default, context) {}
    IObservableObject<IGfxScatteredGfxEditScatteredBrushModes>& BrushMode() override { return brushMode_; }

private:
    Value<IGfxScatteredGfxEditScatteredBrushModes> brushMode_;
};

template <class TState>
class CrosshairStandIn final : public IHabitatCrosshairMode<TState> {
public:
    explicit CrosshairStandIn(const Context& context) : state_(TState::Default(), context) {}
    platform::Rect LastKnownScreenRectCrosshair() override { return {}; }
    void ReportState(const TState& state) override { state_.Set(state); }
    IObservableObject<TState>& State() override { return state_; }

private:
    Value<TState> state_;
};

template <class T>
class NoListener final : public IListOfCallbacks<T> {
public:
    void OnAdded(T&) override {}
    void OnRemoved(T&) override {}
    void OnSwapped(T&, T&) override {}
    void OnMovedLeft(T&) override {}
    void OnMovedRight(T&) override {}
    void OnReplaced(T&, T&) override {}
    void OnCleared(const std::vector<T*>&) override {}

    static NoListener& Instance() {
        static NoListener listener;
        return listener;
    }
};

} // namespace

class GameSessionManagerStandIn::UIDataStandIn final : public IGameSessionManagerIUIData {
public:
    UIDataStandIn(const Context& context, const bool& isWindowOpen)
        : UIModes(GameUIModeExtensions::Default, context),
          DisplayModes(GameGfxDisplayModeExtensions::Default, context),
          LightingModes(GameLightingModeExtensions::Default, context),
          displayStates_(context),
          editCreature_(context),
          editScattered_(context),
          editDecoration_(context),
          photo_(context),
          catching_(context),
          cleaning_(context),
          isWindowOpen_(isWindowOpen) {}

    IUIMode& UIMode() override { return UIModes; }
    ILightingMode& LightingMode() override { return LightingModes; }
    IGfxDisplayMode& GfxDisplayMode() override { return DisplayModes; }
    IUIModeDisplayState& UIModeDisplayState() override { return displayStates_; }
    IEditCreatureMode& EditCreatureMode() override { return editCreature_; }
    IEditScatteredMode& EditScatteredMode() override { return editScattered_; }
    IEditDecorationMode& EditDecorationMode() override { return editDecoration_; }
    IHabitatPhotoMode& HabitatPhotoMode() override { return photo_; }
    IHabitatCatchMode& HabitatCatchMode() override { return catching_; }
    IHabitatCleanMode& HabitatCleanMode() override { return cleaning_; }
    bool AnyWindowOpeningOrOpenOrClosing() override { return isWindowOpen_; }

    ModeStandIn<IUIMode, GameUIModes> UIModes;
    ModeStandIn<IGfxDisplayMode, GameGfxDisplayModes> DisplayModes;
    ModeStandIn<ILightingMode, GameLightingModes> LightingModes;

private:
    DisplayStateStandIn displayStates_;
    EditCreatureStandIn editCreature_;
    EditScatteredStandIn editScattered_;
    EditDecorationStandIn editDecoration_;
    CrosshairStandIn<GfxTakePictureState> photo_;
    CrosshairStandIn<GfxCatchCreatureState> catching_;
    CrosshairStandIn<GfxCleanGarbageState> cleaning_;
    const bool& isWindowOpen_;
};

GameSessionManagerStandIn::GameSessionManagerStandIn() = default;
GameSessionManagerStandIn::~GameSessionManagerStandIn() = default;

void GameSessionManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    uiData_ = std::make_unique<UIDataStandIn>(Context(*InjectionManager()), IsWindowOpen);
}

IGameSessionManagerIUIData& GameSessionManagerStandIn::UIData() { return *uiData_; }

void GameSessionManagerStandIn::Request(GameUIModes mode) {
    uiData_->UIModes.Set(mode);
    Request(GameUIModeExtensions::CorrectLightingMode(mode, uiData_->LightingModes.Mode().Get()));
}
void GameSessionManagerStandIn::Request(GameGfxDisplayModes mode) { uiData_->DisplayModes.Set(mode); }
void GameSessionManagerStandIn::Request(GameLightingModes mode) { uiData_->LightingModes.Set(mode); }

void GameSessionManagerStandIn::PlayGame(IGame& game) {
    GameBase& played = dynamic_cast<GameBase&>(game);
    variousLogic_.SetGame(&played);
    uiData_->UIModes.Set(GameUIModeExtensions::GetDefault(played.ContainerWorkingOn().Get().get()));
    uiData_->DisplayModes.Set(played.InitialGfxDisplayMode()); // the next save reads it from here
}

void GameSessionManagerStandIn::StopPlayingGame(IGame&) { variousLogic_.SetGame(nullptr); }

void GameSessionManagerStandIn::WorkOnContainer(ContainerBase& container) {
    uiData_->UIModes.Set(GameUIModeExtensions::GetDefault(&container));
}

void GameSessionManagerStandIn::StopWorkingOnContainer(ContainerBase&) {
    uiData_->UIModes.Set(GameUIModeExtensions::Default);
}

IListOfCallbacks<Decoration>& GameSessionManagerStandIn::ListOfDecorationsCallbacksForCurrentContainer() {
    return NoListener<Decoration>::Instance();
}
IListOfCallbacks<Creature>& GameSessionManagerStandIn::ListOfCreaturesCallbacksForCurrentContainer() {
    return NoListener<Creature>::Instance();
}
IListOfCallbacks<Background>& GameSessionManagerStandIn::ListOfBackgroundsCallbacksForCurrentContainer() {
    return NoListener<Background>::Instance();
}
IListOfCallbacks<Light>& GameSessionManagerStandIn::ListOfLightsCallbacksForCurrentContainer() {
    return NoListener<Light>::Instance();
}
IListOfCallbacks<Gravel>& GameSessionManagerStandIn::ListOfGravelsCallbacksForCurrentContainer() {
    return NoListener<Gravel>::Instance();
}
IListOfCallbacks<Scattered>& GameSessionManagerStandIn::ListOfScatteredsCallbacksForCurrentContainer() {
    return NoListener<Scattered>::Instance();
}

} // namespace kt7
