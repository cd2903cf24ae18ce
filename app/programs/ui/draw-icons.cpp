// Draws the picture that all widgets share: icons and surfaces. Usage:
//     draw-icons RECIPE.json CONTENT/pictures
// writes ui.png with its table ui.json, and ui-distances.png: half as large, with the distance of each pixel from the
// icon's edge, for icons that stay sharp at any size.
// The recipe, icons.json beside this file, describes each icon as a list of layers, which are drawn one over the other.
// Coordinates are from 0 to 24, y points downwards:
//     fill, stroke     filled paths, and lines with their width; "E x y r" is a disc
//     cut, line        filled paths and lines of lineWidth, which are drawn in the dark colour
//     hole             filled paths that are transparent
//     grow, outline    how far the edge of `fill` is moved outwards, and the width of the dark outline
//     colors, dark     colours of the gradient from top to bottom, and colour of the outline
//     scale, at        scale of the layer, and the position of its middle
#include "platform/base/WriteFile.h"
#include "platform/content/Json.h"
#include "platform/drawing/Pictures.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Vector.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <stdexcept>

namespace {

using namespace platform;

constexpr int Width = 2048, Height = 1024, Cell = 96, Margin = 8;
constexpr float PerUnit = (Cell - 2 * Margin) / 24.0f; // pixels per unit of the icons' coordinates

struct Shape {
    std::vector<std::vector<Vector2>> Lines;
    struct Disc {
        Vector2 Middle;
        float Radius;
    };
    std::vector<Disc> Discs;
};

Shape ParsePath(const std::string& text) {
    Shape shape;
    const char* at = text.c_str();
    const auto number = [&at] {
        char* end = nullptr;
        const float value = std::strtof(at, &end);
        if (end == at) throw std::runtime_error(fmt::format("a number is missing before \"{:.12}\"", at));
        at = end;
        return value;
    };
    const auto point = [&number] {
        const float x = number();
        return Vector2(x, number());
    };
    while (*at) {
        const char command = *at++;
        if (command == 'E') {
            const Vector2 middle = point();
            shape.Discs.push_back({middle, number()});
        } else if (command == 'M') {
            shape.Lines.push_back({point()});
        } else if (command == 'L') {
            shape.Lines.back().push_back(point());
        } else if (command == 'Q' || command == 'C') {
            constexpr int steps = 10;
            const Vector2 a = shape.Lines.back().back(), b = point(), c = point(), d = command == 'C' ? point() : c;
            for (int i = 1; i <= steps; ++i) {
                const float t = static_cast<float>(i) / steps, s = 1 - t;
                shape.Lines.back().push_back(command == 'C' ? a * (s * s * s) + b * (3 * s * s * t) +
                                                                  c * (3 * s * t * t) + d * (t * t * t)
                                                            : a * (s * s) + b * (2 * s * t) + c * (t * t));
            }
        } else if (command == 'Z') {
            shape.Lines.back().push_back(shape.Lines.back().front());
        } else if (command != ' ') {
            throw std::runtime_error(fmt::format("unknown command \"{}\"", command));
        }
    }
    return shape;
}

float ToLines(const Shape& shape, Vector2 p) {
    float nearest = 1e9f;
    for (const auto& line : shape.Lines)
        for (size_t i = 1; i < line.size(); ++i) {
            const Vector2 way = line[i] - line[i - 1], to = p - line[i - 1];
            const float length = way.x * way.x + way.y * way.y;
            const float t = length > 0 ? std::clamp((to.x * way.x + to.y * way.y) / length, 0.0f, 1.0f) : 0;
            const Vector2 off = to - way * t;
            nearest = std::min(nearest, off.x * off.x + off.y * off.y);
        }
    return std::sqrt(nearest);
}

// Returns the distance to the edge of the filled shape; negative inside.
float ToFill(const Shape& shape, Vector2 p) {
    int winding = 0;
    for (const auto& line : shape.Lines)
        for (size_t i = 1; i < line.size(); ++i) {
            const Vector2 a = line[i - 1], b = line[i];
            if ((a.y <= p.y) == (b.y <= p.y)) continue;
            if (a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x) > p.x) winding += b.y > a.y ? 1 : -1;
        }
    float distance = shape.Lines.empty() ? 1e9f : winding != 0 ? -ToLines(shape, p) : ToLines(shape, p);
    for (const Shape::Disc& disc : shape.Discs) distance = std::min(distance, (p - disc.Middle).Length() - disc.Radius);
    return distance;
}

