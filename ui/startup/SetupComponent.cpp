/*
 * Connects the names used in the content template with the members of the setup structs, so that
 * loading the template can fill in the scene objects. Each Describe lists the fields of one
 * struct, and that of SetupComponent joins them into a tree. The waiting overlay also makes the
 * asset loader hurry for as long as it is enabled.
 */
#include "ui/startup/SetupComponent.h"

#include "platform/content/AssetLoader.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/money/ParticleManager.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"

namespace kt7 {

using platform::Fields;

// Show activates the overlay's object, which leads here, and Hide leads to the counterpart below.
// The argument is ignored, so this applies to every enabling, not just the first.
void PleaseWaitOverlay::EnableInternal(bool) { platform::World::Now().Content().Assets().Hurry(true); }
void PleaseWaitOverlay::DisableInternal() { platform::World::Now().Content().Assets().Hurry(false); }

// The strings are the names in the template. A member can be renamed freely, but a changed string
// has to be changed in the template too.
void SetupDragDrop::Describe(Fields<SetupDragDrop>& fields) {
    fields("Canvas", &SetupDragDrop::Canvas);
    fields("OuterDragBounds", &SetupDragDrop::OuterDragBounds);
}
void SetupTooltip::Describe(Fields<SetupTooltip>& fields) { fields("Canvas", &SetupTooltip::Canvas); }
void SetupUI::Describe(Fields<SetupUI>& fields) {
    fields("RootCanvas", &SetupUI::RootCanvas);
    // The template may leave this out, so code that uses Layers has to expect an empty reference.
    fields("Layers", &SetupUI::Layers).Optional();
    fields("PleaseWaitStartup", &SetupUI::PleaseWaitStartup);
    fields("PleaseWaitComputation", &SetupUI::PleaseWaitComputation);
}
void SetupWindows::Describe(Fields<SetupWindows>& fields) {
    fields("Canvas", &SetupWindows::Canvas);
    fields("Header", &SetupWindows::Header);
}
void SetupHuds::Describe(Fields<SetupHuds>& fields) { fields("Canvas", &SetupHuds::Canvas); }
void SetupToast::Describe(Fields<SetupToast>& fields) {
    fields("Canvas", &SetupToast::Canvas);
    fields("Template", &SetupToast::Template).Mark("Template");
}
void SetupTutorial::Describe(Fields<SetupTutorial>& fields) { fields("Canvas", &SetupTutorial::Canvas); }
void SetupParticles::Describe(Fields<SetupParticles>& fields) {
    fields("Set", &SetupParticles::Set);
    // These four members have the same type, so the compiler wouldn't notice if two were swapped;
    // coins would then fly to the wrong place.
    fields("CoinsAttractorPos", &SetupParticles::CoinsAttractorPos);
    fields("DiamondsAttractorPos", &SetupParticles::DiamondsAttractorPos);
    fields("CoinsAttractorPosOutside", &SetupParticles::CoinsAttractorPosOutside);
    fields("DiamondsAttractorPosOutside", &SetupParticles::DiamondsAttractorPosOutside);
}

// These names form the outer level: the root canvas is found under "UI" and there under
// "RootCanvas". A new part needs a line here besides its own Describe.
void SetupComponent::Describe(Fields<SetupComponent>& fields) {
    fields("DragDrop", &SetupComponent::DragDrop);
    fields("Tooltip", &SetupComponent::Tooltip);
    fields("UI", &SetupComponent::UI);
    fields("Window", &SetupComponent::Window);
    fields("Hud", &SetupComponent::Hud);
    fields("Toast", &SetupComponent::Toast);
    fields("Tutorial", &SetupComponent::Tutorial);
    fields("Particles", &SetupComponent::Particles);
}

} // namespace kt7
