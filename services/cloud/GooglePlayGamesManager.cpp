/*
 * Runs backup operations against an IGameServices and turns its callbacks into delayed values. A
 * backup operation passes its code to Begin, which runs it later on the main thread; the code
 * checks the sign-in, calls services_ and reports a Result with a code from that operation's own
 * enumeration. SignIn keeps state_ in step with the service, both at the start and when the player
 * asks for it. Callbacks that use `this` name it as their target, while those that just report
 * hold a copy of the report function.
 */
#include "services/cloud/GooglePlayGamesManager.h"

#include "contracts/texts/ILidManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/managers/IInjectionManager.h"

#include <algorithm>

namespace kt7 {
namespace {

using Status = GameServicesStatus;

// Converts the status of a failed call to the enumeration of the operation's results.
template <class TResults>
TResults Failed(Status status) {
    // Meant for failures: Success has no case here and would become ErrorUnknown, as would a
    // status added later. TimeoutError, for instance, gives TResults::ErrorTimeout, so TResults
    // must have all five names used here.
    switch (status) {
    case Status::TimeoutError: return TResults::ErrorTimeout;
    case Status::InternalError: return TResults::ErrorInternal;
    case Status::AuthenticationError: return TResults::ErrorAuthentification;
    case Status::BadInputError: return TResults::ErrorBadInput;
    default: return TResults::ErrorUnknown;
    }
}

template <class T, class... More>
Result<T, More...> Answer(T code, More... more) {
    return Result<T, More...>::Of(std::move(code), std::move(more)...);
}
// The argument serves to deduce T, and its content is ignored: for a
// Result<ICloudBackupableRestoreResult, Bytes> this gives a default-constructed
// ICloudBackupableRestoreResult.
template <class T, class... More>
T FirstOf(const Result<T, More...>&) {
    return T();
}

} // namespace

IGameServices::~IGameServices() = default;

GooglePlayGamesManager::GooglePlayGamesManager(std::shared_ptr<IGameServices> services)
    : services_(std::move(services)) {}
GooglePlayGamesManager::~GooglePlayGamesManager() = default;

// std::type_identity_t keeps T... from being deduced from `code`. Callers therefore name the
// types, as in Begin<Found, Names>, and can pass a plain lambda, which converts to the
// std::function.
template <class... T>
GooglePlayGamesManager::Value<T...>
GooglePlayGamesManager::Begin(std::type_identity_t<std::function<void(const DelayedReport<Result<T...>>&)>> code) {
    using TResult = Result<T...>;
    const auto value = std::make_shared<DelayedValueWithCode<TResult>>(DelayedValueContext(*InjectionManager()),
                                                                       ExecutionModes::MainThreadLater);
    value->SetCode(Fn(this,
                      [this, code = std::move(code)](const DelayedReport<TResult>& report) {
                          try {
                              // The catch covers what is thrown until `code` returns. An exception
                              // in a callback that the service calls afterwards doesn't pass
                              // through here.
                              code(report);
                          } catch (...) {
                              if (auto* const analytics = InjectionManager()->Get<IAnalyticsManager>())
                                  analytics->ReportException(std::current_exception());
                              // The first type of an operation's result needs a member `Result`
                              // whose enumeration has ErrorUnknown. Operations that also yield
                              // data, such as names or bytes, take OfFirst below, because after an
                              // exception there is just the record to give.
                              auto record = FirstOf(TResult());
                              record.Result = decltype(record.Result)::ErrorUnknown;
                              const ResultException failure = ResultException::Caught(ErrorUseCases::BackupRestore);
                              if constexpr (sizeof...(T) == 1)
                                  report(TResult::Of(record, failure));
                              else
                                  report(TResult::OfFirst(record, failure));
                          }
                      }),
                   true);
    return value;
}

void GooglePlayGamesManager::InjectionManagerSetCalledOnceOnly() {
    const auto now =
        services_->IsSignedIn() ? IAuthenticatableStates::Authenticated : IAuthenticatableStates::NotAuthenticated;
    // Created here and not in the constructor, since the context needs the injection manager. It
    // must exist before SignIn, whose callback sets it and may run before SignIn returns, as it
    // does with LocalGameServices.
    state_ = std::make_unique<WritableObservableObject<IAuthenticatableStates>>(
        now, ObservableObjectBaseContext(*InjectionManager()));
    // Passing false keeps the start free of dialogs. The state read above still changes if the
    // service can sign the player in without asking.
    SignIn(false, {});
}

void GooglePlayGamesManager::SignIn(bool mayAsk, const Action<IAuthenticatableStates>& onDone) {
    services_->SignIn(mayAsk, Fn(this, [this, onDone](bool isIn) {
                          const auto state =
                              isIn ? IAuthenticatableStates::Authenticated : IAuthenticatableStates::NotAuthenticated;
                          // Set before onDone is called, so that code continuing there finds
                          // AuthentificationState up to date.
                          state_->Set(state);
                          onDone(state);
                      }));
}

// Doesn't use Begin, since the result is the bare state, without the `Result` member that Begin
// fills after an exception. A player who declines isn't reported as an error: the value then holds
// NotAuthenticated.
GooglePlayGamesManager::Value<IAuthenticatableStates> GooglePlayGamesManager::ManualAuthenticate() {
    using TResult = Result<IAuthenticatableStates>;
    const auto value = std::make_shared<DelayedValueWithCode<TResult>>(DelayedValueContext(*InjectionManager()),
                                                                       ExecutionModes::MainThreadLater);
    value->SetCode(Fn(this,
                      [this](const DelayedReport<TResult>& report) {
                          SignIn(true, Fn([report](IAuthenticatableStates state) { report(TResult::Of(state)); }));
                      }),
                   true);
    return value;
}
std::shared_ptr<const IString> GooglePlayGamesManager::AuthenticateErrorMessage() {
    return InjectionManager()->Get<ILidManager>()->ErrorSignInToGooglePlayGames();
}
std::shared_ptr<const IString> GooglePlayGamesManager::GetNoBackupsFoundMessage(const IUIContext&) {
    return InjectionManager()->Get<ILidManager>()->NoCloudBackupsFoundGooglePlay();
}

GooglePlayGamesManager::Value<ICloudBackupableLookupResult, std::vector<std::string>>
GooglePlayGamesManager::LookupBackups() {
    using Codes = ICloudBackupableLookupResults;
    using Found = ICloudBackupableLookupResult;
    return Begin<Found, Names>([this](const DelayedReport<Result<Found, Names>>& report) {
        // Checked when the code runs, not when LookupBackups is called, so a sign-in completed in
        // between counts.
        if (!services_->IsSignedIn()) return report(Answer(Found(Codes::ErrorNotAuthenticated), Names()));
        services_->FetchNames(Fn([report](Status status, const Names& names) {
            if (status != Status::Success) return report(Answer(Found(Failed<Codes>(status)), Names()));
            // An account without backups is a success with a code of its own: no names give
            // SuccessNoDataFound, one name already gives SuccessDataFound.
            report(Answer(Found(names.empty() ? Codes::SuccessNoDataFound : Codes::SuccessDataFound), names));
        }));
    });
}

GooglePlayGamesManager::Value<ICloudBackupableBackupResult>
GooglePlayGamesManager::Backup(const Bytes& data, const std::string& fileName) {
    using Codes = ICloudBackupableBackupResults;
    using Sent = ICloudBackupableBackupResult;
    // `data` and `fileName` are captured by value, because the caller's objects may be gone by the
    // time the code runs.
    return Begin<Sent>([this, data, fileName](const DelayedReport<Result<Sent>>& report) {
        if (!services_->IsSignedIn()) return report(Answer(Sent(Codes::ErrorNotAuthenticated)));
        services_->Write(fileName, data, Fn([report](Status status) {
                             report(Answer(Sent(status == Status::Success ? Codes::Success : Failed<Codes>(status))));
                         }));
    });
}

// Loads a backup. Checks first whether it exists, since IGameServices::Read reports a missing backup like any other
// failure.
GooglePlayGamesManager::Value<ICloudBackupableRestoreResult, Bytes>
GooglePlayGamesManager::Restore(const std::string& fileName) {
    using Codes = ICloudBackupableRestoreResults;
    using Restored = ICloudBackupableRestoreResult;
    return Begin<Restored, Bytes>([this, fileName](const DelayedReport<Result<Restored, Bytes>>& report) {
        // Holds its own copy of `report`, as the nested callbacks below may run after this code
        // has returned. Called with a code alone, it reports empty data.
        const auto answer = [report](Codes code, const Bytes& data = {}) { report(Answer(Restored(code), data)); };
        if (!services_->IsSignedIn()) return answer(Codes::ErrorNotAuthenticated);
        services_->FetchNames(Fn(this, [this, fileName, answer](Status status, const Names& names) {
            if (status != Status::Success) return answer(Failed<Codes>(status));
            // With the names "a" and "b" in the account, a request for "c" ends here with
            // ErrorNoDataFound, and Read isn't called.
            if (std::ranges::find(names, fileName) == names.end()) return answer(Codes::ErrorNoDataFound);
            services_->Read(fileName, Fn([answer](Status read, const Bytes& data) {
                                answer(read == Status::Success ? Codes::Success : Failed<Codes>(read), data);
                            }));
        }));
    });
}

GooglePlayGamesManager::Value<ICloudBackupableDeleteResult>
GooglePlayGamesManager::Delete(const std::string& fileName) {
    using Codes = ICloudBackupableDeleteResults;
    using Deleted = ICloudBackupableDeleteResult;
    return Begin<Deleted>([this, fileName](const DelayedReport<Result<Deleted>>& report) {
        const auto answer = [report](Codes code) { report(Answer(Deleted(code))); };
        if (!services_->IsSignedIn()) return answer(Codes::ErrorNotAuthenticated);
        // The names are fetched first because GameServicesStatus has no value for an unknown name.
        // LocalGameServices::Delete, for one, doesn't tell whether there was anything to delete.
        services_->FetchNames(Fn(this, [this, fileName, answer](Status status, const Names& names) {
            if (status != Status::Success) return answer(Failed<Codes>(status));
            if (std::ranges::find(names, fileName) == names.end()) return answer(Codes::ErrorNoDataFound);
            services_->Delete(fileName, Fn([answer](Status deleted) {
                                  answer(deleted == Status::Success ? Codes::Success : Failed<Codes>(deleted));
                              }));
        }));
    });
}

} // namespace kt7