// A picture whose colours aren't multiplied by their alpha.
struct Sheet {
    int Wide, High;
    std::vector<Color> Pixels = std::vector<Color>(static_cast<size_t>(Wide * High), Color(0, 0, 0, 0));

    // x and y start at the upper left.
    Color& At(int x, int y) { return Pixels[static_cast<size_t>((High - 1 - y) * Wide + x)]; }
    void Lay(int x, int y, Color over) {
        Color& under = At(x, y);
        const float alpha = over.a + under.a * (1 - over.a);
        if (alpha <= 0) return;
        const Color mixed = (over * over.a + under * (under.a * (1 - over.a))) / alpha;
        under = {mixed.r, mixed.g, mixed.b, alpha};
    }
    std::vector<Color32> Finish() {
        // Transparent pixels beside a shape get the colour of its edge, so that scaled pictures don't get light edges.
        std::vector<Color> finished = Pixels;
        for (int round = 0; round < 2; ++round) {
            const std::vector<Color> before = finished;
            for (int y = 1; y < High - 1; ++y)
                for (int x = 1; x < Wide - 1; ++x) {
                    const size_t i = static_cast<size_t>(y * Wide + x);
                    if (before[i].a > 0 || before[i].r + before[i].g + before[i].b > 0) continue;
                    Color sum(0, 0, 0, 0);
                    float count = 0;
                    for (const int step : {-1, 1, -Wide, Wide}) {
                        const Color& near = before[i + static_cast<size_t>(step)];
                        if (near.a <= 0 && near.r + near.g + near.b <= 0) continue;
                        sum = sum + near;
                        ++count;
                    }
                    if (count > 0) finished[i] = Color(sum.r / count, sum.g / count, sum.b / count, 0);
                }
        }
        std::vector<Color32> bytes;
        for (const Color& pixel : finished)
            bytes.push_back(pixel.a <= 0 && pixel.r + pixel.g + pixel.b <= 0 ? Color32(255, 255, 255, 0)
                                                                             : Color32(pixel));
        return bytes;
    }
};

Color ParseColor(const std::string& text) {
    const unsigned long value = std::strtoul(text.c_str() + 1, nullptr, 16);
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
    return text.size() > 7 ? Color(part(24), part(16), part(8), part(0)) : Color(part(16), part(8), part(0), 1);
}

float Covered(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }

struct Layer {
    std::vector<Shape> Fill, Cut, Hole, Line;
    std::vector<std::pair<Shape, float>> Strokes;
    float Grow = 0.15f, Outline = 1.05f, LineWidth = 1.25f, Scale = 1;
    Vector2 At{12, 12};
    std::vector<Color> Colors{ParseColor("#FFFFFF"), ParseColor("#FFFFFF"), ParseColor("#D9E8F1")};
    Color Dark = ParseColor("#0B2F4A");

    explicit Layer(const Json& json) {
        for (const Json::Member& member : *json.AsObject()) {
            const std::string& name = member.Name;
            const Json& value = member.Value;
            const auto paths = [&value](std::vector<Shape>& into) {
                for (const Json& path : *value.AsList()) into.push_back(ParsePath(*path.AsText()));
            };
            const auto number = [&value] { return static_cast<float>(value.Number()); };
            if (name == "fill")
                paths(Fill);
            else if (name == "cut")
                paths(Cut);
            else if (name == "hole")
                paths(Hole);
            else if (name == "line")
                paths(Line);
            else if (name == "grow")
                Grow = number();
            else if (name == "outline")
                Outline = number();
            else if (name == "lineWidth")
                LineWidth = number();
            else if (name == "scale")
                Scale = number();
            else if (name == "dark")
                Dark = ParseColor(*value.AsText());
            else if (name == "at")
                At = Vector2(static_cast<float>((*value.AsList())[0].Number()),
                             static_cast<float>((*value.AsList())[1].Number()));
            else if (name == "colors") {
                Colors.clear();
                for (const Json& color : *value.AsList()) Colors.push_back(ParseColor(*color.AsText()));
            } else if (name == "stroke") {
                for (const Json& stroke : *value.AsList())
                    Strokes.emplace_back(ParsePath(*(*stroke.AsList())[0].AsText()),
                                         static_cast<float>((*stroke.AsList())[1].Number()));
            } else
                throw std::runtime_error(fmt::format("unknown key \"{}\"", name));
        }
    }

