/*
 * Keeps what the player has selected in each editing mode, in step with the tank's lists and the
 * current UI mode. Creatures and decorations are picked by the player, and a pick is dropped when
 * the list reports that item gone. Modes for placed items pick nothing by tap: list changes and
 * the closing or opening of the mode lead to EnforceSelection. Selections are observables of weak
 * pointers, so UI code can watch them without owning the item. The habitat modes store only a
 * crosshair rectangle and a state.
 */
#pragma once

#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IInputManager.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/ObservableObject.h"
#include "core/ui/IUIContext.h"
#include "ui/session/ViewModes.h"

#include <memory>
#include <optional>
#include <vector>

// The modes in which the player edits a tank, and those in which he aims at something in a habitat.
namespace kt7 {

// The fixed underlying type lets this header use the enum by value without its enumerators; the
// full definition must name the same type.
enum class GameUIModes : int32_t;

// The selected item, if any; it isn't kept alive.
template <class T>
class ItemSelection {
public:
    explicit ItemSelection(const SessionContext& context) : selected_({}, context.UI.ObservableObjectContext()) {}

    IObservableObject<std::weak_ptr<T>>& Observable() { return selected_; }
    // Null when nothing is selected, but also when the selected item has been destroyed. In that
    // second case nobody called Set, so observers weren't told. The returned pointer keeps the
    // item alive while the caller holds it.
    std::shared_ptr<T> Get() const { return selected_.Get().lock(); }
    void Set(T* itemOrNull);
    void Drop() { selected_.Set({}); } // for a removed item: doesn't call StopWorkingOnItem

private:
    WritableObservableObject<std::weak_ptr<T>> selected_;
};

// Drops the selection of an item that leaves the list.
template <class T>
class SelectionFollowsList : public IListOfCallbacks<T> {
public:
    explicit SelectionFollowsList(const SessionContext& context) : selection_(context) {}

    void OnAdded(T&) override {}
    void OnRemoved(T& item) override { DropIf(item); }
    // Swaps and moves leave the same items in the list, so the selection stays valid.
    void OnSwapped(T&, T&) override {}
    void OnMovedLeft(T&) override {}
    void OnMovedRight(T&) override {}
    // The new item doesn't take over the selection: after a replacement of the selected item
    // nothing is selected.
    void OnReplaced(T& oldItem, T&) override { DropIf(oldItem); }
    void OnCleared(const std::vector<T*>&) override { selection_.Drop(); }

protected:
    ItemSelection<T> selection_;

private:
    // Compares addresses, so with A selected, removing B changes nothing and removing A empties
    // the selection. If the item has already expired, Get gives null and there is no match, but
    // then readers see no selection anyway.
    void DropIf(T& item) {
        if (selection_.Get().get() == &item) selection_.Drop();
    }
};

class EditCreatureModeImpl final : public IEditCreatureMode, public SelectionFollowsList<Creature> {
public:
    explicit EditCreatureModeImpl(const SessionContext& context) : SelectionFollowsList(context), context_(context) {}
    ~EditCreatureModeImpl() override;

    IObservableObject<std::weak_ptr<Creature>>& Selection() override { return selection_.Observable(); }
    void SetSelection(Creature* creatureOrNull) override;
    // Not virtual; UIDataImpl calls it for each change of mode, and again when a game starts.
    void OnGameUIModeChanged(GameUIModes mode);
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position);

private:
    // A reference, because the game in the context changes during the session; the context must
    // outlive this object.
    const SessionContext& context_;
};

class EditDecorationModeImpl final : public IEditDecorationMode,
                                     public SelectionFollowsList<Decoration>,
                                     public CallbackTarget {
public:
    using EditModes = IGfxDecorationGfxSelectionEditMode;

    explicit EditDecorationModeImpl(const SessionContext& context);
    ~EditDecorationModeImpl() override;

    IObservableObject<std::weak_ptr<Decoration>>& Selection() override { return selection_.Observable(); }
    void SetSelection(Decoration* decorationOrNull) override;
    IObservableObject<EditModes>& SelectionEditMode() override { return editMode_; }
    bool CanRequestSelectionMode(EditModes mode) override;
    bool RequestSelectionMode(EditModes mode) override;
    void EnsureValidEditModeForSelection() override;

    void PlayGame();
    void StopPlayingGame(GameBase& game);
    void OnGameUIModeChanged(GameUIModes mode);
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position);

private:
    EditModes ValidEditMode() const;
    bool CanChangeDecorations() const;
    void OnAdvancedEditDecoModeChanged();

    const SessionContext& context_;
    WritableObservableObject<EditModes> editMode_;
    EditModes lastAdvancedMode_; // Move or Rotate, whichever was used last; None before
};

// Base of the modes for editing items of which a tank has only one, such as its light.
template <class T, class TInterface>
class EditPlacedItemModeImpl : public TInterface, public IListOfCallbacks<T> {
public:
    EditPlacedItemModeImpl(const SessionContext& context, GameUIModes ownMode)
        : context_(context), ownMode_(ownMode), selected_(context) {}

    // Stores whether this mode is the open one before the selection is enforced, so that
    // EnforceSelection sees the new state. It isn't virtual: the functions of the same name in the
    // background and gravel modes hide it, and calls on those types reach theirs.
    void OnGameUIModeChanged(GameUIModes mode) {
        isOpen_ = mode == ownMode_;
        EnforceSelection();
    }
    // Must cope with having no game, since it also runs while a game is being stopped, when the
    // context's game is already null.
    void EnforceSelection();

