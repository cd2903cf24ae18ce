/*
 * Shows saved games as cards with buttons to restore, transfer or delete them. Configure wraps the
 * given backups once in backups_, from which the list takes its items. CardOf decides what can be
 * done with a backup and stores this in a BackupCardModel as operations, where null means that it
 * is not offered. BackupCardUI then draws the model and hides the button of each null operation. A
 * finished deletion removes the entry from backups_ and tells the list to update.
 */
#include "ui/windows/menu/ModalWindowBackupListUI.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <fmt/core.h>

namespace kt7 {

BackupCardModel::~BackupCardModel() = default;

std::shared_ptr<I2DThumbnailInfo> BackupCardModel::Picture(const IUIContext& ui) {
    // Corruption comes first. After that, the Delete operation serves as the sign of a cloud
    // backup, because CardOf sets it only if IsNetwork is true.
    return InternalTwoDThumbnailInfoImpl::WithIconTypeV2(Backup->IsCorrupted() ? IconTypesV2::Warning
                                                         : Delete              ? IconTypesV2::Backup
                                                                               : IconTypesV2::Storage,
                                                         ui);
}
bool BackupCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    // The cast gives null both for a null pointer and for a model of another kind, and then the
    // answer is false. Otherwise the backups decide; the operations play no part.
    const auto* const same = dynamic_cast<const BackupCardModel*>(other);
    return same && Backup->ConsiderSameUnderlyingModel(same->Backup.get());
}
ScrollModelBase::Ptr BackupCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    // The copy shares the backup, which is all that the comparison above needs. It leaves out the
    // operations, so it does not keep their callbacks alive. It can't stand in for the real model
    // on a card, since all its buttons would be hidden.
    return std::make_shared<BackupCardModel>(Backup, nullptr, nullptr, nullptr);
}

void BackupCardUI::Describe(platform::Fields<BackupCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Facts", &BackupCardUI::Facts);
    fields("TextLevel", &BackupCardUI::TextLevel);
    fields("ExtendedImageAndText_Coins", &BackupCardUI::ExtendedImageAndText_Coins);
    fields("ExtendedImageAndText_Diamonds", &BackupCardUI::ExtendedImageAndText_Diamonds);
    fields("ExtendedImageAndText_Aquariums", &BackupCardUI::ExtendedImageAndText_Aquariums);
    fields("ButtonPlay", &BackupCardUI::ButtonPlay);
    fields("ButtonTransferCorrupted", &BackupCardUI::ButtonTransferCorrupted);
    fields("ButtonDelete", &BackupCardUI::ButtonDelete);
}

void BackupCardUI::ShowModel(BackupCardModel& model) {
    const IUIContext& ui = *UIContext();
    ILidManager& texts = *ui.LidManager();
    TypedGamePersistedEncapsulation& backup = *model.Backup;
    const bool isCorrupted = backup.IsCorrupted();
    TextName->Reconfigure(backup.GetName(ui));
    // TextDetails may be missing from the card. The other version is tested before corruption
    // because a backup can be both, and the version is then the message to show.
    if (TextDetails)
        TextDetails->Reconfigure(backup.IsOfOtherVersion()
                                     ? ui.Phrases()->GetLocalizedString("general.cloudbackups.otherversion")
                                 : isCorrupted ? texts.BackupCorrupted()
                                               : AsDirectString(backup.GetDateLastPlayed(ui)));
    Facts->SetActive(!isCorrupted);
    // The level, the money and the aquariums are not read from a corrupted backup. Their widgets
    // keep their old contents, which Facts hides.
    if (!isCorrupted) {
        TextLevel->Reconfigure(AsDirectString(fmt::format("{}", backup.GetLevel())));
        ExtendedImageAndText_Coins->Reconfigure(SimpleMonetaryValueStructBased(Currencies::Coin, backup.Coins()));
        ExtendedImageAndText_Diamonds->Reconfigure(
            SimpleMonetaryValueStructBased(Currencies::Diamond, backup.Diamonds()));
        ExtendedImageAndText_Aquariums->Reconfigure(IconTypesV2::Aquarium, backup.GetAquariumCount(ui));
    }
    const auto show = [&ui](ButtonReplacementV2& button, IconTypesV2 icon, std::shared_ptr<const IString> label,
                            const BackupCardModel::Operation& operation) {
        // The button is switched on as well as off, so a card that showed a model without this
        // operation gets its button back with the next model that has it.
        button.Owner().SetActive(operation != nullptr);
        if (operation)
            button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, std::move(label),
                                                            operation->AsButtonEncapsulationV2Callbacks(ui)));
    };
    show(*ButtonPlay, IconTypesV2::Restore, texts.RestoreBackup(), model.Play);
    show(*ButtonTransferCorrupted, IconTypesV2::Settings, texts.TransferCorruptedGame(), model.Transfer);
    show(*ButtonDelete, IconTypesV2::Delete, nullptr, model.Delete);
}

