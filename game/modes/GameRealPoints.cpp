#include "game/modes/GameRealPoints.h"

#include "core/events/IEventManager.h"

#include <algorithm>

namespace kt7 {

GameRealPointsImpl::GameRealPointsImpl(const BigInt& points, IGfxLevelHelper& gfxLevelHelper,
                                       IEventManager& eventManager, const ObservableObjectBaseContext& context)
    : eventManager_(eventManager),
      workingPoints_(Currencies::GamePoint, points),
      levelHelper_(workingPoints_, gfxLevelHelper),
      points_(points, context),
      level_(levelHelper_.LevelOneBased(), context),
      levelRewarded_(level_.Get()) {}

GameRealPointsImpl::~GameRealPointsImpl() = default;

BigInt GameRealPointsImpl::GetTotalPointsRequiredForLevel(int32_t levelOneBased) {
    return levelOneBased < 1 ? BigInt() : levelHelper_.GetTotalPointsRequiredForLevel(levelOneBased);
}

BigInt GameRealPointsImpl::GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) {
    return levelOneBased < 1 ? BigInt() : levelHelper_.GetAdditionalGamePointsForNextLevel(levelOneBased);
}

void GameRealPointsImpl::ListenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>& listener) {
    eventManager_.AddListener(LevelEventName, listener);
}

void GameRealPointsImpl::UnlistenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>& listener) {
    eventManager_.RemoveListener(LevelEventName, listener);
}

bool GameRealPointsImpl::Add(const BigInt& points, bool invokeLevelChangedViaPlaying) {
    const bool added = workingPoints_.Add(points);
    Publish(invokeLevelChangedViaPlaying);
    return added;
}

bool GameRealPointsImpl::Set(const BigInt& points, bool invokeLevelChangedViaPlaying) {
    workingPoints_.Set(points);
    Publish(invokeLevelChangedViaPlaying);
    return true;
}

bool GameRealPointsImpl::SkipLevels(int32_t levels) {
    if (levels == 0) return true;
    const int32_t before = level_.Get();
    bool skipped;
    if (levels < 0) {
        const auto target = static_cast<int32_t>(std::max<int64_t>(1, int64_t{before} + levels));
        skipped = Set(GetTotalPointsRequiredForLevel(target), false);
    } else {
        if (int64_t{before} + levels > levelHelper_.MaxLevels()) return false;
        BigInt way;
        for (int32_t k = 0; k < levels; ++k) way += GetAdditionalGamePointsForNextLevel(before + k);
        skipped = Add(way, false);
    }
    InvokeLevelChanged(before, false);
    return skipped;
}

void GameRealPointsImpl::Publish(bool invokeLevelChangedViaPlaying) {
    const int32_t before = level_.Get();
    points_.Set(workingPoints_.Amount());
    const int32_t now = levelHelper_.LevelOneBased();
    if (!invokeLevelChangedViaPlaying && levelRewarded_ >= before) levelRewarded_ = std::max(levelRewarded_, now);
    level_.Set(now);
    if (invokeLevelChangedViaPlaying) InvokeLevelChanged(before, true);
}

void GameRealPointsImpl::InvokeLevelChanged(int32_t levelBefore, bool viaPlaying) {
    const IGameIPointsLevelChangedEvent event{levelBefore, level_.Get(), viaPlaying};
    if (event.CurrentLevel != levelBefore) eventManager_.Invoke(LevelEventName, event, ExecutionModes::MainThreadLater);
}

} // namespace kt7
