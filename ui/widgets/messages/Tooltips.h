#pragma once

#include "contracts/screen/ITooltipManager.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"

#include <memory>
#include <string>
#include <vector>

// The kinds of tooltips. Each has a view and at least one class of providers. A provider is on the object that has the
// tooltip; this object needs a graphic of its own that takes touches.
namespace kt7 {

class I2DThumbnailInfo;
class IContainerWithCreatures;
class IString;
class ImageReplacementV2;
class TextReplacementV2;

struct TooltipTextOnlyCallbacks {
    std::shared_ptr<const IString> TooltipText;
};
struct TooltipTextAndSpriteCallbacks {
    std::shared_ptr<const IString> TooltipText;
    platform::Sprite TooltipSprite;
};
struct TooltipCreatureSizeClassesInfoCallbacks {
    IContainerWithCreatures* ContainerWithCreatures = nullptr;
};
struct Tooltip2DThumbnailCallbacks {
    std::shared_ptr<I2DThumbnailInfo> TwoDThumbnailInfo;
};

class TooltipTextOnlyUI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextReplacement;
    void Configure(const TooltipTextOnlyCallbacks& callbacks);
    static void Describe(platform::Fields<TooltipTextOnlyUI>& fields);
};

// No template uses it so far.
class TooltipTextAndSpriteUI final : public ComponentExtensionBase {
public:
    void Configure(const TooltipTextAndSpriteCallbacks&) {}
    static void Describe(platform::Fields<TooltipTextAndSpriteUI>&) {}
};

// No template uses it so far.
class Tooltip2DThumbnailUI final : public ComponentExtensionBase {
public:
    void Configure(const Tooltip2DThumbnailCallbacks&) {}
    static void Describe(platform::Fields<Tooltip2DThumbnailUI>&) {}
};

// Shows how much of a container's capacity its creatures use.
class TooltipCreatureSizeClassesInfoUI final : public ComponentExtensionBase {
public:
    struct Row {
        platform::Ref<TextReplacementV2> Amount, Multiplier, AmountMultiplied;
        platform::Ref<ImageReplacementV2> SizeClass;
        static void Describe(platform::Fields<Row>& fields);
    };
    Row S, M, L;
    platform::Ref<TextReplacementV2> TextReplacementAmountAOfB, TextReplacementUnitsAOfB;
    std::vector<platform::Ref<platform::SceneObject>> HideIfAqariumLimitBelowAppLimit;

    void Configure(const TooltipCreatureSizeClassesInfoCallbacks& callbacks);
    static void Describe(platform::Fields<TooltipCreatureSizeClassesInfoUI>& fields);
};

// Tells the TooltipManager when a finger, the mouse or a pen enters, moves over or leaves this object. Entering or
// moving over its children isn't reported.
class TooltipProviderBase : public ComponentExtensionBase, public platform::PointerHover, public ITooltipable {
public:
    ~TooltipProviderBase() override;

    void OnPointerEnter(const platform::PointerEvent& event) override;
    void OnPointerExit(const platform::PointerEvent& event) override;
    void OnPointerMove(const platform::PointerEvent& event) override;

protected:
    void DisableInternal() override;
    void DestroyInternal() override;

private:
    bool IsOver(const platform::PointerEvent& event) const;
    void Remove();

    bool entered_ = false;
};

// No template uses it so far.
class TooltipProviderTextOnly final : public TooltipProviderBase {
public:
    std::string TooltipText;
    std::shared_ptr<ITooltip> Create() override;
    static void Describe(platform::Fields<TooltipProviderTextOnly>& fields);
};

// No template uses it so far.
class TooltipProviderTextAndSprite final : public TooltipProviderBase {
public:
    std::string TooltipText;
    platform::Sprite TooltipSprite;
    std::shared_ptr<ITooltip> Create() override;
    static void Describe(platform::Fields<TooltipProviderTextAndSprite>& fields);
};

// This provider and those that follow in this file get their content only when the tooltip appears.
class TooltipProviderTextOnlyConfigurable final : public TooltipProviderBase {
public:
    using TextPtr = std::shared_ptr<const IString>;

    void Reconfigure(Func<TextPtr> text) { text_ = std::move(text); }
    void Reconfigure(TextPtr text) {
        text_ = Fn([text = std::move(text)] { return text; });
    }
    std::shared_ptr<ITooltip> Create() override;
    static void Describe(platform::Fields<TooltipProviderTextOnlyConfigurable>&) {}

private:
    Func<TextPtr> text_;
};

class TooltipProviderCreatureSizeClassesInfo final : public TooltipProviderBase {
public:
    void Reconfigure(Func<IContainerWithCreatures*> container) { container_ = std::move(container); }
    std::shared_ptr<ITooltip> Create() override;
    static void Describe(platform::Fields<TooltipProviderCreatureSizeClassesInfo>&) {}

private:
    Func<IContainerWithCreatures*> container_;
};

// No template uses it so far.
class TooltipProvider2DThumbnail final : public TooltipProviderBase {
public:
    void Reconfigure(Func<std::shared_ptr<I2DThumbnailInfo>> thumbnail) { thumbnail_ = std::move(thumbnail); }
    std::shared_ptr<ITooltip> Create() override;
    static void Describe(platform::Fields<TooltipProvider2DThumbnail>&) {}

private:
    Func<std::shared_ptr<I2DThumbnailInfo>> thumbnail_;
};

} // namespace kt7
