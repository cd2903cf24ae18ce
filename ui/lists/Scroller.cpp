/*
 * Connects the models in `Data` with reusable rows that hold views. After a change of `Data`,
 * NotifyListChangedExternally tells the virtual list the new count; CreateRow, MayServe, BindRow
 * and MeasureRow are the overrides that make, match, fill and size its rows. To keep the scroll
 * position over a rebuild, call CreateCurrentScrollInfo before the rows are bound again, then
 * notify, then pass the result to ScrollToForCurrentData, which looks for the remembered models in
 * the new `Data`.
 */
#include "ui/lists/Scroller.h"

#include "core/threading/IThreadingManager.h"
#include "platform/base/TypeName.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <algorithm>
#include <stdexcept>

namespace kt7 {

namespace {

constexpr float ElasticAgainAfter = 0.1f; // seconds

// A row with a view. It can only be reused for models of the same class.
class Row final : public platform::ListRow {
public:
    Row(std::type_index model, ScrollViewBase& view) : Model(model), View(&view) {}

    const std::type_index Model;
    const platform::Ref<ScrollViewBase> View;
    // Null until BindRow runs. Holding the model here keeps it alive and lets
    // CreateCurrentScrollInfo read what a row shows even after `Data` was replaced.
    ScrollModelBase::Ptr Shown;
};

Row& AsRow(platform::ListRow& row) { return static_cast<Row&>(row); }
// Yields the class of the object itself, so a class derived from a listed model counts as a
// different kind.
std::type_index TypeOf(const ScrollModelBase& model) { return typeid(model); }

} // namespace

ScrollModelBase::~ScrollModelBase() = default;

void ScrollModelBase::SetSelected(bool selected) {
    // Set before the listeners run, so one that calls IsSelected gets the new value. They are also
    // called if the value stays the same.
    isSelected_ = selected;
    onIsSelectedChanged_.InvokeLiving("selection of a row", selected);
}

void ScrollModelBase::ListenForIsSelectedChanged(const Action<bool>& listener, bool invokeNow) {
    if (invokeNow) listener(isSelected_);
    onIsSelectedChanged_.Add(listener);
}

void ScrollParamsBase::Describe(platform::Fields<ScrollParamsBase>& fields) {
    fields("Viewport", &ScrollParamsBase::Viewport);
    fields("Content", &ScrollParamsBase::Content);
    fields("SceneObjectNoItems", &ScrollParamsBase::SceneObjectNoItems).Optional();
    fields("Orientation", &ScrollParamsBase::Orientation);
    fields("Spacing", &ScrollParamsBase::Spacing);
    fields("PaddingStart", &ScrollParamsBase::PaddingStart);
    fields("PaddingEnd", &ScrollParamsBase::PaddingEnd);
    fields("DragEnabled", &ScrollParamsBase::DragEnabled);
    fields("ScrollEnabled", &ScrollParamsBase::ScrollEnabled);
    fields("Elastic", &ScrollParamsBase::Elastic);
}

TextReplacementV2* ScrollParamsBase::TextNoItemsDerived() {
    if (!textNoItems_ && SceneObjectNoItems) textNoItems_ = SceneObjectNoItems->GetInChildren<TextReplacementV2>();
    return textNoItems_.Get();
}

void ScrollParamsBase::OnTutorialShownChanged(bool shown) {
    // Taken on the first call only, because later the two fields may already hold suppressed
    // values. With Scroll true and Drag false, showing a tutorial gives false and false, and
    // hiding it brings back true and false.
    if (!authored_) authored_ = Movement{ScrollEnabled, DragEnabled};
    ScrollEnabled = authored_->Scroll && !shown;
    DragEnabled = authored_->Drag && !shown;
}

void ScrollParamsBase::InitIfNeeded(platform::VirtualList&) {
    for (const ScrollRowKind& kind : RowKinds())
        if (kind.Template) CheckSize(*kind.Template->Owner().Get<platform::RectTransform>());
}

std::unique_ptr<platform::ListRow> ScrollerBase::CreateRow(int index) {
    const std::type_index type = TypeOf(ModelOf(index));
    const std::vector<ScrollRowKind> kinds = Parameters().RowKinds();
    const auto kind = std::ranges::find(kinds, type, &ScrollRowKind::Model);
    // A class missing from RowKinds and an entry with a null template end in the same exception.
    if (kind == kinds.end() || !kind->Template)
        throw std::logic_error("Unrecognized model type: " + platform::ShortTypeNameOf(ModelOf(index)));
    platform::RectTransform& content = *Parameters().Content;
    platform::SceneObject& object = platform::Instantiate(kind->Template->Owner(), &content);
    auto& view = *object.Get<ScrollViewBase>();
    // Has to happen before the row is bound, as ShowModel may read `Parameters`.
    view.InitWithParams(Parameters());
    auto row = std::make_unique<Row>(type, view);
    row->InitWithExistingRoot(*object.Get<platform::RectTransform>(), content, index, true, true);
    return row;
}

void ScrollerBase::BindRow(platform::ListRow& row) {
    Row& bound = AsRow(row);
    bound.Shown = Data[static_cast<size_t>(row.Index())];
    if (bound.View) bound.View->ApplyModel(*bound.Shown, row.Index());
}

bool ScrollerBase::MayServe(const platform::ListRow& row, int index) {
    // A ScrollViewOf for another class would ignore the model and keep its old content.
    return static_cast<const Row&>(row).Model == TypeOf(ModelOf(index));
}

float ScrollerBase::MeasureRow(platform::ListRow& row) {
    const ScrollViewBase* const view = AsRow(row).View.Get();
    const bool lies = Parameters().Orientation == platform::ListOrientations::Horizontal;
    // Horizontal lists use the width, others the height. If the view hasn't set it, the base class
    // measures the row.
    const std::optional<int> length = !view ? std::nullopt : lies ? view->Width : view->Height;
    return length ? static_cast<float>(*length) : VirtualList::MeasureRow(row);
}

void ScrollerBase::NotifyListChangedExternally() {
    if (platform::SceneObject* const noItems = Parameters().SceneObjectNoItems.Get()) noItems->SetActive(Data.empty());
    NotifyChanged(static_cast<int>(Data.size()));
}

void ScrollerBase::NotifyListChangedExternallyWithElasticityHack(IUIContext& uiContext) {
    const bool elastic = std::exchange(Parameters().Elastic, false);
    NotifyListChangedExternally();
    // If elasticity is already off, nothing is scheduled. That also covers a second call within
    // 0.1 seconds: the callback of the first one turns it on again.
    if (!elastic) return;
    uiContext.ThreadingManager()->ExecuteOnMainThreadLater(Fn([list = platform::Ref<ScrollerBase>(this)] {
                                                               if (list) list->Parameters().Elastic = true;
                                                           }),
                                                           ElasticAgainAfter);
}

ScrollInfo ScrollInfo::DuplicateForModelOnly(const ScrollModelBase& model) const {
    const auto found =
        std::ranges::find_if(Rows, [&model](const Row& row) { return row.Model->ConsiderSameUnderlyingModel(&model); });
    return found == Rows.end() ? ScrollInfo() : ScrollInfo{{*found}};
}

ScrollInfo ScrollerBase::CreateCurrentScrollInfo() {
    ScrollInfo info;
    const int axis = Parameters().Orientation == platform::ListOrientations::Horizontal ? 0 : 1;
    for (int i = 0, count = VisibleCount(); i < count; ++i) {
        platform::ListRow& row = Visible(i);
        const ScrollModelBase::Ptr& shown = AsRow(row).Shown;
        const float length = row.Root() ? row.Root()->Size()[axis] : 0;
        // Requiring a positive length also protects the division. A row of length 200 with an
        // inset of 50 is stored as 0.25, which ScrollToForCurrentData passes on as -0.25.
        if (shown && shown->UseToRememberScrollPosition() && length > 0)
            info.Rows.push_back({shown->DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel(),
                                 static_cast<double>(InsetFromStart(row) / length)});
    }
    return info;
}

bool ScrollerBase::ScrollToForCurrentData(const ScrollInfo& info, int fallbackIndexForMinus1) {
    // Tries the rows in their remembered order, so if the item of the first was removed, the next
    // one that still exists gives the position.
    for (const ScrollInfo::Row& remembered : info.Rows) {
        const auto same = std::ranges::find_if(Data, [&remembered](const ScrollModelBase::Ptr& model) {
            return model->ConsiderSameUnderlyingModel(remembered.Model.get());
        });
        if (same == Data.end()) continue;
        ScrollTo(static_cast<int>(same - Data.begin()), 0, static_cast<float>(-remembered.Inset));
        return true;
    }
    if (fallbackIndexForMinus1 >= 0) ScrollTo(fallbackIndexForMinus1, 0.5f, 0.5f);
    return false;
}

} // namespace kt7
