// Draws the small pictures of items: draw-items CONTENT-FOLDER [NAME...]. Without names it draws all of them. Add the
// picture's path to a new item's record only once the picture exists.
#include "app/startup/AllTypes.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Renderer.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

using namespace platform;
using namespace Shoalcore;

namespace {

constexpr int Side = 512, Finer = 4;

class Studio {
public:
    explicit Studio(const std::filesystem::path& content) : folder_(content / "pictures/items") {
        std::filesystem::create_directories(folder_);
        const auto packages = [&](SceneObject& root) {
            for (const char* package : {"19-items", "20-plants"})
                Instantiate(*AllContent().Load<SceneObject>("templates/engine/" + std::string(package)),
                            &root.Transform());
        };
        tests::SetStage({.ItemMaker = false, .Tank = false}, packages).Manager->FineGravel = false;
        library_ = dynamic_cast<DecorationLibrary*>(Single<IItemMaker>());
        Light& sun = Create("Sun").Add<Light>();
        sun.Transform().SetEuler({48, 32, 0});
        sun.SetIntensity(1.15f);
        Globals::Set("_BounceTint", Vector4(0.38f, 0.36f, 0.32f, 0)); // light reflected by a white board below
        target_ = New<RenderTexture>(Side * Finer, Side * Finer, 24);
        eye_ = &Create("Eye").Add<Camera>();
        eye_->SetTarget(target_);
        eye_->SetBackground({0, 0, 0, 0});
        eye_->SetFieldOfView(18);
        eye_->SetSimplicity(0); // full details at any distance
    }

    void DrawAll(std::span<char* const> wanted) {
        const auto asked = [&](const std::string& name) {
            return wanted.empty() || std::ranges::any_of(wanted, [&](const char* one) { return name == one; });
        };
        for (const std::string& id : library_->GetAllDecorationPrototypeIds())
            if (asked(id) && !library_->HasVariantThumbnails(id)) DrawDecoration(id, id, 3);
        for (const DecoModelledData* variant : AllContent().All<DecoModelledData>()) {
            const size_t mark = variant->Name.find('&');
            if (mark == std::string::npos || !asked(variant->Name)) continue;
            const std::string id = variant->Name.substr(0, mark);
            DrawDecoration(id, id + variant->Name.substr(mark + 1),
                           library_->GetSeedForSpecificModelledDecoration(id, variant->Name));
        }
        // Players bring their own picture for a TextureExternal, whose icon write-pictures paints.
        for (const BackgroundData* film : AllContent().All<BackgroundData>())
            if (film->backgroundType != BackgroundType::TextureExternal && asked(film->Name)) PaintFilm(*film);
        for (const MossData* moss : AllContent().All<MossData>())
            if (asked(moss->Name)) DrawDecoration("StoneARound", moss->Name, 3, moss);
        for (const GravelData* gravel : AllContent().All<GravelData>())
            if (asked(gravel->Name)) DrawFloor(*gravel, nullptr);
        for (const ScatteredData* carpet : AllContent().All<ScatteredData>())
            if (!carpet->hidden && asked(carpet->Name)) DrawFloor(*AllContent().Find<GravelData>("SandWarm"), carpet);
        for (const Background3DData* wall : AllContent().All<Background3DData>())
            if (asked(wall->Name)) DrawWall(wall->Name);
    }

private:
    static Content& AllContent() { return World::Now().Content(); }

    static void Load(const IAquariumItem& item) {
        for (int i = 0; i < 600 && !item.isLoaded() && !item.LoadFailed(); ++i) World::Now().Frame(1.0 / 60);
    }

