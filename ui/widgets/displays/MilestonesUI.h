#pragma once

#include "contracts/managers/Milestones.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/ScrollArea.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class EffectV2Base;
class ExtendedTextV2;
class GameReal;
class I2DThumbnailInfo;
class IString;
class TextReplacementV2;
class ThumbnailInUIV2;

// A feature that the career unlocks at a certain level.
class Milestone {
public:
    Milestone(Milestones milestone, std::shared_ptr<I2DThumbnailInfo> thumbnailInfo, int level,
              std::shared_ptr<const IString> name);
    static Milestone Create(Milestones milestone, GameReal& game);

    Milestones TheMilestone() const { return milestone_; }
    const std::shared_ptr<I2DThumbnailInfo>& ThumbnailInfo() const { return thumbnailInfo_; }
    const std::shared_ptr<const IString>& Name() const { return name_; }
    int Level() const { return level_; }
    std::string GetLevel(const IUIContext& uiContext) const;

private:
    Milestones milestone_;
    std::shared_ptr<I2DThumbnailInfo> thumbnailInfo_;
    int level_;
    std::shared_ptr<const IString> name_;
};

namespace MilestonesExtensions {
// Returns the milestones that this game has, sorted by the level that unlocks them.
std::vector<Milestone> All(GameReal& game);
} // namespace MilestonesExtensions

// Shows one milestone in MilestonesUI.
class MilestoneV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextTitle;
    platform::Ref<ThumbnailInUIV2> Thumbnail;
    platform::Ref<ExtendedTextV2> LevelWithNumber;
    platform::Ref<EffectV2Base> EffectLevelNotDone;

    void Reconfigure(const Milestone& milestone, const Milestone* previous, const Milestone* next, int gameLevel);
    // How far the player's level reaches into this cell, from 0 to 1.
    float RelativeLevelPosition() const { return relativeLevelPosition_; }
    static float GetRelativeLevelPosition(int level, const int* previous, const int* next, int gameLevel);

    static void Describe(platform::Fields<MilestoneV2UI>& fields);

private:
    float relativeLevelPosition_ = 0;
};

// Shows all milestones in a row, with a line that ends at the player's level.
class MilestonesUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::ScrollView> ScrollRect; // shows four whole cells, and fades parts of others at both ends
    platform::Ref<platform::RectTransform> Content; // a row that takes the width of its cells
    platform::Ref<platform::RectTransform> RTLineDone;
    platform::Ref<platform::SceneObject> TemplateMilestore; // with a MilestoneV2UI

    // `milestones` must be sorted by level.
    void Reconfigure(const std::vector<Milestone>& milestones, int currentLevel);
    static void Describe(platform::Fields<MilestonesUI>& fields);

private:
    void BeginWith(const MilestoneV2UI& cell);

    std::vector<platform::Ref<MilestoneV2UI>> cells_;
};

} // namespace kt7
