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

// The controls of one mode. While hidden, it holds nothing of the game.
class Hud : public ComponentExtensionBase {
public:
    ~Hud() override;

    // For the manager. Shown once more, it takes up what has changed.
    void Show(const std::shared_ptr<ContainerBase>& place);
    void Hide();
    // The step of its own before the way back: it ends a selection, for instance.
    virtual void BeforeBack() {}
    // The id of the phrase that says what a tap does, or what is missing; none: nothing is said.
    virtual std::string_view Advice() { return {}; }
    virtual std::shared_ptr<const IString> AdviceValue() { return nullptr; } // what {0} stands for in it
    virtual bool HandleTap(platform::Vector2) { return false; }              // into the water; true: it is taken
    virtual bool Act() { return false; } // what a dive is made for, if there is that

    void OnFrame() override;

protected:
    // When it appears, and again when place, level or language change. Equal content leaves a press alone.
    virtual void Bind(const std::shared_ptr<ContainerBase>& place) = 0;
    virtual void Free() {}             // what Bind keeps
    virtual void OnUncovered() {}      // the last window has gone, perhaps with a choice
    virtual void OnUncoveredFrame() {} // no window opens, is open or closes
    void DestroyInternal() override { Release(); }

    // Calls at once, and on each change until the next Bind or Free. The pointer holds whoever owns the value.
    template <class T>
    void Follow(std::shared_ptr<IObservableObject<T>> value, const std::type_identity_t<Action<T>>& onChange) {
        followed_.push_back([value, onChange] { value->Unlisten(onChange); });
        value->Listen(onChange, true);
    }
    // What belongs to the place, to its game or to a manager.
    template <class T>
    void Follow(IObservableObject<T>& value, const std::type_identity_t<Action<T>>& onChange) {
        Follow(std::shared_ptr<IObservableObject<T>>(game_, &value), onChange);
    }
    template <class T>
    void Follow(ILogicListOf<T>& list, const Action<>& onChange) {
        followed_.push_back([&list, onChange] { list.Unlisten(onChange); });
        list.Listen(onChange, true);
    }

    // The logic of a button. `can` is asked again and again while the HUD is shown. Buttons keep both while it is
    // hidden, so they ask the HUD for what they work on, and hold none of it.
    ButtonEncapsulationV2Callbacks Operation(const Action<>& run, const Func<bool>& can = {});
    void Recalculate(); // all of them, now
    // On while the player is in that mode. Off leads to the one from which it is entered.
    std::shared_ptr<IToggleEncapsulationV2Callbacks> ToggleOf(GameUIModes mode);
    // Ends the step if it is shown now, and answers whether it was.
    bool EndStep(TutorialTypes step);

    const std::shared_ptr<ContainerBase>& Place() const { return place_; } // none while hidden
    GameBase* Game() const { return game_.get(); }
    IGameSessionManagerIUIData& Session();
    IUIManager& Windows();
    ILidManager& Texts();

private:
    void Release();

    std::shared_ptr<GameBase> game_;
    std::shared_ptr<ContainerBase> place_;
    std::vector<std::function<void()>> followed_; // each ends one
    std::vector<std::shared_ptr<OperationWithMethodAndPermission<>>> operations_;
    std::vector<HudControl*> controls_; // of its tree, which lives as long
    size_t next_ = 0;                   // of both, to be asked
    bool wasCovered_ = false, wasBeginner_ = false;
};

} // namespace kt7