    void DrawDecoration(const std::string& id, const std::string& file, int seed, const MossData* moss = nullptr) {
        const DecorationMetaData about = library_->GetDecorationMetaData(id);
        IDecoration* const item = library_->CreateDecoration({.identifier = id,
                                                              .seed = seed,
                                                              .size = Lerp(about.minSize, about.maxSize, 0.6f),
                                                              .position = Vector3(),
                                                              .rotation = Quaternion()});
        if (!item) return;
        Load(*item);
        if (moss) item->ApplyOverrideMossSettings(moss, 0.8f, nullptr, 0);
        item->ComputeScatteredSurfaces(); // also creates the carpets that corals have by nature
        Shoot(item->sceneObject(), file, {14, 25});
        DestroyNow(&item->sceneObject());
    }

    void DrawFloor(const GravelData& kind, const ScatteredData* carpet) {
        tests::WaterBox& tank = tests::WaterBox::Create({12, 10, 12});
        IGravel* const floor = library_->CreateGravel(tank, {.gravelDataA = &kind, .seed = 3});
        tank.SetGravel(floor);
        Load(*floor);
        if (carpet) {
            const float size = Lerp(carpet->minSize, carpet->maxSize, 0.4f);
            const float density = Lerp(carpet->MinDensityAtSize(size), carpet->MaxDensityAtSize(size), 0.7f);
            for (const Vector2 at : {Vector2(-2, 0.5f), Vector2(2, 1.5f), Vector2(0.5f, -2)})
                floor->AddScatteredSpheres({{at.x, 6, at.y}, -AxisY}, 2.5f, density, *carpet, size);
            floor->RefreshScatteredSurfaces();
        }
        Shoot(tank.Owner(), carpet ? carpet->Name : kind.Name, {28, 40});
        floor->RemoveAllScatteredSpheres();
        DestroyNow(&tank.Owner());
    }

    void DrawWall(const std::string& id) {
        tests::WaterBox& tank = tests::WaterBox::Create({30, 30, 24});
        IBackground3D* const wall = library_->CreateBackground3D(tank, {.identifier = id, .seed = 3});
        Load(*wall);
        Shoot(wall->sceneObject(), id, {0, 0}, true);
        DestroyNow(&tank.Owner());
    }

    // The opacity (0–1) of a background's picture, which has rounded corners.
    static float CoveredAt(Vector2 at) {
        const Vector2 out =
            Max(Vector2(std::fabs(at.x - 0.5f), std::fabs(at.y - 0.5f)) - Vector2(0.38f, 0.38f), Vector2());
        return Clamp01((0.1f - out.Length()) * Side);
    }

    void PaintFilm(const BackgroundData& film) const {
        std::vector<Color32> picture;
        int width = 0, height = 0;
        if (film.backgroundType == BackgroundType::TextureInternal) {
            const AssetLoad<BackgroundDataAddressable> load = film.backgroundDataAddressable.Load();
            while (load.Running()) World::Now().Frame(1.0 / 60);
            const Texture2D& texture = *load.Get()->texture.Get();
            picture = texture.Pixels(), width = texture.Width(), height = texture.Height();
        }
        std::vector<Color32> pixels;
        for (int y = 0; y < Side; ++y)
            for (int x = 0; x < Side; ++x) {
                const Vector2 at((static_cast<float>(x) + 0.5f) / Side, (static_cast<float>(y) + 0.5f) / Side);
                Color color = Lerp(film.bottomColor, film.topColor, at.y);
                if (!picture.empty()) {
                    const int u = FloorToInt(at.x * static_cast<float>(width));
                    const int v = FloorToInt(at.y * static_cast<float>(height));
                    color = Color(picture[static_cast<size_t>(v * width + u)]);
                }
                pixels.push_back(Color32(color.WithAlpha(CoveredAt(at))));
            }
        Save(film.Name, pixels);
    }

    static void Measure(SceneObject& object, Box& all, bool& any) {
        for (const Renderer* renderer : object.GetAllInChildren<Renderer>(false)) {
            const Box box = renderer->WorldBounds();
            if (any)
                all.Grow(box);
            else
                all = box, any = true;
        }
    }

