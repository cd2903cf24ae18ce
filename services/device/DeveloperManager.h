/*
 * Combines a bounded, observable console output with a list of test friends that is made on demand
 * from fixed ids. The output exists from InjectionManagerSetCalledOnceOnly on, while the friends
 * last only until the game stops.
 */
#pragma once

#include "contracts/managers/IDeveloperManager.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "core/values/Guid.h"

#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class Friends;

// The developer's console. Keeps the last lines of output. It has no commands: any input is unknown.
class DeveloperManager final : public ManagerBase<IDeveloperManager> {
public:
    static constexpr size_t MaxLinesOutput = 100;

    explicit DeveloperManager(std::vector<Guid> testFriends) : testFriends_(std::move(testFriends)) {}
    ~DeveloperManager() override;

    void AddOutputLine(const std::string& line) override;
    bool ProcessInput(const std::string& input) override;
    // Null before InjectionManagerSetCalledOnceOnly. The object stays owned by this manager, so
    // callers must not delete it.
    IObservableObject<std::vector<std::string>>* Output() override { return output_.get(); }
    void ClearOutput() override;
    bool RegisterCommand(const std::string&, IDeveloperManagerIHandler&) override { return true; }
    bool UnregisterCommand(const std::string&) override { return false; }
    void PlayGame(IGame&) override {}
    // The friends were created with this game, so the next TestFriends has to build new ones.
    void StopPlayingGame(IGame&) override { friends_ = nullptr; }

    std::vector<std::shared_ptr<IFriend>> TestFriends(GameBase& game) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    const std::vector<Guid> testFriends_;
    // A deque, as lines enter at the back and leave at the front.
    std::deque<std::string> lines_;
    std::unique_ptr<WritableObservableObject<std::vector<std::string>>> output_;
    std::shared_ptr<Friends> friends_; // of the game that is being played
};

} // namespace kt7
