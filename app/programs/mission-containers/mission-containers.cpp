// Writes authored aquariums and habitats to the content folder. Usage:
//     mission-containers headless FOLDER           containers for missions in games without graphics
//     mission-containers engine FOLDER [NAME...]   the first tank of new players and the gallery's tanks; with names,
//                                                  only these. Needs the fish engine, and about a minute for each.
#include "FurnishedTanks.h"
#include "app/startup/AllTypes.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/furnishings/GravelTypes.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxGravel.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/BytePersister.h"
#include "engine/base/EngineScene.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameHost.h"
#include "game/core/TypedItemPersisted.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/modes/GameReal.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/Gravels.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/containers/GfxAquarium.h"
#include "platform/base/WriteFile.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

namespace {

using namespace kt7;

// Starts the game in a host with a temporary data folder, builds tanks or a habitat in it and
// saves them as content files. main sets up the scene and adds a Maker, which looks for the game
// frame by frame. Once it is there, Maker either makes two test containers within that frame or
// starts a routine that furnishes tanks one after another. Both ways turn live containers into
// TypedItemPersisted records, which Write serializes and hands to WriteBytes. Purchases pass
// through Expect, which throws on a refusal, so no half-furnished target gets written. Either way
// ends by quitting the host, after which main removes the data folder.
void Expect(const Result<BuyResults>& result) {
    if (!result.Success() || !BuyResultExtensions::TreatAsSuccessInUI(result.Value()))
        throw std::runtime_error("a purchase was refused");
}

// The target of an aquascape mission: gravel and decorations that every player can buy.
TypedItemPersisted MakeAquascapeTarget(GameReal& game) {
    // The coins come first, as the purchases below are checked by Expect and a refused one ends
    // the work.
    game.Payout({Currencies::Coin, 1000}, true, true);
    const auto tank = game.Aquariums()
                          .GetTheOnePrototype(ILogicAquariumPrototypeAquariumTypes::Rect)
                          ->GetDefaultCreationParameters(Identifier::None)
                          .Create(game);

    const auto isForAll = [](auto* kind) { return kind->GameLevelRequired() <= 1; };
    // The count goes down only for kinds that pass isForAll, since && stops before left-- for the
    // others. With left = 1 the first such kind is taken (1 > 0) and the next finds 0 > 0. If
    // there are none, the tank stays without gravel and nothing is thrown.
    for (int left = 1; GravelPrototype* const kind : tank->GetAvailableGravelPrototypesShop())
        if (isForAll(kind) && left-- > 0) {
            Expect(game.Gravels().Buy(*kind));
            Expect(tank->BuyGravelViaPrototypeForFree(*kind, ILogicGravelPrototypeIndividualPositions::Layer1,
                                                      ILogicGravelIndex::One));
        }
    // Takes up to five decorations by the same counting; a shop with fewer suitable kinds gives a
    // smaller target, not an error.
    for (int left = 5; DecorationPrototype* const kind : tank->GetAvailableDecorationPrototypesShop())
        if (isForAll(kind) && left-- > 0) {
            const auto bought = tank->BuyDecorationViaPrototype(*kind, nullptr);
            // This purchase returns more than a BuyResults, so its outcome is repacked into the
            // type that Expect takes; a failure keeps its exception.
            Expect(bought.Success() ? Result<BuyResults>::Of(bought.Value1())
                                    : Result<BuyResults>::Fail(bought.Exception()));
        }

    // The record has to be taken while the tank still exists, thus before DestroyContainer. Its
    // identifier belongs to this run's game and is cleared, so that the content doesn't carry it.
    TypedItemPersisted record(*tank);
    record.Aquarium->CreationData.ClearIdentifier();
    tank->DestroyContainer();
    return record;
}

// A habitat for missions in which garbage is collected and photos are taken.
TypedItemPersisted MakeHabitat(IConnectionFromGfxIContentCreation& creation) {
    const auto habitat =
        creation.CreateHabitat(ILogicHabitatPrototypeHabitatTypes::Mission_Photo, IndividualWaterTypes::Fresh, {});
    if (!habitat) throw std::runtime_error("can't build a habitat");
    // A repeated kind means several creatures: four of cpd1 and one of each other kind, eight in
    // all.
    for (const char* kind : {"cpd1", "cpd1", "cpd1", "cpd1", "cpd2", "cpd6", "cpd7", "cpd9"})
        habitat->AddCreatureCreatesGarbage(Identifier(kind), MaturityStates::Adult);
    TypedItemPersisted record;
    // The habitat is put into an empty record by hand, so the type can be determined only after
    // this line.
    record.Habitat.emplace(habitat->GetCreationParameters()->CreationData);
    record.DetermineType();
    return record;
}

// Waits until the game has begun, writes the containers, then ends the program.
class Maker final : public platform::Component {
public:
    platform::Ref<GameComponent> Game;
    std::filesystem::path Folder;
    bool OnEngine = false;
    std::vector<std::string> Wanted; // empty: all

