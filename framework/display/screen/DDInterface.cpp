#include "framework/display/screen/DDInterface.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/accelerated/D3DRenderer.h"
#include "framework/display/accelerated/D3DTester.h"
#include "framework/display/images/DDImage.h"
#include "framework/display/pixels/SurfaceBox.h"
#include "platform/system/Modules.h"
#include "platform/system/ResultCodes.h"

namespace Lumo {
namespace {

// The display must be in the module table before the application checks for one.
[[maybe_unused]] const bool displayOffered = platform::OfferDisplayDevice();

}

std::atomic<bool> gDisplayRGBOrder{false};

DDInterface::DDInterface(LumoAppBase* app) : mApp(app), mD3DInterface(std::make_unique<D3DRenderer>()) {
    mCursorAreaWidth = mCursorAreaHeight = app->cursorAreaSize < 1 ? 96 : app->cursorAreaSize;
}

DDInterface::~DDInterface() { Cleanup(); }

std::string DDInterface::ResultToString(int code) {
    static const char* const names[] = {"RESULT_OK",
                                        "RESULT_FAIL",
                                        "RESULT_DD_CREATE_FAIL",
                                        "RESULT_SURFACE_FAIL",
                                        "RESULT_EXCLUSIVE_FAIL",
                                        "RESULT_DISPCHANGE_FAIL",
                                        "RESULT_INVALID_COLORDEPTH"};
    return code >= 0 && code < int(std::size(names)) ? names[code] : "RESULT_UNKNOWN";
}

bool DDInterface::CheckResult(platform::Result result, const std::string& what) {
    if (!platform::Failed(result)) return false;
    mErrorText = what + ": " + GetDirectXErrorString(result);
    return true;
}

bool DDInterface::IsAspectMismatch(const Ratio& a, const Ratio& b) {
    return b.num * a.den / b.den < a.num || b.num < a.num * b.den / a.den;
}

int DDInterface::Init(platform::Window* window, bool windowed) {
    std::lock_guard guard(mCritSect);
    Cleanup();
    if (int code = CreateDevice()) return code;
    if (Test3D(window) && mD3DTester->mResultUnconfirmed) mApp->Test3DResultHook();

    mHWnd = window;
    mIsWindowed = windowed;
    mIsWidescreen = false;
    mCursorDrawn = false;
    mWidth = mDisplayWidth = mApp->width;
    mHeight = mDisplayHeight = mApp->height;
    mAspect = mDisplayAspect = Ratio(mWidth, mHeight);
    platform::Box desktop = platform::Desktop();
    mDesktopWidth = desktop.width;
    mDesktopHeight = desktop.height;
    mDesktopAspect = Ratio(mDesktopWidth, mDesktopHeight);
    mPresentationRect = mApp->screenBounds = Rect(0, 0, mWidth, mHeight);
    mFullscreenBits = mApp->colorDepth;
    OutputDebugF("Application requests %4d x %4d [%2d:%2d]\n", mWidth, mHeight, mAspect.num, mAspect.den);

    if (int code = windowed ? InitWindowed() : InitFullScreen()) return code;
    OutputDebugF("Draw buffer is       %4d x %4d [%2d:%2d]\n", mWidth, mHeight, mAspect.num, mAspect.den);
    ReadRefreshRate();
    if (int code = CreateCursorAreas()) return code;
    if (int code = ReadPixelLayout()) return code;
    SetDrawToVideoMemory(mDrawToVideoMemory);
    if (mIs3D && !(mD3DInterface && mD3DInterface->InitFromDDInterface(*this))) {
        mErrorText = "3D init error: " + gD3DLastError;
        return RESULT_3D_FAIL;
    }
    ++mInitCount;
    mInitialized = true;
    return RESULT_OK;
}

int DDInterface::CreateDevice() {
    for (const char* entry : {"DirectDrawCreateEx", "DirectDrawCreate"}) {
        platform::Module* module = platform::LoadModule("ddraw.dll");
        void* symbol = module ? platform::GetSymbol(module, entry) : nullptr;
        auto create = reinterpret_cast<platform::CreateDisplayDevice>(symbol);
        if (create) return CheckResult(create(mDD), entry) ? RESULT_DD_CREATE_FAIL : RESULT_OK;
    }
    mErrorText = "DirectDrawCreate: missing";
    return RESULT_DD_CREATE_FAIL;
}

int DDInterface::InitWindowed() {
    OutputDebugF("Hack aspect is                   [%2d:%2d]\n", mApp->windowAspect.num, mApp->windowAspect.den);
    if (mApp->keepWindowAspect && IsAspectMismatch(mApp->windowAspect, mAspect)) WidenWindow();
    OutputDebugF("Window is            %4d x %4d [%2d:%2d]\n", mDisplayWidth, mDisplayHeight, mDisplayAspect.num,
                 mDisplayAspect.den);

    mDD->SetCooperativeLevel(mHWnd, false);
    platform::Result result = CreateSurface(platform::PrimarySurface | (mIs3D ? platform::For3D : 0u), mDisplayWidth,
                                            mDisplayHeight, nullptr, mPrimarySurface);
    if (result == platform::DDERR_INVALIDPIXELFORMAT) return RESULT_INVALID_COLORDEPTH;
    if (CheckResult(result, "CreateSurface Windowed Primary")) return RESULT_SURFACE_FAIL;
    return CreateDrawSurface("Windowed");
}

// Makes the window as wide as its aspect requires, around the same centre.
void DDInterface::WidenWindow() {
    const Ratio& aspect = mApp->windowAspect;
    mIsWidescreen = true;
    mDisplayWidth = mHeight * aspect.num / aspect.den;
    mDisplayHeight = mHeight;
    mDisplayAspect = aspect;
    platform::Box client = platform::ClientBox(mHWnd);
    int left = client.x - (mDisplayWidth - mWidth) / 2, top = client.y - (mDisplayHeight - mHeight) / 2;
    platform::MoveWindow(mHWnd, {std::max(left, 0), std::max(top, 0), mDisplayWidth, mDisplayHeight});
    if (mApp->wideScreenStretch) {
        mWidth = mDisplayWidth;
        mAspect = mDisplayAspect;
        mPresentationRect = Rect(0, 0, mDisplayWidth, mDisplayHeight);
    } else {
        mPresentationRect = Rect((mDisplayWidth - mWidth) / 2, 0, mWidth, mHeight);
    }
}

int DDInterface::InitFullScreen() {
    OutputDebugF("Desktop is           %4d x %4d [%2d:%2d]\n", mDesktopWidth, mDesktopHeight, mDesktopAspect.num,
                 mDesktopAspect.den);
    if (mIs3D && mApp->wideScreenMode && IsAspectMismatch(mDesktopAspect, mAspect)) {
        mIsWidescreen = true;
        mDisplayWidth = mDesktopWidth;
        mDisplayHeight = mDesktopHeight;
        mDisplayAspect = mDesktopAspect;
        if (mApp->wideScreenStretch) {
            mAspect = mDesktopAspect;
            mWidth = mDesktopAspect.num * mHeight / mDesktopAspect.den;
            mPresentationRect = Rect(0, 0, mDesktopWidth, mDesktopHeight);
        } else {
            int width = mWidth * mDesktopHeight / mHeight;
            mPresentationRect = Rect((mDesktopWidth - width) / 2, 0, width, mDesktopHeight);
        }
    }
    OutputDebugF("Display is           %4d x %4d [%2d:%2d]\n", mDisplayWidth, mDisplayHeight, mDisplayAspect.num,
                 mDisplayAspect.den);

    if (CheckResult(mDD->SetCooperativeLevel(mHWnd, true), "SetCooperativeLevel FullScreen"))
        return RESULT_EXCLUSIVE_FAIL;
    if (CheckResult(mDD->SetDisplayMode(mDisplayWidth, mDisplayHeight, mFullscreenBits), "SetDisplayMode FullScreen")) {
        return RESULT_DISPCHANGE_FAIL;
    }
    unsigned use = platform::PrimarySurface | platform::WithBackBuffer | (mIs3D ? platform::For3D : 0u);
    if (CheckResult(CreateSurface(use, mDisplayWidth, mDisplayHeight, nullptr, mPrimarySurface),
                    "CreateSurface FullScreen Primary") ||
        CheckResult(mDD->GetBackBuffer(*mPrimarySurface, mSecondarySurface), "GetAttachedSurface")) {
        return RESULT_SURFACE_FAIL;
    }
    if (mIsWidescreen) {
        ClearSurface(*mPrimarySurface);
        ClearSurface(*mSecondarySurface);
    }
    int code = CreateDrawSurface("FullScreen");
    if (code == RESULT_OK && !mApp->fullScreenFlip) mDD->FlipToSystemSurface();
    return code;
}

// Creates the surface that frames are drawn into, and clips the screen's surface to the window.
int DDInterface::CreateDrawSurface(const std::string& mode) {
    unsigned use = platform::OffScreen | (mIs3D ? platform::For3D | platform::VideoMemory : platform::SystemMemory);
    if (CheckResult(CreateSurface(use, mWidth, mHeight, nullptr, mDrawSurface),
                    "CreateSurface " + mode + " DrawSurface")) {
        return RESULT_SURFACE_FAIL;
    }
    return CheckResult(mDD->ClipToWindow(*mPrimarySurface, mHWnd), "CreateClipper " + mode) ? RESULT_FAIL : RESULT_OK;
}

void DDInterface::ReadRefreshRate() {
    int hertz = 0;
    bool known = !platform::Failed(mDD->GetMonitorFrequency(hertz)) && hertz >= 60;
    mRefreshRate = known ? unsigned(std::min(hertz, 100)) : 60;
    if (!known || hertz > 100) mApp->vsyncBroken = true;
    mMillisecondsPerFrame = 1000 / mRefreshRate;
}

int DDInterface::CreateCursorAreas() {
    struct Area {
        platform::SurfacePointer& surface;
        Ref<DDImage>& image;
        const char* what;
    };
    for (const Area& area : {Area{mOldCursorArea, mOldCursorAreaImage, "CreateSurface OldCursorArea"},
                             Area{mNewCursorArea, mNewCursorAreaImage, "CreateSurface NewCursorArea"}}) {
        unsigned use = platform::OffScreen | platform::SystemMemory;
        if (CheckResult(CreateSurface(use, mCursorAreaWidth, mCursorAreaHeight, nullptr, area.surface), area.what)) {
            return RESULT_SURFACE_FAIL;
        }
        area.image = MakeRef<DDImage>(this);
        area.image->SetSurface(area.surface);
        area.image->SetImageMode(false, false);
    }
    return RESULT_OK;
}

int DDInterface::ReadPixelLayout() {
    const platform::PixelFormat& format = mPrimarySurface->Format();
    if (format.bits != 16 && format.bits != 32) return RESULT_INVALID_COLORDEPTH;
    mBitCount = format.bits;
    struct Channel {
        uint32_t mask;
        int& storedMask;
        int& bits;
        int& shift;
    };
    for (const Channel& channel : {Channel{format.red, mRedMask, mRedBits, mRedShift},
                                   Channel{format.green, mGreenMask, mGreenBits, mGreenShift},
                                   Channel{format.blue, mBlueMask, mBlueBits, mBlueShift}}) {
        channel.storedMask = int(channel.mask);
        if (channel.mask) {
            channel.shift = std::countr_zero(channel.mask);
            channel.bits = std::bit_width(channel.mask) - channel.shift;
        }
    }
    return RESULT_OK;
}

platform::Result DDInterface::CreateSurface(unsigned use, int width, int height, const platform::PixelFormat* format,
                                            platform::SurfacePointer& surface) {
    std::lock_guard guard(mCritSect);
    if (!mDD) return platform::DDERR_NOTINITIALIZED;
    platform::Result result = mDD->CreateSurface(use, width, height, format, surface);
    if (platform::Failed(result)) return result;
    // The screen's own surface is the first one made.
    const platform::PixelFormat& screen = (mPrimarySurface ? mPrimarySurface : surface)->Format();
    gDisplayRGBOrder = screen.blue < screen.green && screen.green < screen.red;
    if (screen.bits != 16 && screen.bits != 32) {
        surface = nullptr;
        return platform::DDERR_INVALIDPIXELFORMAT;
    }
    return result;
}

void DDInterface::ClearSurface(platform::Surface& surface) {
    platform::LockedPixels locked;
    if (platform::Failed(surface.Lock(locked))) return;
    for (int y = 0; y < surface.Height(); ++y) {
        std::memset(locked.pixels + size_t(y) * locked.pitch, 0, size_t(locked.format.bits / 8) * surface.Width());
    }
    surface.Unlock();
}

void DDInterface::Cleanup() {
    std::lock_guard guard(mCritSect);
    mInitialized = false;
    if (mD3DInterface) mD3DInterface->Cleanup();
    mOldCursorAreaImage = nullptr;
    mNewCursorAreaImage = nullptr;
    mOldCursorArea = mNewCursorArea = nullptr;
    mScreenImage = nullptr;
    mDrawSurface = mSecondarySurface = mPrimarySurface = nullptr;
    if (mDD) mDD->SetCooperativeLevel(mHWnd, false);
    mDD = nullptr;
}

bool DDInterface::Test3D(platform::Window* window) {
    if (mD3DTester || (!mApp->autoEnable3D && !mApp->test3D)) return false;
    mD3DTester = std::make_unique<D3DTester>();
    mD3DTester->SetVidMemory(mApp->minVidMemory3D, mApp->recommendedVidMemory3D);
    if (!mApp->playingDemo) mD3DTester->Run(*mDD, window);
    mApp->SyncString(mD3DTester->mFailureReason);
    mApp->SyncString(mD3DTester->mWarning);
    mApp->SyncBool(mD3DTester->mResultUnconfirmed);
    const bool failed = !mD3DTester->mFailureReason.empty(), doubtful = failed || !mD3DTester->mWarning.empty();
    if (mApp->autoEnable3D && !doubtful) mIs3D = true;
    if (failed || (mD3DTester->mResultUnconfirmed && doubtful)) mIs3D = false;
    return true;
}

void DDInterface::SetDrawToVideoMemory(bool on) {
    std::lock_guard guard(mCritSect);
    mDrawToVideoMemory = on;
    if (on && !mSecondarySurface) {
        platform::Result result = CreateSurface(platform::VideoMemory, mWidth, mHeight, nullptr, mSecondarySurface);
        mDrawToVideoMemory = !platform::Failed(result);
    }
    mScreenImage = MakeRef<DDImage>(this);
    mScreenImage->SetSurface(mDrawToVideoMemory ? mSecondarySurface : mDrawSurface);
    mScreenImage->mHardwareOnly = mScreenImage->mInVideoMemory = mDrawToVideoMemory;
    mScreenImage->SetImageMode(false, false);
}

void DDInterface::FlipToSystemSurface() {
    std::lock_guard guard(mCritSect);
    if (mDD) mDD->FlipToSystemSurface();
}

void DDInterface::RestoreDisplayMode() {
    std::lock_guard guard(mCritSect);
    if (mDD) mDD->RestoreDisplayMode();
}

bool DDInterface::Redraw(const Rect* dirty) {
    std::lock_guard guard(mCritSect);
    if (!mInitialized) return false;
    mInRedraw = true;
    bool shown = Present(dirty);
    mInRedraw = false;
    return shown;
}

Ref<DDImage> DDInterface::CopyScreen() {
    std::lock_guard guard(mCritSect);
    if (!mDrawSurface) return nullptr;
    if (mD3DInterface) mD3DInterface->EndScene();
    auto copy = MakeRef<DDImage>(this);
    copy->SetSurface(mDrawSurface);
    // In 3D, the draw surface itself cannot be locked.
    const platform::SurfacePointer surface = std::exchange(mDrawSurface, nullptr);
    const bool isRead = copy->GetBits() != nullptr;
    mDrawSurface = surface;
    copy->DeleteDDSurface();
    copy->mAdoptedSurface = false;
    return isRead ? copy : nullptr;
}

bool DDInterface::Present(const Rect* dirty) {
    if (mIs3D && mD3DInterface) {
        if (!gD3DLastError.empty()) {
            mIs3D = false;
            return false;
        }
        mD3DInterface->EndScene();
    }
    bool whole = !dirty || mIsWidescreen || mCursorDrawn;  // the cursor's old place must be redrawn, too
    Rect source = whole ? Rect(0, 0, mWidth, mHeight) : *dirty;
    Rect destination = whole ? mPresentationRect : *dirty;
    return mIsWindowed ? PresentWindowed(source, destination) : PresentFullScreen(source, destination);
}

bool DDInterface::PresentFullScreen(const Rect& source, const Rect& destination) {
    bool flips = !mApp->popupActive && mApp->fullScreenFlip;
    platform::Surface& target = flips ? *mSecondarySurface : *mPrimarySurface;
    platform::Result result = 0;
    if (!flips || !mDrawToVideoMemory) {
        result = target.Blt(ToBox(destination), *mDrawSurface, ToBox(source), false, mIsWidescreen);
    }
    if (!flips) {
        if (mCursorDrawn) DrawCursor(target);
        mDD->Show(*mPrimarySurface, ToBox(destination));
        return !CheckResult(result, "Redraw FullScreen Blt");
    }
    mCursorOldX = int(mCursorX);
    mCursorOldY = int(mCursorY);
    DrawCursor(target);
    return !CheckResult(mDD->Flip(*mPrimarySurface), "Redraw FullScreen Flip");
}

bool DDInterface::PresentWindowed(const Rect& source, const Rect& destination) {
    platform::Surface& frame = mDrawToVideoMemory ? *mSecondarySurface : *mDrawSurface;
    mCursorOldX = int(mCursorX);
    mCursorOldY = int(mCursorY);
    DrawCursor(frame);
    platform::Result result = mPrimarySurface->Blt(ToBox(destination), frame, ToBox(source), false, mIsWidescreen);
    if (mCursorDrawn) {
        RestoreCursorArea(frame);
        mCursorDrawn = true;  // it is still on the screen
    }
    mDD->Show(*mPrimarySurface, ToBox(destination));
    return !CheckResult(result, "Redraw Windowed");
}

void DDInterface::Remove3DData(MemoryImage* image) {
    if (mD3DInterface) mD3DInterface->RemoveImage(image);
}

}
