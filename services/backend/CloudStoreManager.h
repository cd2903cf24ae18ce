#pragma once

#include "contracts/managers/ICloudStoreManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/managers/ManagerBase.h"
#include "platform/content/Json.h"
#include "services/backend/BackendSettings.h"
#include "services/backend/IHttp.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class BytePersister;
struct AquariumCreationData;

// The game's client of the maker's backend: a storage of blobs, and functions that answer JSON. Each request is signed,
// and so is each answer of a function. Failures carry a code beside what went wrong.
class CloudStoreManager final : public ManagerBase<ICloudStoreManager> {
public:
    template <class T>
    using Value = std::shared_ptr<IDelayedValue<Result<T>>>;

    // Without settings there is no backend. Without `http` requests go over the network.
    explicit CloudStoreManager(std::shared_ptr<const BackendSettings> settingsOrNull,
                               std::shared_ptr<IHttp> http = nullptr);
    ~CloudStoreManager() override;

    bool HasBackend() override { return settings_ != nullptr; }

    // Publishing
    Value<PublishAquariumResult> PublishAquarium(const std::shared_ptr<PublishAquariumInformation>& information,
                                                 GameBase& game) override;
    Value<UnpublishAquariumResult> UnpublishAquarium(Aquarium& aquarium) override;
    Value<UnpublishAquariumResult> UnpublishAquarium(const PublishAquariumInformation& information,
                                                     GameBase& game) override;

    // Visiting
    Value<GetAquariumResult> GetRandomAquarium() override;
    Value<GetAquariumResult> GetAquarium(const std::string& blobName) override;
    Value<GetAquariumResult> GetAquariumByServerId(const std::string& code) override;
    Value<GetAquariumsFromUserResult> GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo& player) override;

    // Support
    Value<ICloudStoreManagerOpenSupportCaseResults> OpenSupportCase(GameBase& game) override;
    Value<LoadSupportSaveResult> LoadSupportSave(const std::string& blobName) override;
    Value<ICloudStoreManagerTransferInvalidGameResults>
    TransferInvalidGame(GameBase& game, const std::vector<uint8_t>& data, const Guid& guid) override;
    Value<ICloudStoreManagerDeleteUserDataResults> DeleteUserData(GameBase& game) override;

    // Ratings
    Value<StoredTankRatingInformationResult> RateAquarium(const std::string& tank, const std::string& user,
                                                          int32_t rating) override;
    Value<GotTankRatingInformationResult> GetRatingAquarium(const std::string& tank) override;
    Value<TankPublishedRatingInformationResult> AquariumPublishedAdjustRating(const std::string& tank) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    template <class T>
    using Report = DelayedReport<Result<T>>;

    // What a function answered. The code is the same for all of them.
    struct FunctionAnswer {
        int Code = 1;
        platform::Json Record;
        ResultException Failure;

        int64_t Number(const char* name) const;
    };
    // The names of blobs that a query has found.
    struct Found {
        std::string Error; // of the request; empty: it went through
        std::vector<std::string> Names = {};
    };
    // What the owner of a game sends with all that changes something.
    struct Owner {
        std::string Guid, Key;
    };

    template <class T>
    Value<T> Begin(std::function<void(const Report<T>&)> code);
    // What the body throws is reported as an internal error.
    template <class T>
    void Guard(const Report<T>& report, const std::function<void()>& body);
    // The answer of a function whose result holds nothing but the code, or one with `take` to read the rest.
    template <class T>
    Value<T> Ask(const char* route, platform::Json::Object request, bool isValid,
                 std::function<void(const FunctionAnswer&, T&)> take = {}, const std::string& ownerKey = {});
    Value<UnpublishAquariumResult> Withdraw(const AquariumCreationData& tank, const std::string& publisher,
                                            const Owner& owner);
    template <class T>
    void Upload(const Report<T>& report, const std::string& container, const std::string& name, Bytes body,
                const std::string& tags, const Owner& owner, std::function<T()> success);

    void Call(const char* route, const platform::Json::Object& request, const std::string& ownerKey,
              const Action<FunctionAnswer>& onAnswer);
    HttpRequest BlobRequest(const std::string& method, const std::string& path, Bytes body = {},
                            const std::string& tags = {}, const std::string& ownerKey = {}) const;
    void Find(const std::string& filter, int most, const Action<Found>& onFound);
    void Load(const std::string& blobName, const Action<Result<GetAquariumResult>>& onLoaded);
    void LoadFound(const std::function<std::string()>& filter, int triesLeft, const Report<GetAquariumResult>& report);
    void LoadNamed(const std::string& blobName, int triesLeft, const Report<GetAquariumResult>& report);
    void ReportException() const; // inside a catch block
    BytePersister Persister() const;
    static Owner OwnerOf(GameBase& game);

    const std::shared_ptr<const BackendSettings> settings_;
    std::shared_ptr<IHttp> http_;
};

} // namespace kt7
