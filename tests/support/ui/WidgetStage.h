#pragma once

#include "contracts/windows/IUIManager.h"
#include "core/enums/SupportedLanguages.h"
#include "core/observables/ObservableObject.h"
#include "game/standins/UIManagerStandIn.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/style/UIStyles.h"

#include <functional>
#include <memory>
#include <string_view>

namespace kt7 {
class IInjectionManager;
class IUIContext;
class LocalisationManagerSettings;
class StartUp;
} // namespace kt7

namespace tests {

class StandInEngine;

// The UI manager for tests of widgets and for the gallery of widgets: has the real styles, but opens no windows.
// `Header` simulates the common header of windows.
class StyledUI final : public kt7::UIManagerStandIn, public kt7::UIStyles {
public:
    using HeaderTypes = kt7::ModalWindowCommonHeaderInfoShowTypes;
    std::unique_ptr<kt7::WritableObservableObject<HeaderTypes>> Header;
    kt7::IObservableObject<HeaderTypes>& ModalWindowCommonHeaderIsShown() override { return *Header; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;
};

// Creates a view from JSON text in the format of the files below content/ui/.
platform::SceneObject& LayView(std::string_view json, platform::Transform& parent);

// A root canvas with everything that widgets need: all managers as at start-up, including those for toasts, tooltips
// and flying coins. It is a component of the canvas, in the current world.
class WidgetStage final : public platform::Component {
public:
    // Creates a stage in the current world. `configure` may replace managers. If `canvas` is null, a canvas is created.
    static WidgetStage& Make(kt7::SupportedLanguages language = kt7::SupportedLanguages::English,
                             const std::function<void(kt7::StartUp&)>& configure = {},
                             platform::SceneObject* canvas = nullptr);
    ~WidgetStage() override;

    // The layer for widgets, below toasts, tooltips and flying coins
    platform::RectTransform& Views() const { return *views_; }
    kt7::IUIContext& UIContext() const { return *uiContext_; }
    kt7::IInjectionManager& Managers() const { return *managers_; }
    StyledUI& UI() const { return *ui_; }
    void Speak(kt7::SupportedLanguages language);

    platform::SceneObject& Lay(std::string_view json) const;  // creates a widget from JSON text, see LayView
    platform::SceneObject& Open(std::string_view path) const; // creates a copy of an authored view
    template <class T>
    T& Widget(std::string_view json) const {
        return *Lay(json).template Get<T>();
    }

    void OnFrame() override;

private:
    void Start(kt7::SupportedLanguages language, const std::function<void(kt7::StartUp&)>& configure);

    platform::Ref<platform::RectTransform> views_;
    std::unique_ptr<kt7::IInjectionManager> managers_;
    std::unique_ptr<kt7::IUIContext> uiContext_;
    std::shared_ptr<kt7::LocalisationManagerSettings> language_;
    std::shared_ptr<StandInEngine> engine_;
    std::shared_ptr<StyledUI> ui_;
};

} // namespace tests
