/*
 * Decides which view modes the player may switch to, and keeps the current mode of each sort in an
 * observable value. The classes share one pattern: CanRequest checks the game and often its
 * aquarium, Request stores the mode only if that check succeeds, and toggles for the UI are built
 * on these two. Resets of the UI, lighting and graphics modes write the value directly, while the
 * display state resets through Request. Lighting also depends on the UI mode, and the display
 * state needs OnFrame to be called regularly, as its delay is measured there.
 */
#include "ui/session/ViewModes.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/Changes.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"

namespace kt7 {

namespace {

bool Has(PermissionResults permission) { return PermissionResultExtensions::Has(permission); }

// Returns a toggle that is on while `owner` is in mode `on`. Switching it off requests the mode `off`.
template <class T, class TOwner, class TRequest>
std::shared_ptr<IToggleEncapsulationV2Callbacks> ToggleOf(const SessionContext& context, TOwner* owner, T on, T off,
                                                          TRequest request, bool alwaysInteractable = false) {
    // For the feed toggle, true becomes AquariumFeed and false becomes AquariumView.
    const auto wanted = [on, off](bool value) { return value ? on : off; };
    // The first callback carries out a flip and the second checks the mode to which that flip
    // would lead. The position is derived from the owner's observable mode rather than stored
    // here, so there is no second state to keep in step. The last callback asks about `on` even
    // while the toggle is already on. The owner is captured as a plain pointer.
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<T>>(
        context.UI.ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(
            Fn(owner, [owner, request, wanted](bool value) { request(*owner, wanted(value)); }),
            Fn(owner, [owner, wanted](bool value) { return owner->CanRequest(wanted(value)); })),
        &owner->Mode(), Fn([on](T value) { return value == on; }),
        Fn(owner, [owner, on, alwaysInteractable] { return alwaysInteractable || owner->CanRequest(on); }));
}

} // namespace

// Null has two causes: there is no game, or the game has no aquarium being worked on. Callers
// differ in what they make of it: aquarium modes of the UI are refused, whereas lighting and
// graphics modes then need only the game's permission.
Aquarium* SessionContext::AquariumWorkingOn() const { return Game ? Game->AquariumWorkingOn() : nullptr; }

UIModeImpl::UIModeImpl(const SessionContext& context)
    : context_(context), mode_(GameUIModeExtensions::Default, context.UI.ObservableObjectContext()) {}
UIModeImpl::~UIModeImpl() = default;

// Skips CanRequest, so it also works between games; GetDefault then receives null as the
// container.
void UIModeImpl::Reset() {
    ContainerBase* const shown = context_.Game ? context_.Game->ContainerWorkingOn().Get().get() : nullptr;
    mode_.Set(GameUIModeExtensions::GetDefault(shown));
}

bool UIModeImpl::CanRequest(GameUIModes mode) {
    using enum GameUIModes;
    // The test of Game has to come first, since the other two conditions dereference it.
    if (!context_.Game || !GameUIModeExtensions::Has(context_.Game->ContainerWorkingOn().Get().get(), mode) ||
        !Has(context_.Game->Permissions().SupportsUIMode(mode)))
        return false;
    // Relies on the order of the enum: the modes that need an aquarium's permission lie between
    // these two. A mode added outside this range would be allowed without asking the aquarium.
    if (mode < AquariumEditCreatures || mode > AquariumKnock) return true;
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    if (!aquarium) return false;
    const AquariumPermissionsImpl& permissions = aquarium->Permissions();
    switch (mode) {
    case AquariumEditCreatures: return Has(permissions.CanChangeCreatures());
    case AquariumEditDeco: return Has(permissions.CanChangeDecorationsInAnyWay());
    case AquariumEditGravel: return Has(permissions.CanChangeGravels());
    case AquariumEditBackground: return Has(permissions.CanChangeBackgrounds());
    case AquariumEditLight: return Has(permissions.CanChangeLights(true));
    case AquariumEditScattered: return Has(permissions.CanChangeScattereds(true));
    case AquariumFeed: return Has(permissions.CanFeed());
    // AquariumKnock arrives here, as would a mode added within the range without a case of its
    // own.
    default: return Has(permissions.CanKnock());
    }
}

// A refused request leaves the mode as it was. Requesting the current mode again counts as success
// if it is still permitted.
bool UIModeImpl::Request(GameUIModes mode) {
    const bool permitted = CanRequest(mode);
    if (permitted) mode_.Set(mode);
    return permitted;
}

// All these toggles look at the same mode. If knocking is on and feeding gets switched on, the
// mode changes from AquariumKnock to AquariumFeed, which turns the knock toggle off without
// further code.
std::shared_ptr<IToggleEncapsulationV2Callbacks> UIModeImpl::Toggle(GameUIModes on) {
    return ToggleOf(context_, this, on, GameUIModes::AquariumView,
                    [](UIModeImpl& owner, GameUIModes mode) { owner.Request(mode); });
}
std::shared_ptr<IToggleEncapsulationV2Callbacks> UIModeImpl::GetNewToggleEncapsulationCallbackFeedModeV2() {
    return Toggle(GameUIModes::AquariumFeed);
}
std::shared_ptr<IToggleEncapsulationV2Callbacks> UIModeImpl::GetNewToggleEncapsulationCallbackKnockModeV2() {
    return Toggle(GameUIModes::AquariumKnock);
}

LightingModeImpl::LightingModeImpl(const SessionContext& context, IUIMode& uiMode)
    : context_(context),
      uiMode_(uiMode),
      mode_(GameLightingModeExtensions::Default, context.UI.ObservableObjectContext()) {}
LightingModeImpl::~LightingModeImpl() = default;

bool LightingModeImpl::CanRequest(GameLightingModes mode) {
    // Day is available without a game or permission, so night mode can be left in every situation.
    if (mode == GameLightingModes::DayMode) return true;
    // A mode that CorrectLightingMode would replace under the current UI mode is refused here, not
    // silently corrected.
    if (GameUIModeExtensions::CorrectLightingMode(uiMode_.Mode().Get(), mode) != mode || !context_.Game ||
        !Has(context_.Game->Permissions().SupportsLightingMode(mode)))
        return false;
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    return !aquarium || Has(aquarium->Permissions().CanChangeLightingMode());
}

bool LightingModeImpl::Request(GameLightingModes mode, bool isUIOperation) {
    if (!CanRequest(mode)) return false;
    mode_.Set(mode);
    // Only operations by the player are reported to the graphics layer. Without a connection the
    // mode has still changed, so the result is true.
    IConnectionToGfx* const gfx = isUIOperation ? context_.UI.ConnectionToGfx() : nullptr;
    if (!gfx) return true;
    if (mode == GameLightingModes::NightMode)
        gfx->UI().ReportLampTurnOff();
    else
        gfx->UI().ReportLampTurnOn();
    return true;
}

// Request checks the correction against uiMode_, not against `mode`. So uiMode_ should already
// have its new value when this is called; otherwise a correction to anything but DayMode could be
// refused.
void LightingModeImpl::OnGameUIModeChanged(GameUIModes mode) {
    const GameLightingModes current = mode_.Get();
    const GameLightingModes corrected = GameUIModeExtensions::CorrectLightingMode(mode, current);
    if (corrected != current) Request(corrected, false);
}

std::shared_ptr<IToggleEncapsulationV2Callbacks> LightingModeImpl::GetNewToggleEncapsulationCallbackNightModeV2() {
    return ToggleOf(context_, this, GameLightingModes::NightMode, GameLightingModes::DayMode,
                    [](LightingModeImpl& owner, GameLightingModes mode) { owner.Request(mode, true); });
}

GfxDisplayModeImpl::GfxDisplayModeImpl(const SessionContext& context)
    : context_(context), mode_(GameGfxDisplayModeExtensions::Default, context.UI.ObservableObjectContext()) {}
GfxDisplayModeImpl::~GfxDisplayModeImpl() = default;

// Doesn't mark the game as changed, unlike Request, because the value comes from the game itself.
void GfxDisplayModeImpl::Reset() {
    mode_.Set(context_.Game ? context_.Game->InitialGfxDisplayMode() : GameGfxDisplayModeExtensions::Default);
}

bool GfxDisplayModeImpl::CanRequest(GameGfxDisplayModes mode) {
    if (mode == GameGfxDisplayModes::TwoD) return true;
    if (!context_.Game || !Has(context_.Game->Permissions().SupportsGfxDisplayMode(mode))) return false;
    Aquarium* const aquarium = context_.AquariumWorkingOn();
    return !aquarium || Has(aquarium->Permissions().CanChangeGameGfxDisplayMode());
}

bool GfxDisplayModeImpl::Request(GameGfxDisplayModes mode, bool isUIOperation) {
    if (!CanRequest(mode)) return false;
    // Has to precede the assignment below: afterwards both modes would be equal and no change
    // would be noticed.
    if (context_.Game) MarkedIf(mode_.Get() != mode, *context_.Game); // the save contains this mode
    mode_.Set(mode);
    IConnectionToGfx* const gfx = isUIOperation ? context_.UI.ConnectionToGfx() : nullptr;
    if (gfx) gfx->UI().ReportGameGfxDisplayModeChanged(mode);
    return true;
}

std::shared_ptr<IToggleEncapsulationV2Callbacks> GfxDisplayModeImpl::GetNewToggleEncapsulationV2Callback() {
    // The final `true` keeps the toggle operable even where ThreeD isn't permitted. A flip to
    // ThreeD is still checked by CanRequest.
    return ToggleOf(
        context_, this, GameGfxDisplayModes::ThreeD, GameGfxDisplayModes::TwoD,
        [](GfxDisplayModeImpl& owner, GameGfxDisplayModes mode) { owner.Request(mode, true); }, true);
}

UIModeDisplayStateImpl::UIModeDisplayStateImpl(const SessionContext& context)
    : context_(context), state_(GameUIModeDisplayStateExtensions::Default, context.UI.ObservableObjectContext()) {}
UIModeDisplayStateImpl::~UIModeDisplayStateImpl() = default;

bool UIModeDisplayStateImpl::CanRequest(GameUIModeDisplayStates state) {
    return state == GameUIModeDisplayStates::Default ||
           (context_.Game && Has(context_.Game->Permissions().SupportsUIModeDisplayState(state)));
}

bool UIModeDisplayStateImpl::Request(GameUIModeDisplayStates state) {
    if (!CanRequest(state)) return false;
    // The time is set only in the state PartiallyHidden. If it survived a return to Default,
    // OnFrame would later hide controls that the player had brought back. Requesting
    // PartiallyHidden again restarts the delay.
    partlyHiddenSince_.reset();
    if (state == GameUIModeDisplayStates::PartiallyHidden)
        partlyHiddenSince_ = DateTimeReplacement::SecondsSinceStartup();
    state_.Set(state);
    return true;
}

// Brings FullyHidden back to PartiallyHidden, and in PartiallyHidden renews the time. In Default
// there is nothing to bring back, and a request would start hiding.
void UIModeDisplayStateImpl::UIInteractionUnhiding() {
    if (state_.Get() != GameUIModeDisplayStates::Default) Request(GameUIModeDisplayStates::PartiallyHidden);
}

void UIModeDisplayStateImpl::OnFrame() {
    IModalWindowManager* const windows = context_.UI.ModalWindowManager();
    // A modal window counts as interaction in each frame, so the delay starts anew from the last
    // frame in which one was open or opening.
    if (windows && windows->OpeningOrOpenModalWindowCount() > 0) return UIInteractionUnhiding();
    // With an interaction at 10.0 seconds, nothing happens at 14.9, and at 15.0 the button is
    // hidden too. Success clears the time, so this happens once; a refusal keeps it, so the next
    // frame tries again.
    if (partlyHiddenSince_ && DateTimeReplacement::SecondsSinceStartup() - *partlyHiddenSince_ >= FullyHideAfterSeconds)
        Request(GameUIModeDisplayStates::FullyHidden);
}

} // namespace kt7
