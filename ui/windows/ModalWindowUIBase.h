#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "ui/windows/WindowMovement.h"

#include <any>
#include <cstdint>
#include <memory>
#include <optional>
#include <utility>

namespace kt7 {

class ILidManager;
class IString;
class ModalWindow;
template <class... P>
class OperationWithMethodAndPermission;

// The view of a window: a component in its template, of which ModalWindow makes a copy. A window whose template
// contains ModalWindowFullscreenCommonUIV2 covers the whole screen; all others are dialogs.
class ModalWindowUIBase : public ComponentExtensionBase {
public:
    using Text = std::shared_ptr<const IString>;
    using Operation = std::shared_ptr<OperationWithMethodAndPermission<>>;

    ~ModalWindowUIBase() override;

    bool IsFullyShown() const;
    void CloseWithAllBelow();

protected:
    // Shows the record. Called before the window opens, and again when it gets another record or the language changes.
    virtual void Configure() = 0;
    virtual void OnFullyShown() {}
    // Called when the windows above this one have closed.
    virtual void OnTopmostAgain() {}
    virtual void OnCloseOnly() {} // called after the close button or the back key
    virtual void OnClosing() {}   // called whenever the window closes: the last chance to remember something
    virtual BackKeyHandlerResults OnBackKeyPressed();

    virtual Text Header(); // the window's title
    virtual WindowMovements Movement() const { return WindowMovements::Slides; }
    virtual bool SeesScene() const { return false; } // whether the tank is seen behind a window that covers the screen
    // Whether an advert may be shown when the window has opened; only asked of windows that cover the screen.
    virtual bool AsksForAdvert() const { return true; }
    virtual bool HasHint() const { return true; } // whether the frame shows hints

    ModalWindowTypes WindowType() const;
    Operation Help(int32_t subtype = 0); // for `subtype` see HelpPages
    ILidManager& Texts();
    bool IsTopMost();
    bool ShowsHighlights(); // whether to highlight what the player could do next; the tutorial may forbid it

    // Closes the window and returns true. While it is opening or closing, does nothing and returns false.
    bool Close();
    // Returns the callback for the close button.
    Action<> Closer();
    // Returns the callback for a button that chooses something. `run` returns whether the window closes.
    Action<> Closer(const Func<bool>& run);
    // Returns a callback that calls `run`, but does nothing while the window opens or closes.
    template <class F>
    auto WhileOpen(F run) {
        return Fn(this, [this, run = std::move(run)] {
            if (IsFullyShown()) run();
        });
    }

private:
    friend class ModalWindow;
    friend class ModalWindowFullscreenCommonUIV2; // reads Header and HasHint
    // Keeps the record that Configure shows. Returns false if the view shows records of another type.
    virtual bool Take(const std::any& record) = 0;

    // Valid until the view's scene object is destroyed. Don't use it in DestroyInternal: the window may be destroyed
    // already.
    ModalWindow* window_ = nullptr;
};

// Base class of the views that show a record of type TRecord.
template <class TRecord>
class ModalWindowUI : public ModalWindowUIBase {
protected:
    const TRecord& Given() const { return *given_; }

private:
    bool Take(const std::any& record) final {
        const auto* const given = std::any_cast<TRecord>(&record);
        if (given) given_.emplace(*given);
        return given != nullptr;
    }

    std::optional<TRecord> given_;
};

} // namespace kt7
