/*
 * Builds the views of tooltips and the components that offer them. A provider passes the pointer
 * events of its object to the TooltipManager, which calls Create when a tooltip is due and then
 * shows the result. The Tooltip template instantiates the view for its type, fades it in and lets
 * the UI component in it fill itself from the callbacks. ShowView places the view, for most types
 * a frame later, because its size is not known earlier. Providers take themselves off the manager
 * when they are disabled or destroyed, since it keeps plain pointers to them.
 */
#include "ui/widgets/messages/Tooltips.h"

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Tween.h"
#include "platform/ui/UiFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/messages/TooltipManager.h"

#include <utility>

namespace kt7 {

using platform::Vector2;

namespace {

constexpr Vector2 DistanceFromPointer(32, 24); // to the tooltip's nearest edge, in canvas units

// Creates the view of a tooltip: depending on `type`, in the middle of the screen or beside the pointer.
platform::SceneObject& ShowView(const IUIContext& context, const ITooltipManagerSettings& settings, TooltipTypes type,
                                Vector2 pointer) {
    platform::SceneObject* const tree = settings.GetTemplate(type);
    // Stops here with the name of the type, before anything is created.
    if (!tree) throw std::runtime_error("there is no view for tooltips of type " + platform::EnumName(type));
    platform::SceneObject& view = platform::Instantiate(*tree, &settings.TooltipCanvas()->Transform());
    view.SetActive(true);
    const IScreenProperties& screen = *context.ScreenManager()->ScreenProperties().Get();
    const Vector2 full(screen.FullSize());
    if (TooltipTypeExtensions::GetPlacementType(type) == TooltipPlacementTypes::CenterOfScreen) {
        view.Transform().SetPosition(platform::Vector3(full * 0.5f));
        return view;
    }
    view.Transform().SetPosition(platform::Vector3(full * 2)); // out of sight until it is laid out
    // The references turn null if the view or the canvas is destroyed before the next frame. The
    // other values are copied, so the function doesn't depend on the screen properties later.
    context.ThreadingManager()->ExecuteOnMainThreadNextFrame(
        Fn([rect = platform::Ref<platform::RectTransform>(view.Get<platform::RectTransform>()),
            canvas = platform::Ref<platform::Canvas>(settings.TooltipCanvas()), scale = screen.ScreenScale(), full,
            pointer] {
            if (!rect || !canvas) return;
            // Forces the layout, so that the size read next fits the content that was configured
            // meanwhile.
            platform::Canvas::LayoutNow();
            // From the pointer to the middle of the tooltip: the distance plus half the size,
            // first in canvas units and then multiplied by the scale. A view of 200 by 60 gives
            // (132, 54), and (264, 108) at a scale of 2.
            Vector2 away = DistanceFromPointer + rect->Size() * 0.5f;
            away = {away.x * scale.x, away.y * scale.y};
            // Puts the tooltip on the side with more room. On a screen of 1920 by 1080 with the
            // pointer at (1500, 300), x is beyond 960 and is mirrored, y is not: the middle comes
            // to (1236, 408).
            if (pointer.x > std::floor(full.x / 2)) away.x = -away.x;
            if (pointer.y > std::floor(full.y / 2)) away.y = -away.y;
            RectTransformExtensions::SetPositionIntoBounds(*rect, platform::Vector3(pointer + away),
                                                           canvas->Owner().Get<platform::RectTransform>(), scale, true,
                                                           true);
        }));
    return view;
}

// One tooltip from its creation to the end of its fade. TView is the component that is looked up
// in the template, TCallbacks the data it gets, and WhichType selects the template and the
// placement.
template <class TView, class TCallbacks, TooltipTypes WhichType>
class Tooltip final : public ITooltip {
public:
    Tooltip(const IUIContext& context, TCallbacks callbacks) : context_(context), callbacks_(std::move(callbacks)) {}

    TooltipTypes Type() const override { return WhichType; }
    // Stays true during the fade-out, until the view is destroyed.
    bool IsShown() const override { return static_cast<bool>(view_); }

    void ShowToBeCalledByManager(Vector2 pointerPosition) override {
        // A view that still exists, even one that fades out, is not shown again; the manager gets
        // a new tooltip from Create instead.
        if (view_) return;
        // Settings() is reached through the concrete class, so the context must supply a
        // TooltipManager; another implementation makes the cast throw.
        const auto& settings = dynamic_cast<const TooltipManager&>(*context_.TooltipManager()).Settings();
        view_ = &ShowView(context_, settings, WhichType, pointerPosition);
        group_ = &view_->template Add<platform::CanvasGroup>();
        // Starts invisible, so that the animation has the whole way to 1.
        group_->SetAlpha(0);
        group_->SetBlocksRaycasts(false); // the pointer must still hit the object below the tooltip
        group_->SetInteractable(false);
        fade_ = platform::AnimateAlpha(*group_, 1, settings.FadeInInSeconds());
        // Fills the view in the same frame, before ShowView's delayed function measures it. A
        // template without a TView appears unfilled.
        if (auto* const view = view_->template GetInChildren<TView>()) view->Configure(callbacks_);
    }

