/*
 * Leads the creation of graphics objects through the functions that a test sets on
 * ScriptedGraphics. The infrastructure hands out a ScriptedCatalogue, the catalogue creates a
 * ScriptedGame, and the game asks the test's functions for tanks and habitats and makes
 * decorations that report their end. The functions are looked up at each call, so a test can still
 * replace them while a game is running. All these objects refer to their ScriptedGraphics, which
 * therefore has to outlive them.
 */
#include "support/game/ScriptedGraphics.h"

#include "game/headless/GfxGameDummy.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "game/headless/GfxItemDummies.h"

namespace tests {

using namespace kt7;

namespace {

struct ScriptedDecoration final : GfxDecorationDummy {
    template <class... A>
    explicit ScriptedDecoration(ScriptedGraphics& graphics, A&&... creation)
        : GfxDecorationDummy(std::forward<A>(creation)...), owner(graphics) {}
    // The hook is called in place of the base's method, not in addition to it.
    void DestroyItemOrContainerOrGame() override { owner.onDecorationEnds(); }
    ScriptedGraphics& owner;
};

struct ScriptedGame final : GfxGameRealDummy {
    // The connection comes from the catalogue, so the items of a game share the headless
    // connection that its catalogue was made with.
    ScriptedGame(ScriptedGraphics& graphics, GfxGamePrototypeDummy& catalogue, std::span<const uint8_t> data)
        : GfxGameRealDummy(catalogue, data), owner(graphics), connection(catalogue.Connection()) {}
    std::unique_ptr<IGfxAquarium> CreateNewAquarium(ILogicAquarium& aquarium, std::span<const uint8_t> data) override {
        return owner.makeAquarium(connection, aquarium, data);
    }
    std::unique_ptr<IGfxHabitat> CreateNewHabitat(ILogicHabitat& habitat, std::span<const uint8_t> data) override {
        return owner.makeHabitat(connection, habitat, data);
    }
    std::unique_ptr<IGfxDecoration> CreateNewDecoration(ILogicDecoration& decoration, std::span<const uint8_t> data,
                                                        std::span<const uint8_t> variant) override {
        return std::make_unique<ScriptedDecoration>(owner, connection, decoration, data, variant);
    }
    ScriptedGraphics& owner;
    ConnectionToGfxDummy& connection;
};

struct ScriptedCatalogue final : GfxGameRealPrototypeDummy {
    ScriptedCatalogue(ScriptedGraphics& graphics, ConnectionToGfxDummy& connection)
        : GfxGameRealPrototypeDummy(connection), owner(graphics) {}
    std::unique_ptr<IGfxGameReal> CreateGame(ILogicGameReal&, std::span<const uint8_t> data) override {
        // The hook runs before the graphics of the game exist, so an exception from it prevents
        // their creation.
        owner.onNewGame();
        return std::make_unique<ScriptedGame>(owner, *this, data);
    }
    ScriptedGraphics& owner;
};

} // namespace

// The base is built with graphics.dummy_, which therefore has to be constructed already at this
// point.
ScriptedGraphics::InfrastructureImpl::InfrastructureImpl(ScriptedGraphics& graphics)
    : ConnectionToGfxDummyInfrastructureImpl(graphics.dummy_), owner(graphics) {}

std::shared_ptr<IGfxGameRealPrototype> ScriptedGraphics::InfrastructureImpl::GetGameRealPrototype() {
    return std::make_shared<ScriptedCatalogue>(owner, owner.dummy_);
}

} // namespace tests
