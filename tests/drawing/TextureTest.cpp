/*
 * Checks how pixels survive files, uploads, drawing and compression. The first tests encode and
 * decode pictures in memory and need no device. The others follow one path: SetPixels() changes
 * the texture's own pixels, Upload() releases them for drawing, Blit() draws them into a target
 * and ReadBack() fetches the result. Row 0 is the lowest one throughout, and some tests also read
 * the device's counts of bytes and memory.
 */
#include "DrawingFixture.h"
#include "platform/drawing/Compressed.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Rehearsal.h"

#include <stdexcept>

namespace platform {

namespace {

// Returns pixels of different colors. With 256 pixels, each channel has all values from 0 to 255.
std::vector<Color32> Gradient(int count) {
    std::vector<Color32> pixels;
    // The casts wrap around at 256. Since 7 and 13 are odd, their multiples also pass through all
    // 256 values before they repeat: pixel 37 has 259 - 256 = 3 as its blue.
    for (int i = 0; i < count; ++i)
        pixels.emplace_back(static_cast<uint8_t>(i), static_cast<uint8_t>(255 - i), static_cast<uint8_t>(i * 7),
                            static_cast<uint8_t>(i * 13));
    return pixels;
}

TEST(PicturesTest, KeepValuesAndTurnRows) {
    const std::vector<Color32> pixels = Gradient(16 * 16);
    const std::vector<uint8_t> png = EncodePng(16, 16, pixels);
    const std::optional<Picture> read = DecodePicture(png);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Pixels, pixels);

    // Row 0 is the lowest one, which is last in the file: a picture that is cut short has lost it.
    const std::vector<Color32> halves{{255, 0, 0, 40}, {0, 0, 255, 200}}; // red below, blue above
    // Quality 100 is still lossy, so the loop only compares which row is redder. That is enough to
    // notice a picture that is upside down.
    const std::vector<uint8_t> webp = EncodeWebp(1, 2, halves, 100);
    for (const std::vector<uint8_t>& file : {EncodeJpg(1, 2, halves, 100), webp, EncodePng(1, 2, halves)}) {
        const std::optional<Picture> picture = DecodePicture(file), measured = MeasurePicture(file);
        ASSERT_TRUE(picture && picture->Height == 2);
        EXPECT_GT(picture->Pixels[0].r, picture->Pixels[1].r);
        EXPECT_TRUE(measured && measured->Width == 1 && measured->Height == 2);
    }
    // Alpha survives exactly in this format, even though the colors may change a little.
    EXPECT_EQ(DecodePicture(webp)->Pixels[0].a, 40);

    // The cuts fall before the first byte, inside the signature, shortly after the start and in
    // the middle of the data. Each must give no picture at all rather than one with missing rows.
    for (const std::vector<uint8_t>& file : {png, webp})
        for (const size_t length : {size_t{0}, size_t{4}, size_t{40}, file.size() / 2})
            EXPECT_FALSE(DecodePicture(std::span(file).first(length))) << length;
}

// This file has the header of a small picture, but the rows of a very high one. It must be refused, since decoding such
// files to their end could unpack gigabytes.
TEST(PicturesTest, NothingMayFollowTheLastRow) {
    constexpr size_t signature = 8, header = 25;
    std::vector<uint8_t> file = EncodePng(8, 100'000, Gradient(8 * 100'000));
    const std::vector<uint8_t> small = EncodePng(8, 8, Gradient(8 * 8));
    // The header is copied together with its own checksum, so it is valid in itself. The only
    // contradiction is that it announces 8 rows while the data has 100,000.
    std::copy_n(small.begin() + signature, header, file.begin() + signature);
    EXPECT_FALSE(DecodePicture(file));
}

