#pragma once

namespace kt7 {

constexpr float BeautyToBePublished = 0.5f; // of a tank with walls, from 0 to 1

} // namespace kt7
