#pragma once

namespace tests {

class CareerStage;

// Replaces the stage's game by a career that has something of everything. PlayFullCareer also plays it, with some hours
// in the background.
void StartFullCareer(CareerStage& stage);
void PlayFullCareer(CareerStage& stage);

} // namespace tests
