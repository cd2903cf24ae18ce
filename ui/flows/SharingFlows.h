/*
 * Declares the flows that save a screenshot, share a screenshot or a text, or take a screenshot
 * first and then do either. The caller gets the result through `onResult`; with `showResultInUI`,
 * a flow may also show the player a message. The two flows that take a screenshot build on
 * TakeScreenshotFlow, which fixes Begin and leaves Use and Tell to them. Their Use starts a second
 * flow and turns its outcome into a bool.
 */
#pragma once

#include "contracts/screen/Screenshots.h"
#include "contracts/services/GalleryImages.h"
#include "ui/flows/Flow.h"

#include <optional>
#include <string>

namespace kt7 {

// Writes a screenshot to the device's gallery, after asking for permission where needed.
class SaveAsGalleryImageClass final : public Flow<SaveGalleryImageResultResults> {
public:
    using Results = SaveGalleryImageResultResults;
    SaveAsGalleryImageClass(const FlowContext& context, std::shared_ptr<IScreenshot> screenshot, bool showResultInUI,
                            Action<Results> onResult);

protected:
    void Begin() override;
    void Tell(const Results& result) override;

private:
    void Save();

    // May be null or without a texture; the flow then ends with ErrorNull.
    const std::shared_ptr<IScreenshot> screenshot_;
    const bool showResultInUI_;
    // The name under which the picture was stored; empty until then and after a failure.
    std::string savedAs_;
};

// Passes a screenshot to another program.
class ShareImageClass final : public Flow<ShareImageResultResults> {
public:
    using Results = ShareImageResultResults;
    ShareImageClass(const FlowContext& context, std::shared_ptr<IScreenshot> screenshot, bool showResultInUI,
                    Action<Results> onResult);

protected:
    void Begin() override;
    void Tell(const Results& result) override;

private:
    const std::shared_ptr<IScreenshot> screenshot_;
    const bool showResultInUI_;
};

// Passes a text to another program; an empty text ends with ErrorUnknown.
class ShareTextClass final : public Flow<ShareTextResultResults> {
public:
    using Results = ShareTextResultResults;
    ShareTextClass(const FlowContext& context, std::string text, bool showResultInUI, Action<Results> onResult);

protected:
    void Begin() override;
    void Tell(const Results& result) override;

private:
    const std::string text_;
    const bool showResultInUI_;
};

// Takes a screenshot of a container and passes it to `Use`, which saves or shares it. Containers use `screenRect`
// only for photos of missions.
class TakeScreenshotFlow : public Flow<bool> {
protected:
    TakeScreenshotFlow(const FlowContext& context, IScreenshotProvider& provider, ScreenshotUseCases useCase,
                       bool isSharing, const std::optional<platform::Rect>& screenRect, Action<bool> onResult);

    void Begin() final;
    // Runs only with an existing screenshot and only if the flow isn't cancelled. An override must
    // see to it that End is called, since Begin doesn't do so after Use.
    virtual void Use(std::shared_ptr<IScreenshot> screenshot) = 0;

private:
    // Watched, not owned: if the provider is gone when the flow begins, the result is false.
    const std::weak_ptr<IScreenshotProvider> provider_;
    const ScreenshotUseCases useCase_;
    const bool isSharing_;
    const std::optional<platform::Rect> screenRect_;
};

class TakeScreenshotAndSaveAsGalleryImageClass final : public TakeScreenshotFlow {
public:
    TakeScreenshotAndSaveAsGalleryImageClass(const FlowContext& context, IScreenshotProvider& provider,
                                             ScreenshotUseCases useCase,
                                             const std::optional<platform::Rect>& screenRect, Action<bool> onResult)
        : TakeScreenshotFlow(context, provider, useCase, false, screenRect, std::move(onResult)) {}

protected:
    void Use(std::shared_ptr<IScreenshot> screenshot) override;
    // Shows a failure only if Use never ran.
    void Tell(const bool& saved) override;

private:
    bool isTold_ = false; // true once SaveAsGalleryImageClass runs, which shows the result itself
};

class TakeScreenshotAndShareClass final : public TakeScreenshotFlow {
public:
    TakeScreenshotAndShareClass(const FlowContext& context, IScreenshotProvider& provider, ScreenshotUseCases useCase,
                                const std::optional<platform::Rect>& screenRect, Action<bool> onResult)
        : TakeScreenshotFlow(context, provider, useCase, true, screenRect, std::move(onResult)) {}

protected:
    void Use(std::shared_ptr<IScreenshot> screenshot) override;
    // Shows a message only on failure, whether the screenshot or the sharing failed.
    void Tell(const bool& shared) override;
};

} // namespace kt7
