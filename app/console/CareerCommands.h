#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

class ContainerBase;
class GameReal;
class TypedGamePersisted;

using Words = std::span<const std::string_view>;
std::vector<std::string_view> WordsOf(std::string_view line);
double SecondsOf(std::string_view word); // "90s", "10m", "8h" or "7d"; 0 for anything else
int NumberIn(Words words, size_t index, int otherwise);
// The words after the name of a command, which has one word or two. None: they begin otherwise.
std::optional<Words> AfterName(Words words, std::string_view name);

// What can be done in a career without a window; see WindowCommands.h for the rest. Each command answers with a line
// about what came of it.
class CareerCommands {
public:
    // None: there is no such command.
    std::optional<std::string> Run(GameReal& game, Words words);

    static std::string Status(GameReal& game);
    // Aquariums, nurseries, habitats that are open to him: where the player can be.
    static std::vector<std::shared_ptr<ContainerBase>> PlacesOf(GameReal& game);

private:
    struct Command;
    static std::span<const Command> All();

    std::string ListBackups(GameReal& game);
    std::string TakeBackup(GameReal& game, Words words);

    std::vector<std::shared_ptr<TypedGamePersisted>> backups_; // as last listed
};

} // namespace kt7
