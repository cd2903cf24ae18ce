#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class EditNurseryOrAquariumEncapsulation;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
class TextReplacementV2;
class ToggleEncapsulationV2CallbacksSimple;
class ToggleReplacementV2;
enum class ILogicSkillTypes : int32_t;

// Lists all tanks: the player's own ones, those of the gallery, and nurseries.
class ModalWindowDetailedAquariumListUI final : public ModalWindowUI<AquariumListWindow> {
public:
    ~ModalWindowDetailedAquariumListUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<ToggleReplacementV2> ToggleAutomateWaterChange, ToggleAutomateFeeding; // the texts below name them
    platform::Ref<TextReplacementV2> TextAutomateWaterChange, TextAutomateFeeding;
    platform::Ref<platform::SceneObject> Care;     // contains these toggles; hidden while the tutorial needs the place
    platform::Ref<ToggleReplacementV2> ToggleEdit; // gives each card buttons to move and sell its tank
    platform::Ref<kt7::ItemCount> ItemCount;

    static void Describe(platform::Fields<ModalWindowDetailedAquariumListUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void OnTopmostAgain() override { list_.Changed(); } // tanks may have changed, or there may be room for more
    void OnCloseOnly() override;

private:
    using Item = EditNurseryOrAquariumEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;

    std::shared_ptr<Memory> MakeMemory();
    void ChooseTab(Memory& memory);
    bool Shows(size_t tab) const;
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    Operation MoreRoom(ILogicSkillTypes skill);
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();
    void ShowToggles(), ShowCare();
    void Move(const ItemPtr& item, bool left);
    void Sell(const ItemPtr& item);
    void OnBought(const ItemPtr& item);

    WindowList<Item> list_;
    std::shared_ptr<ToggleEncapsulationV2CallbacksSimple> edits_;
};

} // namespace kt7
