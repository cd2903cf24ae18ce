#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/results/Result.h"
#include "platform/content/Json.h"
#include "services/backend/BackendSettings.h"
#include "services/backend/IHttp.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class IInjectionManager;

// Sends requests to the server over which players share tanks. The server stores blobs and has functions with JSON
// arguments and results. All requests and the results of functions are signed. Changes also need the player's key.
class BackendClient final : public CallbackTarget {
public:
    // How the call of a server function ended. The results of these calls in ICloudStoreManager use the same numbers.
    enum class Endings { Success, External = 2, InvalidInput = 4, InvalidOutput, WrongRecord, Hash, Refused };
    struct FunctionAnswer {
        Endings Ending = Endings::Success;
        platform::Json Record;
        ResultException Failure;

        int64_t Number(const char* name) const; // returns 0 if there is no such number
    };
    struct Names {
        std::string Error; // empty if the request succeeded
        std::vector<std::string> All = {};
    };

    BackendClient(const IInjectionManager& managers, std::shared_ptr<const BackendSettings> settings,
                  std::shared_ptr<IHttp> http);
    ~BackendClient();

    // Blobs
    void Put(const std::string& container, const std::string& name, Bytes body, const std::string& tags,
             const std::string& ownerKey, const Action<HttpAnswer>& onAnswer);
    void Get(const std::string& container, const std::string& name, size_t mostBytes,
             const Action<HttpAnswer>& onAnswer);
    void Delete(const std::string& container, const std::string& name, const std::string& ownerKey,
                const Action<HttpAnswer>& onAnswer);
    void FindTanks(const std::string& filter, int most, const Action<Names>& onFound);

    void Call(const char* function, const platform::Json::Object& request, const std::string& ownerKey,
              const Action<FunctionAnswer>& onAnswer);

private:
    HttpRequest BlobRequest(const std::string& method, const std::string& path, Bytes body = {},
                            const std::string& tags = {}, const std::string& ownerKey = {}) const;
    FunctionAnswer Read(const platform::Json::Object& request, const HttpAnswer& received) const;

    const IInjectionManager& managers_;
    const std::shared_ptr<const BackendSettings> settings_;
    const std::shared_ptr<IHttp> http_;
};

} // namespace kt7
