/*
 * Declares two windows that show cards in a list: missions under tabs, and achievements. In both,
 * Configure fills the WindowList and OnClosing has it remember its state for the next opening.
 * Describe pairs the public references with the names under which the content supplies them, so a
 * new reference needs an entry there.
 */
#pragma once

#include "core/observables/IObservableObject.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/missions/MissionRecords.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ItemCount;
struct IHintsHintsData;
class MissionDiscoveriesItemEncapsulation;
class MissionEncapsulation;
class Missions;
class ModalWindowFullscreenCommonUIV2;
class TabRow;

class ModalWindowMissionsUI final : public ModalWindowUI<MissionsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterCollectionItems, UIFilterDiscoveryItems; // each on its own tab
    // The type is qualified because the field has the same name and hides the class.
    platform::Ref<kt7::ItemCount> ItemCount; // how many kinds are bred or found

    static void Describe(platform::Fields<ModalWindowMissionsUI>& fields);

protected:
    void Configure() override;
    void OnTopmostAgain() override { list_.Changed(); } // a skill may have been learnt meanwhile
    void OnClosing() override;
    void OnCloseOnly() override;

private:
    using Item = MissionEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;
    using FilterPtr = IFilter<Item>::Ptr;

    // Qualified for the same reason: inside this class, Missions means the method.
    kt7::Missions& Missions() const;
    std::shared_ptr<Memory> MakeMemory();
    void ChooseTab(Memory& memory);
    // Derived from the filters of list_, so it is meaningful only after list_.Show.
    ModalWindowMissionsUITabs Tab() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    std::shared_ptr<OperationWithMethodAndPermission<>>
    WayInto(const std::shared_ptr<MissionDiscoveriesItemEncapsulation>& toFind);
    FilterPtr Narrow(const FilterPtr& chosen);
    MultiStageSortingTypes Order();
    IHintsHintsData NextHint();
    void OnMade();
    void EndHighlights();

    // Holds the missions of all tabs; the filters decide which are seen.
    WindowList<Item> list_;
    // The number for the badge on the daily tab. It is kept here so that the polling lasts as long
    // as the window.
    std::shared_ptr<IObservableObject<int>> claimable_;
};

class ModalWindowMissionsAchievementsUI final : public ModalWindowUI<AchievementsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterClaimable;
    platform::Ref<ButtonReplacementV2> ButtonServer; // opens the platform's achievements page

    static void Describe(platform::Fields<ModalWindowMissionsAchievementsUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    void OnServer();

    WindowList<MissionEncapsulation> list_;
};

} // namespace kt7
