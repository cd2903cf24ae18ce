#pragma once

#include "contracts/items/IHints.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "game/hints/HintsRecord.h"

#include <map>
#include <memory>
#include <vector>

namespace kt7 {

class GameBase;

// The hints of one game. Each window gets those about its own subject first, then the general ones. The main menu also
// gets urgent hints.
class HintsImpl final : public IHints {
public:
    using CreationData = HintsCreationData;
    static constexpr float ProbabilityHighPriority = 0.5f; // of an urgent hint in the main menu

    static std::unique_ptr<HintsImpl> Create(GameBase& game);
    ~HintsImpl() override;

    IHintsHintsData GetNextHintData(ModalWindowTypes windowType) override;

    HintsCreationData GetCreationData() const;
    void MixInSafely(const HintsCreationData& creationData);

private:
    using List = std::vector<IHintsHintsData>;

    explicit HintsImpl(GameBase& game);
    void Populate();
    IHintsHintsData GetAvailableRandomHighPriorityHint(ModalWindowTypes windowType);

    GameBase& game_;
    int32_t nextCommonHintIndexToShow_ = 0;
    std::map<ModalWindowTypes, int32_t> nextHintIndexesToShow_;
    std::map<ModalWindowTypes, List> ownHints_;
    List generalHints_, highPriorityHints_;
};

namespace IHintsExtensions {
// Whether the action is useful right now. It isn't if it would only open `currentWindow`.
bool IsCurrentlyAvailable(IHintsHintActions action, GameBase& game, ModalWindowTypes currentWindow);
void ExecuteAction(IHintsHintActions action, const IUIContext& uiContext);
} // namespace IHintsExtensions

} // namespace kt7
