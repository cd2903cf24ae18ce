// Tools for layouts of the UI:
//     ui-templates write ToastUI FILE.json    writes a simple template of a view, to start its real layout from
//     ui-templates draw ToastUI FILE.png      draws a view
//     ui-templates pack FOLDER OUT            packs the folder's pictures into OUT.png, with their places in OUT.json
#include "platform/base/WriteFile.h"
#include "platform/content/Json.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/views/Views.h"

#include <fmt/core.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace {

using namespace platform;

void WriteStandIn(const std::string& component, const std::string& file) {
    UiStage stage;
    const Json view = StandInView(component);
    if (!view.AsObject()) throw std::runtime_error(fmt::format("there is no component \"{}\"", component));
    WriteFile(file, view.Text());
}

void DrawView(const std::string& path, const std::string& file) {
    StageSettings settings;
    settings.RealFont = settings.Draws = true;
    UiStage stage(settings);
    stage.Open(path);
    // A frame has to run between opening the view and taking the picture, so that there is
    // something drawn to take.
    stage.Frame();
    const Ref<Texture2D> picture = stage.Picture();
    WriteFile(file, picture->EncodePng());
    DestroyNow(picture);
}

struct Part {
    std::string Name;
    Picture Shown;
    // Top corner in the atlas, unset until the parts have been sorted and laid out.
    Vector2Int Place;
};

// Packs the folder's pictures in rows, the tallest first, with a gap of one pixel between them.
void Pack(const std::filesystem::path& folder, const std::string& out) {
    std::vector<Part> parts;
    int64_t area = 0;
    int widest = 1;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() != ".png") continue;
        std::ifstream stream(entry.path(), std::ios::binary);
        const std::vector<char> bytes(std::istreambuf_iterator<char>(stream), {});
        std::optional<Picture> picture = DecodePicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
        if (!picture) throw std::runtime_error(fmt::format("{} is damaged", entry.path().string()));
        // Counts the gap to the right and below as well: a picture of 31 by 15 takes 32 * 16 =
        // 512.
        area += int64_t{picture->Width + 1} * (picture->Height + 1);
        widest = std::max(widest, picture->Width);
        parts.push_back({entry.path().stem().string(), std::move(*picture), {}});
    }
    if (parts.empty()) throw std::runtime_error(fmt::format("there are no pictures in {}", folder.string()));
    // With the tallest first, a row's first picture sets its height and little space is lost below
    // the others. Names break ties, so the result doesn't depend on the order in which the folder
    // is read.
    std::ranges::sort(parts, [](const Part& a, const Part& b) {
        return a.Shown.Height != b.Shown.Height ? a.Shown.Height > b.Shown.Height : a.Name < b.Name;
    });
    // Doubles until the widest picture fits and a square of this width would hold the area: 10000
    // pixels need 128, as 64 * 64 is only 4096. The height isn't bound to this; it follows from
    // the rows.
    int width = 64;
    while (width < widest || int64_t{width} * width < area) width *= 2;
    int x = 0, y = 0, row = 0;
    for (Part& part : parts) {
        // Starts a new row below the tallest picture of the last one. At width 64, a picture of 40
        // by 30 goes to (0, 0); one of 30 by 20 would reach 41 + 30 = 71, so it goes to (0, 31),
        // and the atlas becomes 51 high.
        if (x + part.Shown.Width > width) x = 0, y += std::exchange(row, 0) + 1;
        part.Place = {x, y};
        x += part.Shown.Width + 1;
        row = std::max(row, part.Shown.Height);
    }
    Picture atlas{width, y + row, {}};
    atlas.Pixels.resize(static_cast<size_t>(atlas.Width) * static_cast<size_t>(atlas.Height));
    Json::Object table;
    // Only the table's order changes here, as each part already carries its place.
    std::ranges::sort(parts, {}, &Part::Name);
    for (const Part& part : parts) {
        // Copies line by line, since a line of the atlas is longer than one of the picture or
        // equal to it.
        for (int line = 0; line < part.Shown.Height; ++line)
            std::copy_n(part.Shown.Pixels.begin() + ptrdiff_t{line} * part.Shown.Width, part.Shown.Width,
                        atlas.Pixels.begin() + ptrdiff_t{part.Place.y + line} * atlas.Width + part.Place.x);
        table.push_back({part.Name, Json::Object{{"area", Json::List{part.Place.x, part.Place.y, part.Shown.Width,
                                                                     part.Shown.Height}}}});
    }
    WriteFile(out + ".png", EncodePng(atlas.Width, atlas.Height, atlas.Pixels));
    WriteFile(out + ".json", Json(std::move(table)).Text());
}

} // namespace

int main(int argc, char** argv) {
    const std::string what = argc > 1 ? argv[1] : "";
    try {
        if (argc == 4 && what == "write") return WriteStandIn(argv[2], argv[3]), 0;
        if (argc == 4 && what == "draw") return DrawView(argv[2], argv[3]), 0;
        if (argc == 4 && what == "pack") return Pack(argv[2], argv[3]), 0;
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
    std::fputs("ui-templates write COMPONENT FILE.json | draw VIEW FILE.png | pack FOLDER OUT\n", stderr);
    return 2;
}
