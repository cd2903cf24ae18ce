#pragma once

#include "core/managers/IInjectable.h"

#include <span>
#include <string>

namespace kt7 {

class IGame;

class IDeveloperManagerIHandler {
public:
    virtual ~IDeveloperManagerIHandler();

    // Answers whether the command was handled.
    virtual bool ExecuteCommand(const std::string& command, std::span<const std::string> parameters) = 0;
};

// The developer's console.
class IDeveloperManager : public IManager {
public:
    using IHandler = IDeveloperManagerIHandler;

    virtual void AddOutputLine(const std::string& line) = 0;
    virtual bool RegisterCommand(const std::string& command, IDeveloperManagerIHandler& handler) = 0;
    virtual bool UnregisterCommand(const std::string& command) = 0;
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
};

} // namespace kt7
