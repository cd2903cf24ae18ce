#pragma once

#include "contracts/creatures/ILogicCreature.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>

namespace kt7 {

class Aquarium;
class ContainerBase;
class Creature;
class CreaturePrototype;
class GameBase;
class IGfxCreature;
class SimpleMonetaryValueStructBased;

// The kinds of creatures of one game: one object for each identifier. Pure kinds stay as long as the game; crossed ones
// as long as somebody holds them, and come back when asked for. Main thread.
class Creatures final : public ILogicCreatures {
public:
    explicit Creatures(GameBase& game) : game_(game) {}
    Creatures(const Creatures&) = delete;
    Creatures& operator=(const Creatures&) = delete;
    ~Creatures() override;

    // None for an identifier that the catalogue doesn't know, or knows as the other sort.
    std::shared_ptr<CreaturePrototype> GetTheOnePrototype(const Identifier& identifier);
    std::shared_ptr<CreaturePrototype> GetTheOnePurePrototype(const Identifier& identifier);
    std::shared_ptr<CreaturePrototype> GetTheOneCrossedPrototype(const Identifier& identifier);

    std::optional<ILogicCreaturePrototypeBreedTypes> GetCreaturePrototypeBreedType(const Identifier& identifier);
    std::shared_ptr<IGfxCreaturePrototype> GetGfxCreaturePrototype(const Identifier& identifier);
    std::unique_ptr<IGfxCreature> CreateGfxCreature(ILogicCreature& logicCreature, std::span<const uint8_t> gfxData,
                                                    std::span<const uint8_t> gfxPersonalizationData);

    // For the missions of a career. What happens in other containers isn't counted.
    void OnSold(Creature& creature, ContainerBase& container);
    void OnBought(Creature& creature, ContainerBase& container, const SimpleMonetaryValueStructBased& price);

    // How many colours of a creature can be changed.
    int DefaultRecolorSpecificationCount() override { return 1; }
    int MaximumRecolorSpecificationCount();

    void Cleanup(); // forgets crossed kinds that nobody holds

private:
    GameBase& game_;
    std::unordered_map<std::string, std::shared_ptr<CreaturePrototype>> pure_;
    std::unordered_map<std::string, std::weak_ptr<CreaturePrototype>> crossed_;
};

} // namespace kt7
