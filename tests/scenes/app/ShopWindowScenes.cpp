#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "support/game/OwnedTank.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

constexpr int Level = 4, HighLevel = 30; // some things are open, others not; all are

template <class TOpen>
void Open(const TOpen& open, SupportedLanguages language = SupportedLanguages::English, int level = Level) {
    const ShownWindows shown = ShownWindows::Begin(language);
    static_cast<void>(shown.Game().Payout({Currencies::LevelInternalOnly, level - 1}, true, true));
    open(shown.UI(), shown.Tank());
}

template <SupportedLanguages Language = SupportedLanguages::English>
void Creatures() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowAddCreature(&tests::OwnTank(tank.Game())); }, Language);
}
void FullTank() {
    Open([](IUIManager& ui, Aquarium& tank) {
        const auto kind = tank.GetAvailableCreaturePrototypesShop().front();
        while (tank.BuyCreatureViaPrototype(*kind, MaturityStates::Juvenile, nullptr).Value1() == BuyResults::Success) {
        }
        ui.ShowAddCreature(&tank);
    });
}
void Decorations() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowAddDecoration(&tank); });
}
void Backgrounds() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetBackground(&tank); });
}
void Gravels() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetGravel(&tank, 0); });
}
void Lights() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetLight(&tank); }, SupportedLanguages::English, HighLevel);
}
void Moss() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetScattered(&tank, 0); }, SupportedLanguages::English, HighLevel);
}
void Packs() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowShopByClosingAllAboveOrCreatingNew(nullptr); });
}
void MissingCoins() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowSimpleShop({Currencies::Coin, 9000}); });
}
void Exchange() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowExchange(); });
}
void Lab() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowBreedLab(); });
}

constexpr TestScene Scenes[] = {
    {"ShopCreatures", "the newest fish that he can have in the middle, right of it what comes next, and at which level",
     Creatures, 60, 1200, 540, false},
    {"ShopCreaturesOnTablet", "the same cards, larger", Creatures, 60, 1280, 960, false},
    {"ShopCreaturesRussian", "long words fit", Creatures<SupportedLanguages::Russian>, 60, 1200, 540, false},
    {"ShopCreaturesFull", "why nothing more fits, without reading", FullTank, 60, 1200, 540, false},
    {"ShopDecorations", "each piece, its size and how many shapes it has", Decorations, 60, 1200, 540, false},
    {"ShopBackgrounds", "the present one framed, what is his, what costs something", Backgrounds, 60, 1200, 540, false},
    {"ShopGravels", "the present one framed", Gravels, 60, 1200, 540, false},
    {"ShopLights", "each glows in its colour", Lights, 60, 1200, 540, false},
    {"ShopMoss", "nothing there yet, so no frame", Moss, 60, 1200, 540, false},
    {"ShopPacks", "packs with their prices, or one line that says why there are none", Packs, 60, 1200, 540, false},
    {"ShopMissingCoins", "what makes up for the missing coins", MissingCoins, 60, 1200, 540, false},
    {"ShopExchange", "what becomes what; what he can't afford is grey", Exchange, 60, 1200, 540, false},
    {"BreedLab", "two slots with a plus between them; the empty one glows", Lab, 60, 1200, 540, false},
};

} // namespace

std::span<const TestScene> ShopWindowScenes() { return Scenes; }

} // namespace scenes
