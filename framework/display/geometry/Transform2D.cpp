#include "framework/display/geometry/Transform2D.h"

#include <cmath>

void Transform2D::Reset() {
    Matrix3 kept = matrix;
    *this = Transform2D();
    matrix = kept;
}

void Transform2D::Translate(float x, float y) {
    if (complex) return matrix.Translate(x, y);
    needsMatrix = true;
    FloatPoint& part = hasRotation || hasScale ? second : first;
    part.x += x;
    part.y += y;
}

void Transform2D::RotateRad(float radians) {
    if (hasScale) MakeComplex();
    if (complex) return matrix.Rotate(radians);
    angle += radians;
    needsMatrix = hasRotation = true;
}

void Transform2D::RotateDeg(float degrees) { RotateRad(float((long double)degrees * 3.1415927410125732L / 180.0L)); }

void Transform2D::Scale(float x, float y) {
    bool mirrors = scale.x * x == -1.0f;
    if (!complex && !hasRotation && first == FloatPoint{} && (x >= 0 || mirrors) && y >= 0) {
        scale.x *= x;
        scale.y *= y;
        needsMatrix = hasScale = true;
        return;
    }
    MakeComplex();
    matrix.Scale(x, y);
}

void Transform2D::MakeComplex() {
    if (complex) return;
    complex = true;
    CalcMatrix();
}

const Matrix3& Transform2D::GetMatrix() {
    CalcMatrix();
    return matrix;
}

void Transform2D::CalcMatrix() {
    if (!needsMatrix) return;
    needsMatrix = false;
    matrix = Matrix3{1, 0, first.x, 0, 1, first.y, 0, 0, 1};
    if (hasScale) {
        matrix.m00 = scale.x;
        matrix.m11 = scale.y;
    } else if (hasRotation) {
        matrix.Rotate(angle);
    }
    if (!(second == FloatPoint{})) matrix.Translate(second.x, second.y);
}

void InverseTransformPoint(Transform2D& transform, int& x, int& y) {
    constexpr int FarOutside = -1'000'000'000;
    const Matrix3& m = transform.GetMatrix();
    // The three cofactors of each row of the inverse.
    float xx = m.m11 * m.m22 - m.m12 * m.m21, xy = m.m02 * m.m21 - m.m01 * m.m22, x1 = m.m01 * m.m12 - m.m02 * m.m11;
    float yx = m.m12 * m.m20 - m.m10 * m.m22, yy = m.m00 * m.m22 - m.m02 * m.m20, y1 = m.m02 * m.m10 - m.m00 * m.m12;
    float determinant = m.m00 * xx + m.m01 * yx + m.m02 * (m.m10 * m.m21 - m.m11 * m.m20);
    float newX = (xx * float(x) + xy * float(y) + x1) / determinant;
    float newY = (yx * float(x) + yy * float(y) + y1) / determinant;
    bool inside = std::abs(newX) < -FarOutside && std::abs(newY) < -FarOutside;  // false for "not a number" too
    x = inside ? int(newX) : FarOutside;
    y = inside ? int(newY) : FarOutside;
}
