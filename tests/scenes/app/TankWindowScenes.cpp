#include "core/money/SimpleMonetaryValueStructBased.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

void CopiedAquarium() {
    const auto coins = [](int amount) { return SimpleMonetaryValueStructBased(Currencies::Coin, amount); };
    const auto diamonds = [](int amount) { return SimpleMonetaryValueStructBased(Currencies::Diamond, amount); };
    ShownWindows::Begin().UI().ShowCloneAquariumMessage(coins(900), diamonds(0), coins(1340), diamonds(12), {});
}

constexpr TestScene Scenes[] = {
    {"CopiedAquarium", "what a copy costs in all, large; below it tank and decorations apart; one purple button",
     CopiedAquarium, 30, 1200, 540, false},
};

} // namespace

std::span<const TestScene> TankWindowScenes() { return Scenes; }

} // namespace scenes
