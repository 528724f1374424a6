#pragma once
#include <gmock/gmock.h>

#include "framework/display/accelerated/D3DInterface.h"

struct Renderer : Lumo::D3DInterface {
    using MemoryImage = Lumo::MemoryImage;
    MOCK_METHOD(bool, InitFromDDInterface, (Lumo::DDInterface&), (override));
    MOCK_METHOD(void, Cleanup, (), (override));
    MOCK_METHOD(void, Flush, (), (override));
    MOCK_METHOD(void, EndScene, (), (override));
    MOCK_METHOD(bool, CreateImageTexture, (MemoryImage*), (override));
    MOCK_METHOD(bool, RecoverBits, (MemoryImage*), (override));
    MOCK_METHOD(void, RemoveImage, (MemoryImage*), (override));
    MOCK_METHOD(void, Blt, (MemoryImage*, float, float, const Rect&, const Color&, int, bool), (override));
    MOCK_METHOD(void, BltClipF, (MemoryImage*, float, float, const Rect&, const Rect*, const Color&, int), (override));
    MOCK_METHOD(void, BltMirror, (MemoryImage*, float, float, const Rect&, const Color&, int), (override));
    MOCK_METHOD(void, StretchBlt, (MemoryImage*, const Rect&, const Rect&, const Rect&, const Color&, int, bool, bool),
                (override));
    MOCK_METHOD(void, BltRotated,
                (MemoryImage*, float, float, const Rect&, const Color&, int, float, float, const Rect&, double),
                (override));
    MOCK_METHOD(void, BltTransformed,
                (MemoryImage*, const Rect*, const Color&, int, const Rect&, const Matrix3&, bool, float, float, bool),
                (override));
    MOCK_METHOD(void, DrawTrianglesTex,
                (const TriVertex (*)[3], int, const Rect&, const Color&, int, MemoryImage*, float, float, bool),
                (override));
    MOCK_METHOD(void, FillRect, (const Rect&, const Color&, int), (override));
    MOCK_METHOD(void, DrawLine, (const Color&, int, double, double, double, double), (override));
    MOCK_METHOD(void, FillPoly, (const Point*, int, const Rect*, const Color&, int, int, int), (override));
};
