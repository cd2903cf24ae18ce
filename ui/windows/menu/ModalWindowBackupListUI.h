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
    const Operation Play, Transfer, Delete; // null if not possible; a game on this device can't be deleted

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override;
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

// The card of a saved game: when it was played, and its progress.
class BackupCardUI final : public ItemCardOf<BackupCardModel> {
public:
    platform::Ref<platform::SceneObject> Facts; // hidden if the game is corrupted
    platform::Ref<TextReplacementV2> TextLevel;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndText_Coins, ExtendedImageAndText_Diamonds;
    platform::Ref<ExtendedImageAndTextV2> ExtendedImageAndText_Aquariums;
    platform::Ref<ButtonReplacementV2> ButtonPlay, ButtonTransferCorrupted, ButtonDelete;
    static void Describe(platform::Fields<BackupCardUI>& fields);

protected:
    void ShowModel(BackupCardModel& model) override;
};

// Lists the saved games of this device or of the cloud, so that the player can restore one.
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
