#include "framework/display/accelerated/D3DTester.h"

#include <algorithm>
#include <ctime>
#include <sstream>
#include <stdexcept>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/SettingsStore.h"
#include "platform/files/Files.h"

namespace Lumo {

using platform::BlendFactor;

struct D3DTester::BlendScene {
    BlendFactor source, destination;
    struct {
        uint32_t color, vertexColor;
    } pictures[2];
    uint32_t expected;
    const char* failure;
    const char* warning;
};

namespace {

constexpr int cTextureSize = 64, cSurfaceSize = 100, cResultVersion = 2;
const std::string cKeyPrefix = "Test3D\\";

struct TestException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

void CheckDX(platform::Result result, const std::string& what) {
    if (platform::Failed(result)) throw TestException("DXError - " + what + ": " + GetDirectXErrorString(result));
}

bool CardFileMatches(const std::string& list, const std::string& description) {
    std::istringstream lines(list);
    for (std::string line; std::getline(lines, line);) {
        line = Trim(line);
        if (!line.empty() && StrFindNoCase(description.c_str(), line.c_str()) >= 0) return true;
    }
    return false;
}

int YearOfFile(const std::string& path) {
    const std::time_t date = GetFileDate(path);
    std::tm parts;
    return date && gmtime_r(&date, &parts) ? parts.tm_year + 1900 : 0;
}

}

void D3DTester::SetVidMemory(int minimum, int recommended) {
    mMinVidMemory = minimum;
    mRecVidMemory = recommended;
}

void D3DTester::Run(platform::DisplayDevice& display, platform::Window* window) {
    mSaveResult = false;
    bool isReady = false;
    try {
        isReady = Setup(display, window);
    } catch (const TestException& problem) {
        SetFailure(problem.what());
    }
    if (isReady) {
        RunTests();
    } else if (!mSaveResult) {
        mResultUnconfirmed = true;
        mSaveResult = true;
    }
    if (mSaveResult) SaveResult();
    Cleanup();
}

// What can be known without drawing.

bool D3DTester::Setup(platform::DisplayDevice& display, platform::Window* window) {
    CheckDX(display.GetIdentity(mIdentity), "GetDeviceIdentifier");
    if (!CheckVideoMemory(display)) return SetFailure("Not enough video memory.");
    if (LoadResult()) return false;
    mSaveResult = true;
    mFailureReason.clear();
    mWarning.clear();
    if (!CheckCardLists()) mWarning = "Unsupported video card: " + mIdentity.description;
    CreateRenderer(display, window);
    return CreateTexture(display);
}

// The memory that the desktop uses counts as well.
bool D3DTester::CheckVideoMemory(platform::DisplayDevice& display) {
    uint64_t total, free;
    if (platform::Failed(display.GetAvailableVideoMemory(total, free))) return true;
    constexpr uint64_t cBytesPerPixel = 4;
    const platform::Box desktop = platform::Desktop();
    return (total + cBytesPerPixel * uint64_t(desktop.width) * uint64_t(desktop.height)) >> 20 >=
           uint64_t(mMinVidMemory);
}

bool D3DTester::CheckCardLists() const {
    constexpr int cFirstGoodYear = 2002;
    std::string list;
    if (platform::ReadWholeFile("vhwb.dat", list) && CardFileMatches(list, mIdentity.description)) return false;
    if (platform::ReadWholeFile("vhw.dat", list)) return CardFileMatches(list, mIdentity.description);
    return YearOfFile(mIdentity.driver) >= cFirstGoodYear ||
           CardFileMatches("software display\nnvidia\nradeon\nati ", mIdentity.description);
}

void D3DTester::CreateRenderer(platform::DisplayDevice& display, platform::Window* window) {
    CheckDX(display.SetCooperativeLevel(window, false), "SetCooperativeLevel");
    CheckDX(display.CreateSurface(platform::OffScreen | platform::For3D, cSurfaceSize, cSurfaceSize, nullptr,
                                  mRenderSurface),
            "CreateSurface (Primary)");
    mTestImage.Create(cSurfaceSize, cSurfaceSize);
    const int bits = mRenderSurface->Format().bits;
    if (bits == 24) throw TestException("Can't test 24-bit mode.");
    if (bits != 16 && bits != 32) throw TestException("Invalid Color Depth");
    CheckDX(CreateTriangleDevice(mRenderSurface, mDevice), "CreateDevice");
}

bool D3DTester::CreateTexture(platform::DisplayDevice& display) {
    std::vector<platform::PixelFormat> formats;
    CheckDX(mDevice->GetTextureFormats(formats), "EnumTextureFormats");
    const auto offers = [&](const platform::PixelFormat& format) {
        return std::count(formats.begin(), formats.end(), format) > 0;
    };
    const bool has8888 = offers(platform::cFormat8888);
    if (!has8888) mWarning = "A8R8G8B8 texture format not supported.";
    if (!has8888 && !offers(platform::cFormat4444))
        return SetFailure("A4R4G4B4 and A8R8G8B8 texture formats not supported.");
    const platform::PixelFormat& format = has8888 ? platform::cFormat8888 : platform::cFormat4444;
    CheckDX(display.CreateSurface(platform::Texture, cTextureSize, cTextureSize, &format, mTexture),
            "CreateSurface (TextureSurface1)");
    return true;
}

// The scenes.

bool D3DTester::RunTests() {
    constexpr uint32_t cWhite = 0xFFFFFFFF;
    static const BlendScene scenes[] = {
        {BlendFactor::SourceAlpha,
         BlendFactor::InverseSourceAlpha,
         {{0xFF0000FF, cWhite}, {0x80FF0000, cWhite}},
         0x7F007F,
         "Alpha blend Not Supported",
         "Alpha blend test not uniform."},
        {BlendFactor::One,
         BlendFactor::One,
         {{0xFF404040, cWhite}, {0xFF404040, cWhite}},
         0x808080,
         "Additive blend not supported.",
         "Additive blend test not uniform."},
        {BlendFactor::SourceAlpha,
         BlendFactor::One,
         {{0xFF404040, cWhite}, {0x80808080, cWhite}},
         0x808080,
         "AlphaAdd blend not supported.",
         "AlphaAdd blend test not uniform."},
        {BlendFactor::SourceAlpha,
         BlendFactor::InverseSourceAlpha,
         {{0xFF0000FF, cWhite}, {0xFFFF0000, 0x80FFFFFF}},
         0x7F007F,
         "AlphaModulated blend not supported.",
         "AlphaModulated blend test not uniform."},
    };
    try {
        return std::all_of(std::begin(scenes), std::end(scenes), [this](auto& scene) { return TestBlend(scene); }) &&
               TestClipping();
    } catch (const TestException& problem) {
        mDevice->EndScene();
        return SetFailure(problem.what());
    }
}

bool D3DTester::TestBlend(const BlendScene& scene) {
    StartScene(scene.source, scene.destination);
    D3DTestImage image;
    image.Create(cTextureSize, cTextureSize);
    for (const auto& picture : scene.pictures) {
        image.Fill(picture.color);
        DrawTestImage(image, 0, 0, picture.vertexColor);
    }
    CopyPrimary();
    int wrong;
    const bool uniform = mTestImage.CheckUniformBlock(scene.expected, wrong);
    if (wrong) return SetFailure(scene.failure);
    if (!uniform) mWarning = scene.warning;
    return true;
}

bool D3DTester::TestClipping() {
    StartScene(BlendFactor::SourceAlpha, BlendFactor::InverseSourceAlpha);
    D3DTestImage image;
    image.Create(cTextureSize, cTextureSize);
    image.FillStripes();
    DrawTestImage(image, -2, -2, 0xFFFFFFFF);
    CopyPrimary();
    if (mTestImage.CountCheckerErrors()) mWarning = "Clip problem detected.";
    return true;
}

void D3DTester::StartScene(BlendFactor source, BlendFactor destination) {
    CheckDX(mDevice->BeginScene(), "");
    CheckDX(mDevice->Clear(0xFF000000), "Clear");
    const auto check = [](platform::Result result, const std::string& state, BlendFactor factor) {
        const char* name = factor == BlendFactor::One           ? "ONE"
                           : factor == BlendFactor::SourceAlpha ? "SRCALPHA"
                                                                : "INVSRCALPHA";
        CheckDX(result, state + ", D3DBLEND_" + name);
    };
    check(mDevice->SetSourceBlend(source), "D3DRENDERSTATE_SRCBLEND", source);
    check(mDevice->SetDestinationBlend(destination), "D3DRENDERSTATE_DESTBLEND", destination);
}

// The picture must be as large as the texture.
void D3DTester::DrawTestImage(const D3DTestImage& image, int x, int y, uint32_t color) {
    platform::LockedPixels locked;
    CheckDX(mTexture->Lock(locked), "Lock Texture");
    if (locked.format.bits == 32) {
        std::copy(image.mBits.begin(), image.mBits.end(), reinterpret_cast<uint32_t*>(locked.pixels));
    } else {
        std::transform(image.mBits.begin(), image.mBits.end(), reinterpret_cast<uint16_t*>(locked.pixels),
                       [](uint32_t p) {
                           return uint16_t((p >> 16 & 0xF000) | (p >> 12 & 0xF00) | (p >> 8 & 0xF0) | (p >> 4 & 0xF));
                       });
    }
    CheckDX(mTexture->Unlock(), "Texture Unlock");

    const float left = float(x) - 0.5f, top = float(y) - 0.5f, right = left + cTextureSize, bottom = top + cTextureSize;
    const platform::TLVertex corners[] = {{left, top, 0, 1, color, 0, 0, 0},
                                          {left, bottom, 0, 1, color, 0, 0, 1},
                                          {right, top, 0, 1, color, 0, 1, 0},
                                          {right, bottom, 0, 1, color, 0, 1, 1}};
    CheckDX(mDevice->SetTexture(mTexture), "SetTexture theTexture");
    CheckDX(mDevice->DrawPrimitive(platform::Primitive::TriangleStrip, corners, 4), "DrawPrimitive");
    CheckDX(mDevice->SetTexture(nullptr), "SetTexture NULL");
}

void D3DTester::CopyPrimary() {
    mDevice->EndScene();
    platform::LockedPixels locked;
    CheckDX(mRenderSurface->Lock(locked), "CopyPrimary Lock");
    mTestImage.Read(locked);
    mRenderSurface->Unlock();
}

// Stored results.

bool D3DTester::LoadResult() {
    mResultUnconfirmed = true;
    const std::vector<uint8_t> guid(std::begin(mIdentity.guid), std::end(mIdentity.guid));
    if (ReadSetting(cKeyPrefix + "Version") != Setting(cResultVersion) ||
        ReadSetting(cKeyPrefix + "MinVidMemory") != Setting(mMinVidMemory) ||
        ReadSetting(cKeyPrefix + "RecVidMemory") != Setting(mRecVidMemory) ||
        ReadSetting(cKeyPrefix + "DisplayGUID") != Setting(guid)) {
        return false;
    }
    const auto text = [](const std::string& name) {
        const Setting stored = ReadSetting(cKeyPrefix + name);
        const auto* found = std::get_if<std::string>(&stored);
        return found ? *found : "";
    };
    mFailureReason = text("FailureReason");
    mWarning = text("Warning");
    mResultUnconfirmed = false;
    return mFailureReason.empty();
}

void D3DTester::SaveResult() const {
    const std::pair<const char*, Setting> values[] = {
        {"Version", cResultVersion},
        {"MinVidMemory", mMinVidMemory},
        {"RecVidMemory", mRecVidMemory},
        {"DisplayGUID", std::vector<uint8_t>(std::begin(mIdentity.guid), std::end(mIdentity.guid))},
        {"FailureReason", mFailureReason},
        {"Warning", mWarning}};
    for (const auto& [name, value] : values) WriteSetting(cKeyPrefix + name, value);
}

void D3DTester::Cleanup() {
    mDevice = nullptr;
    mRenderSurface = nullptr;
    mTexture = nullptr;
}

bool D3DTester::SetFailure(const std::string& text) {
    mFailureReason = text;
    return false;
}

}
