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
//     creatures_.Changed();                                                                      // whenever items did
//     creatures_.Remember();                                                                     // in OnClosing()
namespace kt7 {

// A toggle above a list, and a row of them.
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

// What a list finds again while the game is played: the choice of its filters, its order, and where it stood under each
// choice.
template <class TItem>
class ListMemory final : public IWindowSessionData {
public:
    using Filters = ConjunctiveFilterOfDisjunctionsWithVisualInfo<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    ListMemory(const IUIContext& ui, const std::vector<ListFilterRow<TItem>>& rows, MultiStageSortingTypes order)
        : Rows(ToggleRowsOf(ui, rows), RulesOf(rows)), Order(order) {}

    // That of a window with one list. `make` makes it at the first opening in this game.
    static std::shared_ptr<ListMemory> Of(const IUIContext& ui, ModalWindowTypes window,
                                          const std::function<std::shared_ptr<ListMemory>()>& make) {
        WindowsData& all = ui.SessionManager()->WindowData();
        auto memory = all.Get<ListMemory>(window);
        if (!memory) all.Remember(window, memory = make());
        return memory;
    }

    Filters Rows;
    MultiStageSortingTypes Order;

    // For a window that opens: what was chosen in this row is forgotten if it would hide all of these.
    void DropIfAllAreHidden(size_t row, const std::vector<std::shared_ptr<TItem>>& items) {
        const FilterPtr filter = Rows.RecomputeFilter();
        if (!items.empty() && filter && FilterGetCount(items, filter.get()) == 0)
            Rows.SetCurrentFilterBitmaskAndReturnIfChanged(row, 0, true);
    }

    ScrollInfo PlaceUnder(const FilterPtr& filter) const {
        const auto found = Find(filter);
        return found == places_.end() ? ScrollInfo() : found->second;
    }
    // For a list whose toggles begin anew, but not its places.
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

// What a list asks the view. Functions that are asked again answer what holds at that moment.
template <class TItem>
struct WindowListSettings {
    using ItemPtr = std::shared_ptr<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    std::shared_ptr<ListMemory<TItem>> Memory;
    Func<std::vector<ItemPtr>> Items;                   // all, in any order
    Func<std::shared_ptr<ItemModelBase>, ItemPtr> Card; // what an item's card shows; none: it has no card
    Func<std::vector<ScrollModelBase::Ptr>> CardsInFront = {}, CardsBehind = {}; // that are no items
    bool InPairs = false;                    // two items a card; see CardList::ShowPairs
    Func<FilterPtr, FilterPtr> Narrow = {};  // bends what the toggles let in
    Func<MultiStageSortingTypes> Order = {}; // none: that of the memory
    Func<bool, ItemPtr> Leads = {};          // whatever the order, these come first
    // In place of cards. `isFiltered`: there are items, but none that the filters let in. None: "No matching items".
    Func<std::shared_ptr<const IString>, bool> NothingHere = {};
    Action<> OnMade = {}; // after each time: to tell amounts, or to choose a place
};

// What lists have in common, whatever their items.
class WindowListBase : public CallbackTarget, public IUIFilterEncapsulationCallbacks {
public:
    using FilterRows = std::vector<platform::Ref<UIDisjunctiveFilterV2>>;

    WindowListBase(const WindowListBase&) = delete;

    // Its items, or what they show, may have changed: it is made anew in the next frame, once, and keeps its place.
    void Changed();
    // Keeps the place for the next opening.
    void Remember();
    // From then on it is made anew when these change: a list of the game, or a value that can be watched.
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
    // Whether it stands where it was left under the same filters. If not, the window may choose a place.
    bool HasFoundItsPlace() const { return hasFoundItsPlace_; }

    void ShowRows(); // after a change of what can be chosen there
    void OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t chosen) final;

protected:
    WindowListBase();
    ~WindowListBase() override;

