/*
 * Sends damaged copies of a shared tank through the cloud answer path and checks that the player
 * still owns exactly what he had before. One sound record is saved to plain bytes. Mutated copies
 * of it are then framed, returned as the body of a scripted HTTP answer, fetched and, where
 * possible, turned into a tank. Some of these tanks are visited, the others are destroyed at once.
 * A text of funds, tanks and files taken before the loop must equal the one taken after it.
 */
#include "contracts/gfx/IGfxBackground.h"
#include "core/persistence/Framing.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/content/CompressedTexture.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/core/GameSaver.h"
#include "platform/drawing/Pictures.h"
#include "support/core/Mutations.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"
#include "support/platform/RecordingLog.h"
#include "support/server/Sea.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <map>
#include <sstream>
#include <thread>

namespace kt7 {
namespace {

// Lists what belongs to the player: funds, tanks and files, except for saves.
std::string BelongingsOf(tests::GfxStage& stage) {
    GameReal& game = stage.Game();
    std::ostringstream text;
    text << game.Funds().Coins().Get().ToString() << ' ' << game.Funds().Diamonds().Get().ToString();
    for (const auto& tank : game.Aquariums().TheItems())
        text << '\n' << tank->Id().Id() << ' ' << tank->GivenName() << ' ' << tank->Creatures().Count();
    // The order of a directory walk is unspecified. Sorting by path makes two texts of the same
    // folder comparable.
    std::map<std::string, std::uintmax_t> files;
    for (const auto& file : std::filesystem::recursive_directory_iterator(stage.Career().Folder()))
        if (file.is_regular_file() && file.path().filename().string().find("kt7mobile") == std::string::npos)
            files[file.path().string()] = file.file_size();
    for (const auto& [name, size] : files) text << '\n' << name << ' ' << size;
    return text.str();
}

std::shared_ptr<CompressedTexture> Picture() {
    const std::vector<platform::Color32> pixels(16 * 16, {1, 2, 3, 255});
    return std::make_shared<CompressedTexture>(TextureFormats::JpgLarge, TextureAlphaInfo::NoAlpha,
                                               platform::EncodeJpg(16, 16, pixels, 75), 16, 16);
}

// Tanks that other players have published may contain any bytes. Each must be refused or can be visited, and leaves
// nothing behind.
TEST(StrangersTanks, AreRefusedOrVisitedWithoutATrace) {
    const tests::RecordingLog log;
    tests::GfxStage stage(tests::WithRealItems());
    GameReal& game = stage.Game();
    AquariumCreationData data = tests::NewTankDataWithPicture(game);
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("StoneARound");
    for (int i = 0; i < 2; ++i) data.Creatures.push_back(tests::CreatureData(game, "WhiteCloudMinnow"));
    Aquarium& own = tests::OwnTank(game, data);
    own.WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());

    const Guid stranger = Guid::New();
    PersistableSaveHelper writer(PersistenceOptions::Plain);
    ASSERT_TRUE(writer.Prepare().Success());
    const PublishAquariumInformationPersisted record(
        PublishAquariumInformation{stranger, own.GetCreationParameters(), Picture(), Picture()});
    ASSERT_TRUE(record.SaveNoThrow(writer, PersistenceSystems::Cloud).Success());
    const Bytes sound = writer.GetBytesAndCleanup().Value();

    tests::Sea sea;
    Bytes sent;
    // The lambda refers to sent, so assigning new bytes to it changes the next answer without
    // touching the wire again.
    sea.Wire->Instead = [&sent](const HttpAnswer&) { return std::optional(HttpAnswer{.Status = 200, .Body = sent}); };
    CloudStoreManager cloud(BackendSettings::Load(sea.Backend.GameFile()), sea.Wire);
    cloud.SetInjectionManagerCalledOnceOnly(&stage.Career().Managers());
    stage.Career().Engine().IsOnline().Set(true);
    const std::string blob = "0000000001:" + stranger.ToString() + ":5";
    // Turns the asynchronous request into a plain call. The callback writes into the local answer,
    // so the loop must not end before that has happened, and frames are played meanwhile.
    const auto fetch = [&] {
        std::optional<GetAquariumResult> answer;
        cloud.GetAquarium(blob)->Get(Fn([&answer](const auto& result) { answer = result.Value(); }),
                                     ExecutionModes::MainThreadNow);
        while (!answer) { // another thread unpacks the picture
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage.Career().Frame(0.001);
        }
        return *answer;
    };

    const std::string before = BelongingsOf(stage);
    int found = 0, seen = 0;
    tests::LoadMutations({sound}, [&](const Bytes& damaged) {
        // The damage is done before zipping and encrypting. The frame around it is intact, so the
        // damage gets as far as the code that reads the record.
        Framer framer(PersistenceOptions::ZipThenEncrypt, PersistableKey::OfBuild());
        framer.Add(damaged.data(), damaged.size());
        sent = framer.Finish();
        const GetAquariumResult answer = fetch();
        const auto published = answer.Aquarium ? answer.Aquarium->Create(game, false) : nullptr;
        if (!published) return;
        Aquarium& tank = published->AsAquarium();
        // Visiting is slow, so only the 1st, 51st, 101st and so on of the created tanks is shown.
        // The others must be destroyed here, as nothing else removes them.
        if (found++ % 50 != 0) return tank.DestroyContainer();
        tank.RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
        tank.WorkOnContainer();
        // The 3rd visit is left after 0.06 seconds, the 6th after 0.12, so that loading is
        // interrupted at different points.
        if (++seen % 3 == 0)
            stage.Play(0.02 * seen); // leaves it while it is loading
        else
            EXPECT_TRUE(stage.PlayUntilShown());
        // Working on the own tank again ends the visit, which lets the visited tank destroy
        // itself.
        own.WorkOnContainer();
        stage.Play(0.1);
    });
    // A sixth visit needs at least 251 created tanks. Without this check the test would also pass
    // if every mutation were refused.
    EXPECT_GT(seen, 5);
    ASSERT_TRUE(stage.PlayUntilShown());
    EXPECT_TRUE(game.Saver().CleanupBackgroundStorage().Success()); // the game does this from time to time
    EXPECT_EQ(BelongingsOf(stage), before);
}

} // namespace
} // namespace kt7
