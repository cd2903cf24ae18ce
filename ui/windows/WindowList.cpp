/*
 * Rebuilds a window's card list when items or filters change, and keeps the scroll position across
 * rebuilds. Changed saves the position and plans one rebuild for the next frame; MakeNow then
 * calls the derived class's Make, which passes its cards to Fill. `waits_` and `wasMade_` make
 * sure that a position is saved only from a finished list, and not again while a rebuild is due.
 */
#include "ui/windows/WindowList.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/threading/IThreadingManager.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <algorithm>

namespace kt7 {

WindowListBase::WindowListBase() = default;
WindowListBase::~WindowListBase() = default;

void WindowListBase::Attach(IUIContext& ui, CardList& list, const FilterRows& rows) {
    Remember();
    ui_ = &ui;
    rows_ = rows;
    // Listens only if the list is a different one, so showing the same list again adds no second
    // listener.
    if (ITutorialManager* const tutorial = list_.Get() == &list ? nullptr : ui.TutorialManager())
        tutorial->IsTutorialShownObservable().Listen(
            Action<bool>(Bind<&ScrollParamsBase::OnTutorialShownChanged>(static_cast<ScrollParamsBase*>(&list.Params))),
            true);
    list_ = &list;
    ShowRows();
}

void WindowListBase::ShowRows() {
    for (size_t i = 0; i < rows_.size(); ++i)
        if (rows_[i]) rows_[i]->Owner().SetActive(ShowRow(i, *rows_[i]));
}

void WindowListBase::OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t chosen) {
    const auto found = std::ranges::find(rows_, &row, [](const auto& each) { return each.Get(); });
    if (found == rows_.end()) return;
    Changed(); // first, since it remembers the scroll position for the old filters
    Choose(static_cast<size_t>(found - rows_.begin()), chosen);
}

void WindowListBase::Changed() {
    if (waits_ || !wasMade_) return;
    Remember();
    waits_ = true;
    UI().ThreadingManager()->ExecuteOnMainThreadNextFrame(Fn(this, [this] {
        // Show may have rebuilt the list in the meantime, which leaves nothing to do.
        if (waits_) MakeNow();
    }));
}

void WindowListBase::Remember() {
    if (waits_ || !wasMade_ || !list_) return; // before a rebuild, Changed has done it already
    last_ = list_->CreateCurrentScrollInfo();
    if (!last_.IsNone()) RememberPlace(last_);
}

void WindowListBase::MakeNow() {
    // Cleared first, so that a call of Changed during a later rebuild can plan another one.
    waits_ = false;
    if (!list_) return;
    Make();
    wasMade_ = true;
}

void WindowListBase::Fill(std::vector<ScrollModelBase::Ptr> models, const std::shared_ptr<const IString>& nothingHere,
                          const ScrollInfo& place) {
    if (TextReplacementV2* const text = list_->Params.TextNoItemsDerived())
        text->Reconfigure(nothingHere ? nothingHere : UI().LidManager()->NoMatchingItems());
    list_->Data = std::move(models);
    list_->OnRectChanged();
    list_->NotifyListChangedExternallyWithElasticityHack(UI());
    // If none of the items at `place` is in the list, items that were visible stay in view; if none of those is left
    // either, the list goes to its start.
    hasFoundItsPlace_ = list_->ScrollToForCurrentData(place, -1);
    if (!hasFoundItsPlace_ && !list_->ScrollToForCurrentData(last_, -1)) list_->ScrollTo(0, 1, 0);
}

void WindowListBase::BeginNear(int card) {
    const CardListParams& params = list_->Params;
    const int axis = params.Orientation == platform::ListOrientations::Horizontal ? 0 : 1;
    const float length = params.Kinds.front().Template->Owner().Get<platform::RectTransform>()->SizeDelta()[axis];
    if (length <= 0) return list_->ScrollTo(card, 0.5f, 0.5f); // the length is unknown until the first layout
    // One spacing is added because n cards have only n - 1 gaps. With a viewport of 500, paddings
    // of 10, spacing 20 and length 80, `room` is 500 and 500 / 100 = 5 cards fit. Card 10 then
    // makes the list start at card 10 - 2 = 8.
    const float room = params.Viewport->Size()[axis] - params.PaddingStart - params.PaddingEnd + params.Spacing;
    const int fitting = static_cast<int>(std::max(room, 0.0f) / (length + params.Spacing));
    list_->ScrollTo(std::max(card - fitting / 2, 0), 0, -params.PaddingStart / length);
}

} // namespace kt7
