#pragma once

#include <cstdint>
#include <functional>
#include <span>

namespace platform {

// The way to the loudspeakers. The card or the system's sound service may be missing, go and come again.
class SoundCard {
public:
    // Hands over what is heard next, left and right in turn: on a thread of its own.
    using Source = std::function<void(std::span<float>)>;

    explicit SoundCard(Source source);
    SoundCard(const SoundCard&) = delete;
    ~SoundCard();

    bool IsThere() const { return device_ != 0; }
    void Look(float seconds); // in each frame: it tries again every few seconds
    void Pause(bool paused);

private:
    bool Open();
    void Close();

    const Source source_;
    uint32_t device_ = 0;
    bool paused_ = false;
    float sinceTry_ = 0;
};

} // namespace platform