    void OnAdded(T&) override { EnforceSelection(); }
    void OnRemoved(T&) override { EnforceSelection(); }
    void OnSwapped(T&, T&) override {}
    void OnMovedLeft(T&) override {}
    void OnMovedRight(T&) override {}
    // Looks at neither item, unlike SelectionFollowsList, but has the whole selection worked out
    // again.
    void OnReplaced(T&, T&) override { EnforceSelection(); }
    void OnCleared(const std::vector<T*>&) override { EnforceSelection(); }

protected:
    const SessionContext& context_;
    const GameUIModes ownMode_;
    // False until OnGameUIModeChanged is first called with ownMode_.
    bool isOpen_ = false;
    ItemSelection<T> selected_;
};

class EditBackgroundModeImpl final : public EditPlacedItemModeImpl<Background, IEditBackgroundMode> {
public:
    explicit EditBackgroundModeImpl(const SessionContext& context);
    ~EditBackgroundModeImpl() override;
    IObservableObject<std::weak_ptr<Background>>& Selection() override { return selected_.Observable(); }
    void OnGameUIModeChanged(GameUIModes mode);
};

class EditLightModeImpl final : public EditPlacedItemModeImpl<Light, IEditLightMode> {
public:
    explicit EditLightModeImpl(const SessionContext& context);
    ~EditLightModeImpl() override;
    IObservableObject<std::weak_ptr<Light>>& Selection() override { return selected_.Observable(); }
};

class EditGravelModeImpl final : public EditPlacedItemModeImpl<Gravel, IEditGravelMode> {
public:
    explicit EditGravelModeImpl(const SessionContext& context);
    ~EditGravelModeImpl() override;

    IObservableObject<std::weak_ptr<Gravel>>& Selection() override { return selected_.Observable(); }
    IObservableObject<EditGravelRecolorModes>& RecolorMode() override { return recolorMode_; }
    bool CanRequestRecolorMode(EditGravelRecolorModes mode) override;
    bool RequestRecolorMode(EditGravelRecolorModes mode) override;
    void OnGameUIModeChanged(GameUIModes mode);

private:
    WritableObservableObject<EditGravelRecolorModes> recolorMode_;
};

// Painting carpets. A finger that moves turns the view; one that rests for SecondsDelay paints from then on.
class EditScatteredModeImpl final : public EditPlacedItemModeImpl<Scattered, IEditScatteredMode> {
public:
    using BrushModes = IGfxScatteredGfxEditScatteredBrushModes;
    // Both are in seconds, like the time points viewMovedAt_ and movedAt_, so no conversion is
    // needed between them.
    static constexpr double SecondsDelay = 0.5, SecondsToResetHandlingDown = 0.1;

    explicit EditScatteredModeImpl(const SessionContext& context);
    ~EditScatteredModeImpl() override;

    // The interface wants a pointer here, but it is never null.
    IObservableObject<std::weak_ptr<Scattered>>* Selection() override { return &selected_.Observable(); }
    IObservableObject<BrushModes>& BrushMode() override { return brushMode_; }
    bool CanRequestBrushMode(BrushModes mode) override;
    bool RequestBrushMode(BrushModes mode) override;
    IObservableObject<bool>* IsBrushHandlingInput() override { return &isPainting_; }

    // GameSessionManager calls this while the brush is open and no window is in the way. Returning
    // NotHandled lets the HUD have the movement.
    IInputHandlerHandleOneDownMovementResults HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement);
    void ContainerMoved();
    // Called in every mode, with or without a game, so it can't take an open brush for granted.
    void OnFrame();

private:
    bool CountsForBrush() const;
    bool CanChange() const;

    WritableObservableObject<BrushModes> brushMode_;
    WritableObservableObject<bool> isPainting_;
    // Empty means that there is no such time; 0 couldn't say so, as it is a valid time.
    std::optional<double> viewMovedAt_, movedAt_; // seconds since start-up
};

// Passes data between the two sides of a crosshair mode: one sets the rectangle and reports the
// state, the other reads them. TState must have a static Default(), which is the state until the
// first report.
template <class TState>
class HabitatCrosshairModeImpl final : public IHabitatCrosshairMode<TState> {
public:
    explicit HabitatCrosshairModeImpl(const SessionContext& context)
        : state_(TState::Default(), context.UI.ObservableObjectContext()) {}

    platform::Rect LastKnownScreenRectCrosshair() override { return rect_; }
    void SetScreenRectCrosshair(const platform::Rect& rect) override { rect_ = rect; }
    void ReportState(const TState& state) override { state_.Set(state); }
    IObservableObject<TState>& State() override { return state_; }

private:
    // A plain value, not an observable: a change isn't announced, so readers must ask for the
    // latest one.
    platform::Rect rect_;
    WritableObservableObject<TState> state_;
};

// Free functions, as feeding and knocking keep no selection or other state between taps.
IInputHandlerHandleTapResults FeedAt(const SessionContext& context, platform::Vector2 position);
IInputHandlerHandleTapResults KnockAt(const SessionContext& context, platform::Vector2 position);

} // namespace kt7
