#pragma once

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/windows/WindowsData.h"
#include "game/lists/Sorter.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"
#include "ui/windows/Cards.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

// A list of items in a window, with rows of filters above it. The view has one as a member for each of its lists:
//     creatures_.Show(*UIContext(), *List, Filters, {.Memory = ..., .Items = ..., .Card = ...}); // in Configure()
//     creatures_.Changed();  // whenever the items have changed
//     creatures_.Remember(); // in OnClosing()
namespace kt7 {

// ListFilter is a toggle above a list, ListFilterRow a row of toggles.
template <class TItem>
struct ListFilter {
    typename IFilter<TItem>::Ptr Filter;
    std::shared_ptr<const IString> Text = {};
    IconTypesV2 Icon = IconTypesV2::None;
    bool IsOn = false; // when the window opens for the first time
};
template <class TItem>
struct ListFilterRow {
    DisjunctionsWithVisualInfoOptions Rule;
    std::vector<ListFilter<TItem>> Filters;
};

// What a list remembers as long as the game is played: the chosen filters, the order and the scroll positions.
template <class TItem>
class ListMemory final : public IWindowSessionData {
public:
    using Filters = ConjunctiveFilterOfDisjunctionsWithVisualInfo<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    ListMemory(const IUIContext& ui, const std::vector<ListFilterRow<TItem>>& rows, MultiStageSortingTypes order)
        : Rows(ToggleRowsOf(ui, rows), RulesOf(rows)), Order(order) {}

    // Returns the memory of a window that has only one list. `make` creates it when the window first opens.
    static std::shared_ptr<ListMemory> Of(const IUIContext& ui, ModalWindowTypes window,
                                          const std::function<std::shared_ptr<ListMemory>()>& make) {
        WindowsData& all = ui.SessionManager()->WindowData();
        auto memory = all.Get<ListMemory>(window);
        if (!memory) all.Remember(window, memory = make());
        return memory;
    }

    Filters Rows;
    MultiStageSortingTypes Order;

    // Switches off the toggles of `row` if the remembered filters hide all items. Call this when the window opens.
    void DropIfAllAreHidden(size_t row, const std::vector<std::shared_ptr<TItem>>& items) {
        const FilterPtr filter = Rows.RecomputeFilter();
        if (!items.empty() && filter && FilterGetCount(items, filter.get()) == 0)
            Rows.SetCurrentFilterBitmaskAndReturnIfChanged(row, 0, true);
    }

    ScrollInfo PlaceUnder(const FilterPtr& filter) const {
        const auto found = Find(filter);
        return found == places_.end() ? ScrollInfo() : found->second;
    }
    // Copies the scroll positions of another memory. For a list that gets new toggles but should keep its positions.
    void TakePlacesOf(const ListMemory& before) { places_ = before.places_; }
    void Remember(const FilterPtr& filter, ScrollInfo place) {
        if (const auto found = Find(filter); found != places_.end())
            places_[static_cast<size_t>(found - places_.begin())].second = std::move(place);
        else
            places_.push_back({filter, std::move(place)});
    }

private:
    using Places = std::vector<std::pair<FilterPtr, ScrollInfo>>;

    static std::vector<typename Filters::Toggles> ToggleRowsOf(const IUIContext& ui,
                                                               const std::vector<ListFilterRow<TItem>>& rows) {
        std::vector<typename Filters::Toggles> all;
        for (const ListFilterRow<TItem>& row : rows) {
            all.emplace_back();
            for (const ListFilter<TItem>& one : row.Filters)
                all.back().push_back(std::make_shared<FilterWithVisualInfo<TItem>>(
                    one.Filter, one.IsOn, one.Text, IconTypesV2Extensions::AsSprite(one.Icon, ui), ui));
        }
        return all;
    }
    static std::vector<DisjunctionsWithVisualInfoOptions> RulesOf(const std::vector<ListFilterRow<TItem>>& rows) {
        std::vector<DisjunctionsWithVisualInfoOptions> rules;
        for (const ListFilterRow<TItem>& row : rows) rules.push_back(row.Rule);
        return rules;
    }
    typename Places::const_iterator Find(const FilterPtr& filter) const {
        return std::ranges::find_if(places_, [&filter](const auto& place) {
            return IFilter<TItem>::ConsiderSame(place.first.get(), filter.get());
        });
    }

