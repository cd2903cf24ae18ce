#pragma once

#include "core/async/IDelayedValue.h"
#include "core/observables/IObservableObject.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "server/Backend.h"
#include "services/backend/CloudStoreManager.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/platform/TemporaryFolder.h"

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace tests {

// Connects players to a backend without a network. `Instead` can replace an answer after the backend has handled the
// request, as if the answer had been lost.
class Wire final : public kt7::IHttp {
public:
    explicit Wire(kt7::Backend& backend) : backend_(backend) {}

    std::function<std::optional<kt7::HttpAnswer>(const kt7::HttpAnswer& real)> Instead;
    std::vector<kt7::HttpRequest> Sent;
    bool IsSlow = false; // keeps answers until Deliver is called

    void Deliver() {
        for (const auto& [onAnswer, answer] : std::exchange(late_, {})) onAnswer(answer);
    }
    void Send(kt7::HttpRequest request, const kt7::Action<kt7::HttpAnswer>& onAnswer) override {
        Sent.push_back(request);
        kt7::HttpAnswer answer = backend_.Handle(request);
        if (Instead) answer = Instead(answer).value_or(answer);
        if (answer.Status >= 400) answer.Error = "HTTP " + std::to_string(answer.Status);
        if (IsSlow)
            late_.emplace_back(onAnswer, answer);
        else
            onAnswer(answer);
    }

private:
    kt7::Backend& backend_;
    std::vector<std::pair<kt7::Action<kt7::HttpAnswer>, kt7::HttpAnswer>> late_;
};

// A backend with its own clock (Unix time in seconds). Players must play one after the other.
struct Sea {
    TemporaryFolder Folder;
    int64_t Now = 1'750'000'000;
    kt7::Backend Backend{{.Folder = Folder.Path().string(), .Port = {}, .Now = [this] { return Now; }}};
    std::shared_ptr<tests::Wire> Wire = std::make_shared<tests::Wire>(Backend);
};

// A player whose career is saved between calls of Play.
class Player {
public:
    explicit Player(Sea& sea, bool isSupport = false)
        : settings_(kt7::BackendSettings::Load(isSupport ? sea.Backend.SupportFile() : sea.Backend.GameFile())),
          sea_(sea) {}

    void Play(const std::function<void()>& play) {
        CareerStage stage({.Configure =
                               [this](kt7::StartUp& startUp) {
                                   startUp.Use<kt7::ICloudStoreManager>([this] {
                                       return std::make_shared<kt7::CloudStoreManager>(settings_, sea_.Wire);
                                   });
                               },
                           .Folder = folder_.Path().string()});
        Stage = &stage;
        stage.Engine().IsOnline().Set(true);
        stage.Play(0.1);
        play();
        stage.Quit();
        Stage = nullptr;
    }

    kt7::GameReal& Game() { return Stage->Game(); }
    kt7::ICloudStoreManager& Cloud() { return *Stage->Context().CloudStoreManager(); }
    kt7::Aquarium& Tank() { return *Game().Aquariums().TheItems()[0]; }

    // Runs frames until the result arrives, and returns its value. If the operation failed, the value contains the
    // error code. Throws if no result comes.
    template <class T>
    T Await(const std::shared_ptr<kt7::IDelayedValue<kt7::Result<T>>>& value) {
        std::optional<T> answer;
        value->Get(kt7::Fn([&answer](const kt7::Result<T>& result) { answer = result.Value(); }),
                   kt7::ExecutionModes::MainThreadNow);
        if (!PlayUntil([&answer] { return answer.has_value(); })) throw std::logic_error("no answer came");
        return *answer;
    }
    // Runs frames until the condition holds. Waits in real time, too, as other threads unpack shared tanks.
    bool PlayUntil(const std::function<bool()>& condition) {
        for (int i = 0; i < 10'000 && !condition(); ++i) {
            if (i > 10) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Stage->Frame();
        }
        return condition();
    }

    bool Publish() {
        const kt7::PublishAquariumResult result =
            Await(Cloud().PublishAquarium(Tank().CollectPublishInformation().Value2(), Game()));
        Tank().OnPublished(result);
        return result.Result == kt7::ICloudStoreManagerPublishAquariumResults::Success;
    }
    bool Unpublish() {
        const kt7::UnpublishAquariumResult result = Await(Cloud().UnpublishAquarium(Tank()));
        Tank().OnUnpublished(result);
        return result.Result == kt7::ICloudStoreManagerUnpublishAquariumResults::Success;
    }

    CareerStage* Stage = nullptr; // null outside Play

private:
    const std::shared_ptr<const kt7::BackendSettings> settings_;
    Sea& sea_;
    TemporaryFolder folder_;
};

} // namespace tests
