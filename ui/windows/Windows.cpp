/*
 * Picks a window's title by its type, and passes a record to the window on top, which is the last
 * step of ShowByClosingAllAbove.
 */
#include "ui/windows/Windows.h"

#include "contracts/texts/ILidManager.h"

namespace kt7 {

std::shared_ptr<const IString> Windows::TitleOf(const IUIContext& uiContext, ModalWindowTypes type) {
    ILidManager& texts = *uiContext.LidManager();
    switch (type) { // titles that GetHeader lacks or leaves empty
    case ModalWindowTypes::MainMenu: return texts.Game();
    case ModalWindowTypes::PauseStandard:
    case ModalWindowTypes::PauseMission: return texts.Pause();
    case ModalWindowTypes::HabitatControls: return texts.HeaderHabitatControls();
    case ModalWindowTypes::MiniGameControls: return texts.Controls();
    case ModalWindowTypes::Exchange: return texts.Exchange();
    case ModalWindowTypes::BubblesBank: return texts.PiggyBank();
    case ModalWindowTypes::LevelUp: return texts.LevelUp();
    case ModalWindowTypes::DailyReward: return texts.DailyReward();
    case ModalWindowTypes::OfflineEarnings: return texts.OfflineEarnings();
    case ModalWindowTypes::Welcome: return texts.WelcomeBack();
    case ModalWindowTypes::ShopSimple: return texts.SimpleShopWindowHeader();
    case ModalWindowTypes::ShopPaidOut: return texts.ShopPaidOutWindowHeader();
    // A type without a case above gets whatever GetHeader returns, so a new type needs a case only
    // if that gives no title.
    default: return ModalWindowTypeExtensions::GetHeader(type, uiContext);
    }
}

// The record goes to whichever window is on top, and nothing here checks that the types match. So
// the caller must first close all above the window it means.
void Windows::GiveToTopmost(std::any record) {
    IModalWindowManager* const stack = uiContext_.ModalWindowManager();
    // Without a manager, or if the topmost window isn't a ModalWindow, this is null and the record
    // is dropped.
    auto* const window = stack ? dynamic_cast<ModalWindow*>(stack->Topmost()) : nullptr;
    if (window) window->Give(std::move(record));
}

} // namespace kt7
