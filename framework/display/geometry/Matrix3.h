#pragma once
#include "framework/display/geometry/FloatPoint.h"

// Maps points as column vectors; each new operation acts after what the matrix already does.
struct Matrix3 {
    float m00 = 1, m01 = 0, m02 = 0;
    float m10 = 0, m11 = 1, m12 = 0;
    float m20 = 0, m21 = 0, m22 = 1;

    void LoadIdentity() { *this = Matrix3(); }
    void Translate(float x, float y);
    void Rotate(float radians);  // counter-clockwise on a screen whose y points down
    void Scale(float x, float y);

    Matrix3 Multiply(const Matrix3& other) const;  // this times other
    FloatPoint TransformPoint(float x, float y) const;
    void TransformVector(float& x, float& y, float& z) const;
};
