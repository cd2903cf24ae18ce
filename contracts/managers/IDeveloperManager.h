#pragma once

#include "core/managers/IInjectable.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace kt7 {

class GameBase;
class IFriend;
class IGame;
template <class T>
class IObservableObject;

// Executes console commands.
class IDeveloperManagerIHandler {
public:
    virtual ~IDeveloperManagerIHandler();

    // Returns whether the handler knows the command.
    virtual bool ExecuteCommand(const std::string& command, std::span<const std::string> parameters) = 0;
};

// The developer's console.
class IDeveloperManager : public IManager {
public:
    using IHandler = IDeveloperManagerIHandler;

    virtual void AddOutputLine(const std::string& line) = 0;
    // Handles a line that was typed into the console. Returns false if it is empty. Nothing calls this function so far.
    virtual bool ProcessInput(const std::string& input) { return false; }
    // The latest lines, oldest first. Only ProcessInput and ClearOutput update them.
    virtual IObservableObject<std::vector<std::string>>* Output() { return nullptr; }
    virtual void ClearOutput() {}
    // Nothing calls registered handlers so far.
    virtual bool RegisterCommand(const std::string& command, IDeveloperManagerIHandler& handler) = 0;
    virtual bool UnregisterCommand(const std::string& command) = 0;
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // Players whose tanks can be visited for tests.
    virtual std::vector<std::shared_ptr<IFriend>> TestFriends(GameBase& game) { return {}; }
};

} // namespace kt7
