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

// What all headless objects answer with.
namespace headless {

// Levels, waters and the like follow from it. The same in every run, so that they fit a saved game.
int32_t Hash(const Identifier& identifier);
// The remainder without its sign.
int32_t Part(int32_t hash, int32_t divisor);

inline SimpleMonetaryValueStructBased Coins(int64_t amount) { return {Currencies::Coin, amount}; }
inline SimpleMonetaryValueStructBased Diamonds(int64_t amount) { return {Currencies::Diamond, amount}; }

// Tests seed it.
platform::Random& Chance();

// A picture out of the content; none when it is missing.
platform::Texture2D* LoadTexture(const std::string& path);
platform::Sprite LoadSprite(const std::string& path);
// An authored container, content/PATH.bytes; none when it is missing.
Bytes LoadBytes(const std::string& path);
// Loaded when it is first shown.
std::shared_ptr<CachableThumbnail> MakeCachable(const std::string& id, const std::string& path);
std::shared_ptr<I2DThumbnailInfo> MakeThumbnail(const std::string& id, const std::string& path);

using Name = KeptPhrase;

} // namespace headless

} // namespace kt7
