/*
 * Keeps what the player is editing: a creature, a decoration, or the background, light, gravel or
 * scattered items of an aquarium. Taps select creatures and decorations, whereas the other kinds
 * are selected by EnforceSelection while their mode is open. Changes of the game's UI mode clear
 * selections that no longer fit, and requests for tools are checked before they are stored in
 * observables. Some changes also move the tutorial on. Two free functions at the end turn taps
 * into food or knocks.
 */
#include "ui/session/EditModes.h"

#include "contracts/items/GestureSpecifications.h"
#include "contracts/items/PlaceKnockResults.h"
#include "contracts/screen/ITutorialManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameSettingsBase.h"
#include "game/placed/Background.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/ListOfPlacedItems.h"
#include "game/placed/Scattered.h"
#include "ui/tutorial/TutorialHighlightAware.h"

namespace kt7 {

using enum GameUIModes;
using TapResults = IInputHandlerHandleTapResults;
using MovementResults = IInputHandlerHandleOneDownMovementResults;

// Replaces the selected item; null clears it. Both items are held by shared pointers during the
// change, so neither can vanish in the middle of it.
template <class T>
void ItemSelection<T>::Set(T* itemOrNull) {
    const std::shared_ptr<T> item = itemOrNull ? Hold(itemOrNull) : nullptr;
    const std::shared_ptr<T> former = Get();
    // Stopping comes before starting, so that an item set a second time ends up being worked on.
    // The observable is set last, when both items are already in their new state.
    if (former) former->StopWorkingOnItem();
    if (item) item->WorkOnItem();
    selected_.Set(item);
}

EditCreatureModeImpl::~EditCreatureModeImpl() = default;

void EditCreatureModeImpl::SetSelection(Creature* creatureOrNull) {
    // Setting the same creature again would stop and restart the work on it.
    if (selection_.Get().get() != creatureOrNull) selection_.Set(creatureOrNull);
}

void EditCreatureModeImpl::OnGameUIModeChanged(GameUIModes mode) {
    // The selection survives a change between the two creature modes; any other mode clears it.
    if (mode != AquariumEditCreatures && mode != NurseryEditCreatures) SetSelection(nullptr);
}

TapResults EditCreatureModeImpl::HandleTap(platform::Vector2 position) {
    if (!context_.Game) return TapResults::NotHandled;
    // A nursery being worked on takes precedence over the aquarium.
    ICreatureSelectable* container = context_.Game->NurseryWorkingOn();
    if (!container) container = context_.AquariumWorkingOn();
    if (!container) return TapResults::NotHandled;
    ILogicCreature* const hit = container->GetCreature(position);
    auto* const creature = dynamic_cast<Creature*>(hit);
    // A hit on something that isn't a Creature is left to others and keeps the selection. No hit
    // at all goes on, clears the selection and still counts as handled.
    if (hit && !creature) return TapResults::NotHandled;
    SetSelection(creature);
    return creature ? TapResults::HandledCreatureSelected : TapResults::HandledCreatureUnselected;
}

EditDecorationModeImpl::EditDecorationModeImpl(const SessionContext& context)
    : SelectionFollowsList(context),
      context_(context),
      editMode_(EditModes::None, context.UI.ObservableObjectContext()),
      lastAdvancedMode_(EditModes::None) {}
EditDecorationModeImpl::~EditDecorationModeImpl() = default;

// Starts listening to the game's setting for advanced tools, which StopPlayingGame must undo with
// an equal action. Each game starts and ends without a selected decoration.
void EditDecorationModeImpl::PlayGame() {
    if (context_.Game)
        context_.Game->SettingsBase().AdvancedEditDecoModeObservable().Listen(
            Action<>(Bind<&EditDecorationModeImpl::OnAdvancedEditDecoModeChanged>(this)), false);
    SetSelection(nullptr);
}

// Takes the game as an argument, so it doesn't depend on what context_.Game holds by now.
void EditDecorationModeImpl::StopPlayingGame(GameBase& game) {
    game.SettingsBase().AdvancedEditDecoModeObservable().Unlisten(
        Action<>(Bind<&EditDecorationModeImpl::OnAdvancedEditDecoModeChanged>(this)));
    SetSelection(nullptr);
}

bool EditDecorationModeImpl::CanChangeDecorations() const {
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    return aquarium && BuyResultExtensions::IsSuccess(aquarium->CanChangeDecorationsInAnyWay());
}

// Selects a decoration, or none for null, and then brings the tool in line with it. The former
// decoration reports a possible change before it is let go.
void EditDecorationModeImpl::SetSelection(Decoration* decorationOrNull) {
    if (const std::shared_ptr<Decoration> former = selection_.Get(); former.get() != decorationOrNull) {
        if (former) former->OnSaveMightBeDirtyOperation(); // the player may have moved it
        selection_.Set(decorationOrNull);
    }
    // Runs even for an unchanged selection, because the permission or the setting for advanced
    // tools may have changed. The mode is read afterwards, as this call may replace it.
    EnsureValidEditModeForSelection();
    const EditModes mode = editMode_.Get();
    ITutorialManager* const tutorial = context_.UI.TutorialManager();
    constexpr TutorialTypes Step = TutorialTypes::MoveDeco3D_EnabledInExtraCode;
    // The tutorial step starts once a decoration is selected with one of the advanced tools, and
    // isn't started again if it is enabled or finished.
    if (decorationOrNull && context_.Game && (mode == EditModes::Move || mode == EditModes::Rotate) && tutorial &&
        !tutorial->IsEnabledOrFinished(Step))
        tutorial->EnableTutorial(Step);
}

void EditDecorationModeImpl::EnsureValidEditModeForSelection() {
    const EditModes now = editMode_.Get();
    // Remembers the advanced tool when the selection goes, since the mode becomes None then. After
    // Rotate and an empty selection, the next decoration gets Rotate again if it supports it and
    // the advanced tools are still on.
    if (!selection_.Get() && (now == EditModes::Move || now == EditModes::Rotate)) lastAdvancedMode_ = now;
    editMode_.Set(ValidEditMode());
}

// Returns the first suitable tool in this order: the current one, the last advanced one, Move,
// Rotate, Simple. The result is None without a decoration, without permission, or if no tool
// suits.
EditDecorationModeImpl::EditModes EditDecorationModeImpl::ValidEditMode() const {
    const std::shared_ptr<Decoration> decoration = selection_.Get();
    if (!decoration || !CanChangeDecorations()) return EditModes::None;
    const bool advanced = context_.Game->SettingsBase().AdvancedEditDecoMode();
    const auto isFine = [&](EditModes mode) {
        // Advanced and simple tools exclude each other: with the setting off, Move fails because
        // true differs from false, and Simple passes; with it on, it is the other way round.
        return mode != EditModes::None && (mode != EditModes::Simple) == advanced &&
               decoration->SupportSelectionEditMode(mode);
    };
    for (const EditModes mode :
         {editMode_.Get(), lastAdvancedMode_, EditModes::Move, EditModes::Rotate, EditModes::Simple})
        if (isFine(mode)) return mode;
    return EditModes::None;
}

// Without a decoration None is the one mode that can be requested. The setting for advanced tools
// isn't looked at here, only in ValidEditMode.
bool EditDecorationModeImpl::CanRequestSelectionMode(EditModes mode) {
    const std::shared_ptr<Decoration> decoration = selection_.Get();
    if (!decoration) return mode == EditModes::None;
    return CanChangeDecorations() && decoration->SupportSelectionEditMode(mode);
}

bool EditDecorationModeImpl::RequestSelectionMode(EditModes mode) {
    if (!CanRequestSelectionMode(mode)) return false;
    editMode_.Set(mode);
    return true;
}

void EditDecorationModeImpl::OnGameUIModeChanged(GameUIModes mode) {
    if (mode != AquariumEditDeco && mode != AquascapeMissionEditDeco) SetSelection(nullptr);
    constexpr auto Highlight = TutorialHighlightTypes::FeatureDeco_IsFinishedInExtraCode;
    ITutorialManager* const tutorial = context_.UI.TutorialManager();
    // The rest introduces decorations once, while the highlight is shown. A mission's decoration
    // mode keeps the selection but doesn't take part in this.
    if (mode != AquariumEditDeco || !context_.Game || !tutorial || !tutorial->IsHighlightShown(Highlight)) return;
    // Finished before the aquarium is looked up, so the highlight ends even if there is none.
    tutorial->FinishHighlight(Highlight);
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    if (!aquarium) return;
    // With no decoration to show, the player is led to the shop instead. This return also
    // guarantees that item 0 exists below.
    if (aquarium->Decorations().Count() == 0) return tutorial->EnableTutorial(TutorialTypes::EnterDecoShop);
    SetSelection(aquarium->Decorations().TheItems().Item(0).get());
    // A player who already owns a placed decoration needs neither the step to the shop nor the one
    // to buy.
    tutorial->FinishTutorial(TutorialTypes::EnterDecoShop);
    tutorial->FinishTutorial(TutorialTypes::BuyDeco);
}

TapResults EditDecorationModeImpl::HandleTap(platform::Vector2 position) {
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    if (!aquarium) return TapResults::NotHandled;
    ILogicDecoration* const hit = aquarium->GetDecoration(position);
    auto* const decoration = dynamic_cast<Decoration*>(hit);
    // As with creatures, a hit of another type keeps the selection, while a tap beside all
    // decorations clears it and counts as handled.
    if (hit && !decoration) return TapResults::NotHandled;
    SetSelection(decoration);
    return decoration ? TapResults::HandledDecorationSelected : TapResults::HandledDecorationUnselected;
}

// Until the tutorial has explained the advanced tools, selects a decoration that can be both moved and turned, so that
// the player sees these tools.
void EditDecorationModeImpl::OnAdvancedEditDecoModeChanged() {
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    ITutorialManager* const tutorial = context_.UI.TutorialManager();
    if (!aquarium || !tutorial || tutorial->IsEnabledOrFinished(TutorialTypes::MoveDeco3D_EnabledInExtraCode)) return;
    const auto takesBoth = [](Decoration& decoration) {
        return decoration.SupportSelectionEditMode(EditModes::Move) &&
               decoration.SupportSelectionEditMode(EditModes::Rotate);
    };
    std::shared_ptr<Decoration> shown = selection_.Get();
    // A selected decoration that takes both tools is kept. Otherwise the loop runs through the
    // whole list, so the last suitable decoration wins.
    if (!shown || !takesBoth(*shown)) {
        shown.reset();
        for (const std::shared_ptr<Decoration>& decoration : aquarium->Decorations().TheItems())
            if (takesBoth(*decoration)) shown = decoration;
    }
    // Called even for the decoration already selected, because SetSelection then chooses the tool
    // anew under the changed setting. If nothing suits, the selection stays.
    if (shown) SetSelection(shown.get());
}

namespace {

// Finds the aquarium's item of type T. Each family uses one fixed position, so no tap is needed to
// tell which item is meant. A new type for EditPlacedItemModeImpl needs its own specialisation
// here.
template <class T>
T* ItemOf(Aquarium& aquarium);
template <>
Background* ItemOf(Aquarium& aquarium) {
    return aquarium.Backgrounds().GetAtPosition(BackgroundFamily::ThePosition);
}
template <>
Gravel* ItemOf(Aquarium& aquarium) {
    return aquarium.Gravels().GetAtPosition(GravelFamily::ThePosition);
}
template <>
Light* ItemOf(Aquarium& aquarium) {
    return aquarium.Lights().GetAtPosition(LightFamily::ThePosition);
}
template <>
Scattered* ItemOf(Aquarium& aquarium) {
    return aquarium.Scattereds().GetAtPosition(ScatteredFamily::ThePosition);
}

// Without a game FindWhatIsNew gets null in place of the tutorial manager.
void FindNewMode(const SessionContext& context, TutorialHighlightTypes mark, TutorialTypes next) {
    FindWhatIsNew(context.Game ? context.UI.TutorialManager() : nullptr, mark, next);
}

} // namespace

// Selects the aquarium's item while the mode is open, and clears the selection when it is closed
// or there is no aquarium.
template <class T, class TInterface>
void EditPlacedItemModeImpl<T, TInterface>::EnforceSelection() {
    Aquarium* const aquarium = isOpen_ ? context_.AquariumWorkingOn() : nullptr;
    selected_.Set(aquarium ? ItemOf<T>(*aquarium) : nullptr);
}

EditBackgroundModeImpl::EditBackgroundModeImpl(const SessionContext& context)
    : EditPlacedItemModeImpl(context, AquariumEditBackground) {}
EditBackgroundModeImpl::~EditBackgroundModeImpl() = default;

void EditBackgroundModeImpl::OnGameUIModeChanged(GameUIModes mode) {
    // The base comes first, so that isOpen_ is read after it has handled the new mode.
    EditPlacedItemModeImpl::OnGameUIModeChanged(mode);
    if (isOpen_)
        FindNewMode(context_, TutorialHighlightTypes::FeatureBackground_IsFinishedInExtraCode,
                    TutorialTypes::SetBackground);
}

EditLightModeImpl::EditLightModeImpl(const SessionContext& context)
    : EditPlacedItemModeImpl(context, AquariumEditLight) {}
EditLightModeImpl::~EditLightModeImpl() = default;

EditGravelModeImpl::EditGravelModeImpl(const SessionContext& context)
    : EditPlacedItemModeImpl(context, AquariumEditGravel),
      recolorMode_(EditGravelRecolorModes::None, context.UI.ObservableObjectContext()) {}
EditGravelModeImpl::~EditGravelModeImpl() = default;

// None is allowed even without an aquarium or permission, so that recolouring can be ended at any
// time.
bool EditGravelModeImpl::CanRequestRecolorMode(EditGravelRecolorModes mode) {
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    return mode == EditGravelRecolorModes::None ||
           (aquarium && BuyResultExtensions::IsSuccess(aquarium->CanRecolorGravels()));
}

bool EditGravelModeImpl::RequestRecolorMode(EditGravelRecolorModes mode) {
    if (!CanRequestRecolorMode(mode)) return false;
    recolorMode_.Set(mode);
    return true;
}

void EditGravelModeImpl::OnGameUIModeChanged(GameUIModes mode) {
    EditPlacedItemModeImpl::OnGameUIModeChanged(mode);
    // The recolour mode doesn't outlast the open gravel mode, nor the permission to recolour.
    if (!isOpen_ || !CanRequestRecolorMode(recolorMode_.Get())) recolorMode_.Set(EditGravelRecolorModes::None);
    if (isOpen_)
        FindNewMode(context_, TutorialHighlightTypes::FeatureGravel_IsFinishedInExtraCode,
                    TutorialTypes::ChangeGravel_IsFinishedInExtraCode);
}

EditScatteredModeImpl::EditScatteredModeImpl(const SessionContext& context)
    : EditPlacedItemModeImpl(context, AquariumEditScattered),
      brushMode_(GfxEditScatteredBrushModeExtensions::Default, context.UI.ObservableObjectContext()),
      isPainting_(false, context.UI.ObservableObjectContext()) {}
EditScatteredModeImpl::~EditScatteredModeImpl() = default;

bool EditScatteredModeImpl::CanChange() const {
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    return aquarium && aquarium->CanChangeScattereds(true);
}

// The same answer holds for each brush, None included, unlike the recolour modes of gravel.
bool EditScatteredModeImpl::CanRequestBrushMode(BrushModes) { return CanChange(); }

bool EditScatteredModeImpl::RequestBrushMode(BrushModes mode) {
    if (!CanRequestBrushMode(mode)) return false;
    brushMode_.Set(mode);
    return true;
}

// Tells whether a movement may paint, which it may not shortly after the view has moved. If that
// was at second 10, movements count again from 10 + SecondsDelay on; if the view hasn't moved yet,
// they count at once.
bool EditScatteredModeImpl::CountsForBrush() const {
    return !viewMovedAt_ || DateTimeReplacement::SecondsSinceStartup() >= *viewMovedAt_ + SecondsDelay;
}

MovementResults EditScatteredModeImpl::HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) {
    // Noted before all checks, because OnFrame judges by the time of the last movement, whether it
    // was handled or not.
    movedAt_ = DateTimeReplacement::SecondsSinceStartup();
    if (!context_.AquariumWorkingOn()) return MovementResults::NotHandled;
    // The start is treated like a move of the view, so a touch must last for SecondsDelay before
    // it paints. Each call of ContainerMoved starts this wait afresh, and a drag that turns the
    // view doesn't paint meanwhile.
    if (movement.IsStart) viewMovedAt_ = movedAt_;
    // NotHandled leaves the movement to others, such as the view.
    if (movement.IsStart || brushMode_.Get() == BrushModes::None || !CountsForBrush())
        return MovementResults::NotHandled;
    if (!CanChange()) return MovementResults::HandledByUI; // neither paints nor turns the view
    const std::shared_ptr<Scattered> scattered = selected_.Get();
    if (!scattered) return MovementResults::NotHandled;
    // The whole screen, from its origin, is the area to which the movement refers.
    const platform::Vector2 screen(context_.UI.ScreenManager()->ScreenProperties().Get()->FullSize());
    return scattered->Move(MoveSpecificationOnePointerDown({{0, 0}, screen}, movement)) ? MovementResults::HandledByGfx
                                                                                        : MovementResults::NotHandled;
}

