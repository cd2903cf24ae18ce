#include "ui/windows/menu/MenuRecords.h"

#include "game/core/GameBase.h"
#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent SettingsWindow::Plain(const IUIContext& ui) const { return PlainGame::Settings(*Game, Tab, ui); }
PlainContent BackupsWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .NothingHere = texts.ErrorNoData()};
    for (const auto& backup : TypedGamePersistedEncapsulation::Create(Backups)) {
        const bool isCorrupted = backup->IsCorrupted();
        Entry card{.Name = backup->GetName(ui), .Icon = isCorrupted ? IconTypesV2::Warning : IconTypesV2::Backup};
        card.Details = isCorrupted ? texts.BackupCorrupted() : AsDirectString(backup->GetDateLastPlayed(ui));
        card.Operation = Button{isCorrupted ? texts.Send() : texts.RestoreBackup(),
                                Stay([&ui, backup, isCorrupted, game = Game, network = IsNetwork] {
                                    if (isCorrupted)
                                        backup->TransferInvalidGameWithUIIntegration(ui, *game);
                                    else
                                        backup->TakeOverBackupWithUIIntegration(ui, *game, network);
                                })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

} // namespace kt7
