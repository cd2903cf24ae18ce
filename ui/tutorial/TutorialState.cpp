/*
 * Keeps the progress of each tutorial step and each mark, and turns it into bytes and back. In
 * memory both are found by position, steps by their place in the table from TutorialSteps() and
 * marks by their enum value, while the saved bytes carry explicit numbers and so don't depend on
 * the order of the table. Unpersist starts from the defaults and lets Read apply what was saved;
 * Read ends with Upgrade, which adapts saves of older versions.
 */
#include "ui/tutorial/TutorialState.h"

#include "core/callbacks/Guard.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "platform/base/EnumTable.h"
#include "platform/base/Log.h"
#include "ui/tutorial/TutorialSteps.h"

#include <algorithm>
#include <exception>
#include <stdexcept>

namespace kt7 {

using enum TutorialTypes;
using Highlights = TutorialHighlightTypes;
using States = TutorialHighlightStates;

namespace {

// Read rejects higher numbers and uses lower ones to tell which fields are present, so a change of
// the format needs a new number here and a matching check there.
constexpr uint8_t LatestVersion = 5;
constexpr AllowedLength MaxLength{1024};

// The marks that are saved, in this order.
constexpr Highlights SavedHighlights[] = {Highlights::FeatureSaltwater_IsFinishedInExtraCode,
                                          Highlights::FeatureJelly_IsFinishedInExtraCode,
                                          Highlights::FeatureRecolor,
                                          Highlights::FeaturePersonalize,
                                          Highlights::FeatureCollection_IsFinishedInExtraCode,
                                          Highlights::FeatureDiscoveries_IsFinishedInExtraCode,
                                          Highlights::FeaturesBigFish_IsFinishedInExtraCode,
                                          Highlights::FeatureScattered,
                                          Highlights::FeatureBackground_IsFinishedInExtraCode,
                                          Highlights::FeatureDeco_IsFinishedInExtraCode,
                                          Highlights::FeatureGravel_IsFinishedInExtraCode,
                                          Highlights::FeatureShallowHabitat_IsFinishedInExtraCode,
                                          Highlights::FeaturesLights,
                                          Highlights::FeatureXBreed,
                                          Highlights::FirstGalleryTank_IsFinishedAndShownInExtraCode};
static_assert(platform::HasAllValues<Highlights::None>(SavedHighlights));

} // namespace

TutorialState::TutorialState() : highlights_(platform::EnumValues<Highlights>().size()) {
    // One record per table entry, in table order, because Find relies on equal positions.
    // On-demand steps start disabled and wait for Enable.
    for (const TutorialStep& step : TutorialSteps()) steps_.push_back({false, !step.OnDemand});
}

TutorialState::Progress* TutorialState::Find(TutorialTypes type) {
    const TutorialStep* const step = FindTutorialStep(type);
    // FindTutorialStep returns a pointer into the same array that TutorialSteps() views, so the
    // difference is the index of the step's record.
    return step ? &steps_[static_cast<size_t>(step - TutorialSteps().data())] : nullptr;
}

bool TutorialState::IsFinished(TutorialTypes step) const {
    const Progress* const progress = Find(step);
    return !progress || progress->IsFinished;
}
// A type without a table entry is not enabled, although IsFinished returns true for it.
bool TutorialState::IsEnabled(TutorialTypes step) const {
    const Progress* const progress = Find(step);
    return progress && progress->IsEnabled;
}
void TutorialState::Enable(TutorialTypes step) {
    if (Progress* const progress = Find(step)) progress->IsEnabled = true;
}

void TutorialState::Finish(TutorialTypes step) {
    Progress* const progress = Find(step);
    if (!progress) return;
    progress->IsFinished = true;
    // A mark that is already finished stays so; finishing the step a second time doesn't light it
    // again.
    for (const Highlights lit : FindTutorialStep(step)->Highlights)
        if (Highlight(lit) != States::Finished) SetHighlight(lit, States::Shown);
}

// Format: a version byte; an array with the numbers of the steps, one that tells which are finished and one which are
// enabled; an array with the numbers of the marks, and one with their states.

Bytes TutorialState::Persist() const {
    std::vector<int32_t> steps, highlights;
    Bytes finished, enabled, states;
    for (const TutorialStep& step : TutorialSteps()) {
        // The number of the step is saved instead of its index, so entries of the table can be
        // moved without spoiling saves.
        steps.push_back(SavedNumber(step.Type));
        finished.push_back(IsFinished(step.Type));
        enabled.push_back(IsEnabled(step.Type));
    }
    for (const Highlights type : SavedHighlights) {
        highlights.push_back(SavedNumber(type));
        states.push_back(static_cast<uint8_t>(SavedNumber(Highlight(type))));
    }
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(LatestVersion);
    writer.WriteIntsOrThrow(steps, MaxLength);
    writer.WriteBytesOrThrow(finished, MaxLength);
    writer.WriteBytesOrThrow(enabled, MaxLength);
    writer.WriteIntsOrThrow(highlights, MaxLength);
    writer.WriteBytesOrThrow(states, MaxLength);
    return writer.GetBytesAndCleanup().Value();
}

bool TutorialState::Unpersist(const Bytes& bytes) {
    *this = TutorialState();
    if (bytes.empty()) return false;
    // Read changes the state while it reads and may throw halfway, which is why the handler resets
    // everything again instead of keeping a partly loaded state.
    try {
        ConverterFromBytesBasedOnBinaryWriter reader(bytes);
        Read(reader);
        return true;
    } catch (const std::exception& fault) {
        platform::Log(platform::LogLevel::Warning, std::string("The saved tutorial is unreadable: ") + fault.what());
        *this = TutorialState();
        return false;
    }
}

void TutorialState::Read(ValueReader& reader) {
    const uint8_t version = reader.ReadByteOrThrow();
    if (version > LatestVersion) throw std::runtime_error("its version is unknown");
    const std::vector<int32_t> steps = reader.ReadIntsOrThrow(MaxLength);
    const Bytes finished = reader.ReadBytesOrThrow(MaxLength);
    // Version 0 has no enabled flags; its steps keep the defaults of the constructor.
    const Bytes enabled = version >= 1 ? reader.ReadBytesOrThrow(MaxLength) : Bytes();
    // Entries belong together by index, so the shorter array decides: 5 numbers with 4 finished
    // flags load 4 steps, and fewer than 4 enabled flags are an error.
    const size_t count = std::min(steps.size(), finished.size());
    if (version >= 1 && enabled.size() < count) throw std::runtime_error("it is too short");
    for (size_t i = 0; i < count; ++i) {
        const auto step = static_cast<TutorialTypes>(steps[i]);
        if (finished[i]) Finish(step);
        if (Progress* const progress = Find(step); progress && version >= 1) progress->IsEnabled = enabled[i] != 0;
    }
    // This must follow the steps: Finish has lit marks as a side effect, and the saved states now
    // replace them. Saves before version 2 keep what Finish has lit.
    if (version >= 2) {
        const std::vector<int32_t> types = reader.ReadIntsOrThrow(MaxLength);
        const Bytes states = reader.ReadBytesOrThrow(MaxLength);
        // Unknown mark numbers are skipped before SetHighlight, whose at() would throw for an
        // index out of range. States are capped, so a byte of 7 is read as 2, Finished.
        for (size_t i = 0; i < std::min(types.size(), states.size()); ++i)
            if (std::ranges::find(SavedHighlights, static_cast<Highlights>(types[i])) != std::end(SavedHighlights))
                SetHighlight(static_cast<Highlights>(types[i]),
                             static_cast<States>(std::min(states[i], static_cast<uint8_t>(States::Finished))));
    }
    // Comes last because it looks at the marks that were just read.
    Upgrade(version);
}

// For saves of older versions: finishes steps and marks that their players don't need.
void TutorialState::Upgrade(uint8_t version) {
    const auto finish = [this](std::initializer_list<TutorialTypes> steps) {
        for (const TutorialTypes step : steps) Finish(step);
    };
    // The checks build on each other: a save of version 2 passes through all three blocks, one of
    // version 4 just through the last.
    if (version < 3) {
        finish({EnterEditFishMode2, EnterTimeWarp, TimeWarpClose, TimeWarp});
        for (const Highlights type :
             {Highlights::FeatureGravel_IsFinishedInExtraCode, Highlights::FeatureBackground_IsFinishedInExtraCode,
              Highlights::FeatureDeco_IsFinishedInExtraCode})
            SetHighlight(type, States::Finished);
        const std::pair<Highlights, TutorialTypes> infos[] = {
            {Highlights::FeaturesBigFish_IsFinishedInExtraCode, FeatureBigFishInfo_EnabledInExtraCode},
            {Highlights::FeatureRecolor, FeatureRecolorInfo},
            {Highlights::FeaturePersonalize, FeaturePersonalizeInfo},
            {Highlights::FeatureShallowHabitat_IsFinishedInExtraCode, FeatureShallowHabitatInfo_EnabledInExtraCode},
            {Highlights::FeatureXBreed, FeatureXBreedInfo}};
        // A player who has already visited the new feature doesn't need its explanation any more.
        // Before version 2 no mark can be finished here, so this loop changes nothing for such
        // saves.
        for (const auto& [visited, info] : infos)
            if (Highlight(visited) == States::Finished) Finish(info);
    }
    if (version < 4)
        finish({EnterRotateDecoMode, RotateDeco, WellDoneRotating, EnlargeDeco_IsFinishedInExtraCode,
                MoveDeco3D_EnabledInExtraCode, Deco3DTutorialDone, ThreeDMode});
    if (version < 5) Finish(AutomaticGamePoints);
}

} // namespace kt7