// The upper left quarter is red. The file tells how the camera was held, and the photo is turned accordingly.
TEST(PicturesTest, PhotosStandUprightAndShrink) {
    constexpr int width = 640, height = 320;
    std::vector<Color32> pixels(width * height, Color32(0, 0, 255));
    for (int y = height / 2; y < height; ++y)
        for (int x = 0; x < width / 2; ++x) pixels[static_cast<size_t>(y * width + x)] = {255, 0, 0}; // upper left
    const std::vector<uint8_t> jpg = EncodeJpg(width, height, pixels, 100);
    struct Case {
        uint8_t HeldAs;
        int Width;
        bool Left, Top;
    };
    // A quarter turn swaps width and height: the 640 x 320 photo shrinks to 100 x 50 if it is held
    // as 1 or 3, and to 50 x 100 as 6 or 8. With 6, the red corner moves from the upper left to
    // the upper right, which is a turn clockwise.
    for (const Case& held :
         {Case{1, 100, true, true}, Case{3, 100, false, false}, Case{6, 50, false, true}, Case{8, 50, true, false}}) {
        SCOPED_TRACE(static_cast<int>(held.HeldAs));
        const uint8_t notes[] = {0xFF, 0xE1, 0, 34,   'E', 'x', 'i', 'f', 0, 0, 'M', 'M',         0, 42, 0, 0, 0, 8,
                                 0,    1,    1, 0x12, 0,   3,   0,   0,   0, 1, 0,   held.HeldAs, 0, 0,  0, 0, 0, 0};
        std::vector<uint8_t> file = jpg;
        // A JPEG file begins with a marker of two bytes, and the notes go right behind it. The
        // picture data stays the same in all cases.
        file.insert(file.begin() + 2, std::begin(notes), std::end(notes));
        const std::optional<Picture> photo = DecodePhoto(file, 100);
        ASSERT_TRUE(photo);
        EXPECT_EQ(photo->Width, held.Width);
        // The sides are 100 and 50 in either order, so they add up to 150.
        EXPECT_EQ(photo->Height, 150 - held.Width);
        const auto red = [&photo](bool left, bool top) {
            // Ten pixels from the edge is well inside a quarter, as the shorter side has 25 pixels
            // per half. Blurred borders between the colors don't matter there.
            const int x = left ? 10 : photo->Width - 10, y = top ? photo->Height - 10 : 10;
            return photo->Pixels[static_cast<size_t>(y * photo->Width + x)].r > 128;
        };
        // All four corners are checked, so exactly one may be red.
        for (const bool left : {false, true})
            for (const bool top : {false, true})
                EXPECT_EQ(red(left, top), left == held.Left && top == held.Top) << left << top;
    }
    // PNG files are shrunk as well: 640 x 320 becomes 160 x 80.
    const std::optional<Picture> png = DecodePhoto(EncodePng(width, height, pixels), 160);
    ASSERT_TRUE(png);
    EXPECT_EQ(png->Height, 80);
    // This picture has 40,008,000 pixels. It is refused, not shrunk to the permitted side.
    EXPECT_FALSE(DecodePhoto(EncodePng(8000, 5001, std::vector<Color32>(8000 * 5001)), 4096));
}

class TextureTest : public DrawingTest {};

TEST_F(TextureTest, EightBitValuesAreExact) {
    const std::vector<Color32> pixels = Gradient(16 * 16);
    const Ref<Texture2D> texture = New<Texture2D>(16, 16);
    texture->SetPixels(pixels);
    texture->Upload();
    // A target with 8 samples per pixel must give the same values as a plain one, since a pixel
    // that is covered as a whole has equal samples.
    for (const int samples : {1, 8}) {
        const Ref<RenderTexture> target =
            New<RenderTexture>(TargetSettings{.Width = 16, .Height = 16, .Samples = samples});
        const Ref<Material> copy = New<Material>(Shader::Find("Copy"));
        Blit(*texture, *target, copy);
        EXPECT_EQ(ReadBack(*target, TextureFormat::Argb32)->Pixels(), pixels) << samples;
        const Ref<RenderTexture> second = New<RenderTexture>(16, 16);
        // The target now serves as the source. This finds errors that reading back directly would
        // not show.
        Blit(*target, *second);
        EXPECT_EQ(ReadBack(*second, TextureFormat::Argb32)->Pixels(), pixels) << samples;
        // The rectangle starts at column 3 of row 2, which is pixel 2 * 16 + 3 = 35. The format
        // has no alpha, so the alpha of that pixel isn't expected.
        EXPECT_EQ(ReadBack(*second, TextureFormat::Rgb24, RectInt(3, 2, 1, 1))->Pixels().front(),
                  Color32(pixels[35].r, pixels[35].g, pixels[35].b));
    }
}

