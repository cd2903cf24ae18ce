#pragma once

#include "core/base/Shared.h"
#include "core/callbacks/ListenerList.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/VirtualList.h"

#include <memory>
#include <optional>
#include <typeindex>
#include <vector>

namespace platform {
template <class T>
class Fields;
}

// Lists with several kinds of rows. To make one, derive a model and a view for each kind of row, and parameters whose
// RowKinds tells which view shows which model.
namespace kt7 {

class TextReplacementV2;

// The content of one row. A list may create new models when it is rebuilt: ConsiderSameUnderlyingModel tells which of
// them stands for the same item as an old one.
class ScrollModelBase : public Shared {
public:
    using Ptr = std::shared_ptr<ScrollModelBase>;

    virtual ~ScrollModelBase();

    // Whether the list may use this row to restore its scroll position after a rebuild.
    virtual bool UseToRememberScrollPosition() const = 0;

    virtual bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const = 0;
    // Returns a copy that is only used for ConsiderSameUnderlyingModel, so it needs no callbacks.
    virtual Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const = 0;

    bool IsSelected() const { return isSelected_; }
    void OnSelected() { SetSelected(true); }
    void OnUnselected() { SetSelected(false); }
    void ListenForIsSelectedChanged(const Action<bool>& listener, bool invokeNow);
    void UnlistenForIsSelectedChanged(const Action<bool>& listener) { onIsSelectedChanged_.RemoveFirst(listener); }

private:
    void SetSelected(bool selected);

    bool isSelected_ = false;
    ListenerList<bool> onIsSelectedChanged_;
};

class ScrollParamsBase;

// Shows a model in a row. This component is at the root of the row's template.
class ScrollViewBase : public ComponentExtensionBase {
public:
    // Size of the row in UI units. Without it, the row's layout decides.
    std::optional<int> Width, Height;

    virtual void ApplyModel(ScrollModelBase& model, int indexInModelList) = 0;
    virtual void InitWithParams(ScrollParamsBase& params) = 0; // called before the first ApplyModel
};

// A view for models of class TModel; it ignores all others.
template <class TModel, class TParams>
class ScrollViewOf : public ScrollViewBase {
public:
    using Model = TModel;

    void ApplyModel(ScrollModelBase& model, int) final {
        if (auto* const own = dynamic_cast<TModel*>(&model)) ShowModel(*own);
    }
    void InitWithParams(ScrollParamsBase& params) final { Parameters = dynamic_cast<TParams*>(&params); }

protected:
    virtual void ShowModel(TModel& model) = 0;

    TParams* Parameters = nullptr;
};

struct ScrollRowKind {
    std::type_index Model;
    const ScrollViewBase* Template;

    template <class TModel>
    static ScrollRowKind Of(const platform::Ref<const ScrollViewBase>& view) {
        return {typeid(TModel), view.Get()};
    }
};

// Settings of a list, which are authored in its template.
class ScrollParamsBase : public platform::ListParams, public CallbackTarget {
public:
    platform::Ref<platform::SceneObject> SceneObjectNoItems; // shown while the list is empty; may be null

    virtual std::vector<ScrollRowKind> RowKinds() const = 0;
    // Returns the text in SceneObjectNoItems, or null.
    TextReplacementV2* TextNoItemsDerived();
    // Stops scrolling and dragging while a tutorial is shown.
    void OnTutorialShownChanged(bool shown);

    void InitIfNeeded(platform::VirtualList& list) override;

    static void Describe(platform::Fields<ScrollParamsBase>& fields);

private:
    struct Movement {
        bool Scroll, Drag;
    };
    platform::Ref<TextReplacementV2> textNoItems_;
    std::optional<Movement> authored_;
};

// A scroll position: the visible rows that stand for items, in order, each with the distance of its start from the
// start of the viewport, as a multiple of the row's length.
struct ScrollInfo {
    struct Row {
        ScrollModelBase::Ptr Model;
        double Inset;
    };
    std::vector<Row> Rows;

    bool IsNone() const { return Rows.empty(); }
    // Returns the position of the row of `model` only, to keep it in place when the order changes.
    ScrollInfo DuplicateForModelOnly(const ScrollModelBase& model) const;
};

// A list that shows each model of `Data` in a view for models of its class.
class ScrollerBase : public platform::VirtualList {
public:
    std::vector<ScrollModelBase::Ptr> Data; // call NotifyListChangedExternally after each change

    virtual ScrollParamsBase& Parameters() = 0;
    platform::ListParams& ListSettings() final { return Parameters(); }

    // Shows the current `Data`, or SceneObjectNoItems if it is empty.
    void NotifyListChangedExternally();
    // Like NotifyListChangedExternally, but elastic scrolling is off for a moment, so the list doesn't spring back.
    void NotifyListChangedExternallyWithElasticityHack(IUIContext& uiContext);

    ScrollInfo CreateCurrentScrollInfo();
    // Scrolls until the first remembered row that still exists is where it was, and returns true. If none exists,
    // returns false and scrolls the row `fallbackIndexForMinus1` to the middle; a negative index changes nothing.
    bool ScrollToForCurrentData(const ScrollInfo& info, int fallbackIndexForMinus1);

    std::unique_ptr<platform::ListRow> CreateRow(int index) override;
    void BindRow(platform::ListRow& row) override;
    bool MayServe(const platform::ListRow& row, int index) override;
    float MeasureRow(platform::ListRow& row) override;

private:
    const ScrollModelBase& ModelOf(int index) const { return *Data[static_cast<size_t>(index)]; }
};

template <class TParams>
class Scroller : public ScrollerBase {
public:
    TParams Params;
    ScrollParamsBase& Parameters() override { return Params; }

    template <class T>
    static void Describe(platform::Fields<T>& fields) {
        fields("Params", &Scroller::Params);
    }
};

} // namespace kt7