void EditScatteredModeImpl::ContainerMoved() { viewMovedAt_ = DateTimeReplacement::SecondsSinceStartup(); }

void EditScatteredModeImpl::OnFrame() {
    // Worked out each frame because it also ends by itself: when no movement has come for
    // SecondsToResetHandlingDown, there is no event that could reset it.
    isPainting_.Set(movedAt_ && *movedAt_ >= DateTimeReplacement::SecondsSinceStartup() - SecondsToResetHandlingDown &&
                    CountsForBrush() && brushMode_.Get() != BrushModes::None);
}

// EnforceSelection is defined in this source file, so the template must be instantiated here for
// each type in use.
template class EditPlacedItemModeImpl<Background, IEditBackgroundMode>;
template class EditPlacedItemModeImpl<Light, IEditLightMode>;
template class EditPlacedItemModeImpl<Gravel, IEditGravelMode>;
template class EditPlacedItemModeImpl<Scattered, IEditScatteredMode>;

// Drops food of the game's current type at the position. A refusal gives NotHandled, so the tap
// remains open to other uses.
TapResults FeedAt(const SessionContext& context, platform::Vector2 position) {
    Aquarium* const aquarium = context.AquariumWorkingOn();
    if (!aquarium) return TapResults::NotHandled;
    const auto placed = aquarium->PlaceFood(Food::Create(context.Game->CurrentFoodType()), position);
    // The call itself must have succeeded before its value may be read, and the value can still
    // stand for a refusal.
    const bool done = placed.Success() && PlaceFoodExtensions::IsSuccess(placed.Value());
    return done ? TapResults::HandledFoodPlaced : TapResults::NotHandled;
}

// Works like FeedAt, with the same two checks, but places a knock and needs nothing from the game
// itself.
TapResults KnockAt(const SessionContext& context, platform::Vector2 position) {
    Aquarium* const aquarium = context.AquariumWorkingOn();
    if (!aquarium) return TapResults::NotHandled;
    const auto placed = aquarium->PlaceKnock(position);
    const bool done = placed.Success() && PlaceKnockExtensions::IsSuccess(placed.Value());
    return done ? TapResults::HandledKnockPlaced : TapResults::NotHandled;
}

} // namespace kt7