// Phones needn't load the old colours of a target that is replaced as a whole. In all other cases they must stay.
TEST_F(TextureTest, BlitKeepsTheColorsThatItDoesntReplace) {
    const auto filled = [](Color32 color) {
        const Ref<Texture2D> texture = New<Texture2D>(2, 2);
        texture->SetPixels(std::vector<Color32>(4, color));
        texture->Upload();
        return texture;
    };
    const Color32 red(255, 0, 0);
    const Ref<RenderTexture> target = New<RenderTexture>(2, 2);
    const auto color = [&] { return ReadBack(*target, TextureFormat::Argb32)->Pixels().front(); };
    const Ref<Material> copy = New<Material>(Shader::Find("Copy"));
    // This draw replaces the whole target and also makes the shader known to the driver, on which
    // the rehearsal below relies.
    Blit(*filled(red), *target, copy);
    // The source has alpha 0, so blending must leave the red. If the old colors weren't loaded,
    // there would be nothing to blend with.
    Blit(*filled({0, 0, 255, 0}), *target, New<Material>(Shader::Find("Sticker")));
    EXPECT_EQ(color(), red) << "below a transparent sticker";
    {
        const Rehearsal rehearsal;
        // Copy would replace everything, but the rehearsal skips the draw because it isn't the
        // first one. The old colors must not be given up for a draw that doesn't happen.
        Blit(*filled({0, 0, 255}), *target, copy);
    }
    EXPECT_EQ(color(), red) << "a rehearsal draws nothing with a shader that the driver knows";
}

// Texts add a few letters per frame to their atlas. That must not upload the whole atlas each time.
TEST_F(TextureTest, OnlyChangedRowsAreUploaded) {
    const Ref<Texture2D> texture = New<Texture2D>(16, 16);
    const Ref<RenderTexture> target = New<RenderTexture>(16, 16);
    std::vector<Color32> pixels = Gradient(16 * 16);
    texture->SetPixels(pixels);
    texture->Upload();
    // The first draw needs the whole texture. The frame after it closes the count, so that those
    // bytes aren't mixed up with the later ones.
    Blit(*texture, *target);
    world->Frame(0.02);
    for (const int row : {3, 5}) {
        // The expected pixels get the same change as the texture: columns 2 to 5 of the row.
        std::fill_n(pixels.begin() + row * 16 + 2, 4, Color32(1, 2, 3, 4));
        texture->SetPixels({2, row, 4, 1}, std::vector<Color32>(4, Color32(1, 2, 3, 4)));
    }
    texture->Upload();
    Blit(*texture, *target);
    EXPECT_EQ(ReadBack(*target, TextureFormat::Argb32)->Pixels(), pixels);
    world->Frame(0.02);
    // The changes are in rows 3 and 5, and the upload covers the band from the first to the last,
    // including the unchanged row 4. That is 3 * 16 * 4 = 192 bytes instead of 1024.
    EXPECT_EQ(Device::Counts().UploadedBytes, 3 * 16 * sizeof(Color32));
}

TEST_F(TextureTest, GivenUpPixelsCannotBeRead) {
    const Ref<Texture2D> texture = New<Texture2D>(2, 2);
    // The rectangle would reach column 2 of a texture that has columns 0 and 1.
    EXPECT_THROW(texture->Pixels({1, 1, 2, 1}), std::out_of_range);
    texture->SetPixels(Gradient(4));
    // With false, the texture gives up its own pixels after the upload. Reading and encoding need
    // them and throw, but drawing still works.
    texture->Upload(false);
    EXPECT_FALSE(texture->IsReadable());
    EXPECT_THROW(texture->EncodePng(), std::logic_error);
    const Ref<RenderTexture> target = New<RenderTexture>(2, 2);
    Blit(*texture, *target);
    EXPECT_EQ(ReadBack(*target, TextureFormat::Argb32)->Pixels(), Gradient(4));
}

