#pragma once

#include "app/console/Commands.h"

#include <memory>

namespace kt7 {

class ContainerBase;
class ContainerWithCreaturesBase;
class GameReal;
class TypedGamePersisted;

// Console commands that act on a career directly, without windows.
class CareerCommands {
public:
    // Runs a command and returns its result, or none if the command is unknown.
    std::optional<std::string> Run(GameReal& game, Words words);
    static std::string Help();

    static std::string Status(GameReal& game);
    // The player's aquariums, then his nurseries.
    static std::vector<std::shared_ptr<ContainerWithCreaturesBase>> TanksOf(GameReal& game);
    // The places that the player can visit: his aquariums and nurseries, and the habitats in which he may dive.
    static std::vector<std::shared_ptr<ContainerBase>> PlacesOf(GameReal& game);

private:
    struct Command;
    static std::span<const Command> All();

    std::string ListBackups(GameReal& game, Words);
    std::string TakeBackup(GameReal& game, Words words);

    std::vector<std::shared_ptr<TypedGamePersisted>> backups_; // the list from which TakeBackup chooses
};

} // namespace kt7
