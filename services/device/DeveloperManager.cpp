/*
 * Stores console lines in a queue and publishes copies of the whole queue through an observable
 * list. InjectionManagerSetCalledOnceOnly has to run before ProcessInput and ClearOutput, because
 * both use the `output_` it creates.
 */
#include "services/device/DeveloperManager.h"

#include "core/managers/IInjectionManager.h"
#include "game/friends/Friends.h"
#include "platform/base/Log.h"

namespace kt7 {

DeveloperManager::~DeveloperManager() = default;

void DeveloperManager::InjectionManagerSetCalledOnceOnly() {
    output_ = std::make_unique<WritableObservableObject<std::vector<std::string>>>(
        std::vector<std::string>(), ObservableObjectBaseContext(*InjectionManager()));
}

void DeveloperManager::AddOutputLine(const std::string& line) {
    platform::Log(platform::LogLevel::Info, "console: " + line);
    // Makes room first, so the 101st line pushes out the oldest and the size stays at 100.
    if (lines_.size() == MaxLinesOutput) lines_.pop_front();
    lines_.push_back(line);
}

bool DeveloperManager::ProcessInput(const std::string& input) {
    // Input that is empty or blank adds no line.
    if (input.find_first_not_of(" \t\r\n") == input.npos) return false;
    AddOutputLine("Unknown input: " + input);
    output_->Set({lines_.begin(), lines_.end()});
    return true;
}
void DeveloperManager::ClearOutput() {
    lines_.clear();
    output_->Set({});
}

std::vector<std::shared_ptr<IFriend>> DeveloperManager::TestFriends(GameBase& game) {
    // Built once and then reused, so `game` matters only in the first call after StopPlayingGame
    // or at the beginning.
    if (!friends_) {
        friends_ = std::make_shared<Friends>();
        for (const Guid& guid : testFriends_) friends_->Add(std::make_shared<Friend>(game, Friend::CreationData{guid}));
    }
    return {friends_->List().begin(), friends_->List().end()};
}

} // namespace kt7
