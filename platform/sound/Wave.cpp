#include "platform/sound/Wave.h"

#include "platform/sound/Sound.h"

#include <SDL.h>

#include <cstring>
#include <memory>
#include <stdexcept>

namespace platform {

std::vector<int16_t> DecodeWave(std::span<const uint8_t> file) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 length = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1, &spec, &data, &length))
        throw std::runtime_error(SDL_GetError());
    const std::unique_ptr<Uint8, void (*)(Uint8*)> loaded(data, SDL_FreeWAV);

    // A mono clip would sound softer than the same in stereo, so all become stereo.
    SDL_AudioCVT convert{};
    if (SDL_BuildAudioCVT(&convert, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, 2, SoundClip::Rate) < 0)
        throw std::runtime_error(SDL_GetError());
    std::vector<Uint8> bytes(data, data + length);
    bytes.resize(length * static_cast<size_t>(std::max(convert.len_mult, 1)));
    convert.buf = bytes.data();
    convert.len = static_cast<int>(length);
    convert.len_cvt = convert.len;
    if (convert.needed && SDL_ConvertAudio(&convert) != 0) throw std::runtime_error(SDL_GetError());

    std::vector<int16_t> samples(static_cast<size_t>(convert.len_cvt) / 4 * 2); // whole pairs
    if (samples.empty()) throw std::runtime_error("there is no sound in it");
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(int16_t));
    return samples;
}

std::vector<uint8_t> EncodeWave(std::span<const int16_t> samples, int rate) {
    std::vector<uint8_t> file;
    const auto text = [&](const char* word) { file.insert(file.end(), word, word + 4); };
    const auto number = [&](uint32_t value, int bytes) {
        for (; bytes-- > 0; value >>= 8) file.push_back(static_cast<uint8_t>(value));
    };
    const uint32_t length = static_cast<uint32_t>(samples.size_bytes()), perSecond = static_cast<uint32_t>(rate);
    text("RIFF"), number(36 + length, 4), text("WAVE"), text("fmt "), number(16, 4);
    number(1, 2), number(1, 2), number(perSecond, 4), number(perSecond * 2, 4), number(2, 2), number(16, 2);
    text("data"), number(length, 4);
    for (const int16_t sample : samples) number(static_cast<uint16_t>(sample), 2);
    return file;
}

} // namespace platform
