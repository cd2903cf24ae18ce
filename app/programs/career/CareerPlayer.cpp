#include "app/programs/career/CareerPlayer.h"

#include "app/console/MissionCommands.h"
#include "app/console/WindowCommands.h"
#include "app/programs/career/CareerClock.h"
#include "app/startup/GameComponent.h"
#include "contracts/game/IGame.h"
#include "core/persistence/storages/IStorageContext.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/GameSaver.h"
#include "game/core/TypedGamePersisted.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealRecord.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "platform/base/Log.h"
#include "platform/host/Host.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <fmt/core.h>
#include <sstream>
#include <thread>

namespace kt7 {
namespace {

constexpr int FramesPerSecond = 60;
constexpr int SecondsBeforeTheTank = 10; // after this time, a window covers the tank

constexpr struct {
    CommandText Text;
} OwnCommands[] = {
    {{"play 10m", "plays for this time; units are s, m, h and d"}},
    {{"away 8h", "leaves the game and returns after this time"}},
    {{"kill", "quits without saving"}},
    {{"quit", "quits the program"}},
    {{"help", "prints this help"}},
};

std::string Text(const DateTimeReplacement& time) {
    const std::time_t seconds = (time.DateTime().Ticks() - DeviceClock::TicksAt1970) / DeviceClock::TicksPerSecond;
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
    return text;
}

} // namespace

// Moves the clock to the time of the last save if that is later than now, as the game doesn't accept an earlier time.
void CareerPlayer::OnCreated() {
    SafeFileSystemStorage saves(Host->GameContext().StorageContext(), Folder::PERSISTENT,
                                PersistenceOptions::ZipThenEncrypt);
    const auto loaded = saves.LoadNoThrowBlocking<TypedGamePersisted>(GameHost::FILENAME_GAME);
    if (!loaded.Success() || !loaded.Value2().Has() || !loaded.Value2()->Real) return Say("there is no save");
    const GameRealCreationData& saved = loaded.Value2()->Real->CreationData;
    const auto time = DateTimeReplacement::FromBinary(saved.LastUTCNowNeverGoingBackwards);
    Clock->MoveTo(time.DateTime().Ticks());
    Say(fmt::format("there is a save of {}: game {}", Text(time), saved.Guid.ToString()));
}

GameReal* CareerPlayer::Game() { return game_ ? game_->AsReal() : nullptr; }

// If another game is played now, begins to observe that one. Also prints when the game has been saved, unless the
// player is simulated.
void CareerPlayer::FollowGame() {
    const auto report = [this] {
        if (Habits || !game_ || game_->Saver().LastStateWritten() == stateTold_) return;
        stateTold_ = game_->Saver().LastStateWritten();
        Say("saved " + Text(game_->Saver().LastSave()));
    };
    report();
    GameBase* const now = Host->Host().TheGame();
    if (now && now == game_.get()) return;
    if (game_) game_->GamePoints().UnlistenForLevelChanged(Bind<&CareerPlayer::OnLevelChanged>(this));
    game_ = now ? Hold(now) : nullptr;
    stateTold_ = 0;
    if (!Game()) {
        platform::Log(platform::LogLevel::Error, "there is no career to play");
        return platform::Host::Now().Quit();
    }
    game_->GamePoints().ListenForLevelChanged(Bind<&CareerPlayer::OnLevelChanged>(this));
    Say(fmt::format("plays {}: {}", game_->GameGuid().ToString(), CareerCommands::Status(*Game())));
    report();
}

void CareerPlayer::OnFrame() {
    FollowGame();
    if (!Game()) return;
    if (framesLeft_ > 0) {
        if (--framesToWatch_ == 0) CoverTank(true);
        if (--framesLeft_ == 0) Answer(CareerCommands::Status(*Game()));
    } else if (!command_.empty()) {
        Answer(CareerCommands::Status(*Game())); // the game has resumed after the command "away"
    } else if (const auto line = Habits ? Habits->Next(*Game()) : Commands->Next()) {
        Obey(*line);
    } else if (Habits || Commands->HasEnded()) {
        platform::Host::Now().Quit();
    }
    WaitForClock();
}

void CareerPlayer::Obey(const std::string& line) {
    command_ = line;
    CoverTank(false);
    const std::vector<std::string_view> words = WordsOf(line);
    const double seconds = words.size() == 2 ? SecondsOf(words[1]) : 0;
    if (words[0] == "kill") std::_Exit(0);
    if (words[0] == "help") {
        Answer("\n" + HelpOf(OwnCommands) + CareerCommands::Help() + WindowCommandsHelp() + MissionCommandsHelp());
    } else if (words[0] == "quit") {
        Answer("bye");
        platform::Host::Now().Quit();
    } else if (words[0] == "play" && seconds > 0) {
        framesLeft_ = std::llround(seconds * FramesPerSecond);
        framesToWatch_ = SecondsBeforeTheTank * FramesPerSecond;
    } else if (words[0] == "away" && seconds > 0 && !Clock->CanSkip(seconds)) {
        platform::Log(platform::LogLevel::Error, "the calendar ends before that");
        Answer("too long");
    } else if (words[0] == "away" && seconds > 0) {
        secondsAway_ = seconds;
        platform::Host::Now().RaisePause(true);
    } else if (const auto answer = commands_.Run(*Game(), words)) {
        Answer(*answer);
    } else if (const auto dive = RunMissionCommand(*Game(), Host->UIContext(), words)) {
        Answer(*dive);
    } else if (const auto shown = RunWindowCommand(*Game(), Host->UIContext(), words)) {
        Answer(*shown + Heard(shown->empty()));
    } else {
        platform::Log(platform::LogLevel::Error, "there is no command \"" + line + "\"");
        Answer("unknown; \"help\" lists all");
    }
}

// Makes the game believe that a window covers the tank, or that none does. The fish of a covered tank stand still, so
// that hours pass as fast as without graphics.
void CareerPlayer::CoverTank(bool covers) {
    if (auto* const windows = dynamic_cast<ModalWindowManagerStandIn*>(Host->UIContext().ModalWindowManager()))
        windows->Cover(covers);
}

// Returns the messages that were shown since the last call. `isAll`: the command has no other output, so the text is
// "nothing happens" if there are no messages.
std::string CareerPlayer::Heard(bool isAll) {
    std::istringstream lines(Windows->Read());
    std::vector<std::pair<std::string, int>> all;
    for (std::string line; std::getline(lines, line);) {
        const auto known = std::ranges::find(all, line, &std::pair<std::string, int>::first);
        if (known == all.end())
            all.emplace_back(line, 1);
        else
            ++known->second;
    }
    if (all.empty()) return isAll ? "nothing happens" : "";
    std::string text;
    for (const auto& [line, count] : all)
        text += (text.empty() && isAll ? "" : "\n    ") + line + (count > 1 ? fmt::format(" ({} times)", count) : "");
    return text;
}

void CareerPlayer::OnAppPause(bool paused) {
    if (!paused || secondsAway_ <= 0) return;
    Clock->Skip(std::exchange(secondsAway_, 0));
    platform::Host::Now().RaisePause(false);
}

void CareerPlayer::OnAppQuit() {
    FollowGame();
    if (Habits && Game()) {
        Say(CareerCommands::Status(*Game()));
        Say(fmt::format("visits without a wish: {}", Habits->VisitsWithoutAWish()));
    }
    const double real = std::chrono::duration<double>(RealClock::now() - begun_).count();
    const double played = platform::World::Now().Time().Seconds();
    Say(fmt::format("played {:.0f} s in {:.1f} s: {:.0f} game seconds per real second", played, real, played / real));
    game_ = nullptr; // must be destroyed before its managers
}

void CareerPlayer::Answer(const std::string& text) {
    const std::string command = std::exchange(command_, {});
    if (!Habits || std::getenv("TELLS")) Say(command + ": " + text);
}

void CareerPlayer::Say(const std::string& text) {
    std::printf("%s  %s\n", Text(DateTimeReplacement(DateTimeReplacement::GetUTCNowRealSystem())).c_str(),
                text.c_str());
    std::fflush(stdout);
}

void CareerPlayer::OnLevelChanged(const IGameIPointsLevelChangedEvent& change) {
    const std::string level = fmt::format("reached level {}", change.CurrentLevel);
    if (!Habits) return Say(level);
    const Wishes wishes = Habits->WishesNow(*Game());
    Say(fmt::format("{} after {:.1f} days with {} coins, {} diamonds; wishes: {} payable, {} near, {} far; new: {}",
                    level, Habits->Days(), Game()->Funds().Coins().Get().ToString(),
                    Game()->Funds().Diamonds().Get().ToString(), wishes.Payable, wishes.Near, wishes.Far,
                    Habits->TakeNews()));
}

// Waits until the next frame is due. Makes up for at most 0.1 s of delay.
void CareerPlayer::WaitForClock() {
    if (Speed <= 0) return;
    const std::chrono::duration<double> length(platform::World::Now().Time().FrameSeconds() / Speed);
    const RealClock::time_point now = RealClock::now();
    nextFrame_ = std::max(nextFrame_ + std::chrono::duration_cast<RealClock::duration>(length),
                          now - std::chrono::milliseconds(100));
    if (nextFrame_ > now) std::this_thread::sleep_until(nextFrame_);
}

} // namespace kt7
