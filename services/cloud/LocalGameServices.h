/*
 * Combines two roles in one object: the IGameServices that a GooglePlayGamesManager can use for
 * backups, and the IPlatformAchievements. Both work on the same folder, though just the backups
 * have a sign-in, which the achievement methods don't check.
 */
#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/managers/ManagerBase.h"
#include "core/persistence/files/FileLayer.h"
#include "game/missions/achievements/AchievementsServer.h"
#include "services/cloud/IGameServices.h"

#include <string>
#include <vector>

namespace kt7 {

class IUIContext;

// Replaces the platform's account for local tests of backups and achievements. All games that use the same folder
// belong to the same player.
class LocalGameServices final : public ManagerBase<IPlatformAchievements>, public IGameServices {
public:
    // `folder` is given without a slash at its end, since the constructor appends one.
    LocalGameServices(IFileLayer& files, const std::string& folder, const IUIContext& ui);
    ~LocalGameServices() override;

    // Gives what the last SignIn found out, without reading a file; it is false until then.
    bool IsSignedIn() override { return isSignedIn_; }
    void SignIn(bool mayAsk, const Action<bool>& onDone) override;
    void FetchNames(const Action<GameServicesStatus, std::vector<std::string>>& onDone) override;
    void Read(const std::string& name, const Action<GameServicesStatus, Bytes>& onDone) override;
    void Write(const std::string& name, const Bytes& data, const Action<GameServicesStatus>& onDone) override;
    void Delete(const std::string& name, const Action<GameServicesStatus>& onDone) override;

    void UnlockAchievement(const std::string& id, const Action<bool>& onDone) override;
    void LoadAchievements(const Action<std::optional<std::vector<PlatformAchievement>>>& onLoaded) override;
    void ShowAchievementsUI() override;

private:
    std::vector<std::string> Load(const char* file);
    std::string PathOf(const std::string& name) const;

    // Held by reference like ui_, so both objects must outlive this one.
    IFileLayer& files_;
    const std::string folder_;
    const IUIContext& ui_;
    bool isSignedIn_ = false;
};

} // namespace kt7
