#include "framework/display/geometry/Matrix3.h"

#include <cmath>

void Matrix3::Translate(float x, float y) { *this = Matrix3{1, 0, x, 0, 1, y, 0, 0, 1}.Multiply(*this); }

void Matrix3::Rotate(float radians) {
    float cosine = float(std::cos(double(radians)));
    float sine = float(std::sin(double(radians)));
    *this = Matrix3{cosine, sine, 0, -sine, cosine, 0, 0, 0, 1}.Multiply(*this);
}

void Matrix3::Scale(float x, float y) { *this = Matrix3{x, 0, 0, 0, y, 0, 0, 0, 1}.Multiply(*this); }

Matrix3 Matrix3::Multiply(const Matrix3& o) const {
    return {m00 * o.m00 + m01 * o.m10 + m02 * o.m20, m00 * o.m01 + m01 * o.m11 + m02 * o.m21,
            m00 * o.m02 + m01 * o.m12 + m02 * o.m22, m10 * o.m00 + m11 * o.m10 + m12 * o.m20,
            m10 * o.m01 + m11 * o.m11 + m12 * o.m21, m10 * o.m02 + m11 * o.m12 + m12 * o.m22,
            m20 * o.m00 + m21 * o.m10 + m22 * o.m20, m20 * o.m01 + m21 * o.m11 + m22 * o.m21,
            m20 * o.m02 + m21 * o.m12 + m22 * o.m22};
}

FloatPoint Matrix3::TransformPoint(float x, float y) const {
    return {m00 * x + m01 * y + m02, m10 * x + m11 * y + m12};
}

void Matrix3::TransformVector(float& x, float& y, float& z) const {
    float oldX = x, oldY = y, oldZ = z;
    x = m00 * oldX + m01 * oldY + m02 * oldZ;
    y = m10 * oldX + m11 * oldY + m12 * oldZ;
    z = m20 * oldX + m21 * oldY + m22 * oldZ;
}