    void HideToBeCalledByManager() override {
        if (!view_) return;
        // Stops the fade-in, which would otherwise work against the fade-out on the same group.
        if (fade_) fade_->Kill();
        const auto& settings = dynamic_cast<const TooltipManager&>(*context_.TooltipManager()).Settings();
        const auto fade = platform::AnimateAlpha(*group_, 0, settings.FadeOutInSeconds());
        // Holds its own reference to the view, because the manager releases this tooltip right
        // after the call.
        fade->OnComplete([view = view_] { platform::Destroy(view.Get()); });
    }

private:
    // Only referred to, so the context must outlive the tooltip.
    const IUIContext& context_;
    const TCallbacks callbacks_;
    platform::Ref<platform::SceneObject> view_;
    platform::Ref<platform::CanvasGroup> group_;
    platform::Ref<platform::Tween> fade_;
};

using TooltipTextOnly = Tooltip<TooltipTextOnlyUI, TooltipTextOnlyCallbacks, TooltipTypes::TextOnly>;
using TooltipTextAndSprite =
    Tooltip<TooltipTextAndSpriteUI, TooltipTextAndSpriteCallbacks, TooltipTypes::UNUSED_TextAndSprite>;
using TooltipCreatureSizeClassesInfo =
    Tooltip<TooltipCreatureSizeClassesInfoUI, TooltipCreatureSizeClassesInfoCallbacks,
            TooltipTypes::CreatureSizeClassesInfo>;
using Tooltip2DThumbnail =
    Tooltip<Tooltip2DThumbnailUI, Tooltip2DThumbnailCallbacks, TooltipTypes::UNUSED_TwoDThumbnail>;

// A tooltip whose text was forgotten shows a word, so that its author notices.
std::shared_ptr<const IString> AuthoredText(const std::string& text) {
    return AsDirectString(text.empty() ? "Huhu" : text);
}

} // namespace

void TooltipTextOnlyUI::Describe(platform::Fields<TooltipTextOnlyUI>& fields) {
    fields("TextReplacement", &TooltipTextOnlyUI::TextReplacement);
}
void TooltipTextOnlyUI::Configure(const TooltipTextOnlyCallbacks& callbacks) {
    if (TextReplacement) TextReplacement->Reconfigure(callbacks.TooltipText);
}

void TooltipCreatureSizeClassesInfoUI::Row::Describe(platform::Fields<Row>& fields) {
    fields("Amount", &Row::Amount);
    fields("Multiplier", &Row::Multiplier);
    fields("AmountMultiplied", &Row::AmountMultiplied);
    fields("SizeClass", &Row::SizeClass);
}
void TooltipCreatureSizeClassesInfoUI::Describe(platform::Fields<TooltipCreatureSizeClassesInfoUI>& fields) {
    fields("S", &TooltipCreatureSizeClassesInfoUI::S);
    fields("M", &TooltipCreatureSizeClassesInfoUI::M);
    fields("L", &TooltipCreatureSizeClassesInfoUI::L);
    fields("TextReplacementAmountAOfB", &TooltipCreatureSizeClassesInfoUI::TextReplacementAmountAOfB);
    fields("TextReplacementUnitsAOfB", &TooltipCreatureSizeClassesInfoUI::TextReplacementUnitsAOfB);
    fields("HideIfAqariumLimitBelowAppLimit", &TooltipCreatureSizeClassesInfoUI::HideIfAqariumLimitBelowAppLimit);
}
// Reads the amounts once and doesn't listen for changes, so the numbers stay as they were when the
// tooltip appeared. Without a container the view keeps what its template contains. Widgets that
// the template doesn't assign are skipped one by one.
void TooltipCreatureSizeClassesInfoUI::Configure(const TooltipCreatureSizeClassesInfoCallbacks& callbacks) {
    if (!callbacks.ContainerWithCreatures) return;
    using SizeClasses = ILogicCreaturePrototypeSizeClasses;
    const IUIContext& context = *UIContext();
    ILidManager& texts = *context.LidManager();
    const auto current = callbacks.ContainerWithCreatures->GetCurrentCreatureAmounts();
    const auto maximum = callbacks.ContainerWithCreatures->GetMaximumCreatureAmounts(
        IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true);
    const std::pair<SizeClasses, const Row*> rows[] = {
        {SizeClasses::Small, &S}, {SizeClasses::Medium, &M}, {SizeClasses::Large, &L}};
    for (const auto& [sizeClass, row] : rows) {
        // If a class needs 2 units and there are 3 creatures of it, the row gets the amount 3, the
        // multiplier for 2 and the product 6.
        const int units = LogicCreaturePrototypeSizeClassExtensions::GetBaseUnitsNeeded(sizeClass);
        const int amount = current.GetAmount(sizeClass);
        if (row->Amount) row->Amount->Reconfigure(texts.GetIntAsIString(amount));
        if (row->Multiplier) row->Multiplier->Reconfigure(texts.GetAquariumUnitsMultiplier(units));
        if (row->AmountMultiplied) row->AmountMultiplied->Reconfigure(texts.GetIntAsIString(units * amount));
        if (row->SizeClass)
            row->SizeClass->Reconfigure(ImageReplacementV2Callbacks(
                context, LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(sizeClass)));
    }
    if (TextReplacementAmountAOfB)
        TextReplacementAmountAOfB->Reconfigure(
            texts.AppendDoubleAsterisk(texts.GetAOfB(current.AmountAny, maximum.AmountAny)));
    if (TextReplacementUnitsAOfB)
        TextReplacementUnitsAOfB->Reconfigure(
            texts.AppendAsterisk(texts.GetAOfB(current.BaseUnits, maximum.BaseUnits)));
    // The objects are visible only if the limit of creatures is below the limit of units: limits
    // of 50 creatures and 80 units show them, 80 and 80 hide them.
    for (const auto& object : HideIfAqariumLimitBelowAppLimit)
        if (object) object->SetActive(maximum.AmountAny < maximum.BaseUnits);
}

TooltipProviderBase::~TooltipProviderBase() = default;

// Compares with the object itself, so a pointer over one of its children doesn't count.
bool TooltipProviderBase::IsOver(const platform::PointerEvent& event) const { return event.Under == &Owner(); }

void TooltipProviderBase::OnPointerEnter(const platform::PointerEvent& event) {
    const IUIContext* const context = UIContext();
    if (!IsOver(event) || !context || !context->TooltipManager()) return;
    // Notes that the manager has heard of this object. Exit and Remove rely on this and don't
    // check the context again.
    entered_ = true;
    context->TooltipManager()->PointerEntered(*this, event);
}
void TooltipProviderBase::OnPointerMove(const platform::PointerEvent& event) {
    const IUIContext* const context = UIContext();
    if (!IsOver(event) || !context || !context->TooltipManager()) return;
    // Set here as well, since a movement can come without a new enter event, for instance after
    // Remove has cleared the flag.
    entered_ = true;
    context->TooltipManager()->PointerMoved(*this, event);
}
void TooltipProviderBase::OnPointerExit(const platform::PointerEvent& event) {
    // Reports any pointer that leaves: the TooltipManager ignores all but the one that it follows.
    if (entered_) UIContext()->TooltipManager()->PointerExited(*this, event);
}

// Resets the flag first, so being disabled and then destroyed tells the manager once. An object
// that no pointer has touched doesn't ask for the context at all.
void TooltipProviderBase::Remove() {
    if (std::exchange(entered_, false)) UIContext()->TooltipManager()->Remove(*this);
}
void TooltipProviderBase::DisableInternal() { Remove(); }
void TooltipProviderBase::DestroyInternal() { Remove(); }

void TooltipProviderTextOnly::Describe(platform::Fields<TooltipProviderTextOnly>& fields) {
    fields("TooltipText", &TooltipProviderTextOnly::TooltipText);
}
// Runs each time a tooltip is due, so a text that was changed in between appears in the next
// tooltip.
std::shared_ptr<ITooltip> TooltipProviderTextOnly::Create() {
    return std::make_shared<TooltipTextOnly>(*UIContext(), TooltipTextOnlyCallbacks{AuthoredText(TooltipText)});
}

void TooltipProviderTextAndSprite::Describe(platform::Fields<TooltipProviderTextAndSprite>& fields) {
    fields("TooltipText", &TooltipProviderTextAndSprite::TooltipText);
    fields("TooltipSprite", &TooltipProviderTextAndSprite::TooltipSprite);
}
std::shared_ptr<ITooltip> TooltipProviderTextAndSprite::Create() {
    return std::make_shared<TooltipTextAndSprite>(
        *UIContext(), TooltipTextAndSpriteCallbacks{AuthoredText(TooltipText), TooltipSprite});
}

// Asks the function for the text when the tooltip is due, not when the provider is set up. A null
// text is replaced by an empty one and, unlike authored texts, not by a visible word.
std::shared_ptr<ITooltip> TooltipProviderTextOnlyConfigurable::Create() {
    TextPtr text = text_();
    return std::make_shared<TooltipTextOnly>(*UIContext(),
                                             TooltipTextOnlyCallbacks{text ? std::move(text) : DirectString::Empty()});
}
// The container is looked up anew for each tooltip and may be null, which Configure accepts.
std::shared_ptr<ITooltip> TooltipProviderCreatureSizeClassesInfo::Create() {
    return std::make_shared<TooltipCreatureSizeClassesInfo>(*UIContext(),
                                                            TooltipCreatureSizeClassesInfoCallbacks{container_()});
}
std::shared_ptr<ITooltip> TooltipProvider2DThumbnail::Create() {
    return std::make_shared<Tooltip2DThumbnail>(*UIContext(), Tooltip2DThumbnailCallbacks{thumbnail_()});
}

} // namespace kt7
