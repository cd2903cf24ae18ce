#pragma once

#include "contracts/screen/TutorialTypes.h"
#include "core/persistence/Bytes.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>
#include <vector>

namespace kt7 {

class ValueReader;

// State of a mark, the glowing dot that leads to something new.
SAVED_ENUM(TutorialHighlightStates, uint8_t, NotShown = 0, Shown = 1, Finished = 2)

// The player's progress in the tutorial: which steps are finished or enabled, and the state of each mark. Steps that no
// longer exist count as finished.
class TutorialState {
public:
    TutorialState(); // for a new player

    bool IsFinished(TutorialTypes step) const;
    void Finish(TutorialTypes step); // also shows its marks
    bool IsEnabled(TutorialTypes step) const;
    void Enable(TutorialTypes step);
    TutorialHighlightStates Highlight(TutorialHighlightTypes type) const { return highlights_.at(IndexOf(type)); }
    void SetHighlight(TutorialHighlightTypes type, TutorialHighlightStates state) {
        highlights_.at(IndexOf(type)) = state;
    }

    Bytes Persist() const;
    // Returns false if the bytes are missing or unreadable; then the state is that of a new player.
    bool Unpersist(const Bytes& bytes);

private:
    struct Progress {
        bool IsFinished = false, IsEnabled = true;
    };

    static size_t IndexOf(TutorialHighlightTypes type) { return static_cast<size_t>(type); }
    Progress* Find(TutorialTypes step);
    const Progress* Find(TutorialTypes step) const { return const_cast<TutorialState*>(this)->Find(step); }

    void Read(ValueReader& reader);
    void Upgrade(uint8_t version);

    std::vector<Progress> steps_;                     // in the order of TutorialSteps()
    std::vector<TutorialHighlightStates> highlights_; // indexed by TutorialHighlightTypes
};

} // namespace kt7
