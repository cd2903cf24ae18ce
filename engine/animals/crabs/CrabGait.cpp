#include "engine/animals/crabs/CrabGait.h"

#include "engine/animals/crabs/CrabLeg.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <limits>

namespace CrabEngine {

using namespace platform;

namespace {

// Duration of a step in seconds: while walking, and to a rest position.
constexpr float StepTime = 0.5f, PlaceTime = 0.7f;
constexpr int MostLifted = 4;

} // namespace

void CrabGait::Add(CrabLeg& leg) {
    Legs& group = leg.isOdd() ? odd_ : even_;
    *std::ranges::find(group, nullptr) = &leg;
}

void CrabGait::Walk(bool moveLeft, bool rotateLeft) {
    const auto lag = [&](const Legs& legs) {
        float most = std::numeric_limits<float>::lowest();
        for (const CrabLeg* leg : legs)
            most = Max(most, Max(leg->GetMovePlacementError(moveLeft), leg->GetRotatePlacementError(rotateLeft)));
        return most;
    };
    const bool oddFirst = lag(odd_) > lag(even_);
    StepInTurn(odd_, even_, moveLeft, rotateLeft, oddFirst ? 0.5f : 0.9f);
    StepInTurn(even_, odd_, moveLeft, rotateLeft, oddFirst ? 0.9f : 0.5f);
    placeOddNeeded_ = placeEvenNeeded_ = true;
    nextPlaceCheckIn_ = 0.5f;
}

void CrabGait::Stand() {
    nextPlaceCheckIn_ -= Clock::StepSeconds();
    if (nextPlaceCheckIn_ > 0) return;
    const auto atRest = [](const Legs& legs) { return std::ranges::all_of(legs, &CrabLeg::IsAtRestPosition); };
    if (placeOddNeeded_)
        placeOddNeeded_ = !atRest(odd_);
    else if (placeEvenNeeded_)
        placeEvenNeeded_ = !atRest(even_);
    if (!placeOddNeeded_ && !placeEvenNeeded_) return;
    Place(placeOddNeeded_ ? odd_ : even_);
    (placeOddNeeded_ ? placeOddNeeded_ : placeEvenNeeded_) = false;
    nextPlaceCheckIn_ = PlaceTime;
}

// Moves one group of legs. If a leg lags behind, the whole group steps, unless the other group is moving. A leg whose
// foot has no ground or is out of reach steps even then, if fewer than MostLifted legs are moving.
void CrabGait::StepInTurn(const Legs& legs, const Legs& others, bool moveLeft, bool rotateLeft, float error) {
    const auto lags = [&](const CrabLeg* leg) {
        return !leg->isMoving() &&
               (leg->GetMovePlacementError(moveLeft) >= error || leg->GetRotatePlacementError(rotateLeft) >= 2 * error);
    };
    const bool together = std::ranges::any_of(legs, lags) && std::ranges::none_of(others, &CrabLeg::isMoving);
    const auto lifted = [&] {
        return std::ranges::count_if(legs, &CrabLeg::isMoving) + std::ranges::count_if(others, &CrabLeg::isMoving);
    };
    for (CrabLeg* leg : legs)
        if (together || ((!leg->isGrounded() || leg->HasLostReach()) && lifted() < MostLifted))
            leg->StartLegMove(StepTime);
}

void CrabGait::Place(const Legs& legs) {
    for (CrabLeg* leg : legs)
        if (!leg->isGrounded() || leg->HasLostReach() || !leg->IsAtRestPosition()) leg->StartLegMove(PlaceTime);
}

} // namespace CrabEngine