    // Distance from a point to the edge of the layer's shape; negative inside. Holes count as outside.
    float Body(Vector2 box) const {
        const Vector2 p = (box - At) / Scale + Vector2(12, 12);
        float distance = 1e9f;
        for (const Shape& shape : Fill) distance = std::min(distance, ToFill(shape, p) - Grow / Scale);
        for (const auto& [shape, wide] : Strokes) distance = std::min(distance, ToLines(shape, p) - wide / 2);
        for (const Shape& shape : Hole) distance = std::max(distance, -ToFill(shape, p));
        return distance * Scale;
    }
    // Distance from a point to the edge of the areas that are drawn in the dark colour ("cut" and "line"); negative
    // inside.
    float Cuts(Vector2 box) const {
        const Vector2 p = (box - At) / Scale + Vector2(12, 12);
        float distance = 1e9f;
        for (const Shape& shape : Cut) distance = std::min(distance, ToFill(shape, p));
        for (const Shape& shape : Line) distance = std::min(distance, ToLines(shape, p) - LineWidth / 2);
        return distance * Scale;
    }
    Color ColorAt(float share) const {
        const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(Colors.size() - 1);
        const size_t i = std::min(static_cast<size_t>(place), Colors.size() - 1);
        return Lerp(Colors[i], Colors[std::min(i + 1, Colors.size() - 1)], place - static_cast<float>(i));
    }
};

Vector2 InBox(float x, float y) { return {(x - Margin) / PerUnit, (y - Margin) / PerUnit}; }

