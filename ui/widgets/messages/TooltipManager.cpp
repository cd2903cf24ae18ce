/*
 * Decides when a tooltip appears and disappears. Pointer events record the object under the
 * pointer and the time of the last movement; OnUpdate creates and shows the tooltip once the
 * pointer has rested long enough. Leaving the object, removing it or pressing the back key ends in
 * Clear, which also frees the manager to follow another pointer.
 */
#include "ui/widgets/messages/TooltipManager.h"

#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "platform/scene/World.h"
#include "platform/ui/PointerEvents.h"
#include "platform/views/Mapping.h"

#include <utility>

namespace kt7 {

struct TooltipManagerSettings::Templates : platform::Mapping<TooltipTypes, platform::Asset<platform::SceneObject>> {
    using Mapping::Mapping;
};

void TooltipManagerSettings::AddMappings(platform::Content& content) {
    platform::AddMapping<TooltipTypes, platform::Asset<platform::SceneObject>>(content, "tooltips");
}

TooltipManagerSettings::TooltipManagerSettings(platform::Ref<platform::Canvas> canvas) : canvas_(canvas) {}
// Defined here because the unique_ptr needs the complete type Templates to delete it.
TooltipManagerSettings::~TooltipManagerSettings() = default;

platform::SceneObject* TooltipManagerSettings::GetTemplate(TooltipTypes type) const {
    // Loads the mapping at the first request and keeps it for later ones.
    if (!templates_) templates_ = std::make_unique<Templates>("tooltips");
    return (*templates_)[type].Get();
}

TooltipManager::TooltipManager() = default;
TooltipManager::~TooltipManager() = default;

void TooltipManager::InjectionManagerSetCalledOnceOnly() {
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&TooltipManager::OnUpdate>(this));
    InjectionManager()->Get<IBackKeyManager>()->Register(*this);
    settings_ = InjectionManager()->Get<ITooltipManagerSettings>();
}

// The first pointer that reports something is followed until Clear; events of other pointers are
// ignored meanwhile.
bool TooltipManager::Considers(const platform::PointerEvent& event) const {
    return !currentPointerId_ || *currentPointerId_ == event.PointerId;
}

void TooltipManager::PointerEntered(ITooltipable& tooltipable, const platform::PointerEvent& event) {
    PointerMoved(tooltipable, event);
}

// Lets the tooltip of an object appear after a delay, which each movement on the object restarts.
void TooltipManager::PointerMoved(ITooltipable& tooltipable, const platform::PointerEvent& event) {
    if (!Considers(event)) return;
    // Moving on the same object keeps its tooltip; reaching another one hides the old tooltip at
    // once, not after the delay.
    if (&tooltipable != tooltipableLastShown_) HideShown();
    tooltipableToBeShown_ = &tooltipable;
    position_ = event.Position;
    currentPointerId_ = event.PointerId;
    lastChange_ = DateTimeReplacement::SecondsSinceStartup();
}

void TooltipManager::PointerExited(ITooltipable&, const platform::PointerEvent& event) {
    if (Considers(event)) Clear();
}

void TooltipManager::Remove(ITooltipable& tooltipable) {
    // The manager holds plain pointers to these objects, so they must be removed before they die.
    if (&tooltipable == tooltipableToBeShown_ || &tooltipable == tooltipableLastShown_) Clear();
}

void TooltipManager::HideShown() {
    tooltipableLastShown_ = nullptr;
    if (const auto shown = std::exchange(tooltipLastShown_, nullptr)) shown->HideToBeCalledByManager();
}

void TooltipManager::Clear() {
    tooltipableToBeShown_ = nullptr;
    currentPointerId_.reset();
    HideShown();
}

void TooltipManager::OnUpdate() {
    // A movement on an object whose tooltip is shown sets lastChange_ again; the last condition
    // prevents a second tooltip for it.
    if (!tooltipableToBeShown_ || !lastChange_ || tooltipableToBeShown_ == tooltipableLastShown_) return;
    // With a delay of 0.1 and the last movement at 5.0, the first update after 5.1 shows the
    // tooltip.
    if (*lastChange_ >= DateTimeReplacement::SecondsSinceStartup() - settings_->DelayInSeconds()) return;
    lastChange_.reset();
    tooltipableLastShown_ = tooltipableToBeShown_;
    tooltipLastShown_ = tooltipableToBeShown_->Create();
    tooltipLastShown_->ShowToBeCalledByManager(position_);
}

// Consumes the key only if it closed a tooltip. The next movement on the object starts the delay
// anew.
BackKeyHandlerResults TooltipManager::OnBackKeyPressed() {
    if (!IsShown()) return BackKeyHandlerResults::NotHandledContinue;
    Clear();
    return BackKeyHandlerResults::Handled;
}

} // namespace kt7