// The picture contains what the format stores in different ways: an even gradient, blocks whose halves have different
// colours, and grains. Its size isn't a multiple of a block's.
TEST_F(TextureTest, CompressedTexturesLookTheSame) {
    constexpr int width = 62, height = 50;
    std::vector<Color32> pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Stripes are two pixels wide, upright on the left and level on the right. A block of
            // four pixels is thus split into two halves, once beside each other and once above
            // each other.
            const bool blue = x < 32 ? x / 2 % 2 == 0 : y / 2 % 2 == 0;
            const Color32 even(static_cast<uint8_t>(4 * x), static_cast<uint8_t>(250 - 4 * y), 90),
                halves = blue ? Color32(17, 34, 238) : Color32(221, 136, 0),
                grains(static_cast<uint8_t>(100 + x * y % 9), static_cast<uint8_t>(60 + x * y % 9), 40);
            // Rows 0 to 15 have the gradient, 16 to 31 the halves and the rest the grains. Alpha
            // rises across all of them, up to 3 * 61 + 49 = 232, so it never wraps.
            pixels.push_back(y < 16 ? even : y < 32 ? halves : grains);
            pixels.back().a = static_cast<uint8_t>(3 * x + y);
        }
    const Ref<Material> withMips = New<Material>(Shader::Find("Copy"));
    // With shrink 4 the target has 15 x 12 pixels, so the smaller levels of the texture are tested
    // too.
    const auto draw = [&](const Texture& texture, int shrink) {
        const Ref<RenderTexture> target = New<RenderTexture>(width / shrink, height / shrink);
        Blit(texture, *target, shrink > 1 ? withMips.Get() : nullptr);
        return ReadBack(*target, TextureFormat::Argb32)->Pixels();
    };
    Device::Abilities().KeepsCompressed = true;
    for (const Packing packing : {Packing::Colors, Packing::WithAlpha}) {
        const Ref<Texture2D> texture = New<Texture2D>(width, height, TextureFormat::Argb32, true);
        texture->SetPixels(pixels);
        texture->Upload();
        // The original must be drawn before it is compressed, since Compressed() uses it up: the
        // reference is null afterwards.
        const std::vector<Color32> whole = draw(*texture, 1), small = draw(*texture, 4);
        const Ref<Texture> compressed = Compressed(texture, packing);
        EXPECT_FALSE(texture);
        for (const auto& [expected, seen] : {std::pair(whole, draw(*compressed, 1)), {small, draw(*compressed, 4)}})
            for (size_t i = 0; i < expected.size(); ++i) {
                // Colors may be off by 14 of 255, but alpha only by 4. Without alpha in the
                // packing, it reads as 255.
                EXPECT_NEAR(seen[i].r, expected[i].r, 14) << i;
                EXPECT_NEAR(seen[i].g, expected[i].g, 14) << i;
                EXPECT_NEAR(seen[i].b, expected[i].b, 14) << i;
                EXPECT_NEAR(seen[i].a, packing == Packing::WithAlpha ? expected[i].a : 255, 4) << i;
            }
    }
}

// The relief has an even slope along x and grains along y. The last rows are steeper than the format can store.
TEST_F(TextureTest, CompressedNormalsLeanTheSameWay) {
    constexpr int side = 32;
    const Ref<Texture2D> texture = New<Texture2D>(side, side, TextureFormat::Argb32, true);
    std::vector<Vector3> slopes;
    std::vector<Color32> pixels;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const bool isSteep = y >= side - 4;
            const Vector3 slope(static_cast<float>(x - 16) / 20, static_cast<float>(x * y % 9 - 4) / 10, 1);
            // A direction from -1 to 1 is spread over 0 to 255, and 0.5 is added below so that the
            // cast rounds.
            const Vector3 normal = (isSteep ? Vector3(3, -3, 1) : slope).Normalized() * 127.5f + One * 127.5f;
            // The format holds slopes from -1 to 1, so a slope of 3 is expected as 1, and -3 as
            // -1.
            slopes.push_back(isSteep ? Vector3(1, -1, 1) : slope);
            pixels.emplace_back(static_cast<uint8_t>(normal.x + 0.5f), static_cast<uint8_t>(normal.y + 0.5f),
                                static_cast<uint8_t>(normal.z + 0.5f), uint8_t{255});
        }
    texture->SetPixels(pixels);
    texture->Upload();
    Device::Abilities().KeepsCompressed = true;
    const Ref<Texture> compressed = Compressed(texture, Packing::Normals);
    const Ref<RenderTexture> target = New<RenderTexture>(side, side);
    Blit(*compressed, *target);
    const std::vector<Color32> seen = ReadBack(*target, TextureFormat::Argb32)->Pixels();
    for (size_t i = 0; i < seen.size(); ++i) {
        // Red and green hold the slope, that is x and y divided by z, and no longer the normal
        // itself. At x = 26 the slope is 0.5, which is stored as about 191. Blue is full
        // everywhere, as z counts as 1.
        EXPECT_NEAR(static_cast<float>(seen[i].r) / 127.5f - 1, slopes[i].x, 0.08f) << i;
        EXPECT_NEAR(static_cast<float>(seen[i].g) / 127.5f - 1, slopes[i].y, 0.08f) << i;
        EXPECT_EQ(seen[i].b, 255);
    }
}

