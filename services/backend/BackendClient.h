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

// Sends requests to the maker's backend: a storage of blobs, and functions that answer JSON. Each is signed, and so is
// each answer of a function. What the player changes carries his own key, too.
class BackendClient final : public CallbackTarget {
public:
    // How the call of a function ended. All of them number these alike.
    enum class Endings { Success, External = 2, InvalidInput = 4, InvalidOutput, WrongRecord, Hash, Refused };
    struct FunctionAnswer {
        Endings Ending = Endings::Success;
        platform::Json Record;
        ResultException Failure;

        int64_t Number(const char* name) const; // 0 for what isn't there
    };
    struct Names {
        std::string Error; // of the request; empty: it went through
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
