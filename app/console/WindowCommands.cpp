#include "app/console/WindowCommands.h"

#include "contracts/trade/TradeResults.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "platform/base/NamedEnum.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

std::string Cross(GameReal& game, const IUIContext& ui, std::string_view first, std::string_view second) {
    const auto parent = game.Creatures().GetTheOnePrototype(Identifier(std::string(first)));
    const auto other = game.Creatures().GetTheOnePrototype(Identifier(std::string(second)));
    if (!parent || !other) return "there is no such kind";
    auto& context = CreaturePrototypeCrossableCreaturePrototypeContext::Standard();
    const CrossWithResults fits = parent->CanCrossWith(context, other.get());
    if (fits != CrossWithResults::Success) return platform::EnumName(fits);
    const auto crossed = parent->CrossWith(context, other.get()).Value2();
    const auto price = crossed->PriceAnySpecificResult();
    constexpr auto Chosen = BreedLibraryBuyUseCases::Specific;
    BreedLibraryCreaturePrototypeEncapsulation child(crossed->SpecificResult());
    const BuyResults answer = child.CanBuyFor(game.BreedLibrary(), price, Chosen);
    child.BuyForWithUIIntegration(game.BreedLibrary(), price, Chosen, ui);
    return fmt::format("{}, {} in the library", platform::EnumName(answer), game.BreedLibrary().Count());
}

std::string EmptyNurseries(GameReal& game, const IUIContext& ui) {
    int moved = 0, stayed = 0;
    for (const auto& nursery : game.Nurseries().Items().ToArray())
        CreatureMoves::MoveAllToStorage(*nursery, ui, Fn([&](int went, int left) { moved += went, stayed += left; }));
    return fmt::format("{} moved, {} found no room", moved, stayed);
}

} // namespace

std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui,
                                            std::span<const std::string_view> words) {
    if (words.size() == 3 && words[0] == "cross") return Cross(game, ui, words[1], words[2]);
    if (words.size() == 1 && words[0] == "empty") return EmptyNurseries(game, ui);
    return std::nullopt;
}

} // namespace kt7