void DrawIcon(const std::vector<Layer>& layers, Sheet& sheet, int left, int top) {
    for (const Layer& layer : layers)
        for (int y = 0; y < Cell; ++y)
            for (int x = 0; x < Cell; ++x) {
                const Vector2 p = InBox(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                const float body = layer.Body(p);
                if (body > layer.Outline + 1.2f) continue;
                if (layer.Outline > 0) { // the outline is a little thicker below
                    const float lower = layer.Body(p - Vector2(0, 0.55f));
                    Color dark = layer.Dark;
                    dark.a *= Covered((std::min(body, lower) - layer.Outline) * PerUnit);
                    sheet.Lay(left + x, top + y, dark);
                }
                const Vector2 own = (p - layer.At) / layer.Scale + Vector2(12, 12);
                Color color = layer.ColorAt((own.y - 2) / 20);
                color.a *= Covered(body * PerUnit) * (1 - Covered(layer.Cuts(p) * PerUnit));
                sheet.Lay(left + x, top + y, color);
            }
}

void DrawDistances(const std::vector<Layer>& layers, Sheet& distances, int left, int top) {
    for (int y = 0; y < Cell / 2; ++y)
        for (int x = 0; x < Cell / 2; ++x) {
            const Vector2 p = InBox(static_cast<float>(x) * 2 + 1, static_cast<float>(y) * 2 + 1);
            float distance = 1e9f;
            for (const Layer& layer : layers) { // leaves a gap between a layer and those below it
                const float body = std::max(layer.Body(p), -layer.Cuts(p));
                distance = std::min(std::max(distance, layer.Outline * 0.8f - layer.Body(p)), body);
            }
            // 0.5 on the icon's edge. Rises to 1 within 4 pixels inside the icon, and falls to 0 within 4 pixels
            // outside.
            const float share = std::clamp(0.5f - distance * PerUnit / 2 / 8, 0.0f, 1.0f);
            distances.At(left / 2 + x, top / 2 + y) = Color(1, 1, 1, share);
        }
}

// Surfaces, such as the faces of buttons, frames and glows. Sizes are in units of the canvas. Most surfaces are grey or
// white, so that widgets can colour them.

float ToRounded(Vector2 p, Rect rect, float radius) {
    const Vector2 half = rect.Size() * 0.5f, middle = rect.Center();
    const float x = std::fabs(p.x - middle.x) - half.x + radius, y = std::fabs(p.y - middle.y) - half.y + radius;
    return std::min(std::max(x, y), 0.0f) + Vector2(std::max(x, 0.0f), std::max(y, 0.0f)).Length() - radius;
}
float Blurred(float distance, float sigma) { return 0.5f * std::erfc(distance / (sigma * 1.41421356f)); }

struct Look {
    const char* Name;
    float Radius, Lip, Rim, Shine, Glow;
    Color LipColor;
    float ShadowDrop, ShadowSigma;
};

class Surfaces {
public:
    Surfaces(Sheet& sheet, Json::Object& table, int top) : sheet_(sheet), table_(table), y_(top) {}

    // Draws a surface into ui.png and lists it in ui.json. `borders` (left, top, right, bottom) are the parts that
    // aren't stretched, as for nine-slicing; `around` is the width of a margin outside `size`, for a glow or shadow.
    void Draw(const std::string& name, Vector2 size, float around, Vector4 borders, int pixelsPerUnit,
              const std::function<Color(Vector2)>& colorAt) {
        const int wide = static_cast<int>(std::ceil((size.x + 2 * around) * static_cast<float>(pixelsPerUnit)));
        const int high = static_cast<int>(std::ceil((size.y + 2 * around) * static_cast<float>(pixelsPerUnit)));
        if (x_ + wide + 2 > Width) x_ = 0, y_ += row_ + 2, row_ = 0;
        if (y_ + high > Height) throw std::runtime_error("the picture is full");
        for (int y = 0; y < high; ++y)
            for (int x = 0; x < wide; ++x)
                sheet_.At(x_ + x, y_ + y) =
                    colorAt((Vector2(static_cast<float>(x), static_cast<float>(y)) + Vector2(0.5f, 0.5f)) /
                                static_cast<float>(pixelsPerUnit) -
                            Vector2(around, around));
        const auto pixels = [&](float units) { return Json((units + around) * static_cast<float>(pixelsPerUnit)); };
        Json::Object entry{{"area", Json::List{x_, Height - y_ - high, wide, high}}};
        if (borders != Vector4())
            entry.push_back(
                {"borders", Json::List{pixels(borders.x), pixels(borders.w), pixels(borders.z), pixels(borders.y)}});
        entry.push_back({"pixelsPerUnit", pixelsPerUnit});
        table_.push_back({name, std::move(entry)});
        x_ += wide + 2;
        row_ = std::max(row_, high);
    }

    // Draws the parts of a raised surface, such as a button: NAMEFace, with a lower edge that is `Lip` high; NAMEShine,
    // the highlight on the face; and NAMEShadow, unless ShadowSigma is 0.
    void Raise(const Look& look, bool stretches, Vector2 size) {
        const Rect whole(0, 0, size.x, size.y), face(0, 0, size.x, size.y - look.Lip);
        const float radius = look.Radius, edge = radius + 0.5f;
        const std::string name = look.Name;
        Draw(name + "Face", size, 0, stretches ? Vector4(edge, edge, edge, edge + look.Lip) : Vector4(), 2,
             [&](Vector2 p) {
                 Color color = Lerp(look.LipColor, Color(1, 1, 1, 1), Covered(ToRounded(p, face, radius) * 2));
                 color.a = Covered(ToRounded(p, whole, radius) * 2);
                 return color;
             });
        const float deep = std::min(face.height / 2, radius * 1.4f);
        Draw(name + "Shine", size, 0,
             stretches ? Vector4(edge, std::max(deep, edge), edge, size.y - std::max(deep, edge) - 1) : Vector4(), 2,
             [&](Vector2 p) {
                 const Rect inner(look.Rim * 0.3f, look.Rim, size.x - look.Rim * 0.6f, face.height + 9);
                 const float rim = look.Shine * (1 - Covered(ToRounded(p, inner, radius) * 2));
                 const float glow = look.Glow * std::clamp(1 - p.y / deep, 0.0f, 1.0f);
                 return Color(1, 1, 1, std::max(rim, glow) * Covered(ToRounded(p, face, radius) * 2));
             });
        if (look.ShadowSigma <= 0) return;
        const float around = std::ceil(look.ShadowDrop + 2.2f * look.ShadowSigma), soft = radius + look.ShadowSigma;
        const Vector2 large(2 * soft + 2, 2 * soft + 2);
        Draw(name + "Shadow", large, around, {soft, soft, soft, soft}, 1, [&](Vector2 p) {
            const Rect cast(0, look.ShadowDrop, large.x, large.y);
            return Color(0, 0, 0, 0.36f * Blurred(ToRounded(p, cast, radius), look.ShadowSigma));
        });
    }

private:
    Sheet& sheet_;
    Json::Object& table_;
    int x_ = 0, y_, row_ = 0;
};

// How brightly light from the upper left falls on a surface with these heights.
float Lit(const std::function<float(Vector2)>& heightAt, Vector2 p) {
    constexpr float Step = 0.4f;
    const float height = heightAt(p);
    const float x = (heightAt(p + Vector2(Step, 0)) - height) / Step,
                y = (heightAt(p + Vector2(0, Step)) - height) / Step;
    return std::clamp((0.45f * x + 0.6f * y + 0.66f) / std::sqrt(x * x + y * y + 1), 0.0f, 1.0f);
}

// A scallop from above with its hinge at the bottom; it has ribs and growth bands.
Color FanShell(Vector2 p) {
    constexpr float Wide = 1.02f, Ribs = 11; // Wide: half the fan's angle
    const auto heightAt = [](Vector2 at) {
        const Vector2 from = at - Vector2(32, 53);
        const float away = from.Length() / 42, angle = std::atan2(from.x, -from.y);
        const float bulge = std::max(1 - std::pow(away, 3.0f), 0.0f) * std::max(1 - std::pow(angle / Wide, 2.0f), 0.0f);
        const float rib = std::fabs(angle) < Wide ? std::fabs(std::cos(angle / Wide * Ribs * 1.5707963f)) : 0;
        return 13 * std::sqrt(bulge * away) + 1.5f * away * rib;
    };
    const Vector2 from = p - Vector2(32, 53);
    const float away = from.Length(), angle = std::atan2(from.x, -from.y);
    const float rib = std::fabs(std::cos(angle / Wide * Ribs * 1.5707963f));
    const float edge = 38.5f + 1.4f * rib - 6 * std::pow(std::fabs(angle) / Wide, 3.0f);
    const float outside = std::max(away - edge, (std::fabs(angle) - Wide) * away);
    const float ears = std::max(std::fabs(from.x) - 10 + 0.5f * std::fabs(from.y + 4), std::fabs(from.y + 3) - 4.5f);
    const float band = 0.5f + 0.5f * std::sin(away * 0.62f + 0.4f * std::sin(away * 0.21f));
    const Color pearl(1, 0.95f, 0.88f, 1), rose(0.93f, 0.7f, 0.6f, 1);
    const float light = 0.42f + 0.75f * Lit(heightAt, p);
    Color color = Lerp(pearl, rose, 0.25f + 0.55f * band * band * (away / 40)) * light;
    color.a = Covered(std::min(outside, ears) * 2);
    return color;
}

// A long, pointed snail shell that lies diagonally, with its tip at the upper right.
Color TurretShell(Vector2 p) {
    const Vector2 tip(53, 9), along = Vector2(-0.66f, 0.75f);
    constexpr float Length = 58, Share = 0.30f, Turns = 4.1f;
    const auto whorl = [&](Vector2 at, float& share, float& across) {
        const Vector2 from = at - tip;
        share = from.x * along.x + from.y * along.y;
        across = from.x * along.y - from.y * along.x;
        const float turn = std::log(std::max(share + 0.16f * across, 0.5f)) * Turns;
        return turn - std::floor(turn);
    };
    const auto radiusAt = [&](float share, float turn) {
        const float end = std::clamp((Length - share) / 13, 0.0f, 1.0f);
        return share * Share * (0.84f + 0.24f * std::sin(3.1415927f * turn)) * std::sqrt(1 - (1 - end) * (1 - end));
    };
    const auto heightAt = [&](Vector2 at) {
        float share, across;
        const float turn = whorl(at, share, across), radius = std::max(radiusAt(share, turn), 0.01f);
        return std::sqrt(std::max(radius * radius - across * across, 0.0f));
    };
    float share, across;
    const float turn = whorl(p, share, across), radius = radiusAt(share, turn);
    const Color pearl(1, 0.95f, 0.87f, 1), brown(0.82f, 0.6f, 0.45f, 1);
    const float stripe = std::clamp(1.6f * std::sin(6.2831853f * turn + 0.8f) - 0.5f, 0.0f, 1.0f);
    Color color = Lerp(pearl, brown, 0.15f + 0.55f * stripe) * (0.42f + 0.75f * Lit(heightAt, p));
    color.a = share > 0 && share < Length ? Covered((std::fabs(across) - radius) * 1.6f) : 0;
    return color;
}

void DrawSurfaces(Sheet& sheet, Json::Object& table, int top) {
    Surfaces surfaces(sheet, table, top);
    const Color grey(0.6f, 0.6f, 0.6f, 1);
    surfaces.Raise({"Round", 27.5f, 4, 1.5f, 0.55f, 0.16f, grey, 3, 4}, false, {53, 55});
    surfaces.Raise({"Button", 14, 4, 1.5f, 0.55f, 0.16f, grey, 3, 4}, true, {30, 45});
    surfaces.Raise({"Panel", 18, 4, 1.5f, 0.40f, 0.06f, {0.52f, 0.64f, 0.74f, 1}, 4, 9}, true, {38, 56});
    surfaces.Raise({"Bar", 11, 0, 1.25f, 0.5f, 0.22f, grey, 0, 0}, true, {24, 24});
    // A sunken area, shaded inside along its upper edge, with a bright lower edge.
    const float radius = 11, edge = radius + 0.5f;
    const Rect well(0, 0, 24, 26);
    surfaces.Draw("Well", well.Size(), 0, {edge, edge, edge, edge}, 2, [&](Vector2 p) {
        const float shade = 1 - 0.5f * Blurred(-ToRounded(p, Rect(0, 2, well.width, well.height), radius), 2);
        return Color(shade, shade, shade, Covered(ToRounded(p, well, radius) * 2));
    });
    surfaces.Draw("WellEdge", {well.width, well.height + 1}, 0, {edge, edge, edge, edge}, 2, [&](Vector2 p) {
        const float lower = Covered(ToRounded(p, Rect(0, 0, well.width, well.height + 1), radius) * 2);
        return Color(1, 1, 1, lower * (1 - Covered(ToRounded(p, well, radius) * 2)));
    });
    // The glow around highlighted widgets.
    surfaces.Draw("Halo", {34, 34}, 14, {16, 16, 16, 16}, 1, [&](Vector2 p) {
        const float distance = ToRounded(p, Rect(0, 0, 34, 34), 14);
        return Color(1, 1, 1, std::clamp(1.6f * Blurred(distance - 2.5f, 3.6f), 0.0f, 1.0f));
    });
    surfaces.Draw("Spot", {64, 64}, 0, {}, 1, [](Vector2 p) {
        const float away = (p - Vector2(32, 32)).Length() / 31;
        const float share = std::clamp(1 - away, 0.0f, 1.0f);
        return Color(1, 1, 1, share * share * (3 - 2 * share));
    });
    // A diagonal line, which stands for "nothing chosen".
    surfaces.Draw("Stroke", {32, 32}, 0, {}, 2, [](Vector2 p) {
        const float along = std::clamp((p.x + 32 - p.y) / 2, 3.0f, 29.0f);
        return Color(1, 1, 1, Covered(((p - Vector2(along, 32 - along)).Length() - 2) * 2));
    });
    surfaces.Draw("Bubble", {24, 24}, 0, {}, 2, [](Vector2 p) {
        const float away = (p - Vector2(12, 12)).Length(), rim = Covered((std::fabs(away - 10.4f) - 0.55f) * 2);
        const float inside = std::clamp(away / 11, 0.0f, 1.0f);
        const Vector2 light = p - Vector2(8, 7.4f);
        const float spark =
            Covered((Vector2(light.x * 0.9f + light.y * 0.5f, light.y - light.x * 0.4f).Length() - 1.9f) * 2);
        return Color(0.86f, 0.98f, 1,
                     std::max({0.7f * rim, away < 11 ? 0.42f * inside * inside : 0.0f, 0.95f * spark}));
    });
    // A translucent disc with a bright rim, for the background and the knob of the on-screen joystick, and for the
    // progress ring in the diver's crosshair.
    surfaces.Draw("StickRing", {112, 112}, 0, {}, 2, [](Vector2 p) {
        const float away = (p - Vector2(56, 56)).Length();
        const float rim = Covered((std::fabs(away - 53.2f) - 1.3f) * 2), edge = std::clamp(away / 52, 0.0f, 1.0f);
        const float ground = away < 53.2f ? 0.16f + 0.22f * edge * edge * edge : 0;
        const Color water(0.03f, 0.2f, 0.36f, ground), light(1, 1, 1, 0.85f * rim);
        const float alpha = light.a + water.a * (1 - light.a);
        Color color = Lerp(water, light, alpha > 0 ? light.a / alpha : 1);
        color.a = alpha;
        return color;
    });
    // A ring with a fading tail, which spins while the player waits.
    surfaces.Draw("WaitRing", {64, 64}, 0, {}, 2, [](Vector2 p) {
        const Vector2 from = p - Vector2(32, 32);
        const float ring = Covered((std::fabs(from.Length() - 26) - 3.2f) * 2);
        const float tail = std::atan2(from.y, from.x) / 6.2831853f + 0.5f; // fades from the head backwards
        const float head = Covered(((from - Vector2(-26, 0)).Length() - 3.2f) * 2);
        return Color(1, 1, 1, std::max(ring * tail * tail, head));
    });
    // Four rounded corners, for the frame around a chosen object and for the diver's crosshair.
    surfaces.Draw("Corners", {66, 66}, 0, {32, 32, 32, 32}, 2, [](Vector2 p) {
        constexpr float Inset = 5, Round = 18, Leg = 5, Bend = Inset + Round;
        const Vector2 q(std::min(p.x, 66 - p.x), std::min(p.y, 66 - p.y));
        const Vector2 from = q - Vector2(Bend, Bend);
        const auto toLeg = [&](float across, float along) {
            return Vector2(across - Inset, along - std::clamp(along, Bend, Bend + Leg)).Length();
        };
        const float arc = from.x < 0 && from.y < 0 ? std::fabs(from.Length() - Round) : 99.0f;
        const float away = std::min({arc, toLeg(q.x, q.y), toLeg(q.y, q.x)}) - 1.7f;
        // No shadow in the middle, which is stretched.
        const float toMiddle = std::clamp((32 - std::max(q.x, q.y)) / 3, 0.0f, 1.0f);
        const float line = Covered(away * 2), shade = 0.55f * Blurred(away - 0.6f, 1.4f) * (1 - line) * toMiddle;
        Color color = Lerp(Color(0.043f, 0.184f, 0.29f, 1), Color(1, 1, 1, 1), line / std::max(line + shade, 1e-4f));
        color.a = line + shade;
        return color;
    });
    surfaces.Draw("FanShell", {64, 64}, 0, {}, 2, FanShell);
    surfaces.Draw("TurretShell", {64, 64}, 0, {}, 2, TurretShell);
}

std::vector<Layer> ReadLayers(const Json& icon) {
    std::vector<Layer> layers;
    for (const Json& layer : *icon.AsList()) layers.emplace_back(layer);
    return layers;
}

void Run(const std::filesystem::path& recipe, const std::filesystem::path& folder) {
    std::ifstream stream(recipe, std::ios::binary);
    const Json icons = Json::Parse(std::string(std::istreambuf_iterator<char>(stream), {}));
    if (!icons.AsObject()) throw std::runtime_error("the recipe must be an object");
    Sheet sheet{Width, Height}, distances{Width / 2, Height / 2};
    Json::Object table;
    int left = 0, top = 0;
    for (const Json::Member& icon : *icons.AsObject()) {
        const std::vector<Layer> layers = ReadLayers(icon.Value);
        // A coloured icon, NAMEColored, gets the distances of the plain icon NAME.
        const Json* const plain =
            icon.Name.ends_with("Colored") ? icons.Find(icon.Name.substr(0, icon.Name.size() - 7)) : nullptr;
        if (left + Cell > Width) left = 0, top += Cell;
        DrawIcon(layers, sheet, left, top);
        DrawDistances(plain ? ReadLayers(*plain) : layers, distances, left, top);
        table.push_back({icon.Name, Json::Object{{"area", Json::List{left, Height - top - Cell, Cell, Cell}}}});
        left += Cell;
    }
    DrawSurfaces(sheet, table, top + Cell + Margin); // the margin keeps scaled-down icons from mixing with these
    std::filesystem::create_directories(folder);
    WriteFile(folder / "ui.png", EncodePng(Width, Height, sheet.Finish()));
    WriteFile(folder / "ui-distances.png", EncodePng(Width / 2, Height / 2, distances.Finish()));
    WriteFile(folder / "ui.json", Json(std::move(table)).Text());
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 3) return std::puts("draw-icons RECIPE.json CONTENT/pictures"), 2;
    try {
        Run(argv[1], argv[2]);
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
}
