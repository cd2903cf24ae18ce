#pragma once

#include "contracts/screen/TutorialTypes.h"
#include "core/persistence/Bytes.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>
#include <vector>

namespace kt7 {

class ValueReader;

// Of a mark. Saved.
SAVED_ENUM(TutorialHighlightStates, uint8_t, NotShown = 0, Shown = 1, Finished = 2)

// How far a player has come: steps that are finished or enabled, and the marks that wait for him. Retired steps count
// as finished.
class TutorialState {
public:
    TutorialState(); // of a new player

    bool IsFinished(TutorialTypes step) const;
    void Finish(TutorialTypes step); // lights its marks
    bool IsEnabled(TutorialTypes step) const;
    void Enable(TutorialTypes step);
    TutorialHighlightStates Highlight(TutorialHighlightTypes type) const { return highlights_.at(IndexOf(type)); }
    void SetHighlight(TutorialHighlightTypes type, TutorialHighlightStates state) {
        highlights_.at(IndexOf(type)) = state;
    }

    Bytes Persist() const;
    // False for bytes that are missing or unreadable: then it is that of a new player.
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
    std::vector<TutorialHighlightStates> highlights_; // by type
};

} // namespace kt7