void ModalWindowBackupListUI::Describe(platform::Fields<ModalWindowBackupListUI>& fields) {
    fields("Commons", &ModalWindowBackupListUI::Commons);
    fields("List", &ModalWindowBackupListUI::List);
}

void ModalWindowBackupListUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    // While backups_ has entries it is kept as it is, so running Configure again neither brings
    // back a deleted backup from Given() nor replaces the wrapper objects that the cards hold.
    if (backups_.empty()) backups_ = Item::Create(Given().Backups);
    List->ShowCards<BackupCardUI>();
    using Memory = ListMemory<Item>;
    const auto memory = Memory::Of(ui, WindowType(), [&ui] {
        return std::make_shared<Memory>(ui, std::vector<ListFilterRow<Item>>(), MultiStageSortingTypes::DefaultA);
    });
    list_.Show(ui, *List, {},
               {.Memory = memory,
                .Items = Bind<&ModalWindowBackupListUI::Items>(this),
                .Card = Bind<&ModalWindowBackupListUI::CardOf>(this),
                .NothingHere = Fn(this, [this](bool) { return Texts().ErrorNoData(); })});
}

// Only games in the cloud can be deleted.
std::shared_ptr<ItemModelBase> ModalWindowBackupListUI::CardOf(const ItemPtr& backup) {
    using Operation = OperationWithMethodAndPermission<>;
    // The permission is a fixed value, copied when the card is made. An operation that is not
    // permitted still exists, so its button stays visible; only a null operation hides it.
    const auto operation = [this](auto run, bool can = true) {
        return std::make_shared<Operation>(WhileOpen(run), Fn([can] { return can; }));
    };
    const auto remove = [this, backup] {
        const Action<> onDeleted = Fn(this, [this, backup] {
            // This runs only when the deletion reports back, so the card stays in the list until
            // then. The entry has to be erased before Changed(), because Items() returns a copy of
            // backups_.
            std::erase(backups_, backup);
            list_.Changed();
        });
        backup->DeleteFromNetworkWithUIIntegration(*UIContext(), *Given().Game, onDeleted);
    };
    const auto play = [this, backup] {
        backup->TakeOverBackupWithUIIntegration(*UIContext(), *Given().Game, Given().IsNetwork);
    };
    const auto transfer = [this, backup] { backup->TransferInvalidGameWithUIIntegration(*UIContext(), *Given().Game); };
    // A sound backup can be restored. A corrupted one of this version can be transferred instead.
    // A corrupted one of another version gets neither button, just the text about its version.
    const bool isCorrupted = backup->IsCorrupted(), isDamaged = isCorrupted && !backup->IsOfOtherVersion();
    // Without a backend the transfer button of a damaged backup is still shown, but its operation
    // is not permitted.
    return std::make_shared<BackupCardModel>(backup, isCorrupted ? nullptr : operation(play),
                                             isDamaged ? operation(transfer, UIContext()->UIManager()->HasBackend())
                                                       : nullptr,
                                             Given().IsNetwork ? operation(remove) : nullptr);
}

} // namespace kt7
