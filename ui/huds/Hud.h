#pragma once

#include "contracts/trade/ILogicListOf.h"
#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/observables/IObservableObject.h"
#include "platform/maths/Vector.h"

#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

namespace kt7 {

class ContainerBase;
class GameBase;
class HudControl;
class IGameSessionManagerIUIData;
class ILidManager;
class IString;
class IToggleEncapsulationV2Callbacks;
class IUIManager;
enum class GameUIModes : int32_t;
enum class TutorialTypes : int32_t;
template <class... P>
class OperationWithMethodAndPermission;

// The controls that the player sees in a mode, such as viewing or editing a tank. While hidden, a HUD keeps no objects
// of the game alive.
class Hud : public ComponentExtensionBase {
public:
    ~Hud() override;

    // Shows the controls for `place`. Call it again to update them after a change of place, level or language.
    void Show(const std::shared_ptr<ContainerBase>& place);
    void Hide();
    // Called before HudManager::GoBack leaves the shown place or mode.
    virtual void BeforeBack() {}
    // Returns the id of the phrase that tells the player what a tap does or what is missing. Empty: nothing is shown.
    virtual std::string_view Advice() { return {}; }
    virtual std::shared_ptr<const IString> AdviceValue() { return nullptr; } // replaces {0} in the phrase
    virtual bool HandleTap(platform::Vector2) { return false; } // a tap into the water; true if it was handled
    virtual bool Act() { return false; }                        // catches or takes a photo; false if the HUD can't

    void OnFrame() override;

protected:
    // Configures the controls. Called when the HUD appears, and again when place, level or language change.
    virtual void Bind(const std::shared_ptr<ContainerBase>& place) = 0;
    virtual void Free() {}             // releases what Bind has stored
    virtual void OnUncovered() {}      // the last window has closed; the player may have chosen something there
    virtual void OnUncoveredFrame() {} // called in each frame in which no window is opening, open or closing
    void DestroyInternal() override { Release(); }

    // Calls `onChange` with the value, at once and after each change, until the HUD is hidden or shown again. The
    // pointer `value` must keep alive the object that contains the observable.
    template <class T>
    void Follow(std::shared_ptr<IObservableObject<T>> value, const std::type_identity_t<Action<T>>& onChange) {
        followed_.push_back([value, onChange] { value->Unlisten(onChange); });
        value->Listen(onChange, true);
    }
    // Like Follow above, for a value that belongs to the shown container, its game or a manager.
    template <class T>
    void Follow(IObservableObject<T>& value, const std::type_identity_t<Action<T>>& onChange) {
        Follow(std::shared_ptr<IObservableObject<T>>(game_, &value), onChange);
    }
    template <class T>
    void Follow(ILogicListOf<T>& list, const Action<>& onChange) {
        followed_.push_back([&list, onChange] { list.Unlisten(onChange); });
        list.Listen(onChange, true);
    }

    // Returns the logic of a button. `can` is called repeatedly while the HUD is shown. `run` and `can` must ask the
    // HUD for the place and the selection, not capture them: buttons keep both functions while the HUD is hidden, and
    // captured objects would stay alive.
    ButtonEncapsulationV2Callbacks Operation(const Action<>& run, const Func<bool>& can = {});
    void Recalculate(); // updates all buttons at once
    // Returns a toggle that is on while the player is in `mode`. Turning the toggle off returns to the mode from which
    // `mode` is entered.
    std::shared_ptr<IToggleEncapsulationV2Callbacks> ToggleOf(GameUIModes mode);
    // If the tutorial shows this step now, finishes the step and returns true.
    bool EndStep(TutorialTypes step);

    const std::shared_ptr<ContainerBase>& Place() const { return place_; } // null while hidden
    GameBase* Game() const { return game_.get(); }
    IGameSessionManagerIUIData& Session();
    IUIManager& Windows();
    ILidManager& Texts();

private:
    void Release();

    std::shared_ptr<GameBase> game_;
    std::shared_ptr<ContainerBase> place_;
    std::vector<std::function<void()>> followed_; // each removes one listener
    std::vector<std::shared_ptr<OperationWithMethodAndPermission<>>> operations_;
    std::vector<HudControl*> controls_; // all HudControls below this object, which live as long as it does
    size_t next_ = 0;                   // counts frames: each updates one of operations_ and one of controls_
    bool wasCovered_ = false, wasBeginner_ = false;
};

} // namespace kt7
