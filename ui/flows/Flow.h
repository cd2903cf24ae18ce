#pragma once

#include "contracts/services/IDeviceMedia.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/IUIContext.h"

#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace kt7 {

class IString;

struct FlowContext {
    const IUIContext& Ui;
    IDeviceMedia* Media; // null if the device has no gallery and can't share
};

// Asks the player for access to his pictures if necessary, and calls `onAnswer` with whether the game has it.
// `askingMessage` is shown before the device's own question. `context.Media` must not be null.
void AskPermission(const FlowContext& context, IDeviceMediaAccesses access,
                   const std::shared_ptr<const IString>& deniedMessage,
                   const std::shared_ptr<const IString>& askingMessage, const Action<bool>& onAnswer);

// A task in several asynchronous steps, during which the player sees a waiting window. If a step throws, the exception
// is reported and the flow ends with `failed`. `onResult` isn't called if the player cancels.
template <class T>
class Flow : public ExtendableDelayedValue<T> {
protected:
    Flow(const FlowContext& context, T failed, Action<T> onResult, bool cancellable = true)
        : ExtendableDelayedValue<T>(context.Ui.DelayedValueContext(), cancellable, ExecutionModes::MainThreadLater),
          context_(context),
          failed_(std::move(failed)),
          onResult_(std::move(onResult)) {}

    virtual void Begin() = 0;
    virtual void Tell(const T& result) {} // shows the result to the player; may be called after he has cancelled

    const FlowContext& Context() const { return context_; }
    IDeviceMedia& Media() const {
        if (!context_.Media) throw InvalidOperationException("this device has no pictures");
        return *context_.Media;
    }

    // Makes a callback that continues the flow and keeps it alive. It does nothing once the flow has ended.
    template <class F>
    auto Step(F step) {
        return Fn([self = Hold(this), step = std::move(step)](const auto&... answer) {
            self->Guard([&] { step(answer...); });
        });
    }

    void End(const T& result) {
        if (std::exchange(hasEnded_, true)) return;
        this->ReportResultInCode(result);
        Tell(result);
    }

private:
    template <class F>
    void Guard(F&& step) {
        if (hasEnded_) return;
        try {
            step();
        } catch (...) {
            context_.Ui.AnalyticsManager()->ReportException(std::current_exception());
            End(failed_);
        }
    }

    void DelayedCode(const DelayedReport<T>&) final {
        if (this->IsCancelled()) return; // before it could begin
        Guard([this] { Begin(); });
    }

    void ReportResultAdditionalCode(const T& result) final {
        if (!onResult_) return;
        context_.Ui.ThreadingManager()->ExecuteOnMainThreadNextFrame(
            Fn([result, onResult = onResult_, &analytics = *context_.Ui.AnalyticsManager()] {
                try {
                    onResult(result);
                } catch (...) {
                    analytics.ReportException(std::current_exception());
                }
            }));
    }

    const FlowContext context_;
    const T failed_;
    const Action<T> onResult_;
    bool hasEnded_ = false;
};

// Asks a service for a value. Ends with `failed` if the service returns null or throws.
template <class T>
class ServiceFlow final : public Flow<T> {
public:
    using Request = std::function<std::shared_ptr<IDelayedValue<T>>()>;
    ServiceFlow(const FlowContext& context, Request request, T failed, Action<T> onAnswer, bool cancellable)
        : Flow<T>(context, failed, std::move(onAnswer), cancellable),
          request_(std::move(request)),
          failed_(std::move(failed)) {}

protected:
    void Begin() override {
        const Action<T> end = this->Step([this](const T& answer) { this->End(answer); });
        if (const std::shared_ptr<IDelayedValue<T>> value = Request(request_)())
            value->Get(end, ExecutionModes::MainThreadNow);
        else
            this->End(failed_);
    }

private:
    // Releases what the request has captured, since the service may keep this flow alive for long.
    void CancelAdditionalCode() override { request_ = nullptr; }

    Request request_;
    const T failed_;
};

} // namespace kt7
