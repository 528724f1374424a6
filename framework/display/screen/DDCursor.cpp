// The image cursor of the display. It is not part of a frame: its background is saved, so that the cursor thread can
// move it on the screen between frames.
#include "framework/display/Graphics.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/images/DDImage.h"
#include "framework/display/pixels/SurfaceBox.h"
#include "framework/display/screen/DDInterface.h"

namespace Lumo {

bool DDInterface::SetCursorImage(Image* image) {
    std::lock_guard guard(mCritSect);
    if (mCursorImage == image) return false;
    mCursorImage = image;
    return true;
}

void DDInterface::SetCursorPos(int x, int y) {
    mCursorX = x;
    mCursorY = y;
    if (mInRedraw) return;  // the frame being shown draws it there
    std::lock_guard guard(mCritSect);
    if (!mInitialized) return;
    Rect screen(0, 0, mPrimarySurface->Width(), mPrimarySurface->Height());
    Rect changed = PlaceCursor(x, y, screen).clip;
    if (mCursorDrawn) {
        Rect old = PlaceCursor(mCursorOldX, mCursorOldY, screen).clip;
        changed = changed.IsEmpty() ? old : old.IsEmpty() ? changed : changed.Union(old);
        MoveCursor(x, y);
    } else {
        mCursorOldX = x;
        mCursorOldY = y;
        DrawCursor(*mPrimarySurface);
    }
    if (mCursorImage) mDD->Show(*mPrimarySurface, ToBox(changed));
}

DDInterface::CursorPlace DDInterface::PlaceCursor(int x, int y, const Rect& bounds) const {
    Rect area(x - mCursorAreaWidth / 2, y - mCursorAreaHeight / 2, mCursorAreaWidth, mCursorAreaHeight);
    Rect clip = bounds.Intersection(area);
    return {clip, Rect(clip.x - area.x, clip.y - area.y, clip.width, clip.height)};
}

// A frame in a window can be narrower than the screen's surface and is shown in the middle of it.
DDInterface::CursorPlace DDInterface::PlaceCursorOn(const platform::Surface& target) const {
    const Rect& shown = mPresentationRect;
    if (!mIsWindowed || &target == mPrimarySurface.get()) return PlaceCursor(mCursorOldX, mCursorOldY, shown);
    return PlaceCursor(mCursorOldX - shown.x, mCursorOldY - shown.y, Rect(0, 0, shown.width, shown.height));
}

// The picture sits in the middle of its area.
void DDInterface::DrawCursorPicture(DDImage* image, int areaX, int areaY) {
    Graphics graphics(image);
    graphics.DrawImage(mCursorImage, areaX + (mCursorAreaWidth - mCursorImage->GetWidth()) / 2,
                       areaY + (mCursorAreaHeight - mCursorImage->GetHeight()) / 2);
}

void DDInterface::DrawCursor(platform::Surface& target) {
    mCursorDrawn = false;
    if (!mCursorImage || !mPrimarySurface) return;
    const CursorPlace place = PlaceCursorOn(target);
    const platform::Box clip = ToBox(place.clip), part = ToBox(place.part);
    mCursorDrawn = !platform::Failed(mOldCursorArea->Blt(part, target, clip));
    if (!mCursorDrawn) return;
    if (&target == mDrawSurface.get() && !mIs3D) {
        DrawCursorPicture(mScreenImage.Get(), place.clip.x - place.part.x, place.clip.y - place.part.y);
        return;
    }
    mNewCursorArea->Blt(part, *mOldCursorArea, part);
    DrawCursorPicture(mNewCursorAreaImage.Get(), 0, 0);
    target.Blt(clip, *mNewCursorArea, part);
}

void DDInterface::RestoreCursorArea(platform::Surface& target) {
    if (!mCursorDrawn || !mPrimarySurface) return;
    const CursorPlace place = PlaceCursorOn(target);
    target.Blt(ToBox(place.clip), *mOldCursorArea, ToBox(place.part));
    mCursorDrawn = false;
}

// Moves a drawn cursor on the screen without letting it vanish for a moment.
void DDInterface::MoveCursor(int x, int y) {
    if (!mCursorImage || !mPrimarySurface) {
        mCursorDrawn = false;
        return;
    }
    const CursorPlace old = PlaceCursor(mCursorOldX, mCursorOldY, mPresentationRect);
    const CursorPlace now = PlaceCursor(x, y, mPresentationRect);
    mNewCursorArea->Blt(ToBox(now.part), *mPrimarySurface, ToBox(now.clip));

    // Where the areas overlap, the background just saved contains the old cursor, so the older background replaces it
    // there; the new cursor is drawn into the old area.
    const Point step{x - mCursorOldX, y - mCursorOldY};
    const Rect whole(0, 0, mCursorAreaWidth, mCursorAreaHeight);
    const Rect overlap = whole.Intersection(Rect(step.x, step.y, mCursorAreaWidth, mCursorAreaHeight));
    if (!overlap.IsEmpty()) {
        mNewCursorArea->Blt({overlap.x - step.x, overlap.y - step.y, overlap.width, overlap.height}, *mOldCursorArea,
                            ToBox(overlap));
        DrawCursorPicture(mOldCursorAreaImage.Get(), step.x, step.y);
    }
    mPrimarySurface->Blt(ToBox(old.clip), *mOldCursorArea, ToBox(old.part));
    mOldCursorArea->Blt(ToBox(whole), *mNewCursorArea, ToBox(whole));
    DrawCursorPicture(mNewCursorAreaImage.Get(), 0, 0);
    mPrimarySurface->Blt(ToBox(now.clip), *mNewCursorArea, ToBox(now.part));
    mCursorOldX = x;
    mCursorOldY = y;
}

}
