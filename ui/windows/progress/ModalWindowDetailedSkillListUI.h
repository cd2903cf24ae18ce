#pragma once

#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/progress/ProgressRecords.h"

namespace kt7 {

class CardOfferUI;
class ModalWindowFullscreenCommonUIV2;
class SkillLevelStarsV2UI;
class TabRow;
class TemplateV2Inflater;
class UIFunds;

class SkillCardModel final : public ItemModel<ISkillEncapsulation> {
public:
    SkillCardModel(std::shared_ptr<ISkillEncapsulation> skill, std::shared_ptr<GameBase> game, Action<> learn)
        : ItemModel(std::move(skill)), Game(std::move(game)), Learn(std::move(learn)) {}
    ~SkillCardModel() override;

    const std::shared_ptr<GameBase> Game;
    const Action<> Learn;
};

// Shows what the next level of a skill brings and what it costs; after the last level, a tick.
class SkillCardUI final : public ItemCardUI {
public:
    using Model = SkillCardModel;
    ~SkillCardUI() override;

    platform::Ref<SkillLevelStarsV2UI> Stars;
    platform::Ref<CardOfferUI> Offer;
    platform::Ref<platform::SceneObject> ObjectDone;
    platform::Ref<TemplateV2Inflater> TemplateInflater; // bubbles in the background, chosen by the index in the list

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<SkillCardUI>& fields);
};

// Lists the skills, with a tab for each group.
class ModalWindowDetailedSkillListUI final : public ModalWindowUI<SkillsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSkillState;
    platform::Ref<UIFunds> FundsSkillPoints;

    static void Describe(platform::Fields<ModalWindowDetailedSkillListUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using Item = ISkillEncapsulation;
    using Memory = ListMemory<Item>;

    std::shared_ptr<Memory> MakeMemory();
    void BeginWhereSomethingCanBeLearnt(Memory& memory);
    void CountLearnable(); // shows the number on each tab
    std::shared_ptr<ItemModelBase> CardOf(const std::shared_ptr<Item>& item);

    WindowList<Item> list_;
};

} // namespace kt7
