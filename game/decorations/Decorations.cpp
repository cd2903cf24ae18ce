/*
 * Creates each kind when it is first asked for and returns the same object from then on.
 */
#include "game/decorations/Decorations.h"

#include "game/decorations/DecorationPrototype.h"

namespace kt7 {

Decorations::Decorations(GameBase& game) : game_(game) {}
Decorations::~Decorations() = default;

DecorationPrototype* Decorations::GetTheOnePrototype(const Identifier& identifier) {
    // For a new identifier this inserts a null pointer, which is then filled through the
    // reference.
    std::shared_ptr<DecorationPrototype>& prototype = prototypes_[identifier.Id()];
    if (!prototype) prototype = std::make_shared<DecorationPrototype>(game_, identifier);
    return prototype.get();
}

} // namespace kt7