    // Runs in each frame but does its work once. While there is no game, || stops before the
    // exchange, so begun_ stays false and the next frame tries again. The first frame with a game
    // sets it and goes on; later frames return here, which matters on the engine, where the
    // routine lasts for many frames.
    void OnFrame() override {
        GameBase* const game = Game->Host().TheGame();
        if (!game || std::exchange(begun_, true)) return;
        if (OnEngine) {
            // Returns without quitting, because the routine is still at work; it quits the host
            // itself after its last tank.
            StartRoutine(WriteFurnished(*game->AsReal()));
            return;
        }
        Write("test/aqua1", MakeAquascapeTarget(*game->AsReal()));
        Write("test/habitat1",
              MakeHabitat(Game->InjectionManager().Get<IConnectionFromGfxManager>()->ContentCreation()));
        platform::Host::Now().Quit();
    }

private:
    bool IsWanted(const std::string& name) const {
        return Wanted.empty() || std::ranges::find(Wanted, name) != Wanted.end();
    }
    // Furnishes one tank at a time, as each co_await ends before the next tank begins. The
    // callbacks may refer to the loop's variables, since these live in the suspended routine until
    // Furnish is done.
    platform::Routine WriteFurnished(GameReal& game) {
        // This tank isn't in the gallery's table, so its name is matched here by hand. A wanted
        // name that fits neither this nor the table has no effect.
        if (IsWanted("tutorialAquarium"))
            co_await authored::Furnish(game, authored::FirstTank, [this](const authored::MadeTank& made) {
                Write("missions/tutorialAquarium", RecordOf(*made.Aquarium));
            });
        for (const authored::GalleryTank& tank : authored::GalleryTanks()) {
            if (!IsWanted(tank.Name)) continue;
            co_await authored::Furnish(game, tank.Layout, [&](const authored::MadeTank& made) {
                const std::string name = tank.Name;
                std::printf("%s: %d draws, %d triangles\n", tank.Name, made.Draws, made.Triangles);
                // The record is a copy to be changed: the gallery's own graphics data must replace
                // that of the built tank before Write serializes it. For a tank named X the
                // callback leaves missions/X.bytes, missions/XLayout.bytes and
                // pictures/gallery/X.jpg.
                TypedItemPersisted record = RecordOf(*made.Aquarium);
                record.Aquarium->CreationData.GfxData = Share(GfxAquarium::DataOfGallery(name));
                Write("missions/" + name, record);
                WriteBytes("missions/" + name + "Layout.bytes", made.Comparison);
                WriteBytes("pictures/gallery/" + name + ".jpg", made.Picture->EncodeJpg(90));
            });
        }
        platform::Host::Now().Quit();
    }
    // Drops what ties the tank to this run, its identifier and given name, and keeps the rest of
    // its creation data.
    static TypedItemPersisted RecordOf(Aquarium& aquarium) {
        TypedItemPersisted record(aquarium);
        record.Aquarium->CreationData.ClearIdentifier();
        record.Aquarium->CreationData.GivenName.reset();
        return record;
    }
    // Takes a name without extension: "test/aqua1" ends up as test/aqua1.bytes below Folder.
    // Zipping comes before encrypting because encrypted bytes hardly shrink. Whoever loads the
    // file needs the same content key and options.
    void Write(const std::string& name, const TypedItemPersisted& record) {
        const BytePersister persister({Game->InjectionManager(), PersistableKey::OfContent()},
                                      PersistenceOptions::ZipThenEncrypt);
        const Result<Bytes> bytes = persister.SaveNoThrow(record, PersistenceSystems::LocalDisk);
        if (!bytes.Success()) throw std::runtime_error("can't write " + name);
        WriteBytes(name + ".bytes", bytes.Value());
    }
    void WriteBytes(const std::string& name, const std::vector<uint8_t>& bytes) {
        // Names contain subfolders, which may not exist yet; existing ones are left as they are.
        std::filesystem::create_directories((Folder / name).parent_path());
        platform::WriteFile(Folder / name, bytes);
    }

    bool begun_ = false;
};

} // namespace

int main(int argc, char** argv) {
    // With fewer than two arguments the mode stays empty and so leads to the usage text. Past the
    // check below, argv[2] is sure to exist.
    const std::string mode = argc >= 3 ? argv[1] : "";
    const bool onEngine = mode == "engine";
    if (!onEngine && (mode != "headless" || argc > 3))
        return std::fputs("usage: mission-containers headless FOLDER | engine FOLDER [NAME...]\n", stderr), 2;
    const auto data = std::filesystem::temp_directory_path() / "mission-containers";
    // Clears what an interrupted run may have left, so that the game starts without saved data;
    // the fixed seed serves the same repeatability.
    std::filesystem::remove_all(data);
    std::string arguments[] = {"mission-containers", onEngine ? "--device=offscreen" : "--device=null", "--seed=1",
                               "--size=768x512", "--data=" + data.string()};
    // The host wants an argv of writable characters. The pointers lead into the strings of
    // arguments, which are declared before the host and therefore outlive it.
    char* pointers[std::size(arguments)];
    std::ranges::transform(arguments, pointers, [](std::string& argument) { return argument.data(); });
    platform::Host host({.RegisterTypes = RegisterAllTypes}, std::size(arguments), pointers);
    const int answer = host.Run([&] {
        // Stays null when headless, and the callback below then leaves the game without a
        // connection to graphics.
        ConnectionToGfxReferencer* graphics = nullptr;
        if (onEngine) {
            Shoalcore::EngineScene::Create();
            graphics = &platform::Create("Graphics").Add<ConnectionToGfxReferencer>();
            graphics->MakeParts = &MakeEngineGraphics;
        }
        GameComponent& game = GameComponent::CreateWithoutUI([&](GameComponent& made) {
            if (graphics) made.SetConnectionToGfxReferencer(*graphics);
        });
        platform::Create("maker").Add<Maker>([&](Maker& it) {
            it.Game = &game;
            it.Folder = argv[2];
            it.OnEngine = onEngine;
            // Copies the names after FOLDER. When headless, argc is 3 and the range is empty,
            // which Maker reads as no restriction.
            it.Wanted.assign(argv + 3, argv + argc);
        });
    });
    std::filesystem::remove_all(data);
    return answer;
}
