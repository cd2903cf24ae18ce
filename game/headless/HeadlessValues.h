#pragma once

#include "contracts/texts/KeptPhrase.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/persistence/Bytes.h"
#include "core/texts/IString.h"

#include <cstdint>
#include <memory>
#include <string>

namespace platform {
class Random;
class Texture2D;
struct Sprite;
} // namespace platform

namespace kt7 {

class CachableThumbnail;
class I2DThumbnailInfo;
class IUIContext;

namespace headless {

// Returns a number from which a kind's level, water and so on are derived. It is the same in every run, so that saves
// stay valid.
int32_t Hash(const Identifier& identifier);
// Returns the absolute value of `hash` % `divisor`.
int32_t Part(int32_t hash, int32_t divisor);

inline SimpleMonetaryValueStructBased Coins(int64_t amount) { return {Currencies::Coin, amount}; }
inline SimpleMonetaryValueStructBased Diamonds(int64_t amount) { return {Currencies::Diamond, amount}; }

// The world's random generator, which tests can seed.
platform::Random& Chance();

platform::Texture2D* LoadTexture(const std::string& path);
platform::Sprite LoadSprite(const std::string& path);
// Loads content/PATH.bytes, an authored container.
Bytes LoadBytes(const std::string& path);
// Return a picture from the content folder. Its file is loaded when the picture is first shown.
std::shared_ptr<CachableThumbnail> MakeCachable(const std::string& id, const std::string& path);
std::shared_ptr<I2DThumbnailInfo> MakeThumbnail(const std::string& id, const std::string& path);

using Name = KeptPhrase;

} // namespace headless

} // namespace kt7