    // Writes a picture of the object. The camera looks at its middle from `degrees.x` degrees above the front and
    // `degrees.y` degrees beside it.
    void Shoot(SceneObject& object, const std::string& name, Vector2 degrees, bool isWall = false) {
        World::Now().Frame(1.0 / 60);
        Box all;
        bool any = false;
        Measure(object, all, any);
        const Quaternion way = FromEuler(degrees.x, degrees.y, 0);
        Vector2 half;
        for (int corner = 0; corner < 8; ++corner) {
            const Vector3 out =
                all.Extents * Vector3(corner & 1 ? 1.f : -1.f, corner & 2 ? 1.f : -1.f, corner & 4 ? 1.f : -1.f);
            const Vector3 seen = way.Inverse() * out;
            half = Max(half, Vector2(std::fabs(seen.x), std::fabs(seen.y)));
        }
        const float away = Max(half.x, half.y) * 1.3f / std::tan(eye_->FieldOfView() / 2 * ToRadians);
        eye_->Transform().SetPose(all.Center - way * AxisZ * (away + all.Extents.Length() * 0.5f), way);
        World::Now().Frame(1.0 / 60);
        Write(name, isWall);
    }

    // Writes the picture, cropped to what was drawn and scaled to the usual size.
    void Write(const std::string& name, bool isWall) const {
        constexpr int wide = Side * Finer;
        const std::vector<Color32> fine = ReadBack(*target_, TextureFormat::Argb32)->Pixels();
        Vector2 low(wide, wide), high;
        for (int y = 0; y < wide; ++y)
            for (int x = 0; x < wide; ++x) {
                if (fine[static_cast<size_t>(y * wide + x)].a < 16) continue;
                const Vector2 at(static_cast<float>(x), static_cast<float>(y));
                low = Min(low, at), high = Max(high, at);
            }
        const float side = Max(high.x - low.x, high.y - low.y) * (isWall ? 1 : 1.06f), step = side / Side;
        const Vector2 first = (low + high - Vector2(side, side)) / 2;
        std::vector<Color32> pixels;
        for (int y = 0; y < Side; ++y)
            for (int x = 0; x < Side; ++x) {
                Vector4 sum;
                for (int i = 0; i < Finer * Finer; ++i) {
                    const auto part = [](int n) { return (static_cast<float>(n) + 0.5f) / Finer; };
                    const int u = FloorToInt(first.x + step * (static_cast<float>(x) + part(i % Finer)));
                    const int v = FloorToInt(first.y + step * (static_cast<float>(y) + part(i / Finer)));
                    if (Min(u, v) < 0 || Max(u, v) >= wide) continue;
                    const Color one(fine[static_cast<size_t>(v * wide + u)]);
                    sum += Vector4(one.r * one.a, one.g * one.a, one.b * one.a, one.a);
                }
                const float covered = Max(sum.w, 1e-4f);
                const Vector2 at((static_cast<float>(x) + 0.5f) / Side, (static_cast<float>(y) + 0.5f) / Side);
                const float alpha = sum.w / (Finer * Finer) * (isWall ? CoveredAt(at) : 1);
                pixels.push_back(Color32(Color(sum.x / covered, sum.y / covered, sum.z / covered, alpha)));
            }
        Save(name, pixels);
    }

    void Save(const std::string& name, std::span<const Color32> pixels) const {
        WritePicture(folder_ / (name + ".webp"), Side, Side, pixels);
        std::puts(name.c_str());
    }

    std::filesystem::path folder_;
    DecorationLibrary* library_ = nullptr;
    Ref<RenderTexture> target_;
    Camera* eye_ = nullptr;
};

} // namespace

int main(int argc, char** argv) {
    if (argc < 2) {
        std::fputs("usage: draw-items CONTENT-FOLDER [NAME...]\n", stderr);
        return 1;
    }
    Device::Start({.Kind = DeviceKind::OffScreen, .Width = Side, .Height = Side, .Title = ""});
    {
        World world({.Seed = 1, .ContentFolder = argv[1]});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        Studio(argv[1]).DrawAll({argv + 2, argv + argc});
    }
    Device::Stop();
}
