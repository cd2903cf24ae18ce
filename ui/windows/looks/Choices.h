#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "ui/windows/Cards.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

// A window in which the player picks one of several things.
namespace kt7 {

struct Choice {
    const void* Thing; // identifies the item; never dereferenced
    std::shared_ptr<const IString> Name = {}, Details = {};
    std::shared_ptr<I2DThumbnailInfo> Picture = {};
    Func<bool> OnChoose = {}; // returns whether the window closes; if it is empty, the item can't be chosen
    std::shared_ptr<const IString> Level = {}; // the required level, if the player hasn't reached it
    ItemModelBase::Operation Info = {};
    std::shared_ptr<Shared> Holder = {}; // keeps the item alive while it is shown
};

// All items to choose from, and the text to show if there are none.
struct Choices {
    std::vector<Choice> All = {};
    const void* Present = nullptr; // the current item: it is framed and scrolled to the middle
    std::shared_ptr<const IString> NothingHere = {};
};

class ChoiceModel final : public ItemModelBase {
public:
    ChoiceModel(Choice shown, const Action<>& onChoose)
        : ItemModelBase(shown.Info), Shown(std::move(shown)), OnChoose(onChoose) {}
    ~ChoiceModel() override;

    const Choice Shown;
    const Action<> OnChoose;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext&) override { return Shown.Picture; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class ChoiceCardUI final : public ItemCardOf<ChoiceModel> {
public:
    ~ChoiceCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonChoose;
    platform::Ref<platform::SceneObject> ObjectLocked;
    platform::Ref<TextReplacementV2> TextLevel;
    static void Describe(platform::Fields<ChoiceCardUI>& fields);

protected:
    void ShowModel(ChoiceModel& model) override;
};

struct ChoiceWindow {
    ModalWindowTypes Kind;
    std::function<Choices(const IUIContext&)> All;
    ModalWindowTypes Type() const { return Kind; }

    // Makes a ChoiceWindow from a record that has the function `Choices All(const IUIContext&) const`.
    template <class T>
    static ChoiceWindow Of(const T& record) {
        const auto all = [record](const IUIContext& uiContext) { return record.All(uiContext); };
        if constexpr (requires { record.Type(); })
            return {record.Type(), all};
        else
            return {T::Type, all};
    }
};

class ModalWindowChoiceUI final : public ModalWindowUI<ChoiceWindow> {
public:
    ~ModalWindowChoiceUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    static void Describe(platform::Fields<ModalWindowChoiceUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
};

} // namespace kt7