    Places places_;
};

// Settings that a view passes to its list. The functions are called again whenever the list is rebuilt.
template <class TItem>
struct WindowListSettings {
    using ItemPtr = std::shared_ptr<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    std::shared_ptr<ListMemory<TItem>> Memory;
    Func<std::vector<ItemPtr>> Items;                   // all items, in any order
    Func<std::shared_ptr<ItemModelBase>, ItemPtr> Card; // what an item's card shows; null leaves the item out
    // Cards without an item. Those in front are left out if no item passes the filters.
    Func<std::vector<ScrollModelBase::Ptr>> CardsInFront = {}, CardsBehind = {};
    bool InPairs = false;                    // two items per card; see CardList::ShowPairs
    Func<FilterPtr, FilterPtr> Narrow = {};  // replaces the filter that the toggles make
    Func<MultiStageSortingTypes> Order = {}; // if empty, `Memory` has the order
    Func<bool, ItemPtr> Leads = {};          // items for which it returns true come first
    // Returns the text for a list without cards; null means "No matching items". The argument is true if there are
    // items, but the filters hide them all.
    Func<std::shared_ptr<const IString>, bool> NothingHere = {};
    Action<> OnMade = {}; // called after each rebuild, to show amounts or to scroll
};

// The part of WindowList that doesn't depend on the type of its items.
class WindowListBase : public CallbackTarget, public IUIFilterEncapsulationCallbacks {
public:
    using FilterRows = std::vector<platform::Ref<UIDisjunctiveFilterV2>>;

    WindowListBase(const WindowListBase&) = delete;

    // Rebuilds the list once in the next frame and keeps its scroll position. Call this when the items or what their
    // cards show may have changed.
    void Changed();
    // Remembers the scroll position for the next time that the window opens.
    void Remember();
    // From now on, rebuilds the list whenever `source` changes. `source` is a list of the game or an observable value.
    template <class TSource>
    void Follow(TSource& source) {
        const Action<> changed = Bind<&WindowListBase::Changed>(this);
        if constexpr (requires { source.AddOnChanged(changed); }) {
            source.RemoveOnChanged(changed);
            source.AddOnChanged(changed);
        } else {
            source.Unlisten(changed);
            source.Listen(changed, false);
        }
    }
    // Whether the last rebuild restored the scroll position that was remembered for the current filters.
    bool HasFoundItsPlace() const { return hasFoundItsPlace_; }

    void ShowRows(); // updates the toggles after a change of their number or names
    void OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t chosen) final;

protected:
    WindowListBase();
    ~WindowListBase() override;

    void Attach(IUIContext& ui, CardList& list, const FilterRows& rows);
    IUIContext& UI() const { return *ui_; }
    CardList* List() const { return list_; }
    bool Waits() const { return waits_; } // for a rebuild in the next frame
    void MakeNow();
    void Fill(std::vector<ScrollModelBase::Ptr> models, const std::shared_ptr<const IString>& nothingHere,
              const ScrollInfo& place);
    void BeginNear(int card); // scrolls the card to the middle, but cuts no card at the start
    virtual void Make() = 0;
    virtual void RememberPlace(ScrollInfo place) = 0;
    virtual void Choose(size_t row, uint32_t toggles) = 0;
    virtual bool ShowRow(size_t row, UIDisjunctiveFilterV2& widget) = 0; // false: there is no such row

private:
    IUIContext* ui_ = nullptr;
    platform::Ref<CardList> list_;
    FilterRows rows_;
    ScrollInfo last_; // scroll position before the last rebuild
    bool waits_ = false, wasMade_ = false, hasFoundItsPlace_ = false;
};

template <class TItem>
class WindowList final : public WindowListBase {
public:
    using ItemPtr = std::shared_ptr<TItem>;
    using Settings = WindowListSettings<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    // Builds the list at once. Call ShowCards, ShowCardsOf or ShowPairs of `list` first. Later calls keep the scroll
    // position.
    void Show(IUIContext& ui, CardList& list, const FilterRows& rows, Settings settings) {
        settings_ = std::move(settings);
        Attach(ui, list, rows);
        MakeNow();
    }

    const ItemPtr& Selected() const { return selected_; } // may be null
    void Select(const ItemPtr& item) {
        selected_ = item;
        for (const auto& [shown, model] : shown_) {
            const bool selects = IsSame(shown, item);
            if (selects != model->IsSelected()) selects ? model->OnSelected() : model->OnUnselected();
        }
    }

    // Scrolls the item to the middle if possible.
    void BringIntoView(const ItemPtr& item) {
        wanted_ = item;
        if (!Waits()) ScrollToWanted();
    }
    // Scrolls to the item with the highest level among those that the player can have already, unless the list has
    // restored its scroll position or has cards in front.
    void BeginAtTheNewest() {
        if (HasFoundItsPlace() || inFront_ > 0) return; // the cards in front are more important
        ItemPtr newest;
        for (const auto& [item, model] : shown_)
            if (!item->IsLevelLocked() && (!newest || item->GameLevelRequired() >= newest->GameLevelRequired()))
                newest = item;
        if (const auto found = Find(newest); found != shown_.end()) BeginNear(CardOf(found));
    }
    // Keeps the item's card in its place on the screen at the next rebuild, even if the order changes.
    void KeepInPlace(const ItemPtr& item) { kept_ = item; }

