#pragma once

namespace tests {

class CareerStage;

// Puts a career on the stage that has something of everything, and plays it for some hours.
void PlayFullCareer(CareerStage& stage);

} // namespace tests
