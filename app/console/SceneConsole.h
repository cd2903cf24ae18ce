#pragma once

#include "app/console/CareerCommands.h"
#include "app/console/CommandReader.h"
#include "app/console/ScriptedFinger.h"
#include "app/console/Wanderer.h"
#include "app/startup/GameScene.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

#include <optional>
#include <string>
#include <vector>

namespace kt7 {

// Plays the game by console commands from a file or from the terminal. The command "help" lists them, except those in
// ConnectionToGfx::ExecuteCommand.
class SceneConsole final : public platform::Component {
public:
    platform::Ref<GameComponent> Game;
    GameScene::Settings Settings;

    void OnFrame() override;

private:
    struct Command;
    struct HeldKey {
        int Key = 0, Place = 0, Modifiers = 0; // SDL's key code, scancode and modifier bits
        double Until = 0;                      // world time in seconds

        void Send(bool down) const;
    };

    bool IsWaiting() const;
    void Follow(GameReal& career, Wanderer& wanderer);
    void Obey(GameReal& career, const std::string& line);
    bool ObeyOfDevelopers(Words words);
    void MoveFinger();
    void LiftKeys(); // releases keys whose time is over
    void LookForCreatures(GameReal& career);
    void ShowTanksIfNothingIsSeen(GameReal& career);
    void BeginTaught(GameReal& career);
    void GiveUp(const std::string& why);
    void Quit();

    // If these return false, the arguments are wrong.
    bool Tap(Words words);
    bool Drag(Words words);
    bool Look(Words words);
    bool PressKey(Words words);
    bool Type(Words words);
    bool OpenLink(Words words);
    bool Play(Words words);
    bool Wait(Words words);
    bool See(Words words);
    bool Wander(Words words);
    bool TakePicture(Words words);
    bool Speak(Words words);
    bool TellCost(Words words);
    bool TellFrames(Words words);
    bool Help(Words words);
    bool End(Words words);

    platform::Routine WritePicture(std::string file);
    platform::Routine MeasureFrames();

    CareerCommands commands_;
    std::optional<CommandReader> reader_;
    const GameReal* begun_ = nullptr;
    ScriptedFinger finger_;
    std::vector<HeldKey> heldKeys_;
    std::optional<Wanderer> wanderer_;
    int framesToWait_ = 0, bareFrames_ = 0;
    int mostDraws_ = 0, mostTriangles_ = 0; // greatest numbers in a frame since the last command "cost"
    int soughtCreatures_ = 0;
    double patienceEndsAt_ = 0;           // when to stop looking for soughtCreatures_, in seconds of the world time
    double nextAt_ = 0;                   // time of the next command, in seconds of the world time
    platform::RoutineHandle measurement_; // of the command "frames"; the next command waits for its end
    bool quits_ = false;
};

} // namespace kt7
