#pragma once

namespace tests {

class CareerStage;

// Puts a career on the stage that has something of everything; the second also plays it for some hours.
void StartFullCareer(CareerStage& stage);
void PlayFullCareer(CareerStage& stage);

} // namespace tests