    void Attach(IUIContext& ui, CardList& list, const FilterRows& rows);
    IUIContext& UI() const { return *ui_; }
    CardList* List() const { return list_; }
    bool Waits() const { return waits_; } // to be made anew
    void MakeNow();
    void Fill(std::vector<ScrollModelBase::Ptr> models, const std::shared_ptr<const IString>& nothingHere,
              const ScrollInfo& place);
    void BeginNear(int card); // in the middle, but so that the first one isn't cut
    virtual void Make() = 0;
    virtual void RememberPlace(ScrollInfo place) = 0;
    virtual void Choose(size_t row, uint32_t toggles) = 0;
    virtual bool ShowRow(size_t row, UIDisjunctiveFilterV2& widget) = 0; // false: there is no such row

private:
    IUIContext* ui_ = nullptr;
    platform::Ref<CardList> list_;
    FilterRows rows_;
    ScrollInfo last_; // its place before it is made anew
    bool waits_ = false, wasMade_ = false, hasFoundItsPlace_ = false;
};

template <class TItem>
class WindowList final : public WindowListBase {
public:
    using ItemPtr = std::shared_ptr<TItem>;
    using Settings = WindowListSettings<TItem>;
    using FilterPtr = typename IFilter<TItem>::Ptr;

    // Makes the list at once. It has been told its cards by then (CardList::ShowCards). Called again it keeps its
    // place.
    void Show(IUIContext& ui, CardList& list, const FilterRows& rows, Settings settings) {
        settings_ = std::move(settings);
        Attach(ui, list, rows);
        MakeNow();
    }

    const ItemPtr& Selected() const { return selected_; } // may be none
    void Select(const ItemPtr& item) {
        selected_ = item;
        for (const auto& [shown, model] : shown_) {
            const bool selects = IsSame(shown, item);
            if (selects != model->IsSelected()) selects ? model->OnSelected() : model->OnUnselected();
        }
    }

    // In the middle, as far as there is room. What the filters keep out stays out.
    void BringIntoView(const ItemPtr& item) {
        wanted_ = item;
        if (!Waits()) ScrollToWanted();
    }
    // The first time under these filters: by the newest kind that he can have; right of it stands what comes next.
    void BeginAtTheNewest() {
        if (HasFoundItsPlace() || inFront_ > 0) return; // those are more important
        ItemPtr newest;
        for (const auto& [item, model] : shown_)
            if (!item->IsLevelLocked() && (!newest || item->GameLevelRequired() >= newest->GameLevelRequired()))
                newest = item;
        if (const auto found = Find(newest); found != shown_.end()) BeginNear(CardOf(found));
    }
    // Its card will stay where it is, even if it changes places with others.
    void KeepInPlace(const ItemPtr& item) { kept_ = item; }

    const std::vector<ItemPtr>& Items() const { return items_; } // all, as they were when it was made last
    std::vector<ItemPtr> Shown() const {                         // what the filters let in, in order
        std::vector<ItemPtr> items;
        for (const auto& each : shown_) items.push_back(each.first);
        return items;
    }
    // Whether the toggles ask for that, maybe beside others.
    bool IsFilterSet(const FilterPtr& filter) const {
        return std::ranges::any_of(settings_.Memory->Rows.CurrentSubFilters(),
                                   [&filter](const FilterPtr& row) { return row && row->Contains(filter.get()); });
    }
    // Whether any toggle of a row is on.
    bool IsChosen(size_t row) const { return settings_.Memory->Rows.CurrentBitmasks().at(row) != 0; }
    // As if the player had chosen these toggles of a row; bit i stands for toggle i.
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
        if (settings_.CardsInFront) models = settings_.CardsInFront();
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
    FilterPtr filter_; // none before the list was made
    std::vector<std::pair<ItemPtr, std::shared_ptr<ItemModelBase>>> shown_;
    size_t inFront_ = 0; // cards before the items
    ItemPtr selected_, wanted_, kept_;
};

} // namespace kt7
