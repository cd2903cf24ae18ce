#pragma once

#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/menu/MenuRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

class ExtendedImageAndTextV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ModalWindowFullscreenCommonUIV2;

class BackupCardModel final : public ItemModelBase {
public:
    BackupCardModel(std::shared_ptr<TypedGamePersistedEncapsulation> backup, Operation play, Operation transfer,
                    Operation remove)
        : ItemModelBase({}),
          Backup(std::move(backup)),
          Play(std::move(play)),
          Transfer(std::move(transfer)),
          Delete(std::move(remove)) {}
    ~BackupCardModel() override;

    const std::shared_ptr<TypedGamePersistedEncapsulation> Backup;
    const Operation Play, Transfer, Delete; // each may be none; this device keeps its own games

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override;
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

// A saved game: when it was played, and how far it is. One that can't be read can only be sent to support.
class BackupCardUI final : public ItemCardOf<BackupCardModel> {
public:
    platform::Ref<platform::SceneObject> Facts; // of one that can be read
    platform::Ref<TextReplacementV2> TextLevel;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndText_Coins, ExtendedImageAndText_Diamonds;
    platform::Ref<ExtendedImageAndTextV2> ExtendedImageAndText_Aquariums;
    platform::Ref<ButtonReplacementV2> ButtonPlay, ButtonTransferCorrupted, ButtonDelete;
    static void Describe(platform::Fields<BackupCardUI>& fields);

protected:
    void ShowModel(BackupCardModel& model) override;
};

// Saved games that can be brought back, of this device or of the cloud.
class ModalWindowBackupListUI final : public ModalWindowUI<BackupsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    static void Describe(platform::Fields<ModalWindowBackupListUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using Item = TypedGamePersistedEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::vector<ItemPtr> Items() const { return backups_; }
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& backup);

    WindowList<Item> list_;
    std::vector<ItemPtr> backups_;
};

} // namespace kt7
