#pragma once

#include "core/callbacks/Action.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/files/File.h"
#include "game/core/GameBase.h"

#include <memory>
#include <vector>

namespace kt7 {

class GameContextImpl;
class IPleaseWait;
class IString;
struct SaveCopiesOutcome;
enum class LoadResults : uint8_t;

// Holds the game that is played: loads it at the start or makes a new one, saves it when the program pauses or quits,
// and puts another in its place when the game asks for that.
class GameHost final : public CallbackTarget, public GameBaseIConnectionToOutside {
public:
    static const File FILENAME_GAME;
    static constexpr const char* FILENAME_SETTINGS = "kt7mobile_settings"; // of the player's options

    // The overlay covers the screen while a game is being built.
    GameHost(GameContextImpl& gameContext, IPleaseWait& overlay);
    ~GameHost() override;

    // None before the start, and when no game could be played.
    GameBase* TheGame() { return game_.get(); }

    void Start();
    void Pause(bool paused);
    // The player closes the program. False: his progress can't be saved now, so he is asked first, and `quit` follows
    // his yes.
    bool MayQuit(const Action<>& quit);
    void Quit();

    void RequestStartNewGame() override;
    void RequestTakeOverAsMainGame(std::shared_ptr<GameBase> gameBase, bool isBackup) override;
    File RequestFileNameGame() override { return FILENAME_GAME; }

private:
    void LoadAndPlay(int attemptsLeft);
    void AskForUnreadableGame(const ResultException& failure);
    std::shared_ptr<GameBase> Load(SaveCopiesOutcome& outcome, bool canWait);
    std::shared_ptr<GameBase> CreateNew(GameBase* replacedOrNull);
    void Play(std::shared_ptr<GameBase> game, bool isBackup);
    bool LeaveGame(const Guid& next); // for the game of that GUID; answers whether it went
    void ShowError(LoadResults result);
    void ShowError(const std::shared_ptr<const IString>& text);
    void HideOverlayIn(float seconds);

    GameContextImpl& gameContext_;
    IPleaseWait& overlay_;
    std::shared_ptr<GameBase> game_;
    bool asksWhetherToQuit_ = false;
    std::vector<std::shared_ptr<GameBase>> left_; // games that gave way a moment ago
};

} // namespace kt7
