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

// Lists with rows of many kinds. A list of the game derives its models, its row views and its parameters, whose table
// says which view shows which model.
namespace kt7 {

class TextReplacementV2;

// What one row shows. Models are made anew with each rebuild of their list, and know what stands for the same item.
class ScrollModelBase : public Shared {
public:
    using Ptr = std::shared_ptr<ScrollModelBase>;

    virtual ~ScrollModelBase();

    // For rows that stand for an item: the list finds its place again by them.
    virtual bool UseToRememberScrollPosition() const = 0;
    virtual bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const = 0;
    // A light copy, without callbacks.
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

// On the root of every row's template.
class ScrollViewBase : public ComponentExtensionBase {
public:
    // Size of the row, in units. Only the one along the list counts; without it the template's stays.
    std::optional<int> Width, Height;

    virtual void ApplyModel(ScrollModelBase& model, int indexInModelList) = 0;
    virtual void InitWithParams(ScrollParamsBase& params) = 0; // before the first model
};

// A view of one class of models.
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

// Authored with the list.
class ScrollParamsBase : public platform::ListParams, public CallbackTarget {
public:
    platform::Ref<platform::SceneObject> SceneObjectNoItems; // in place of rows; may be none

    virtual std::vector<ScrollRowKind> RowKinds() const = 0;
    TextReplacementV2* TextNoItemsDerived();
    // While a tutorial is shown, the list stands still.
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

// Where a list stood: the visible rows, first one first, each with its distance from the start in lengths of itself.
struct ScrollInfo {
    struct Row {
        ScrollModelBase::Ptr Model;
        double Inset;
    };
    std::vector<Row> Rows;

    bool IsNone() const { return Rows.empty(); }
    // To follow one row that has moved.
    ScrollInfo DuplicateForModelOnly(const ScrollModelBase& model) const;
};

// A list whose rows are views, each made for a type of model.
class ScrollerBase : public platform::VirtualList {
public:
    std::vector<ScrollModelBase::Ptr> Data; // tell of each change by one of the two operations below

    virtual ScrollParamsBase& Parameters() = 0;
    platform::ListParams& ListSettings() final { return Parameters(); }

    // After each rebuild of the data.
    void NotifyListChangedExternally();
    // The same without springing: elastic movement comes back shortly after.
    void NotifyListChangedExternallyWithElasticityHack(IUIContext& uiContext);

    ScrollInfo CreateCurrentScrollInfo();
    // The first remembered row that still exists stands where it was. Without one the fallback moves to the middle;
    // below 0 nothing moves. Answers whether there was one.
    bool ScrollToForCurrentData(const ScrollInfo& info, int fallbackIndexForMinus1);

    std::unique_ptr<platform::ListRow> CreateRow(int index) override;
    void BindRow(platform::ListRow& row) override;
    bool MayServe(const platform::ListRow& row, int index) override;
    float MeasureRow(platform::ListRow& row) override;

private:
    const ScrollModelBase& ModelOf(int index) const { return *Data[static_cast<size_t>(index)]; }
};

// The component of a list with such parameters.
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
