#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"
#include "core/components/ComponentExtensionBaseNoInjection.h"
#include "core/components/RootCanvas.h"
#include "platform/scene/Ref.h"

namespace platform {
class Canvas;
class RectTransform;
template <class T>
class Fields;
} // namespace platform

namespace kt7 {

class ModalWindowCommonHeaderUI;
class UIParticleInfo;

// Covers the screen from Show to Hide, while the player has to wait.
class PleaseWaitOverlay final : public ComponentExtensionBaseNoInjection, public IPleaseWait {
public:
    void Show() override { Owner().SetActive(true); }
    void Hide() override { Owner().SetActive(false); }

    static void Describe(platform::Fields<PleaseWaitOverlay>&) {}

private:
    void EnableInternal(bool started) override;
    void DisableInternal() override;
};

// Each of the following structs contains the scene objects that one part of the UI needs. The template of
// SetupComponent sets them.
struct SetupDragDrop {
    platform::Ref<platform::Canvas> Canvas; // parent of dragged items
    platform::Ref<platform::RectTransform> OuterDragBounds;
    static void Describe(platform::Fields<SetupDragDrop>& fields);
};

struct SetupTooltip {
    platform::Ref<platform::Canvas> Canvas;
    static void Describe(platform::Fields<SetupTooltip>& fields);
};

struct SetupUI {
    platform::Ref<kt7::RootCanvas> RootCanvas;
    platform::Ref<platform::SceneObject> Layers;        // objects that need the managers; inactive until these exist
    platform::Ref<PleaseWaitOverlay> PleaseWaitStartup; // while a game is loaded or replaced
    platform::Ref<PleaseWaitOverlay> PleaseWaitComputation; // during long work of the graphics layer
    static void Describe(platform::Fields<SetupUI>& fields);
};

struct SetupWindows {
    platform::Ref<platform::Canvas> Canvas;
    platform::Ref<ModalWindowCommonHeaderUI> Header; // shared by the windows
    static void Describe(platform::Fields<SetupWindows>& fields);
};

struct SetupHuds {
    platform::Ref<platform::Canvas> Canvas;
    static void Describe(platform::Fields<SetupHuds>& fields);
};

struct SetupToast {
    platform::Ref<platform::Canvas> Canvas;
    platform::Ref<platform::SceneObject> Template;
    static void Describe(platform::Fields<SetupToast>& fields);
};

struct SetupTutorial {
    platform::Ref<platform::Canvas> Canvas;
    static void Describe(platform::Fields<SetupTutorial>& fields);
};

// The particles of flying coins and diamonds, and where they fly to; see ParticleTargets.
struct SetupParticles {
    platform::Ref<UIParticleInfo> Set;
    platform::Ref<platform::RectTransform> CoinsAttractorPos, DiamondsAttractorPos;
    platform::Ref<platform::RectTransform> CoinsAttractorPosOutside, DiamondsAttractorPosOutside;
    static void Describe(platform::Fields<SetupParticles>& fields);
};

// The scene objects that are needed to start the UI.
class SetupComponent final : public ComponentExtensionBaseNoInjection {
public:
    SetupDragDrop DragDrop;
    SetupTooltip Tooltip;
    SetupUI UI;
    SetupWindows Window;
    SetupHuds Hud;
    SetupToast Toast;
    SetupTutorial Tutorial;
    SetupParticles Particles;

    static void Describe(platform::Fields<SetupComponent>& fields);
};

} // namespace kt7
