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

// What a window shows: a component on its template, which a ModalWindow copies, fills and moves. Callbacks that are
// bound to the view end with it. One whose template has the frame of full-screen windows covers the screen.
class ModalWindowUIBase : public ComponentExtensionBase {
public:
    using Text = std::shared_ptr<const IString>;
    using Operation = std::shared_ptr<OperationWithMethodAndPermission<>>;

    ~ModalWindowUIBase() override;

    bool IsFullyShown() const;
    void CloseWithAllBelow();

protected:
    // Shows the record: before the window opens, and again when it gets a new one or the language changes.
    virtual void Configure() = 0;
    virtual void OnFullyShown() {}
    virtual void OnTopmostAgain() {}
    virtual void OnCloseOnly() {} // after the cross or the back key, once
    virtual void OnClosing() {}   // however it closes: the last moment to remember something
    virtual BackKeyHandlerResults OnBackKeyPressed();

    virtual Text Header(); // its title
    virtual WindowMovements Movement() const { return WindowMovements::Slides; }
    virtual bool SeesScene() const { return false; } // covers the screen, but for the tank behind it
    // Of those that cover the screen
    virtual bool AsksForAdvert() const { return true; }
    virtual bool HasHint() const { return true; } // else figures stand there, or there is no need

    ModalWindowTypes WindowType() const;
    Operation Help(int32_t subtype = 0); // about a tab, a kind of mission …
    ILidManager& Texts();
    bool IsTopMost();
    bool ShowsHighlights(); // of what comes next; the tutorial may forbid it

    // Answers whether it closes now: while it moves it doesn't.
    bool Close();
    // For buttons, which do nothing while the window moves. The cross:
    Action<> Closer();
    // What chooses something: closes the window if `run` answers true or is none.
    Action<> Closer(const Func<bool>& run);
    // Anything else.
    template <class F>
    auto WhileOpen(F run) {
        return Fn(this, [this, run = std::move(run)] {
            if (IsFullyShown()) run();
        });
    }

private:
    friend class ModalWindow;
    friend class ModalWindowFullscreenCommonUIV2; // shows title and hint
    virtual bool Take(const std::any& record) = 0;

    ModalWindow* window_ = nullptr; // lives longer
};

// The view of all windows that are opened with such a record.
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
