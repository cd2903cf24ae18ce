#pragma once

#include "core/engine/EngineHandlers.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/IObservableObject.h"

#include <memory>
#include <vector>

namespace tests {

// An engine manager without an engine: tests raise the engine's events, and find in the fields what was requested.
class StandInEngine final : public kt7::EngineHandlers<kt7::ManagerBase<kt7::IEngineManager>> {
public:
    StandInEngine();
    ~StandInEngine() override;

    // Raises the events that the real manager sends in each frame, and when the application goes to the background or
    // returns.
    void RaiseFrame();
    void RaisePause(bool paused);
    void RaiseLowMemory();

    void DestroySceneObject(platform::SceneObject*) override {}
    void DestroyEngineObject(platform::Object*) override {}
    void DestroyEngineObjectImmediate(platform::Object*) override {}
    void CollectGarbage() override {}
    void UnloadUnunsedAssets() override {}
    void FreeMemory(bool, bool) override {}
    void SetMaximumFrameRate(kt7::MaximumFramerateOptions option) override { frameRate = option; }
    std::string PasteFromClipboard() override { return clipboard; }
    std::string GetSystemLanguage() override { return language; }
    void OpenUrl(const std::string& url) override { openedUrls.push_back(url); }
    kt7::IWritableObservableObject<bool>& IsOnline() override;

    void RemoveAllChildren(platform::Transform&) override {}
    void CopyToClipboard(const std::string& text) override { clipboard = text; }
    void OpenEMail(const std::string& receiver, const std::string&, const std::string&) override {
        openedUrls.push_back("mailto:" + receiver);
    }
    std::string AppVersion() override { return "1.0"; }

    bool RunInBackground() const override { return runInBackground; }
    void SetRunInBackground(bool run) override { runInBackground = run; }
    std::string GetSystemFolder(kt7::SystemFolders) override { return folder; }
    void QuitApp() override { quit = true; }
    void HandleDeepLinkNow() override {}
    void SetKeepScreenOn(bool keepOn) override { keepScreenOn = keepOn; }
    platform::RoutineHandle StartRoutine(platform::Routine) override;

    std::string clipboard, language = "en-US", folder;
    std::vector<std::string> openedUrls;
    kt7::MaximumFramerateOptions frameRate = kt7::MaximumFramerateOptions::V60;
    bool keepScreenOn = false, runInBackground = false, quit = false;

private:
    std::unique_ptr<kt7::IWritableObservableObject<bool>> isOnline_;
};

} // namespace tests
