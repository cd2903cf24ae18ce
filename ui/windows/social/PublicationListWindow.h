#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/social/SocialRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

class EditNurseryOrAquariumEncapsulation;
class ModalWindowFullscreenCommonUIV2;

// The content of an aquarium's card, with a button to publish it.
class PublicationCardModel final : public ItemModelBase {
public:
    using Item = std::shared_ptr<EditAquariumEncapsulation>;
    PublicationCardModel(Item tank, Operation details, Operation publish);
    ~PublicationCardModel() override;

    const Item Tank;
    const Operation Publish;
    double NextLook = 0; // when to refresh the card, in seconds since the program's start

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override;
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class PublicationCardUI final : public ItemCardOf<PublicationCardModel> {
public:
    ~PublicationCardUI() override;

    platform::Ref<TextReplacementV2> TextCode;
    platform::Ref<ButtonReplacementV2> ButtonPublish, ButtonDetails;

    void OnFrame() override;
    static void Describe(platform::Fields<PublicationCardUI>& fields);

protected:
    void ShowModel(PublicationCardModel& model) override;

private:
    void ShowState();

    std::shared_ptr<PublicationCardModel> model_;
};

// Lists the player's aquariums, with buttons to publish them. Empty without a server.
class ModalWindowPublishAquariumsUI final : public ModalWindowUI<PublishWindow> {
public:
    ~ModalWindowPublishAquariumsUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater;

    static void Describe(platform::Fields<ModalWindowPublishAquariumsUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return hasBackend_; }
    void OnClosing() override;

private:
    using Item = EditNurseryOrAquariumEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::vector<ItemPtr> Items();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    Text NothingHere(bool isFiltered);
    void ShowWaters(); // hides the filter if it is unused and all tanks have the same water

    WindowList<Item> list_;
    bool hasBackend_ = false; // whether there is a server; without one, nothing can be published
};

} // namespace kt7
