#include "ui/widgets/displays/MilestonesUI.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IGfxGame.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameContextImpl.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "platform/base/EnumTable.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"

#include <algorithm>
#include <cmath>
#include <variant>

namespace kt7 {

namespace {

using Features = IGfxGameRealPrototypeSpecialLevelFeatures;
using Skill = ILogicSkillTypes;
using Picture = IGfxGameThumbnails;

// Where a milestone's level and picture come from. `Level` is the skill that unlocks the milestone, or an entry in the
// table of special levels.
struct Source {
    std::variant<Skill, Features> Level;
    Picture Thumbnail;
    IconTypesV2 Icon = IconTypesV2::Fish; // shown if there is no picture
};

const Source& SourceOf(Milestones milestone) {
    static constexpr platform::EnumTable<Milestones, Source> sources({
        {Milestones::Personalize, {Skill::ScientistStickerUpgrade, Picture::Personalize, IconTypesV2::Personalize}},
        {Milestones::Recolor, {Skill::FeatureRecolorCreatures, Picture::Recolor, IconTypesV2::Color}},
        {Milestones::Shark, {Features::Shark, Picture::Shark, IconTypesV2::CallShark}},
        {Milestones::Lights, {Skill::FeatureLights, Picture::Lights, IconTypesV2::Light}},
        {Milestones::Scattered, {Skill::FeatureScattered, Picture::Scattered, IconTypesV2::Scattered}},
        {Milestones::Saltwater, {Skill::FeatureSaltwater, Picture::Saltwater, IconTypesV2::Saltwater}},
        {Milestones::XBreed, {Skill::FeatureXBreedAtAll, Picture::XBreed, IconTypesV2::XBreed}},
        {Milestones::ShallowHabitat, {Skill::FeatureShallowHabitats, Picture::ShallowHabitat, IconTypesV2::Habitats}},
        {Milestones::Discoveries, {Skill::FeatureDiscoveries, Picture::Discoveries, IconTypesV2::Discover}},
        {Milestones::Axolotl, {Features::Axolotl, Picture::Axolotl}},
        {Milestones::Crab, {Features::Crab, Picture::Crab}},
        {Milestones::Turtle, {Features::Turtle, Picture::Turtle}},
        {Milestones::Saurus, {Features::Saurus, Picture::Saurus}},
        {Milestones::LevelCap, {Features::LevelCap, Picture::LevelCap, IconTypesV2::Crown}},
        {Milestones::Megalodon, {Features::Megalodon, Picture::Megalodon}},
        {Milestones::Dolphin, {Features::Dolphin, Picture::Dolphin}},
        {Milestones::Whale, {Features::Whale, Picture::Whale}},
        {Milestones::Piranha, {Features::Piranha, Picture::Piranha, IconTypesV2::Piranha}},
        {Milestones::SpecialCreatureA, {Features::SpecialFishA, Picture::SpecialFishA}},
        {Milestones::SpecialCreatureB, {Features::SpecialFishB, Picture::SpecialFishB}},
        {Milestones::Jelly, {Skill::FeatureJellywater, Picture::Jelly, IconTypesV2::Jellywater}},
    });
    return sources[milestone];
}

} // namespace

Milestone::Milestone(Milestones milestone, std::shared_ptr<I2DThumbnailInfo> thumbnailInfo, int level,
                     std::shared_ptr<const IString> name)
    : milestone_(milestone), thumbnailInfo_(std::move(thumbnailInfo)), level_(level), name_(std::move(name)) {}

Milestone Milestone::Create(Milestones milestone, GameReal& game) {
    const Source& source = SourceOf(milestone);
    const int level = std::holds_alternative<Skill>(source.Level)
                          ? game.Skills().GetSkill(std::get<Skill>(source.Level))->GameLevelRequired()
                          : game.GetLevel(std::get<Features>(source.Level));
    return {milestone,
            game.GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(source.Thumbnail, Get2DThumbnailInfoUseCases::Standard),
            level, game.GameContext().LidManager()->GetMilestoneName(milestone)};
}

std::string Milestone::GetLevel(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetIntAsString(level_);
}

std::vector<Milestone> MilestonesExtensions::All(GameReal& game) {
    std::vector<Milestone> all;
    for (const Milestones milestone : platform::EnumValues<Milestones>())
        if (Milestone made = Milestone::Create(milestone, game); made.Level() >= 0) all.push_back(std::move(made));
    std::ranges::stable_sort(all, {}, [](const Milestone& milestone) { return milestone.Level(); });
    return all;
}

void MilestoneV2UI::Describe(platform::Fields<MilestoneV2UI>& fields) {
    fields("TextTitle", &MilestoneV2UI::TextTitle);
    fields("Thumbnail", &MilestoneV2UI::Thumbnail);
    fields("LevelWithNumber", &MilestoneV2UI::LevelWithNumber);
    fields("EffectLevelNotDone", &MilestoneV2UI::EffectLevelNotDone);
}

void MilestoneV2UI::Reconfigure(const Milestone& milestone, const Milestone* previous, const Milestone* next,
                                int gameLevel) {
    if (TextTitle) TextTitle->Reconfigure(milestone.Name());
    if (Thumbnail) {
        const std::shared_ptr<I2DThumbnailInfo> picture = milestone.ThumbnailInfo();
        Thumbnail->Show(picture ? picture
                                : InternalTwoDThumbnailInfoImpl::WithIconTypeV2(
                                      SourceOf(milestone.TheMilestone()).Icon, *UIContext()));
    }
    if (EffectLevelNotDone) EffectLevelNotDone->SetOrUnset(gameLevel < milestone.Level());
    if (LevelWithNumber) LevelWithNumber->Reconfigure(AsDirectString(milestone.GetLevel(*UIContext())));
    const int before = previous ? previous->Level() : 0, after = next ? next->Level() : 0;
    relativeLevelPosition_ =
        GetRelativeLevelPosition(milestone.Level(), previous ? &before : nullptr, next ? &after : nullptr, gameLevel);
}

// Returns how far `gameLevel` reaches into the cell of a milestone. The cell extends from half-way to the previous
// milestone (the first cell: from level 0) to half-way to the next one; the milestone's own level is in the middle.
float MilestoneV2UI::GetRelativeLevelPosition(int level, const int* previous, const int* next, int gameLevel) {
    const float own = static_cast<float>(level), reached = static_cast<float>(gameLevel);
    const float before = previous ? static_cast<float>(*previous) : 0,
                after = next ? static_cast<float>(*next) : 0x1p31f;
    if (gameLevel == level) return next && *next == level ? 1 : 0.5f;
    if (gameLevel < level) {
        if (before == 0) return platform::Clamp01(reached / own * 0.5f);
        const float half = (own - before) * 0.5f, middle = before + half;
        return reached < middle ? 0 : platform::Clamp01((reached - middle) * 0.5f / half);
    }
    const float half = (after - own) * 0.5f, middle = after - half;
    if (reached >= middle) return 1;
    return 0.5f + platform::Clamp01(0.5f + (reached - middle) / half * 0.5f);
}

void MilestonesUI::Describe(platform::Fields<MilestonesUI>& fields) {
    fields("ScrollRect", &MilestonesUI::ScrollRect);
    fields("Content", &MilestonesUI::Content);
    fields("RTLineDone", &MilestonesUI::RTLineDone);
    fields("TemplateMilestore", &MilestonesUI::TemplateMilestore).Mark("Template");
}

void MilestonesUI::Reconfigure(const std::vector<Milestone>& milestones, int currentLevel) {
    const MilestoneV2UI* reached = nullptr;
    float sum = 0;
    for (size_t i = 0; i < std::max(milestones.size(), cells_.size()); ++i) {
        if (i == cells_.size()) {
            platform::SceneObject& cell = platform::Instantiate(*TemplateMilestore, Content.Get());
            cells_.emplace_back(cell.GetInChildren<MilestoneV2UI>());
        }
        if (!cells_[i]) continue;
        cells_[i]->Owner().SetActive(i < milestones.size());
        if (i >= milestones.size()) continue;
        cells_[i]->Reconfigure(milestones[i], i > 0 ? &milestones[i - 1] : nullptr,
                               i + 1 < milestones.size() ? &milestones[i + 1] : nullptr, currentLevel);
        sum += cells_[i]->RelativeLevelPosition();
        if (milestones[i].Level() <= currentLevel) reached = cells_[i];
    }
    const float share = milestones.empty() ? 0 : sum / static_cast<float>(milestones.size());
    RTLineDone->SetAnchors(RTLineDone->AnchorMin(), {share, RTLineDone->AnchorMax().y});
    platform::Canvas::LayoutNow();
    if (reached) BeginWith(*reached);

    // The row slides into place from the left.
    const platform::Vector2 place = ScrollRect->NormalizedPosition();
    if (place.x >= 1) return;
    const float start = std::min(place.x + 0.1f, 1.0f);
    ScrollRect->SetNormalizedPosition({start, place.y});
    platform::AnimateScroll(*ScrollRect, place, (start - place.x) / 0.1f);
}

// Scrolls to the last milestone that the player has reached, so that as many of the next ones as possible are visible.
void MilestonesUI::BeginWith(const MilestoneV2UI& cell) {
    const platform::RectTransform& place = *cell.Owner().Get<platform::RectTransform>();
    const float room = ScrollRect->Params().Viewport->Size().x, length = place.Size().x;
    const float margin = std::fmod(room, length) / 2; // width of the edges where cells fade
    const float start = place.LocalPosition().x - place.Pivot().x * length - margin;
    Content->SetLocalPosition(
        {std::clamp(-start, std::min(room - Content->Size().x, 0.0f), 0.0f), Content->LocalPosition().y, 0});
}

} // namespace kt7