TEST_F(TextureTest, ShownPicturesAreCompressedInLaterFrames) {
    constexpr int side = 32;
    std::vector<Ref<Texture2D>> pictures;
    for (int i = 0; i < 3; ++i) {
        const Ref<Texture2D>& picture = pictures.emplace_back(New<Texture2D>(side, side, TextureFormat::Argb32, true));
        picture->SetPixels(std::vector<Color32>(side * side, Color32(200, static_cast<uint8_t>(80 * i), 40)));
        picture->Upload();
        // The first picture doesn't permit it and must stay as it is, for comparison.
        if (i > 0) picture->AllowCompression(Packing::Colors);
    }
    Device::Abilities().KeepsCompressed = true;
    const Ref<RenderTexture> target = New<RenderTexture>(side, side);
    const auto draw = [&](int i) {
        Blit(*pictures[static_cast<size_t>(i)], *target);
        return ReadBack(*target, TextureFormat::Argb32)->Pixels({side / 2, side / 2, 1, 1})[0];
    };
    // The first round finds nothing compressed and shows each picture, and then a second of frames
    // passes. The second round must find compressed memory and the same colors.
    for (const bool compressed : {false, true}) {
        EXPECT_EQ(Device::Memory().Compressed > 0, compressed);
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(draw(i).g, 80 * i, 3) << i;
        for (int frame = 0; frame < 10; ++frame) world->Frame(0.1);
    }
    const size_t whole = Device::Memory().Textures, small = Device::Memory().Compressed;
    // One picture takes 4096 bytes, and about a third more with its smaller levels. Less than
    // twice 4096 means that the other two have given up their full copies.
    EXPECT_GT(whole, 4 * side * side); // only the first picture
    EXPECT_LT(whole, 2 * 4 * side * side);
    // Both compressed pictures together need less than a third of the one that isn't.
    EXPECT_LT(small, whole / 3);
}

TEST_F(TextureTest, TemporariesComeBackFresh) {
    const TargetSettings settings{.Width = 8, .Height = 8};
    Ref<RenderTexture> former;
    {
        const TemporaryTexture temporary(settings);
        // A reference to the texture itself, which outlives the temporary and shows what becomes
        // of it.
        former = &*temporary;
        temporary->SetFilter(FilterMode::Point);
        EXPECT_TRUE(former);
    }
    // Whoever still holds the texture after the scope must see null. This stays so when a
    // temporary with the same settings is made again, even if it should be the same memory, and
    // the changed filter must not be passed on.
    EXPECT_FALSE(former);
    const TemporaryTexture again(settings);
    EXPECT_FALSE(former);
    EXPECT_EQ(again->Filter(), FilterMode::Bilinear);
}

TEST_F(TextureTest, TheDeviceCanStopFirst) {
    const Ref<Texture2D> texture = New<Texture2D>(2, 2);
    texture->SetPixels(Gradient(4));
    texture->Upload();
    const Ref<RenderTexture> target = New<RenderTexture>(2, 2);
    Blit(*texture, *target);
    // Texture and target are still alive when their device goes. The texture has kept its pixels,
    // so the next draw can bring them to the new device without another Upload().
    Device::Stop();
    Device::Start({.Kind = DeviceKind::OffScreen, .Width = 8, .Height = 8, .Title = ""});
    Blit(*texture, *target);
    EXPECT_EQ(ReadBack(*target, TextureFormat::Argb32)->Pixels(), Gradient(4));
}

} // namespace

} // namespace platform