    const std::vector<ItemPtr>& Items() const { return items_; } // all of them, as of the last rebuild
    std::vector<ItemPtr> Shown() const {                         // those that pass the filters, in order
        std::vector<ItemPtr> items;
        for (const auto& each : shown_) items.push_back(each.first);
        return items;
    }
    // Whether a toggle with this filter is on.
    bool IsFilterSet(const FilterPtr& filter) const {
        return std::ranges::any_of(settings_.Memory->Rows.CurrentSubFilters(),
                                   [&filter](const FilterPtr& row) { return row && row->Contains(filter.get()); });
    }
    // Whether any toggle of a row is on.
    bool IsChosen(size_t row) const { return settings_.Memory->Rows.CurrentBitmasks().at(row) != 0; }
    // Switches the toggles of a row as if the player had tapped them; bit i stands for toggle i.
    void SetFilter(size_t row, uint32_t toggles) {
        if (settings_.Memory->Rows.CurrentBitmasks().at(row) == toggles) return;
        Changed();
        Choose(row, toggles);
        ShowRows();
    }

private:
    static bool IsSame(const ItemPtr& one, const ItemPtr& other) {
        return one && other && one->ConsiderSameUnderlyingModel(other.get());
    }
    auto Find(const ItemPtr& item) const {
        return std::ranges::find_if(shown_, [&item](const auto& each) { return IsSame(each.first, item); });
    }

    void Make() override {
        ListMemory<TItem>& memory = *settings_.Memory;
        items_ = settings_.Items();
        memory.Rows.UpdateMatches([this](const FilterPtr& filter) { return FilterGetCount(items_, filter.get()); });
        filter_ = memory.Rows.RecomputeFilter();
        if (settings_.Narrow) filter_ = settings_.Narrow(filter_);
        if (!filter_) filter_ = SimpleFilterAll<TItem>::Instance();
        std::vector<ItemPtr> in = FilterGetItems(items_, filter_.get());
        if (settings_.Order) memory.Order = settings_.Order();
        MultiStageSortingTypeExtensions::CreateSorter(memory.Order, UI()).Apply(in);
        if (settings_.Leads) std::stable_partition(in.begin(), in.end(), settings_.Leads);

        shown_.clear();
        std::vector<ScrollModelBase::Ptr> models;
        if (settings_.CardsInFront && !in.empty()) models = settings_.CardsInFront();
        inFront_ = models.size();
        for (const ItemPtr& item : in) {
            const std::shared_ptr<ItemModelBase> model = settings_.Card(item);
            if (!model) continue;
            if (IsSame(item, selected_)) model->OnSelected();
            if (!settings_.InPairs || shown_.size() % 2 == 0)
                models.push_back(model);
            else
                models.back() = std::make_shared<PairModel>(shown_.back().second, model);
            shown_.push_back({item, model});
        }
        if (settings_.InPairs && shown_.size() % 2 == 1)
            models.back() = std::make_shared<PairModel>(shown_.back().second, nullptr);
        if (settings_.CardsBehind)
            for (const ScrollModelBase::Ptr& model : settings_.CardsBehind()) models.push_back(model);
        const auto nothingHere =
            models.empty() && settings_.NothingHere ? settings_.NothingHere(!items_.empty()) : nullptr;

        ScrollInfo place = memory.PlaceUnder(filter_);
        if (const auto kept = Find(std::exchange(kept_, nullptr)); kept != shown_.end())
            place = place.DuplicateForModelOnly(*kept->second);
        Fill(std::move(models), nothingHere, place);
        ScrollToWanted();
        const Action<> onMade = settings_.OnMade;
        onMade();
    }
    void ScrollToWanted() {
        if (const auto wanted = Find(std::exchange(wanted_, nullptr)); wanted != shown_.end())
            List()->ScrollTo(CardOf(wanted), 0.5f, 0.5f);
    }
    template <class TPlace>
    int CardOf(TPlace item) const {
        return static_cast<int>(inFront_) + static_cast<int>(item - shown_.begin()) / (settings_.InPairs ? 2 : 1);
    }
    void RememberPlace(ScrollInfo place) override { settings_.Memory->Remember(filter_, std::move(place)); }
    void Choose(size_t row, uint32_t toggles) override {
        settings_.Memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(row, toggles, true);
    }
    bool ShowRow(size_t row, UIDisjunctiveFilterV2& widget) override {
        if (row >= settings_.Memory->Rows.NumberOfConjunctions()) return false;
        widget.Reconfigure(settings_.Memory->Rows.GetDisjunction(row), this);
        return true;
    }

    Settings settings_;
    std::vector<ItemPtr> items_;
    FilterPtr filter_; // null before the first rebuild
    std::vector<std::pair<ItemPtr, std::shared_ptr<ItemModelBase>>> shown_;
    size_t inFront_ = 0; // cards before the items
    ItemPtr selected_, wanted_, kept_;
};

} // namespace kt7
