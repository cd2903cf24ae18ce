/*
 * Wraps the headless connection and passes calls on to it, apart from Infrastructure, which is its
 * own. That is the way by which games get their graphics, so replacing it is enough to lead the
 * creation of their items to the public functions below. Their defaults create the usual headless
 * objects, and a test overrides only what it wants to watch or change.
 */
#pragma once

#include "core/managers/ManagerBase.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerDummies.h"

#include <functional>
#include <memory>
#include <span>

namespace tests {

// The headless graphics side, in which tests can replace the creation of tanks and habitats.
class ScriptedGraphics final : public kt7::ManagerBase<kt7::IConnectionToGfx> {
public:
    using MakeAquarium = std::function<std::unique_ptr<kt7::IGfxAquarium>(
        kt7::ConnectionToGfxDummy&, kt7::ILogicAquarium&, std::span<const uint8_t> data)>;

    using MakeHabitat = std::function<std::unique_ptr<kt7::IGfxHabitat>(kt7::ConnectionToGfxDummy&, kt7::ILogicHabitat&,
                                                                        std::span<const uint8_t> data)>;

    // The hooks are called without a check, so they need to stay callable: to switch one off,
    // assign an empty lambda rather than an empty function.
    std::function<void()> onNewGame = [] {}; // called while a new game is being created
    std::function<void()> onDecorationEnds = [] {};
    // A replacement gets the same arguments as the dummy's constructor. The data is a span and
    // doesn't own its bytes, so a test that keeps them has to copy them.
    MakeAquarium makeAquarium = [](auto&&... creation) { return std::make_unique<kt7::GfxAquariumDummy>(creation...); };
    MakeHabitat makeHabitat = [](auto&&... creation) { return std::make_unique<kt7::GfxHabitatDummy>(creation...); };

    kt7::IConnectionToGfxIInfrastructure& Infrastructure() override { return infrastructure_; }
    kt7::IConnectionToGfxIInteractions& Interactions() override { return dummy_.Interactions(); }
    kt7::IConnectionToGfxIUI& UI() override { return dummy_.UI(); }
    kt7::IConnectionToGfxIGlobalSettings& GlobalSettings() override { return dummy_.GlobalSettings(); }
    void InjectConnectionFromGfx(kt7::IConnectionFromGfx& connection) override {
        dummy_.InjectConnectionFromGfx(connection);
    }

protected:
    // The wrapped connection is a plain member, so it gets the injection manager from here.
    void InjectionManagerSetCalledOnceOnly() override { dummy_.SetInjectionManagerCalledOnceOnly(InjectionManager()); }

private:
    struct InfrastructureImpl final : kt7::ConnectionToGfxDummyInfrastructureImpl {
        explicit InfrastructureImpl(ScriptedGraphics& graphics);
        std::shared_ptr<kt7::IGfxGameRealPrototype> GetGameRealPrototype() override;
        ScriptedGraphics& owner;
    };

    // This has to be declared before infrastructure_, whose constructor uses it: members are
    // constructed in the order of their declaration.
    kt7::ConnectionToGfxDummy dummy_;
    InfrastructureImpl infrastructure_{*this};
};

} // namespace tests
