#pragma once

namespace Lumo {

// The pixel layout of the screen.
class NativeDisplay {
public:
    virtual ~NativeDisplay() = default;

    int mBitCount = 0;
    int mRedMask = 0, mGreenMask = 0, mBlueMask = 0;
    int mRedBits = 0, mGreenBits = 0, mBlueBits = 0;
    int mRedShift = 0, mGreenShift = 0, mBlueShift = 0;
};

}
