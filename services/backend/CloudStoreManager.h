#pragma once

#include "contracts/services/ICloudStoreManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/managers/ManagerBase.h"
#include "services/backend/BackendClient.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class BytePersister;
struct AquariumCreationData;

// The game's access to the server over which players share tanks.
class CloudStoreManager final : public ManagerBase<ICloudStoreManager> {
public:
    template <class T>
    using Value = std::shared_ptr<IDelayedValue<Result<T>>>;

    // Without settings, the game has no server. If `http` is null, a CurlHttp is used.
    explicit CloudStoreManager(std::shared_ptr<const BackendSettings> settingsOrNull,
                               std::shared_ptr<IHttp> http = nullptr);
    ~CloudStoreManager() override;

    bool HasBackend() override { return settings_ != nullptr; }

    Value<PublishAquariumResult> PublishAquarium(const std::shared_ptr<PublishAquariumInformation>& information,
                                                 GameBase& game) override;
    Value<UnpublishAquariumResult> UnpublishAquarium(Aquarium& aquarium) override;
    Value<UnpublishAquariumResult> UnpublishAquarium(const PublishAquariumInformation& information,
                                                     GameBase& game) override;

    Value<GetAquariumResult> GetRandomAquarium() override;
    Value<GetAquariumResult> GetAquarium(const std::string& blobName) override;
    Value<GetAquariumResult> GetAquariumByServerId(const std::string& code) override;
    Value<GetAquariumsFromUserResult> GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo& player) override;

    Value<ICloudStoreManagerOpenSupportCaseResults> OpenSupportCase(GameBase& game) override;
    Value<LoadSupportSaveResult> LoadSupportSave(const std::string& blobName) override;
    Value<ICloudStoreManagerTransferInvalidGameResults>
    TransferInvalidGame(GameBase& game, const std::vector<uint8_t>& data, const Guid& guid) override;
    Value<ICloudStoreManagerDeleteUserDataResults> DeleteUserData(GameBase& game) override;

    Value<StoredTankRatingInformationResult> RateAquarium(GameBase& game, const std::string& tank,
                                                          int32_t rating) override;
    Value<GotTankRatingInformationResult> GetRatingAquarium(const std::string& tank) override;
    Value<TankPublishedRatingInformationResult> AquariumPublishedAdjustRating(GameBase& game,
                                                                              const std::string& tank) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    template <class T>
    using Report = DelayedReport<Result<T>>;
    using Names = BackendClient::Names;
    using Search = std::function<void(const Action<Names>&)>; // finds the names of tanks

    // The game's GUID and the key of its owner.
    struct Owner {
        std::string Guid, Key;
    };
    struct Publication;

    // Starts an operation. Returns null if there is no server or no network connection.
    template <class T>
    Value<T> Begin(std::function<void(const Report<T>&)> code);
    // Runs `body`. If it throws, reports an internal error.
    template <class T>
    void Guard(const Report<T>& report, const std::function<void()>& body);
    template <class T>
    void Upload(const Report<T>& report, const std::string& container, const std::string& name, Bytes body,
                const std::string& tags, const Owner& owner, const T& success);
    // Calls a function of the server or, if `isValid` is false, only reports invalid input. `take` reads further values
    // of the answer into the result.
    template <class T>
    Value<T> Ask(const char* function, platform::Json::Object request, bool isValid, const std::string& ownerKey,
                 std::function<void(const BackendClient::FunctionAnswer&, T&)> take = {});

    void NumberTank(const Publication& publication, const Report<PublishAquariumResult>& report);
    void UploadTank(const Publication& publication, int64_t number, const Report<PublishAquariumResult>& report);
    Value<UnpublishAquariumResult> Withdraw(const AquariumCreationData& tank, const std::string& publisher,
                                            const Owner& owner);
    Value<GetAquariumResult> Fetch(bool canExist, const Search& search);
    void Fetch(const Search& search, int triesLeft, const Report<GetAquariumResult>& report);
    using OnTankRead = std::function<void(const Result<GetAquariumResult>&)>;
    void ReadTank(const std::string& name, const HttpAnswer& answer, const OnTankRead& report);
    BytePersister Persister() const;
    static Owner OwnerOf(GameBase& game);

    const std::shared_ptr<const BackendSettings> settings_;
    std::shared_ptr<IHttp> http_;
    std::unique_ptr<BackendClient> client_; // null without a server
};

} // namespace kt7
