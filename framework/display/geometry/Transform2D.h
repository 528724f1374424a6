#pragma once
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Matrix3.h"

// A transform that stays cheap while it is only an offset with one turn or one scale, and becomes a full matrix
// ("complex") when it has to.
class Transform2D {
public:
    void Reset();
    void Translate(float x, float y);
    void RotateRad(float angle);
    void RotateDeg(float angle);
    void Scale(float x, float y);
    void MakeComplex();

    const Matrix3& GetMatrix();

    bool IsComplex() const { return complex; }
    bool HasRotation() const { return hasRotation; }
    bool HasScale() const { return hasScale; }
    FloatPoint FirstTranslation() const { return first; }    // before the turn or scale
    FloatPoint SecondTranslation() const { return second; }  // after it
    FloatPoint ScaleFactors() const { return scale; }
    float Angle() const { return angle; }

private:
    void CalcMatrix();

    Matrix3 matrix;
    bool needsMatrix = true;
    bool complex = false;
    bool hasRotation = false;
    bool hasScale = false;
    FloatPoint first;
    FloatPoint second;
    FloatPoint scale{1, 1};
    float angle = 0;
};

void InverseTransformPoint(Transform2D& transform, int& x, int& y);  // far outside everything when there is no inverse
