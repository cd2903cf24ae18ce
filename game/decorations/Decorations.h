#pragma once

#include "core/identifiers/Identifier.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace kt7 {

class DecorationPrototype;
class GameBase;

// The kinds of decorations in a game. There is one object for each identifier, which exists as long as the game.
class Decorations {
public:
    explicit Decorations(GameBase& game);
    Decorations(const Decorations&) = delete;
    Decorations& operator=(const Decorations&) = delete;
    ~Decorations();

    // Never null, even if the content doesn't define the kind.
    DecorationPrototype* GetTheOnePrototype(const Identifier& identifier);

private:
    GameBase& game_;
    std::unordered_map<std::string, std::shared_ptr<DecorationPrototype>> prototypes_;
};

} // namespace kt7
