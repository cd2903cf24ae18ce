// Paints textures and pictures for the content folder. Usage:
//     write-pictures CONTENT-FOLDER [PACKAGE...]
// Packages are groups of pictures, such as "fish" (see `main`). Without any, it paints all.
#include "AnimalPainting.h"
#include "Painting.h"

#include <algorithm>
#include <cstdio>
#include <string_view>

int main(int argc, char** argv) {
    static constexpr struct {
        std::string_view Name;
        void (*Write)(const std::filesystem::path& content);
    } packages[] = {
        {"crabs", pictures::WriteCrabPictures},       {"carpets", pictures::WriteCarpetPictures},
        {"gravel", pictures::WriteGravelPictures},    {"foundation", pictures::WriteFoundationPictures},
        {"fish", pictures::WriteFishPictures},        {"items", pictures::WriteItemPictures},
        {"plants", pictures::WritePlantPictures},     {"decorations", pictures::WriteDecorationPictures},
        {"scene", pictures::WriteScenePictures},      {"game", pictures::WriteGamePictures},
        {"swimmers", pictures::WriteSwimmerPictures}, {"giants", pictures::WriteGiantPictures},
        {"jellyfish", pictures::WriteJellyPictures},
    };
    if (argc < 2) {
        std::fputs("usage: write-pictures CONTENT-FOLDER [PACKAGE...]\n", stderr);
        return 2;
    }
    const auto wanted = [&](std::string_view name) {
        return argc == 2 || std::find(argv + 2, argv + argc, name) != argv + argc;
    };
    for (const auto& package : packages)
        if (wanted(package.Name)) package.Write(argv[1]);
    return 0;
}
