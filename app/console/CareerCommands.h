#pragma once

#include "app/console/Commands.h"

#include <memory>

namespace kt7 {

class ContainerBase;
class ContainerWithCreaturesBase;
class GameReal;
class TypedGamePersisted;

// What can be done in a career without a window; see WindowCommands.h for the rest. Each command answers with a line
// about what came of it.
class CareerCommands {
public:
    // None: there is no such command.
    std::optional<std::string> Run(GameReal& game, Words words);
    static std::string Help();

    static std::string Status(GameReal& game);
    // Whatever holds the player's creatures, nurseries last.
    static std::vector<std::shared_ptr<ContainerWithCreaturesBase>> TanksOf(GameReal& game);
    // Aquariums, nurseries, habitats that are open to him: where the player can be.
    static std::vector<std::shared_ptr<ContainerBase>> PlacesOf(GameReal& game);

private:
    struct Command;
    static std::span<const Command> All();

    std::string ListBackups(GameReal& game, Words);
    std::string TakeBackup(GameReal& game, Words words);

    std::vector<std::shared_ptr<TypedGamePersisted>> backups_; // as last listed
};

} // namespace kt7
