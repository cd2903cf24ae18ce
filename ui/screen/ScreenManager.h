#pragma once

#include "contracts/screen/ScreenTypes.h"
#include "core/components/RootCanvas.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace kt7 {

class IScreenManagerSettings : public IManagerSettings {
public:
    virtual kt7::RootCanvas* RootCanvas() const = 0; // gives the screen's scale; null: the scale is 1
};

class ScreenManagerSettings final : public ManagerSettingsBase<IScreenManagerSettings> {
public:
    explicit ScreenManagerSettings(platform::Ref<kt7::RootCanvas> rootCanvas) : rootCanvas_(std::move(rootCanvas)) {}
    kt7::RootCanvas* RootCanvas() const override { return rootCanvas_.Get(); }

private:
    platform::Ref<kt7::RootCanvas> rootCanvas_;
};

// The screen's properties as they were at the last call of Read.
class ScreenProperties final : public IScreenProperties {
public:
    platform::Vector2 ScreenScale() const override { return scale_; }
    platform::Vector2Int FullSize() const override { return size_; }
    platform::Rect SafeArea() const override { return safeArea_; }
    float DPI() const override { return dotsPerInch_; }
    ScreenSizeTypesPotentiallyWrong ScreenSizeType() const override {
        return ScreenSizeTypesPotentiallyWrongExtensions::FromSizeAndDPI(size_, dotsPerInch_);
    }

    // Returns whether a property has changed.
    bool Read(const RootCanvas* canvas);

private:
    platform::Vector2 scale_{1, 1};
    platform::Vector2Int size_;
    platform::Rect safeArea_;
    float dotsPerInch_ = 0;
};

namespace ScreenPropertiesExtensions {
ScreenOrientations OrientationSafeArea(const IScreenProperties& screen);
} // namespace ScreenPropertiesExtensions

// Reads the screen's properties once a frame. Listeners get the same object each time, with its new values.
class ScreenManager final : public ManagerBase<IScreenManager> {
public:
    ScreenManager();
    ~ScreenManager() override;

    IObservableObject<const IScreenProperties*>& ScreenProperties() override { return *observable_; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    void OnFrame();
    const RootCanvas* Canvas() const;

    kt7::ScreenProperties properties_;
    std::unique_ptr<WritableObservableObject<const IScreenProperties*>> observable_;
};

} // namespace kt7
