/*
 * Opens the windows for new tanks, nurseries and habitats, for copies, saved games and the bubble
 * bank. Nearly all of them need just a career at level 1 and one call to the UI, with nothing
 * bought or confirmed, so they can follow each other in one career. Only the full bubble bank has
 * to change the game and wait before its window can open.
 */
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

void CopiedAquarium() {
    const auto coins = [](int amount) { return SimpleMonetaryValueStructBased(Currencies::Coin, amount); };
    const auto diamonds = [](int amount) { return SimpleMonetaryValueStructBased(Currencies::Diamond, amount); };
    // The amounts are made up and no tank is copied. The window has to add them: 900 + 1340 = 2240
    // coins and 0 + 12 = 12 diamonds.
    ShownWindows::Begin().UI().ShowCloneAquariumMessage(coins(900), diamonds(0), coins(1340), diamonds(12), {});
}

void NewAquarium() { ShownWindows::Begin().UI().ShowAddAquarium({}); }
void NewAquariumInGerman() { ShownWindows::Begin(SupportedLanguages::German).UI().ShowAddAquarium({}); }
void NewNursery() { ShownWindows::Begin().UI().ShowAddNursery({}, {}); }
void NewHabitat() { ShownWindows::Begin().UI().ShowAddDeepHabitat({}); }
void SavedGames() { ShownWindows::Begin().UI().ShowBrowseBackups(); }
void BubbleBank() { ShownWindows::Begin().UI().ShowBubblesBankIfNotOpen(); }
void FullBubbleBank() {
    const ShownWindows shown = ShownWindows::Begin();
    GameReal& game = shown.Game();
    // The limit is read from the game, so the bank is exactly filled even if the limits change.
    // The full bank would remain for later scenes, hence no shared start.
    game.Payout({Currencies::Bubbles, game.BubblesBank().MaxBubblesCurrentLevel()}, true, true);
    shown.Career().Play(1, 20);
    // Clears away whatever opened by itself during the payout. Closing only begins here and needs
    // the half second of play below; otherwise a bank that is still open could keep the last call
    // from opening it anew.
    shown.UIContext().ModalWindowManager()->CloseAllModalWindows();
    shown.Career().Play(0.5, 20);
    shown.UI().ShowBubblesBankIfNotOpen();
}

} // namespace

std::span<const TestScene> TankWindowScenes() {
    static constexpr TestScene scenes[] = {
        {"NewAquarium", "a tank in its true shape with its measures; who fits in; the price", NewAquarium, 30, 1200,
         540},
        {"NewAquariumInGerman", "the same on a tablet, in longer words", NewAquariumInGerman, 30, 1280, 960, false,
         &CareerAtLevel<1>},
        {"NewNursery", "its picture and name, its water, its places and the price", NewNursery, 30, 1200, 540, false,
         &CareerAtLevel<1>},
        {"NewHabitat", "the same without water", NewHabitat, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"SavedGames", "when each was played, its level, coins, diamonds and tanks", SavedGames, 60, 1200, 540, false,
         &CareerAtLevel<1>},
        {"BubbleBank", "a jar, as full as the bank, and five steps", BubbleBank, 30, 1200, 540, false,
         &CareerAtLevel<1>},
        {"FullBubbleBank", "lit up, with its price and the time left", FullBubbleBank, 30, 1200, 540, false},
        {"CopiedAquarium", "what a copy costs in all, large; below it tank and decorations apart; one purple button",
         CopiedAquarium, 30, 1200, 540, false, &CareerAtLevel<1>},
    };
    return scenes;
}

} // namespace scenes
