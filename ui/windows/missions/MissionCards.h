#pragma once

#include "core/observables/IObservableObject.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"
#include "ui/windows/Cards.h"

#include <memory>
#include <variant>
#include <vector>

// The cards of missions: dives and games, tasks and achievements, kinds to breed and to find.
namespace kt7 {

class ButtonWithMonetaryValueV2Real;
class ExtendedImageAndTextV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ExtendedTextV2;
class ProgressIndicatorV2;
class TemplateV2Inflater;

class MissionCardModel : public ItemModelBase {
public:
    explicit MissionCardModel(std::shared_ptr<MissionEncapsulation> mission, Operation info = {})
        : ItemModelBase(std::move(info)), Mission(std::move(mission)) {}
    ~MissionCardModel() override;

    const std::shared_ptr<MissionEncapsulation> Mission;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override;
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const final;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const final;
};
class MainMissionCardModel final : public MissionCardModel {
public:
    using MissionCardModel::MissionCardModel;
    ~MainMissionCardModel() override;
};
class KindMissionCardModel final : public MissionCardModel {
public:
    explicit KindMissionCardModel(std::shared_ptr<MissionEncapsulation> mission, Operation info, Operation unlock = {})
        : MissionCardModel(std::move(mission), std::move(info)), Unlock(std::move(unlock)) {}
    ~KindMissionCardModel() override;

    const Operation Unlock; // buys the habitat where the kind lives; may be null
};
class GoalCardModel final : public MissionCardModel {
public:
    using MissionCardModel::MissionCardModel;
    ~GoalCardModel() override;
};

// Base class of the cards of missions. Observes values of its mission until it shows another one.
class MissionCardUI : public ItemCardUI {
public:
    ~MissionCardUI() override;

protected:
    template <class TSource>
    void Follow(TSource& source, const Action<>& onChange) {
        source.Listen(onChange, false);
        unfollow_.push_back(Fn([&source, onChange] { source.Unlisten(onChange); }));
    }
    void Forget();
    void DestroyInternal() override;

private:
    std::vector<Action<>> unfollow_;
};

class MainMissionCardUI final : public MissionCardUI {
public:
    using Model = MainMissionCardModel;
    ~MainMissionCardUI() override;

    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<ButtonReplacementV2> ButtonPlayNow;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonPlayLater1, ButtonPlayLater2;
    platform::Ref<ExtendedTextV2> StopWatchTimeBlocked;
    platform::Ref<TemplateV2Inflater> TemplateInflater; // shells in the background, chosen by the index in the list

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<MainMissionCardUI>& fields);

private:
    void ShowState();
    void ShowTime();

    std::shared_ptr<MainMissionEncapsulation> mission_;
};

// One of today's tasks, or an achievement with its medal.
class GoalCardUI final : public MissionCardUI {
public:
    using Model = GoalCardModel;
    using Goal =
        std::variant<std::shared_ptr<MissionDailyEncapsulation>, std::shared_ptr<MissionAchievementEncapsulation>>;
    ~GoalCardUI() override;

    platform::Ref<ImageReplacementV2> ImageSign;
    platform::Ref<platform::SceneObject> ObjectGlow, ObjectDone;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<ProgressIndicatorV2> ProgressIndicator;
    platform::Ref<ButtonReplacementV2> ButtonClaim;
    platform::Ref<TemplateV2Inflater> TemplateInflater; // shells or bubbles, chosen by the index in the list

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<GoalCardUI>& fields);

private:
    void ShowGoal();

    Goal goal_;
};

// A kind of creature to breed or to find.
class KindMissionCardUI final : public MissionCardUI {
public:
    using Model = KindMissionCardModel;
    ~KindMissionCardUI() override;

    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<platform::SceneObject> ObjectDone, ObjectLocked;
    platform::Ref<platform::SceneObject> ObjectLevel; // shown while the player's level is too low
    platform::Ref<TextReplacementV2> TextLevel;
    platform::Ref<ButtonReplacementV2> ButtonUnlock; // buys the kind's habitat
    platform::Ref<ButtonReplacementV2> ButtonLab;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<KindMissionCardUI>& fields);

private:
    void ShowDone();

    std::shared_ptr<MissionEncapsulation> mission_;
};

} // namespace kt7
