#pragma once
#include <atomic>
#include <memory>
#include <string>

#include "framework/app/basics/CritSectLock.h"
#include "framework/app/basics/Ratio.h"
#include "framework/app/basics/Ref.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/screen/NativeDisplay.h"
#include "platform/display/DisplayDevice.h"

namespace Lumo {

class D3DInterface;
class D3DTester;
class DDImage;
class Image;
class LumoAppBase;
class MemoryImage;

// The display: it owns the screen's surfaces, shows finished frames and keeps the image cursor above them.
class DDInterface : public NativeDisplay {
public:
    enum ResultCode {
        RESULT_OK,
        RESULT_FAIL,
        RESULT_DD_CREATE_FAIL,
        RESULT_SURFACE_FAIL,
        RESULT_EXCLUSIVE_FAIL,
        RESULT_DISPCHANGE_FAIL,
        RESULT_INVALID_COLORDEPTH,
        RESULT_3D_FAIL
    };

    explicit DDInterface(LumoAppBase* app);
    ~DDInterface() override;

    // Set-up, repeated at every change between window and full screen.
    int Init(platform::Window* window, bool windowed);
    void Cleanup();
    static std::string ResultToString(int code);
    bool Test3D(platform::Window* window);
    void SetDrawToVideoMemory(bool on);
    void FlipToSystemSurface();
    void RestoreDisplayMode();

    // A frame.
    DDImage* GetScreenImage() const { return mScreenImage.Get(); }
    bool Redraw(const Rect* dirty = nullptr);
    Ref<DDImage> CopyScreen();  // what has been drawn up to now; null when it cannot be read

    // The image cursor; the cursor thread calls SetCursorPos.
    bool SetCursorImage(Image* image);
    void SetCursorPos(int x, int y);

    // Pictures.
    platform::Result CreateSurface(unsigned use, int width, int height, const platform::PixelFormat* format,
                                   platform::SurfacePointer& surface);
    void Remove3DData(MemoryImage* image);

    static bool IsAspectMismatch(const Ratio& a, const Ratio& b);
    bool CheckResult(platform::Result result, const std::string& what);

    LumoAppBase* mApp;
    std::unique_ptr<D3DInterface> mD3DInterface;
    std::unique_ptr<D3DTester> mD3DTester;
    std::atomic<bool> mIs3D{false};
    CritSectLock mCritSect;
    std::atomic<bool> mInRedraw{false};
    std::unique_ptr<platform::DisplayDevice> mDD;
    platform::SurfacePointer mPrimarySurface;
    platform::SurfacePointer mSecondarySurface;
    platform::SurfacePointer mDrawSurface;
    int mWidth = 0, mHeight = 0;
    Ratio mAspect;
    int mDesktopWidth = 0, mDesktopHeight = 0;
    Ratio mDesktopAspect;
    bool mIsWidescreen = false;
    int mDisplayWidth = 0, mDisplayHeight = 0;
    Ratio mDisplayAspect;
    Rect mPresentationRect;
    int mFullscreenBits = 0;
    unsigned mRefreshRate = 60;
    std::atomic<unsigned> mMillisecondsPerFrame{16};
    std::atomic<bool> mInitialized{false};
    platform::Window* mHWnd = nullptr;
    bool mIsWindowed = true;
    Ref<DDImage> mScreenImage;
    bool mDrawToVideoMemory = false;
    int mInitCount = 0;
    int mCursorAreaWidth = 0, mCursorAreaHeight = 0;
    std::atomic<int> mCursorX{0}, mCursorY{0};
    std::atomic<int> mCursorOldX{0}, mCursorOldY{0};
    Image* mCursorImage = nullptr;
    bool mCursorDrawn = false;
    platform::SurfacePointer mOldCursorArea, mNewCursorArea;
    Ref<DDImage> mOldCursorAreaImage, mNewCursorAreaImage;
    std::string mErrorText;

private:
    // Steps of Init.
    int CreateDevice();
    int InitWindowed();
    int InitFullScreen();
    void WidenWindow();
    int CreateDrawSurface(const std::string& mode);
    int CreateCursorAreas();
    void ReadRefreshRate();
    int ReadPixelLayout();
    void ClearSurface(platform::Surface& surface);

    bool Present(const Rect* dirty);
    bool PresentWindowed(const Rect& source, const Rect& destination);
    bool PresentFullScreen(const Rect& source, const Rect& destination);

    // The image cursor: areas of the cursor's size hold what lies below it and the next picture of it.
    struct CursorPlace {
        Rect clip;  // on the surface
        Rect part;  // of the cursor area
    };
    CursorPlace PlaceCursor(int x, int y, const Rect& bounds) const;
    CursorPlace PlaceCursorOn(const platform::Surface& target) const;
    void DrawCursorPicture(DDImage* image, int areaX, int areaY);
    void DrawCursor(platform::Surface& target);
    void RestoreCursorArea(platform::Surface& target);
    void MoveCursor(int x, int y);
};

extern std::atomic<bool> gDisplayRGBOrder;  // the screen's masks lie in the order blue < green < red

}
